#pragma once

#include <unistd.h>

#include <algorithm>
#include <array>
#include <ctime>
#include <fstream>
#include <vector>

namespace korvadia::bench {

// The processor time of all threads, including a practice world in the same process.
template <class Work>
double processorMs(Work&& work) {
    const std::clock_t start = std::clock();
    work();
    return 1000.0 * double(std::clock() - start) / CLOCKS_PER_SEC;
}

// The whole memory of the process, including its files and libraries.
inline double megabytes() {
    std::ifstream status("/proc/self/statm");
    double total = 0, resident = 0;
    status >> total >> resident;
    return resident * static_cast<double>(sysconf(_SC_PAGESIZE)) / (1 << 20);
}

inline double percentile(std::vector<double> values, double part) {
    std::ranges::sort(values);
    return values.at(std::size_t(part * double(values.size() - 1)));
}
inline double median(const std::vector<double>& values) { return percentile(values, 0.5); }

using Times = std::vector<double>;  // in ms

inline void keepLeast(Times& least, const Times& times) {
    if (least.empty()) least = times;
    for (std::size_t i = 0; i < times.size(); ++i) least[i] = std::min(least[i], times[i]);
}

// The least times of each work. They take turns, as a machine may be slower for some seconds.
template <class... Works>
std::array<Times, sizeof...(Works)> inTurns(Works&&... works) {
    std::array<Times, sizeof...(Works)> least;
    for (int round = 0; round < 3; ++round) {
        auto next = least.begin();
        (keepLeast(*next++, works()), ...);
    }
    return least;
}

}  // namespace korvadia::bench
