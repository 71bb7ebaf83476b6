// Troops that are in another town than their own. A file writes them among the player's records:
//     "units": [{"home_town": 0, "current_town": 1, "sword": 10}]

#include "practice/Feature.h"
#include "practice/Player.h"
#include "practice/Town.h"
#include "practice/features/olympus/Olympus.h"
#include "practice/features/reports/Reports.h"
#include "practice/features/war/Conquest.h"
#include "practice/features/war/Movements.h"

namespace korvadia::practice {
namespace {

// The town's own groups are summed up, while each group of guests keeps its id, by which the
// player can send it home.
json::value defenders(const Visit& visit) {
    const Id town = whole(visit.town(), "id");
    Record all, own;
    json::array guests;
    for (const auto& [id, group] : visit.world.table("units")) {
        if (whole(group, "current_town_id") != town) continue;
        all = all + troopsAmong(group);
        if (whole(group, "home_town_id") == town)
            own = own + troopsAmong(group);
        else
            guests.push_back({{"id", id},
                              {"home_town_name", text(unitsRecord(visit.world, group), "home_town_name")},
                              {"units", troopsAmong(group)}});
    }
    return {{"all_units", all}, {"player_units", own}, {"support_array", guests}};
}

// The place may also be a temple, as troops stand there under its id. Groups without a place are
// left out.
json::value unitsBeyond(const Visit& visit) {
    const Id town = whole(visit.town(), "id");
    json::array groups;
    for (const auto& [id, group] : visit.world.table("units"))
        if (const Id place = whole(group, "current_town_id");
            whole(group, "home_town_id") == town && place && place != town)
            groups.push_back({{"units_id", id},
                              {"current_town_name", text(unitsRecord(visit.world, group), "current_town_name")},
                              {"units", troopsAmong(group)}});
    return {{"beyond_array", groups}};
}

// Finds the group that a call wants to send home, and checks that the player may do so. Both the
// owner of the troops and the owner of the town where they stand have this right.
Record& supportOf(const Visit& visit, const char* idKey) {
    Record* group = visit.world.find("units", whole(visit.params, idKey));
    // A missing group gives place 0, so the next condition refuses before it looks into the group.
    const Id place = group ? whole(*group, "current_town_id") : 0;
    // Troops in their own home are no support. Calls without a "target_id" pass the last
    // comparison, as the place itself is the default; the calls for temples have to name the right
    // one.
    if (!place || place == whole(*group, "home_town_id") || place != whole(visit.params, "target_id", place))
        throw Refusal("These troops support nobody.");
    // ownerOf gives 0 for a temple, so there only the owner of the troops can send them away.
    if (ownerOf(visit.world, whole(*group, "home_town_id")) != visit.playerId() &&
        ownerOf(visit.world, whole(*group, "current_town_id")) != visit.playerId())
        throw Refusal("These troops do not obey you.");
    // During a siege the host can't dismiss guests, but their owner can still call them back.
    if (ownerOf(visit.world, whole(*group, "home_town_id")) != visit.playerId() && siegeOf(visit.world, place))
        throw Refusal("These troops have joined the besiegers.");
    return *group;
}

// Reports to the other player: the owner of the troops, or of the town that they leave.
void reportSentHome(const Visit& visit, const Record& group, const Troops& leaving) {
    // Nobody gets a report about troops that leave a temple, as it isn't found among the towns.
    const Record* place = visit.world.find("towns", whole(group, "current_town_id"));
    if (!place) return;
    const Id supporter = ownerOf(visit.world, whole(group, "home_town_id"));
    // If player 1 calls troops back from a town of player 2, only player 2 gets a report; if
    // player 2 dismisses them, only player 1. Troops between two towns of one player cause none.
    for (const Id player : {supporter, whole(*place, "player_id")}) {
        if (!player || player == visit.playerId()) continue;
        Record* const owner = visit.world.find("players", player);
        // Only the owner of the troops can have switched these reports off; the setting of the
        // host isn't asked.
        if (player == supporter && owner && !wants(*owner, "report_returning_support")) continue;
        sendReport(visit.world, {{"player_id", player},
                                 {"type", "send_support_units_back"},
                                 {"subject", subjectOf(visit.player, "sends troops back from", *place)},
                                 {"raw_report",
                                  {{"units", leaving},
                                   {"player_id", visit.playerId()},
                                   {"player_name", text(visit.player, "name")},
                                   {"current_town_id", whole(*place, "id")},
                                   {"current_town_name", text(*place, "name")}}}});
    }
}

// Checks the whole wish before anything changes, so that one wrong number stops all of it. A unit
// that the group lacks counts as 0 there, so even one of it is too many.
void dismiss(const Visit& visit, Record& group, const Record& wanted) {
    const Record there = troopsAmong(group);
    for (const auto& [unit, count] : wanted)
        if (!count.is_number() || whole(wanted, unit) < 0 || whole(wanted, unit) > whole(there, unit))
            throw Refusal("There are not that many units.");
    const Troops leaving = troopsAmong(wanted);
    if (leaving.empty()) throw Refusal("You have not chosen any units.");

    // The report needs the group's home and place, so it comes before the troops leave: a group of
    // guests that is left empty loses its row.
    reportSentHome(visit, group, leaving);
    sendHome(visit.world, group, leaving);
}

// `Left` makes the record of the troops that are still there.
template <json::value (*Left)(const Visit&)>
json::value sendAllHome(const Visit& visit) {
    Record& group = supportOf(visit, "support_id");
    // The wish is a copy of all the group's troops, not the group itself, which changes on the
    // way.
    dismiss(visit, group, troopsAmong(group));
    // Made only after the dismissal, so that the answer no longer shows those who have left.
    return Left(visit);
}

template <json::value (*Left)(const Visit&)>
json::value sendSomeHome(const Visit& visit) {
    // The client may name a hero as text under "heroes". This has to be rewritten first, as
    // dismiss refuses all that isn't a number.
    dismiss(visit, supportOf(visit, "units_id"), withHeroByType(visit.params.at("params").as_object()));
    return Left(visit);
}

constexpr const char* defendersAnswer =
    "all_units{}:int, player_units{}:int, support_array[](id:int, home_town_name:text, units{}:int)";

// The calls for towns and for temples share their functions; the template argument decides whose
// troops the answer lists.
const Call<Visit> supportCalls[] = {
    {"ApiBuildingPlace.getData", "", defendersAnswer, defenders},
    {"ApiBuildingPlace.getUnitsBeyond",
     "",
     "beyond_array?[](units_id:int, current_town_name:text, units{}:int)",
     unitsBeyond,
     {.version = 2}},
    {"ApiBuildingPlace.sendBack", "support_id:int", defendersAnswer, sendAllHome<defenders>},
    {"ApiUnits.sendBackPart", "units_id:int, params{}:any", defendersAnswer, sendSomeHome<defenders>},
    {"ApiTempleInfo.sendBack", "support_id:int, target_id:int", templeUnitsShape, sendAllHome<unitsInTemple>},
    {"ApiTempleInfo.sendBackPart", "units_id:int, params(heroes?:text, {}:int), target_id:int", templeUnitsShape,
     sendSomeHome<unitsInTemple>},
};

}  // namespace

extern const Feature supportFeature{.calls = supportCalls};

}  // namespace korvadia::practice
