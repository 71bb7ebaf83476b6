/*
 * Holds the player's state in one village and answers questions about it for a time that the
 * caller passes in. The record's times are in seconds, while upgrades and loot are compared in
 * milliseconds.
 */
#pragma once

#include "core/Json.h"
#include "server/time/TimableController.h"

namespace korvadia {

// The relation between the player and a farming village.
struct FarmtownRelation : Counted, ITimable {
    static Ref<FarmtownRelation> parse(Json raw);

    bool get_isUnlocked() const { return relationStatus != 0; }
    std::string_view get_relationString() const;
    bool isFarmtownUpgradeInProgress(double currentServertimeMs) const {
        return get_timestampInMs() > currentServertimeMs;
    }
    // The stored amount lapses by itself at the reset: with a reset at 1060 it is returned up to
    // 1059999 ms, and 0 from 1060000 ms on.
    int getClaimedToday(double currentServertimeMs) const {
        return lootCapResetAtInSec * 1000.0 > currentServertimeMs ? claimedResourceAmountOfCurrentDay : 0;
    }
    // The result is a snapshot, which stays as it is until the next call.
    void setClaimState(int serverTimeInSec) { isReadyToClaim = get_isUnlocked() && lootableAtInSec <= serverTimeInSec; }

    // The factor is a double because the product of a present-day time and 1000 would overflow an
    // int.
    double get_timestampInMs() const override { return upgradeFinishedAtInSec * 1000.0; }
    int get_timableId() const override { return farmtownId; }
    std::string_view get_notificationType() const override { return "FarmTownPlayerRelation"; }

    int farmtownId = 0;
    double tradeRatio = 0;
    int lootCapResetAtInSec = 0;
    int lootableAtInSec = 0;
    int relationStatus = 0;
    int claimedResourceAmountOfCurrentDay = 0;  // at the time of the record
    int expansionStage = 0;
    int upgradeFinishedAtInSec = 0;  // 0 if no upgrade is running
    int expansionCost = 0;           // battle points
    int expansionTime = 0;           // seconds
    bool isReadyToClaim = false;
};

}  // namespace korvadia
