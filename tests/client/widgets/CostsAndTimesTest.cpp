/*
 * Tests the labels for prices, stocks, travel times and links against a town whose stock grows
 * with the clock. Most tests put a widget on the shared paper, move time or a model on, and read
 * back the colour, place or text. Costs have to follow the active town, the resource tick and the
 * academy's research points without being set again.
 */
#include "foundation/dates/DateUtils.h"
#include "models/academy/BuildingAcademyModel.h"
#include "models/town/TownModel.h"
#include "server/time/HeartbeatModel.h"
#include "support/GameTest.h"
#include "ui/times/ArrivalTimeLabel.h"
#include "ui/times/TravelTimeUI.h"
#include "widgets/links/LinkHeader.h"
#include "widgets/resources/AnimatedResource.h"
#include "widgets/resources/ResourceHeaderBar.h"
#include "widgets/resources/ResourcesWithAvailabilityHighlightUi.h"
#include "widgets/resources/ResourcesWithTimeLabel.h"

namespace korvadia {

namespace {

struct CostsAndTimes : GameTest {
    void SetUp() override {
        enter("two-towns");
        paper = show<LayoutGroup>(column({.gap = 30, .across = Align::stretch}));
    }
    // The colour of the topmost text that equals this.
    Color colorOf(const std::string& text) {
        rest();
        // Stays as it is if the text is not on show, so a missing label fails the comparison.
        // Later texts lie on top, which is why the loop runs on instead of stopping at the first
        // match.
        Color color = 0x123456;
        for (auto& shown : script().visibleTexts())
            if (shown.text == text) color = dynamic_cast<const Text&>(*shown.view).get_format()->color;
        return color;
    }
    TownModel& towns() { return get<TownModel>(); }

