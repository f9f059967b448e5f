#include "kit/controls/ScrollContainer.h"

namespace kit {

ScrollContainer::ScrollContainer() : contents_(canvas().add<LayoutGroup>()) {}

Size ScrollContainer::layContents(const Given& view) {
    contents_->setWithin(view);
    return {contents_->width(), contents_->height()};
}

}  // namespace kit
