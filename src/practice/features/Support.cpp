// Troops that stand in another town than their own. A state writes them among its player's records:
//     "units": [{"home_town": 0, "current_town": 1, "sword": 10}]

#include "practice/Feature.h"
#include "practice/Town.h"
#include "practice/rules/Units.h"

namespace korvadia::practice {
namespace {

// A fixed 900 seconds, whatever the distance between the towns.
constexpr Seconds wayHome = 15 * 60;

// Goes by the unit rules and not by the keys of the group, so ids, towns and arrival times in the
// same record are not summed up. With 5 swords in sum and 10 in group, sum ends at 15. Counts of
// zero or less add no key.
void addUnits(Record& sum, const Record& group) {
    for (const UnitRule& unit : unitRules())
        if (const std::int64_t count = whole(group, unit.id); count > 0) sum[unit.id] = whole(sum, unit.id) + count;
}

// As zeros are dropped, an empty result means that the group has no troops left. sendHome relies
// on this twice.
Record unitsIn(const Record& group) {
    Record counts;
    addUnits(counts, group);
    return counts;
}

// Of the town that a group names under this key.
Id ownerOfGroups(World& world, const Record& group, const char* key) {
    // Gives 0 if the town does not exist, which callers take as nobody to tell.
    const Record* town = world.find("towns", whole(group, key));
    return town ? whole(*town, "player_id") : 0;
}

// Takes the group out of the table and tells both sides that it is gone. The record is moved out
// first because its towns are still needed to find whom to tell. References to the stored group
// are invalid afterwards.
void dissolveGroup(World& world, Id id) {
    const Record group = std::move(world.table("units").extract(id).mapped());
    const Id owner = ownerOfGroups(world, group, "home_town_id"), host = ownerOfGroups(world, group, "current_town_id");
    if (owner) world.gone(owner, "Units", id);
    // Someone who supports his own town is both owner and host and is told just once.
    if (host && host != owner) world.gone(host, "Units", id);
}

json::value defenders(const Visit& visit) {
    const Id town = whole(visit.town(), "id");
    Record all, own;
    json::array guests;
    for (const auto& [id, group] : visit.world.table("units")) {
        // Troops on their way home have null as their current town and so do not defend anything.
        if (whole(group, "current_town_id") != town) continue;
        // The total covers the town's own troops as well as its guests: 10 own swords and 4 from a
        // guest give 14.
        addUnits(all, group);
        if (whole(group, "home_town_id") == town)
            addUnits(own, group);
        else
            guests.push_back({{"id", id},
                              {"home_town_name", text(unitsRecord(visit.world, group), "home_town_name")},
                              {"units", unitsIn(group)}});
    }
    return {{"all_units", all}, {"player_units", own}, {"support_array", guests}};
}

json::value unitsBeyond(const Visit& visit) {
    const Id town = whole(visit.town(), "id");
    json::array groups;
    for (const auto& [id, group] : visit.world.table("units"))
        if (const Id place = whole(group, "current_town_id");
            whole(group, "home_town_id") == town && place && place != town)
            groups.push_back({{"units_id", id},
                              {"current_town_name", text(unitsRecord(visit.world, group), "current_town_name")},
                              {"units", unitsIn(group)}});
    return {{"beyond_array", groups}};
}

// Finds a group that stands in a foreign town and that the player may send away. Either side may
// do so, the owner of the troops or their host.
Record& supportOf(const Visit& visit, const char* idKey) {
    Record* group = visit.world.find("units", whole(visit.params, idKey));
    const Id place = group ? whole(*group, "current_town_id") : 0;
    // An unknown id, a group on its way and a garrison at home end in the same refusal. A place
    // other than 0 also proves that group is not null, so the code after this may use it.
    if (!place || place == whole(*group, "home_town_id")) throw Refusal("These troops support nobody.");
    if (ownerOfGroups(visit.world, *group, "home_town_id") != visit.playerId() &&
        ownerOfGroups(visit.world, *group, "current_town_id") != visit.playerId())
        throw Refusal("These troops do not obey you.");
    return *group;
}

// Splits the wanted units off a supporting group and sets them on their way as a group of their
// own. Sending 4 of 10 swords leaves 6 in place and adds a group of 4. All refusals come before
// the first change, so a refused call leaves the group as it was.
json::value sendHome(const Visit& visit, Record& group, const Record& wanted) {
    const Record there = unitsIn(group);
    for (const auto& [unit, count] : wanted)
        if (!count.is_number() || whole(wanted, unit) < 0 || whole(wanted, unit) > whole(there, unit))
            throw Refusal("There are not that many units.");
    // Drops zeros and names that are no units, so a request with nothing but zeros is refused as
    // empty.
    Record leaving = unitsIn(wanted);
    if (leaving.empty()) throw Refusal("You have not chosen any units.");

    for (const auto& [unit, count] : there) group[unit] = whole(there, unit) - whole(leaving, unit);
    leaving["home_town_id"] = whole(group, "home_town_id");
    // Without a current town the group counts as being on its way, and arrival_at is what makes
    // homecoming report it as due.
    leaving["current_town_id"] = nullptr;
    leaving["arrival_at"] = visit.world.now() + wayHome;
    // dissolveGroup destroys the record behind group, so nothing may read group after it. The home
    // town was copied to leaving above for that reason.
    if (unitsIn(group).empty())
        dissolveGroup(visit.world, whole(group, "id"));
    else
        tellUnits(visit.world, group);
    tellUnits(visit.world, visit.world.add("units", leaving));
    return defenders(visit);
}

json::value sendAllHome(const Visit& visit) {
    Record& group = supportOf(visit, "support_id");
    // Asks for exactly what is there, so the old group ends up empty and is dissolved.
    return sendHome(visit, group, unitsIn(group));
}

json::value sendSomeHome(const Visit& visit) {
    // The counts lie in an inner "params" of the call's parameters. The copy has to live until
    // sendHome is done, as the reference points into it.
    Record params = visit.params;
    return sendHome(visit, supportOf(visit, "units_id"), part(params, "params"));
}

Seconds homecoming(const Record& group) {
    // Only groups that were sent home have an arrival time; garrisons and standing support never
    // fall due.
    return group.contains("arrival_at") ? whole(group, "arrival_at") : Due::never;
}

// Merges arriving troops into the garrison of their home town. The copy is needed because
// dissolveGroup removes the record. If the home town no longer exists, the troops vanish with
// their group.
void comeHome(World& world, Id id) {
    const Record group = world.table("units").at(id);
    dissolveGroup(world, id);
    if (const Record* town = world.find("towns", whole(group, "home_town_id"))) {
        Record& atHome = garrison(world, *town);
        addUnits(atHome, group);
        tellUnits(world, atHome);
    }
}

constexpr const char* defendersAnswer =
    "all_units{}:int, player_units{}:int, support_array[](id:int, home_town_name:text, units{}:int)";

const Call<Visit> supportCalls[] = {
    {"ApiBuildingPlace.getData", "", defendersAnswer, defenders},
    {"ApiBuildingPlace.getUnitsBeyond",
     "",
     "beyond_array?[](units_id:int, current_town_name:text, units{}:int)",
     unitsBeyond,
     {.version = 2}},
    {"ApiBuildingPlace.sendBack", "support_id:int", defendersAnswer, sendAllHome},
    {"ApiUnits.sendBackPart", "units_id:int, params{}:any", defendersAnswer, sendSomeHome},
};

// Ties the two halves together: homecoming gives the time of each group, comeHome acts on it.
const Due supportDues[] = {{"units", homecoming, comeHome}};

}  // namespace

extern const Feature supportFeature{.calls = supportCalls, .dues = supportDues};

}  // namespace korvadia::practice
