#include "launcher/ShortcutExtension.h"

#include <cstdlib>
#include <filesystem>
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

std::string file() {
    return kit::storageFolder() + "applications/yanling.desktop";
}

// Whoever starts the launcher with something around it says in GAME_COMMAND how.
std::string command() {
    const char* given = std::getenv("GAME_COMMAND");
    return given ? given : kit::programFolder() + "launcher";
}

std::string entry() {
    return "[Desktop Entry]\nType=Application\nName=雁岭星戈\nCategories=Game;\nExec=" + quoted(command()) +
           "\nIcon=" + pictureFile("icon") + "\n";
}

}  // namespace

// What a package has installed has an entry there, which one of the player's own would hide.
void ShortcutExtension::createShortcut() {
    std::error_code error;
    if (command().starts_with("/usr/"))
        std::filesystem::remove(file(), error);
    else
        static_cast<void>(kit::writeFile(file(), entry()));
}

void ShortcutExtension::renewShortcut() {
    if (kit::readFile(file()).value_or(entry()) != entry()) createShortcut();
}

}  // namespace launcher
