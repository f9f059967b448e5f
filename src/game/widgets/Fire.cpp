#include "game/widgets/Fire.h"

#include "game/assets/CCloader.h"
#include "kit/display/Particles.h"
#include "kit/display/Png.h"
#include "kit/platform/Files.h"

namespace game {

std::shared_ptr<kit::DisplayObject> makeFire(std::string_view description) {
    const auto read = [](const std::string& file) {
        return kit::readFile(CCloader::onDisk(CCpath(file, false))).value_or("");
    };
    const kit::Xml fire = kit::Xml::read(read(std::string(description)));
    const std::string folder(description.substr(0, description.rfind('/') + 1));
    return std::make_shared<kit::Particles>(kit::readPng(read(folder + fire.child("texture").text())), fire);
}

}  // namespace game
