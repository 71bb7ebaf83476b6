#pragma once

#include <vector>

#include "core/Callable.h"
#include "core/Ref.h"

namespace korvadia {

// Something that moves with an animation clock.
class Animated : public Counted {
public:
    virtual void advance(double seconds) = 0;
    virtual bool isFinished() const { return false; }  // it is taken off the clock before its completion is told
    virtual void finished() {}
    virtual const void* target() const { return nullptr; }  // what removeAll(target) means
};

// Tells its animations how much time has passed. Adding one that is there changes nothing.
class AnimationClock {
public:
    void add(Ref<Animated> animated);
    void remove(const Animated* animated);  // no completion is told, values stay as they are
    void removeAll(const void* target);
    void clear();
    bool contains(const Animated* animated) const;
    bool containsTarget(const void* target) const;
    bool isResting() const { return _count == 0; }

    void advance(double seconds);
    double get_time() const { return _time; }  // seconds for which it has run

    // Calls once, after so many seconds. 0: at the clock's next advance.
    Ref<Animated> delay(double seconds, Callable<> call);

private:
    std::vector<Ref<Animated>> _all;
    int _count = 0;
    double _time = 0;
};

}  // namespace korvadia
