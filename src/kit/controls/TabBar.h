#pragma once

#include "kit/controls/Button.h"
#include "kit/controls/LayoutGroup.h"

namespace kit {

// Buttons of which one at most is selected. It sends CHANGE when another one is.
class TabBar : public LayoutGroup {
public:
    static constexpr std::string_view TAB = "tab";  // the style name of its buttons, unless another is set

    struct Look {
        bool vertical = false;
        float gap = 0;  // negative: the tabs overlap, the selected one on top
        std::string tabStyle{TAB};
        Given tabSize = {};  // open: as the tabs need, or their share of the bar's length
    };

    Look& restyle() { return invalidate(), look_; }  // before the tabs are set

    void setTabs(const std::vector<std::string>& labels);  // the first one is selected, without an event
    std::size_t size() const { return tabs_.size(); }
    Button& tab(std::size_t index) { return *tabs_[index]; }

    int selected() const { return selected_; }  // -1: none
    void select(int index);                     // sends CHANGE when it changes
    void selectSilently(int index);

protected:
    void prepare() override;
    void arrange(Size size) override;
    void onEnabled() override;
    std::vector<DisplayObject*> laidOut() const override;

private:
    Look look_;
    std::vector<std::shared_ptr<Button>> tabs_;
    int selected_ = -1;
};

}  // namespace kit
