#pragma once

#include "kit/controls/Button.h"
#include "kit/controls/TextRow.h"

namespace kit {

class Callout;

// A button that shows one of several texts; a tap opens the list of all. It sends CHANGE.
class PickerList : public Button {
public:
    static constexpr std::string_view LIST = "pickerListList";  // the style name of the list that opens

    PickerList();

    void setTexts(std::vector<std::string> texts);  // the first one is picked
    int picked() const { return picked_; }
    void pick(int index);
    void open();

private:
    std::vector<std::string> texts_;
    int picked_ = -1;
    std::weak_ptr<Callout> opened_;
};

}  // namespace kit
