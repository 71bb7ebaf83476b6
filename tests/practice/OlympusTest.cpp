/*
 * Plays through the life of the temples and of Olympus in a simulated world: stages, sieges,
 * marches, jumps, victory and alliance bonuses. A test first calls enterAge, which loads world de1
 * at a chosen age and logs the player in, and then acts in two ways: through game requests, whose
 * answers or refusals it checks, and through inWorld, which reads or alters the world's tables
 * directly. Time moves when a test passes it, so arrivals, siege ends and jumps can be checked to
 * the second. The helpers share the fixture's servers, player and clock, and several of them rely
 * on the newest row of a table, so their order matters.
 */
#include "practice/features/olympus/Olympus.h"

#include "Practice.h"
#include "practice/Player.h"
#include "practice/Town.h"
#include "practice/features/alliance/Alliances.h"
#include "practice/features/gods/Spells.h"
#include "practice/features/war/Movements.h"

namespace korvadia::practice {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// The player is in the first alliance, and has one town. Pylos belongs to a friend, Troy to an enemy, and Aiaia to a
// player without an alliance.
class Olympus : public Practice {
protected:
    // These ids must match the keys in enterAge's JSON: 801 to 803 are towns, 811 to 814 temples.
    // Dodona starts without a holder, Lindos belongs to the player's alliance and has a portal,
    // Argos belongs to the enemy, and so does Didyma, which is also under protection.
    static constexpr Id pylos = 801, troy = 802, aiaia = 803, dodona = 811, lindos = 812, argos = 813, didyma = 814;

