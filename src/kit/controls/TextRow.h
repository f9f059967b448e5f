#pragma once

#include "kit/controls/List.h"

namespace kit {

// The plain row of a list: a text, and at its end another one or the sign that more lies behind it.
struct TextEntry {
    std::string text;
    std::string accessory = {};
    bool opensMore = false;
};

class Label;

class TextRow : public RowOf<TextEntry> {
public:
    static constexpr std::string_view ACCESSORY = "accessoryLabel";  // the style name of the text at its end

    TextRow();
    void show(const TextEntry& entry) override;

    static inline Skin opensMoreIcon = {}, selectedBackground = {};  // the theme sets them

protected:
    void onSelected() override;
    Size measured(const Given& given) override;
    void arrange(Size size) override;

private:
    std::shared_ptr<Label> text_, accessory_;
    Part icon_;
};

using TextList = ListOf<TextEntry>;

}  // namespace kit
