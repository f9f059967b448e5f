#pragma once

namespace launcher::ShortcutExtension {

void createShortcut();  // puts the game among the desktop's programs
void renewShortcut();   // … where it still is there: the game's folder may have been moved

}  // namespace launcher::ShortcutExtension