    // The start lies in the past, so 89 days put the world one day before the small temples open
    // at 90. The large ones follow at 120 and Olympus at 150; the ages the tests choose depend on
    // these limits. Each call loads the world anew, so a test can call it again to start over.
    void enterAge(int days) {
        servers.load(R"({"newcomer": {"alliance_id": 1, "towns": [{"buildings": {"storage": 20, "farm": 40},
            "researches": {"take_over": true, "berth": true},
            "units": {"sword": 400, "big_transporter": 30, "colonize_ship": 2}}]},
            "worlds": {"de1": {"started_in": )" +
                     std::to_string(-days * day) + R"(,
            "alliances": {"1": {"name": "Delos"}, "2": {"name": "Samos"}},
            "players": {"701": {"name": "Nestor", "alliance_id": 1}, "702": {"name": "Hektor", "alliance_id": 2},
                        "703": {"name": "Kirke"}},
            "other_towns": {
                "801": {"name": "Pylos", "player_id": 701, "points": 900, "island_id": 2, "place": 5, "units": {"sword": 99}},
                "802": {"name": "Troy", "player_id": 702, "points": 900, "island_id": 2, "place": 6, "units": {"sword": 99}},
                "803": {"name": "Aiaia", "player_id": 703, "points": 900, "island_id": 2, "place": 7}},
            "temples": {"811": {"name": "Dodona"}, "812": {"name": "Lindos", "alliance_id": 1, "buff": {"portal": {}}},
                        "813": {"name": "Argos", "alliance_id": 2},
                        "814": {"name": "Didyma", "alliance_id": 2, "protection_ends_in": 999999}}}}})");
        enter();
    }
    // Complaints that the servers gathered during a test make it fail here, even if its own
    // expectations held.
    void TearDown() override { EXPECT_THAT(servers.complaints(), IsEmpty()); }

    // The units come as JSON text so that a test can name ships or a hero freely. The request
    // claims that the target is not in the same alliance, even for Lindos, which is; the refusal
    // there shows that the world judges by its own tables.
    Record attack(Id temple, const char* units, const char* type = "attack") {
        return player.ask("ApiTempleInfo.sendUnits", {{"params", recordFrom(units)},
                                                      {"sending_type", type},
                                                      {"attacking_strategies", json::array{"regular"}},
                                                      {"isTargetInSameAlliance", false},
                                                      {"target_id", temple},
                                                      {"id", player.town()}});
    }
    // For a portal type, the target is the temple with the portal, not Olympus, where the troops
    // end up.
    Record support(Id temple, const char* type = "support") {
        return player.ask(
            "ApiTempleInfo.sendUnits",
            {{"params", {{"sword", 5}, {"big_transporter", 1}}}, {"sending_type", type}, {"target_id", temple}});
    }
    // An accepted command gives an empty string, so comparing with "" is how the tests assert that
    // troops did set out.
    static std::string refusal(const Record& answer) { return text(answer, "error_message"); }

    void inWorld(const std::function<void(World&)>& work) { servers.visit("de1", work); }
    Id add(const char* table, const Record& row) {
        Id id = 0;
        inWorld([&](World& world) { id = whole(world.add(table, row), "id"); });
        return id;
    }
    // Returns a copy, so the result outlives the visit but doesn't follow later changes: call it
    // again after time has passed. An unknown id gives an empty record.
    Record row(const char* table, Id id) {
        Record row;
        inWorld([&](World& world) {
            if (const Record* found = world.find(table, id)) row = *found;
        });
        return row;
    }
    // Takes the entry with the highest key, which the tests use as the newest. The table must not
    // be empty, since the last entry is dereferenced unchecked.
    Record lastRow(const char* table) {
        Record row;
        inWorld([&](World& world) { row = world.table(table).rbegin()->second; });
        return row;
    }
    // Works for temples as well as towns, and counts what stands there whoever sent it.
    Troops troopsAt(Id place) {
        Troops troops;
        inWorld([&](World& world) { troops = troopsInTown(world, place); });
        return troops;
    }
    // The clock runs in milliseconds, while the world's tables keep moments in seconds.
    Seconds now() const { return time / 1000; }
    // Takes a moment, not a duration, and returns the news that has come up by then. A moment
    // already reached passes no time and just fetches the news.
    Record passTo(Seconds moment) {
        pass(int(moment - now()));
        return news();
    }
    // Call it straight after the command it waits for: it goes by the last movement in the table,
    // so another one added in between would set the wrong moment.
    Record awaitArrival() { return passTo(whole(lastRow("movements"), "arrival_at")); }
    Record temple(Id id) { return given("ApiTempleInfo.read", {{"target_id", id}}); }
    Record status() { return given("ApiOlympus.read"); }
    json::array ranking() { return given("ApiOlympusRanking.read").at("ranking").as_array(); }
    // Olympus has no fixed id in the loaded world, so it is looked up each time. The result of
    // olympusOf is dereferenced unchecked, so it must exist already.
    Id olympus() {
        Id id = 0;
        inWorld([&](World& world) { id = whole(*olympusOf(world), "id"); });
        return id;
    }
    // Picks the mass notifications out of an answer and keeps their order, so ElementsAre also
    // checks which came first. The parameters are JSON inside a string and have to be parsed a
    // second time to get at the type.
    std::vector<std::string> turns(const Record& answer) {
        std::vector<std::string> all;
        for (const json::value& notice : notices(answer))
            if (text(notice.as_object(), "type") == "mass_notification")
                all.push_back(text(recordFrom(text(notice.as_object(), "param_str")), "notification_type"));
        return all;
    }
};

