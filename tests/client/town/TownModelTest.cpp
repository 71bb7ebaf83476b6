/*
 * Checks how a player's towns are kept, sorted, switched, renamed and let grow. Records come in
 * through enter, change and remove, time through the resource ticks, and the results leave as
 * signals. One witness writes signals of several kinds into a single list, so the tests can check
 * their order as well as their content. Calls to the server are answered by hand, so something can
 * happen between a request and its answer.
 */
#include "models/town/TownModel.h"

#include "foundation/device/DeviceStorageHelper.h"
#include "messages/ErrorSignals.h"
#include "models/town/TownCommands.h"
#include "support/ToldWorld.h"

namespace korvadia {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Ids = std::vector<int>;

class TownModelTest : public ToldWorld {
protected:
    struct Witness : Listener {
        void hearActive(const Ref<TownVo>& town) { told.push_back("active " + std::to_string(town->id)); }
        void hearAdded(const Ref<TownVo>& town) { told.push_back("added " + std::to_string(town->id)); }
        void hearRemoved(const Ref<TownVo>& town) {
            told.push_back("removed " + (town ? std::to_string(town->id) : "none"));
        }
        void hearUpdate(const TownUpdateData& update) {
            told.push_back("updated " + std::to_string(update.elementId) + ":" +
                           std::to_string(update.updatedProperties));
        }
        void hearError(const Ref<AError>& error) { told.push_back(error->toString()); }
        void hearRenamed() { told.push_back("renamed"); }
        void hearNotRenamed(const std::string& why) { told.push_back("not renamed: " + why); }
        std::vector<std::string> told;
    };

    TownModelTest() {
        get<ActiveTownChangedSignal>().add(&witness, &Witness::hearActive);
        get<TownUpdateSignal>().add(&witness, &Witness::hearUpdate);
        get<ErrorSignal>().add(&witness, &Witness::hearError);
        get<TownSignalMap>().add(TownSignalMap::SET_TOWN_NAME_SUCCESS, &witness, &Witness::hearRenamed);
        get<TownSignalMap>().add(TownSignalMap::SET_TOWN_NAME_FAILED, &witness, &Witness::hearNotRenamed);
        model.addTownSignal.add(&witness, &Witness::hearAdded);
        model.removeTownSignal.add(&witness, &Witness::hearRemoved);
    }
    void enterTowns(const Ids& ids, int initialTownId = 0) {
        std::vector<std::string> records;
        for (const int id : ids) records.push_back(town(id));
        enter(towns(records), initialTownId);
        // Entering can send signals of its own; they are dropped, so that a test sees just what it
        // causes.
        witness.told.clear();
    }
    static Ids idsOf(const TownModel::Towns& towns) {
        Ids ids;
        for (const auto& town : towns) ids.push_back(town->id);
        return ids;
    }
    std::vector<std::string> takeTold() { return std::exchange(witness.told, {}); }

