/*
 * Serves an alliance's settings, its profile page and the list of alliances that a player could
 * enter near his town. The settings are fields of the alliance's record; isOn fills in missing
 * switches from one table of defaults, so the settings and the profile agree. profile gathers its
 * parts from the members, pacts and wonders, while proposals walks through alliancesByRank and
 * drops those that are closed, full or far away. nameWished and allianceToEnter hold the rules for
 * names and entry that founding and joining share, and they throw before a record is changed.
 */
#include <algorithm>
#include <set>

#include "core/Text.h"
#include "practice/Player.h"
#include "practice/Rankings.h"
#include "practice/features/alliance/AllianceLog.h"
#include "practice/features/alliance/Own.h"
#include "practice/features/map/Map.h"

namespace korvadia::practice {

namespace {

constexpr std::int64_t mostPoints = 1'000'000'000;

// The switches among an alliance's properties, and their values at first.
constexpr struct {
    const char* name;
    bool usually;
} switches[] = {{"show_contact", true},
                {"show_founder_icon", true},
                {"show_pact_member", true},
                {"show_members_online_status", true},
                {"block_pact_invitations", false}};

// The name must be one of those in switches, because the entry found is read without asking
// whether there is one. The projection to string_view makes the search compare text and not
// pointers.
bool isOn(const Record& alliance, std::string_view name) {
    return flag(alliance, name,
                std::ranges::find(switches, name, [](const auto& one) { return std::string_view(one.name); })->usually);
}

// A member without special rights may read this too. The two "can_" values tell him what he may
// change, and saveProperties and dissolveOwn check the same rights again.
json::value properties(const Visit& visit) {
    const Record& alliance = ownAlliance(visit);
    Record values{{"name", text(alliance, "name")},
                  {"show_write_to_buttons", isOn(alliance, "show_contact")},
                  {"recruitment_state", text(alliance, "recruitment_state", "open")},
                  {"minimum_points_alliance_finder", whole(alliance, "required_points")}};
    for (const auto& [name, usually] : switches)
        if (name != switches[0].name) values[name] = isOn(alliance, name);
    return {{"can_change_properties", isLeading(visit.player)},
            {"can_delete_alliance", hasRight(visit.player, "founder")},
            {"alliance_image_exist", flag(alliance, "emblem")},
            {"profile", text(alliance, "profile")},
            {"alliance", values}};
}

json::value saveProperties(const Visit& visit) {
    Record& alliance = ownAlliance(visit);
    const Id id = whole(alliance, "id");
    if (!isLeading(visit.player)) throw Refusal("Only founders and leaders may do this.");
    // Passing the own id lets an alliance keep its name. This can refuse, so it comes before the
    // first log entry and the first write. The profile's text arrives under "value".
    const std::string name = nameWished(visit, id), profile = text(visit.params, "value");
    // The comparisons need the old values, so they come before the assignments.
    if (name != text(alliance, "name")) logEvent(visit.world, id, "rename", visit.playerId());
    if (profile != text(alliance, "profile")) logEvent(visit.world, id, "profile", visit.playerId());
    alliance["name"] = name;
    alliance["profile"] = profile;
    alliance["recruitment_state"] = text(visit.params, "recruitment_state");
    // Forces the demand into the range from 0 to mostPoints: -5 becomes 0 and 2,000,000,000
    // becomes 1,000,000,000.
    alliance["required_points"] =
        std::clamp<std::int64_t>(whole(visit.params, "minimum_points_alliance_finder"), 0, mostPoints);
    // The parameters bear the names of the switches, so a new switch also needs a parameter of its
    // name in profileCalls.
    for (const auto& [key, usually] : switches) alliance[key] = flag(visit.params, key);
    return nullptr;
}

// If show_founder_icon is off, "founder" is false even for a founder, but "leader" is still shown
// as it is.
json::array profiledMembers(World& world, const Record& alliance) {
    json::array rows;
    for (const Record* member : strongestOf(world, whole(alliance, "id"))) {
        const Id id = whole(*member, "id");
        rows.push_back(Record{{"id", id},
                              {"name", text(*member, "name")},
                              {"villages", world.townsOf(id).size()},
                              {"points", pointsOfPlayer(world, id)},
                              {"founder", isOn(alliance, "show_founder_icon") && hasRight(*member, "founder")},
                              {"leader", hasRight(*member, "leader")}});
    }
    return rows;
}

// The list is empty if the alliance hides its pacts, and a partner that can't be found is skipped.
json::array profiledPacts(World& world, const Record& alliance) {
    json::array rows;
    if (!isOn(alliance, "show_pact_member")) return rows;
    for (const Id partner : partnersOf(world, whole(alliance, "id")))
        if (const Record* other = world.find("alliances", partner))
            rows.push_back(Record{{"alliance_id", partner}, {"alliance_name", text(*other, "name")}});
    return rows;
}

json::array profiledWonders(World& world, Id alliance) {
    json::array rows;
    for (const Id id : rowsWith(world, "wonders", {"alliance_id"}, alliance)) {
        Record& wonder = world.get("wonders", id);
        // A row without a "wonder_type" is left out before its island is looked up.
        if (!wonder.contains("wonder_type")) continue;
        const Island& island = islandOfLandmark(world, wonder);
        rows.push_back(Record{{"id", id},
                              {"expansion_stage", whole(wonder, "expansion_stage")},
                              {"island_type", island.type},
                              {"island_x", island.column},
                              {"island_y", island.row},
                              {"wonder_type", text(wonder, "wonder_type")}});
    }
    return rows;
}

json::value profile(const Visit& visit) {
    World& world = visit.world;
    const Id id = whole(visit.params, "alliance_id");
    const Record* alliance = world.find("alliances", id);
    if (!alliance) throw Refusal("This alliance no longer exists.");
    // Built before the answer, because player_count is the number of these rows.
    const json::array members = profiledMembers(world, *alliance);
    return {{"alliance",
             {{"id", id},
              {"name", text(*alliance, "name")},
              {"player_count", members.size()},
              {"minimum_points_alliance_finder", whole(*alliance, "required_points")},
              {"recruitment_state", text(*alliance, "recruitment_state", "open")},
              {"show_write_to_buttons", isOn(*alliance, "show_contact")},
              {"profile", text(*alliance, "profile")}}},
            {"alliance_rank", {{"rank", rankOfAlliance(world, id)}, {"points", pointsOfAlliance(world, id)}}},
            {"member_limit", memberLimit},
            {"application_message", text(*alliance, "application_message")},
            {"alliance_image", flag(*alliance, "emblem")},
            {"alliance_members", members},
            {"pact_data", profiledPacts(world, *alliance)},
            {"wonders", profiledWonders(world, id)},
            {"player_points", pointsOfPlayer(world, visit.playerId())},
            {"player_is_alliance_member", whole(visit.player, "alliance_id") == id}};
}

// The alliances that have a town in the same ocean as the player's town.
std::set<Id> alliancesAround(const Visit& visit) {
    // May hold ids that aren't in the ranking; they have no effect, since proposals just asks
    // whether a ranked id is in the set. Several towns of one alliance leave a single entry.
    std::set<Id> near;
    // Without a town there is no ocean to compare with, and the empty set makes proposals answer
    // null.
    if (!visit.ownTown) return near;
    World& world = visit.world;
    const int sea = world.sea().island(whole(*visit.ownTown, "island_id")).sea();
    for (const auto& [id, town] : world.table("towns"))
        if (world.sea().island(whole(town, "island_id")).sea() == sea)
            if (const Record* owner = world.find("players", whole(town, "player_id")))
                near.insert(whole(*owner, "alliance_id"));
    return near;
}

json::value proposals(const Visit& visit) {
    World& world = visit.world;
    const std::set<Id> near = alliancesAround(visit);
    json::array rows;
    std::int64_t rank = 0;
    for (const Id id : alliancesByRank(world)) {
        // Counts before the skips, so the rank is the place among all alliances: if the first is
        // closed, the second still gets rank 2.
        ++rank;
        const Record& alliance = world.get("alliances", id);
        const std::string state = text(alliance, "recruitment_state", "open");
        // An alliance that isn't near is given memberLimit as its count, so the test for full
        // alliances below drops it too, and its members needn't be counted.
        const std::size_t members = near.contains(id) ? membersOf(world, id).size() : memberLimit;
        if (state == "closed" || members >= memberLimit) continue;
        rows.push_back(Record{{"id", id},
                              {"name", text(alliance, "name")},
                              {"player_count", members},
                              {"rank", rank},
                              {"min_points", whole(alliance, "required_points")},
                              {"recruitment_state", state},
                              {"message", text(alliance, "application_message")}});
    }
    // An empty list becomes null, which the orNull of this call in profileCalls allows for.
    return rows.empty() ? json::value() : json::value(rows);
}

const Call<Visit> profileCalls[] = {
    {"ApiAlliance.getProperties",
     "",
     "can_change_properties:bool, can_delete_alliance:bool, alliance_image_exist:bool, profile:text, "
     "alliance(name:text, show_write_to_buttons:bool, show_founder_icon:bool, show_pact_member:bool, "
     "block_pact_invitations:bool, show_members_online_status:bool, recruitment_state:text, "
     "minimum_points_alliance_finder:int)",
     properties,
     {.version = 3}},
    {"ApiAlliance.updateAllianceSettings",
     "name:text, field:text=profile, value:text, show_contact:bool, show_founder_icon:bool, show_pact_member:bool, "
     "block_pact_invitations:bool, show_members_online_status:bool, minimum_points_alliance_finder:int, "
     "recruitment_state:text=open|application|closed",
     "", saveProperties},
    {"ApiAlliance.getProfileWithWonders",
     "alliance_id:int",
     "alliance(id:int, name:text, player_count:int, minimum_points_alliance_finder:int, recruitment_state:text, "
     "show_write_to_buttons:bool, profile:text), alliance_rank(rank:int, points:int), member_limit:int, "
     "application_message:text, alliance_image:bool, alliance_members[](id:int, name:text, villages:int, points:int, "
     "founder:bool, leader:bool), pact_data[](alliance_id:int, alliance_name:text), wonders[](id:int, "
     "expansion_stage:int, island_type:int, island_x:int, island_y:int, wonder_type:text), player_points:int, "
     "player_is_alliance_member:bool",
     profile,
     {.version = 3}},
    {"ApiAllianceFinder.getAllianceProposals",
     "",
     "[](id:int, name:text, player_count:int, rank:int, min_points:int, recruitment_state:text=open|application, "
     "message:text)",
     proposals,
     {.orNull = true}},
};

}  // namespace

// The id tells whose name it will be, with 0 for a new alliance. If alliance 7 keeps its name, the
// search finds 7 itself and the name passes; for alliance 8 the same name is refused.
std::string nameWished(const Visit& visit, Id alliance) {
    constexpr std::size_t longest = 24;
    const std::string name = trimmed(text(visit.params, "name"));
    if (name.empty()) throw Refusal("Your alliance needs a name.");
    // Measured after trimming: a length of 24 passes and 25 is refused.
    if (textLength(name) > longest) throw Refusal("This name is too long.");
    const Record* other = allianceNamed(visit.world, name);
    if (other && whole(*other, "id") != alliance) throw Refusal("There is an alliance of this name already.");
    return name;
}

// "open" lets both joining and applying through, "application" just applying, and "closed"
// neither. A record without a state counts as open.
const Record& allianceToEnter(const Visit& visit, bool isApplying) {
    const Id id = whole(visit.params, "alliance_id");
    const Record* alliance = visit.world.find("alliances", id);
    if (!alliance) throw Refusal("This alliance no longer exists.");
    if (allianceOf(visit.world, visit.player)) throw Refusal("You are already a member of an alliance.");
    const std::string state = text(*alliance, "recruitment_state", "open");
    if (state == "closed") throw Refusal("Only invited players can enter this alliance.");
    if (state != "open" && !isApplying) throw Refusal("You have to apply for this alliance.");
    const std::int64_t points = whole(*alliance, "required_points");
    const std::string lacking = "You need at least " + std::to_string(points) + " points for this alliance.";
    // The bound is inclusive: with 500 points required, 500 suffice and 499 don't.
    if (pointsOfPlayer(visit.world, visit.playerId()) < points) throw Refusal(lacking);
    // Holds for applications as well, so nobody can apply to an alliance that has no room at the
    // moment.
    if (membersOf(visit.world, id).size() >= memberLimit) throw Refusal("This alliance is full.");
    return *alliance;
}

// Keeps the order of alliancesByMerit, on which the counting of ranks in proposals relies.
std::vector<Id> alliancesByRank(World& world) {
    std::vector<Id> ids;
    for (const Standing& one : alliancesByMerit(world)) ids.push_back(one.id);
    return ids;
}

std::int64_t rankOfAlliance(World& world, Id alliance) { return rankIn(alliancesByMerit(world), alliance); }

extern const Feature allianceProfileFeature{.calls = profileCalls};

}  // namespace korvadia::practice
