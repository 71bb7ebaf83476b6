/*
 * Stores reports, sends them to players and answers the calls that list, read, mark and delete
 * them. rawReport and nameParties write the names and ids of both sides into a raw report, and
 * reportToBoth and sendReport store the whole. Lists go through reportsOf and pageOf, a single
 * report through ownReport and detailOf. The unread counts are computed from what is stored, so a
 * change to a report must come before its tellUnread.
 */
#include "practice/features/reports/Reports.h"

#include <algorithm>
#include <set>

#include "practice/Kind.h"
#include "practice/Player.h"
#include "practice/features/alliance/Alliances.h"
#include "practice/features/forum/Forum.h"
#include "practice/features/mail/Mail.h"
#include "practice/features/reports/Inbox.h"
#include "practice/features/war/Troops.h"
#include "practice/rules/Records.h"
#include "practice/servers/Complaints.h"

namespace korvadia::practice {

namespace {

// A report without a status counts as new, as in reportEntry.
bool isNewReport(const Record* report) { return text(*report, "status", "new") == "new"; }

const Shape* shapeOf(World& world, const Record& report) {
    return rawReportShape(text(report, "type"), has(world, "world_wonder_new_endgame"));
}

void checkRaw(World& world, const Record& report, const Record& raw) {
    if (const Shape* shape = shapeOf(world, report))
        world.complaints().check(text(report, "type") + " report", *shape, raw);
}

json::value listReports(const Visit& visit) { return pageOf(visit, reportsOf(visit.world, visit.playerId())); }

json::value readReport(const Visit& visit) {
    Record& report = ownReport(visit);
    // Reading a report again changes no count, so nothing is sent then.
    if (isNewReport(&report)) {
        report["status"] = "read";
        tellUnread(visit.world, visit.player);
    }
    Record detail = detailOf(visit, report);
    detail["is_publishable"] = isPublishable(report);
    detail["public_report_id"] = text(report, "public_id");
    return detail;
}

// The reports that the call names. Leaves out those that are gone already, and refuses the call if one belongs to
// somebody else.
std::vector<Record*> namedReports(const Visit& visit) {
    // The whole list is checked before the callers change anything: with ids 5 and 9, of which 9
    // belongs to another player, 5 stays as it is.
    std::vector<Record*> reports;
    for (const json::value& id : visit.params.at("report_ids").as_array()) {
        Record* report = visit.world.find("reports", id.as_int64());
        if (report && whole(*report, "player_id") != visit.playerId()) throw Refusal("This report does not exist.");
        // A repeated id must not give a second pointer, as deleteReports would use it after the
        // report is erased.
        if (report && !std::ranges::count(reports, report)) reports.push_back(report);
    }
    return reports;
}

json::value markAsRead(const Visit& visit) {
    for (Record* report : namedReports(visit)) (*report)["status"] = "read";
    tellUnread(visit.world, visit.player);
    return nullptr;
}

// Deletes reports. The player's map then shows no more smoke over the towns of these attacks.
json::value deleteReports(const Visit& visit) {
    for (const Record* report : namedReports(visit)) {
        // The id is taken while the record still exists; the erase below ends the pointer.
        const Id id = whole(*report, "id");
        // The attack itself stays, marked with the player from whom it is hidden.
        for (auto& [key, attack] : visit.world.table("recent_attacks"))
            if (whole(attack, "report_id") == id) attack["hidden_from"] = visit.playerId();
        visit.world.table("reports").erase(id);
    }
    tellUnread(visit.world, visit.player);
    return nullptr;
}

// The kinds become parts of the keys: 3 unread reports give has_new_reports true and
// count_new_reports 3.
Record unreadRecord(World& world, const Record& player) {
    const std::pair<std::string, std::int64_t> counts[] = {
        {"messages", newMails(world, whole(player, "id"))},
        {"reports", std::ranges::count_if(reportsOf(world, whole(player, "id")), isNewReport)},
        {"alliance_post", newPosts(world, player)}};
    Record record;
    for (const auto& [kind, count] : counts) {
        record["has_new_" + kind] = count > 0;
        record["count_new_" + kind] = count;
    }
    return record;
}

void reportsData(const Visit& visit, Record& data) {
    data["player_report_status"] = unreadRecord(visit.world, visit.player);
    data["publishable_reports"] = json::array(std::begin(publishableReports), std::end(publishableReports));
}

// The keys for a player with town and alliance in a raw report.
struct Party {
    // A null name leaves that part out, as with the player and alliance of a new town.
    const char *player, *town, *alliance;
};

struct Parties {
    // A null type fits any report, so that row must stand last.
    const char* type;
    Party home, goal;
};

constexpr Party attackers{"attacker", "attacker_town", "attacker_alliance"},
    supporters{"sender", "sender_town", "sender_alliance"},
    supported{"recipient", "defender_town", "defender_alliance"};
constexpr Parties allParties[] = {
    {"support", supporters, supported},
    {"support_failed", supporters, supported},
    {"power_casted", {"caster", "caster_town", "caster_alliance"}, {"target_player", "target_town", "target_alliance"}},
    {"colonization", attackers, {nullptr, "new_town", nullptr}},
    {nullptr, attackers, {"defender", "defender_town", "defender_alliance"}}};

void nameParty(World& world, Record& raw, const Party& party, const Record& town) {
    const Record* player = world.find("players", whole(town, "player_id"));
    const Record* alliance = allianceOf(world, player ? *player : town);  // a temple has an alliance without a player
    const std::pair<const char*, const Record*> parts[] = {
        {party.player, player}, {party.town, &town}, {party.alliance, alliance}};
    for (const auto& [name, record] : parts) {
        if (!name) continue;
        const std::string key = name;
        // emplace keeps a key that the raw report has already, so values given by the caller win.
        // For attacker_town the keys are attacker_town_name, attacker_town_id and
        // attacker_town_is_quest, with an empty name and 0 if the record is missing.
        raw.emplace(key + "_name", record ? text(*record, "name") : "");
        raw.emplace(key + "_id", record ? whole(*record, "id") : 0);
        raw.emplace(key + "_is_quest", false);
    }
}

constexpr const char* reportIds = "report_ids[]:int";
const std::string detailAnswer = std::string(reportHead) + "public_report_id:text";

const Call<Visit> reportCalls[] = {
    {"ApiReports.getList", "status:text=all, folder_id:int=0, offset:int", reportPage, listReports},
    {"ApiReports.get",
     "report_id:int, option_report_as_array:bool=true",
     detailAnswer.c_str(),
     readReport,
     {.version = 3}},
    {"ApiReports.markManyAsRead", reportIds, "", markAsRead},
    {"ApiReports.deleteMany", reportIds, "", deleteReports},
};

}  // namespace

std::vector<Record*> reportsOf(World& world, Id player) {
    std::vector<Record*> reports;
    for (auto& [id, report] : world.table("reports"))
        if (whole(report, "player_id") == player) reports.push_back(&report);
    // Takes the table to run from the oldest report to the newest.
    std::ranges::reverse(reports);
    return reports;
}

json::value pageOf(const Visit& visit, const std::vector<Record*>& reports) {
    constexpr std::size_t pageSize = 25;
    json::array page;
    // With 60 reports, offset 50 gives the last 10. Past the end the page is empty.
    for (auto at = std::size_t(whole(visit.params, "offset")); at < reports.size() && page.size() < pageSize; ++at) {
        Record entry = reportEntry(*reports[at]);
        // The owner's list shows the hiding options for published reports, under the names that
        // publish stored.
        if (!entry["public_id"].is_null())
            for (const auto& [option, isHidden] : part(*reports[at], "hidden")) entry[option] = isHidden;
        page.push_back(std::move(entry));
    }
    return {{"elements_total", reports.size()}, {"elements_length", page.size()}, {"reports", page}};
}

Record& ownReport(const Visit& visit) {
    Record* report = visit.world.find("reports", whole(visit.params, "report_id"));
    // A foreign report and a missing one get the same refusal, so the caller can't tell them
    // apart.
    if (!report || whole(*report, "player_id") != visit.playerId()) throw Refusal("This report does not exist.");
    return *report;
}

Record detailOf(const Visit& visit, Record& report) {
    Record head = reportEntry(report);
    for (const char* key : {"id", "status", "public_id"}) head.erase(key);
    head["player_id"] = report["player_id"];
    // A copy, since the translation below must not reach the stored report. The check comes first,
    // on the text as stored.
    json::value raw = part(report, "raw_report");
    checkRaw(visit.world, report, raw.get_object());
    if (const Shape* shape = shapeOf(visit.world, report); shape && visit.realm.speaksGerman(visit.world.id()))
        putIntoGerman(*shape, raw, visit.world.complaints());
    return {{"report", std::move(head)}, {"raw_report", std::move(raw)}};
}

// The public id is null if unpublished; pageOf relies on that, and detailOf drops the keys that
// its head doesn't declare.
Record reportEntry(const Record& report) {
    return {{"id", whole(report, "id")},
            {"type", text(report, "type")},
            {"report_class", text(report, "type")},
            {"status", text(report, "status", "new")},
            {"subject", text(report, "subject")},
            {"timestamp", whole(report, "created_at")},
            {"fight_result_dot", text(report, "fight_result_dot")},
            {"public_id", report.contains("public_id") ? report.at("public_id") : json::value()}};
}

Record rawReport(World& world, std::string_view type, const Record& town, const Record& other, Record raw) {
    // The last row fits any type, so the search finds one and the result can be dereferenced.
    const Parties& parties =
        *std::ranges::find_if(allParties, [&](const Parties& row) { return !row.type || row.type == type; });
    nameParty(world, raw, parties.home, town);
    nameParty(world, raw, parties.goal, other);
    if (raw.contains("defender_town_id")) raw["recipient_town_is_quest"] = false;
    return raw;
}

void nameParties(World& world, Record& report) {
    const Record *town = world.find("towns", whole(report, "from_town_id")),
                 *other = townOrTemple(world, whole(report, "to_town_id"));
    // Without the town of origin the raw report stays as it is. A missing goal is replaced by an
    // empty record instead.
    if (!town) return;
    Record& raw = part(report, "raw_report");
    raw = rawReport(world, text(report, "type"), *town, other ? *other : Record(), std::move(raw));
}

std::string subjectOf(const Record& town, std::string_view does, const Record& other) {
    return text(town, "name") + " " + std::string(does) + " " + text(other, "name");
}

void reportToBoth(World& world, const Record& town, const Record& other, Record report, std::string_view choice) {
    Record* const first = world.find("players", whole(town, "player_id"));
    // The choice concerns the first town's player alone: if it is switched off, another player on
    // the other side still gets the report. An empty choice can't be switched off.
    const bool isOff = first && !choice.empty() && !wants(*first, choice);
    // The set gives one report if both towns have the same player. Towns without a player have id
    // 0 and get none.
    for (const Id player : std::set{whole(town, "player_id"), whole(other, "player_id")}) {
        report["player_id"] = player;
        if (player && !(isOff && player == whole(*first, "id"))) sendReport(world, report);
    }
}

Record& sendReport(World& world, Record wishes) {
    // Must come before the move below, which takes the contents of wishes.
    if (wishes.contains("raw_report")) checkRaw(world, wishes, part(wishes, "raw_report"));
    wishes["created_at"] = world.now();
    Record& report = world.add("reports", std::move(wishes));
    // Comes after the report is stored, so that the new one is in the count.
    if (const Record* player = world.find("players", whole(report, "player_id"))) tellUnread(world, *player);
    return report;
}

void tellUnread(World& world, const Record& player) {
    world.changed(whole(player, "id"), "PlayerReportStatus", whole(player, "id"), unreadRecord(world, player));
}

extern const Feature reportFeature{.calls = reportCalls, .initialData = reportsData};

}  // namespace korvadia::practice
