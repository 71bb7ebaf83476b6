#pragma once

#include "models/gods/Power.h"

namespace korvadia {

// The kinds of powers that this world has.
struct DataPowers {
    static void setWorld(Json initialData);  // "data_powers" and "powers_map"
    static void reset();

    static bool exists(std::string_view powerId);
    // The caller's own. None, and a line in the log: the id is unknown, or the data have no configuration.
    static Ref<Power> getNewInstance(std::string_view powerId, Json dynamicData = {});
    static int calculateFuryCost(int furyPercentage, int currentFury);

    static constexpr std::string_view POWER_TYPE_DIVINE_SIGN = "divine_sign", POWER_TYPE_PATRONESS = "patroness",
                                      POWER_TYPE_CAP_OF_INVISIBILITY = "cap_of_invisibility",
                                      POWER_TYPE_RESURRECTION = "resurrection";
    static constexpr std::string_view BLOODLUST = "bloodlust", HYMN_TO_APHRODITE = "hymn_to_aphrodite",
                                      INSTANT_CURRENCY = "instant_currency",
                                      CRAFTING_INGREDIENTS_BOOST = "crafting_ingredients_boost";
};

}  // namespace korvadia
