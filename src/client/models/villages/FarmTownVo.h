#pragma once

#include <limits>
#include <string>

#include "core/Json.h"

namespace korvadia {

// A farming village in a list.
struct FarmTownVo : Counted {
    static constexpr double DEFAULT_TRADE_RATIO = 1.25, TRADE_RATIO_BONUS = 0.1, TRADE_RATIO_PER_HOUR = 0.02;

    static Ref<FarmTownVo> parse(Json raw);

    bool get_isConquered() const { return relationIndicator > 0; }
    bool get_isRevolting() const { return relationIndicator > 1; }
    // true even while the village still has to recover
    bool get_canBeClaimed() const { return get_isConquered() && !get_isRevolting(); }

    int id = 0;
    std::string name;
    int level = 0;
    std::string youPayTextureId;
    std::string youGetTextureId;
    double ratio = std::numeric_limits<double>::quiet_NaN();
    int moodPercentage = 0;
    int lootableAtUTC = 0;
    int relationIndicator = 0;

    // the list sets these
    int islandId = 0;
    int xAbsolute = 0, yAbsolute = 0;
    double goodsLeft = std::numeric_limits<double>::infinity();  // what the village can still give today
    bool isCurrentlySelected = false;
    bool isChoiceOfPlayer = false;  // the player himself has selected or deselected it
};

}  // namespace korvadia
