#include "launcher/qarnShell.h"
#include "shell/Program.h"

int main() {
    return shell::play([](kit::Display& display) { return std::make_shared<launcher::qarnShell>(display); });
}
