#pragma once

#include <chrono>
#include <cstdio>
#include <ctime>
#include <string>

namespace korvadia::bench {

// The milliseconds of the fastest run.
template <class Run>
double fastest(int runs, Run&& run) {
    double best = 1e300;
    for (int i = 0; i < runs; ++i) {
        const auto start = std::chrono::steady_clock::now();
        run();
        const std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - start;
        if (taken.count() < best) best = taken.count();
    }
    return best;
}

// The milliseconds that the processor has worked for this thread.
inline double threadTime() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return time.tv_sec * 1e3 + time.tv_nsec / 1e6;
}

// The rows of a benchmark. Each figure stands beside a comparable one, or has a fixed limit.
class Report {
public:
    explicit Report(std::string name) : _name(std::move(name)) {
        std::printf("%-52s %12s %12s %8s %8s\n", _name.c_str(), "value", "peer", "ratio", "limit");
    }
    // The value may be at most `limit` times the `peer`, which was measured in the same run.
    void beside(const char* what, double value, const char* unit, double peer, double limit) {
        const double ratio = value / peer;
        std::printf("%-52s %9.3f %-2s %9.3f %-2s %8.2f %8.2f  %s\n", what, value, unit, peer, unit, ratio, limit,
                    mark(ratio <= limit));
    }
    void beside(const char* what, double value, const char* unit, double peer) {
        std::printf("%-52s %9.3f %-2s %9.3f %-2s %8.2f\n", what, value, unit, peer, unit, value / peer);
    }
    void atMost(const char* what, double value, const char* unit, double limit) {
        std::printf("%-52s %9.3f %-2s %12s %8s %8.2f  %s\n", what, value, unit, "", "", limit, mark(value <= limit));
    }
    void info(const char* what, double value, const char* unit) {
        std::printf("%-52s %9.3f %-2s\n", what, value, unit);
    }
    int status() const { return _short ? 1 : 0; }  // for main to return

private:
    const char* mark(bool good) {
        _short |= !good;
        return good ? "ok" : "short";
    }
    std::string _name;
    bool _short = false;
};

}  // namespace korvadia::bench
