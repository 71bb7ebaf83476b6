/*
 * Checks the end game models without screens, by feeding them JSON and looking at what they make
 * of it. Most tests use ToldWorld: enter hands over the login data, change and remove alter single
 * records, and answer or refuse settles a call that a model has made. A shared ear counts how
 * often a signal was heard. The wonder site needs no world, since it is parsed directly.
 */
#include "messages/LinkHeaderVO.h"
#include "messages/NavigationObject.h"
#include "models/agora/AgoraSignalMap.h"
#include "models/agora/BlessedTownModel.h"
#include "models/happenings/DataHappeningsFactory.h"
#include "models/happenings/HappeningModel.h"
#include "models/olympus/AllianceCommands.h"
#include "models/olympus/OlympusSignals.h"
#include "models/olympus/OlympusStatusModel.h"
#include "models/olympus/OlympusTemples.h"
#include "models/wonders/WonderDataVo.h"
#include "support/ToldWorld.h"

namespace korvadia {

namespace {

using testing::ElementsAre;

// The records differ on purpose. Temple 11 has a god and a place but no alliance, temple 12 has an
// alliance and names full of markup characters, and the third command points to a temple 13 that
// does not exist.
class Temples : public ToldWorld {
protected:
    Temples() {
        enter(R"({"feature_flags":{},"available_gods":["zeus"],"data_gods":{"zeus":{"id":"zeus","name":"Zeus"}},
            "data_powers":{"portal_to_olympus_alliance":{}},
            "temples":[{"id":11,"temple_size":"large","god":"zeus","name":"Other","island_x":523,"island_y":412,
                        "buff":{"lost":{},"portal_to_olympus_alliance":{}}},
                       {"id":12,"temple_size":"small","name":"<i>","alliance_id":7,"alliance_name":"A&B","buff":{"portal":{}}}],
            "temple_commands":[{"id":1,"temple_id":11,"count_attacks":2},{"id":2,"temple_id":12},
                               {"id":3,"temple_id":13,"count_supports":1}]})");
    }
    // Member initialisers run before the constructor's body, so the model is fetched before enter
    // hands over the data.
    OlympusTemples& temples = get<OlympusTemples>();
};

TEST_F(Temples, HaveTheirPlaceNameAndPowers) {
    const auto large = temples.getTempleAtPosition(523, 412);
    // Map places become pixels in steps of 128: 523 * 128 = 66944, and 412 * 128 + 64 = 52800,
    // where the 64 is half a step.
    EXPECT_EQ(large->coords, (Coordinates{66944, 52800}));
    // The buff names two powers, but data_powers knows only the portal, so "lost" is left out.
    ASSERT_EQ(large->templePowers.size(), 1u);
    EXPECT_EQ(large->templePowers[0]->get_subType(), "54");
    EXPECT_TRUE(temples.isPortal(11) && temples.isPortal(12) && !temples.isPortal(13));

    const auto rows = get<AllianceCommands>().getDataForView();
    // Only the first of the three commands makes a row: the second has no counts, and the temple
    // of the third is unknown.
    ASSERT_EQ(rows.size(), 1u);
    EXPECT_EQ(rows[0]->temple_name, "Large Temple of Zeus");

    // Names are escaped before they go into the link texts, or a temple called "<i>" would change
    // the look of the text. The bold tags around it are the client's own. The third link belongs
    // to the alliance and is disabled for temple 11, which has none.
    const auto links = OlympusTemples::getTempleLinkData(*temples.getTempleById(12));
    EXPECT_EQ(links[0]->valueText.get_source(), "<b>&lt;i&gt;</b>");
    EXPECT_EQ(links[2]->valueText.get_source(), "A&amp;B");
    EXPECT_FALSE(OlympusTemples::getTempleLinkData(*large)[2]->isEnabled);
}

TEST_F(Temples, AreFoundWhereTheyHaveMoved) {
    // Looking the temple up before the change makes sure that a lookup by place cannot go on
    // giving the old answer afterwards.
    ASSERT_NE(temples.getTempleAtPosition(523, 412), nullptr);
    change("Temple", R"({"id":11,"island_x":100,"island_y":200,"temple_protection_ends":1700000001})");
    EXPECT_EQ(temples.getTempleAtPosition(523, 412), nullptr);
    EXPECT_EQ(temples.getTempleAtPosition(100, 200)->id, 11);
    EXPECT_TRUE(temples.isProtected(11));
    remove("Temples", 11);
    EXPECT_EQ(temples.getTempleAtPosition(100, 200), nullptr);
}

// Each notice makes the model read again. A refused read is told once and leaves the old stage in
// force, and a good one replaces it. The timestamp 99.5 is cut to 99, a missing one becomes -1,
// and 1.5 hours of travel become 1.5 * 3600 = 5400 seconds.
TEST_F(ToldWorld, OlympusIsReadAgainAfterANotice) {
    enter(
        R"({"olympus_status":{"olympus_stage":"small_temple_stage","olympus_large_ocean_temple_stage_timestamp":99.5}})");
    auto& olympus = get<OlympusStatusModel>();
    EXPECT_EQ(olympus.getNextStageTimestamp(), 99);
    olympus.get_readFailSignal().add(&ear, &Ear::hear);
    get<OlympusMassNotificationHandledSignal>().dispatch();
    refuse("No.");
    EXPECT_EQ(ear.times, 1);
    EXPECT_TRUE(olympus.areTemplesAttackable() && !olympus.arePortalsActive());

    get<OlympusMassNotificationHandledSignal>().dispatch();
    answer(R"({"olympus_stage":"olympus_stage","portal_temple_travel_hours":1.5})");
    EXPECT_TRUE(olympus.isRunning() && olympus.arePortalsActive());
    EXPECT_EQ(olympus.getNextStageTimestamp(), -1);
    EXPECT_EQ(olympus.portalTravelTimeInSeconds, 5400);
}

TEST_F(ToldWorld, AMovedBlessingIsToldOnceItWasRead) {
    enter("{}");
    get<AgoraSignalMap>().add(AgoraSignalMap::BLESSED_TOWN_LOADED, &ear, &Ear::hear);
    get<BlessedTownModel>().setBlessedTown(5);
    // This answers the order to move the blessing. It must not be told yet, because the town is
    // known only from the read that follows, which the second answer settles.
    answer("{}");
    EXPECT_EQ(ear.times, 0);
    answer(R"({"town_id":5})");
    EXPECT_EQ(ear.times, 1);
    EXPECT_TRUE(get<BlessedTownModel>().isBlessedTown(5));
    EXPECT_THAT(takeCalls(), ElementsAre(R"(ApiCasualWorldsBlessedTown.setBlessedTown {"town_id":5})",
                                         "ApiCasualWorldsBlessedTown.read"));
}

// Iron is missing from the resources on the way and counts as 0. The age starts at 100, the same
// number that parse is given, and does not count as started yet. A stage without a completion time
// is not expanding.
TEST(WonderSite, TellsWhatIsThereNeededAndOnTheWay) {
    const auto site = WonderDataVo::parse(JsonValue::parse(R"({"wonder_state":{"wood":5,"stage_completed_at":null},
        "needed_resources":{"wood":9},"sum_ressources_on_the_way":{"wood":2},"age_of_wonder_started_at":100})"),
                                          100);
    EXPECT_THAT((std::vector{site->getCurrentValue("wood"), site->getMaxValue("wood"), *site->getOffset("wood"),
                             *site->getOffset("iron")}),
                ElementsAre(5, 9, 2, 0));
    EXPECT_FALSE(site->ageOfWonderStarted || site->wonder->get_isExpanding());
    EXPECT_EQ(WonderDataVo::parse({}, 100)->getCurrentValue("wood"), 0);
    EXPECT_EQ(Wonder::resourcesForStageAfter(3, 1.5), 1'500'000);
}

