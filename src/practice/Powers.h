#pragma once

#include "practice/World.h"
#include "practice/rules/Gods.h"

// A power that is given away is {"power_id": "instant_resources", "configuration": {"amount": 300}}; what its
// configuration leaves out has the usual value. One whose rule has no deed means nothing here: give it to nobody.
namespace korvadia::practice {

// In effect at once: it gives what it says, or lies on the town for so long. Refuses before it changes anything. What
// comes back is told of it in reports.
Record usePower(World& world, Record& town, const Record& power, Seconds duration = REWARD_DURATION);

// Into a slot of the player's inventory, and refuses without a free one; the extended inventory has room for all.
enum class Inventory { Standard, Extended };
void storePower(World& world, Id player, const Record& power, Inventory inventory = Inventory::Standard);

// It waits until the player uses, stores or discards it by "ApiRewardItem". The power may have the "reward_id" by which
// its giver's records name it, and has its own otherwise. With a "giver", the feature of that name hears of the claim
// (Feature::giver); an event's rewards name their event.
Record& offerPower(World& world, Id player, Record power);

}  // namespace korvadia::practice
