#pragma once

#include "kit/controls/ImageLoader.h"
#include "kit/controls/ScrollContainer.h"
#include "kit/controls/TextRow.h"

namespace kit {

// The line above or below a group of rows.
class GroupLine : public Control {
public:
    static constexpr std::string_view KIND = "groupLine";
    static constexpr std::string_view FOOTER = "groupFooter", INSET_HEADER = "insetGroupHeader",
                                      INSET_FOOTER = "insetGroupFooter";  // style names; none: a header
    std::string_view kind() const override { return KIND; }

    struct Look {
        Skin background = {};
        TextFormat format = {};
        Paddings padding = {};
    };

    explicit GroupLine(std::string text, TexturePtr picture = nullptr);
    Look& restyle() { return invalidate(), look_; }

protected:
    void prepare() override;
    Size measured(const Given& given) override;
    void arrange(Size size) override;

private:
    Look look_;
    std::shared_ptr<ImageLoader> picture_;
    std::shared_ptr<TextField> text_;
};

// Rows in groups, each under a header. It sends CHANGE when another row is selected.
class GroupedList : public ScrollContainer {
public:
    static constexpr std::string_view KIND = "groupedList";
    std::string_view kind() const override { return KIND; }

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
