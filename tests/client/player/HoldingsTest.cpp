/*
 * Plays the whole client against the practice world and checks that what a player owns follows the
 * server. Tests change the server's records through inWorld() or withPlayer(), let time pass, and
 * then ask the client's models. answers() gathers one number from many models, so that a full
 * world, a bare one and a logout can be compared as a whole. Its zeros mean something because the
 * same questions have answers above zero in the full world.
 */
#include "models/alliance/AllianceModel.h"
#include "models/alliance/AlliancePactsModel.h"
#include "models/benefits/BenefitsCollection.h"
#include "models/buildings/BuildingOrderModel.h"
#include "models/gifts/DailyLoginBonusAvailableSignal.h"
#include "models/gifts/LoginBonusFacade.h"
#include "models/heroes/HeroesMetaModel.h"
#include "models/heroes/PlayerHeroesModel.h"
#include "models/heroes/StaticHeroesModel.h"
#include "models/player/AwardsModel.h"
#include "models/player/PlayerModel.h"
#include "models/player/PlayerRankingModel.h"
#include "models/player/PlayerSettingsModel.h"
#include "models/premium/DataAdvisor.h"
#include "models/premium/InstantBuyModel.h"
#include "models/premium/PlayerLedgerModel.h"
#include "models/premium/PremiumFeaturesModel.h"
#include "models/premium/PremiumModel.h"
#include "models/reports/DataReport.h"
#include "models/reports/ReportModel.h"
#include "models/reports/ReportStatusModel.h"
#include "models/town/TownModel.h"
#include "practice/Player.h"
#include "practice/Town.h"
#include "practice/features/alliance/Alliances.h"
#include "practice/features/reports/Reports.h"
#include "server/sync/NotificationPollingService.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"
#include "support/BareWorld.h"
#include "support/GameTest.h"

namespace korvadia {

namespace {

// What a player has in a world. The practice world answers.
class Holdings : public GameTest {
protected:
    // The server time is kept in milliseconds; the part below a second is cut off.
    int now() { return toInt(get<HeartbeatModel>().get_currentServertime() / 1000); }
    // Changes the player's record on the server, and has the client fetch the news.
    void withPlayer(const std::function<void(practice::World&, practice::Record&)>& work) {
        const int id = get<PlayerModel>().playerId;
        inWorld([&](practice::World& world) { work(world, *world.find("players", id)); });
        // The change is made on the server alone, so the client has to ask for it, and the second
        // that follows lets the answer arrive.
        get<DoDummyFetchSignal>().dispatch();
        pass(1);
    }
    bool asksBefore(const char* spending) {
        return get<PlayerSettingsModel>().get_playerSettings().asksBefore(spending);
    }

