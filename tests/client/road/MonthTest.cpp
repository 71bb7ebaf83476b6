/*
 * Plays long stories of two players, once over a good connection and once over a bad one.
 * Leonidas, "he", is the client in this process; Gorgo, "she", is a companion in a process of her
 * own on the same servers. A test calls arrive to prepare the world and log both in, then tells
 * its story, and ends with expectAgreement, which compares the orders given with the calls that
 * arrived and the clients' facts with the server's. The count rests on the word "order" in the
 * story, so a tap that sends one of the calls named in arrive must be written with it.
 */
#include "Companion.h"
#include "Traveller.h"

namespace korvadia {
namespace {

using practice::Fault;
using practice::Record;

// Leonidas and Gorgo are neighbours in the same alliance. They live in a world by taps alone.
class Month : public Traveller, public testing::WithParamInterface<bool> {
protected:
    // Begins the story. Over a bad connection all answers are late, and the answer to each of these orders is lost
    // once.
    void arrive(const std::string& changes, std::initializer_list<const char*> orders) {
        _orders.assign(orders.begin(), orders.end());
        settings.changes = changes;
        settings.world = R"({
            "accounts": {"1001": {"name": "Leonidas", "password": "molon labe"},
                         "1002": {"name": "Gorgo", "password": "molon labe"}},
            "worlds": {"de1": {"speed": 100, "towns": {}, "alliances": {"1": {"name": "League of Delos"}},
                "players": {
                    "1001": {"name": "Leonidas", "alliance_id": 1, "battle_points": 20,
                        "alliance_rights": ["founder", "leader", "forum_mod", "internal_forum"],
                        "towns": [{"name": "Sparta", "island_id": 1, "place": 5, "units": {"sword": 200},
                            "buildings": {"main": 10, "market": 9, "storage": 15, "farm": 20, "barracks": 5},
                            "resources": {"wood": 7000, "stone": 7000, "iron": 7000}}]},
                    "1002": {"name": "Gorgo", "alliance_id": 1, "battle_points": 20,
                        "alliance_rights": ["internal_forum"],
                        "towns": [{"name": "Argos", "island_id": 1, "place": 6,
                            "buildings": {"main": 10, "market": 10, "storage": 15, "farm": 20},
                            "resources": {"wood": 7000, "stone": 7000, "iron": 7000}}]}},
                "other_towns": {"811": {"name": "Pylos", "points": 900, "island_id": 1, "place": 7,
                    "buildings": {"wall": 0, "storage": 10}, "units": {"sword": 20},
                    "resources": {"wood": 7000, "stone": 7000, "iron": 7000}}}}}})";
        if (GetParam()) {
            // One answer is lost for each name in the list, so this is also the number of retries
            // expected of both players together.
            _lost = int(orders.size());
            settings.lag = 400;
            for (const auto kind : {Fault::Double, Fault::Wrong}) servers().add({.kind = kind, .times = 100'000});
            constexpr Fault::Kind mishaps[] = {Fault::Cut, Fault::Html, Fault::Truncated};
            // The kinds of mishap take turns: with eight orders the fourth is cut like the first,
            // and the eighth gets Html like the second.
            for (std::size_t i = 0; const char* order : orders)
                servers().add({.kind = mishaps[i++ % std::size(mishaps)], .call = order});
        }
        tell(R"(
            both until "Log in"
            both tap "Log in"
            he tap #playerName
            he type "Leonidas"
            she tap #playerName
            she type "Gorgo"
            both tap #password
            both type "molon labe"
            both tap #submit
            both tap "Olympia 1"
            both until "Menu"
        )");
    }

    // Tells a story. Each line begins with the name of the player who acts, and time passes for both players. An
    // "order" is a tap that gives an order; over a bad connection the players are impatient, and tap twice.
    void tell(const std::string& story, Line line = Line::current()) {
        std::istringstream all(story);
        // Reading the name skips empty lines and indentation, so a story may be laid out freely.
        // The rest of the line is the step.
        for (std::string who, step; all >> who && std::getline(all >> std::ws, step);) {
            if (step.starts_with("order ")) {
                // Replaces the five letters and keeps the space: order "Send" becomes tap "Send",
                // or twice "Send" over a bad connection.
                step.replace(0, 5, GetParam() ? "twice" : "tap");
                // Counts orders and not taps, so an impatient second tap that reaches the server
                // as another order makes the check fail.
                _given += who == "both" ? 2 : 1;
            }
            // In a line for both, he finishes his step before she begins hers.
            if (who != "she") live(step, line);
            if (who != "he") she().ask({{"lines", step}});
        }
    }

    // Checks that each order has arrived once, and that both clients know what the server has. After a restart they
    // must know the same.
    void expectAgreement() {
        // Calls that are not named in arrive are left out of the count.
        const auto isOrder = [&](const std::string& call) { return std::ranges::find(_orders, call) != _orders.end(); };
        EXPECT_EQ(std::ranges::count_if(takeCalls(), isOrder), _given);
        const char* const hearNews = "both close\n both tap #message\n both close";  // any answer brings the news
        tell(hearNews);
        const Facts before = affairs();
        const Record hers = expectSameTowns();
        tell("both restart\n both until \"Quests\"");
        // A lost answer may hit either client, so the retries of both are added. Over the good
        // connection the sum must be 0. Her number was taken before the restart.
        EXPECT_EQ(retries + practice::whole(hers, "retries"), _lost);
        EXPECT_EQ(affairs(), before);
        EXPECT_EQ(expectSameTowns().at("affairs"), hers.at("affairs"));
    }

private:
    // Her client's facts come over the line and are compared in this process. The record is
    // returned so that the caller can compare her affairs before and after the restart.
    Record expectSameTowns() {
        expectSameTown();
        const Record hers = she().ask({{"facts", true}});
        const auto read = [&](const char* facts) { return boost::json::value_to<Facts>(hers.at(facts)); };
        expectSame(read("told"), read("stocks"), heldOf(int(practice::whole(hers, "town"))));
        return hers;
    }
    Companion& she() {
        // The companion starts with the first line that needs her, which is after arrive has set
        // up the world and the faults. The name and password must be those of her account there.
        if (!_she) _she.emplace(game(), "Gorgo", "molon labe");
        return *_she;
    }

    std::optional<Companion> _she;
    std::vector<std::string> _orders;
    // The answers that arrive has planned to lose, and the orders that tell has counted.
    int _lost = 0, _given = 0;
};

INSTANTIATE_TEST_SUITE_P(OverAGoodConnectionAndABadOne, Month, testing::Bool());

TEST_P(Month, ALetterAReservedTownAnOfferQuestsAndVillages) {
    // Eight calls are named, but the story gives 11 orders: two rewards are collected, and each
    // player unlocks a village and claims from it. Over the bad connection 8 retries are expected,
    // not 11.
    arrive(R"({"worlds": {"de1": {"players": {"1001": {
               "records": {"quests": [{"quest": "BuildMarketLevel10", "read": true},
                                      {"quest": "TradePlayerQuest", "read": true}]}}}}}})",
           {"ApiMessages.create", "ApiTownReservation.addTownReservation", "ApiBuildingMarket.createOffer",
            "ApiBuildingMarket.acceptOffer", "ApiBuildingOrder.buildUp", "ApiProgressable.progressTo",
            "ApiFarmTownPlayerRelation.unlock", "ApiFarmTownPlayerRelation.claim"});
    // The players depend on each other, so the order of the lines matters. She can open the letter
    // only once it is sent, he finds her name at Pylos only once she has reserved it, and he can
    // accept only an offer that she has made.
    tell(R"(
        he tap #message
        he tap #ICON_NEW_MESSAGE
        he tap "Recipient"
        he type "Gorgo"
        he tap "Gorgo"
        he tap "Subject"
        he type "A plan"
        he tap "Enter the text here"
        he type "Let us take "
        he tap #Editor.link
        he tap #Link.town
        he tap #Link.name
        he type "Pylos"
        he tap "Pylos"
        he until "[town]"
        he order "Send"
        he until "A plan"
        he close

        she tap #message
        she tap "A plan"
        she until "Let us take"
        she link "Pylos"
        she until "Points:"
        she order "Reserve"
        she until "Delete reservation"
        she close
        he place 811
        he tap "Info"
        he until "Gorgo"
        he close

        both tap "City"
        both building market
        she tap #MarketCreateOfferScreen
        she order #create
        he tap #MarketOffersByOthers
        he tap "100"
        he order #trade
        both close
        both wait 60
        he until "Collect reward"
        he order "Collect reward"
        he close

        he building main
        he tap #TechTree.market
        he order #GuideViewNames.CONSTRUCT_SCREEN_CONSTRUCTION_BUTTON
        he close
        he wait 30
        he until "Collect reward"
        he order "Collect reward"
        he close

        both tap "Map"
        he place 10
        she place 12
        both order #GuideViewNames.BATTLEPOINT_VILLAGE_BUILD_BUTTON
        both tap "Resources"
        both order #option1
    )");
    expectAgreement();
}

