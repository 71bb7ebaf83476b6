/*
 * Runs tasks and timers on one thread and gathers what other threads hand in. Those put tasks,
 * results and counts into the shared state under its mutex and wake the sleeper; a turn sleeps,
 * takes the tasks out, runs them without the lock, then calls the timers that are due. Loops form
 * a chain with the latest at its head, and a timer joins that one when it starts. In driven time,
 * advance() moves the clock from one due moment to the next and lets all work end in between.
 */
#include "core/Loop.h"

#include <chrono>
#include <cmath>
#include <condition_variable>
#include <cstdio>
#include <map>
#include <mutex>
#include <set>
#include <stdexcept>
#include <thread>
#include <vector>

#include "core/StackTrace.h"
#include "core/Workers.h"

namespace korvadia {

namespace {

using Milliseconds = std::chrono::duration<double, std::milli>;

std::atomic<Loop*> latestLoop = nullptr;

double machineTime() {
    static const auto start = std::chrono::steady_clock::now();
    return Milliseconds(std::chrono::steady_clock::now() - start).count();
}

void writeError(const std::exception_ptr& error) {
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& known) {
        std::fprintf(stderr, "Uncaught error: %s\n%s", known.what(), stackTraceOf(known).c_str());
    } catch (...) {
        std::fputs("Uncaught error\n", stderr);
    }
}

}  // namespace

struct Loop::State {
    // The sleeper of a loop that has no other sources to wait for.
    class PlainSleeper : public Loop::Sleeper {
    public:
        void sleep(double milliseconds) override {
            if (milliseconds == 0) return;
            std::unique_lock lock(_mutex);
            // A wake that comes before the wait leaves the flag set, so it isn't lost. One wait
            // uses up all wakes before it.
            const auto woken = [this] { return _woken; };
            if (milliseconds < 0)
                _changed.wait(lock, woken);
            else
                _changed.wait_for(lock, Milliseconds(milliseconds), woken);
            _woken = false;
        }
        void wake() override {
            const std::lock_guard lock(_mutex);
            _woken = true;
            _changed.notify_one();
        }

    private:
        std::mutex _mutex;
        std::condition_variable _changed;
        bool _woken = false;
    };

    // `_order` makes timers that are due at the same moment run in the order of their start, and
    // keeps the set from taking two of them for one. Neither field may change while its owner is
    // in a set.
    struct Sooner {
        template <class Due>
        bool operator()(const Due* a, const Due* b) const {
            return a->_due != b->_due ? a->_due < b->_due : a->_order < b->_order;
        }
    };
    struct Delay {
        double _due;
        std::uint64_t _order;
        bool over = false;
    };

    // Of the loop's thread.
    const std::thread::id thread = std::this_thread::get_id();
    Loop* older = nullptr;
    std::set<Timer*, Sooner> timers;
    std::set<Timer*, Sooner>::node_type spare;  // reused, so that a timer that starts again and again allocates nothing
    std::uint64_t started = 0;
    std::vector<Ref<Counted>> kept;
    bool running = false;

    std::atomic<bool> driven = false;
    std::atomic<double> drivenTime = 0;
    std::atomic<std::int64_t> drivenStart = 0;  // wall time minus process time

    // Of all threads, under the lock.
    std::mutex mutex;
    std::vector<Task> posted;
    int work = 0;  // how many Works are held, less the answers that wait in delay()
    int jobs = 0;  // on background threads; counted apart, as `work` may fall below 0
    std::uint64_t begun = 0;
    std::map<std::uint64_t, Task> results;  // of jobs that are over, in the order in which they began
    std::condition_variable jobOver;
    std::set<Delay*, Sooner> delays;
    std::uint64_t delayed = 0;
    bool ending = false;
    std::condition_variable delayOver;
    PlainSleeper plain;
    Sleeper* sleeper = &plain;

    std::unique_ptr<Workers> workers = std::make_unique<Workers>();

    void add(Timer* timer) {
        // Without a spare node, one is taken out of a set made just for that. The timer's `_due`
        // and `_order` must be final by now.
        if (!spare) spare = std::set<Timer*, Sooner>{timer}.extract(timer);
        spare.value() = timer;
        timers.insert(std::move(spare));
    }
    void remove(Timer* timer) { spare = timers.extract(timer); }
    // Needs the lock, which guards `sleeper`. The loop's own thread isn't asleep when it calls
    // this, and it looks for tasks before it sleeps again.
    void wake() {
        if (std::this_thread::get_id() != thread) sleeper->wake();
    }
    void change(int& count, int by) {
        const std::lock_guard lock(mutex);
        count += by;
        if (count <= 0) wake();
    }
    // Needs the lock: the thread's work counts again before the thread can go on, so the loop
    // doesn't seem idle in between. The Delay lies on that thread's stack and must leave the set
    // before the wait ends.
    void end(Delay* delay) {
        delays.erase(delay);
        delay->over = true;
        ++work;
        delayOver.notify_all();
    }
    bool hasTasks() const { return !posted.empty() || !results.empty(); }
    bool isBusy() {
        const std::lock_guard lock(mutex);
        // Not a sum: a `work` of -1 and one job would give 0 and hide the job.
        return work > 0 || jobs > 0 || hasTasks();
    }
    double nextDue() {
        const std::lock_guard lock(mutex);
        double due = timers.empty() ? INFINITY : (*timers.begin())->_due;
        if (!delays.empty()) due = std::min(due, (*delays.begin())->_due);
        return due;
    }
};

