// Published reports, which others may read without the parts that the owner hides.

#include <algorithm>

#include "practice/features/reports/Inbox.h"

namespace korvadia::practice {

namespace {

// The parts of a raw report that an option hides. Hidden units become an empty object.
struct HiddenPart {
    // A row applies if the report has this type and its owner has set this option, so one option
    // may have rows for several types.
    std::string_view type, option;
    // A key in others is removed altogether, while one in units stays.
    std::vector<std::string_view> units, others = {};
};

const HiddenPart hiddenParts[] = {{"fight", "hide_att_units", {"attacker_units_before_fight", "attacker_hero_levels"}},
                                  {"fight", "hide_def_units", {"defender_units_before_fight", "defender_hero_levels"}},
                                  {"fight", "hide_resources", {}, {"booty", "favor_looted", "attacker_max_load"}},
                                  {"fight_for_supporters", "hide_def_units", {"units_before_fight"}, {"casualties"}},
                                  {"espionage", "hide_def_units", {"units"}},
                                  {"espionage", "hide_buildings", {}, {"buildings"}},
                                  {"espionage", "hide_resources", {}, {"resources"}},
                                  {"espionage", "hide_payed_iron", {}, {"payed_iron", "payed_iron_bonus"}},
                                  {"espionage", "hide_god", {}, {"defender_town_god_id"}},
                                  {"power_casted", "hide_def_units", {"espied_units", "new_units", "units_diff"}}};

// Works on the copy that a reader gets. A missing units key isn't added, so the reader sees no
// part that the report lacks.
void hide(const HiddenPart& hidden, Record& raw) {
    for (const std::string_view key : hidden.units)
        if (raw.contains(key)) raw[key] = Record();
    for (const std::string_view key : hidden.others) raw.erase(key);
    // Fights also keep units inside result. The option picks one side: hide_att_units empties
    // att_units and leaves def_units.
    if (hidden.type != "fight" || hidden.units.empty()) return;
    const char* rounds = hidden.option == "hide_att_units" ? "att_units" : "def_units";
    if (Record& result = part(raw, "result"); result.contains(rounds)) result[rounds] = Record();
}

json::value listPublished(const Visit& visit) {
    std::vector<Record*> reports = reportsOf(visit.world, visit.playerId());
    // Having the key is what makes a report published, so unpublish erases it rather than emptying
    // it.
    std::erase_if(reports, [](const Record* report) { return !report->contains("public_id"); });
    return pageOf(visit, reports);
}

json::value readPublished(const Visit& visit) {
    const std::string wanted = text(visit.params, "public_id");
    // Goes through the reports of all players, since a reader needn't own the report and the table
    // isn't keyed by public ids.
    for (auto& [id, report] : visit.world.table("reports")) {
        if (!report.contains("public_id") || text(report, "public_id") != wanted) continue;
        // The detail holds a copy of the raw report, so hiding leaves the owner's report whole.
        Record detail = detailOf(visit, report);
        Record& options = part(report, "hidden");
        for (const HiddenPart& hidden : hiddenParts)
            if (hidden.type == text(report, "type") && flag(options, hidden.option))
                hide(hidden, part(detail, "raw_report"));
        Record& told = part(detail, "publishing_options");
        // Runs over the rows of every type, so that the answer has all six options. An option in
        // several rows gets the same value again.
        for (const HiddenPart& hidden : hiddenParts) told[hidden.option] = flag(options, hidden.option);
        // False even for a publishable type, unlike in readReport.
        detail["is_publishable"] = false;
        return detail;
    }
    throw Refusal("This report is not published.");
}

json::value publish(const Visit& visit) {
    Record& report = ownReport(visit);
    if (!isPublishable(report)) throw Refusal("This report cannot be published.");
    // Publishing again keeps the public id, so it goes on working, while the options are replaced.
    if (!report.contains("public_id")) report["public_id"] = "r" + std::to_string(visit.world.newId());
    report["hidden"] = visit.params.at("params");
    return nullptr;
}

// With the id gone, readPublished refuses the old one, and publishing again makes a new one.
json::value unpublish(const Visit& visit) {
    Record& report = ownReport(visit);
    for (const char* key : {"public_id", "hidden"}) report.erase(key);
    return nullptr;
}

const std::string publishedAnswer =
    std::string(reportHead) +
    "publishing_options(hide_att_units:bool, hide_def_units:bool, hide_resources:bool, hide_payed_iron:bool, "
    "hide_buildings:bool, hide_god:bool)";

const Call<Visit> publishingCalls[] = {
    {"ApiReports.getPublic", "offset:int", reportPage, listPublished},
    {"ApiReports.getPublished", "public_id:text", publishedAnswer.c_str(), readPublished, {.get = true}},
    {"ApiReports.publishReport",
     "report_id:int, params(hide_def_units:bool, hide_payed_iron?:bool, hide_buildings?:bool, hide_resources?:bool, "
     "hide_god?:bool, hide_att_units?:bool)",
     "",
     publish,
     {.version = 2}},
    {"ApiReports.unpublishReport", "report_id:int", "", unpublish},
};

}  // namespace

bool isPublishable(const Record& report) { return std::ranges::count(publishableReports, text(report, "type")) > 0; }

extern const Feature publishingFeature{.calls = publishingCalls};

}  // namespace korvadia::practice