// Crosses the three limits one after the other, starting a day before the first. Each passTo must
// yield exactly one notification, so a stage announced twice or too early would fail.
TEST_F(Olympus, EachStageBringsItsTemples) {
    enterAge(89);
    const auto count = [&](const char* size) {
        std::int64_t count = 0;
        inWorld([&](World& world) {
            for (const auto& [id, temple] : world.table("temples")) count += text(temple, "temple_size") == size;
        });
        return count;
    };
    // The load names just four temples, so the world itself has set up the rest. They stand there
    // before their stage begins, but cannot be attacked yet.
    EXPECT_EQ(count("small"), 40);
    EXPECT_EQ(count("large"), 0);
    EXPECT_THAT(refusal(attack(dodona, R"({"sword": 9, "big_transporter": 1})")), HasSubstr("has not come yet"));
    EXPECT_THAT(turns(passTo(now() + day)), ElementsAre("olympus_small_temple_stage_started"));
    EXPECT_THAT(turns(passTo(now() + 30 * day)), ElementsAre("olympus_large_temple_stage_started"));
    EXPECT_EQ(count("large"), 16);
    EXPECT_THAT(turns(passTo(now() + 30 * day)), ElementsAre("olympus_olympus_stage_started"));
    EXPECT_EQ(text(status(), "olympus_stage"), "olympus_stage");
    // Olympus starts with a guard a hundred times that of a small temple such as Dodona, which has
    // 24 swords and 12 archers.
    EXPECT_THAT(troopsAt(olympus()), recordFrom(R"({"sword": 2400, "archer": 1200})"));
}

// Follows one conquest from the command to the protection afterwards: the attack arrives and
// starts a siege of four hours, a support strengthens it, and at its end the temple goes to the
// alliance rather than to the player.
TEST_F(Olympus, ATempleIsTakenBySiegeAndBelongsToTheAlliance) {
    enterAge(100);
    EXPECT_EQ(troopsAt(dodona), recordFrom(R"({"sword": 24, "archer": 12})"));
    const Record sent =
        attack(dodona, R"({"sword": 300, "big_transporter": 12, "colonize_ship": 1})", "attack_takeover");
    EXPECT_EQ(whole(record(sent, "AllianceCommands"), "count_attacks"), 1);
    EXPECT_EQ(temple(dodona).at("movements").as_array().size(), 1u);
    // The fallback of -1 keeps a missing count from passing as the expected 0.
    EXPECT_EQ(whole(record(awaitArrival(), "AllianceCommands"), "count_attacks", -1), 0);

    Record besieged = temple(dodona);
    EXPECT_EQ(text(besieged, "state"), "under_siege");
    EXPECT_EQ(besieged.at("takeover"),
              (Record{{"alliance_id", 1}, {"alliance_name", "Delos"}, {"end", now() + 4 * 3600}}));
    // The conquest request takes a temple's id in the field for a town.
    EXPECT_EQ(given("ApiConquest.getData", {{"town_id", dodona}}, {.version = 4}).at("town").at("name"), "Dodona");
    EXPECT_EQ(refusal(support(dodona)), "");  // these troops join the besiegers
    awaitArrival();

    // The support arrived after the siege had begun, so four hours from now lie beyond its end.
    // That is why the protection below is counted from the report's time and not from the clock.
    const Record news = passTo(now() + 4 * 3600);
    EXPECT_EQ(text(record(news, "Temples"), "alliance_name"), "Delos");
    EXPECT_EQ(text(temple(dodona), "state"), "under_protection");
    EXPECT_EQ(whole(row("temples", dodona), "protection_ends_at"), whole(lastRow("reports"), "created_at") + day);
    EXPECT_EQ(text(lastRow("reports"), "type"), "conquered_town");
    // The besiegers stay on as the garrison: most of the 300 swords and the 5 that followed. The
    // colony ship is used up by the conquest.
    EXPECT_GT(whole(troopsAt(dodona), "sword"), 200);
    EXPECT_FALSE(troopsAt(dodona).contains("colonize_ship"));
    // Lindos, held from the start, and Dodona make two.
    EXPECT_EQ(ranking().at(0).at("owned_temples"), 2);
}

// The hero is written straight into the table with the player's town as home, and then marches as
// one more unit in the command. The answer has to carry the temple's name as the target, although
// a temple isn't a town.
TEST_F(Olympus, AHeroWhoMarchesOnATempleNamesIt) {
    enterAge(100);
    inWorld([&](World& world) {
        world.add(
            "heroes",
            {{"player_id", ownerOf(world, player.town())}, {"type", "atalanta"}, {"home_town_id", player.town()}});
    });
    const Record sent = attack(dodona, R"({"sword": 5, "big_transporter": 1, "atalanta": 1})");
    EXPECT_EQ(text(record(sent, "PlayerHero"), "target_town_name"), "Dodona");
}

