#include "app/qarn.h"
#include "shell/Program.h"

int main() {
    return shell::play(game::qarn::play);
}
