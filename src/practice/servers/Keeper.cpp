/*
 * Runs the tasks of other threads one after another on a single thread: run() queues a job, wakes
 * work() and blocks on a future that also carries the exception. A task must not call run()
 * itself, as it would wait for its own thread.
 */
#include "practice/servers/Keeper.h"

#include <future>

namespace korvadia::practice {

Keeper::Keeper() : _thread(&Keeper::work, this) {}

Keeper::~Keeper() {
    {
        const std::lock_guard lock(_mutex);
        _isOver = true;
    }
    _wake.notify_one();
    _thread.join();
}

void Keeper::run(const std::function<void()>& task) {
    std::packaged_task<void()> job(task);
    std::future<void> done = job.get_future();
    {
        const std::lock_guard lock(_mutex);
        _tasks.emplace_back([&job] { job(); });
    }
    _wake.notify_one();
    done.get();
}

void Keeper::work() {
    std::unique_lock lock(_mutex);
    for (;;) {
        _wake.wait(lock, [this] { return _isOver || !_tasks.empty(); });
        // Tasks that were queued before the destructor still run, as the loop ends just with an
        // empty queue.
        if (_tasks.empty()) return;
        const std::function<void()> task = std::move(_tasks.front());
        _tasks.pop_front();
        lock.unlock();
        task();
        lock.lock();
    }
}

}  // namespace korvadia::practice
