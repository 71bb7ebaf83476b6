#pragma once

#include <vector>

#include "core/Callable.h"
#include "core/Ref.h"

namespace korvadia {

class AnimationClock;

// Something that moves with an animation clock.
class Animated : public Counted {
public:
    virtual void advance(double seconds) = 0;
    virtual bool isFinished() const { return false; }  // true: the clock removes the animation, then calls finished()
    virtual void finished() {}
    virtual const void* target() const { return nullptr; }  // the object that removeAll() and containsTarget() look for
    // Whether the stage ticks at its high rate for this animation, so that it looks smooth.
    virtual bool isBrisk() const { return false; }

    AnimationClock* get_clock() const { return _clock; }
    // A paused animation stays on its clock and stands still.
    void set_paused(bool paused);

private:
    friend class AnimationClock;
    AnimationClock* _clock = nullptr;
    // seconds from the clock's last advance to the moment when this was added or resumed: they don't count
    double _late = 0;
    bool _paused = false;
};

// Calls once, after a delay.
class DelayedCall : public Animated {
public:
    DelayedCall(double seconds, Callable<> call) : _call(std::move(call)), _total(seconds) {}

    double get_elapsed() const { return _elapsed; }
    double get_total() const { return _total; }

    void advance(double seconds) override;
    bool isFinished() const override;
    void finished() override { _call(); }

private:
    Callable<> _call;
    double _elapsed = 0, _total;
};

// Tells its animations how much time has passed, in the order of adding. An animation that is added during an advance
// begins with the next; adding one twice changes nothing.
class AnimationClock {
public:
    // seconds by which rounding errors may make the sum of many small steps too short
    static constexpr double rounding = 1e-6;

    AnimationClock() = default;
    AnimationClock(const AnimationClock&) = delete;
    virtual ~AnimationClock();

    void add(Ref<Animated> animated);
    void remove(const Animated* animated);  // tells no completion, and leaves the target's values as they are
    template <class T>
    void removeAll(const T* target) {
        removeTarget(identity(target));
    }
    bool contains(const Animated* animated) const { return animated && animated->get_clock() == this; }
    template <class T>
    bool containsTarget(const T* target) const {
        return findTarget(identity(target)) != nullptr;
    }
    bool isResting() const { return _moving == 0; }  // nothing moves: advancing may wait
    bool isBrisk() const;                            // whether a running animation is brisk

    void advance(double seconds);

    // Calls once, after so many seconds. 0: at the clock's next advance.
    Ref<DelayedCall> delay(double seconds, Callable<> call);

    // The address by which a clock knows an object, the same for each of its base classes.
    template <class T>
    static const void* identity(const T* object) {
        if constexpr (std::is_polymorphic_v<T>)
            return dynamic_cast<const void*>(object);
        else
            return object;
    }

protected:
    virtual void woken() {}      // something moves again
    virtual void quickened() {}  // something brisk begins
    virtual double sinceAdvance() const { return 0; }

private:
    friend class Animated;
    void removeTarget(const void* target);
    const Animated* findTarget(const void* target) const;
    void drop(Ref<Animated>& animated);
    void run(Animated& animated);

    std::vector<Ref<Animated>> _all;  // during an advance, removed animations leave a null
    int _moving = 0;
    int _advancing = 0;
};

}  // namespace korvadia
