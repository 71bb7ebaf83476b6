/*
 * Lists visits to the screens of a foreign town, one for each tab and kind of owner. They dispatch
 * a navigation to the town's details with its id as the target; two of them then choose troops as
 * well, so that the screens are seen filled in.
 */
#include "messages/ViewStates.h"
#include "models/map/TargetElementVO.h"
#include "playtest/Player.h"
#include "playtest/Visit.h"
#include "screens/cities/AttackChoosers.h"
#include "widgets/units/UnitSelectionContainer.h"

namespace korvadia {

// Needs the attack or support tab to be open already. It rests first, so that the units are there
// to be found, and throws if they aren't. The spells are optional: support may have no such
// chooser.
static void chooseAll(PracticeGame& game) {
    Player player(game);
    player.rest();
    auto* const units = player.look().find<UnitSelectionContainer>();
    if (!units) throw Miss("there are no units to choose from");
    game.inTurn([&] { units->toggleCompleteSelection(); });
    if (auto* const spells = player.look().find<AttackVariantComponent>()) spells->select({"strength_of_heroes"});
    game.pass(1);
}

void visitAttacks(Visits& visits) {
    // The ids of a settler's town, and of towns in the world "war".
    enum { NEIGHBOUR = 2003, ALLY = 811, PARTNER, ENEMY, STRANGER, GHOST = 818 };
    const auto town = [&](std::string name, int id, const char* tab, bool choosesAll = false,
                          const char* world = "war") {
        const auto go = [=](PracticeGame& game) {
            const auto navigation = NavigationVO::getNavVo(ViewStates::CITY_DETAIL, tab);
            navigation->deeplinkData = make<TargetElementVO>(id);
            game.get<NavigationSignal>().dispatch(navigation);
            if (choosesAll) chooseAll(game);
        };
        visits.push_back({.name = name, .world = world, .go = go});
    };
    // The empty string replaces the default "war", so this visit names no world.
    town("AttackScreen", NEIGHBOUR, "attack", false, "");
    town("AttackScreen.classic", NEIGHBOUR, "attack", false, "classic");
    town("SupportScreen", NEIGHBOUR, "support", false, "");
    town("SpyScreen", NEIGHBOUR, "spy", false, "");
    visits.push_back({.name = "AttackScreen.own", .world = "war"});  // without a target it shows the active town
    // The ids count on from ALLY: PARTNER is 812, ENEMY 813 and STRANGER 814.
    town("CityInfoScreen.ally", ALLY, "info");
    town("CityInfoScreen.partner", PARTNER, "info");
    town("CityInfoScreen.enemy", ENEMY, "info");
    town("CityInfoScreen.reserved", STRANGER, "info");
    town("CityInfoScreen.ghost", GHOST, "info");

    town("AttackScreen.chosen", ENEMY, "attack", true);
    town("SupportScreen.chosen", ALLY, "support", true);
}

}  // namespace korvadia
