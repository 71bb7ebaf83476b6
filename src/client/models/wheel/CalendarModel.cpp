/*
 * Decides when the wheel's data are read, and shares the answer among the models for prices, doors
 * and shards. Midnight and the read-again signal both lead to loadData, and so does a change of
 * the doors while a question is under way. The skin and the final reward come from the initial
 * data instead.
 */
#include "models/wheel/CalendarModel.h"

#include "messages/ErrorSignals.h"
#include "models/happenings/HappeningModel.h"
#include "models/wheel/WheelHappeningAssetConstants.h"
#include "models/wheel/WheelHappeningModels.h"
#include "server/time/HeartbeatSignal.h"

namespace korvadia {

void CalendarModel::postConstruct() {
    _midnight->add(this, &CalendarModel::loadData);
    _readAgain->add(this, &CalendarModel::loadData);
    // asks again, as the answer under way may be older than these news
    _spots->get_updateSignal().add(this, [this] {
        if (get_isAsking()) loadData();
    });
}

void CalendarModel::initialize(Json initialData) {
    const Json event = initialData["event_data"]["wheel_event"];
    if (!event) return;
    const Json reward = event["wheel_shard_reward"];
    _shardReward = {reward["shard_reward_type"].text(), reward["shard_reward_hero_type"].text()};
    WheelHappeningAssetConstants::set_currentlyActiveHappening(event["wheel_event_skin"].text());
}

void CalendarModel::reset() {
    ReadingModel::reset();
    _shardReward = {};
}

void CalendarModel::loadData() {
    // The signals tied in postConstruct can also come while no wheel event is running.
    if (!_happenings->isWheelHappeningActive()) return;
    ask(ApiRequest("ApiMobileAdvent", "read").withVersion(2), {this, &CalendarModel::onAdventDataLoaded});
}

void CalendarModel::onAdventDataLoaded(Json data) {
    // Prices go first, so that listeners to the doors' signal already find the new ones.
    _costs->initialize(data);
    _spots->initialize(data);
    _collection->initialize(data);
}

}  // namespace korvadia
