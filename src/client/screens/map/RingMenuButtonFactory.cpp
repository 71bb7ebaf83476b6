/*
 * Chooses the buttons of the ring menu from the selection key, or for a temple from two flags.
 * Town keys go on to `actionsOnTown` without their prefix, and the village keys are compared
 * whole. The order in each list is the order in the ring. Labels stay in English here, as
 * `RingMenuButton` translates them when it builds its caption.
 */
#include "screens/map/RingMenuButtonFactory.h"

#include "foundation/texts/Underscore.h"
#include "messages/ViewStates.h"

namespace korvadia {

namespace {

// Takes the rest of the key after "town", so "townconqueredACTIVE" arrives as "conqueredACTIVE".
RingMenuButtonFactory::Buttons actionsOnTown(std::string_view relation, bool isCitySkinsEnabled) {
    constexpr auto holder = ViewStates::CITY_DETAIL;
    // The mediator tells paths apart by their address, so `path` must point to the ViewStates
    // objects themselves and not to copies. An action without a path needs a view state id
    // instead.
    const RingMenuButtonVo city{"city", _id("To the city"), {}, &ViewStates::CITY},
        select{"select", _id("Select city"), {}, &ViewStates::MAP}, info{"info", _id("Info"), holder},
        attack{"attack", _id("verb|Attack"), holder}, support{"support", _id("verb|Support"), holder},
        trade{"sendResources", _id("verb|Trade"), holder}, spy{"spy", _id("Espionage"), holder},
        spell{"castSpell", _id("Cast spells"), holder}, skin{"citySkin", _id("City Skins"), holder};

    if (relation == "conqueredACTIVE" && isCitySkinsEnabled) return {city, info, spell, skin};
    if (relation == "conqueredACTIVE") return {city, info, spell};
    if (relation == "conquered") return {select, city, info, support, trade, spell};
    if (relation == "ghost") return {info, attack, support, spy};
    // Any other relation ends up here, so a new one gets the full set of actions until it has its
    // own line above.
    return {info, attack, support, trade, spy, spell};
}

}  // namespace

RingMenuButtonFactory::Buttons RingMenuButtonFactory::getRingMenuButtons(std::string_view selectionKey,
                                                                         bool isCitySkinsEnabled) {
    constexpr std::string_view town = "town";
    if (selectionKey.starts_with(town)) return actionsOnTown(selectionKey.substr(town.size()), isCitySkinsEnabled);
    if (selectionKey == MY_FARMTOWN)
        return {{"demandResources", _id("verb|Demand"), ViewStates::FARMTOWN},
                {"lootResources", _id("Loot"), ViewStates::FARMTOWN},
                {"demandUnits", _id("Units"), ViewStates::FARMTOWN},
                {"trade", _id("noun|Trade"), ViewStates::FARMTOWN},
                {"expansion", _id("Noun, upgrade a farm town|Upgrade"), ViewStates::FARMTOWN}};
    if (selectionKey == UNCONQUERED_FARMTOWN || selectionKey == "farmtownrevolt")
        return {{"conquer_attack", _id("verb|Attack"), ViewStates::CONQUER_FARMTOWN},
                {"conquer_info", _id("Info"), ViewStates::CONQUER_FARMTOWN, nullptr, "info"}};
    // An unknown key gives an empty list, not an error.
    return {};
}

RingMenuButtonFactory::Buttons RingMenuButtonFactory::getOlympusTempleButtonGroup(bool templesAttackable,
                                                                                  bool portalActiveForPlayer) {
    constexpr auto holder = ViewStates::OLYMPUS_TEMPLE_DETAIL;
    // The info action is there in every case, so it has the top place.
    Buttons buttons{{"temple", _id("Info"), {}, &ViewStates::OLYMPUS_TEMPLE_INFO_SCREEN}};
    if (templesAttackable) {
        buttons.push_back({"attack", _id("verb|Attack"), holder});
        buttons.push_back({"support", _id("verb|Support"), holder});
    }
    // Doesn't depend on the first flag: with both set there are five buttons, with neither just
    // one. The mediator looks for "portal" at the start of these ids, and the icons are named
    // because there the id would be used otherwise.
    if (portalActiveForPlayer) {
        buttons.push_back({"portal_attack_olympus", _id("Portal Attack"), holder, nullptr, "attack"});
        buttons.push_back({"portal_support_olympus", _id("Portal Support"), holder, nullptr, "support"});
    }
    return buttons;
}

}  // namespace korvadia
