#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

namespace korvadia {

// A few background threads, started when first needed.
class Workers {
public:
    ~Workers();  // waits for the jobs that have begun and drops the others

    void run(std::function<void()> job);

private:
    void work();

    std::mutex _mutex;
    std::condition_variable _changed;
    std::deque<std::function<void()>> _jobs;
    std::vector<std::thread> _threads;
    unsigned _idle = 0;
    bool _ending = false;
};

}  // namespace korvadia
