#include "UnitsFixture.h"
#include "models/academy/BuildingAcademyModel.h"
#include "models/agora/BuildingAgoraModel.h"
#include "models/gods/DataPowers.h"
#include "models/gods/GodsModel.h"
#include "models/gods/Power.h"
#include "models/heroes/PlayerHeroData.h"
#include "models/units/DataUnits.h"
#include "models/units/RecruitmentModels.h"
#include "models/units/UnitOrderModel.h"
#include "ui/choices/NumberField.h"
#include "ui/lists/BaseList.h"

namespace korvadia {

namespace {

using testing::ElementsAre;

class Recruiting : public InABuilding {};

constexpr const char* MEANS_FOR_21 = R"({"gold": 500, "towns": [
    {"buildings": {"barracks": 4, "docks": 1, "storage": 15, "farm": 20}, "resources": {"wood": 1060, "stone": 3000, "iron": 3000}},
    {"buildings": {"barracks": 1}, "units": {"sword": 77}}, {}]})";

TEST_F(Recruiting, HeTrainsTenSeesThreeArriveAndCancelsTheRest) {
    enter(MEANS_FOR_21);
    const int before = atHome("sword");
    open("BarracksUnitsScreen");
    see("+ 21 Max.");
    tap("#sword");
    scrollDown();
    EXPECT_EQ(find<NumberField>()->get_text(), "11");
    tap(find<NumberField>());
    type("99");
    EXPECT_EQ(find<NumberField>()->get_text(), "21");
    key("control+a");
    type("10");
    seeExactly({"500", "400", "300", "10"});
    tap("Train");
    seeNo("Unit details");
    rest();
    EXPECT_FALSE(isKeptWaiting());

    open("BarracksUnitsScreen");
    tap("#sword");
    scrollDown();
    tap(find<NumberField>());
    type("2");
    pass(3 * 75 + 10);
    EXPECT_EQ(find<NumberField>()->get_text(), "2");
    EXPECT_TRUE(find<NumberField>()->hasFocus());
    EXPECT_EQ(get<UnitsGroundModel>().get_units().at(0)->count, before + 3);

    key("return");
    tapBackArrow();
    tap("Recruitments");
    seeExactly({"7"});
    tap("#OrderRow.cancel");
    seeExactly({"175", "140", "105"});
    const int wood = stocks().get_wood();
    tap("OK");
    see("No recruitment in progress");
    EXPECT_NEAR(stocks().get_wood(), wood + 175, 1);
    EXPECT_FALSE(isKeptWaiting());
}

TEST_F(Recruiting, AFinishedUnitLeavesTheListWhereItIs) {
    enter("grown");
    open("BarracksUnitsScreen");
    find<BaseList>()->set_verticalScrollPosition(300);
    takeCalls();
    pass(310);
    EXPECT_THAT(takeCalls(), testing::Contains("ApiUnitOrders.getData"));
    EXPECT_EQ(find<BaseList>()->get_verticalScrollPosition(), 300);
}

TEST_F(Recruiting, ARefusedPurchaseCostsNothingAndTheSecondWorks) {
    enter(MEANS_FOR_21);
    play("open HarbourUnitsScreen\n tap #big_transporter\n rest");
    tap("Train");
    rest();
    open("HarbourOrderQueueScreen");
    const auto buy = [&] {
        for (auto* button : all<Button>())
            if (button->hasStyle("ICON_GOLD")) tap(button);
        tap("OK");
        rest();
        EXPECT_FALSE(isKeptWaiting());
    };
    refuse("ApiUnitOrder.buyInstant");
    buy();
    EXPECT_EQ(gold(), 500);
    pass(10);
    buy();
    see("No recruitment in progress");
    EXPECT_LT(gold(), 500);
    EXPECT_EQ(get<UnitsNavalModel>().get_units().at(0)->count, 2);
}

