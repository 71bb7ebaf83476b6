/*
 * Turns the server's record of a door into an object with up to six slots, and answers questions
 * about it by going through these slots. A slot may be null, so each of these methods tests for
 * that first. Nothing derived is stored: progress and chances are worked out anew at each call.
 */
#include "models/wheel/CalendarSpotVo.h"

#include <algorithm>

#include "core/Number.h"

namespace korvadia {

SlotVo::SlotVo(Json record)
    : WonItem(record["reward_id"].integer(), InventoryItemFactory::createItem(record)),
      position(record["position"].integer()),
      rewardChance(std::max(0, record["reward_chance"].integer())),
      refillCount(record["refill_count"].integer()),
      collected(record["collected"].flag()),
      collectable(record["collectable"].flag()) {}

Ref<CalendarSpotVo> CalendarSpotVo::parse(Json record) {
    auto door = make<CalendarSpotVo>(record["number"].integer());
    // Without a text the state stays "none", in which the door can neither be spun nor sell a
    // spin.
    if (record["state"].isText()) door->state = record["state"].text();
    door->priceForSpin = record["price_for_spin"].integer();
    door->isFreeRefillAlreadyUsed = record["free_refill_already_used"].flag();
    door->end = record["end"].number(0);
    for (const Json reward : record["spot_rewards"].items()) {
        const auto slot = make<SlotVo>(reward);
        // A position outside 0 to 5 would write past the array, so such a slot is dropped. Of two
        // slots with the same position, the later one stays.
        if (0 <= slot->position && slot->position < NUM_OF_SLOTS) door->slots[slot->position] = slot;
    }
    return door;
}

Ref<SlotVo> CalendarSpotVo::get_collectableSlot() const {
    const auto found =
        std::ranges::find_if(slots, [](auto& slot) { return slot && slot->collectable && !slot->isTaken; });
    return found == slots.end() ? nullptr : *found;
}

int CalendarSpotVo::countCollected() const {
    return static_cast<int>(std::ranges::count_if(slots, [](auto& slot) { return slot && slot->collected; }));
}

bool CalendarSpotVo::hasBeenSpun() const {
    return std::ranges::any_of(
        slots, [](auto& slot) { return slot && (slot->collected || slot->collectable || slot->refillCount > 0); });
}

// A won slot counts 1 and each refill 2. If a refill turns a collected slot back into an open one,
// the sum loses 1 and gains 2, so it still rises. The sum is a double, so that large counts can't
// overflow before boundedInt.
int CalendarSpotVo::get_progress() const {
    double progress = 0;
    for (const auto& slot : slots)
        if (slot) progress += (slot->collected || slot->collectable) + 2.0 * slot->refillCount;
    return boundedInt(progress);
}

// Collected slots no longer take part. With chances of 10, 20 and 30, of which the last is
// collected, the sum is 30, and the first slot gets 1000 / 30 = 33. As fractions are cut off, the
// percents may add up to less than 100.
int CalendarSpotVo::getChance(const SlotVo& slot) const {
    std::int64_t all = 0;
    for (const auto& other : slots)
        if (other && !other->collected) all += other->rewardChance;
    return slot.collected || all == 0 ? 0 : static_cast<int>(std::int64_t{100} * slot.rewardChance / all);
}

}  // namespace korvadia
