#pragma once

#include <deque>
#include <functional>

#include "core/Event.h"
#include "core/Loop.h"

namespace korvadia {

// Raises a service's events in later turns, as the real services do. Events that are still to come are dropped when the
// service ends.
class LaterEvents : public Listener {
public:
    explicit LaterEvents(EventSource& source) : _source(source) {}

    template <class... Values, class... Given>
    void raise(EventId<Values...> id, Given... values) {
        run([this, id, ... values = std::move(values)] { _source.raise(id, values...); });
    }
    void run(std::function<void()> task) {
        _tasks.push_back(std::move(task));
        Loop::current().post(Callable<>(this, &LaterEvents::next));
    }

private:
    void next() {
        const auto task = std::move(_tasks.front());
        _tasks.pop_front();
        task();
    }

    EventSource& _source;
    std::deque<std::function<void()>> _tasks;
};

}  // namespace korvadia
