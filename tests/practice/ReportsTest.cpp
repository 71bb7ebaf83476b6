/*
 * Tests follow reports from their creation through listing, reading, publishing and deletion, and
 * check who may see them. The fixture's helpers wrap the requests of a reader, while add() and
 * told() go straight to the records of the world. One test without the fixture starts its own
 * servers and opens each listed report of several saved worlds in both languages. The last one
 * lets support troops arrive and looks at the reports both players get. Tests that use the
 * fixture's player call enter() first, and complaints from the servers count as failures.
 */
#include "Practice.h"
#include "practice/features/reports/Reports.h"
#include "practice/features/war/Movements.h"

namespace korvadia::practice {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

// These say how a request is sent, and go with particular methods. Inside
// AreReadAndDeletedByTheirOwnerOnly, a local report id named second hides the constant.
constexpr Manner detailed{.version = 3}, publicly{.get = true}, second{.version = 2};

class Reports : public Practice {
protected:
    void TearDown() override { EXPECT_THAT(servers.complaints(), IsEmpty()); }

    // Only getList gets a status and a folder; getPublic is asked with the offset alone.
    static Record pageOf(Caller& reader, const char* call) {
        Record params{{"offset", 0}};
        if (std::string_view(call) == "getList") params["status"] = "all", params["folder_id"] = 0;
        return result(reader.ask("ApiReports." + std::string(call), params));
    }
    // A report that the reader may not see comes back as an empty record, which the tests check
    // with IsEmpty().
    static Record open(Caller& reader, const json::value& id) {
        return result(reader.ask("ApiReports.get", {{"report_id", id}, {"option_report_as_array", true}}, detailed));
    }
    static Record openPublic(Caller& reader, const json::value& id) {
        return result(reader.ask("ApiReports.getPublished", {{"public_id", id}}, publicly));
    }
    // Sets player_id to the owner of the player's town, replacing one given by the caller, so the
    // player must have entered before.
    Id add(Record report) {
        Id id = 0;
        servers.visit("de1", [&](World& world) {
            report["player_id"] = ownerOf(world, player.town());
            id = whole(sendReport(world, std::move(report)), "id");
        });
        return id;
    }
    // The fallback of -1 keeps an answer without a count from passing as one with no unread
    // reports.
    static std::int64_t unreadIn(const Record& answer) {
        return whole(record(answer, "PlayerReportStatus"), "count_new_reports", -1);
    }
    std::int64_t unreadAfter(const char* call, const json::array& ids) {
        return unreadIn(player.ask("ApiReports." + std::string(call), {{"report_ids", ids}}));
    }
    // The reports of all players, the oldest first.
    std::vector<std::string> told() {
        std::vector<std::string> all;
        servers.visit("de1", [&](World& world) {
            for (const auto& [id, report] : world.table("reports"))
                all.push_back(text(report, "type") + " to " + std::to_string(whole(report, "player_id")));
        });
        return all;
    }
};

// The servers complain of each incomplete record, and of each text without a German translation.
TEST(WrittenReports, SayAllInBothLanguages) {
    for (const char* name : {"reports.json", "empire", "war", "grown", "alarm.json"})
        for (const bool isGerman : {false, true}) {
            SCOPED_TRACE(name);
            Servers servers({.state = std::string(KORVADIA_SOURCE "/src/practice/worlds/") + name,
                             .towns = 20,
                             .speaksGerman = isGerman});
            Caller reader(servers);
            reader.enterAsGuest();
            reader.ask("ApiGameLogin.getInitialGameData", {}, {.version = 29, .quiet = true});
            // Starting at 1 makes the loop ask for the first page, whose answer then sets the real
            // total. With 60 reports, the offsets would be 0, 25 and 50.
            std::int64_t total = 1;
            for (std::int64_t offset = 0; offset < total; offset += 25) {
                Record page =
                    *reader.ask("ApiReports.getList", {{"status", "all"}, {"folder_id", 0}, {"offset", offset}})
                         .at("result")
                         .if_object();
                // The total is read again on each page, so the loop follows the list if it grows
                // meanwhile.
                total = whole(page, "elements_total");
                for (const json::value& row : page["reports"].as_array()) {
                    const Record answer = reader.ask(
                        "ApiReports.get", {{"report_id", row.at("id")}, {"option_report_as_array", true}}, detailed);
                    EXPECT_TRUE(answer.contains("result")) << row;
                }
            }
            // Guards against a world with hardly any reports, for which the loop would prove
            // nothing.
            EXPECT_GT(total, 1);
            EXPECT_THAT(servers.complaints(), IsEmpty());
        }
}

TEST_F(Reports, AreReadAndDeletedByTheirOwnerOnly) {
    enter();
    const Id first = add({{"type", "trade"}}), second = add({{"type", "trade"}}), third = add({{"type", "trade"}});
    servers.visit("de1", [&](World& world) {
        // Ties an attack to the third report, so that the end of the test can see what deleting
        // that report does to the map.
        world.add("recent_attacks", {{"report_id", third}, {"target_town_id", 1}, {"finished_at", world.now() + 99}});
    });
    EXPECT_EQ(unreadIn(news()), 3);
    // Opening a report marks it as read, which takes the count from 3 to 2.
    EXPECT_EQ(
        unreadIn(player.ask("ApiReports.get", {{"report_id", first}, {"option_report_as_array", true}}, detailed)), 2);

    Caller other(servers);
    other.enterAsGuest();
    EXPECT_THAT(open(other, second), IsEmpty());
    // Another player's requests must be refused and leave the owner's three reports in place.
    for (const char* call : {"ApiReports.markManyAsRead", "ApiReports.deleteMany"})
        EXPECT_NE(text(other.ask(call, {{"report_ids", json::array{second}}}), "status"), "ok");
    EXPECT_EQ(whole(pageOf(player, "getList"), "elements_total"), 3);

    // The first report was read before, so only the second changes the count, from 2 to 1.
    // Deleting the third, still unread, then brings it to 0, and the second is the one left in the
    // list.
    EXPECT_EQ(unreadAfter("markManyAsRead", {first, second}), 1);
    EXPECT_EQ(unreadAfter("deleteMany", {first, third}), 0);
    EXPECT_EQ(pageOf(player, "getList")["reports"].as_array().at(0).at("id"), second);
    const auto smoke = [](Caller& reader) {
        Record data = result(reader.ask("ApiGameLogin.getInitialGameData", {}, {.version = 29, .quiet = true}));
        return data["map_extra_infos"].at("recent_attacks").as_array().size();
    };
    // Deleting the report removes the attack from this player's map only; the other player still
    // sees it, so the record itself must stay.
    EXPECT_EQ(smoke(player), 0u);
    EXPECT_EQ(smoke(other), 1u);
}

TEST_F(Reports, ArePublishedWithoutWhatIsHidden) {
    // The numbers in from_town and to_town are positions in the newcomer's list of towns, as no
    // town has an id yet when this is written.
    servers.load(R"({"newcomer": {"towns": [{}, {}], "records": {"reports": [
        {"type": "espionage", "from_town": 0, "to_town": 1, "raw_report": {"payed_iron": 5, "created_by": "Me",
         "espionage_storage_left": 9, "units": {"sword": 7}, "buildings": {"wall": 3},
         "resources": {"wood": 1, "stone": 2, "iron": 3}, "defender_town_god_id": "zeus"}},
        {"type": "support", "from_town": 0, "to_town": 1, "raw_report": {"units": {"sword": 7}}},
        {"type": "trade"}]}}})");
    enter();
    Caller other(servers);
    other.enterAsGuest();
    const json::array rows = pageOf(player, "getList")["reports"].as_array();
    // The list has the newest report first, so the rows run opposite to the order in which the
    // reports were written above.
    const json::value spying = rows.at(2).at("id"), support = rows.at(1).at("id"), trade = rows.at(0).at("id");
    const auto publish = [&](const json::value& id, const Record& params) {
        return text(player.ask("ApiReports.publishReport", {{"report_id", id}, {"params", params}}, second), "status");
    };
    // A trade report cannot be published, whatever is to be hidden.
    EXPECT_NE(publish(trade, {{"hide_def_units", true}}), "ok");
    EXPECT_EQ(publish(support, {{"hide_def_units", true}}), "ok");
    EXPECT_EQ(publish(spying, {{"hide_def_units", true},
                               {"hide_resources", true},
                               {"hide_buildings", false},
                               {"hide_payed_iron", false},
                               {"hide_god", false}}),
              "ok");

    json::array published = pageOf(player, "getPublic")["reports"].as_array();
    ASSERT_EQ(published.size(), 2u);
    EXPECT_EQ(published.at(1).at("hide_resources"), true);
    // Public reports are listed newest first too, so row 1 is the espionage and row 0 the support.
    const json::value link = published.at(1).at("public_id");
    // The seven swords stay visible although hide_def_units was set, for in a support report they
    // are not the defender's units.
    EXPECT_EQ(openPublic(other, published.at(0).at("public_id"))["raw_report"].at("units").at("sword"), 7);
    Record shown = openPublic(other, link)["raw_report"].as_object();
    // Hidden units leave an empty record behind, while hidden resources lose their key altogether.
    // Buildings were not hidden and remain.
    EXPECT_EQ(shown["units"], Record());
    EXPECT_FALSE(shown.contains("resources"));
    EXPECT_TRUE(shown.contains("buildings"));
    // Hiding affects the public view alone; the owner's report keeps its resources.
    EXPECT_TRUE(open(player, spying)["raw_report"].as_object().contains("resources"));

    given("ApiReports.unpublishReport", {{"report_id", spying}});
    given("ApiReports.deleteMany", {{"report_ids", json::array{support}}});
    // Both ways of withdrawing a report, unpublishing and deleting it, must make its public link
    // useless.
    for (const json::value& row : published) EXPECT_THAT(openPublic(other, row.at("public_id")), IsEmpty());
    EXPECT_EQ(whole(pageOf(player, "getPublic"), "elements_total"), 0);
}

