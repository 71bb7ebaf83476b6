/*
 * Handles the calls about membership: listing, promoting, kicking, founding, joining, leaving and
 * dissolving. The handlers throw their refusals before they change a record, and leave moves
 * between alliances to changeAlliance and dissolveAlliance. strongestOf yields pointers to the
 * stored member records, sorted by points; the lists and the choice of a leading settler or a new
 * founder rest on that order. The functions after the unnamed namespace are shared with other
 * alliance code.
 */
#include <algorithm>

#include "practice/Kind.h"
#include "practice/Player.h"
#include "practice/Settlers.h"
#include "practice/features/alliance/AllianceLog.h"
#include "practice/features/alliance/Own.h"
#include "practice/features/endgames/EndGames.h"

namespace korvadia::practice {

namespace {

// Ranks the time since the member was last seen. With now at 10000, a seen_at of 9500 gives 500
// and "online"; 9000 gives 1000 and "active"; a silence of a day or longer gives "away".
std::string habitOf(const Visit& visit, const Record& member) {
    constexpr Seconds moment = 900;
    // Compares addresses, so member has to be the stored record and not a copy.
    if (&member == &visit.player) return "online";
    if (!member.contains("seen_at")) return text(member, "idle_status", "away");
    const Seconds silence = visit.world.now() - whole(member, "seen_at");
    return silence < moment ? "online" : silence < day ? "active" : "away";
}

bool isBanned(const Record& member) {
    const json::value* refusal = member.if_contains("refusal");
    return refusal && refusal->is_object() && text(refusal->get_object(), "status") == "banned";
}

bool isRightHere(World& world, std::string_view right) {
    return right != "wonder_participation" || has(world, "wonders_active");
}

json::value members(const Visit& visit) {
    World& world = visit.world;
    const Record& alliance = ownAlliance(visit);
    // The default must agree with the entry in Profile.cpp's switches, or the settings would show
    // another state than this list follows.
    const bool showsHabits = flag(alliance, "show_members_online_status", true);
    json::array rows;
    for (const Record* member : strongestOf(world, whole(alliance, "id"))) {
        const Id id = whole(*member, "id");
        Record row{{"player_id", id},
                   {"name", text(*member, "name")},
                   {"points", pointsOfPlayer(world, id)},
                   {"villages", world.townsOf(id).size()},
                   {"title", text(*member, "alliance_title")},
                   {"ban", isBanned(*member)},
                   {"idle_status", showsHabits ? habitOf(visit, *member) : ""}};
        for (const char* right : allianceRights) row[right] = hasRight(*member, right);
        rows.push_back(std::move(row));
    }
    Record details;
    for (const char* right : allianceRights)
        if (isRightHere(world, right)) details[right] = true;
    return {{"rights", rows},
            {"right_details", details},
            {"is_leader", isLeading(visit.player)},
            {"can_see_idle_status", showsHabits}};
}

// The new rights and title that a leader gives to a member.
struct Promotion {
    // Points to the stored record: keepAFounder matches by this address and updateMembers writes
    // through it.
    Record* member;
    json::array rights;
    std::string title;
};

// Searches just the caller's own alliance and compares ids as text, so a stranger's id and
// malformed text both end in the refusal.
Record& memberCalled(const Visit& visit, std::string_view id) {
    for (const Id member : membersOf(visit.world, whole(visit.player, "alliance_id")))
        if (std::to_string(member) == id) return visit.world.get("players", member);
    throw Refusal("This player is no longer a member of your alliance.");
}

Record& leadersAlliance(const Visit& visit) {
    Record& alliance = ownAlliance(visit);
    if (!isLeading(visit.player)) throw Refusal("Only founders and leaders may do this.");
    return alliance;
}

// Plans one member's new state without changing him. A missing entry in "titles" keeps the present
// title.
Promotion promotionOf(const Visit& visit, std::string_view id, const Record& wished) {
    Record& member = memberCalled(visit, id);
    Promotion promotion{&member, {}, text(visit.params.at("titles").as_object(), id, text(member, "alliance_title"))};
    for (const std::string_view right : allianceRights) {
        const bool isHis = hasRight(member, right);
        // The key's presence grants a right, whatever its value. A right that this world lacks
        // can't be wished for, so it stays as the member has it.
        const bool isWished = isRightHere(visit.world, right) ? wished.contains(right) : isHis;
        const bool isHigh = right == "founder" || right == "leader";
        // It is the change that needs a founder: a leader may send back a founder's rights as they
        // are, but can't grant or drop "leader".
        if (isHigh && isHis != isWished && !hasRight(visit.player, "founder"))
            throw Refusal("Only founders may make or unmake founders and leaders.");
        if (isWished) promotion.rights.emplace_back(right);
    }
    return promotion;
}

bool isFounding(const json::array& rights) { return std::ranges::count(rights, json::value("founder")) > 0; }

// Counts founders as they would be after the whole batch: planned rights for members in
// promotions, present ones for the rest. So one call may hand the role from one member to another.
// An alliance that had no founder before isn't blocked.
void keepAFounder(const Visit& visit, const std::vector<Promotion>& promotions) {
    bool hadOne = false, hasOne = false;
    for (const Id id : membersOf(visit.world, whole(visit.player, "alliance_id"))) {
        const Record* member = visit.world.find("players", id);
        const auto promotion = std::ranges::find(promotions, member, &Promotion::member);
        hadOne |= hasRight(*member, "founder");
        hasOne |= promotion == promotions.end() ? hasRight(*member, "founder") : isFounding(promotion->rights);
    }
    if (hadOne && !hasOne) throw Refusal("Your alliance needs a founder. Make somebody else one first.");
}

// Plans and checks the whole batch before the first write, so a refusal for one member leaves the
// others unchanged too. It also judges the caller by his rights before the call, even if he is
// among the promoted.
json::value updateMembers(const Visit& visit) {
    World& world = visit.world;
    const Id alliance = whole(leadersAlliance(visit), "id");
    std::vector<Promotion> promotions;
    for (const auto& [id, wished] : visit.params.at("rights").as_object())
        promotions.push_back(promotionOf(visit, id, wished.as_object()));
    keepAFounder(visit, promotions);

    Record saved;
    for (Promotion& promotion : promotions) {
        Record& member = *promotion.member;
        const Id id = whole(member, "id");
        if (promotion.title != text(member, "alliance_title")) logEvent(world, alliance, "title", visit.playerId(), id);
        member["alliance_title"] = promotion.title;
        // Copies the rights, because they are moved away below.
        saved[std::to_string(id)] = promotion.rights;
        // Order doesn't matter: ["invite", "leader"] equals ["leader", "invite"], and then there
        // is neither a "rights" entry nor a message.
        if (std::ranges::is_permutation(promotion.rights, list(member, "alliance_rights"))) continue;
        logEvent(world, alliance, "rights", visit.playerId(), id);
        member["alliance_rights"] = std::move(promotion.rights);
        tellPlayer(world, member);
    }
    return saved;
}

json::value kick(const Visit& visit) {
    const Id alliance = whole(leadersAlliance(visit), "id");
    Record& member = memberCalled(visit, text(visit.params, "player_id"));
    if (&member == &visit.player) throw Refusal("You cannot kick yourself out. Leave the alliance instead.");
    if (hasRight(member, "founder")) throw Refusal("A founder cannot be kicked out.");
    logEvent(visit.world, alliance, "kick", visit.playerId(), whole(member, "id"));
    changeAlliance(visit.world, member, 0);
    return Record();
}

json::value found(const Visit& visit) {
    World& world = visit.world;
    if (allianceOf(world, visit.player)) throw Refusal("You are already a member of an alliance.");
    // The new alliance has no id yet, so 0 is passed and an alliance that bears the name leads to
    // a refusal.
    const std::string name = nameWished(visit, 0);
    const Id id = whole(world.add("alliances", {{"name", name}, {"recruitment_state", "application"}}), "id");
    changeAlliance(world, visit.player, id, allRights(true));
    logEvent(world, id, "found", visit.playerId());
    return {{"alliance_id", id}};
}

json::value join(const Visit& visit) {
    const Id id = whole(allianceToEnter(visit, false), "id");
    // allianceToEnter has checked the recruitment state and the points, which admit doesn't look
    // at.
    admit(visit.world, visit.player, id);
    return {{"partners", json::value_from(partnersOf(visit.world, id))},
            {"enemies", json::value_from(enemiesOf(visit.world, id))}};
}

json::value leave(const Visit& visit) {
    World& world = visit.world;
    const Id alliance = whole(ownAlliance(visit), "id");
    const std::vector<Id> all = membersOf(world, alliance);
    const auto isFounder = [&](Id member) { return hasRight(world.get("players", member), "founder"); };
    // With three members and one founder, the founder must first make another; with two founders
    // either may go. A sole member passes, and his alliance is dissolved below.
    if (all.size() > 1 && isFounder(visit.playerId()) && std::ranges::count_if(all, isFounder) == 1)
        throw Refusal("You are the last founder. Make somebody else one before you leave.");
    if (all.size() == 1) {
        dissolveAlliance(world, alliance);
    } else {
        logEvent(world, alliance, "leave", visit.playerId());
        changeAlliance(world, visit.player, 0);
    }
    return nullptr;
}

json::value dissolveOwn(const Visit& visit) {
    const Id alliance = whole(ownAlliance(visit), "id");
    if (!hasRight(visit.player, "founder")) throw Refusal("Only founders may dissolve the alliance.");
    dissolveAlliance(visit.world, alliance);
    return nullptr;
}

json::value expectedLevels(const Visit& visit) {
    const Id alliance = whole(ownAlliance(visit), "id");
    const auto rank = std::size_t(rankOfAlliance(visit.world, alliance));
    json::array rows;
    // The place follows the points: rows.size() + 1 is computed before the row is added, so the
    // strongest member gets place 1 and the next one 2.
    for (const Record* member : strongestOf(visit.world, alliance))
        rows.push_back(
            Record{{"player_id", whole(*member, "id")}, {"artifact_levels", artifactLevelsFor(rank, rows.size() + 1)}});
    return rows;
}

// A row joins a call's name, the shapes of its parameters and answer, and its handler. A key that
// a handler starts to return belongs in the shape as well.
const Call<Visit> memberCalls[] = {
    {"ApiAlliance.getMembers", "",
     "rights[](player_id:int, name:text, points:int, villages:int, title:text, ban:bool, idle_status:text, "
     "founder:bool, leader:bool, diplomacy:bool, forum_mod:bool, invite:bool, mass_mail:bool, internal_forum:bool, "
     "reservationtool_admin:bool, wonder_participation:bool), right_details{}:any, is_leader:bool, "
     "can_see_idle_status:bool",
     members},
    {"ApiAlliance.updateMembers", "titles{}:text, rights{}{}:int=1", "{}:any", updateMembers},
    {"ApiAlliance.kickPlayer", "player_id:text", "{}:any", kick},
    {"ApiAlliance.createAlliance", "name:text", "alliance_id:int", found},
    {"ApiAlliance.joinAllianceAndReturnPacts", "alliance_id:int, is_joining_open_alliance:bool=true",
     "enemies[]:int, partners[]:int", join},
    {"ApiAlliance.leaveAlliance", "", "", leave},
    {"ApiAlliance.deleteAlliance", "", "", dissolveOwn},
    {"ApiPlayerArtifacts.expectedArtifactLevelRewards", "", "[].player_id:int, [].artifact_levels:int", expectedLevels},
};

}  // namespace

// Makes its checks before changeAlliance, so a refusal leaves the player as he was.
void admit(World& world, Record& player, Id alliance) {
    if (allianceOf(world, player)) throw Refusal("You are already a member of an alliance.");
    if (!world.find("alliances", alliance)) throw Refusal("This alliance no longer exists.");
    if (membersOf(world, alliance).size() >= memberLimit) throw Refusal("This alliance is full.");
    changeAlliance(world, player, alliance);
    logEvent(world, alliance, "join", whole(player, "id"));
}

// The sort is stable, so members with equal points stay in the order of membersOf.
std::vector<Record*> strongestOf(World& world, Id alliance) {
    std::vector<Record*> all;
    for (const Id member : membersOf(world, alliance)) all.push_back(world.find("players", member));
    std::ranges::stable_sort(all, std::greater(),
                             [&](const Record* member) { return pointsOfPlayer(world, whole(*member, "id")); });
    return all;
}

Seconds answerTime(const World& world) { return world.now() + world.lasting(3600); }
Seconds answerOf(const Record& row) { return whole(row, "answer_at", Due::never); }

// A weaker leader who isn't a settler still turns the result to null, so the loop can't stop at
// the first settler it finds.
const Record* leadingSettler(World& world, Id alliance) {
    const Record* strongest = nullptr;
    for (const Record* member : strongestOf(world, alliance)) {
        if (!isLeading(*member)) continue;
        if (!isSettler(*member)) return nullptr;
        if (!strongest) strongest = member;
    }
    return strongest;
}

void keepFounder(World& world, Id alliance) {
    std::vector<Record*> heirs = strongestOf(world, alliance);
    if (heirs.empty() || std::ranges::any_of(heirs, [](Record* member) { return hasRight(*member, "founder"); }))
        return;
    // Puts players before settlers and keeps the order by points within both groups: settler 500,
    // player 300, player 200 makes the player with 300 the founder. If there are just settlers,
    // the strongest of them gets the rights.
    std::ranges::stable_partition(heirs, [](Record* member) { return !isSettler(*member); });
    (*heirs.front())["alliance_rights"] = allRights(true);
    tellPlayer(world, *heirs.front());
}

// Without extern, a const at namespace scope would be visible in this file alone.
extern const Feature membersFeature{.calls = memberCalls};

}  // namespace korvadia::practice
