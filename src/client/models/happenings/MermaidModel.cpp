/*
 * Holds the state of the mermaid's visit and decides when to greet the player. initialize starts
 * from an empty state, while update lays a record over the old one; both go through read. Dates
 * are kept in seconds and multiplied by 1000 where ms are needed.
 */
#include "models/happenings/MermaidModel.h"

#include "foundation/device/PersistentStorageEventHelper.h"
#include "messages/ViewStates.h"
#include "models/quests/QuestSignals.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/TimableController.h"

namespace korvadia {

// The mermaid leaves when her gift has been taken, unless the same answer has told of another one.
void MermaidModel::postConstruct() {
    _rewards->add(RewardsSignalMap::ON_USE_REWARD_SUCCESS, this, [this] {
        if (!_state.reward || !_state.reward->isTaken) return;
        _state.isVisible = false;
        _updateSignal.dispatch();
    });
}

void MermaidModel::initialize(Json initialData) {
    reset();
    if (const Json record = initialData["event_data"]["mermaid"]) read(record);
}

void MermaidModel::update(Json record) {
    read(record);
    _updateSignal.dispatch();
}

bool MermaidModel::announce() {
    if (!_state.isVisible || !isHappeningActive(_heartbeat->get_currentServertimeInSec()) ||
        get_endsAtMs() <= _seen->readEventTimestamp("MERMAID_WELCOME"))
        return false;
    _navigate->to(ViewStates::MERMAID_WELCOME);
    return true;
}

void MermaidModel::read(Json record) {
    // A missing date keeps its old value. After a reset that is NaN, which makes the comparison
    // below false.
    _state.startsAtInSeconds = record["start_date"].number(_state.startsAtInSeconds);
    _state.endsAtInSeconds = record["end_date"].number(_state.endsAtInSeconds);
    _state.isVisible = record["visible"].flag();
    if (_state.startsAtInSeconds * 1000 > _heartbeat->get_currentServertime())
        _timables->await("Mermaid", 0, _state.startsAtInSeconds * 1000);
    if (const Json reward = record["reward"]) _state.reward = StashablePower::parse(reward);  // else it hasn't changed
}

}  // namespace korvadia