Loop::Loop() : _state(std::make_shared<State>()) { _state->older = latestLoop.exchange(this); }

// Threads in delay() are let go first, or in driven time the workers would wait for them without
// end. The lists are moved out before they are cleared, as the end of a task may post another.
// Loops may go in any order: if B of A, B and C goes, C's `older` becomes A.
Loop::~Loop() {
    {
        const std::lock_guard lock(_state->mutex);
        _state->ending = true;
    }
    endDelays();
    _state->workers.reset();
    std::exchange(_state->posted, {}).clear();
    std::exchange(_state->results, {}).clear();
    for (auto* timer : _state->timers) timer->_loop = nullptr;
    Loop* newer = latestLoop;
    if (newer == this) latestLoop = _state->older;
    for (; newer && newer != this; newer = newer->_state->older)
        if (newer->_state->older == this) newer->_state->older = _state->older;
    finishTurn();
}

Loop& Loop::current() {
    Loop* const latest = latestLoop;
    if (!latest) throw std::logic_error("There is no loop");
    return *latest;
}

std::int64_t Loop::wallTime() const {
    if (_state->driven) return _state->drivenStart + static_cast<std::int64_t>(std::floor(_state->drivenTime));
    return std::chrono::floor<std::chrono::milliseconds>(std::chrono::system_clock::now()).time_since_epoch().count();
}

double Loop::processTime() const { return _state->driven ? _state->drivenTime.load() : machineTime(); }

void Loop::post(Task task) {
    const std::lock_guard lock(_state->mutex);
    _state->posted.push_back(std::move(task));
    _state->wake();
}

void Loop::background(Task work, Task done) {
    // Both tasks are destroyed on the loop's thread: what they hold may be counted without locks.
    struct Job {
        Task work, done;
        std::exception_ptr error;
    };
    auto job = std::make_shared<Job>(Job{std::move(work), std::move(done), nullptr});
    std::uint64_t number;
    {
        // Counted before the job is handed over, so settle() can't miss it. The number sorts the
        // results by when the jobs began, even if a later one ends sooner.
        const std::lock_guard lock(_state->mutex);
        ++_state->jobs;
        number = ++_state->begun;
    }
    _state->workers->run([this, number, job = std::move(job)]() mutable {
        try {
            job->work();
        } catch (...) {
            job->error = std::current_exception();
        }
        // The worker passes its reference on to the result, which the loop's thread destroys.
        // Storing the result and lowering `jobs` under one lock lets isBusy() see one or the
        // other.
        const std::lock_guard lock(_state->mutex);
        _state->results[number] = [job = std::move(job)] {
            if (job->error) std::rethrow_exception(job->error);
            job->done();
        };
        --_state->jobs;
        _state->jobOver.notify_all();
        _state->wake();
    });
}

void Loop::endBackground() {
    // The old workers end here, before the lock is taken, as their running jobs need it to store
    // results. Jobs that were dropped don't lower the count, so it is set to 0 below.
    _state->workers = std::make_unique<Workers>();
    const std::lock_guard lock(_state->mutex);
    _state->jobs = 0;
}

Loop::Work::Work(Loop& loop) : _state(loop._state) { _state->change(_state->work, 1); }

Loop::Work::~Work() {
    if (_state) _state->change(_state->work, -1);
}

Loop::Work& Loop::Work::operator=(Work&& other) noexcept {
    std::swap(_state, other._state);
    return *this;
}

void Loop::delay(double milliseconds, const std::atomic<bool>& isOver) {
    const auto state = _state;
    std::unique_lock lock(state->mutex);
    // Looked at under the lock: if `isOver` is set before endDelays() is called, either it is seen
    // here or the delay is already in the set and gets ended.
    if (state->ending || isOver) return;
    State::Delay delay{processTime() + milliseconds, ++state->delayed};
    state->delays.insert(&delay);
    // Takes back the count of the exchange's own Work, so that driven time can go on; end() adds
    // it again.
    --state->work;
    state->wake();
    const auto over = [&] { return delay.over; };
    // In driven time the loop has to end the wait. Otherwise the clock does, and the thread takes
    // its own delay out.
    if (state->driven)
        state->delayOver.wait(lock, over);
    else if (!state->delayOver.wait_for(lock, Milliseconds(milliseconds), over))
        state->end(&delay);
}

void Loop::endDelays() {
    const std::lock_guard lock(_state->mutex);
    while (!_state->delays.empty()) _state->end(*_state->delays.begin());
}

