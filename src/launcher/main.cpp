#include "launcher/qarnShell.h"
#include "shell/Program.h"

int main() {
    return shell::play(launcher::qarnShell::launch);
}
