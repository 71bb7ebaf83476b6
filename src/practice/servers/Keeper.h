#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>

namespace korvadia::practice {

// The thread that owns the worlds. Other threads pass it their tasks, and wait until these are done.
class Keeper {
public:
    Keeper();
    ~Keeper();

    void run(const std::function<void()>& task);  // throws what the task has thrown

private:
    void work();

    std::mutex _mutex;
    std::condition_variable _wake;
    std::deque<std::function<void()>> _tasks;
    bool _isOver = false;
    std::thread _thread;
};

}  // namespace korvadia::practice
