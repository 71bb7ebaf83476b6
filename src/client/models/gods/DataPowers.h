/*
 * Gives access to the world's kinds of powers and names the ids that code refers to. setWorld
 * loads the kinds, getNewInstance then makes a separate record from one of them, and
 * calculateFuryCost works without any loaded data. The constants are plain ids for lookups and
 * comparisons: they load nothing, and an id listed here exists in a world only if the world's data
 * contain it. Each value has to match the server's spelling exactly, because lookups compare whole
 * strings.
 */
#pragma once

#include "models/gods/Power.h"

namespace korvadia {

// All kinds of powers in this world.
struct DataPowers {
    // Replaces the previous world's kinds completely, so it can be called again for a new world
    // without a reset in between.
    static void setWorld(Json initialData);  // reads "data_powers" and "powers_map"
    // Afterwards exists is false for every id and getNewInstance returns null until setWorld runs
    // again. Records handed out earlier are copies and stay usable.
    static void reset();

    // Tests for a power without the log line that getNewInstance writes for an unknown id.
    static bool exists(std::string_view powerId);
    // Makes a new record. Null, with a line in the log, if the id is unknown or the data have no configuration.
    static Ref<Power> getNewInstance(std::string_view powerId, Json dynamicData = {});
    // The share of the current fury, rounded to a whole number. Any positive share costs at least
    // 1; with no fury or a percentage of 0 the cost is 0.
    static int calculateFuryCost(int furyPercentage, int currentFury);

