#include "launcher/ShortcutExtension.h"

#include <string>

#include "kit/platform/Files.h"
#include "launcher/Pictures.h"

namespace launcher {
namespace {

// As the desktop reads a command: in quotes, with marks before what means something there.
std::string quoted(const std::string& path) {
    std::string text = "\"";
    for (const char letter : path) {
        if (std::string_view("\"`$\\").find(letter) != std::string_view::npos) text += "\\\\";
        text += std::string(letter == '%' || letter == '\\' ? 2 : 1, letter);
    }
    return text + "\"";
}

}  // namespace

void ShortcutExtension::createShortcut() {
    const std::string entry = "[Desktop Entry]\nType=Application\nName=雁岭星戈\nCategories=Game;\nExec=" +
                              quoted(kit::programFolder() + "launcher") + "\nIcon=" + pictureFile("icon") + "\n";
    static_cast<void>(kit::writeFile(kit::storageFolder() + "applications/yanling.desktop", entry));
}

}  // namespace launcher
