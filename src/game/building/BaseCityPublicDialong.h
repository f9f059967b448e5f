#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "game/building/Greeting.h"
#include "kit/display/Sprite.h"
#include "kit/display/Texture.h"

namespace game {

// A large button under what is said.
struct CityPublicDialongButtonItemVo {
    std::string butType;  // its label
    std::function<void()> butCallBack = {};
    bool isEnabled = true;
    std::string topLabeText = {};  // the price above it
    kit::TexturePtr topImgTexture = {};
    bool isShine = false;
    std::string name = "answer";
};

// Somebody who knows a building, and what he says. As long as he talks, the controls that he was given are out of
// sight.
class BaseCityPublicDialong : public kit::Sprite {
public:
    using Widgets = std::vector<std::shared_ptr<kit::DisplayObject>>;
    using Buttons = std::vector<CityPublicDialongButtonItemVo>;

    struct Options {
        Greeting greeting;
        kit::TexturePtr statue = {};  // stands behind the speaker
        Widgets hides = {};
        Buttons buttons = {};
        std::function<void()> onBack;
    };

    static constexpr double FADE = 0.3;  // seconds in which the controls come back

    void setLabe(const Options& options);
    void say(const std::string& html);
    void tweenForm();                                  // slides in
    void onTweenOut(std::function<void()> next = {});  // slides out; when the controls begin to come back, `next` runs

private:
    void addSpeaker(const Options& options);
    void addButtons(const Buttons& buttons);
    std::shared_ptr<kit::Sprite> bigButton(const CityPublicDialongButtonItemVo& item, bool isOnly);

    std::shared_ptr<kit::Sprite> speaker_, talk_, said_;
    Widgets hidden_;
};

}  // namespace game