    TownModel& model = get<TownModel>();
    Witness witness;
};

TEST_F(TownModelTest, OpensTheTownOfTheLastVisit) {
    enterTowns({9, 2, 5}, 9);
    EXPECT_EQ(idsOf(model.get_townList()), (Ids{2, 5, 9}));
    EXPECT_EQ(model.get_activeTownId(), 9);
    EXPECT_EQ(DeviceStorageHelper::get_currentTownId(), 9);
    leave();
    EXPECT_FALSE(model.get_hasTowns());
    // Town 7 isn't among the three, so the choice falls on 2, the first by id.
    enterTowns({9, 2, 5}, 7);
    EXPECT_EQ(model.get_activeTownId(), 2) << "the active town is gone";
}

TEST_F(TownModelTest, SortsAndTurnsRound) {
    // Letter case doesn't matter for names, so athens comes before Corinth. Free population is 7,
    // 4 and 4.
    enter(towns({town(1, R"("name":"Delphi","points":30,"population":{"max":9,"blocked":2})"),
                 town(2, R"("name":"athens","points":30,"population":{"max":9,"blocked":5})"),
                 town(3, R"("name":"Corinth","points":70,"population":{"max":9,"blocked":5})")}));
    const auto sorted = [&](TownModel::SortType type) {
        model.updateTownListSorted(type);
        return idsOf(model.get_sortedTownList());
    };
    EXPECT_EQ(idsOf(model.get_sortedTownList()), (Ids{2, 3, 1})) << "by name at first";
    EXPECT_EQ(sorted(TownModel::SORT_BY_NAME), (Ids{1, 3, 2})) << "so sorting by name once more reverses the order";
    // A new type starts in its own direction, points from the highest. Of the two towns with 30
    // points, athens stands before Delphi; the same type again turns the whole list round, ties
    // included.
    EXPECT_EQ(sorted(TownModel::SORT_BY_POINTS), (Ids{3, 2, 1}));
    EXPECT_EQ(sorted(TownModel::SORT_BY_POINTS), (Ids{1, 2, 3}));
    EXPECT_EQ(sorted(TownModel::SORT_BY_POPULATION), (Ids{1, 2, 3}));
    EXPECT_EQ(sorted(TownModel::SORT_BY_ID), (Ids{1, 2, 3}));
    EXPECT_EQ(idsOf(model.get_townList()), (Ids{1, 2, 3}));

    change("Town", town(4, R"("name":"Byzantium")"));
    EXPECT_EQ(idsOf(model.get_sortedTownList()), (Ids{1, 2, 3, 4}));
    // The first call sorts forward because the type is new, the second reverses. Chalkis belongs
    // between Byzantium and Corinth, so in reverse it lands between towns 3 and 4.
    sorted(TownModel::SORT_BY_NAME);
    sorted(TownModel::SORT_BY_NAME);
    change("Town", town(5, R"("name":"Chalkis")"));
    EXPECT_EQ(idsOf(model.get_sortedTownList()), (Ids{1, 3, 5, 4, 2}))
        << "a new town is sorted in, also in reverse order";
}

TEST_F(TownModelTest, ALostTownGivesWayToItsNeighbour) {
    // The scroll direction picks the neighbour: of 2, 5 and 9, losing 5 leads up to 9 or down to
    // 2. The ends don't mirror each other: 9 going up leads to 2, but 2 going down leads to 5.
    const struct {
        int active;
        bool isAscending;
        int next;
    } cases[] = {{5, true, 9}, {5, false, 2}, {2, false, 5}, {9, true, 2}};
    for (const auto& [active, isAscending, next] : cases) {
        enterTowns({2, 5, 9}, active);
        model.isCitylistScrollDirectionAscending = isAscending;
        remove("Town", active);
        EXPECT_EQ(model.get_activeTownId(), next) << active << (isAscending ? " up" : " down");
        // The next town is made active before the loss is told, so a listener that hears of the
        // loss finds an active town that still exists.
        EXPECT_THAT(takeTold(),
                    ElementsAre("active " + std::to_string(next), "updated " + std::to_string(active) + ":-1",
                                "removed " + std::to_string(active)));
        EXPECT_EQ(model.get_sortedTownList().size(), 2u);
        leave();
    }
    enterTowns({3});
    remove("Town", 3);
    EXPECT_EQ(model.get_activeTownId(), 3) << "the screens have something to show until the player has left";
    EXPECT_TRUE(model.get_hasNoTowns());
    // An unknown id is still told as removed, but with null for the town, so listeners must expect
    // that.
    remove("Town", 44);
    EXPECT_THAT(takeTold(), ElementsAre("updated 3:-1", "removed 3", "updated 44:-1", "removed none"));
}

TEST_F(TownModelTest, AnUnknownTownIsNoTownToGoTo) {
    enterTowns({2, 5}, 5);
    // The model doesn't hold this town, so it is refused: town 5 stays active and an error is
    // sent.
    auto lost = make<TownVo>();
    lost->id = 7;
    model.set_activeTown(lost);
    EXPECT_EQ(model.get_activeTownId(), 5);
    EXPECT_THAT(takeTold(), ElementsAre("ReloginUserError"));
    get<ChangeActiveTownSignal>().dispatch(model.getTownById(5));
    EXPECT_THAT(takeCalls(), IsEmpty()) << "the town is active already";
    get<ChangeActiveTownSignal>().dispatch(model.getTownById(2));
    EXPECT_THAT(takeCalls(), ElementsAre("ApiCommandsMenuBubble.forceUpdate"));
    EXPECT_ANY_THROW(get<ChangeActiveTownSignal>().dispatch(nullptr));
}

TEST_F(TownModelTest, TellsWhatAChangeHasTouched) {
    const std::string before =
        R"("name":"Argos","god":"zeus","resources":{"wood":499.6,"stone":5,"iron":6},"population":{"max":9,"blocked":4},"production":{"wood":7200},
        "storage_volume":500,"storage":800,"available_trade_capacity":70)";
    // Small drifts of wood pass as untouched: 0.4 and 4 more tell nothing, 5.4 more does. storage
    // wins over storage_volume, so dropping the latter changes nothing, while dropping storage
    // itself does. Stone or trade capacity that goes missing counts as a change too.
    const struct {
        const char *from, *to;
        int touched;
    } cases[] = {
        {"499.6", "500", 0},
        {"499.6", "503.6", 0},
        {"499.6", "505", TownUpdateData::RESOURCES},
        {"\"stone\":5,", "", TownUpdateData::RESOURCES},
        {"\"max\":9", "\"max\":8", TownUpdateData::POPULATION},
        {"zeus", "hera", TownUpdateData::GOD},
        {"Argos", "Sparta", TownUpdateData::NAME},
        {":70", ":71", TownUpdateData::TRADE_CAPACITY},
        {"\"storage_volume\":500,", "", 0},
        {",\"storage\":800", "", TownUpdateData::STORAGE},
        {"7200", "7300", TownUpdateData::PRODUCTION},
        {",\"available_trade_capacity\":70", "", TownUpdateData::TRADE_CAPACITY},
    };
    for (const auto& [from, to, touched] : cases) {
        TownVo town;
        town.set_data(JsonValue::parse("{\"id\":3," + before + "}"));
        std::string after = before;
        // Replaces the first match, so the text must occur in the record; if it doesn't, replace
        // throws.
        after.replace(after.find(from), std::string(from).size(), to);
        const auto update = town.getTownUpdateData(JsonValue::parse("{\"id\":3," + after + "}"));
        EXPECT_EQ(update.updatedProperties, touched) << from << " -> " << to;
        EXPECT_TRUE(update.isUpdatedElement(3));
    }
}

