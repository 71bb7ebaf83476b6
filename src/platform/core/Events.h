#pragma once

#include <memory>
#include <string_view>

#include "core/Signal.h"
#include "core/TypeKey.h"

namespace korvadia {

// The name of a view event or of a named signal, with the type of what it carries.
template <class... Values>
struct EventId {
    std::string_view name;
};

// A bus of named signals: one for each feature. Equal names are one signal, and carry one kind of value.
class ASignalMap {
public:
    ASignalMap();
    ~ASignalMap();

    template <class T, class... Values, class... Taken>
    void add(EventId<Values...> id, T* listener, void (T::*handler)(Taken...)) {
        signal(id).add(listener, handler);
    }
    template <class... Values, class... Given>
    void dispatch(EventId<Values...> id, Given&&... values) {
        signal(id).dispatch(static_cast<Given&&>(values)...);
    }

private:
    template <class... Values>
    Signal<Values...>& signal(EventId<Values...> id) {
        const auto make = []() -> SignalList* { return new Signal<Values...>; };
        return static_cast<Signal<Values...>&>(find(id.name, typeKey<void(Values...)>(), make));
    }
    SignalList& find(std::string_view name, TypeKey carries, SignalList* (*make)());

    struct Slots;
    std::unique_ptr<Slots> _slots;
};

}  // namespace korvadia
