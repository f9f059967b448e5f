#include "game/app/qarn.h"
#include "shell/Program.h"

int main() {
    return shell::play([](kit::Display& display) { return std::make_shared<game::qarn>(display); });
}