    LayoutGroup* paper;
};

TEST_F(CostsAndTimes, ACostIsRedExactlyWhileThePlayerCannotPayIt) {
    using Pool = TextFormatPool;
    // The town holds at least 900 stone but less than 950, and an hour's production carries it
    // past 951.
    for (const int stone : {900, 950}) {
        auto* label = paper->add<ResourcesWithTimeLabel>(ResourcesLabel::RESOURCES_STANDARD);
        label->set_height(102);
        label->set_resources(make<ResourcesVo>(0, stone, 0));
    }
    auto* row = paper->add<ResourcesWithAvailabilityHighlightUi>("research-resources");
    row->set_height(90);
    row->set_labelStrings({"0", "951", "0", "7"});
    EXPECT_EQ(colorOf("900"), Pool::BLACK);
    EXPECT_EQ(colorOf("950"), Pool::DARK_RED);
    EXPECT_EQ(colorOf("951"), Pool::RED);
    // ALL does not take in the research points, as the two checks after the hour show; the call
    // without an argument does.
    EXPECT_FALSE(row->hasEnoughResources(Resource::ALL));

    pass(3600);
    EXPECT_EQ(colorOf("950"), Pool::BLACK);
    EXPECT_EQ(colorOf("951"), Pool::YELLOW);
    EXPECT_TRUE(row->hasEnoughResources(Resource::ALL));
    EXPECT_FALSE(row->hasEnoughResources()) << "the research points are lacking";

    const auto academy = make<AcademyData>();
    academy->availableResearchPoints = 7;
    get<BuildingAcademyModel>().set_data(academy);
    towns().setTownNameForActiveTown("Renamed");
    pass(1);
    ASSERT_EQ(towns().get_activeTown()->name, "Renamed");
    EXPECT_TRUE(row->hasEnoughResources());
    EXPECT_EQ(towns().get_activeTown()->resources->researchPoints, 0) << "nothing is written into the town's record";

    towns().set_activeTown(towns().get_townList()[1]);
    EXPECT_EQ(colorOf("950"), Pool::DARK_RED);
    EXPECT_EQ(colorOf("951"), Pool::RED);
}

TEST_F(CostsAndTimes, ACostFollowsTheTickItself) {
    auto* row = paper->add<ResourcesWithAvailabilityHighlightUi>("default-resources");
    row->set_labelStrings({"0", "950"});
    EXPECT_FALSE(row->hasEnoughResources());
    // The same hour as pass(3600), but in milliseconds and given straight to the model. No time
    // passes in between, so the row must have listened to the tick.
    towns().resourceTick(get<HeartbeatModel>().get_currentServertime() + 3600'000);
    EXPECT_TRUE(row->hasEnoughResources());
}

TEST_F(CostsAndTimes, GoldIsThePlayersOwn) {
    auto* gold = paper->add<ResourcesWithAvailabilityHighlightUi>("gold-only-resources");
    gold->set_labelStrings({"500"});
    EXPECT_TRUE(gold->hasEnoughResources());
    gold->set_labelStrings({"501"});
    EXPECT_FALSE(gold->hasEnoughResources());
}

TEST_F(CostsAndTimes, ARowClosesUpRoundItsZerosAndTellsWhereItsIconsAre) {
    auto* row = paper->add<ResourcesUi>("favor-resources", false, false);
    row->set_showZeroValues(false);
    row->set_labelStrings({"0", "120", "0", "0", "0 (Zeus)"});
    see("0 (Zeus)");
    const auto places = row->getPositions();
    // The hidden wood still has a place, the very one where the stone now begins. The text 0
    // (Zeus) is not dropped as a zero, and a row without culture gives no place for it.
    EXPECT_EQ(places.stone->x, places.wood->x);
    EXPECT_GT(places.favor->x, places.stone->x);
    EXPECT_FALSE(places.culture);
}

TEST_F(CostsAndTimes, AmountsOfAListStandBelowEachOther) {
    std::vector<std::vector<std::string>> amounts{{"0", "0", "1000"}, {"12000", "10500", "0"}};
    std::vector<RewardIconPosition> places;
    for (auto& texts : amounts) {
        auto* row = paper->add<ResourcesUi>("default-simple-resources-icons-left", false, false);
        // Centring would shift each row by its own width, and the icons would no longer stand in
        // columns.
        row->set_centerIconContainer(false);
        row->set_labelStrings(texts);
        rest();
        places.push_back(row->getPositions());
    }
    EXPECT_EQ(places[0].stone->x, places[1].stone->x);
    EXPECT_EQ(places[0].iron->x, places[1].iron->x);
}

TEST_F(CostsAndTimes, TheHeaderCountsToItsNewAmounts) {
    const auto stock = make<ResourcesVo>(1500, 1199, 100);
    auto* bar = paper->add<ResourceHeaderBar>();
    // The first amounts appear at once, without counting up. The 1500 wood are shown as 1200, the
    // limit given here.
    bar->set_resources({stock, 1200, "iron", "iron", 50});
    pass(0.05);
    auto& silver = *find<AnimatedResource>();
    EXPECT_EQ(silver.get_amount(), 100);
    EXPECT_EQ(silver.get_marker(), AnimatedResource::Marker::plus);
    EXPECT_EQ(colorOf("1200"), TextFormatPool::RED);
    EXPECT_EQ(colorOf("1199"), TextFormatPool::YELLOW);
    EXPECT_EQ(colorOf("0"), TextFormatPool::RED);

    stock->addIron(9);
    bar->set_doUpdateResources(true);
    pass(0.05);
    // The bar holds the same stock record, so the 9 iron added to it are found. So small a step is
    // taken without an animation, as the low frame rate shows.
    EXPECT_EQ(silver.get_amount(), 109);
    EXPECT_EQ(stage().get_frameRate(), 12);

    // While updating is off, new resources are kept but not shown. Counting from 109 to 1000
    // starts when it is switched on, and is done within 0.6 s.
    bar->set_doUpdateResources(false);
    bar->set_resources({make<ResourcesVo>(0, 0, 1000), 1200});
    pass(1);
    EXPECT_EQ(silver.get_amount(), 109);
    bar->set_doUpdateResources(true);
    pass(0.25);
    EXPECT_THAT(silver.get_amount(), testing::AllOf(testing::Gt(109), testing::Lt(1000)));
    pass(0.35);
    EXPECT_EQ(silver.get_amount(), 1000);
}

TEST_F(CostsAndTimes, AnArrivalMovesOnEachSecond) {
    auto* way = paper->add<TravelTimeUI>();
    see("Select units to see their travel time");
    auto* arrival = paper->add<ArrivalTimeLabel>("Arrival");
    way->set_travelTimeSecs(3725);
    arrival->set_duration(3725);
    EXPECT_EQ(arrival->get_text(), "~ 00:00:00") << "the label has no server time yet";
    see("01h 02m 05s");

    std::string expected;
    // Works out the expected arrival from the same beat the labels hear, so the test does not
    // depend on the clock's start. The duration, 3725 s, is added in milliseconds.
    get<HeartbeatSignal>().add(
        this, [&](double ms) { expected = DateUtils::getColloquialDateWithServerTime({ms + 3725'000}, true); });
    for (int second = 0; second < 2; ++second) {
        const std::string before = expected;
        pass(1);
        EXPECT_NE(expected, before);
        EXPECT_EQ(arrival->get_text(), "~ " + expected);
        EXPECT_THAT(texts(), testing::Contains(expected));
    }
}

TEST_F(CostsAndTimes, ALinkShowsANameAsItIsAndATapCarriesItsRecord) {
    const auto town = make<LinkHeaderVO>(LinkHeaderVO::TOWN_TRIGGERED, 7, "City:", "<b>A&B");
    auto* header = paper->add<LinkHeader>(LinkItem::PAPER_STYLE);
    header->set_linkHeaderVOList({town, make<LinkHeaderVO>("", 0, "Abandoned city", "", false)});
    std::vector<Ref<Counted>> tapped;
    // Listens on the parent, so the link's event has to rise from the header with its record.
    paper->on(TRIGGERED, this, [&](Ref<Counted> record) { tapped.push_back(record); });
    rest();
    EXPECT_THAT(texts(), testing::Contains("<b>A&B"));
    tap(header->childAt(1));
    // This link was made with false as its last argument, so the tap tells of nothing.
    tap(header->childAt(2));
    EXPECT_THAT(tapped, testing::ElementsAre(Ref<Counted>(town)));
}

}  // namespace

}  // namespace korvadia