    // Names and values can differ: POWER_TYPE_EFFORTS_OF_THE_HUNTRESS stands for
    // "effort_of_the_huntress", without the s. Compare whole ids, since "bolt" also begins
    // "bolt_lightning_boost_alliance".
    static constexpr std::string_view POWER_TYPE_DIVINE_SIGN = "divine_sign", POWER_TYPE_BOLT = "bolt",
                                      POWER_TYPE_BOLT_LIGHTNING_BOOST_ALLIANCE = "bolt_lightning_boost_alliance",
                                      POWER_TYPE_TRANSFORMATION = "transformation", POWER_TYPE_FAIR_WIND = "fair_wind",
                                      POWER_TYPE_WEDDING = "wedding", POWER_TYPE_HAPPINESS = "happiness",
                                      POWER_TYPE_FERTILITY_IMPROVEMENT = "fertility_improvement",
                                      POWER_TYPE_DESIRE = "desire", POWER_TYPE_KINGLY_GIFT = "kingly_gift",
                                      POWER_TYPE_CALL_OF_THE_OCEAN = "call_of_the_ocean",
                                      POWER_TYPE_EARTHQUAKE = "earthquake", POWER_TYPE_SEA_STORM = "sea_storm",
                                      POWER_TYPE_PATRONESS = "patroness", POWER_TYPE_WISDOM = "wisdom",
                                      POWER_TYPE_TOWN_PROTECTION = "town_protection",
                                      POWER_TYPE_STRENGTH_OF_HEROES = "strength_of_heroes",
                                      POWER_TYPE_NATURES_GIFT = "natures_gift",
                                      POWER_TYPE_EFFORTS_OF_THE_HUNTRESS = "effort_of_the_huntress",
                                      POWER_TYPE_ILLUSION = "illusion", POWER_TYPE_CLEANSE = "cleanse",
                                      POWER_TYPE_PEST = "pest",
                                      POWER_TYPE_UNDERWORLD_TREASURES = "underworld_treasures",
                                      POWER_TYPE_CAP_OF_INVISIBILITY = "cap_of_invisibility",
                                      POWER_TYPE_RESURRECTION = "resurrection";
    // These names lack the POWER_TYPE_ prefix, but their values are ids of the same kind and work
    // in the same lookups.
    static constexpr std::string_view ARES_SACRIFICE = "ares_sacrifice", ARES_ARMY = "ares_army",
                                      BLOODLUST = "bloodlust", SPARTAN_TRAINING = "spartan_training",
                                      NARCISSISM = "narcissism", CHARITABLE_FESTIVAL = "charitable_festival",
                                      HYMN_TO_APHRODITE = "hymn_to_aphrodite";
    // The scaling and non-scaling training boosts are separate ids, and the first is the beginning
    // of the second, so a test by prefix would mix them up. The same holds for "resource_boost"
    // and "resource_boost_alliance" further down.
    static constexpr std::string_view UNIT_TRAINING_BOOST = "unit_training_boost",
                                      UNIT_TRAINING_BOOST_NON_SCALING = "unit_training_boost_non_scaling",
                                      FAVOR_BOOST = "favor_boost", RESOURCE_BOOST = "resource_boost",
                                      POPULATION_BOOST = "population_boost", DEFENSE_PENALTY = "defense_penalty",
                                      LONGTERM_RESOURCE_BOOST = "longterm_resource_boost",
                                      LONGTERM_UNIT_ORDER_BOOST = "longterm_unit_order_boost";
    // The rare, epic, package and mermaid variants are powers of their own, not levels of
    // "instant_resources". Each needs its own entry in the world's data and gets its own sort
    // index.
    static constexpr std::string_view INSTANT_CURRENCY = "instant_currency",
                                      INSTANT_CURRENCY_CRM = "instant_currency_crm", INSTANT_GOLD = "instant_gold",
                                      INSTANT_RESOURCES = "instant_resources",
                                      INSTANT_RESOURCES_RARE = "instant_resources_rare",
                                      INSTANT_RESOURCES_EPIC = "instant_resources_epic",
                                      INSTANT_RESOURCES_PACKAGE = "instant_resources_package",
                                      INSTANT_RESOURCES_MERMAID = "instant_resources_mermaid",
                                      INSTANT_UNIT_PACKAGE = "instant_unit_package", INSTANT_FAVOR = "instant_favor";
    // The number is part of the id, so "missions_power" alone finds nothing.
    static constexpr std::string_view MISSIONS_POWER_1 = "missions_power_1", MISSIONS_POWER_2 = "missions_power_2",
                                      MISSIONS_POWER_3 = "missions_power_3", MISSIONS_POWER_4 = "missions_power_4",
                                      MISSIONS_REDUCE_RITUAL_COOLDOWN = "missions_reduce_ritual_cooldown";
    static constexpr std::string_view OLYMPIC_SWORD = "olympic_sword", OLYMPIC_SENSES = "olympic_senses",
                                      OLYMPIC_TORCH = "olympic_torch", OLYMPIC_MERCHANT = "olympic_merchant";
    // These four differ only in their last digit, and each is looked up as a separate kind.
    static constexpr std::string_view KORVATHLON_CHAMPIONSHIP_1 = "korvathlon_championship_1",
                                      KORVATHLON_CHAMPIONSHIP_2 = "korvathlon_championship_2",
                                      KORVATHLON_CHAMPIONSHIP_3 = "korvathlon_championship_3",
                                      KORVATHLON_CHAMPIONSHIP_4 = "korvathlon_championship_4";
    static constexpr std::string_view CRAFTING_INGREDIENTS_BOOST = "crafting_ingredients_boost",
                                      FAVOR_OF_THE_GODS = "favor_of_the_gods";
    // The ending "_alliance" is only part of the id. What marks a record as an alliance power is
    // the call to setAsAlliancePower in AlliancePowerVo::parse, which also passes the origin. Mind
    // the endings as well: "unit_attack_boost_alliance" ends with the whole of
    // "attack_boost_alliance".
    static constexpr std::string_view UNIT_ATTACK_BOOST_ALLIANCE = "unit_attack_boost_alliance",
                                      UNIT_ATTACK_DEFENSE_BOOST_ALLIANCE = "unit_attack_defense_boost_alliance",
                                      UNIT_DEFENSE_BOOST_ALLIANCE = "unit_defense_boost_alliance",
                                      ATTACK_BOOST_ALLIANCE = "attack_boost_alliance",
                                      ATTACK_TYPE_BOOST_ALLIANCE = "attack_type_boost_alliance",
                                      RESOURCE_BOOST_ALLIANCE = "resource_boost_alliance",
                                      MYTHICAL_TYPE_ATTACK_BOOST_ALLIANCE = "mythical_type_attack_boost_alliance",
                                      UNIT_ORDER_BOOST_ALLIANCE = "unit_order_boost_alliance",
                                      UNIT_MOVEMENT_BOOST_ALLIANCE = "unit_movement_boost_alliance",
                                      MYTHICAL_UNIT_FAVOR_COST_BOOST_ALLIANCE =
                                          "mythical_unit_favor_cost_boost_alliance";
    // Differs from LONGTERM_UNIT_ORDER_BOOST only in the last word, so the two are easily
    // confused.
    static constexpr std::string_view LONGTERM_UNIT_ORDER_PENALTY = "longterm_unit_order_penalty";
    // Three strategies, each with a rare and an epic id. The rarity is read from nothing but the
    // id here, so code that handles a strategy has to name both.
    static constexpr std::string_view DIVINE_BATTLE_STRATEGY_RARE = "divine_battle_strategy_rare",
                                      DIVINE_BATTLE_STRATEGY_EPIC = "divine_battle_strategy_epic",
                                      NAVAL_BATTLE_STRATEGY_RARE = "naval_battle_strategy_rare",
                                      NAVAL_BATTLE_STRATEGY_EPIC = "naval_battle_strategy_epic",
                                      LAND_BATTLE_STRATEGY_RARE = "land_battle_strategy_rare",
                                      LAND_BATTLE_STRATEGY_EPIC = "land_battle_strategy_epic";
};

}  // namespace korvadia
