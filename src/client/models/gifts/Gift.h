#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/Json.h"
#include "models/inventory/StashablePower.h"

namespace korvadia {

struct ResourcesVo;

// One of the gifts between which the player can choose on a day.
struct GiftOption : Counted {
    static constexpr std::string_view INACTIVE = "INACTIVE_STATE";  // another day's gift, or today's has been claimed
    static constexpr std::string_view ACTIVE_DISABLED = "ACTIVE_DISABLED";
    static constexpr std::string_view ACTIVE_CHOOSABLE = "ACTIVE_CHOOSABLE_STATE";
    static constexpr std::string_view RESOURCE = "resources", FAVOR = "favor", GOLD = "gold", POWER = "reward",
                                      MYSTERY = "MYSTERY", BONUS = "BONUS";

    explicit GiftOption(std::string_view optionType, int optionValue = 0)
        : optionType(optionType), optionValue(optionValue) {}

    bool get_isDisabled() const { return state == ACTIVE_DISABLED; }
    bool get_isActive() const { return state != INACTIVE; }
    std::string get_hash() const { return state + optionType; }
    Ref<ResourcesVo> returnAsResource() const;  // the resources for which the town needs room

    std::string optionType;
    const int optionValue;  // for resources: the amount of each kind
    std::string state{INACTIVE};
    Ref<StashablePower> powerReward;  // the content of the opened box
};

// A day of the ladder of gifts. A claim names an option by its position.
struct Gift : Counted {
    static std::vector<Ref<Gift>> parseLadder(Json days, bool hasMysteryBox);

    std::string day;
    std::vector<Ref<GiftOption>> options;
};

}  // namespace korvadia
