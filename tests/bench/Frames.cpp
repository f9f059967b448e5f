#include <algorithm>
#include <ctime>

#include "Bench.h"

double cpuMs() {
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return static_cast<double>(now.tv_sec) * 1e3 + static_cast<double>(now.tv_nsec) / 1e6;
}

double wallMs() {
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

double median(std::vector<double> lengths) {
    const auto middle = lengths.begin() + static_cast<std::ptrdiff_t>(lengths.size() / 2);
    std::nth_element(lengths.begin(), middle, lengths.end());
    return *middle;
}

double frameMs(double (*clock)(), const std::function<void()>& frame, const std::function<void()>& between) {
    constexpr int FRAMES = 60;
    std::vector<double> lengths;
    for (int i = 0; i < FRAMES; ++i) {
        const double begin = clock();
        frame();
        lengths.push_back(clock() - begin);
        if (between) between();
    }
    return median(std::move(lengths));
}
