/*
 * Tells a player at the start which researches exist, which of them each of his towns knows and
 * which are under way. researchData goes through the rules once for both their details and their
 * order, then has researchesRecord hold each town against the same rules.
 */
#include "practice/Town.h"
#include "practice/features/Features.h"
#include "practice/rules/Researches.h"

namespace korvadia::practice {
namespace {

// A town's record holds what it knows as {"researches": {"slinger": true}}.
Record researchesRecord(const Record& town) {
    const json::value* known = town.if_contains("researches");
    Record record{{"id", whole(town, "id")}, {"town_id", whole(town, "id")}};
    // Each rule gets a key, so a town that knows only "slinger" has true there and false for the
    // rest. A missing or malformed "researches" counts as knowing nothing.
    for (const ResearchRule& rule : researchRules())
        record[rule.id] = known && known->is_object() && flag(known->get_object(), rule.id);
    return record;
}

void researchData(const Visit& visit, Record& data) {
    Record rules;
    json::array order, towns;
    for (const ResearchRule& rule : researchRules()) {
        // The array carries the sequence of the rules separately from the object with their
        // details.
        order.emplace_back(rule.id);
        rules[rule.id] = {{"name", rule.name},
                          {"description", rule.description},
                          {"required_time", visit.world.lasting(rule.seconds)},
                          {"resources", asRecord(rule.cost)},
                          {"research_points", rule.points},
                          {"building_dependencies", {{"academy", rule.academy}}}};
    }
    for (const Id town : visit.world.townsOf(visit.playerId()))
        towns.push_back(researchesRecord(*visit.world.find("towns", town)));
    data["data_researches"] = rules;
    data["researches_map"] = order;
    data["town_researches"] = towns;
    data["research_orders"] = recordsOf(visit.world, "research_orders", visit.playerId());
}

}  // namespace

const Feature researchFeature{.initialData = researchData};

}  // namespace korvadia::practice
