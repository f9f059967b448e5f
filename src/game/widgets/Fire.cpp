#include "game/widgets/Fire.h"

#include "game/assets/AssetsConstant.h"
#include "game/assets/CCloader.h"
#include "kit/display/Particles.h"
#include "kit/display/Png.h"
#include "kit/platform/Files.h"

namespace game {

std::shared_ptr<kit::DisplayObject> makeFire() {
    const auto read = [](std::string_view file) {
        return kit::readFile(CCloader::onDisk(CCpath(file, false))).value_or("");
    };
    return std::make_shared<kit::Particles>(kit::readPng(read(AssetsConstant::LOGINPNG)),
                                            kit::Xml::read(read(AssetsConstant::LOGINMC)));
}

}  // namespace game