TEST_F(Olympus, WhatMayNotMarchIsRefused) {
    enterAge(100);
    const char* const few = R"({"sword": 9, "big_transporter": 1})";
    EXPECT_THAT(refusal(attack(didyma, few)), HasSubstr("under protection"));
    EXPECT_THAT(refusal(attack(lindos, few)), HasSubstr("Your alliance holds"));
    for (const Id others : {dodona, argos}) EXPECT_THAT(refusal(support(others)), HasSubstr("does not belong"));
    EXPECT_THAT(refusal(support(lindos, "portal_support_olympus")), HasSubstr("No way leads"));
    EXPECT_THAT(refusal(attack(player.town(), few)), HasSubstr("no such temple"));
    // None of the refused commands may have taken troops out of the town, so the units are still
    // those of the load.
    EXPECT_EQ(troopsAt(player.town()), recordFrom(R"({"sword": 400, "big_transporter": 30, "colonize_ship": 2})"));

    // While an enemy besieges the temple, that alliance holds it.
    add("takeovers", {{"origin_town_id", troy},
                      {"target_town_id", lindos},
                      {"finished_at", now() + day},
                      {"units", {{"sword", 5}}}});
    // The takeover comes from Troy, whose alliance now counts as the holder. For the player this
    // turns the rules round: support is refused and an attack allowed, though the temple's own row
    // still names his alliance.
    EXPECT_THAT(refusal(support(lindos)), HasSubstr("does not belong"));
    EXPECT_EQ(refusal(attack(lindos, few)), "");
    awaitArrival();
    // The 9 swords beat the 5 besiegers, so the siege is over and Lindos is neither besieged nor
    // protected.
    EXPECT_EQ(text(temple(lindos), "state"), "");

    // Troops that were on their way come home if the temple has changed hands.
    EXPECT_EQ(refusal(support(lindos)), "");
    // The holder changes while the support is under way. The rule that was met at departure is
    // applied again on arrival.
    inWorld([](World& world) { world.find("temples", lindos)->at("alliance_id") = 2; });
    awaitArrival();
    EXPECT_TRUE(flag(lastRow("movements"), "returning"));
    EXPECT_THAT(text(lastRow("reports"), "subject"),
                HasSubstr("turn back at Lindos. This temple does not belong to your alliance."));

    // Alliance 0 means none. Without one the player can't take a temple, even with a colony ship
    // in the fleet.
    inWorld([&](World& world) { changeAlliance(world, *world.find("players", ownerOf(world, player.town())), 0); });
    EXPECT_THAT(refusal(attack(argos, R"({"sword": 9, "colonize_ship": 1, "big_transporter": 1})", "attack_takeover")),
                HasSubstr("Only an alliance"));
    // A won world refuses even a plain attack. This comes last because the setting stays for the
    // rest of the test.
    inWorld([](World& world) { world.settings()["winning_alliance_id"] = 2; });
    EXPECT_THAT(refusal(attack(argos, few)), HasSubstr("has been won"));
}