// Remembers whether it was initialized or disposed, so the test can see what the model does with
// the event it has chosen.
struct Feast : BaseLargeIconHappening {
    void initialize() override { isAlive = true; }
    void dispose() override { isAlive = false; }

    bool isAlive = false;
};

// Every event lasts 60 seconds. The advent from NOW - 61 ended a second ago, and the rota from NOW
// - 50 has 10 seconds left, so the 60000 milliseconds expected below belong to an event that
// starts at NOW. Broken params and a type without a class must not keep the others from being
// read.
TEST_F(ToldWorld, TheFirstEventThatRunsIsTheActiveOne) {
    for (const char* type : {"advent", "nwot", "rota", "korvathlon"})
        get<DataHappeningsFactory>().add(type, classOf<Feast>);
    auto events = JsonValue::array();
    const std::pair<const char*, int> announced[] = {{"{broken", NOW},
                                                     {R"({"type":"korvathlonshop"})", NOW},
                                                     {R"({"type":"nwot","skin":""})", NOW},
                                                     {R"({"type":"advent"})", NOW - 61},
                                                     {R"({"type":"advent"})", NOW},
                                                     {R"({"type":"rota"})", NOW - 50},
                                                     {R"({"type":"korvathlon","skin":"korvathlon_worldcup"})", NOW}};
    for (const auto& [params, start] : announced)
        events.append(JsonValue::object()
                          .set("benefit_type", "largeicon")
                          .set("params", params)
                          .set("start", start)
                          .set("duration", 60));
    auto& happenings = get<HappeningModel>();
    // The listener is added before enter, because the events come with the login data. Seven
    // events still make only one update.
    happenings.get_updateSignal().add(&ear, &Ear::hear);
    enter(JsonValue::object().set("events", events).view().write());
    EXPECT_EQ(ear.times, 1);
    EXPECT_EQ(happenings.getRemainingHappeningTime(NOW * 1000.0), 60'000);
    EXPECT_TRUE(happenings.isWheelHappeningActive());
    EXPECT_TRUE(happenings.isFullKorvathlonHappeningActive());

    // Taken before leave, since afterwards the model has no active event left to ask.
    const auto wheel = as<Feast>(happenings.get_activeHappening());
    EXPECT_TRUE(wheel->isAlive);
    leave();
    EXPECT_FALSE(wheel->isAlive || happenings.get_activeHappening());
}

}  // namespace

}  // namespace korvadia
