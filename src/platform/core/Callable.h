#pragma once

#include <tuple>

#include "core/Ref.h"
#include "core/Signal.h"

namespace korvadia {

// A member function bound to its object. Once the object has ended, a call does nothing.
template <class... Values>
class Callable {
public:
    Callable() = default;
    template <class T, class... Taken>
    Callable(T* listener, void (T::*handler)(Taken...)) : _target(make<Target>()) {
        _target->signal.add(listener, handler);
    }
    template <class T, class Base, class... Taken>
    requires(!std::is_same_v<T, Base>) Callable(T* listener, void (Base::*handler)(Taken...))
        : Callable(static_cast<Base*>(listener), handler) {}
    // The same with the last values known already: `Callable<Json>(this, &TownModel::onRenamed, townId)`.
    template <class T, class Base, class... Taken, class First, class... Bound>
    Callable(T* listener, void (Base::*handler)(Taken...), First first, Bound... bound)
        : _target(new Completed<First, Bound...>(listener, handler, std::move(first), std::move(bound)...)) {}

    void operator()(Values... values) const {
        if (const auto target = _target) target->signal.dispatch(static_cast<Values&&>(values)...);
    }
    explicit operator bool() const { return _target && _target->signal.isHeard(); }
    // The same object and member function.
    bool operator==(const Callable& other) const {
        return _target == other._target ||
               (_target && other._target && _target->signal.sameListeners(other._target->signal));
    }

private:
    struct Target : Counted {
        Signal<Values...> signal;
    };
    template <class... Bound>
    struct Completed : Target, Listener {
        template <class T, class Base, class... Taken>
        Completed(T* listener, void (Base::*handler)(Taken...), Bound... bound) : bound(std::move(bound)...) {
            whole.add(listener, handler);
            this->signal.add(this, &Completed::call);
        }
        void call(Values... values) {
            const auto dispatch = [&](auto&... last) { whole.dispatch(static_cast<Values&&>(values)..., last...); };
            std::apply(dispatch, bound);
        }
        Signal<Values..., Bound...> whole;
        std::tuple<Bound...> bound;
    };
    Ref<Target> _target;
};

}  // namespace korvadia
