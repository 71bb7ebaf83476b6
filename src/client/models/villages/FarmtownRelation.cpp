/*
 * Turns one relation record from the server into a FarmtownRelation and puts its status into
 * words.
 */
#include "models/villages/FarmtownRelation.h"

#include "core/Number.h"

namespace korvadia {

Ref<FarmtownRelation> FarmtownRelation::parse(Json raw) {
    auto relation = make<FarmtownRelation>();
    relation->farmtownId = raw["farm_town_id"].integer();
    relation->tradeRatio = raw["trade_ratio"].number();
    // The reset is kept a minute later than the record says, so 1000 becomes 1060 and
    // getClaimedToday goes on counting the loot until then.
    relation->lootCapResetAtInSec = boundedInt(raw["lootcap_reset_at"].number(0) + 60);
    relation->lootableAtInSec = raw["lootable_at"].integer();
    relation->relationStatus = raw["relation_status"].integer();
    relation->claimedResourceAmountOfCurrentDay = raw["loot"].integer();
    relation->expansionStage = raw["expansion_stage"].integer();
    relation->upgradeFinishedAtInSec = raw["expansion_at"].integer();
    relation->expansionCost = raw["upgrade_cost"].integer();
    relation->expansionTime = raw["upgrade_time"].integer();
    return relation;
}

std::string_view FarmtownRelation::get_relationString() const {
    if (relationStatus == 0) return "locked";
    // A status of 2 or more has no word and gives an empty string, though get_isUnlocked counts it
    // as unlocked.
    return relationStatus == 1 ? "unlocked" : "";
}

}  // namespace korvadia
