/*
 * Plays a row of short picture sequences in a box; a tween drives each clip, which leaves the box
 * at its end.
 */
#include "game/widgets/Sparkles.h"

#include "game/assets/UIAssets.h"
#include "kit/display/Clip.h"
#include "kit/display/Tween.h"

namespace game {

void sparkle(kit::Sprite& box, kit::Point first) {
    // The longer step from 0.2 to 0.4 parts the sparks into two groups of three; the last one ends
    // after 1.4 seconds.
    constexpr double DELAYS[] = {0, 0.1, 0.2, 0.4, 0.5, 0.6};
    constexpr float APART = 70;
    std::vector<kit::TexturePtr> frames;
    for (int i = 1; i <= 13; ++i) frames.push_back(UIAssets::getTexture("buildingEff_" + std::to_string(i)));
    for (const double delay : DELAYS) {
        const auto spark = box.add<kit::Clip>(frames);
        // The tween sets the frames, so the clip's own playback stops, and it stays hidden until
        // its delay is over.
        spark->pause();
        spark->visible = false;
        spark->x = first.x, spark->y = first.y;
        first.x += APART;
        kit::animate(spark->life(), 0, spark->frames() - 1,
                     [spark = spark.get()](double frame) { spark->setFrame(static_cast<int>(frame)); },
                     {.seconds = 0.8,
                      .ease = kit::Ease::SineInOut,
                      .delay = delay,
                      .onStart = [spark = spark.get()] { spark->visible = true; },
                      .onEnd = [spark = spark.get()] { spark->removeFromParent(); }});
    }
}

}  // namespace game