// Gives Lindos and Argos the same foreign units and the same attack, then compares what the player
// is shown of each. Units count for everybody, movements just for the side that holds the temple
// or besieges it.
TEST_F(Olympus, EverybodySeesTheUnitsInATempleButOnlyItsHoldersTheMovements) {
    enterAge(100);
    for (const Id place : {lindos, argos}) {
        add("units", {{"home_town_id", troy}, {"current_town_id", place}, {"sword", 7}});
        add("movements", {{"type", "attack"},
                          {"origin_town_id", aiaia},
                          {"target_town_id", place},
                          {"arrival_at", now() + 999},
                          {"units", {{"sword", 1}}}});
    }
    const Id own =
        add("units", {{"home_town_id", player.town()}, {"current_town_id", argos}, {"sword", 10}, {"archer", 4}});
    // Returns the swords of all units in the temple together with the number of movements shown.
    const auto seen = [&](Id place) {
        const Record info = temple(place);
        const json::value& units = info.at("units");
        return std::pair(whole(units.at("all_units").as_object(), "sword"), info.at("movements").as_array().size());
    };
    for (const Id home : {pylos, troy})
        add("movements", {{"type", "support"},
                          {"returning", true},
                          {"origin_town_id", home},
                          {"target_town_id", lindos},
                          {"arrival_at", now() + 999},
                          {"units", {{"sword", 1}}}});
    // Three movements aim at Lindos but two are shown. The two returning supports differ in
    // nothing but their home: Pylos is a friend's town, Troy an enemy's.
    EXPECT_EQ(seen(lindos), std::pair(std::int64_t(7), std::size_t(2)));
    // The 7 swords from Troy and the player's own 10 make 17. The attack on Argos exists in the
    // table, but the enemy holds the temple, so it stays hidden.
    EXPECT_EQ(seen(argos), std::pair(std::int64_t(17), std::size_t(0)));
    add("takeovers", {{"type", "revolt"},
                      {"origin_town_id", pylos},
                      {"target_town_id", argos},
                      {"started_at", now() + 60},
                      {"finished_at", now() + 120}});
    // The alliance of a revolt is derived from the town it comes from, here Pylos.
    EXPECT_EQ(temple(argos).at("revolts").at(0).at("alliance_name"), "Delos");
    add("takeovers", {{"origin_town_id", pylos},
                      {"target_town_id", argos},
                      {"finished_at", now() + day},
                      {"units", {{"sword", 3}}}});
    // With a siege from Pylos the player's alliance counts as the holder, so the attack becomes
    // visible, and the 3 besiegers raise the swords from 17 to 20.
    EXPECT_EQ(seen(argos), std::pair(std::int64_t(20), std::size_t(1)));

    // The player can only send home own units.
    const Record some{{"units_id", own}, {"params", {{"sword", 3}, {"archer", 0}}}, {"target_id", argos}};
    // A count of 0 is accepted and leaves that unit alone: of 10 swords and 4 archers, 7 and 4
    // remain. The list holds the player's own troops, without those from Troy.
    const Record left = given("ApiTempleInfo.sendBackPart", some);
    EXPECT_EQ(left.at("units").at("support_array"),
              json::value({Record{{"id", own},
                                  {"home_town_name", text(row("towns", player.town()), "name")},
                                  {"units", {{"sword", 7}, {"archer", 4}}}}}));
    // The id is right but names troops in Argos, so the request for Lindos must fail rather than
    // send them home.
    EXPECT_THAT(refusal(player.ask("ApiTempleInfo.sendBack", {{"support_id", own}, {"target_id", lindos}})),
                HasSubstr("support nobody"));
    EXPECT_THAT(given("ApiTempleInfo.sendBack", {{"support_id", own}, {"target_id", argos}})
                    .at("units")
                    .at("support_array")
                    .as_array(),
                IsEmpty());
}

