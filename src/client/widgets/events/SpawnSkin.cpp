/*
 * Keeps a constant table with an entry for each look of the gate, finds an entry by its id, and
 * builds the names of its pictures. An entry joins the flags that choose where the gate's end is
 * shown with the texts that tell the player what to do. The texts are only marked here, so whoever
 * shows them has to translate them. Both entries explain the same rules in the same order of
 * pages, and a change to the rules concerns both. The table lasts as long as the program, so
 * references to its entries stay valid.
 */
#include "widgets/events/SpawnSkin.h"

#include <algorithm>

#include "foundation/texts/Underscore.h"

namespace korvadia {

// clang-format off
static constexpr SpawnSkin SPAWN_SKINS[] = {
    {.id = "hades", .hasWindowEndAnimation = true, .hasTownEndAnimation = false,
     .windowTitle = _id("The Gate of Hades"),
     .collectSixItems = _id("Collect six skull stones to close the gate."),
     .collectedItem = _id("You have found a skull stone!"),
     .destroyButton = _id("Close the gate"),
     .mission = {.rewardTitle = _id("Reward"),
                 .sendButton = _id("Send troops"),
                 .inProgress = _id("Your troops are in the underworld. Wait for their return."),
                 .claimButton = _id("Claim reward"),
                 .unitsAreMissing = _id("This city doesn't have the troops for this mission."),
                 .isUnderWay = _id("Your troops are still in the underworld."),
                 .rewardWaits = _id("Claim the reward of your last mission first."),
                 .timeIsUp = _id("The time is up. No more troops can leave.")},
     .tutorialTitle = _id("The Gate of Hades"),
     .tutorialChances = _id("Chances"),
     .pages = {_id("The gate of the underworld stands open in your city! Hades has locked it with six hollows, and only his own skull stones fit into them."),
               _id("Your troops can bring back the skull stones from the underworld. Collect all six before the time is up."),
               _id("Each mission shows you how likely your troops are to bring back a stone, and how likely none of them return. The reward is yours in any case."),
               _id("Choose a mission and send the troops that it asks for. They leave from the city that is chosen above. Only one mission can be under way at a time."),
               _id("When the time is up, claim the reward. The resources come into the city that is chosen above, and the survivors return home."),
               _id("With six skull stones you can close the gate for ever. Great powers await you in your inventory!")}},
    {.id = "hydra", .hasWindowEndAnimation = false, .hasTownEndAnimation = true,
     .windowTitle = _id("The Hydra's Maelstrom"),
     .collectSixItems = _id("Collect six sea stones to calm the maelstrom."),
     .collectedItem = _id("You have found a sea stone!"),
     .destroyButton = _id("Calm the maelstrom"),
     .mission = {.rewardTitle = _id("Reward"),
                 .sendButton = _id("Send troops"),
                 .inProgress = _id("Your troops are fighting the Hydra. Wait for their return."),
                 .claimButton = _id("Claim reward"),
                 .unitsAreMissing = _id("This city doesn't have the troops for this mission."),
                 .isUnderWay = _id("Your troops are still fighting the Hydra."),
                 .rewardWaits = _id("Claim the reward of your last mission first."),
                 .timeIsUp = _id("The time is up. No more troops can leave.")},
     .tutorialTitle = _id("The Hydra's Maelstrom"),
     .tutorialChances = _id("Chances"),
     .pages = {_id("A maelstrom roars off your city, and the Hydra lives in it! Only six sea stones, set into the rock around it, can calm the water."),
               _id("The Hydra guards the sea stones. Your troops can take them from her. Collect all six before the time is up."),
               _id("Each mission shows you how likely your troops are to bring back a stone, and how likely none of them return. The reward is yours in any case."),
               _id("Choose a mission and send the troops that it asks for. They leave from the city that is chosen above. Only one mission can be under way at a time."),
               _id("When the time is up, claim the reward. The resources come into the city that is chosen above, and the survivors return home."),
               _id("With six sea stones you can calm the maelstrom for ever. Great powers await you in your inventory!")}},
};
// clang-format on

const SpawnSkin& SpawnSkin::of(std::string_view id) {
    // Compares the id of each entry, in the order of the table, until one is equal; "hydra" is
    // found at the second entry. Upper and lower case differ, so "Hydra" is not found.
    const auto* const found = std::ranges::find(SPAWN_SKINS, id, &SpawnSkin::id);
    // The fallback depends on the order of the table: an entry put before "hades" would become the
    // look for unknown ids. The result refers to the table itself, which is why SpawnPortalUi can
    // keep its address.
    return found == std::end(SPAWN_SKINS) ? SPAWN_SKINS[0] : *found;
}

std::string SpawnSkin::picture(std::string_view name) const {
    // The id becomes the middle part of the name: for "hydra", the name "badge" gives
    // "spawn_hydra_badge", and "town_animation_" gives "spawn_hydra_town_animation_", with its
    // last underscore kept. An entry with a new id therefore needs pictures that are named in this
    // way.
    return std::string("spawn_").append(id).append("_").append(name);
}

}  // namespace korvadia
