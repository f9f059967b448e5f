// Prints what the client costs: bench SUBJECT FOLDER-FOR-PICTURES

#include <cstdio>
#include <cstdlib>
#include <map>
#include <new>
#include <string_view>

#include "Bench.h"

namespace {

thread_local std::size_t allocated = 0;

}  // namespace

void* operator new(std::size_t size) {
    ++allocated;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}

void operator delete(void* memory) noexcept {
    std::free(memory);
}

void operator delete(void* memory, std::size_t) noexcept {
    std::free(memory);
}

std::size_t allocations() {
    return allocated;
}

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