// Troops reach Olympus by way of a temple with a portal that the own alliance holds. Requests name
// that temple, while the rules about friend and enemy apply to Olympus behind it.
TEST_F(Olympus, APortalLeadsToOlympus) {
    enterAge(151);
    // The speed must be set before the travel time is worked out, or the expected arrival would be
    // that of a slower world.
    inWorld([](World& world) { world.settings()["speed"] = 3; });
    Seconds toPortal = 0;
    inWorld([&](World& world) {
        const double tiles = tilesBetween(world, *world.find("towns", player.town()), *world.find("temples", lindos));
        toPortal = travelTime(world, 0, tiles, {{"sword", 5}, {"big_transporter", 1}});
    });
    // Lindos is the alliance's own, and still the answer is false: it speaks of Olympus, and
    // becomes true below once the alliance holds that.
    EXPECT_FALSE(given("ApiTempleInfo.getDetailedAttackInfoWithResearches", {{"target_id", lindos}})
                     .at("same_alliance")
                     .as_bool());
    EXPECT_THAT(refusal(support(lindos, "portal_support_olympus")), HasSubstr("does not belong"));
    EXPECT_THAT(refusal(attack(argos, R"({"sword": 5, "big_transporter": 1})", "portal_attack_olympus")),
                HasSubstr("No way leads"));

    EXPECT_EQ(refusal(attack(lindos, R"({"sword": 5, "big_transporter": 1})", "portal_attack_olympus")), "");
    // The way has two legs: from the town to Lindos, computed for the same units, and 5400 seconds
    // from there on. The movement is then listed at Olympus, not at Lindos.
    EXPECT_EQ(whole(lastRow("movements"), "arrival_at"), now() + toPortal + 5400);
    EXPECT_EQ(temple(olympus()).at("movements").at(0).at("type"), "portal_attack_olympus");

    inWorld([](World& world) { takeTemple(world, *olympusOf(world), 1); });
    EXPECT_TRUE(given("ApiTempleInfo.getDetailedAttackInfoWithResearches", {{"target_id", lindos}})
                    .at("same_alliance")
                    .as_bool());
    EXPECT_EQ(refusal(support(lindos, "portal_support_olympus")), "");
}

// The time that alliances hold Olympus adds up over several reigns and survives a jump. Alliance 2
// holds it for one hour, alliance 1 until the jump and again afterwards, until its sum reaches
// five days.
TEST_F(Olympus, JumpsUntilAnAllianceHasHeldItLongEnough) {
    enterAge(150);
    // Stations 20 swords with each taking, so that there are troops for the jump to send home.
    // Reading the news here also clears the notification before the next check.
    const auto take = [&](Id alliance) {
        inWorld([&](World& world) {
            takeTemple(world, *olympusOf(world), alliance);
            station(world, player.town(), whole(*olympusOf(world), "id"), {{"sword", 20}});
        });
        EXPECT_THAT(turns(news()), ElementsAre("olympus_olympus_conquered"));
    };
    take(2);
    pass(3600);
    take(1);
    const Id rock = whole(row("temples", olympus()), "island_id");
    const Seconds jump = whole(status(), "next_jump_at");
    // Alliance 2 took Olympus an hour ago, at the start of the stage. The jump is due three days
    // after that moment, so the second taking has not put it off.
    EXPECT_EQ(jump, now() - 3600 + 3 * day);
    EXPECT_THAT(turns(passTo(jump)), ElementsAre("olympus_olympus_jumped"));
    EXPECT_NE(whole(row("temples", olympus()), "island_id"), rock);
    EXPECT_EQ(whole(status(), "next_jump_at"), jump + 3 * day);
    // On the new island Olympus belongs to nobody and has its full guard again; the stationed
    // swords are on their way home.
    EXPECT_EQ(troopsAt(olympus()), recordFrom(R"({"sword": 2400, "archer": 1200})"));
    EXPECT_TRUE(flag(lastRow("movements"), "returning"));
    pass(3600);
    const json::array ranks = ranking();
    // Three days less the hour of alliance 2 are 255600 seconds. The hour since the jump adds
    // nothing, as nobody holds Olympus.
    EXPECT_EQ(ranks.at(0).at("seconds_held"), 3 * day - 3600);
    EXPECT_FALSE(ranks.at(0).at("is_current_holder").as_bool());
    EXPECT_EQ(ranks.at(1).at("seconds_held"), 3600);

    take(1);
    // Five days are 432000 seconds, and 432000 - 255600 = 176400, which is two days and an hour.
    // The next jump is due later than that, so it can't interrupt the reign.
    const Seconds victory = now() + 2 * day + 3600;
    EXPECT_THAT(turns(passTo(victory - 1)), IsEmpty());
    EXPECT_THAT(turns(passTo(victory)), ElementsAre("olympus_post_temple_stage_started", "olympus_world_won"));
    EXPECT_EQ(text(status(), "winning_alliance_name"), "Delos");
    EXPECT_EQ(whole(row("temples", olympus()), "alliance_id"), 1);
    inWorld([&](World& world) { EXPECT_EQ(whole(world.settings(), "shutdown_at"), victory + 14 * day); });
    EXPECT_TRUE(flag(row("players", whole(row("towns", player.town()), "player_id")), "olympus_artifact_unlocked"));
    // Nine days on, still before the shutdown, no jump or stage is announced any more: Olympus
    // stays with the winner.
    EXPECT_THAT(turns(passTo(victory + 9 * day)), IsEmpty());
}

