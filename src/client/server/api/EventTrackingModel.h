/*
 * Carries tracking events towards the server: a command takes the event and passes it to the
 * model, which turns it into a call and reports nothing back.
 */
#pragma once

#include <string>

#include "core/Command.h"
#include "core/JsonValue.h"
#include "server/sync/BaseModel.h"

namespace korvadia {

// Something that the player did, for the makers' statistics.
struct JsonTrackingEvent {
    explicit JsonTrackingEvent(std::string definitionId) : definitionId(std::move(definitionId)) {}

    std::string definitionId;
    // An empty object rather than null, so an event without details still sends `data` as an
    // object.
    JsonValue data = JsonValue::object();
    bool notificationsSuppressed = false;
};

class TrackJsonEventSignal : public Signal<const JsonTrackingEvent&> {};

class EventTrackingModel : public BaseModel {
public:
    void trackJsonEvent(const JsonTrackingEvent& event);
    void trackEvent(const JsonValue& parameters);
};

class TrackJsonEventCommand : public Command {
public:
    void execute(const JsonTrackingEvent& event);

private:
    Inject<EventTrackingModel> _tracking;
};

}  // namespace korvadia