    // Each entry has to be above 0 in the "empire" world, and 0 both in a bare world and after the
    // logout; a new one must keep to this or the tests below fail. Truths count as 0 or 1, and
    // lists and names by their length.
    std::map<std::string, int> answers() {
        const auto count = [](const auto& all) { return static_cast<int>(all.size()); };
        return {
            {"gold", get<PlayerLedgerModel>().get_gold()},
            {"coins", get<PlayerLedgerModel>().get_coins().coinsOfWar},
            {"prices", get<InstantBuyModel>().hasPrices(InstantBuyModel::RESEARCH)},
            {"costs", get<PremiumModel>().extendPowerCost},
            {"advisors", DataAdvisor::getByType("trader") != nullptr},
            {"curator", get<PremiumFeaturesModel>().getEndTimeFor("curator")},
            {"extension", get<PlayerSettingsModel>().get_advisorAutoExtendSettings().isAutoExtendActiveFor("curator")},
            {"hints", count(get<PlayerSettingsModel>().get_playerSettings().premiumSettings)},
            {"bought", get<PlayerModel>().hasSuccessfullyPurchasedGold},
            {"rank", get<PlayerRankingModel>().get_playerRank()},
            {"award", get<AwardsModel>().hasPlayerAward("master_builder")},
            {"hero types", count(HeroTypes::HERO_TYPES)},
            {"kinds of heroes", get<StaticHeroesModel>().get_numberOfAvailableHeroes()},
            {"heroes", count(get<PlayerHeroesModel>().getPlayerHeroesAsVector())},
            {"slots", get<HeroesMetaModel>().get_heroesMetaModelData() != nullptr},
            {"alliance", get<AllianceModel>().get_isInAlliance()},
            {"its name", count(get<AllianceModel>().get_allianceName())},
            {"rights", get<AllianceModel>().get_rights().invite},
            {"partners", count(get<AlliancePactsModel>().get_partners())},
            {"enemies", count(get<AlliancePactsModel>().get_enemies())},
            {"messages", get<ReportStatusModel>().get_reportStatusData().numberOfNewMessages},
            {"publishable", DataReport::isPublishable("fight")},
            {"benefits", get<BenefitsCollection>().hasAugmentationBenefits()},
            {"gift", get<LoginBonusFacade>().get_isGiftAvailable()},
            {"ladder", count(get<LoginBonusFacade>().get_giftsList())}};
    }
};

TEST_F(Holdings, TheServerTakesThePriceThatTheClientNames) {
    enter(R"({"gold": 500})");
    auto& orders = get<BuildingOrderModel>();
    int goldChanges = 0;
    // Adds 1 for an update that changed the gold and 0 for any other.
    get<PlayerLedgerUpdateSignal>().add(
        this, [&](const PlayerLedgerUpdateData& change) { goldChanges += change.get_hasGoldUpdated(); });

    // Up to 300 seconds the rest is free. Of 500 gold, the order with 600 seconds left takes 5,
    // the one with 300 takes nothing, and the one with 301 takes 5 again, which leaves 490.
    for (const auto& [left, price, gold] : {std::tuple{600, 5, 495}, {300, 0, 495}, {301, 5, 490}}) {
        const int town = get<TownModel>().get_activeTownId();
        practice::Id order = 0;
        inWorld([&, left = left](practice::World& world) {
            order = world.newId();
            world.add("building_orders", {{"id", order},
                                          {"town_id", town},
                                          {"building_type", "farm"},
                                          {"to_be_completed_at", world.now() + left}});
        });
        EXPECT_EQ(get<InstantBuyModel>().getGoldCost(left, InstantBuyModel::BUILDING_CONSTRUCTION), price);
        if (price > 0) {
            // A price that is one too low is refused with a message, and the order stays. A free
            // order has no lower price to try.
            orders.instantBuyBuildingOrder(int(order), price - 1);
            see("The price has changed.");
            // Sets the full time again. If a second had passed, the order with 301 seconds left
            // would have become free, and the right price would no longer be 5.
            inWorld([&, left = left](practice::World& world) {
                (*world.find("building_orders", order))["to_be_completed_at"] = world.now() + left;
            });
        }
        orders.instantBuyBuildingOrder(int(order), price);
        pass(1);
        inWorld([](practice::World& world) { EXPECT_TRUE(world.table("building_orders").empty()); });
        EXPECT_EQ(get<PlayerLedgerModel>().get_gold(), gold);
    }
    // The free order and the refused attempts must not be told as changes of gold.
    EXPECT_EQ(goldChanges, 2);
}

TEST_F(Holdings, TheQueueIsLongWhileTheCuratorServes) {
    enter(R"({"advisors": {"curator": {"ends_in": 60}}})");
    // Counts up from no orders until the queue is called full, which gives its length without
    // placing any.
    const auto length = [&] {
        int orders = 0;
        while (!get<PremiumModel>().isBuildingOrderQueueFull(orders)) ++orders;
        return orders;
    };
    EXPECT_EQ(length(), 7);
    // The curator's time ends exactly here, and the queue falls from 7 places to 2.
    pass(60);
    EXPECT_EQ(length(), 2);
    withPlayer([](auto& world, auto& player) { practice::hireAdvisor(world, player, "curator", world.now() + 60); });
    EXPECT_EQ(length(), 7);
}

TEST_F(Holdings, AHeroIsCuredThroughOneRoundOfPolling) {
    enter(R"({"records": {"heroes": [{"type": "anysia", "home_town": 0, "cured_in": 90, "town_arrival_in": 60}]}})");
    const auto hero = [&] { return get<PlayerHeroesModel>().getPlayerHeroByType("anysia"); };
    // Stops about two seconds before the cure, when the hero is still injured.
    pass(hero()->curedAtInSeconds - now() - 2);
    EXPECT_TRUE(hero()->isInjured(now() * 1000.0));
    // Forgets the calls so far, so that the list below shows just what the cure sets off.
    takeCalls();
    pass(30);
    // One call must do, although the wait goes on for most of half a minute after the cure.
    EXPECT_THAT(takeCalls(), testing::ElementsAre("ApiNotifications.mobileDummyFetch"));
    EXPECT_EQ(hero()->curedAtInSeconds, 0);
    // The arrival lay 30 seconds before the cure, and the same answer clears both times.
    EXPECT_EQ(hero()->townArrivalAtSecs, 0);
}

// Runs the test below once in each of the two worlds named here.
class DailyGift : public Holdings, public testing::WithParamInterface<const char*> {};
INSTANTIATE_TEST_SUITE_P(Holdings, DailyGift, testing::Values("empire", "classic"));

TEST_P(DailyGift, TheNextGiftIsReadAfterTheServersMidnight) {
    enter(GetParam(), R"({"gift": {"level": 2, "accepted_in": -1}})");
    auto& gifts = get<LoginBonusFacade>();
    std::vector<bool> told;
    get<DailyLoginBonusAvailableSignal>().add(this, [&](bool isThere) { told.push_back(isThere); });
    gifts.read();
    pass(1);
    // The gift was accepted a second ago, so none is there. Emptying the list makes sure that a
    // later true comes from after midnight.
    EXPECT_THAT(std::exchange(told, {}), testing::ElementsAre(false));

    // The test itself ties the reading to the midnight signal, as it also called the first read by
    // hand.
    get<LocalMidnightSignal>().add(this, [&] { gifts.read(); });
    // Waits until 58 seconds after the server's midnight, when the new gift is not yet known. The
    // next five seconds bring it, so the client reads clearly after midnight and not at the
    // stroke.
    pass(practice::nextMidnight(now()) - now() + 58);
    EXPECT_FALSE(gifts.get_isGiftAvailable());
    pass(5);
    EXPECT_THAT(told, testing::Contains(true));
    EXPECT_EQ(gifts.get_currentLevel(), 3);
    // Levels count from 0, so level 3 is the fourth entry of the ladder.
    EXPECT_EQ(gifts.get_giftsList().at(3)->options.at(0)->optionValue, 400);
}

TEST_F(Holdings, APlayerWhoIsPutOutOfAnAllianceHasNoPartnersAtOnce) {
    enter("empire");
    const auto& pacts = get<AlliancePactsModel>();
    ASSERT_EQ(pacts.get_partners().size(), 1u);
    inWorld([&](practice::World& world) {
        // Makes sure that the enemy is a real alliance with members, so the relations that vanish
        // below did exist.
        EXPECT_GT(practice::membersOf(world, *pacts.get_enemies().begin()).size(), 5u);
    });
    std::vector<std::size_t> relations;
    // Counts the relations at the moment of the signal. They must be gone by then, since a
    // listener may read them at once; a single 0 also shows that the signal comes once.
    get<UpdateAllianceInformationSignal>().add(
        this, [&] { relations.push_back(pacts.get_partners().size() + pacts.get_enemies().size()); });
    // Alliance 0 stands for none on the server, where the client's pacts then say -1.
    withPlayer([](auto& world, auto& player) { practice::changeAlliance(world, player, 0); });
    EXPECT_THAT(relations, testing::ElementsAre(0));
    EXPECT_EQ(pacts.get_allianceId(), -1);
    EXPECT_FALSE(get<AllianceModel>().get_isInAlliance());
}

TEST_F(Holdings, RankAwardsAndReportsFollowTheServer) {
    enter();
    const int rank = get<PlayerRankingModel>().get_playerRank();
    withPlayer([](practice::World& world, practice::Record& player) {
        const practice::Id id = practice::whole(player, "id");
        for (const char* building : {"main", "farm", "lumber", "stoner", "ironer", "storage", "academy"})
            practice::setLevel(*world.find("towns", world.townsOf(id).front()), building, 25);
        practice::grantAward(world, player, "master_builder");
        // One report more than a page holds, so that the second page has exactly one.
        for (int i = 1; i <= 26; ++i)
            practice::sendReport(world, {{"player_id", id}, {"type", "trade"}, {"subject", std::to_string(i)}});
    });
    // A better rank is a smaller number, and the raised buildings must bring it down.
    EXPECT_LT(get<PlayerRankingModel>().get_playerRank(), rank);
    EXPECT_TRUE(get<AwardsModel>().hasPlayerAward("master_builder"));
    EXPECT_EQ(get<ReportStatusModel>().get_reportStatusData().numberOfNewReports, 26);

    std::vector<std::string> ends;
    // Notes the first and last subject of each page, which shows both its order and its borders.
    get<ReportSignalMap>().add(ReportSignalMap::ON_UPDATE_REPORTS_DATA_SUCCESS, this, [&](const ListPage& page) {
        ends.push_back(as<ReportData>(page.items.front())->subject + " to " +
                       as<ReportData>(page.items.back())->subject);
    });
    // The newest report comes first: offset 0 gives 26 down to 2, and offset 25 gives the oldest
    // alone.
    for (const int offset : {0, 25}) {
        get<ReportModel>().updateReportsData(offset);
        pass(1);
    }
    EXPECT_THAT(ends, testing::ElementsAre("26 to 2", "1 to 1"));
}

TEST_F(Holdings, NothingFollowsThePlayerIntoAWorldThatTellsNothing) {
    using testing::_, testing::Each, testing::Gt, testing::Pair;
    enter("empire");
    // Without this check a question that is always answered with 0 would pass the next one
    // unnoticed.
    EXPECT_THAT(answers(), Each(Pair(_, Gt(0))));

    switchToABareWorld(game());
    EXPECT_THAT(answers(), Each(Pair(_, 0)));
    // With nothing known about the hints, the client asks before it spends.
    EXPECT_TRUE(asksBefore("extend_power"));
}

TEST_F(Holdings, NothingIsLeftAfterTheLogout) {
    using testing::_, testing::Each, testing::Pair;
    enter("empire");
    play("logout");
    EXPECT_THAT(answers(), Each(Pair(_, 0)));
    // The player's id falls back to -1 and not to 0, so it is checked apart from the rest.
    EXPECT_EQ(get<PlayerModel>().playerId, -1);
}

TEST_F(Holdings, AHintStaysOffAfterARestartButNotWhileItIsUnknown) {
    // Twenty seconds leave time for the login after the restart. ASSERT_TRUE needs a function that
    // returns void, so this lambda cannot give a result.
    const auto restart = [&] {
        game().restart();
        pass(20);
        ASSERT_TRUE(get<PlayerModel>().get_playerCredentials());
    };
    enter();
    get<PlayerSettingsModel>().changePremiumConfirmationSetting(false, "extend_power");
    // The setting has to reach the server before the restart, because the client reads it from
    // there afterwards.
    pass(1);
    restart();
    EXPECT_FALSE(asksBefore("extend_power"));
    EXPECT_TRUE(asksBefore("buy_hero_slot"));

    // Cuts the reading of the hints, with enough repeats to cover further attempts. The hint was
    // switched off on the server, but as long as the client cannot know this it has to ask.
    servers().add({.kind = practice::Fault::Cut, .times = 9, .call = "ApiPlayerHints.read"});
    restart();
    EXPECT_TRUE(asksBefore("extend_power"));
}

}  // namespace

}  // namespace korvadia
