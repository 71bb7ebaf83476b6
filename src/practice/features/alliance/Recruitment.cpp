/*
 * Brings players and alliances together through two tables, one of invitations and one of
 * applications, whose rows link an alliance with a player. A call first settles who is asking and
 * whether the named row is theirs, and throws a Refusal if not. New rows go through
 * beginRecruiting, which stamps them with a time for an answer; when it comes, the dues let
 * settlers accept on their own, while people answer through the calls. Ending a matter erases its
 * row, so code has to read what it needs from the row beforehand.
 */
#include "practice/features/alliance/Recruitment.h"

#include <algorithm>

#include "practice/Player.h"
#include "practice/Settlers.h"
#include "practice/features/alliance/AllianceLog.h"
#include "practice/features/alliance/Own.h"

namespace korvadia::practice {

namespace {

// Scans the table of this kind for a row with both ids and gives nullptr if there is none. An
// invitation doesn't count as an application between the same two, because each kind is looked up
// in its own table.
const Record* betweenBoth(World& world, Recruiting kind, Id alliance, Id player) {
    for (const auto& [id, row] : world.table(tableOf(kind)))
        if (whole(row, "alliance_id") == alliance && whole(row, "player_id") == player) return &row;
    return nullptr;
}

// The same columns get different keys by kind: in an invitation the plain "name" is the
// alliance's, in an application that is "alliance_name". A player or alliance that can't be found
// gives an empty name instead of a failure, so one leftover row doesn't spoil a whole list.
Record recruitingRecord(World& world, Recruiting kind, const Record& row) {
    const Record *player = world.find("players", whole(row, "player_id")),
                 *alliance = world.find("alliances", whole(row, "alliance_id"));
    const bool isInvitation = kind == Recruiting::Invitation;
    return {{"id", whole(row, "id")},
            {"updated_at", whole(row, "updated_at")},
            {isInvitation ? "invitee_id" : "player_id", whole(row, "player_id")},
            {isInvitation ? "invitee_name" : "player_name", player ? text(*player, "name") : ""},
            {"alliance_id", whole(row, "alliance_id")},
            {isInvitation ? "name" : "alliance_name", alliance ? text(*alliance, "name") : ""}};
}

// The invitations or applications of an alliance or of a player, the newest first.
json::array listed(World& world, Recruiting kind, std::string_view key, Id value) {
    std::vector<const Record*> rows;
    for (const Id id : rowsWith(world, tableOf(kind), {key}, value)) rows.push_back(world.find(tableOf(kind), id));
    // Sorting pointers leaves the table untouched, and the stable sort keeps rows with equal times
    // in the order in which rowsWith gave them.
    std::ranges::stable_sort(rows, std::greater(), [](const Record* row) { return whole(*row, "updated_at"); });
    json::array all;
    for (const Record* row : rows) all.push_back(recruitingRecord(world, kind, *row));
    return all;
}

// The calls on the alliance's side get their alliance id from here, so the right to recruit is
// checked before they read or change a row.
Record& recruitingAlliance(const Visit& visit) {
    Record& alliance = ownAlliance(visit);
    if (!mayRecruit(visit.player)) throw Refusal("You may not recruit players for your alliance.");
    return alliance;
}

// The row that the call names; refuses if it doesn't belong to the caller.
const Record& called(const Visit& visit, Recruiting kind, std::string_view param, std::string_view key, Id value) {
    // The id comes from the client, so the row's own column is compared with the caller's id:
    // "alliance_id" on the alliance's side, "player_id" on the player's. A missing row and
    // somebody else's row get the same refusal. The reference points into the table and must not
    // be used after endRecruiting.
    const Record* row = visit.world.find(tableOf(kind), whole(visit.params, param));
    if (row && whole(*row, key) == value) return *row;
    throw Refusal(kind == Recruiting::Invitation ? "This invitation no longer exists."
                                                 : "This application no longer exists.");
}

// The alliance's side

json::value recruitsOfAlliance(const Visit& visit) {
    const Id alliance = whole(recruitingAlliance(visit), "id");
    return {{"invitations", listed(visit.world, Recruiting::Invitation, "alliance_id", alliance)},
            {"applications", listed(visit.world, Recruiting::Application, "alliance_id", alliance)}};
}

json::value invite(const Visit& visit) {
    World& world = visit.world;
    const Id alliance = whole(recruitingAlliance(visit), "id");
    Record* player = playerNamed(world, text(visit.params, "name"));
    if (!player) throw Refusal("There is no player of this name.");
    const Id id = whole(*player, "id");
    // Membership in another alliance is no obstacle at this point; for settlers, canEnter looks at
    // it when they answer.
    if (whole(*player, "alliance_id") == alliance) throw Refusal("This player is a member already.");
    if (betweenBoth(world, Recruiting::Invitation, alliance, id)) throw Refusal("This player is invited already.");
    if (wants(*player, "notification_block_invitation")) throw Refusal("This player does not want to be invited.");
    // Comes after the last check, so that a refused invitation leaves neither a log entry nor a
    // row.
    logEvent(world, alliance, "invite", visit.playerId(), id);
    const Record& row = beginRecruiting(world, Recruiting::Invitation, {{"alliance_id", alliance}, {"player_id", id}});
    return {{"invitation", recruitingRecord(world, Recruiting::Invitation, row)}};
}

json::value withdrawInvitation(const Visit& visit) {
    const Id alliance = whole(recruitingAlliance(visit), "id");
    const Record& row = called(visit, Recruiting::Invitation, "id", "alliance_id", alliance);
    // Logged first because row refers into the table, and endRecruiting destroys what it refers
    // to.
    logEvent(visit.world, alliance, "invite_cancel", visit.playerId(), whole(row, "player_id"));
    endRecruiting(visit.world, Recruiting::Invitation, whole(row, "id"));
    return nullptr;
}

json::value acceptApplication(const Visit& visit) {
    const Id alliance = whole(recruitingAlliance(visit), "id");
    const Record& row = called(visit, Recruiting::Application, "application_id", "alliance_id", alliance);
    // An application can outlast its player, so the applicant is looked up before admit needs the
    // record.
    Record* applicant = visit.world.find("players", whole(row, "player_id"));
    if (!applicant) throw Refusal("This player has left the world.");
    admit(visit.world, *applicant, alliance);
    return nullptr;
}

json::value rejectApplication(const Visit& visit) {
    const Id alliance = whole(recruitingAlliance(visit), "id");
    const Record& row = called(visit, Recruiting::Application, "application_id", "alliance_id", alliance);
    endRecruiting(visit.world, Recruiting::Application, whole(row, "id"));
    return nullptr;
}

// The player's side

json::value recruitsOfPlayer(const Visit& visit) {
    return {{"invitations", listed(visit.world, Recruiting::Invitation, "player_id", visit.playerId())},
            {"applications", listed(visit.world, Recruiting::Application, "player_id", visit.playerId())}};
}

json::value acceptInvitation(const Visit& visit) {
    const Record& row = called(visit, Recruiting::Invitation, "id", "player_id", visit.playerId());
    admit(visit.world, visit.player, whole(row, "alliance_id"));
    return nullptr;
}

json::value rejectInvitation(const Visit& visit) {
    const Record& row = called(visit, Recruiting::Invitation, "id", "player_id", visit.playerId());
    // The event is filed under the inviting alliance, although the caller is the player, and its
    // id must be read before the row is erased.
    logEvent(visit.world, whole(row, "alliance_id"), "invite_reject", visit.playerId());
    endRecruiting(visit.world, Recruiting::Invitation, whole(row, "id"));
    return nullptr;
}

json::value apply(const Visit& visit) {
    World& world = visit.world;
    const Id id = whole(allianceToEnter(visit, true), "id");
    // This check looks at one alliance and doesn't count applications to others.
    if (betweenBoth(world, Recruiting::Application, id, visit.playerId()))
        throw Refusal("You have applied to this alliance already.");
    beginRecruiting(world, Recruiting::Application,
                    {{"alliance_id", id}, {"player_id", visit.playerId()}, {"message", text(visit.params, "message")}});
    return nullptr;
}

json::value withdrawApplication(const Visit& visit) {
    const Record& row = called(visit, Recruiting::Application, "application_id", "player_id", visit.playerId());
    endRecruiting(visit.world, Recruiting::Application, whole(row, "id"));
    return nullptr;
}

// The settlers' side

bool canEnter(World& world, const Record& player, Id alliance) {
    // Asked at the time of the answer, since the player may have joined an alliance, or the last
    // place may have gone, after the row was made. One free place is enough: with memberLimit - 1
    // members the answer is still yes.
    return !allianceOf(world, player) && membersOf(world, alliance).size() < memberLimit;
}

void answerInvitation(World& world, Id id) {
    Record& invitation = world.get(tableOf(Recruiting::Invitation), id);
    // The time is removed before any decision, so a row that stays carries no answer time any
    // more. It stays when the invitee is no settler or can't enter, and then waits for a call.
    invitation.erase("answer_at");
    const Id alliance = whole(invitation, "alliance_id");
    Record& invitee = world.get("players", whole(invitation, "player_id"));
    if (!isSettler(invitee) || !canEnter(world, invitee, alliance)) return;
    // The alliance id was copied out above, so nothing from here on reads the invitation again.
    admit(world, invitee, alliance);
    for (const Id member : membersOf(world, alliance))
        if (mayRecruit(world.get("players", member)))
            tellAnswer(world, member, "* joins your alliance!", "player", invitee);
}

void answerApplication(World& world, Id id) {
    Record& application = world.get(tableOf(Recruiting::Application), id);
    application.erase("answer_at");
    const Id alliance = whole(application, "alliance_id"), player = whole(application, "player_id");
    Record& applicant = world.get("players", player);
    // Without a leading settler the application stays, for a member who may recruit to decide
    // through acceptApplication or rejectApplication. With one, the answer is yes or silence: a
    // full alliance sends no rejection.
    if (!leadingSettler(world, alliance) || !canEnter(world, applicant, alliance)) return;
    admit(world, applicant, alliance);
    tellAnswer(world, player, "The alliance * accepts your application!", "ally", world.get("alliances", alliance));
}

// Pairs each table with the function that reads a row's answer time and the one that gives the
// answer. The latter gets just the row's id and looks the row up itself.
const Due recruitmentDues[] = {{tableOf(Recruiting::Invitation), answerOf, answerInvitation},
                               {tableOf(Recruiting::Application), answerOf, answerApplication}};

// The field names have to agree with those that recruitingRecord builds for each kind. Both list
// calls share this description.
constexpr const char* recruitsAnswer =
    "invitations[](id:int, updated_at:int, invitee_id:int, invitee_name:text, alliance_id:int, name:text), "
    "applications[](id:int, updated_at:int, player_id:int, player_name:text, alliance_id:int, alliance_name:text)";

// An empty answer description goes with a function that returns nullptr. The id parameter must
// have the name that the function passes to called: "id" for invitations, "application_id" for
// applications.
const Call<Visit> recruitmentCalls[] = {
    {"ApiAlliance.getAllianceInvitations", "", recruitsAnswer, recruitsOfAlliance, {.version = 2}},
    {"ApiAlliance.getInvitations", "", recruitsAnswer, recruitsOfPlayer, {.version = 2}},
    {"ApiAlliance.invitePlayer",
     "name:text",
     "invitation(id:int, updated_at:int, invitee_id:int, invitee_name:text, alliance_id:int, name:text)",
     invite,
     {.version = 2, .confirmation = "Your invitation has been sent."}},
    {"ApiAlliance.cancelPlayerInvitation",
     "id:int",
     "",
     withdrawInvitation,
     {.confirmation = "You have withdrawn the invitation."}},
    {"ApiAlliance.acceptPlayerInvitation",
     "id:int",
     "",
     acceptInvitation,
     {.confirmation = "You have joined the alliance."}},
    {"ApiAlliance.rejectPlayerInvitation",
     "id:int",
     "",
     rejectInvitation,
     {.confirmation = "You have declined the invitation."}},
    {"ApiAllianceApplication.accept",
     "application_id:int",
     "",
     acceptApplication,
     {.confirmation = "You have accepted the application."}},
    {"ApiAllianceApplication.reject",
     "application_id:int",
     "",
     rejectApplication,
     {.confirmation = "You have declined the application."}},
    {"ApiAllianceApplication.withdraw",
     "application_id:int",
     "",
     withdrawApplication,
     {.confirmation = "You have withdrawn your application."}},
    {"ApiAllianceFinder.sendApplication",
     "alliance_id:int, message:text",
     "",
     apply,
     {.confirmation = "Your application has been sent."}},
};

}  // namespace

// Whatever isn't an Invitation falls to the applications, so a third kind would need a branch of
// its own.
const char* tableOf(Recruiting kind) {
    return kind == Recruiting::Invitation ? "alliance_invitations" : "alliance_applications";
}

Record& beginRecruiting(World& world, Recruiting kind, Record row) {
    // Both times are set here, so values that a caller put under these keys are overwritten. The
    // answer time is given whether or not a settler is involved; the answer functions sort that
    // out when it comes.
    row["updated_at"] = world.now();
    row["answer_at"] = answerTime(world);
    // The letters are written from the stored row, and the same row is returned, from which invite
    // builds its reply.
    Record& begun = world.add(tableOf(kind), std::move(row));
    tellOfRecruiting(world, kind, begun);
    return begun;
}

// Erases the row and does nothing else: log entries and letters are up to the callers.
void endRecruiting(World& world, Recruiting kind, Id id) { world.table(tableOf(kind)).erase(id); }

// The extern is needed because a const at namespace scope is otherwise visible in its own source
// file only.
extern const Feature recruitmentFeature{.calls = recruitmentCalls, .dues = recruitmentDues};

}  // namespace korvadia::practice
