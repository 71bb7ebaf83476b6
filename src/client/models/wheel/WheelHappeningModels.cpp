/*
 * Keeps what the server tells about the wheel in three models: the doors, the shards and the price
 * of a refill. Each picks its own keys from an answer and leaves its data alone if they are
 * missing, then tells its listeners. Spins and refills are sent as orders from the doors' model,
 * and their outcome is read from the door's slots. A door is looked up again by its number when a
 * result arrives, as its record may have been replaced meanwhile.
 */
#include "models/wheel/WheelHappeningModels.h"

#include "messages/ViewStates.h"
#include "server/api/ApiRequest.h"
#include "server/errors/Errors.h"

namespace korvadia {

// The doors

// A wheel that hasn't changed stays unlocked if the player has just unlocked it. Its slots stay the same records, as
// the player may be taking a prize: its record then notes that it is taken.
void WheelHappeningSpotsModel::initialize(Json data) {
    if (!data.has("advent_spots")) return;
    // Taken before the base class reads the new records, as the comparison below needs the old
    // ones. The references keep them alive.
    const auto before = get_spots();
    BaseUpdatableModel::initialize(data["advent_spots"]);
    for (const auto& door : before) {
        const auto now = getSpot(door->number);
        // A different price or progress means that the door was spun or refilled, or is offered
        // anew, so nothing of the old record may be carried over.
        if (now->priceForSpin != door->priceForSpin || now->get_progress() != door->get_progress()) continue;
        // This has an effect only if the server still says "buy_spin"; another state from the
        // server wins.
        if (door->state == CalendarSpotVo::STATUS_RESPIN_CONFIRMED) now->confirmSpotRespin();
        if (now->state == CalendarSpotVo::STATUS_COLLECT_REWARD) now->slots = door->slots;
    }
    _updateSignal.dispatch();
}

Ref<CalendarSpotVo> WheelHappeningSpotsModel::parseData(Json record) {
    const auto door = CalendarSpotVo::parse(record);
    if (door->number < 1 || door->number > NUM_OF_SPOTS) return nullptr;
    // A record without slots tells nothing about them, so those known before are kept. For a door
    // without a record, getSpot gives an empty one, and all six slots stay null.
    if (!record.has("spot_rewards")) door->slots = getSpot(door->number)->slots;
    return door;
}

Ref<CalendarSpotVo> WheelHappeningSpotsModel::getSpot(int spotNumber) const {
    for (CalendarSpotVo& door : records())
        if (door.number == spotNumber) return &door;
    // This door isn't added to the records: what a caller changes in it is lost, and the next call
    // makes another.
    return make<CalendarSpotVo>(spotNumber);
}

std::vector<Ref<CalendarSpotVo>> WheelHappeningSpotsModel::get_spots() const {
    std::vector<Ref<CalendarSpotVo>> all;
    for (int number = 1; number <= NUM_OF_SPOTS; ++number) all.push_back(getSpot(number));
    return all;
}

Ref<CalendarSpotVo> WheelHappeningSpotsModel::getCurrentDaySpot() const {
    Ref<CalendarSpotVo> last;
    for (const auto& door : get_spots())
        if (door->state == CalendarSpotVo::STATUS_CURRENT_DAY) last = door;
    // Doors are visited by rising number, so if several have this state, the one with the highest
    // number is returned.
    return last;
}

void WheelHappeningSpotsModel::spin(const CalendarSpotVo& spot) {
    // The door's own price is sent as the expected cost, and no waiting indicator is shown, unlike
    // for a refill.
    order("spin", spot.number, spot.priceForSpin, false);
}

void WheelHappeningSpotsModel::refillWheel(const CalendarSpotVo& spot, int estimatedCosts) {
    order("refill", spot.number, estimatedCosts, true);
}

// The news of the order's result come before its end is reported.
void WheelHappeningSpotsModel::order(const char* method, int spotNumber, int costs, bool isWaitShown) {
    ApiRequest request("ApiAdventSpot", method);
    request.with("spot_number", spotNumber).with("estimated_costs", costs);
    // Progress rises with each spin and refill, so it can show whether the order has taken effect.
    // It is read when asked for, not now.
    request.provenBy([=, this] { return getSpot(spotNumber)->get_progress(); });
    if (!isWaitShown) request.hideIndicator();
    request.onFailure(this, &WheelHappeningSpotsModel::onOrderFailed, spotNumber);
    request.onSuccess(this, [this, spotNumber] {
        // Even a successful order may leave nothing to take, as after a refill; those who wait for
        // a prize are told so.
        if (!getSpot(spotNumber)->get_collectableSlot()) _errorSignal->dispatch();
    });
    give(request);
}

// After a lost answer the door's state isn't known until the doors were read again.
void WheelHappeningSpotsModel::onOrderFailed(AError& error, int spotNumber) {
    // In the state "none" the door offers no spin and no purchase, so the order can't be repeated
    // blindly. An error that the server itself has reported leaves the state as it was.
    if (!error.is<APIResultError>()) getSpot(spotNumber)->state = CalendarSpotVo::STATUS_NONE;
    onApiRequestFail(error);
    _errorSignal->dispatch();
}

// The shards

void WheelCollectionModel::initialize(Json data) {
    if (const Json constants = data["constants"]["advent"]) {
        // Cleared only when constants have come, so that a second reading doesn't double the
        // positions and an answer without them keeps the old ones.
        _shardPositions.clear();
        for (const Json position : constants["shard_position"].items()) _shardPositions.push_back(position.integer());
    }
    if (data.has("advent_tree")) update(data["advent_tree"]);
}

void WheelCollectionModel::update(Json tree) {
    const auto before = std::exchange(_shards, tree["shards_collected"].integer());
    // Only a rise that was watched counts: from 4 to 5 the reward is to be told, but a first
    // reading of 5 has no earlier number and isn't news. An earlier 0 is a known number. Another
    // update with 5 keeps a reward that is still untold, and fewer than 5 shards clear it.
    _isRewardUntold = _shards == MAX_SHARDS && (_isRewardUntold || (before && before < MAX_SHARDS));
    _refillBaseCost = tree["refill_base_costs"].integer();
    _updateSignal.dispatch();
}

bool WheelCollectionModel::announce() {
    // The flag is cleared as it is read, so the screen is opened once for each completed set.
    if (!std::exchange(_isRewardUntold, false)) return false;
    _navigate->to(ViewStates::WHEEL_CONFIRM_SHARD_REWARD);
    return true;
}

// The price of a refill

void WheelHappeningCostModifierModel::initialize(Json data) {
    if (!data.has("advent_cost_modifiers")) return;
    // The list is complete, so if it has no entry for refills, the old modifier no longer applies.
    _refillCostModifier = 0;
    for (const Json modifier : data["advent_cost_modifiers"].items()) parseData(modifier);
    if (data.has("advent")) _isFreeRefillPowerActive = data["advent"]["free_refill_power_active"].flag();
    _updateSignal.dispatch();
}

void WheelHappeningCostModifierModel::update(Json modifier) {
    parseData(modifier);
    _updateSignal.dispatch();
}

void WheelHappeningCostModifierModel::parseData(Json modifier) {
    // Modifiers with another subtype are ignored and leave the value as it is; of several for
    // refills, the last one counts.
    if (modifier["subtype"].text() == "refill") _refillCostModifier = modifier["modifier"].integer();
}

}  // namespace korvadia
