#include "game/widgets/Fire.h"

#include "game/assets/CCloader.h"
#include "kit/display/Particles.h"

namespace game {

std::shared_ptr<kit::DisplayObject> makeFire(std::string_view description) {
    const kit::Xml fire = CCloader::document(std::string(description));
    const std::string folder(description.substr(0, description.rfind('/') + 1));
    return std::make_shared<kit::Particles>(CCloader::picture(folder + fire.child("texture").text()), fire);
}

}  // namespace game
