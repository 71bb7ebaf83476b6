/*
 * Sends tracking events to the server as background calls that are given up if lost, so tracking
 * never holds up the player.
 */
#include "server/api/EventTrackingModel.h"

#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"

namespace korvadia {

void EventTrackingModel::trackJsonEvent(const JsonTrackingEvent& event) {
    ApiRequest request("ApiEventTracking", "logJsonEvent");
    // Set directly, because `withoutNotifications` can only switch this on, while the event
    // decides either way.
    request.isNotificationsToBeSuppressed = event.notificationsSuppressed;
    apiService->doApiCall(request.with("definition_id", event.definitionId)
                              .with("data", event.data)
                              .inBackgroundOnce()
                              .onFailure(this, &EventTrackingModel::onApiRequestFail));
}

void EventTrackingModel::trackEvent(const JsonValue& parameters) {
    // The request gets a copy, so later changes to the caller's object can't reach a call that is
    // still to be sent.
    apiService->doApiCall(ApiRequest("ApiEventTracking", "logEvent")
                              .withParameters(parameters.copy())
                              .inBackgroundOnce()
                              .onFailure(this, &EventTrackingModel::onApiRequestFail));
}

void TrackJsonEventCommand::execute(const JsonTrackingEvent& event) { _tracking->trackJsonEvent(event); }

}  // namespace korvadia
