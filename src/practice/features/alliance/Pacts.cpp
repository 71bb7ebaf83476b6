/*
 * Keeps the relations between alliances in three tables: pacts, pact_invitations and enmities. A
 * row names the alliance that began it under alliance_id and the other side under invitee_id or
 * enemy_id. A call that changes something first passes negotiatingAlliance, then finds its
 * counterpart by name or its row by id. An invitation becomes a pact through makePact, which
 * acceptPact calls for a player and answerAsSettlers for settlers once the answer is due.
 * partnersOf and enemiesOf read the tables back as plain ids.
 */
#include <algorithm>

#include "practice/features/alliance/AllianceLog.h"
#include "practice/features/alliance/Own.h"
#include "practice/features/alliance/Recruitment.h"

namespace korvadia::practice {

namespace {

std::string nameOfRow(World& world, const Record& row, std::string_view key) {
    const Record* alliance = world.find("alliances", whole(row, key));
    return alliance ? text(*alliance, "name") : "";
}

// The prefix names the keys of the side that began: "alliance" yields alliance_id and
// alliance_name, "inviter" yields inviter_id and inviter_name, both from the row's alliance_id.
Record recordOf(World& world, const Record& pact, const std::string& inviter) {
    return {{"id", whole(pact, "id")},
            {"invitee_id", whole(pact, "invitee_id")},
            {"invitee_name", nameOfRow(world, pact, "invitee_id")},
            {inviter + "_id", whole(pact, "alliance_id")},
            {inviter + "_name", nameOfRow(world, pact, "alliance_id")},
            {"creation_date", whole(pact, "created_at")}};
}
Record pactRecord(World& world, const Record& pact) { return recordOf(world, pact, "alliance"); }
Record requestRecord(World& world, const Record& request) { return recordOf(world, request, "inviter"); }

Record enmityRecord(World& world, const Record& enmity) {
    return {{"id", whole(enmity, "id")},
            {"enemy_id", whole(enmity, "enemy_id")},
            {"enemy_name", nameOfRow(world, enmity, "enemy_id")},
            {"since", whole(enmity, "created_at")}};
}

json::array relationRecords(World& world, std::string_view table, std::initializer_list<std::string_view> keys,
                            Id alliance, Record (*record)(World&, const Record&)) {
    json::array all;
    for (const Id id : rowsWith(world, table, keys, alliance)) all.push_back(record(world, world.get(table, id)));
    return all;
}

// Pacts and invitations are gathered from both sides, but enmities just by alliance_id, so a feud
// that another alliance has declared doesn't appear.
json::value pacts(const Visit& visit) {
    World& world = visit.world;
    const Id own = whole(ownAlliance(visit), "id");
    return {
        {"has_rights", mayNegotiate(visit.player)},
        {"pacts", relationRecords(world, "pacts", {"alliance_id", "invitee_id"}, own, pactRecord)},
        {"enemies", relationRecords(world, "enmities", {"alliance_id"}, own, enmityRecord)},
        {"invitations", relationRecords(world, "pact_invitations", {"alliance_id", "invitee_id"}, own, requestRecord)}};
}

Id negotiatingAlliance(const Visit& visit) {
    const Id alliance = whole(ownAlliance(visit), "id");
    if (!mayNegotiate(visit.player)) throw Refusal("You may not negotiate for your alliance.");
    return alliance;
}

// Refuses the own alliance, so that no relation can have the same alliance on both sides.
Record& otherAlliance(const Visit& visit, Id own) {
    Record& other = allianceCalled(visit.world, text(visit.params, "name"));
    if (whole(other, "id") == own) throw Refusal("This is your own alliance.");
    return other;
}

// Looks in one direction, at rows that the first alliance began with the other. Callers that want
// both directions ask twice.
std::vector<Id> rowsBetween(World& world, std::string_view table, Id one, Id other) {
    std::vector<Id> both;
    for (const Id id : rowsWith(world, table, {"alliance_id"}, one)) {
        const Record& row = world.get(table, id);
        // Pacts and invitations hold the other side in "invitee_id", enmities in "enemy_id", so
        // the second key is the fallback and one function suits the three tables.
        if (whole(row, "invitee_id", whole(row, "enemy_id")) == other) both.push_back(id);
    }
    return both;
}

// Whether there is a row between the two alliances, whichever of them has begun it.
bool isBetween(World& world, std::string_view table, Id one, Id other) {
    return !rowsBetween(world, table, one, other).empty() || !rowsBetween(world, table, other, one).empty();
}

// rowsBetween returns a finished list of ids, so erasing rows meanwhile doesn't disturb the loop.
void endAllBetween(World& world, std::string_view table, Id one, Id other) {
    for (const auto& [from, to] : {std::pair(one, other), std::pair(other, one)})
        for (const Id id : rowsBetween(world, table, from, to)) world.table(table).erase(id);
}

// Looks for existing rows in both directions: if alliance 3 has invited 5, then 5 can't invite 3
// but has to answer. An enmity doesn't hinder the invitation.
json::value inviteToPact(const Visit& visit) {
    World& world = visit.world;
    const Id own = negotiatingAlliance(visit);
    const Record& other = otherAlliance(visit, own);
    const Id id = whole(other, "id");
    if (isBetween(world, "pacts", own, id)) throw Refusal("You have a pact with this alliance already.");
    if (isBetween(world, "pact_invitations", own, id))
        throw Refusal("There is an invitation to a pact between you already.");
    if (flag(other, "block_pact_invitations")) throw Refusal("This alliance does not want to be invited to pacts.");
    logPact(world, own, "invitation", visit.playerId(), id);
    // The row gets its "answer_at" even if a player leads the invited alliance; answerAsSettlers
    // finds out who leads when the time comes.
    const Record& request = world.add(
        "pact_invitations",
        {{"alliance_id", own}, {"invitee_id", id}, {"created_at", world.now()}, {"answer_at", answerTime(world)}});
    return {{"invitation", requestRecord(world, request)}};
}

// The row that the call names; refuses if the player's alliance isn't part of it.
Record rowCalled(const Visit& visit, std::string_view table, std::string_view param,
                 std::initializer_list<std::string_view> keys, Id own, const char* gone) {
    // Returns a copy, so callers can erase the row and still read its ids. The keys list the sides
    // that may use the row: with {"invitee_id"} the inviter gets the same refusal as for a missing
    // row.
    const Record* row = visit.world.find(table, whole(visit.params, param));
    if (row && std::ranges::any_of(keys, [&](std::string_view key) { return whole(*row, key) == own; })) return *row;
    throw Refusal(gone);
}

constexpr const char* noRequest = "This invitation no longer exists.";

// Here own is the alliance that accepts. Invitations and enmities go first, in both directions, so
// that none stands beside the pact. The new row keeps the inviter under alliance_id, as the
// invitation had it.
void makePact(World& world, Id own, Id actor, Id other) {
    for (const char* table : {"pact_invitations", "enmities"}) endAllBetween(world, table, own, other);
    world.add("pacts", {{"alliance_id", other}, {"invitee_id", own}, {"created_at", world.now()}});
    logPact(world, own, "accept", actor, other);
}

void declinePact(World& world, Id own, Id actor, Id other) {
    endAllBetween(world, "pact_invitations", own, other);
    logPact(world, own, "reject", actor, other);
}

json::value acceptPact(const Visit& visit) {
    const Id own = negotiatingAlliance(visit);
    const Record request = rowCalled(visit, "pact_invitations", "invitation_id", {"invitee_id"}, own, noRequest);
    makePact(visit.world, own, visit.playerId(), whole(request, "alliance_id"));
    return nullptr;
}

void answerAsSettlers(World& world, Id id) {
    Record& request = world.get("pact_invitations", id);
    // Removed before the leader is sought, so that answerOf gives Due::never from now on. If a
    // player leads the alliance, the row stays and waits for his answer.
    request.erase("answer_at");
    // Copies both ids now, as makePact and declinePact erase the row that request refers to.
    const Id own = whole(request, "invitee_id"), other = whole(request, "alliance_id");
    const Record* const leader = leadingSettler(world, own);
    if (!leader) return;
    // An enmity counts if the invited alliance declared it. One declared by the inviter alone
    // doesn't prevent the pact, and makePact then ends it.
    const bool isEnemy = std::ranges::count(enemiesOf(world, own), other) > 0;
    (isEnemy ? declinePact : makePact)(world, own, whole(*leader, "id"), other);
    for (const Id member : membersOf(world, other))
        if (mayNegotiate(world.get("players", member)))
            tellAnswer(world, member,
                       isEnemy ? "The alliance * declines your pact." : "The alliance * accepts your pact!", "ally",
                       world.get("alliances", own));
}

const Due pactDues[] = {{"pact_invitations", answerOf, answerAsSettlers}};

json::value cancelPactInvitation(const Visit& visit) {
    const Id own = negotiatingAlliance(visit);
    const Record request =
        rowCalled(visit, "pact_invitations", "invitation_id", {"alliance_id", "invitee_id"}, own, noRequest);
    visit.world.table("pact_invitations").erase(whole(request, "id"));
    // Either side may remove the invitation, but just the invited one logs a rejection; a
    // withdrawal by the inviter leaves no entry.
    if (whole(request, "invitee_id") == own)
        logPact(visit.world, own, "reject", visit.playerId(), whole(request, "alliance_id"));
    return nullptr;
}

json::value cancelPact(const Visit& visit) {
    const Id own = negotiatingAlliance(visit);
    const Record pact =
        rowCalled(visit, "pacts", "pact_id", {"alliance_id", "invitee_id"}, own, "This pact has ended already.");
    visit.world.table("pacts").erase(whole(pact, "id"));
    const Id first = whole(pact, "alliance_id");
    // Logs the partner: for own 5, a pact from 3 to 5 gives 3, and a pact from 5 to 8 gives 8.
    logPact(visit.world, own, "cancelled", visit.playerId(), first == own ? whole(pact, "invitee_id") : first);
    return nullptr;
}

json::value markEnemy(const Visit& visit) {
    World& world = visit.world;
    const Id own = negotiatingAlliance(visit), other = whole(otherAlliance(visit, own), "id");
    // Tests one direction, because an enmity belongs to the side that declared it: 3 may mark 5
    // although 5 has marked 3 already.
    if (!rowsBetween(world, "enmities", own, other).empty()) throw Refusal("This alliance is your enemy already.");
    // A pact or an open invitation can't outlast the feud, whichever side began it.
    for (const char* table : {"pacts", "pact_invitations"}) endAllBetween(world, table, own, other);
    logPact(world, own, "mark_as_enemy", visit.playerId(), other);
    const Record& enmity =
        world.add("enmities", {{"alliance_id", own}, {"enemy_id", other}, {"created_at", world.now()}});
    return {{"enmity", enmityRecord(world, enmity)}};
}

// The row is accepted by its alliance_id alone, so the alliance under enemy_id can't end a feud
// declared against it.
json::value endEnmity(const Visit& visit) {
    const Id own = negotiatingAlliance(visit);
    const Record enmity =
        rowCalled(visit, "enmities", "enmity_id", {"alliance_id"}, own, "This feud has ended already.");
    visit.world.table("enmities").erase(whole(enmity, "id"));
    logPact(visit.world, own, "unmark_as_enemy", visit.playerId(), whole(enmity, "enemy_id"));
    return nullptr;
}

// Has to name the keys that requestRecord produces with its "inviter" prefix.
constexpr const char* requestAnswer =
    "invitation(id:int, invitee_id:int, invitee_name:text, inviter_id:int, inviter_name:text, creation_date:int)";

const Call<Visit> pactCalls[] = {
    {"ApiAlliance.getAlliancePact", "",
     "has_rights:bool, pacts[](id:int, invitee_id:int, invitee_name:text, alliance_id:int, alliance_name:text, "
     "creation_date:int), enemies[](id:int, enemy_id:int, enemy_name:text, since:int), invitations[](id:int, "
     "invitee_id:int, invitee_name:text, inviter_id:int, inviter_name:text, creation_date:int)",
     pacts},
    {"ApiAlliance.pactInvite", "name:text", requestAnswer, inviteToPact},
    {"ApiAlliance.joinPact", "invitation_id:int", "", acceptPact},
    {"ApiAlliance.cancelPactInvitation", "invitation_id:int", "", cancelPactInvitation},
    {"ApiAlliance.cancelPact", "pact_id:int", "", cancelPact},
    {"ApiAlliance.markEnemy", "name:text", "enmity(id:int, enemy_id:int, enemy_name:text, since:int)", markEnemy},
    {"ApiAlliance.endEnmity", "enmity_id:int", "", endEnmity},
};

}  // namespace

// The alliance may stand on either side of the row, so this picks the id that isn't its own.
std::vector<Id> partnersOf(World& world, Id alliance) {
    std::vector<Id> partners;
    for (const Id id : rowsWith(world, "pacts", {"alliance_id", "invitee_id"}, alliance)) {
        const Record& pact = world.get("pacts", id);
        const Id first = whole(pact, "alliance_id");
        partners.push_back(first == alliance ? whole(pact, "invitee_id") : first);
    }
    return partners;
}

std::vector<Id> enemiesOf(World& world, Id alliance) {
    std::vector<Id> enemies;
    for (const Id id : rowsWith(world, "enmities", {"alliance_id"}, alliance))
        enemies.push_back(whole(world.get("enmities", id), "enemy_id"));
    return enemies;
}

extern const Feature pactsFeature{.calls = pactCalls, .dues = pactDues};

}  // namespace korvadia::practice
