/*
 * Checks how raw report data becomes what the reader sees. A test asks ReportModel for a report,
 * answers the request with JSON, and compares the links, figures, armies and text of the finished
 * detail. Ids in the answer are looked up in the data given to enter. The last tests cover what is
 * sent to publish a report, which report an answer belongs to, and how a page of the list skips
 * entries it can't show.
 */
#include "models/reports/PublishReportData.h"
#include "models/reports/ReportDetailVO.h"
#include "models/reports/ReportModel.h"
#include "support/ToldWorld.h"

namespace korvadia {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class ReportsToRead : public ToldWorld {
protected:
    // A piece of an object without its braces, to be joined with more fields. Id 7 is the reader's
    // own, so he is the attacker here.
    static constexpr const char* PARTIES = R"("attacker_name": "Ni<b>kos", "attacker_id": 7,
        "attacker_town_name": "First Town", "attacker_town_id": 20, "attacker_alliance_name": "",
        "defender_name": "Thaleia", "defender_id": 8, "defender_town_name": "Reed Harbor", "defender_town_id": 23,
        "defender_alliance_name": "Bronze Shield", "defender_alliance_id": 50)";

    ReportsToRead() {
        enter(R"({"feature_flags": {}, "player": {"id": 7, "alliance_id": 3}, "publishable_reports": ["fight"],
            "data_units": {"sword": {"id": "sword"}, "archer": {"id": "archer"}}, "ground_units_map": ["sword", "archer"],
            "data_buildings": {"wall": {"name": "City wall"}}, "data_gods": {"zeus": {"id": "zeus", "name": "Zeus"}},
            "available_gods": ["zeus"]})");
    }

    // Reads a report of the player.
    const ReportDetailVO& read(const std::string& type, const std::string& raw) {
        // A new report each time, so a reference returned earlier must not be used after the next
        // read.
        report = make<ReportData>();
        return readAgain(type, raw);
    }
    // The request goes out first and answer then fills detailVO. The last text is pasted in after
    // raw_report, so it has to begin with a comma. Keeping the same report lets a test change its
    // flags between two readings.
    const ReportDetailVO& readAgain(const std::string& type, const std::string& raw, const std::string& more = "") {
        get<ReportModel>().updateReportDetailData(report);
        answer(R"({"report": {"type": ")" + type +
               R"(", "player_id": 8, "subject": "Some <subject>"}, "raw_report": {)" + raw + "}" + more + "}");
        return *report->detailVO;
    }

    static std::vector<std::string> summaryOf(const std::vector<Ref<AUnitVo>>& units) {
        std::vector<std::string> all;
        for (const auto& unit : units) all.push_back(unit->id + " " + std::to_string(unit->total) + unit->casualties);
        return all;
    }
    static std::vector<std::string> namesOf(const ReportDetailVO::Links& links) {
        std::vector<std::string> all;
        for (const auto& link : links)
            all.push_back(link->valueText.get_source() + (link->isEnabled ? "" : " (no link)"));
        return all;
    }

    Ref<ReportData> report;
};

TEST_F(ReportsToRead, AFightTellsWhoFoughtAndWhatCameOfIt) {
    // The rounds in att_units are ordered by number, not as text, so 10 is the last one. Of 40
    // swords 12 are left and 28 are lost; taking round 3 as the last would give 20. Archers don't
    // appear in round 10, so all 5 are lost. The ghosts become an army of their own.
    const auto& fight = read("fight", std::string(PARTIES) + R"(,
        "attacker_units_before_fight": {"sword": 40, "archer": 5, "ghosts": {"sword": 9}},
        "defender_units_before_fight": {"sword": "?"}, "killpoints": [], "attacker_max_load": 400,
        "booty": {"wood": 100, "stone": 100, "iron": 100},
        "result": {"att_units": {"2": {"sword": 30, "ghosts": {}}, "10": {"sword": 12}, "3": {"sword": 20}},
            "def_units": {"1": {"sword": 0}}, "morale": 0.853, "luck": -7.5, "wall_old": 10, "wall_new": 10,
            "conquest_finished_at": 0, "casted_power_on_command": false,
            "building_damage": {"building": "wall", "level_old": 5, "level_new": 3}})");
    EXPECT_EQ(fight.title, "Troop report");
    EXPECT_THAT(namesOf(fight.srcVOList), ElementsAre("Ni&lt;b&gt;kos", "First Town"));
    EXPECT_THAT(namesOf(fight.targetVOList), ElementsAre("Thaleia", "Reed Harbor", "Bronze Shield"));
    EXPECT_THAT(fight.figures,
                ElementsAre("Morale: 85%", "Luck: -7.5%", "City wall: 10 (-0)", "Damaged building: City wall (5 → 3)"));
    ASSERT_EQ(fight.armies.size(), 3u);
    EXPECT_THAT(summaryOf(fight.armies[0].units), ElementsAre("sword 40-28", "archer 5-5"));
    EXPECT_EQ(fight.armies[1].title, "Ares Army");
    // A question mark instead of a count gives units with no id and a total of -1.
    EXPECT_THAT(summaryOf(fight.armies[2].units), ElementsAre(" -1-?", " -1-?"));
    EXPECT_EQ(fight.resourcesTitle, "Booty (300 of 400)");
    EXPECT_TRUE(fight.text.empty() && fight.powers.empty());
}

