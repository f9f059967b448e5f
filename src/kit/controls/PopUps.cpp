#include "kit/controls/PopUps.h"

#include "kit/display/Stage.h"

namespace kit {
namespace {

// The pop-up and what covers the stage behind it.
class Cover : public Sprite {
public:
    Cover(const std::shared_ptr<Control>& popUp, PopUps::Options options)
        : popUp_(popUp), options_(std::move(options)) {
        const Skin skin = options_.modal ? PopUps::backdrop : Skin::colour(BLACK, 0);
        if (options_.modal || options_.onTapOutside) behind_ = skin.make();
        if (behind_) {
            add(behind_);
            behind_->onTap(life(), [this] {
                if (options_.onTapOutside) options_.onTapOutside();
            });
        }
        add(popUp);
        popUp->on(Event::RESIZE, life(), [this](const Event&) { place(); });
    }

protected:
    void onAddedToStage() override { place(); }

private:
    void place() {
        if (!stage()) return;
        const float width = stage()->stageWidth(), height = stage()->stageHeight();
        if (behind_) {
            behind_->setWidth(width);
            behind_->setHeight(height);
        }
        if (!options_.centred) return;
        popUp_->x = (width - popUp_->width()) / 2;
        popUp_->y = (height - popUp_->height()) / 2;
    }

    std::shared_ptr<Control> popUp_;
    PopUps::Options options_;
    std::shared_ptr<DisplayObject> behind_;
};

}  // namespace

void PopUps::show(Stage& stage, std::shared_ptr<Control> popUp, Options options) {
    if (options.modal) stage.focus(nullptr);  // keys go no further than fingers
    const auto cover = stage.add<Cover>(popUp, std::move(options));
    if (!stage.isTelling()) stage.surprises(*cover);
}

void PopUps::close(Control& popUp) {
    if (auto* cover = dynamic_cast<Cover*>(popUp.parent())) cover->removeFromParent();
}

}  // namespace kit
