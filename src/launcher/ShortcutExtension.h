#pragma once

namespace launcher::ShortcutExtension {

void createShortcut();  // puts the game among the desktop's programs

}  // namespace launcher::ShortcutExtension