TEST_F(TownModelTest, ANewTownIsAddedBeforeItIsUpdated) {
    change("Town", town(8));
    EXPECT_THAT(takeTold(), IsEmpty()) << "no world yet";
    enterTowns({2});
    // The zeros match what a new town starts with, so the update has no bits set. The added signal
    // has to come first, or listeners would hear of an update to a town they don't know yet.
    change("Town", town(8, R"("available_trade_capacity":0,"storage":0,"resources":{"wood":0,"stone":0,"iron":0})"));
    EXPECT_THAT(takeTold(), ElementsAre("added 8", "updated 8:0"));
    change("Town", R"({"name":"Nowhere"})");
    EXPECT_THAT(takeTold(), IsEmpty());
}

TEST_F(TownModelTest, ResourcesGrowUpToTheStorage) {
    // Growth is production / 3600 for each second, cut off at the storage of 1000, and true means
    // that the whole number has risen. 10.2 + 0.5 stays at 10, 10.9 + 0.5 reaches 11. A stock of
    // 1200 is cut to 1000, which is no rise.
    const struct {
        double wood;
        int production;
        double seconds;
        int after;
        bool hasRisen;
    } cases[] = {
        {500, 3600, 10, 510, true},    {999.5, 3600, 10, 1000, true}, {1000, 3600, 10, 1000, false},
        {1200, 3600, 10, 1000, false}, {10.2, 1800, 1, 10, false},    {10.9, 1800, 1, 11, true},
        {10.9, 0, 1000, 10, false},
    };
    for (const auto& [wood, production, seconds, after, hasRisen] : cases) {
        TownVo town;
        const auto record = JsonValue::object()
                                .set({"resources", "wood"}, wood)
                                .set({"resources", "stone"}, 0)
                                .set({"resources", "iron"}, 0)
                                .set({"production", "wood"}, production)
                                .set("storage", 1000)
                                .set("resources_last_update", NOW);
        town.set_data(record);
        // The tick takes milliseconds, whereas resources_last_update is in seconds.
        EXPECT_EQ(model.resourceTickForTown(town, (NOW + seconds) * 1000), hasRisen) << wood;
        EXPECT_EQ(town.resources->get_wood(), after) << wood;
        // The stock may have grown from 500 to 510 by now, but the same record again must not look
        // like a change.
        EXPECT_FALSE(town.getTownUpdateData(record).get_hasResourcesUpdated()) << "the server repeats the old amount";
    }
}

