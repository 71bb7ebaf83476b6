#pragma once

#include "practice/World.h"
#include "practice/rules/Gods.h"

// A power is given away as {"power_id": "instant_resources", "configuration": {"amount": 300}}. Values that the
// configuration leaves out are the usual ones. A power whose rule has no deed does nothing here, so don't give it away.
namespace korvadia::practice {

// Uses the power at once: it gives its goods, or lies on the town for the duration. Refuses before it changes anything.
// Returns what reports tell about it.
Record usePower(World& world, Record& town, const Record& power, Seconds duration = REWARD_DURATION);

// Puts the power into a slot of the player's inventory, and refuses if no slot is free. The extended inventory always
// has room.
enum class Inventory { Standard, Extended };
void storePower(World& world, Id player, const Record& power, Inventory inventory = Inventory::Standard);

// Offers the power as a reward, which waits until the player uses, stores or discards it by "ApiRewardItem". The record
// may name its "reward_id", if the giver's records refer to that, and a "giver": then that feature hears what the
// player has done (Feature::giver). Rewards of an event name the event as their giver.
Record& offerPower(World& world, Id player, Record power);

}  // namespace korvadia::practice
