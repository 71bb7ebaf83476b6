#pragma once

#include <string_view>

#include "core/Signal.h"
#include "core/TypeKey.h"

namespace korvadia {

class EventSource;

// The name of an event or of a named signal, with the type of what it carries.
template <class... Values>
struct EventId {
    std::string_view name;
};

// An event under way. A handler that wants it takes it behind the event's values.
struct Event {
    std::string_view type;
    EventSource* target = nullptr;   // who raised it
    EventSource* current = nullptr;  // whose listeners are being told
    bool bubbles = false;
    bool stopped = false;        // the parents are not told
    bool stoppedAtOnce = false;  // nor are the later listeners of this object

    void stop() { stopped = true; }
    void stopAtOnce() { stopped = stoppedAtOnce = true; }
};

// Anything that raises events: views, records, services. Name and kind of value together tell events apart.
class EventSource : public Listener {
public:
    EventSource() = default;
    ~EventSource() override;

    template <class T, class Handler, class... Values>
    void on(EventId<Values...> id, T* listener, Handler handler) {
        sourceOf(id.name).heard(id).add(listener, std::move(handler));
    }
    template <class T, class Handler, class... Values>
    void once(EventId<Values...> id, T* listener, Handler handler) {
        sourceOf(id.name).heard(id).addOnce(listener, std::move(handler));
    }
    template <class T, class Handler, class... Values>
    void off(EventId<Values...> id, T* listener, Handler handler) {
        sourceOf(id.name).heard(id).remove(listener, handler);
    }
    template <class... Values>
    void off(EventId<Values...> id, Listener* listener) {
        sourceOf(id.name).heard(id).remove(listener);
    }
    bool hasListener(std::string_view type) const;
    void removeListeners();

    // Tells this object's listeners.
    template <class... Values, class... Given>
    void raise(EventId<Values...> id, Given&&... values) {
        Event event{id.name, this};
        send(id, event, static_cast<Given&&>(values)...);
    }
    // Tells this object's listeners, then those of its parents up to the root.
    template <class... Values, class... Given>
    void bubble(EventId<Values...> id, Given&&... values) {
        Event event{id.name, this, nullptr, true};
        send(id, event, static_cast<Given&&>(values)...);
    }
    template <class... Values>
    void send(EventId<Values...> id, Event& event, std::type_identity_t<Values>... values) {
        if (!event.target) event.target = this;
        for (EventSource* source = this; source;) {
            EventSource* const parent = event.bubbles ? source->eventParent() : nullptr;
            if (auto* list = source->find(id.name, typeKey<void(Values...)>())) {
                event.current = source;
                static_cast<Signal<Values..., Event&>*>(list)->dispatchUntil(event.stoppedAtOnce, values..., event);
            }
            if (event.stopped) return;
            source = parent;
        }
    }

protected:
    virtual EventSource* eventParent() const { return nullptr; }
    // The object whose events are meant when somebody listens to this one: a control may hand some events to one of its
    // parts.
    virtual EventSource& sourceOf(std::string_view) { return *this; }

private:
    template <class... Values>
    Signal<Values..., Event&>& heard(EventId<Values...> id) {
        const auto make = []() -> SignalList* { return new Signal<Values..., Event&>; };
        return static_cast<Signal<Values..., Event&>&>(findOrMake(id.name, typeKey<void(Values...)>(), make));
    }
    SignalList* find(std::string_view name, TypeKey carries) const;
    SignalList& findOrMake(std::string_view name, TypeKey carries, SignalList* (*make)());

    struct Slot;
    Slot* _slots = nullptr;  // most objects have none or few
};

}  // namespace korvadia
