#include "practice/Reports.h"

#include <algorithm>
#include <set>

#include "practice/Alliances.h"
#include "practice/Complaints.h"
#include "practice/Feature.h"
#include "practice/rules/Records.h"

namespace korvadia::practice {

namespace {

bool isNewReport(const Record* report) { return text(*report, "status", "new") == "new"; }

// The newest first.
std::vector<const Record*> reportsOf(World& world, Id player) {
    std::vector<const Record*> reports;
    for (const auto& [id, report] : world.table("reports"))
        if (whole(report, "player_id") == player) reports.push_back(&report);
    std::ranges::reverse(reports);
    return reports;
}

json::value listReports(const Visit& visit) {
    constexpr std::size_t pageSize = 25;
    const auto reports = reportsOf(visit.world, visit.playerId());
    json::array page;
    for (auto at = std::size_t(whole(visit.params, "offset")); at < reports.size() && page.size() < pageSize; ++at)
        page.push_back(reportEntry(*reports[at]));
    return {{"elements_total", reports.size()}, {"elements_length", page.size()}, {"reports", page}};
}

Record unreadRecord(World& world, const Record& player) {
    const std::pair<std::string, std::int64_t> counts[] = {
        {"messages", whole(player, "new_messages")},
        {"reports", std::ranges::count_if(reportsOf(world, whole(player, "id")), isNewReport)},
        {"alliance_post", whole(player, "new_posts")}};
    Record record;
    for (const auto& [kind, count] : counts) {
        record["has_new_" + kind] = count > 0;
        record["count_new_" + kind] = count;
    }
    return record;
}

void reportsData(const Visit& visit, Record& data) {
    data["player_report_status"] = unreadRecord(visit.world, visit.player);
    data["publishable_reports"] = json::array{"fight", "espionage", "support"};
}

const Call<Visit> reportCalls[] = {
    {"ApiReports.getList", "status:text=all, folder_id:int=0, offset:int",
     "elements_total:int, elements_length:int, reports[](id:int, type:text, status:text=new|read, subject:text, "
     "timestamp:int, report_class:text, fight_result_dot:text, public_id:text|null)",
     listReports},
};

}  // namespace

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

void nameParty(World& world, Record& raw, const std::string& role, const Record& town) {
    const Record* player = world.find("players", whole(town, "player_id"));
    const std::pair<std::string, const Record*> parts[] = {
        {role, player}, {role + "_town", &town}, {role + "_alliance", player ? allianceOf(world, *player) : nullptr}};
    for (const auto& [key, record] : parts) {
        raw[key + "_name"] = record ? text(*record, "name") : "";
        raw[key + "_id"] = record ? whole(*record, "id") : 0;
        raw[key + "_is_quest"] = false;
    }
}

Record partiesOf(World& world, const Record& attacker, const Record& defender) {
    Record raw{{"recipient_town_is_quest", false}};
    nameParty(world, raw, "attacker", attacker);
    nameParty(world, raw, "defender", defender);
    return raw;
}

std::string subjectOf(const Record& town, std::string_view does, const Record& other) {
    return text(town, "name") + " " + std::string(does) + " " + text(other, "name");
}

void reportToBoth(World& world, const Record& town, const Record& other, Record report) {
    for (const Id player : std::set{whole(town, "player_id"), whole(other, "player_id")}) {
        report["player_id"] = player;
        if (player) sendReport(world, report);
    }
}

Record& sendReport(World& world, Record wishes) {
    const std::string type = text(wishes, "type");
    if (const Shape* shape = rawReportShape(type); shape && wishes.contains("raw_report"))
        world.complaints().check(type + " report", *shape, wishes["raw_report"]);
    wishes["created_at"] = world.now();
    Record& report = world.add("reports", std::move(wishes));
    if (const Record* player = world.find("players", whole(report, "player_id"))) tellUnread(world, *player);
    return report;
}

void tellUnread(World& world, const Record& player) {
    world.changed(whole(player, "id"), "PlayerReportStatus", whole(player, "id"), unreadRecord(world, player));
}

extern const Feature reportFeature{.calls = reportCalls, .initialData = reportsData};

}  // namespace korvadia::practice
