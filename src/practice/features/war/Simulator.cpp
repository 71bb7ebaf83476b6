// Simulates fights for the active town.

#include <algorithm>

#include "practice/Feature.h"
#include "practice/features/war/Conquest.h"
#include "practice/rules/Battle.h"

namespace korvadia::practice {
namespace {

// Both sides come from the request and not from a garrison, so a player can try out units that the
// town doesn't have. Nothing is written to the world.
json::value simulate(const Visit& visit) {
    const auto side = [&](const char* name) {
        return troopsAmong(withHeroByType(visit.params.at("units").at(name).as_object()));
    };
    const Troops attackers = side("att"), defenders = side("def");
    const double luck = visit.params.at("mods").at("att").at("luck").to_number<double>();
    // A luck of 250 counts as 100, whatever the client sends.
    Odds odds{.luck = std::clamp(luck, -100.0, 100.0)};
    // A makeshift movement with just an origin and units is enough here. This has to come before
    // the fight, which takes the finished odds.
    addZeal(visit.world, {{"origin_town_id", whole(visit.town(), "id")}, {"units", attackers}}, odds);
    const Outcome outcome = fight(attackers, defenders, odds);
    // Losses are what went in minus what is left: 40 swords of which 25 survive give 15.
    return {{"att_losses", attackers - outcome.attackers},
            {"def_losses", defenders - outcome.defenders},
            {"att_survives", outcome.attackers},
            {"def_survives", outcome.defenders},
            {"wall_loss", 0}};
}

const Call<Visit> simulatorCalls[] = {
    {"ApiSimulator.simulate",
     "attack_strategy:text=regular, mods.att.luck:number, units(att(heroes?:text, {}:int), def(heroes?:text, {}:int))",
     "att_losses{}:int, def_losses{}:int, att_survives{}:int, def_survives{}:int, wall_loss:int", simulate},
};

}  // namespace

extern const Feature simulatorFeature{.calls = simulatorCalls};

}  // namespace korvadia::practice
