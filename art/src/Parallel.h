#pragma once

#include <algorithm>
#include <atomic>
#include <exception>
#include <mutex>
#include <thread>
#include <vector>

namespace korvadia::art {

// Calls work(0) to work(count - 1) on all cores; the first error is thrown when all have ended.
template <class Work>
void parallel(std::size_t count, Work work) {
    std::atomic<std::size_t> next = 0;
    std::exception_ptr error;
    std::mutex mutex;
    auto run = [&] {
        for (std::size_t i; (i = next++) < count;) try {
                work(i);
            } catch (...) {
                std::lock_guard lock(mutex);
                if (!error) error = std::current_exception();
            }
    };
    std::vector<std::jthread> threads;
    for (std::size_t i = 1; i < std::min<std::size_t>(count, std::thread::hardware_concurrency()); ++i)
        threads.emplace_back(run);
    run();
    threads.clear();
    if (error) std::rethrow_exception(error);
}

}  // namespace korvadia::art
