/*
 * Lets the active town send a spy, who is paid with silver from the cave. One call gives the
 * screen the travel time and the silver in store; the other checks the order, takes the silver and
 * starts a movement that carries it as "iron". All refusals come before the first change, so a
 * refused order costs nothing.
 */
#include "practice/Feature.h"
#include "practice/features/war/Movements.h"

namespace korvadia::practice {
namespace {

constexpr std::int64_t leastSilverToSpy = 1000;  // the least silver in the cave; the spy may take less

json::value espionageData(const Visit& visit) {
    const Record& target = targetTown(visit.world, whole(visit.params, "target_id"));
    return {{"duration", wayTime(visit.world, tilesBetween(visit.world, visit.town(), target), spiesSpeed)},
            {"stored_iron", whole(visit.town(), "hidden_iron")}};
}

json::value sendSpy(const Visit& visit) {
    Record& town = visit.town();
    const Id target = whole(targetTown(visit.world, whole(visit.params, "target_id")), "id");
    const std::int64_t silver = whole(visit.params, "espionage_iron"), hidden = whole(town, "hidden_iron");
    checkSending(visit.world, town, target);
    if (silver < 1) throw Refusal("No spy goes without silver.");
    // With 900 in the cave even a spy for 100 is refused, as the larger of 100 and 1000 is needed.
    // With 1000 he may go, and 900 stay.
    if (hidden < std::max(silver, leastSilverToSpy)) throw Refusal("There is not enough silver in the cave.");
    town["hidden_iron"] = hidden - silver;
    startMovement(
        visit.world,
        {{"type", "spy"}, {"origin_town_id", whole(town, "id")}, {"target_town_id", target}, {"iron", silver}});
    return nullptr;
}

const Call<Visit> spyCalls[] = {
    {"ApiTownInfo.getEspionage", "target_id:int", "duration:int, stored_iron:int", espionageData},
    {"ApiTownInfo.spy", "target_id:int, espionage_iron:int", "", sendSpy, {.confirmation = "The spy is on his way."}},
};

}  // namespace

extern const Feature spyFeature{.calls = spyCalls};

}  // namespace korvadia::practice
