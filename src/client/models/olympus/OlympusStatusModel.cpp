/*
 * Keeps the state of the Olympus contest in step with the server. A notice about Olympus triggers
 * read(), whose answer goes through update() just like a pushed record, so both replace all fields
 * and then raise the success signal. A failed read leaves the fields as they were.
 */
#include "models/olympus/OlympusStatusModel.h"

#include "models/olympus/OlympusSignals.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"

namespace korvadia {

namespace {

// Pairs a stage with the field that holds the start of the following one: during
// SMALL_TEMPLE_STAGE that is the large temples' timestamp.
constexpr std::pair<std::string_view, std::string_view> ENDS_OF_STAGES[] = {
    {OlympusStatusModel::PRE_TEMPLE_STAGE, "olympus_small_ocean_temple_stage_timestamp"},
    {OlympusStatusModel::SMALL_TEMPLE_STAGE, "olympus_large_ocean_temple_stage_timestamp"},
    {OlympusStatusModel::LARGE_TEMPLE_STAGE, "olympus_olympus_stage_timestamp"},
};

}  // namespace

void OlympusStatusModel::injected(OlympusMassNotificationHandledSignal& noticeCame) {
    noticeCame.add(this, &OlympusStatusModel::read);
}

void OlympusStatusModel::initialize(Json data) {
    const Json status = data.has("olympus_status") ? data["olympus_status"] : data;
    // With the empty data from reset(), the same lines clear the fields.
    stage = status["olympus_stage"].text();
    olympusHoldDays = status["olympus_hold_days"].number(0);
    olympusJumpDays = status["olympus_jump_days"].number(0);
    nextOlympusJumpTimestamp = status["next_jump_at"].number(0);
    portalTempleAmount = status["portal_temple_amount"].number(0);
    // The server sends hours: 2 becomes 7200 seconds.
    portalTravelTimeInSeconds = status["portal_temple_travel_hours"].number(0) * 3600;
    winningAllianceId = status["winning_alliance_id"].integer();
    winningAllianceName = status["winning_alliance_name"].text();
    // Set first, because stages outside the table match nothing below and would otherwise keep the
    // time of an earlier stage.
    _nextStageTimestamp = -1;
    for (const auto& [name, end] : ENDS_OF_STAGES)
        if (stage == name) _nextStageTimestamp = status[end].integer();
}

void OlympusStatusModel::update(Json record) {
    initialize(record);
    _readSuccessSignal.dispatch(*this);
}

void OlympusStatusModel::read() {
    apiService->doApiCall(ApiRequest("ApiOlympus", "read")
                              .inBackground()
                              .onSuccess(this, &OlympusStatusModel::update)
                              .onFailure(this, &OlympusStatusModel::onReadFail));
}

void OlympusStatusModel::onReadFail(AError& error) {
    onApiRequestFail(error);
    _readFailSignal.dispatch(*this);
}

}  // namespace korvadia
