#pragma once

#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <ctime>
#include <fstream>
#include <vector>

namespace korvadia::bench {

// Without a GPU, Mesa draws in several threads. Where some share a core, all work takes up to half as long again. So
// benchmarks that include this file draw in one.
inline const int drawsInOneThread = setenv("LP_NUM_THREADS", "0", 1);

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

}  // namespace korvadia::bench