TEST_F(ReportsToRead, WhatARecordLacksIsLeftOut) {
    // No units are given for after the fight, so no casualties are shown. The wall joins the
    // defender's army as an entry without an id: it had 3 levels and lost 1.
    const auto& raid = read("farm_town_attack", R"("attacker_name": "Nikos", "defender_name": "Nobody",
        "defender_town_name": "Klendas", "attacker_units_before_fight": {"sword": 4},
        "defender_units_before_fight": {"archer": 2}, "result": {"wall_old": 3, "wall_new": 2})");
    ASSERT_EQ(raid.armies.size(), 2u);
    EXPECT_THAT(summaryOf(raid.armies[0].units), ElementsAre("sword 4"));
    EXPECT_EQ(raid.armies[1].title, "The units of Klendas");
    EXPECT_THAT(summaryOf(raid.armies[1].units), ElementsAre("archer 2", " 3-1"));

    const auto& helped = read("fight_for_supporters", R"("defender_name": "Thaleia", "defender_town_name": "Pylos")");
    // A town without an id is named but has no link, and the defender's name, also without an id,
    // is left out.
    EXPECT_THAT(namesOf(helped.targetVOList), ElementsAre("Pylos (no link)"));
    EXPECT_EQ(read("bloodlust_executed", "").iconTextureId, "bloodlust");

    const auto& caught = read("espionage", R"("payed_iron": 900)");
    EXPECT_TRUE(caught.armies.empty() && !caught.resourcesVO);
}

TEST_F(ReportsToRead, EachSaysWhatFitsItsReader) {
    // Each row is a type, its raw fields and a part of the expected text. A known god is shown by
    // name, Zeus, an unknown one by its id, pan. A colonization without failed and duration counts
    // as failed. For the canceled trade, iron 0 is left out and the quotes around Troy are
    // dropped. The answer to a bug report keeps its markup, while a subject, which stands in when
    // there is no other text, is escaped.
    const struct {
        const char *type, *raw, *text;
    } reports[] = {
        {"fight", R"("attacker_id": "7", "no_conquest_blessed_town": true, "conquest_denied_reason": "No",
            "result": {"conquest_finished_at": 1700000000})",
         "A conquest cannot be started in a blessed city."},
        {"fight", R"("attacker_id": 8, "conquest_denied_reason": "No", "result": {"conquest_finished_at": 1700000000})",
         "The conquest has begun! End of siege: Today at "},
        {"conquered_town", R"("attacker_id": 7, "defender_id": 0, "defender_name": "x", "defender_town_id": 23,
            "defender_town_name": "Reed & Harbor")",
         "view.citydetail,23\"><font color='#6b431a'>Reed &amp; Harbor</font></a> ended in success."},
        {"conquered_town", R"("is_temple": true, "attacker_alliance_id": 3, "defender_id": 8, "defender_name": "x")",
         "was successful. The temple was conquered."},
        {"terminated_revolt", R"("is_temple": true, "size": "small", "god": "zeus")", "The small temple of Zeus was"},
        {"terminated_revolt", R"("is_temple": true, "size": "tiny", "god": "pan")", "The tiny temple of pan was"},
        {"colonization", R"("type": "arrived", "failed": false, "duration": 3600)", "be patient for 1 hour until"},
        {"colonization", R"("type": "arrived")", "Founding a city has failed."},
        {"support_failed", R"("sender_id": 9, "recipient_id": 7)", "The troops from "},
        {"alliance_wonder_damaged", R"("wonder_name": "Colossus", "wonder_expansion_stage": 3)", "set back to 3."},
        {"buy_gold", R"("gold": 500)", "You were just credited 500 gold."},
        {"gold_trade_offer_canceled", R"("gold_credited": 5, "resource_data": {"\"Troy\"": {"stone": 4, "iron": 0}})",
         "\n\n<b>Troy:</b>\nStone returned: 4"},
        {"support_ticket", R"("link": "https://example/?ticket_id=815")", "support_tool,815"},
        {"bug_report_response", R"("answer_text": "<b>Thanks</b>")", "<b>Thanks</b>"},
        {"power_casted", R"("power_id": "unheard", "building_name": "nothing")", "Some &lt;subject&gt;"},
        {"reservation_expired", "", "Some &lt;subject&gt;"},
        {"trade", "", "Some &lt;subject&gt;"}};
    for (const auto& [type, raw, text] : reports)
        EXPECT_THAT(read(type, raw).text.get_source(), HasSubstr(text)) << type;
}

