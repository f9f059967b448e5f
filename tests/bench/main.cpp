// Prints what the client costs: bench SUBJECT FOLDER-FOR-PICTURES

#include <cstdio>
#include <map>
#include <string_view>

#include "Bench.h"

void row(const char* name, double value, const char* unit) {
    std::printf("%s %.2f %s\n", name, value, unit);
    std::fflush(stdout);
}

int main(int count, char** arguments) try {
    const std::map<std::string_view, void (*)(const std::string&)> subjects = {
        {"scene", measureScene}, {"battle", measureBattle},     {"battles", measureBattles},
        {"entry", measureEntry}, {"launcher", measureLauncher}, {"codec", measureCodec},
        {"loop", measureLoop},   {"assets", measureAssets}};
    if (count != 3) throw std::runtime_error("usage: bench SUBJECT FOLDER");
    subjects.at(arguments[1])(arguments[2]);
} catch (const std::exception& fault) {
    std::fprintf(stderr, "bench: %s\n", fault.what());
    return 1;
}
