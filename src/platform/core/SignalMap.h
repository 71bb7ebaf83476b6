/*
 * Typed front of a table of signals without types. Each public method gets its signal through
 * signal(), which turns the value types of the EventId into a key, and find() returns the signal
 * of that name or makes it. Removing or dispatching under a new name therefore creates an empty
 * signal, too.
 */
#pragma once

#include <memory>

#include "core/Event.h"

namespace korvadia {

// A bus of named signals: one for each feature. Equal names are one signal, and carry one kind of value.
class ASignalMap {
public:
    ASignalMap();
    virtual ~ASignalMap();

    template <class T, class Handler, class... Values>
    void add(EventId<Values...> id, T* listener, Handler handler) {
        signal(id).add(listener, std::move(handler));
    }
    template <class T, class Handler, class... Values>
    void remove(EventId<Values...> id, T* listener, Handler handler) {
        signal(id).remove(listener, handler);
    }
    template <class... Values>
    void remove(EventId<Values...> id, Listener* listener) {
        signal(id).remove(listener);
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
        // Captures nothing, so it converts to the plain function pointer with which find() makes
        // the right type.
        const auto make = []() -> SignalList* { return new Signal<Values...>; };
        // The cast holds because find() throws when the name carries other types.
        return static_cast<Signal<Values...>&>(find(id.name, typeKey<void(Values...)>(), make));
    }
    SignalList& find(std::string_view name, TypeKey carries, SignalList* (*make)());

    struct Slots;
    std::unique_ptr<Slots> _slots;
};

}  // namespace korvadia