TEST_F(Olympus, NobodySetsOutForAPlaceThatItLeavesBeforeTheArrival) {
    enterAge(150);
    const char* const few = R"({"sword": 9, "big_transporter": 1})";
    const Seconds jump = whole(status(), "next_jump_at");
    EXPECT_EQ(refusal(attack(olympus(), few)), "");
    // The first attack serves to measure the way, which gives the latest moment to set out.
    const Seconds way = whole(lastRow("movements"), "arrival_at") - now();
    // Troops leaving now would arrive exactly at the jump, and that already counts as too late.
    passTo(jump - way);
    const Troops there = troopsAt(player.town());
    EXPECT_THAT(refusal(attack(olympus(), few)), HasSubstr("moves on before"));
    EXPECT_EQ(troopsAt(player.town()), there);
    passTo(jump);
    EXPECT_EQ(refusal(attack(olympus(), few)), "");
}

// Alliance 2 lacks 600 seconds of the five days, and the siege of Argos would end after 900. The
// victory therefore comes 300 seconds before the conquest and has to call it off.
TEST_F(Olympus, NoTempleOfAWonWorldIsTaken) {
    enterAge(150);
    add("olympus_holders", {{"alliance_id", 2}, {"seconds_held", 5 * day - 600}});
    add("takeovers", {{"type", "attack_takeover"},
                      {"origin_town_id", player.town()},
                      {"target_town_id", argos},
                      {"finished_at", now() + 900},
                      {"units", {{"sword", 5}, {"colonize_ship", 1}}}});
    inWorld([](World& world) { takeTemple(world, *olympusOf(world), 2); });
    pass(day);
    EXPECT_EQ(text(status(), "olympus_stage"), "post_temple_stage");
    EXPECT_EQ(whole(row("temples", argos), "alliance_id"), 2);
    // The besiegers come home: 400 + 5 swords and 2 + 1 colony ships. They were added to the table
    // without leaving the town, hence more than at the start.
    EXPECT_EQ(troopsAt(player.town()), recordFrom(R"({"sword": 405, "big_transporter": 30, "colonize_ship": 3})"));
}

// Both rounds load a fresh world with an alliance 600 seconds short of victory and let 700 pass
// without any request in between. Dissolving it ends its reign, so the stage stays as it was.
TEST_F(Olympus, AnAllianceWinsAlsoWhileNobodyPlaysUnlessItHasBeenDissolved) {
    for (const bool isDissolved : {false, true}) {
        enterAge(150);
        add("olympus_holders", {{"alliance_id", 2}, {"seconds_held", 5 * day - 600}});
        inWorld([&](World& world) {
            takeTemple(world, *olympusOf(world), 2);
            if (isDissolved) dissolveAlliance(world, 2);
        });
        pass(700);
        EXPECT_EQ(text(status(), "olympus_stage"), isDissolved ? "olympus_stage" : "post_temple_stage");
    }
}

