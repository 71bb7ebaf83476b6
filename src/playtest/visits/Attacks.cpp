#include "messages/ViewStates.h"
#include "models/map/TargetElementVO.h"
#include "playtest/Visit.h"

namespace korvadia {

void visitAttacks(Visits& visits) {
    // The towns of the world "war".
    enum { ALLY = 811, PARTNER, ENEMY, STRANGER, GHOST = 818 };
    const auto town = [&](std::string name, int id, const char* tab, std::string then = {}) {
        const auto go = [=](PracticeGame& game) {
            const auto navigation = NavigationVO::getNavVo(ViewStates::CITY_DETAIL, tab);
            navigation->deeplinkData = make<TargetElementVO>(id);
            game.get<NavigationSignal>().dispatch(navigation);
        };
        visits.push_back({.name = name, .world = "war", .go = go, .then = then});
    };
    town("CityInfoScreen.ally", ALLY, "info");
    town("CityInfoScreen.partner", PARTNER, "info");
    town("CityInfoScreen.enemy", ENEMY, "info");
    town("CityInfoScreen.reserved", STRANGER, "info");
    town("CityInfoScreen.ghost", GHOST, "info");

    const std::string chooseAll = "tap #selectAll\n rest\n", toTheEnd = "wheel 200,500 -60\n rest\n";
    town("AttackScreen.chosen", ENEMY, "attack", chooseAll);
    town("AttackScreen.spell", ALLY, "attack", toTheEnd + "tap \"Heroic Strength\"\n rest\n" + toTheEnd);
    town("SupportScreen.chosen", ALLY, "support", chooseAll + toTheEnd);
}

}  // namespace korvadia