TEST_F(Recruiting, ALateListOfAnotherTownIsDropped) {
    enter(MEANS_FOR_21);
    open("BarracksUnitsScreen");
    std::vector<int> told;
    get<UnitsApiSignalMap>().add(UnitsApiSignalMap::GET_DATA_COMPLETE_GROUND, this,
                                 [&](std::vector<Ref<AUnitVo>> units) { told.push_back(units.at(0)->count); });
    game().inTurn([&] {
        for (const int place : {2, 1}) get<TownModel>().set_activeTown(get<TownModel>().get_townList()[place]);
    });
    rest();
    EXPECT_THAT(told, ElementsAre(77));
    play("town 2");
    see("Barracks (not available)");
}

TEST_F(Recruiting, AnAttackBlocksThePurchase) {
    enter("grown", R"({"records": {"feature_blocks": [{"town": 0, "feature_type": "instant_buy", "ends_in": 600}]}})");
    open("HarbourOrderQueueScreen");
    see("An attack is imminent.");
}

TEST_F(Recruiting, ACancelGivesBackHalfOfTheFavor) {
    enter(
        R"({"favor": {"zeus": 100}, "towns": [{"god": "zeus", "buildings": {"barracks": 1, "temple": 1, "farm": 10}}]})");
    open("BarracksUnitsScreen");
    find<BaseList>()->set_verticalScrollPosition(1e4);
    play("rest\n tap #godsent");
    seeExactly({"60"});
    tap("Train");
    rest();
    play("open BarracksOrderQueueScreen\n tap #OrderRow.cancel");
    tap("OK");
    see("No recruitment in progress");
    EXPECT_EQ(get<GodsModel>().getFavorFor("zeus"), 70);
}

TEST_F(Recruiting, NoListOutlastsItsWorld) {
    enter("grown");
    for (const char* screen : {"BarracksUnitsScreen", "AcademyScreen", "AgoraOutsideScreen"}) open(screen);
    const auto kept = [&] {
        return std::vector{!get<UnitsGroundModel>().get_units().empty(),
                           get<BuildingAcademyModel>().get_availableResearchPoints() > 0,
                           !get<BuildingAgoraModel>().get_outsideUnits().empty()};
    };
    EXPECT_THAT(kept(), testing::Each(true));
    play("logout");
    EXPECT_THAT(kept(), testing::Each(false));
}

TEST_F(Recruiting, SirensShortenAVoyage) {
    const auto siren = make<UnitNavalVo>();
    siren->id = "siren";
    const struct {
        int base, sirens, speed, duration;
    } cases[]{{960, 10, 1, 950}, {3600, 60, 1, 2250}, {3600, 10, 20, 3010},
              {1000, 1, 1, 998}, {500, 1, 1, 900},    {500, 0, 1, 500}};
    for (const auto& [base, sirens, speed, duration] : cases) {
        siren->count = sirens;
        EXPECT_EQ(UnitsHelper::getTravelDuration(base, {siren}, speed, true), duration);
        EXPECT_EQ(UnitsHelper::getTravelDuration(base, {siren}, speed), base);
    }
}

TEST_F(Recruiting, TemplesAndAHeroLowerTheFavor) {
    enter();
    std::vector<Ref<Power>> powers;
    for (const char* record : {R"({"configuration": {"percent": 10}})", R"({"configuration": {"percent": 5.5}})"})
        powers.push_back(
            DataPowers::getNewInstance("mythical_unit_favor_cost_boost_alliance", JsonValue::parse(record)));
    ASSERT_TRUE(powers[0]);
    const auto hero = make<PlayerHeroData>();
    hero->heroType = "anysia";
    hero->level = 3;
    EXPECT_EQ(UnitsHelper::getFavorCostModifier(powers, hero.get()), 28);
    EXPECT_EQ(UnitsHelper::getFavorCostModifier(powers, nullptr), 15);
}

}  // namespace

}  // namespace korvadia
