#pragma once

#include "kit/controls/ButtonGroup.h"
#include "kit/controls/Header.h"
#include "kit/controls/Label.h"

namespace kit {

// A question in front of everything, that one of its buttons closes.
class Alert : public Control {
public:
    static constexpr std::string_view HEADER = "alertHeader", BUTTONS = "alertButtons";  // style names of its parts

    Alert(std::string message, std::string title, std::vector<ButtonGroup::Item> buttons);

    struct Look {
        Paddings padding = {0, 24, 24, 24};
        float gap = 12;  // above and below the message
    };
    Look& restyle() { return invalidate(), look_; }
    Header& header() { return *header_; }
    Label& message() { return *message_; }
    ButtonGroup& buttons() { return *buttons_; }

protected:
    void prepare() override;
    Size measured(const Given& given) override;
    void arrange(Size size) override;

private:
    Look look_;
    std::shared_ptr<Header> header_;
    std::shared_ptr<Label> message_;
    std::shared_ptr<ButtonGroup> buttons_;
};

}  // namespace kit