// Reads three bonuses at once, each by the function that applies it: wood production in percent,
// the attack of hoplites and the attack in general. Argos passes to the player's alliance and
// back, and the bonuses must come and go with it.
TEST_F(Olympus, ATempleStrengthensTheMembersOfItsAlliance) {
    enterAge(95);
    struct Strength {
        double production, hoplites, attack;
    };
    const auto strength = [&] {
        Strength now;
        inWorld([&](World& world) {
            const Id me = ownerOf(world, player.town());
            now = {
                productionPercent(world, player.town(), "lumber"),
                number(drillOf(world, me, {{"hoplite", 100}, {"sword", 100}}, "unit_attack_boost_alliance"), "hoplite"),
                templePercent(world, me, "attack_boost_alliance")};
        });
        return now;
    };
    const auto expect = [&](double production, double hoplites, double attack) {
        const Strength now = strength();
        EXPECT_EQ(now.production, production);
        EXPECT_EQ(now.hoplites, hoplites);
        EXPECT_EQ(now.attack, attack);
    };
    const auto handTo = [&](Id alliance) {
        inWorld([&](World& world) { takeTemple(world, *world.find("temples", argos), alliance); });
    };
    inWorld([&](World& world) {
        (*world.find("temples", argos))["buff"] = recordFrom(R"({"resource_boost_alliance": {"percent": 8},
            "unit_attack_boost_alliance": {"percent": 4}, "attack_boost_alliance": {}})");
    });
    expect(100, 0, 0);
    handTo(1);
    // Production rises from 100 by the 8 percent of the buff, and hoplites gain 4. The general
    // attack buff names no percentage and counts as 5.
    expect(108, 4, 5);
    handTo(2);
    expect(100, 0, 0);
    inWorld([&](World& world) {  // a settler's town gets its buildings when somebody comes near
        for (const Id member : membersOf(world, 2))
            for (const Id town : world.townsOf(member)) EXPECT_GT(levelOf(targetTown(world, town), "main"), 0);
    });
}

TEST_F(Olympus, AMemberHearsWhatATempleAddsWhenItComesAndGoes) {
    enterAge(95);
    inWorld([](World& world) {
        (*world.find("temples", argos))["buff"] = {{"resource_boost_alliance", {{"percent", 50}}}};
    });
    // Takes the production from the news, not from the world, so each change must also reach the
    // player unasked.
    const auto woodAfter = [&](const std::function<void(World&)>& work) {
        inWorld(work);
        return number(record(news(), "Town").at("production").as_object(), "wood");
    };
    // The returned function runs after handTo has ended, so it keeps the alliance by value.
    const auto handTo = [](Id alliance) {
        return [=](World& world) { takeTemple(world, *world.find("temples", argos), alliance); };
    };
    // The order counts: the first value is measured with the temple, the second after it is gone.
    // Getting it back must give the first value again, so the bonus doesn't pile up.
    const double more = woodAfter(handTo(1)), usual = woodAfter(handTo(2));
    EXPECT_GT(more, usual);
    EXPECT_EQ(woodAfter(handTo(1)), more);
    // Here the temple stays with the alliance and the player goes, which must cost him the bonus
    // just the same.
    EXPECT_EQ(woodAfter([&](World& world) {
                  changeAlliance(world, *world.find("players", ownerOf(world, player.town())), 0);
              }),
              usual);
}

TEST_F(Olympus, ADissolvedAllianceLeavesItsTemples) {
    enterAge(151);
    inWorld([](World& world) { takeTemple(world, *olympusOf(world), 2); });
    pass(60);
    inWorld([](World& world) { dissolveAlliance(world, 2); });
    // Argos gets the guard of a temple without a holder, the same as Dodona's.
    EXPECT_EQ(troopsAt(argos), recordFrom(R"({"sword": 24, "archer": 12})"));
    // The 60 seconds of the reign stay in the ranking, but without an alliance: id 0, no name and
    // no temples.
    EXPECT_EQ(ranking().at(0), json::value({{"alliance_id", 0},
                                            {"alliance_name", ""},
                                            {"owned_temples", 0},
                                            {"seconds_held", 60},
                                            {"is_current_holder", false}}));
}

}  // namespace
}  // namespace korvadia::practice
