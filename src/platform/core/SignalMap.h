#pragma once

#include <memory>

#include "core/Event.h"

namespace korvadia {

// A bus of named signals: one for each feature. Equal names are one signal, and carry one kind of value.
class ASignalMap {
public:
    ASignalMap();
    virtual ~ASignalMap();

    template <class T, class... Values, class... Taken>
    void add(EventId<Values...> id, std::type_identity_t<T>* listener, void (T::*handler)(Taken...)) {
        signal(id).add(listener, handler);
    }
    template <class T, class... Values, class... Taken>
    void addOnce(EventId<Values...> id, std::type_identity_t<T>* listener, void (T::*handler)(Taken...)) {
        signal(id).addOnce(listener, handler);
    }
    template <class T, class... Values, class... Taken>
    void remove(EventId<Values...> id, std::type_identity_t<T>* listener, void (T::*handler)(Taken...)) {
        signal(id).remove(listener, handler);
    }
    template <class... Values>
    void removeAll(EventId<Values...> id) {
        signal(id).removeAll();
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
