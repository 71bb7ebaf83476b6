#pragma once

#include <tuple>

#include "core/Ref.h"
#include "core/Signal.h"

namespace korvadia {

// A member function bound to its object, or a lambda with its owner. Once the object has ended, a call does nothing.
template <class... Values>
class Callable {
public:
    Callable() = default;
    // The last values may be known already: `Callable<Json>(this, &TownModel::onRenamed, townId)`.
    template <class T, class Handler, class... Bound>
        requires std::is_class_v<T>
    Callable(T* listener, Handler handler, Bound... bound) : _target(make<Completed<Bound...>>(std::move(bound)...)) {
        static_cast<Completed<Bound...>&>(*_target).signal.add(listener, std::move(handler));
    }

    void operator()(Values... values) const {
        if (const auto target = _target) target->call(static_cast<Values&&>(values)...);
    }
    explicit operator bool() const { return _target && _target->listeners().isHeard(); }
    // The same object and member function, whatever values are bound.
    bool operator==(const Callable& other) const {
        return _target == other._target ||
               (_target && other._target && _target->listeners().sameListeners(other._target->listeners()));
    }

private:
    struct Target : Counted {
        virtual void call(Values... values) = 0;
        virtual const SignalList& listeners() const = 0;
    };
    template <class... Bound>
    struct Completed : Target {
        explicit Completed(Bound... bound) : bound(std::move(bound)...) {}
        void call(Values... values) override {
            const auto dispatch = [&](Bound&... last) { signal.dispatch(static_cast<Values&&>(values)..., last...); };
            std::apply(dispatch, bound);
        }
        const SignalList& listeners() const override { return signal; }

        Signal<Values..., Bound...> signal;
        std::tuple<Bound...> bound;
    };
    Ref<Target> _target;
};

}  // namespace korvadia
