/*
 * Lets a whole world run on the practice server and checks that the client's models keep up with
 * it, first over time, then change by change, and last when the player leaves. Changes made in the
 * practice world reach the models through the call for news or a read of their own. The fixture's
 * table of what is held serves both ends: it shows that a world filled the models, and later that
 * nothing of it was left behind.
 */
#include "models/agora/BlessedTownModel.h"
#include "models/gods/PlayerArtifactLevels.h"
#include "models/heroes/PlayerHeroesModel.h"
#include "models/olympus/AllianceCommands.h"
#include "models/olympus/OlympusStatusModel.h"
#include "models/olympus/OlympusTemples.h"
#include "models/player/PlayerModel.h"
#include "models/quests/IslandQuestsModel.h"
#include "models/quests/QuestModel.h"
#include "models/town/TownModel.h"
#include "models/trade/PhoenicianTraderModel.h"
#include "models/trade/TradesModel.h"
#include "models/villages/AttackSpotModel.h"
#include "models/villages/BattlepointsModel.h"
#include "models/villages/FarmtownRelationsModel.h"
#include "models/villages/UpdatableFarmtownModel.h"
#include "models/wonders/WondersModel.h"
#include "practice/features/camp/Camp.h"
#include "practice/features/endgames/EndGames.h"
#include "practice/features/market/Trades.h"
#include "practice/features/olympus/Olympus.h"
#include "practice/features/quests/IslandQuests.h"
#include "practice/features/villages/Villages.h"
#include "server/sync/NotificationPollingService.h"
#include "server/time/HeartbeatModel.h"
#include "support/BareWorld.h"
#include "support/GameTest.h"