TEST_P(Month, AnAttackThatEverybodyReadsOfAHeroAndAnEvent) {
    // The event starts after 300 seconds. The story's waits of 60, 30 and 200 seconds make 290,
    // and the line that waits for "Event has started" covers what remains.
    arrive(R"({"worlds": {"de1": {
               "players": {"1001": {"coins_of_war": 60}},
               "benefits": {"1": {"benefit_type": "largeicon", "starts_in": 300, "ends_in": 604800,
                                  "params": {"type": "easter", "skin": "easter"}}}}}})",
           {"ApiTownInfo.sendUnits", "ApiReports.publishReport", "ApiMobileForumThread.create",
            "ApiMobileHeroes.buyHero", "ApiBuildingOrder.buildUp"});
    // Five orders match the five calls named above. Other taps that change something, such as
    // "Assign", are written as plain taps and are not counted.
    tell(R"(
        he place 811
        he tap "Attack"
        he tap #selectAll
        he order #action
        he close
        he wait 60
        he tap #message
        he tap "Reports"
        he tap "Sparta attacks Pylos"
        he wheel 320,600 -60
        he tap #Report.publish
        he order "Save"
        he close
        he tap "Menu"
        he tap "Alliance forum"
        he tap "General"
        he tap #ICON_NEW_THREAD
        he tap "Title"
        he type "Victory!"
        he tap "Enter the text here"
        he type "See for yourselves: "
        he tap #Editor.link
        he tap "Insert report"
        he tap "Sparta attacks Pylos"
        he order "Save"
        he until "Victory!"
        he close
        she tap "Menu"
        she tap "Alliance forum"
        she tap "General"
        she tap "Victory!"
        she until "See for yourselves"
        she link "Sparta attacks Pylos"
        she until "Troop report"
        she back
        she close
        he tap #HeroHeaderButton
        he tap "Recruit"
        he tap "Atalanta"
        he wheel 320,700 -20
        he tap "50"
        he order "OK"
        he tap "Overview"
        he tap "Assign"
        he wait 30
        he until "Unassign"
        he close
        he wait 200
        both until "Event has started"
        both back
        both tap "City"
        he building main
        he tap #TechTree.storage
        he order #GuideViewNames.CONSTRUCT_SCREEN_CONSTRUCTION_BUTTON
        he back
        he back
        he until "Event materials"
        he wait 20
    )");  // the warehouse stands
    expectAgreement();
}

