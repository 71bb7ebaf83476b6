/*
 * Buys a hero and sends it to a town, calls it off and sends it again, then exchanges coins,
 * raises its level and cures it.
 */
#include "practice/calls/EveryCall.h"

namespace korvadia::practice {
namespace {

TEST_F(EveryCall, OfHeroes) {
    change([](World& world, Record& player) {
        player["gold"] = 1000;
        player["coins_of_war"] = player["coins_of_wisdom"] = 200;
        world.settings()["speed"] = 1;
    });
    const Record atalanta{{"type", "atalanta"}, {"target_town_id", town}};
    ask("ApiMobileHeroes.readHeroesRecruitmentModel");
    ask("ApiMobileHeroes.buyHero", {{"type", "atalanta"}});
    ask("ApiMobileHeroes.swapOffer");
    ask("ApiMobileHeroes.buyPremiumSlot");
    ask("ApiMobileHeroes.assignToTown", atalanta);
    ask("ApiMobileHeroes.cancelTownTravel", atalanta);
    // The cancelled journey leaves the hero without a town, so it must be assigned again before it
    // can be unassigned.
    ask("ApiMobileHeroes.assignToTown", atalanta);
    ask("ApiMobileHeroes.unassignFromTown", atalanta);
    ask("ApiMobileHeroes.exchangeCoins", {{"type", "coins_of_wisdom"}, {"amount", 20}});
    ask("ApiMobileHeroes.levelUpHero", {{"type", "atalanta"}, {"amount", 50}});
    // Puts the end of the cure two hours ahead, because a healthy hero has nothing to cure.
    // Halving comes before healing, which would leave no time to halve.
    change([](World& world, Record&) { world.table("heroes").begin()->second["cured_at"] = world.now() + 7200; });
    ask("ApiMobileHeroes.halveCureTime", {{"type", "atalanta"}});
    ask("ApiMobileHeroes.healInstant", {{"type", "atalanta"}, {"costs", 15}});
}

}  // namespace
}  // namespace korvadia::practice
