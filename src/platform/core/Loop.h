#pragma once

#include <atomic>
#include <cstdint>
#include <functional>
#include <memory>

#include "core/Timer.h"

namespace korvadia {

// Runs the application's one thread in turns: timers, results from the background and whatever else happens, one after
// another. Every clock takes its time from the loop, so a test can drive it. In a driven loop, time stands still while
// work is under way in the background: see Loop::Work.
class Loop {
    struct State;

public:
    using Task = std::function<void()>;

    Loop();
    ~Loop();
    Loop(const Loop&) = delete;
    static Loop& current();  // the latest that was made

    // Milliseconds since 1970.
    std::int64_t wallTime() const;
    // Milliseconds that never go back.
    double processTime() const;

    // Runs the task in a later turn. From any thread.
    void post(Task task);
    // Runs `work` on a background thread, then `done` in a later turn. An error in `work` is told by `uncaughtError`.
    void background(Task work, Task done);
    // Waits for the background work that has begun, and drops the rest. Afterwards the caller may delete what that work
    // uses.
    void endBackground();

    // While somebody holds a Work, something is under way that will end by itself: an exchange, a file read. It can be
    // held by any thread.
    class Work {
    public:
        explicit Work(Loop& loop);
        Work(Work&& other) = default;
        Work& operator=(Work&& other) noexcept;
        ~Work();

    private:
        std::shared_ptr<State> _state;
    };

    // Makes a background thread wait for so much of the loop's time, as when a server answers late on purpose. The
    // thread goes on earlier if `isOver` is set and endDelays() called. Driven time goes on during such a wait,
    // although the exchange holds a `Work`.
    void delay(double milliseconds, const std::atomic<bool>& isOver);
    void endDelays();  // lets the threads in delay() look at their `isOver`

    // One turn: waits for something to do, at most this long, and does what is due. Without limit: until there is
    // something.
    void turn(double milliseconds = -1);
    void run();  // turns until stop()
    void stop();

    // Time is driven from here on, beginning with this moment.
    void drive(std::int64_t wallTime);
    bool isDriven() const;
    // Lets driven time pass, each timer at its due moment, and all work that is under way meanwhile come to its end.
    void advance(double milliseconds);
    // Lets all work come to its end without letting time pass.
    void settle();

    // What the loop sleeps in between its turns. The device brings a sleeper that also wakes for servers and the
    // window. `sleep` is called with the longest wait in ms (-1: without limit), and returns sooner if any thread calls
    // `wake`.
    struct Sleeper {
        virtual ~Sleeper() = default;
        virtual void sleep(double milliseconds) = 0;
        virtual void wake() = 0;
    };
    void set_sleeper(Sleeper* sleeper);

    int countTimers() const;  // that are running

    // Keeps an object alive until the turn ends, as it may be in the middle of a call.
    void keepForTurn(Ref<Counted> object);

    // An error that nobody caught. The loop goes on. Without a listener it is written to the console.
    Signal<std::exception_ptr> uncaughtError;

private:
    friend class Timer;
    void finishTurn();

    std::shared_ptr<State> _state;
};

}  // namespace korvadia
