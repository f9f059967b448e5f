#pragma once

#include "kit/controls/ScrollContainer.h"
#include "kit/controls/TextRow.h"

namespace kit {

// The line above or below a group of rows.
class GroupLine : public LayoutGroup {
public:
    static constexpr std::string_view FOOTER = "groupFooter", INSET_HEADER = "insetGroupHeader",
                                      INSET_FOOTER = "insetGroupFooter";  // style names; none: a header

    explicit GroupLine(std::string text, TexturePtr picture = nullptr);
    void setFormat(const TextFormat& format, const Paddings& padding);

private:
    std::shared_ptr<TextField> text_;
};

// Rows in groups, each under a header. It sends CHANGE when another row is selected.
class GroupedList : public ScrollContainer {
public:
    struct Group {
        std::string header;
        std::vector<TextEntry> rows;
        std::string footer = {};
        TexturePtr headerPicture = nullptr, footerPicture = nullptr;  // before the words, or in place of them
    };
    struct Place {
        int group = -1, row = -1;
        bool operator==(const Place&) const = default;
    };

    GroupedList();

    void setGroups(const std::vector<Group>& groups, bool inset = false);
    Place selected() const { return selected_; }
    void select(Place place);

protected:
    Size layContents(const Given& view) override;  // all as wide as the view

private:
    void addLine(const std::string& text, const TexturePtr& picture, std::string_view style);

    Place selected_;
};

}  // namespace kit