TEST_F(Reports, TellOfTroopsThatCannotStay) {
    // Troy honours athena and the newcomer's town zeus, which decides what happens to the
    // minotaurs sent there.
    servers.load(
        R"({"newcomer": {"towns": [{"god": "zeus"}]}, "worlds": {"de1": {"players": {"800": {"name": "Hektor"}},
        "other_towns": {"801": {"name": "Troy", "player_id": 800, "points": 900, "island_id": 2, "place": 5,
                                "god": "athena"}}}}})");
    enter();
    servers.visit("de1", [&](World& world) {
        world.add("movements", {{"type", "support"},
                                {"origin_town_id", player.town()},
                                {"target_town_id", 801},
                                {"arrival_at", world.now() + 60},
                                {"units", {{"sword", 5}, {"minotaur", 2}, {"big_transporter", 3}}}});
    });
    // Moves the time to the arrival set above; news() then sends a request before the world is
    // inspected.
    pass(60);
    news();
    servers.visit("de1", [&](World& world) {
        // The five swords join the 18 that Troy has already.
        EXPECT_EQ(whole(troopsInTown(world, 801), "sword"), 18 + 5);
        // The minotaurs cannot stay and travel back with two of the three transporters. This
        // movement must be the first in the table, as only that one is looked at.
        EXPECT_EQ(troopsIn(world.table("movements").begin()->second, "units"),
                  Troops({{"minotaur", 2}, {"big_transporter", 2}}));
        std::vector<std::string> types;
        // Both players get a report of the troops that stayed and one of those that failed, four
        // in all, in whatever order.
        for (const auto& [id, report] : world.table("reports"))
            types.push_back(text(report, "type") + (whole(report, "player_id") == 800 ? " to him" : " to me"));
        EXPECT_THAT(types, UnorderedElementsAre("support to him", "support to me", "support_failed to him",
                                                "support_failed to me"));
        // Without this, told() would also list the four reports of the arrival.
        world.table("reports").clear();
    });
    const Record beyond = given("ApiBuildingPlace.getUnitsBeyond", {}, second);
    // Calling the swords home is reported to Hektor, who loses their support, but not to the
    // player who gave the order.
    given("ApiBuildingPlace.sendBack", {{"support_id", beyond.at("beyond_array").at(0).at("units_id")}});
    EXPECT_THAT(told(), ElementsAre("send_support_units_back to 800"));
}

}  // namespace
}  // namespace korvadia::practice
