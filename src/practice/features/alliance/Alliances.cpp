/*
 * Founds the alliances of the settlers, answers who belongs to an alliance and what a member may
 * do, and carries out joining, leaving and dissolving. The four usual alliances come from a table
 * of rules, and enlist founds further ones as the settlers fill them. A member is tied to an
 * alliance just by "alliance_id" in the player's record, where 0 means none. changeAlliance moves
 * a player and tells the client; dissolveAlliance uses it for each member before it clears the
 * other tables. rowsWith collects the ids for this, so that rows can be erased meanwhile.
 */
#include "practice/features/alliance/Alliances.h"

#include <algorithm>

#include "core/Text.h"
#include "practice/Player.h"
#include "practice/Sayings.h"
#include "practice/features/alliance/AllianceLog.h"
#include "practice/features/alliance/Own.h"
#include "practice/features/alliance/Recruitment.h"
#include "practice/features/endgames/EndGames.h"
#include "practice/features/gods/Favor.h"
#include "practice/features/olympus/Olympus.h"

namespace korvadia::practice {

namespace {

// The row at index 0 belongs to alliance 1, and `partner` and `enemy` are such ids. Both relations
// are mutual: 1 and 2 are partners, as are 3 and 4, while 1 and 3 are enemies, as are 2 and 4.
// Keep it so when changing a row, as foundUsualAlliances relies on it.
constexpr struct {
    const char* name;
    const char* state;
    int requiredPoints;
    Id partner, enemy;
    const char* profile;
} usualRules[] = {
    {"League of Delos", "application", 0, 2, 3,
     "We keep the sea lanes open and the treasury full. Who sails with us is never alone."},
    {"Sons of Herakles", "open", 2000, 1, 4, "Twelve labors, and we have only begun."},
    {"Bronze Shields", "closed", 0, 4, 1, "Stand close. Stand firm."},
    {"Wine-Dark Sails", "open", 0, 3, 2, "Traders by day, and by night whatever the wind brings."},
};
constexpr Id usualAlliances = std::size(usualRules);

// 8 and 7 have no common divisor, so the pairs repeat only after 56 ids. 5 becomes "Lyres of
// Elis", and 61 becomes "Lyres of Elis 2". Other lengths of the lists may give the same name
// sooner.
std::string nameOfFurther(Id id) {
    constexpr const char* bands[] = {"Owls", "Lions", "Oars", "Spears", "Wolves", "Lyres", "Daughters", "Guards"};
    constexpr const char* lands[] = {"Attica", "Thrace", "Lydia", "Crete", "Ionia", "Elis", "Phokis"};
    const std::size_t number = std::size_t(id), all = std::size(bands) * std::size(lands);
    const std::string name = std::string(bands[number % std::size(bands)]) + " of " + lands[number % std::size(lands)];
    return number < all ? name : name + " " + std::to_string(number / all + 1);
}

// May be called again for the same alliance, as enlist does for every settler it places. Ids start
// at 1.
void foundForSettlers(World& world, Id id) {
    // Further alliances take turns with the four rules: 5 recruits like 1, and 6 like 2.
    const auto& rule = usualRules[(id - 1) % usualAlliances];
    Record& alliance = world.table("alliances")[id];
    const Record usual{{"id", id},
                       {"name", id <= usualAlliances ? rule.name : nameOfFurther(id)},
                       {"emblem", id % usualAlliances != 0},
                       {"recruitment_state", rule.state},
                       {"required_points", rule.requiredPoints},
                       {"profile", saidIn(world, rule.profile)},
                       {"application_message", saidIn(world, "Greetings! I would like to stand by you.")}};
    // emplace leaves existing members alone, so what a world's file says about an alliance wins.
    for (const auto& [key, value] : usual) alliance.emplace(key, value);
}

void alliancesData(const Visit& visit, Record& data) {
    const Record* alliance = allianceOf(visit.world, visit.player);
    const Id id = alliance ? whole(*alliance, "id") : 0;
    data["partners"] = json::value_from(partnersOf(visit.world, id));
    data["enemies"] = json::value_from(enemiesOf(visit.world, id));
}

void noteCall(const Visit& visit) { visit.player["seen_at"] = visit.world.now(); }

}  // namespace

void foundUsualAlliances(World& world) {
    for (Id id = 1; id <= usualAlliances; ++id) {
        const auto& rule = usualRules[id - 1];
        foundForSettlers(world, id);
        // Alliance 1 gets a moment 9 days and 5000 seconds ago, and each further one 5000 seconds
        // earlier, so no two are the same.
        const Seconds since = world.now() - 9 * day - id * 5000;
        // One row is enough for a pact, so only the partner with the lower id makes it: rows 1 and
        // 3. Enmities get a row from each side.
        if (id < rule.partner)
            world.table("pacts").try_emplace(
                id, Record{{"id", id}, {"alliance_id", id}, {"invitee_id", rule.partner}, {"created_at", since}});
        world.table("enmities")
            .try_emplace(id, Record{{"id", id}, {"alliance_id", id}, {"enemy_id", rule.enemy}, {"created_at", since}});
    }
}

void enlist(World& world, Record& settler, int number) {
    constexpr int groups = usualAlliances + 1, settled = 30;
    constexpr const char* habits[] = {"active", "away", "online", "away", "active"};
    // Adding number / groups shifts the habit from one member to the next. Otherwise a whole group
    // would share one: settlers 1, 6 and 11 are now "away", "online" and "away".
    settler["idle_status"] = habits[(number + number / groups) % std::size(habits)];
    const int group = number % groups, member = number / groups;
    if (group == 0) return;
    // After 30 settlers a group goes on in the next alliance, four ids further. Settler 152 is in
    // group 2 as its member 30, and so founds alliance 6. This leaves 10 of the 40 places free.
    const Id alliance = group + usualAlliances * (member / settled);
    foundForSettlers(world, alliance);
    settler["alliance_id"] = alliance;
    const bool isFounder = member % settled == 0;
    // The second settler gets all rights but the founder's; the others get none here.
    if (isFounder || member % settled == 1) settler["alliance_rights"] = allRights(isFounder);
}

Record* allianceOf(World& world, const Record& player) { return world.find("alliances", whole(player, "alliance_id")); }

std::vector<Id> membersOf(World& world, Id alliance) {
    std::vector<Id> members;
    // Without the check for 0, all players who have left their alliance would count as members of
    // one.
    for (const auto& [id, player] : world.table("players"))
        if (alliance && whole(player, "alliance_id") == alliance) members.push_back(id);
    return members;
}

std::int64_t pointsOfAlliance(World& world, Id alliance) {
    std::int64_t points = 0;
    for (const Id member : membersOf(world, alliance)) points += pointsOfPlayer(world, member);
    return points;
}

bool areAllied(World& world, const Record& player, Id other) {
    const Record* them = world.find("players", other);
    // Compares addresses, so `player` must be the record in the table and not a copy. Two players
    // without an alliance are not allied.
    return them && them != &player && whole(player, "alliance_id") &&
           whole(*them, "alliance_id") == whole(player, "alliance_id");
}

bool hasRight(const Record& member, std::string_view right) {
    const json::value* rights = member.if_contains("alliance_rights");
    return rights && rights->is_array() && std::ranges::count(rights->get_array(), json::value(right)) > 0;
}

// Founders and leaders need no single rights: the two functions below let them recruit and
// negotiate anyway.
bool isLeading(const Record& member) { return hasRight(member, "founder") || hasRight(member, "leader"); }
bool mayRecruit(const Record& member) { return hasRight(member, "invite") || isLeading(member); }
bool mayNegotiate(const Record& member) { return hasRight(member, "diplomacy") || isLeading(member); }

void changeAlliance(World& world, Record& player, Id alliance, json::array rights) {
    // Only joining ends them; a player who leaves or is dismissed keeps open invitations.
    if (alliance)
        for (const Recruiting kind : {Recruiting::Invitation, Recruiting::Application})
            for (const Id id : rowsWith(world, tableOf(kind), {"player_id"}, whole(player, "id")))
                endRecruiting(world, kind, id);
    for (const Id id : rowsWith(world, "reservations", {"player_id"}, whole(player, "id")))
        world.table("reservations").erase(id);
    tellYields(world, player);  // first, as the yields of temples and wonders begin or end with the membership
    player["alliance_id"] = alliance;
    player["alliance_rights"] = std::move(rights);
    player.erase("alliance_title");
    // The points now count for another alliance.
    world.forgetRankings();
    tellPlayer(world, player);
    tellYields(world, player);
}

void tellYieldsOf(World& world, Id alliance) {
    for (const Id member : membersOf(world, alliance)) tellYields(world, world.get("players", member));
}

// The order matters. The partners' logs are written first, while the pacts and the name can still
// be read, and the members leave while the alliance still exists.
void dissolveAlliance(World& world, Id id) {
    for (const Id partner : partnersOf(world, id)) logDissolving(world, world.get("alliances", id), partner);
    for (const Id member : membersOf(world, id)) changeAlliance(world, world.get("players", member), 0);
    for (const Recruiting kind : {Recruiting::Invitation, Recruiting::Application})
        for (const Id row : rowsWith(world, tableOf(kind), {"alliance_id"}, id)) endRecruiting(world, kind, row);
    // One list of keys serves all these tables, and it finds pacts and enmities from either side.
    for (const char* table : {"pacts", "pact_invitations", "enmities", "reservations", "forums"})
        for (const Id row : rowsWith(world, table, {"alliance_id", "invitee_id", "enemy_id"}, id))
            world.table(table).erase(row);
    for (const Id wonder : rowsWith(world, "wonders", {"alliance_id"}, id)) abandonWonder(world, wonder);
    world.table("alliances").erase(id);
    // changeAlliance has done this for the members, but the alliance was still there then, and it
    // may have had no members.
    world.forgetRankings();
    for (const Id temple : rowsWith(world, "temples", {"alliance_id"}, id))
        freeTemple(world, world.get("temples", temple));
}

std::vector<Id> rowsWith(World& world, std::string_view table, std::initializer_list<std::string_view> keys, Id value) {
    std::vector<Id> ids;
    for (const auto& [id, row] : world.table(table))
        if (std::ranges::any_of(keys, [&](std::string_view key) { return whole(row, key) == value; }))
            ids.push_back(id);
    return ids;
}

json::array allRights(bool isFounder) {
    json::array rights;
    // The first of allianceRights is the founder's own, so the order of that list matters.
    for (const char* right : allianceRights)
        if (isFounder || right != allianceRights[0]) rights.emplace_back(right);
    return rights;
}

Record* allianceNamed(World& world, std::string_view name) {
    for (auto& [id, alliance] : world.table("alliances"))
        if (lowerCase(text(alliance, "name")) == lowerCase(trimmed(name))) return &alliance;
    return nullptr;
}

Record& allianceCalled(World& world, std::string_view name) {
    if (Record* alliance = allianceNamed(world, name)) return *alliance;
    throw Refusal("There is no alliance of this name.");
}

// For calls that make sense only for members: the Refusal ends them before they do anything.
Record& ownAlliance(const Visit& visit) {
    if (Record* alliance = allianceOf(visit.world, visit.player)) return *alliance;
    throw Refusal("You are not a member of an alliance.");
}

extern const Feature allianceFeature{.initialData = alliancesData, .keepUp = noteCall};

}  // namespace korvadia::practice
