#pragma once

#include <limits>
#include <optional>

#include "core/Rect.h"
#include "models/inventory/StashablePower.h"
#include "models/units/UnitsCollection.h"

namespace korvadia {

// The player's bandits' camp.
struct AttackSpotData : Counted {
    static constexpr std::string_view ATTACKABLE = "attackable", ON_COOLDOWN = "onCooldown",
                                      REWARD_AVAILABLE = "rewardAvailable";

    static Ref<AttackSpotData> parse(Json raw);
    std::string_view getState(int currentServerTimeInSec) const;

    int playerId = 0;
    int level = 0;
    double cooldownFinishedAt = std::numeric_limits<double>::quiet_NaN();
    int cooldownDurationInSec = 0;
    bool isRewardAvailable = false;
    Ref<StashablePower> reward;
    std::optional<Point> absoluteCoordinates;
    // for all units, `count` is set, too, as the simulator needs it
    Ref<UnitsCollection> unitsCollection = make<UnitsCollection>();
    int islandId = 0;
    int battlepoints = 0;
};

}  // namespace korvadia