namespace korvadia {

namespace {

using practice::World;

class LivingWorld : public GameTest {
protected:
    int townId(int place) { return get<TownModel>().get_townList().at(place)->id; }
    // Server time is in milliseconds and the argument in seconds. The moment must still lie ahead,
    // or there would be a negative time to pass.
    void passUntil(int second) { pass(second - get<HeartbeatModel>().get_currentServertime() / 1000); }
    // Counts the calls for news since calls were last taken, and empties the list.
    int polls() { return int(std::ranges::count(takeCalls(), "ApiNotifications.mobileDummyFetch")); }
    // Asks for news at once instead of waiting for the next minute. The second that passes gives
    // the answer time to arrive.
    void fetch() {
        get<DoDummyFetchSignal>().dispatch();
        pass(1);
    }
    // Gives the first village that meets the condition. It throws where there is none, so a test
    // cannot go on with an empty reference when the world's data have changed.
    template <class Condition>
    Ref<FarmtownRelation> village(Condition isIt) {
        for (const auto& [id, relation] : get<FarmtownRelationsModel>().get_farmTownRelations())
            if (isIt(*relation)) return relation;
        throw std::runtime_error("there is no such village");
    }
    // For each kind of data, whether the model holds any.
    std::map<std::string, bool> held(int town) {
        // Some entries accept a setting as well as a state, such as the days Olympus must be held
        // or the cooldown of the blessing. Leftovers are thus found even when Olympus is not
        // running or the town is not blessed.
        auto& olympus = get<OlympusStatusModel>();
        const auto artifacts = get<PlayerArtifactLevels>().getOwnedArtifacts();
        return {{"battle points", get<BattlepointsModel>().get_battlepointsForActivePlayer() > 0},
                {"unlocked villages", get<FarmtownRelationsModel>().get_unlockedFarmtownsCount() > 0},
                {"camp", bool(get<AttackSpotModel>().get_attackSpotData())},
                {"trades", !get<TradesModel>().getTradesForTown(town).empty()},
                {"merchant", get<PhoenicianTraderModel>().isInTown(town)},
                {"island quests", !get<IslandQuestsModel>().get_islandQuestsAsVector().empty()},
                {"olympus", olympus.isRunning() || olympus.olympusHoldDays > 0},
                {"temples", bool(get<OlympusTemples>().getOlympus())},
                {"movements", !get<AllianceCommands>().getDataForView().empty()},
                {"wonders", get<WondersModel>().worldWondersAgeStartsAt > 0},
                {"blessing",
                 get<BlessedTownModel>().isBlessedTown(town) || get<BlessedTownModel>().cooldownDurationDays > 0},
                {"artifacts", artifacts->getForType("palladion") > 0}};
    }
    // The map sorts its keys, so the names come in alphabetical order, and the expectations below
    // have to list them that way.
    std::vector<std::string> namesOfHeld(int town) {
        std::vector<std::string> names;
        for (const auto& [name, isHeld] : held(town))
            if (isHeld) names.push_back(name);
        return names;
    }
    // Switches to a world without any of this data and expects the models to be empty. In the
    // quiet hour that follows, 3600 / 60 = 60 calls are due. A timer still running for the old
    // world would add to them.
    void leaveForAnEmptyWorld() {
        // The id is taken before the switch, as trades, merchant and blessing are asked for by the
        // town of the old world.
        const int town = townId(0);
        switchToABareWorld(game());
        EXPECT_THAT(namesOfHeld(town), testing::IsEmpty());
        EXPECT_THAT(get<FarmtownRelationsModel>().get_farmTownRelations(), testing::IsEmpty());
        EXPECT_EQ(get<UpdatableFarmtownModel>().getCurrentElementNumber(), 0);
        takeCalls();
        pass(3600);
        EXPECT_NEAR(takeCalls().size(), 60, 2) << "only the call for news, once a minute";
    }
};

// Four things come due without a tap: a village's loot, a trade, a hero's cure and a village's
// upgrade. Each time the clock stops a second short, so that the state before can be compared with
// the state after.
TEST_F(LivingWorld, GoesOnWhileNobodyTaps) {
    enter("empire");
    auto& relations = get<FarmtownRelationsModel>();
    int told = 0;
    relations.farmtownClaimStatusChangedSignal->add(this, [&] { ++told; });
    const auto waiting = village([](auto& one) { return one.get_isUnlocked() && !one.isReadyToClaim; });
    passUntil(waiting->lootableAtInSec - 1);
    EXPECT_FALSE(waiting->isReadyToClaim);
    // Together with the second left over, this ends just under one second after the loot is ready.
    // The further minute shows that the signal is not repeated.
    pass(1.999);
    EXPECT_TRUE(waiting->isReadyToClaim);
    pass(60);
    EXPECT_EQ(told, 1);

    const auto trade = get<TradesModel>().getTradesForTown(townId(2)).at(0);
    passUntil(trade->arrivalAtInSec - 1);
    // Drops the calls made on the way, so that polls() counts only those of the 20 seconds around
    // the arrival.
    takeCalls();
    get<TownModel>().resourceTick(get<HeartbeatModel>().get_currentServertime());
    // Brings the resources up to the current server time before reading them, or the two readings
    // would not be comparable. The difference of 2 allowed below leaves room for what the town
    // produces itself.
    const auto wood = [&] {
        get<TownModel>().updateAllTownResources(get<HeartbeatModel>().get_currentServertime());
        return get<TownModel>().getTownById(townId(2))->resources->get_wood();
    };
    const int before = wood();
    pass(20);
    EXPECT_EQ(polls(), 1);
    EXPECT_THAT(get<TradesModel>().getTradesForTown(townId(2)), testing::IsEmpty());
    EXPECT_NEAR(wood(), before + trade->resources->get_wood(), 2);

    // Looks the hero up anew at each use, so the check after the cure does not depend on an object
    // fetched before it. A time of 0 means that no cure is under way.
    const auto hero = [&] { return get<PlayerHeroesModel>().getPlayerHeroByType("anysia"); };
    passUntil(hero()->curedAtInSeconds - 1);
    takeCalls();
    pass(20);
    EXPECT_EQ(polls(), 1);
    EXPECT_EQ(hero()->curedAtInSeconds, 0);

    const auto growing = village([](auto& one) { return one.upgradeFinishedAtInSec > 0; });
    passUntil(growing->upgradeFinishedAtInSec - 1);
    EXPECT_TRUE(relations.isFarmtownUpgradeInProgress(growing->farmtownId));
    takeCalls();
    pass(20);
    EXPECT_EQ(polls(), 1);
    EXPECT_EQ(relations.getFarmtownLevelByFarmtownId(growing->farmtownId), growing->expansionStage + 1);
}

// Changes one record of each kind in a single visit to the practice world, then fetches once.
// Every model must find its own part in the same batch of news.
TEST_F(LivingWorld, TellsEachChangeByItsSubject) {
    enter("empire");
    const int player = get<PlayerModel>().playerId, town = townId(1);
    const int locked = village([](auto& one) { return !one.get_isUnlocked(); })->farmtownId;
    // One quest is dropped and two are added below, so this number has to grow by 2 - 1 = 1.
    const int viable = get<IslandQuestsModel>().get_viableIslandQuestAmount();
    inWorld([&](World& world) {
        practice::Record& his = *world.find("players", player);
        practice::Record& relation = practice::relationWith(world, player, locked);
        relation["level"] = 1;
        practice::tellRelation(world, relation);
        his["battle_points"] = 3;
        practice::tellBattlePoints(world, his);
        his["camp"] = {{"reward", {{"power_id", "favor_boost"}, {"configuration", practice::Record()}}}};
        practice::tellCamp(world, his);
        practice::moveMerchant(world, his, town);
        // The trade arrives in 9 seconds and fetch lets only one pass, so it is still under way
        // when it is looked for.
        practice::sendTrade(
            world,
            {{"origin_town_type", "premium_exchange"}, {"destination_town_id", town}, {"arrival_at", world.now() + 9}});
        practice::dropIslandQuest(world, world.table("island_quests").begin()->first);
        for (const char* quest : {"TheBrothel", "TearOffThePast"})
            practice::tellIslandQuest(world, world.add("island_quests", {{"player_id", player}, {"quest", quest}}));
        practice::tellTemple(world, world.add("temples", {{"id", 999}}));
        // A command without counts makes no row, and neither does one to an unknown temple. That
        // is why an attack is set and the temple is told as well.
        world.add("temple_commands", {{"alliance_id", 1}, {"temple_id", 999}, {"count_attacks", 1}});
    });
    fetch();
    EXPECT_EQ(get<FarmtownRelationsModel>().getFarmtownLevelByFarmtownId(locked), 1);
    EXPECT_EQ(get<BattlepointsModel>().get_battlepointsForActivePlayer(), 3);
    EXPECT_EQ(get<AttackSpotModel>().get_attackSpotData()->reward->power->powerType, "favor_boost");
    EXPECT_TRUE(get<PhoenicianTraderModel>().isInTown(town));
    EXPECT_EQ(get<TradesModel>().getTradesForTown(town).at(0)->originTownName, "Gold exchange");
    EXPECT_EQ(get<IslandQuestsModel>().get_viableIslandQuestAmount(), viable + 1);
    EXPECT_EQ(get<AllianceCommands>().getDataForView().back()->temple_name, "Temple of Zeus");
}

TEST_F(LivingWorld, RaisesTheTemplesOfItsAge) {
    enter(R"({"worlds": {"de1": {"started_in": -7775400}}})");  // ten minutes before the world's 90th day
    auto& olympus = get<OlympusStatusModel>();
    EXPECT_EQ(olympus.stage, "pre_temple_stage");
    EXPECT_FALSE(get<QuestModel>().get_isAnyGuidedQuestActive());
    // Goes one second beyond the announced change of stage. The model is then asked to read, so
    // the new stage does not depend on when the next news comes.
    passUntil(olympus.getNextStageTimestamp() + 1);
    olympus.read();
    pass(1);
    EXPECT_EQ(olympus.stage, "small_temple_stage");
    const auto temples = get<OlympusTemples>().getTemplesOfSize();
    EXPECT_EQ(temples.size(), 40u);
    // Each temple must be the one found at its own place, which also proves that no two of them
    // share a place.
    for (const auto& temple : temples) {
        EXPECT_GE(std::min(temple->island_x, temple->island_y), 100);
        EXPECT_EQ(get<OlympusTemples>().getTempleAtPosition(temple->island_x, temple->island_y), temple);
    }
}

class LeftWorld : public LivingWorld, public testing::WithParamInterface<const char*> {};
// The two worlds complement each other: together they fill all twelve kinds of data in held(), so
// no kind goes unchecked at the logout.
INSTANTIATE_TEST_SUITE_P(LivingWorld, LeftWorld, testing::Values("empire", "classic"));

TEST_P(LeftWorld, IsGoneAtTheLogout) {
    enter(GetParam());
    const int town = townId(0);
    play("logout");
    EXPECT_THAT(namesOfHeld(town), testing::IsEmpty());
}

TEST_F(LivingWorld, AnEmpireStaysBehind) {
    enter("empire");
    // Shows first that the models are filled. Without this, finding them empty later would prove
    // nothing.
    EXPECT_THAT(namesOfHeld(townId(0)),
                testing::ElementsAre("battle points", "camp", "island quests", "merchant", "movements", "olympus",
                                     "temples", "trades", "unlocked villages"));
    leaveForAnEmptyWorld();
}

TEST_F(LivingWorld, AClassicWorldStaysBehind) {
    enter("classic");
    EXPECT_THAT(namesOfHeld(townId(0)), testing::ElementsAre("artifacts", "blessing", "unlocked villages", "wonders"));
    // The start of the age is already known, which is why "wonders" is held, but it still lies
    // ahead.
    EXPECT_FALSE(get<WondersModel>().isWorldWondersStartedOrGracePeriod());
    inWorld([](World& world) {
        practice::startAgeOfWonders(world);
        // The first artifact in the table has to be the palladion, since its new level is looked
        // for under that type.
        practice::Record& artifact = world.table("artifacts").begin()->second;
        artifact["level"] = 9;
        practice::tellArtifact(world, artifact);
    });
    fetch();
    EXPECT_TRUE(get<WondersModel>().isWorldWondersStartedOrGracePeriod());
    EXPECT_EQ(get<PlayerArtifactLevels>().getOwnedArtifacts()->getForType("palladion"), 9);
    leaveForAnEmptyWorld();
    EXPECT_FALSE(get<WondersModel>().isWorldWondersStartedOrGracePeriod());
}

}  // namespace

}  // namespace korvadia