TEST_F(TownModelTest, FractionsAddUpFromTickToTick) {
    // resources_last_update has to be the moment of NOW, or the first tick would add another span
    // than one second.
    enter(towns({town(2, R"("resources":{"wood":1,"stone":1,"iron":1},"production":{"wood":900,"stone":1300,"iron":7},
                            "storage":99,"resources_last_update":1700000000)")}));
    model.resourceUpdateSignal.add(&ear, &Ear::hear);
    // Wood grows by 0.25 a second and rises at 4, 8 and 12; stone grows by about 0.36 and rises at
    // 3, 6, 9 and 12. At 12 both rise in one signal, which makes six. Iron gains about 0.02 in
    // all.
    for (int second = 1; second <= 12; ++second) model.resourceTick((NOW + second) * 1000.0);
    const auto& stock = *model.get_activeTown()->resources;
    EXPECT_THAT((Ids{stock.get_wood(), stock.get_stone(), stock.get_iron()}), ElementsAre(4, 5, 1));
    EXPECT_EQ(ear.times, 6) << "at the seconds 3, 4, 6, 8, 9 and 12";
}

TEST_F(TownModelTest, NumbersThatAreMissingOrHugeStayInBounds) {
    // Text and missing amounts are read as 0, so wood is 2 after two seconds at one a second. Free
    // population would be 5 above the largest int, and so would the sum of points; both stop at
    // that limit.
    enter(towns({town(2, R"("resources":{"stone":"much"},"production":{"wood":3600},"storage":99,"points":2147483647,
                            "population":{"max":2147483647,"blocked":-5},"resources_last_update":1700000000)"),
                 town(3, R"("points":5)")}));
    model.resourceTick((NOW + 2) * 1000.0);
    const auto& stock = *model.get_activeTown()->resources;
    EXPECT_THAT((Ids{stock.get_wood(), stock.get_stone(), stock.get_iron()}), ElementsAre(2, 0, 0));
    EXPECT_EQ(stock.population, 2147483647);
    EXPECT_EQ(model.get_totalPoints(), 2147483647);
}

TEST_F(TownModelTest, ShowsWhatGoesOnInEachTown) {
    enterTowns({2, 5});
    model.processTownActivities(JsonValue::parse(
        R"({"buildings_activity":[2,77],"ground_units_in_queue":[2],"incoming_attacks":{"5":2,"77":1},
        "outgoing_troops":{"5":3}})"));
    const auto first = model.getTownById(2), second = model.getTownById(5);
    EXPECT_TRUE(first->buildingsInProgress && first->infantryInProgress && !first->navyInProgress);
    EXPECT_EQ(second->incomingAttacks * 10 + second->outgoingAttacks, 23);
    // A message is the full state: what it doesn't name is reset, so building, infantry and the
    // attacks of town 5 all end.
    model.processTownActivities(JsonValue::parse(R"({"naval_units_in_queue":[2]})"));
    EXPECT_TRUE(!first->buildingsInProgress && !first->infantryInProgress && first->navyInProgress);
    EXPECT_EQ(second->incomingAttacks + second->outgoingAttacks, 0);
}

TEST_F(TownModelTest, MarksTownsWithAQuestOnTheirIsland) {
    enter(R"({"towns":{"1":{"id":1,"island_id":10},"2":{"id":2,"island_id":20}},
        "island_quests":{"a":{"island_id":20,"state":"viable"},"b":{"island_id":10,"state":"closed"}}})");
    EXPECT_FALSE(model.getTownById(1)->isIslandQuestAvailable);
    EXPECT_TRUE(model.getTownById(2)->isIslandQuestAvailable);
    // The ids are those of islands, and they replace the former set instead of adding to it.
    model.updateViableIslandQuests({10});
    EXPECT_TRUE(model.getTownById(1)->isIslandQuestAvailable);
    EXPECT_FALSE(model.getTownById(2)->isIslandQuestAvailable);
}

TEST_F(TownModelTest, RenamesTheTownThatWasMeant) {
    enterTowns({2, 5}, 2);
    model.setTownNameForActiveTown("Ithaca");
    EXPECT_THAT(takeCalls(), ElementsAre(R"(ApiTown.setTownName {"town_name":"Ithaca"})"));
    // The active town changes while the request is open. The answer must still go to town 2, and
    // its spelling, Ithaka, counts, not the one that was sent.
    model.set_activeTown(model.getTownById(5));
    answer(R"({"town_name":"Ithaka"})");
    EXPECT_EQ(model.getTownById(2)->name, "Ithaka");
    EXPECT_EQ(model.getTownById(5)->name, "");
    answer("{}");  // the commands of the other town
    model.setTownNameForActiveTown("X");
    refuse("Too short");
    EXPECT_THAT(takeTold(), ElementsAre("active 5", "renamed", "not renamed: Too short"));
}

TEST_F(TownModelTest, SaysThatATownIsBeingConquered) {
    struct Details : Listener {
        void hear(int townId) { town = townId; }
        int town = 0;
    } details;
    get<ShowConquestDetailsSignal>().add(&details, &Details::hear);
    enter(towns({town(2), town(5, R"("name":"Troy","conquest":true)")}), 2);
    // Town 5 is being conquered from the start, but the dialog waits until it becomes the active
    // town.
    EXPECT_EQ(ear.dialog, nullptr);
    model.set_activeTown(model.getTownById(5));
    ASSERT_NE(ear.dialog, nullptr);
    EXPECT_EQ(ear.dialog->copytext, "Your city Troy is currently being conquered.");
    ear.dialog->callback();
    EXPECT_EQ(details.town, 5);
    // A record without the field leaves the conquest as it is; it takes an explicit false to end
    // it.
    change("Town", town(5));
    EXPECT_TRUE(model.getTownById(5)->isBeingConquered) << "the record has no such field";
    change("Town", town(5, R"("conquest":false)"));
    EXPECT_FALSE(model.getTownById(5)->isBeingConquered);
}

}  // namespace
}  // namespace korvadia