void Loop::turn(double milliseconds) {
    State& state = *_state;
    const auto guarded = [this](const auto& task) {
        try {
            task();
        } catch (...) {
            const auto error = std::current_exception();
            try {
                if (uncaughtError.isHeard())
                    uncaughtError.dispatch(error);
                else
                    writeError(error);
            } catch (...) {
                writeError(std::current_exception());
            }
        }
    };

    Sleeper* sleeper;
    {
        std::unique_lock lock(state.mutex);
        sleeper = state.sleeper;
        // In driven time the loop handles answers of the network only after all background jobs, so that a test always
        // meets the same order.
        if (state.driven) state.jobOver.wait_for(lock, std::chrono::minutes(1), [&] { return state.jobs == 0; });
        if (state.hasTasks()) milliseconds = 0;
        if (state.driven && state.hasTasks()) sleeper = nullptr;
    }
    if (!state.timers.empty()) {
        const double wait = std::max(0.0, (*state.timers.begin())->_due - processTime());
        // With a timer due in 30 ms, a limit of 1000 or -1 becomes 30, and 10 stays 10. In driven
        // time a timer that is still ahead doesn't count, as waiting doesn't bring it nearer.
        if (wait == 0 || (!state.driven && (milliseconds < 0 || wait < milliseconds))) milliseconds = wait;
    }
    if (sleeper) guarded([&] { sleeper->sleep(milliseconds); });

    std::vector<Task> tasks;
    {
        const std::lock_guard lock(state.mutex);
        // Tasks run without the lock, so they may post; what they post waits for the next turn.
        tasks.swap(state.posted);
        for (auto& [number, result] : std::exchange(state.results, {})) tasks.push_back(std::move(result));
    }
    for (auto& task : tasks) {
        guarded(task);
        task = nullptr;
    }

    // Read once: a timer that a callback starts is due at least 1 ms later, so the loop below
    // ends.
    const double now = processTime();
    while (!state.timers.empty() && (*state.timers.begin())->_due <= now) {
        Timer& timer = **state.timers.begin();
        // The callback may delete or restart its timer, so a copy is called and `timer` isn't
        // touched afterwards.
        const auto callback = timer.callback;
        state.remove(&timer);
        if (timer._interval > 0) {  // calls that were missed are not made up for
            // Due at 100, every 30 ms, and now it is 175: 100 + 30 * (1 + 2) = 190.
            timer._due += timer._interval * (1 + std::floor((now - timer._due) / timer._interval));
            timer._order = ++state.started;
            state.add(&timer);
        } else {
            timer._loop = nullptr;
        }
        guarded(callback);
    }
    finishTurn();
}

// Repeated, as the end of one object may cause another to be kept.
void Loop::finishTurn() {
    while (!_state->kept.empty()) std::exchange(_state->kept, {}).clear();
}

void Loop::run() {
    _state->running = true;
    while (_state->running) turn();
}

void Loop::stop() { _state->running = false; }

void Loop::drive(std::int64_t wallTime) {
    // Rounded up so that time doesn't go back. From 1234.5 and with a wall time of 5000,
    // `drivenTime` is 1235 and `drivenStart` 3765, which add up to 5000 again.
    const double now = std::ceil(processTime());
    _state->drivenTime = now;
    _state->drivenStart = wallTime - static_cast<std::int64_t>(now);
    _state->driven = true;
}

bool Loop::isDriven() const { return _state->driven; }

void Loop::advance(double milliseconds) {
    State& state = *_state;
    const double end = processTime() + milliseconds;
    settle();
    // The next due moment is asked for anew each round, as callbacks may start timers. At 100,
    // advance(50) with a timer due at 120 stops there first, then ends at 150.
    for (double due = state.nextDue(); due <= end; due = state.nextDue()) {
        state.drivenTime = std::max(due, processTime());
        {
            const std::lock_guard lock(state.mutex);
            while (!state.delays.empty() && (*state.delays.begin())->_due <= due) state.end(*state.delays.begin());
        }
        turn(0);
        settle();
    }
    state.drivenTime = end;
}

void Loop::settle() {
    // Measured in real time, as driven time stands still here.
    const double patience = machineTime() + 60000;
    while (_state->isBusy()) {
        turn(1000);
        if (machineTime() > patience) throw std::runtime_error("Work in the background does not end");
    }
}

void Loop::set_sleeper(Sleeper* sleeper) {
    const std::lock_guard lock(_state->mutex);
    _state->sleeper = sleeper ? sleeper : &_state->plain;
}

int Loop::countTimers() const { return static_cast<int>(_state->timers.size()); }

void Loop::keepForTurn(Ref<Counted> object) { _state->kept.push_back(std::move(object)); }

void Timer::start(double milliseconds) { start(milliseconds, false); }
void Timer::repeat(double milliseconds) { start(milliseconds, true); }

void Timer::start(double milliseconds, bool again) {
    stop();
    // NaN becomes 1, too.
    const double delay = milliseconds >= 1 ? milliseconds : 1;
    _loop = &Loop::current();
    _due = _loop->processTime() + delay;
    _interval = again ? delay : 0;
    _order = ++_loop->_state->started;
    _loop->_state->add(this);
}

// `_loop` is set just while the timer is in that loop's set, so stopping twice does nothing.
void Timer::stop() {
    if (_loop) _loop->_state->remove(this);
    _loop = nullptr;
}

}  // namespace korvadia