TEST_F(ReportsToRead, OthersSeeOnlyWhatIsPublished) {
    const std::string raw = std::string(PARTIES) + R"(, "units": {"sword": 3}, "buildings": {"wall": 4, "ruin": 1},
        "payed_iron": 900, "espionage_storage_left": 50, "resources": {"wood": 1, "stone": 2, "iron": 3})";
    const auto& own = read("espionage", raw);
    EXPECT_THAT(own.figures, ElementsAre("Silver coins used: 900", "Silver coins left: 50"));
    EXPECT_TRUE(own.resourcesVO);

    // From here on the reader comes through a link: the silver coins left are gone although no
    // option names them, while the coins used stay.
    report->isLinkedReport = true;
    const auto& shown = readAgain("espionage", raw, R"(, "publishing_options": {"hide_def_units": true,
        "hide_resources": true, "hide_att_units": true})");
    EXPECT_THAT(shown.figures, ElementsAre("Silver coins used: 900"));
    EXPECT_FALSE(shown.resourcesVO);
    ASSERT_EQ(shown.armies.size(), 2u);
    // Hidden units still give an army, with unknown entries in place of the counts. Of the
    // buildings, wall shows its 4, and ruin drops out as the data has no such building.
    EXPECT_THAT(summaryOf(shown.armies[0].units), ElementsAre(" -1-?", " -1-?"));
    EXPECT_THAT(summaryOf(shown.armies[1].units), ElementsAre(" 4"));

    const auto& support = readAgain("support", R"("units": {"sword": 3})", R"(, "publishing_options": {
        "hide_def_units": true})");
    EXPECT_THAT(summaryOf(support.armies.front().units), ElementsAre("sword 3"));
}

TEST_F(ReportsToRead, PublishingTellsWhatIsHidden) {
    // The caller lists what is shown, yet the request says what to hide, so a listed part gives
    // false. The type decides which parts are sent: three for a fight, one for power_casted or
    // support.
    const auto paramsFor = [](const char* type, std::vector<std::string_view> shown) {
        const auto published = make<ReportData>();
        published->reportType = type;
        PublishReportData data(published);
        data.shownParts = std::move(shown);
        return data.get_params().view().write();
    };
    EXPECT_EQ(paramsFor("fight", {"hide_att_units", "hide_resources"}),
              R"({"hide_def_units":true,"hide_att_units":false,"hide_resources":false})");
    EXPECT_EQ(paramsFor("power_casted", {"hide_def_units"}), R"({"hide_def_units":false})");
    EXPECT_EQ(paramsFor("support", {}), R"({"hide_def_units":true})");
}

// The player chooses another report before the answer comes.
TEST_F(ReportsToRead, AnAnswerBelongsToTheReportThatAsked) {
    auto& reports = get<ReportModel>();
    const auto first = make<ReportData>(), second = make<ReportData>();
    first->subject = "As listed";
    // Both requests are open at once, and the report that asked first gets the answer. It brings
    // no subject, so the listed one stays, and its public_report_id makes the report count as
    // published.
    reports.updateReportDetailData(first);
    reports.updateReportDetailData(second);
    answer(R"({"report": {"type": "peace"}, "public_report_id": "a1"})");
    EXPECT_TRUE(first->detailVO && !second->detailVO);
    EXPECT_EQ(first->subject, "As listed");
    EXPECT_TRUE(first->get_isPublished());
}

TEST_F(ReportsToRead, APageCountsWhatCannotBeShownAndGoesOnUntilThereIsSomethingToShow) {
    ListPage page;
    get<ReportSignalMap>().add(ReportSignalMap::ON_UPDATE_REPORTS_DATA_SUCCESS, &ear,
                               [&](const ListPage& next) { page = next; });
    auto& reports = get<ReportModel>();
    reports.updateReportsData();
    // Of three entries one can be shown: id 7 has an empty type and falls back to its
    // report_class. Id 9 has neither, and Fight with a capital letter isn't a known type.
    answer(R"({"elements_total": 30, "reports": [{"id": 7, "type": "", "report_class": "fight"}, {"id": 9},
        {"id": 8, "type": "Fight"}]})");
    ASSERT_EQ(page.items.size(), 1u);
    EXPECT_TRUE(as<ReportData>(page.items.front())->get_isPublishable());
    reports.updateReportsData(25);
    // Nothing here can be shown, so the model asks for more by itself; the next answer comes
    // without another call to updateReportsData.
    answer(R"({"elements_total": 30, "reports": [{"id": 2, "type": "alliance_invitation"}]})");
    ASSERT_EQ(page.items.size(), 1u);  // the old page, as no new one was announced yet
    answer(R"({"elements_total": 30, "reports": [{"id": 1, "type": "", "report_class": "fight"}]})");
    EXPECT_EQ(as<ReportData>(page.items.front())->id, 1);
    EXPECT_EQ(page.offset, 25);
    // The page starts at the 25 that was asked for and spans the skipped entry and the shown one.
    // The unknown count is 3: ids 9 and 8 from the first page, and id 2.
    EXPECT_EQ(page.span, 2);
    EXPECT_EQ(reports.get_unknownReportsCount(), 3);
}

}  // namespace
}  // namespace korvadia
