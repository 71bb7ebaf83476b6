#pragma once

#include <memory>
#include <vector>

#include "stage/Animation.h"
#include "stage/Geometry.h"

namespace korvadia {

class DisplayObject;

// The part of the way that is done at each part of the time. Both run from 0 to 1.
using Ease = double (*)(double);

namespace ease {
double linear(double t);
double quadraticIn(double t);
double quadraticOut(double t);
double quadraticInOut(double t);
double cubicOut(double t);
double exponentialOut(double t);
double exponentialInOut(double t);
double bounceOut(double t);
double backOut(double t);
}  // namespace ease

// What runs for a time: perhaps after a delay, again and again, or back and forth.
class Motion : public Animated {
public:
    double delay = 0;
    int repeatCount = 1;  // 0: for ever
    double repeatDelay = 0;
    bool reverse = false;  // every second run goes back
    Callable<> onStart, onUpdate, onRepeat, onComplete;

    // Goes on after a pause, and begins anew after stop() or the end. After the end, the motion has to be added to a
    // clock again.
    void play();
    void pause() { set_paused(true); }
    void stop();  // leaves the target's values as they are
    // Jumps to the state after so many seconds, the delay included.
    void seek(double seconds);

    virtual double get_seconds() const = 0;  // the length of one run
    double get_totalSeconds() const;         // the length of the delay and all runs
    void advance(double seconds) override { seek(_time + seconds); }
    bool isFinished() const override;
    bool isBrisk() const override { return repeatCount != 0 && !isIdle(); }
    void finished() override { onComplete(); }

protected:
    virtual void begin() {}                        // the delay has passed for the first time
    virtual void show(double seconds) = 0;         // within one run
    virtual bool isIdle() const { return false; }  // the target has ended: there is nothing left to move

private:
    friend class Timeline;
    double _time = 0;
    int _run = 0;
    bool _begun = false;
    bool _stopped = false;
};

// Moves values of one object to their goals:
//     auto tween = make<Tween>(view, 0.3, ease::cubicOut);
//     tween->to(&DisplayObject::get_alpha, &DisplayObject::set_alpha, 0);
//     stage.clock().add(tween);
// A tween does not keep its target. Once the target has ended, the tween only counts its time and tells its completion.
class Tween : public Motion {
public:
    template <class T>
    Tween(T* target, double seconds, Ease ease = ease::linear)
        : Tween(static_cast<Listener*>(target), AnimationClock::identity(target), seconds, ease) {}

    // Start values are taken when the delay has passed.
    template <class Owner, class Getter, class Other, class Value>
    Tween* to(Getter Owner::* get, void (Other::*set)(Value), double goal) {
        struct Accessors : Property {
            double read() const override { return static_cast<double>((from->*get)()); }
            void write(double value) override { (into->*set)(static_cast<std::decay_t<Value>>(value)); }
            Owner* from;
            Other* into;
            Getter Owner::* get;
            void (Other::*set)(Value);
        };
        auto property = std::make_unique<Accessors>();
        property->from = owner<Owner>();
        property->into = owner<Other>();
        property->get = get;
        property->set = set;
        return to(std::move(property), goal);
    }
    // A plain field.
    template <class Owner, class Value>
        requires std::is_arithmetic_v<Value>
    Tween* to(Value Owner::* field, double goal) {
        struct Field : Property {
            double read() const override { return static_cast<double>(*value); }
            void write(double now) override { *value = static_cast<Value>(now); }
            Value* value;
        };
        auto property = std::make_unique<Field>();
        property->value = &(owner<Owner>()->*field);
        return to(std::move(property), goal);
    }
    // Shorter for what is moved most.
    Tween* move(double x, double y);
    Tween* scale(double goal);
    Tween* fade(double alpha);
    // Moves the target from its place through all these points, smoothly.
    Tween* along(std::vector<Point> points);

    double get_seconds() const override { return _seconds; }
    const void* target() const override { return isIdle() ? nullptr : _identity; }

protected:
    void begin() override;
    void show(double seconds) override;
    bool isIdle() const override { return !_life.isHeard(); }

private:
    struct Property {
        virtual ~Property() = default;
        virtual double read() const = 0;
        virtual void write(double value) = 0;
        double start = 0, goal = 0;
    };
    Tween(Listener* target, const void* identity, double seconds, Ease ease);
    Tween* to(std::unique_ptr<Property> property, double goal);
    template <class Owner>
    Owner* owner() const {
        if constexpr (std::is_base_of_v<Listener, Owner>)
            return static_cast<Owner*>(_target);
        else
            return dynamic_cast<Owner*>(_target);
    }
    DisplayObject* view() const;
    Point pathAt(double part) const;

    Listener* _target;
    const void* _identity;
    Signal<> _life;  // the target listens to this: without listeners it has ended
    double _seconds;
    Ease _ease;
    std::vector<std::unique_ptr<Property>> _properties;
    std::vector<Point> _path;
};

// Several motions, each at its own moment, as one:
//     timeline->insert(0, rise);
//     timeline->insert(1.5, fade);
// When it begins again, everything jumps back to where it started.
class Timeline : public Motion {
public:
    void insert(double at, Ref<Motion> motion);
    double get_seconds() const override;

protected:
    void show(double seconds) override;
    bool isIdle() const override;

private:
    struct Part {
        double at;
        Ref<Motion> motion;
    };
    std::vector<Part> _parts;  // sorted by `at`
};

}  // namespace korvadia
