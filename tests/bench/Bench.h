#pragma once

#include <chrono>
#include <functional>
#include <string>
#include <vector>

// One figure: a line `name value unit`.
void row(const char* name, double value, const char* unit);

class Stopwatch {
public:
    double ms() const { return std::chrono::duration<double, std::milli>(Clock::now() - begin_).count(); }

private:
    using Clock = std::chrono::steady_clock;
    Clock::time_point begin_ = Clock::now();
};

double median(std::vector<double> lengths);

// The median length of many frames: of the processor's time on this thread, or by the clock on the wall.
double cpuMs();
double wallMs();
double frameMs(double (*clock)(), const std::function<void()>& frame, const std::function<void()>& between = {});

std::size_t allocations();  // of this thread so far

// What is measured. Each runs in a process of its own.
void measureScene(const std::string& pictures);     // 10,000 moving, turning, tinted images
void measureBattle(const std::string& pictures);    // 200 fighters of a battle with bars, names, wounds and sparks
void measureBattles(const std::string& pictures);   // from the tap on a level to its picture; what many leave behind
void measureEntry(const std::string& pictures);     // from nothing into the palace
void measureLauncher(const std::string& pictures);  // from its first picture to the login
void measureCodec(const std::string& pictures);     // a large message, beside another library's MessagePack of the same
void measureLoop(const std::string& pictures);      // a second of the game with 1,000 timers
void measureAssets(const std::string& pictures);    // the city, from its files to the first frame, and again