// The alliance has already held Olympus for five days but five minutes. Alone, Leonidas would lose it to Hektor's
// ships.
TEST_P(Month, OlympusIsTakenAndHeldTogetherUntilTheWorldEnds) {
    // The world began 13046400 seconds ago, which is 151 days. Five days are 432000 seconds, so
    // 300 are still missing from the 431700 that the alliance has held. Hektor's ships arrive
    // after 315 seconds.
    arrive(R"({"worlds": {"de1": {"started_in": -13046400,
               "olympus_holders": {"7": {"alliance_id": 1, "seconds_held": 431700}},
               "temples": {"900": {"temple_size": "olympus"}},
               "players": {"1001": {"towns": [{"researches": {"take_over": true, "berth": true},
                               "units": {"sword": 6000, "big_transporter": 300, "colonize_ship": 1}}]},
                           "1002": {"towns": [{"units": {"bireme": 100}}]},
                           "1003": {"name": "Hektor"}},
               "other_towns": {"811": {"player_id": 1003}},
               "movements": {"950": {"type": "attack", "origin_town_id": 811, "target_town_id": 900,
                                     "arrival_in": 315, "units": {"attack_ship": 60}}}}}})",
           {"ApiTempleInfo.sendUnits"});
    // The waits of 170 and 150 seconds make 320, so Hektor's attack at 315 falls within the second
    // one, after her support has been sent. The wait of 400 is longer than the 300 seconds still
    // missing. Both players send units once, so two orders are counted, though only one answer is
    // lost.
    tell(R"(
        both tap "Menu"
        both tap "Olympus"
        both tap #OlympusMainTempleScreen
        both tap #JUMP_OLYMPUS
        he place 900
        he tap "Attack"
        he tap #selectAll
        he wheel 320,700 -60
        he tap "Conquest"
        he order #action
        he close
        he wait 170
        she place 900
        she tap "Support"
        she tap #selectAll
        she order #action
        she close
        he wait 150
        both until "Olympus has been conquered"
        both close
        he tap #message
        he tap "Reports"
        he until "Pylos attacks Olympus"
        he close
        he wait 400
        both until "The temples are closed"
        both back
        both until "This world has been won"
        both close
    )");
    expectAgreement();
}

}  // namespace
}  // namespace korvadia
