/*
 * Runs queued jobs, oldest first, on two to four threads at most, which share the queue, the idle
 * count and the ending flag under one mutex.
 */
#include "core/Workers.h"

#include <algorithm>
#include <utility>

namespace korvadia {

Workers::~Workers() {
    // Destroyed only after the mutex is free, as whatever a dropped job holds may run code of its
    // own when it ends.
    std::deque<std::function<void()>> dropped;
    {
        const std::lock_guard lock(_mutex);
        _ending = true;
        dropped.swap(_jobs);
    }
    _changed.notify_all();
    for (auto& thread : _threads) thread.join();
}

void Workers::run(std::function<void()> job) {
    const std::lock_guard lock(_mutex);
    _jobs.push_back(std::move(job));
    static const unsigned most = std::clamp(std::thread::hardware_concurrency(), 2u, 4u);
    // With one idle thread and two jobs, 1 < 2 starts another thread.
    if (_idle < _jobs.size() && _threads.size() < most) _threads.emplace_back(&Workers::work, this);
    _changed.notify_one();
}

void Workers::work() {
    std::unique_lock lock(_mutex);
    while (true) {
        ++_idle;
        _changed.wait(lock, [this] { return _ending || !_jobs.empty(); });
        --_idle;
        if (_ending) return;
        auto job = std::exchange(_jobs.front(), nullptr);
        _jobs.pop_front();
        lock.unlock();
        job();
        // Lets go of what the job held before locking again.
        job = nullptr;
        lock.lock();
    }
}

}  // namespace korvadia
