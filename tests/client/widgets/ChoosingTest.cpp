/*
 * Tests the ways of choosing how many units to send: by tile and footer, by list, and by the box
 * for all units, with the two sides of an exchange at the end. In the shared screen a tapped tile
 * is handed to the footer, whose field and slider then change that tile's amount. The tests read
 * the result from the unit records the screen holds. Animations matter here, so most steps rest
 * before looking, and some stop halfway on purpose.
 */
#include "controls/TextInput.h"
#include "models/units/UnitsHelper.h"
#include "support/GameTest.h"
#include "ui/choices/SelectAllUnitsCheckbox.h"
#include "ui/guidance/TutorialUiRegistry.h"
#include "ui/sliders/ExtendedSlider.h"
#include "widgets/amounts/AmountFooter.h"
#include "widgets/amounts/ExchangeRate.h"
#include "widgets/units/UnitContainer.h"
#include "widgets/units/UnitList.h"
#include "widgets/units/UnitSelectionContainer.h"

namespace korvadia {

namespace {

using testing::ElementsAre;

// Each unit gets its id and total; what is chosen of it is kept apart, in count. The archers'
// default total of 0 is there to test a unit that can't be chosen.
UnitGrid::Units army(std::initializer_list<std::pair<const char*, int>> totals = {
                         {"sword", 40}, {"archer", 0}, {"slinger", 25}}) {
    UnitGrid::Units units;
    for (auto& [id, total] : totals) units.emplace_back(UnitsHelper::getAnyUnitAsAUnitVo(id))->total = total;
    return units;
}

// Searches depth first, with a parent before its children and siblings in child order. The fixed
// indexes and the use of back() in the tests rest on this order. A match is searched inside as
// well, so a button within a button is listed too.
template <class View>
std::vector<View*> partsOf(const Container& parent) {
    std::vector<View*> parts;
    for (int i = 0; i < parent.numChildren(); ++i) {
        auto* const child = parent.childAt(i);
        if (auto* part = dynamic_cast<View*>(child)) parts.push_back(part);
        if (auto* inner = dynamic_cast<Container*>(child))
            for (auto* part : partsOf<View>(*inner)) parts.push_back(part);
    }
    return parts;
}

struct MarchScreen : LayoutGroup {
    MarchScreen() : LayoutGroup(make<AnchorLayout>()) {
        set_background(make<Quad>(1, 1, TextFormatPool::INK));
        grid->anchor().top(100).sides(20);
        grid->set_displayCheckbox(true);
        grid->set_units(units);
        footer->anchor().centerX();
        // The listener sits on the grid, so the tapped tile is found as the event's target. The
        // footer gets its tile first, then that unit's total as the maximum and the tile's
        // picture, and opens last.
        grid->on(TRIGGERED, this, [this](Ref<Counted>, Event& event) {
            auto* const tile = static_cast<AmountSelection*>(event.target);
            footer->set_selection(tile);
            footer->set_maxAmount(as<AUnitVo>(tile->get_payload())->total);
            footer->set_iconTextureId(tile->get_imageTextureId());
            footer->show();
        });
    }
    // These members are set up before the constructor's body runs, though they stand below it, so
    // the body can already use the units, grid and footer.
    UnitGrid::Units units = army();
    UnitSelectionContainer* grid = add<UnitSelectionContainer>();
    AmountFooter* footer = add<AmountFooter>();
};

struct Choosing : GameTest {
    void SetUp() override {
        enter("two-towns");
        screen = show<MarchScreen>();
    }
    AmountSelection* tile(int index) { return partsOf<AmountSelection>(*screen)[index]; }
    std::vector<int> chosen() {
        // Called for its effect, not its result: the records in screen->units carry the tiles'
        // amounts after it, and those are read below.
        screen->grid->get_units();
        std::vector<int> counts;
        for (auto& unit : screen->units) counts.push_back(unit->count);
        return counts;
    }
    TextInput* field() { return partsOf<TextInput>(*screen->footer)[0]; }
    void choose(int index) {
        tap(tile(index));
        rest();
    }
    void write(const std::string& number) {
        // Leaving the field first makes the tap a fresh entry, so the digits replace the old
        // amount. With 40 standing there, 12 gives 12 and is not added to the old digits.
        field()->clearFocus();
        tap(field());
        for (const char digit : number) type({digit});
    }
    void confirm() { tap(partsOf<Button>(*screen->footer).back()); }
    // Sends a touch through the device's window, which is why the place is turned into window
    // coordinates. Began and Ended go in separate turns of the game. Unlike tap(), this leaves the
    // amount field without focus.
    void tapWithFinger(const DisplayObject* view) {
        const Rect place = stage().inWindow(view->boundsIn(nullptr));
        for (const auto phase : {PointerEvent::Began, PointerEvent::Ended})
            game().inTurn([&] {
                game().device.window.pointer.dispatch(
                    {.id = 1, .phase = phase, .x = float(place.center().x), .y = float(place.center().y)});
            });
        rest();
    }

    MarchScreen* screen;
};

TEST_F(Choosing, ByTileSliderOrTyping) {
    auto& footer = *screen->footer;
    choose(0);
    EXPECT_EQ(field()->get_text(), "40");
    EXPECT_THAT(chosen(), ElementsAre(40, 0, 0));
    shot("choosing");
    write("450");
    EXPECT_EQ(field()->get_text(), "40");
    write("12");
    EXPECT_THAT(chosen(), ElementsAre(12, 0, 0));
    choose(2);
    EXPECT_THAT(chosen(), ElementsAre(12, 0, 25));
    // The archers have none to send, so the footer keeps the slingers and their maximum of 25.
    choose(1);
    EXPECT_EQ(footer.get_maxAmount(), 25) << "the archers take no tap";
    EXPECT_EQ(tile(1)->get_alpha(), 0.5);

    confirm();
    rest();
    EXPECT_FALSE(footer.get_visible());
    tap("Select all units");
    EXPECT_THAT(chosen(), ElementsAre(40, 0, 25));

    choose(2);
    confirm();
    pass(0.1);
    // The footer must still be closing here, or the lines below would test a plain opening. A tile
    // chosen at this moment has to turn the closing back into an open footer.
    ASSERT_TRUE(footer.get_visible());
    choose(0);
    EXPECT_TRUE(footer.get_visible());
    EXPECT_FALSE(footer.get_isClosingOrClosed());
    EXPECT_EQ(field()->get_text(), "40");
    EXPECT_TRUE(screen->grid->get_checkBoxStatus());
    tap(partsOf<Button>(*find<PositionableSlider>()).front());
    rest();
    EXPECT_THAT(chosen(), ElementsAre(39, 0, 25));
    EXPECT_FALSE(screen->grid->get_checkBoxStatus());
}

TEST_F(Choosing, WhatIsTypedAfterAClickReplacesTheAmount) {
    tapWithFinger(tile(0));
    EXPECT_FALSE(field()->hasFocus()) << "a phone's keyboard would hide the rest";
    confirm();
    rest();
    for (const int index : {0, 2}) {
        choose(index);
        type("12");
        key("return");
        rest();
        EXPECT_FALSE(screen->footer->get_visible());
    }
    EXPECT_THAT(chosen(), ElementsAre(12, 0, 12));
}

TEST_F(Choosing, TheAmountStaysWhenTheMaximumGrows) {
    choose(0);
    for (const char* const amount : {"12", "0"}) {
        write(amount);
        // The text's length makes the two maxima differ, 52 for 12 and 51 for 0, so the second
        // call is a real change as well.
        screen->footer->set_maxAmount(50 + field()->get_text().size());
        rest();
        EXPECT_EQ(field()->get_text(), amount);
        EXPECT_EQ(tile(0)->get_value(), std::stoi(amount));
    }
}

TEST_F(Choosing, TheOpenFooterFollowsTheBoxForAllUnits) {
    choose(0);
    write("12");
    // The first tap ticks the box and raises the 12 to 40; the second unticks it and brings 0.
    for (const char* const amount : {"40", "0"}) {
        tap("Select all units");
        rest();
        EXPECT_EQ(field()->get_text(), amount);
    }
    EXPECT_THAT(chosen(), ElementsAre(0, 0, 0));
}

TEST_F(Choosing, TooSmallANumberBecomesTheLeastWhenTheFieldIsLeft) {
    // The usual total of 40 would lie below the minimum of 50.
    screen->units[0]->total = 300;
    screen->footer->set_minAmount(50);
    choose(0);
    write("20");
    // A number still being typed may be on its way to a valid one, so the tile keeps its 300 until
    // the field is left.
    EXPECT_EQ(tile(0)->get_value(), 300);
    tap(Point{20, 20});
    see("The smallest valid amount is 50.");
    EXPECT_EQ(tile(0)->get_value(), 50);
    EXPECT_EQ(field()->get_text(), "50");
}

TEST_F(Choosing, HidingEndsWhateverWouldOpenTheFooter) {
    auto& footer = *screen->footer;
    int closed = 0;
    screen->on(AmountFooter::CLOSE, this, [&] { ++closed; });
    footer.show();
    pass(0.1);
    footer.hide();
    footer.show();
    footer.hide();
    rest();
    EXPECT_EQ(closed, 1);
    EXPECT_FALSE(footer.get_visible());
    EXPECT_TRUE(footer.get_isClosingOrClosed());

    footer.show();
    pass(0.1);
    EXPECT_EQ(stage().get_frameRate(), 60);
    // Another screen comes while the footer is still opening; the unfinished movement must not
    // hold the stage at 60 frames.
    show<LayoutGroup>();
    EXPECT_EQ(stage().get_frameRate(), 12);
}

TEST_F(Choosing, NewUnitsUntickTheBoxAndLeaveTheFooterWithoutATile) {
    std::vector<std::string> told;
    screen->on(SelectAllUnitsCheckbox::CHECKBOX_TRIGGERED, this, [&](bool on) { told.push_back(on ? "all" : "none"); });
    screen->on(UnitSelectionContainer::SELECTION_STATE_CHANGED, this,
               [&](bool any) { told.push_back(any ? "some" : "nobody"); });
    tap("Select all units");
    choose(0);
    // The screen's own list is replaced along with the grid's, since chosen() reads the amounts
    // from there.
    screen->grid->set_units(screen->units = army({{"sword", 7}, {"atalanta", 1}}));
    rest();
    write("3");
    rest();
    EXPECT_THAT(chosen(), ElementsAre(0, 0));
    choose(1);
    EXPECT_THAT(chosen(), ElementsAre(0, 1));
    EXPECT_THAT(told, ElementsAre("all", "some", "none", "nobody")) << "a hero alone does not count as troops";
}

TEST_F(Choosing, TheGuideFindsGridTileAndConfirmButton) {
    choose(0);
    auto& registry = get<TutorialUiRegistry>();
    EXPECT_EQ(registry.getComponentByName(GuideViewNames::UNIT_SELECTION_CONTAINER), screen->grid);
    EXPECT_EQ(registry.getComponentByName(GuideViewNames::CONQUER_FARMTOWN_SWORDMAN_SELECTION), tile(0));
    EXPECT_EQ(registry.getComponentByName(GuideViewNames::CONQUER_FARMTOWN_AMOUNT_FOOTER_CONFIRM_BUTTON),
              partsOf<Button>(*screen->footer).back());
}

TEST_F(Choosing, AGridHasAsManyColumnsAsFitAndAtLeastOne) {
    auto* grid = show<UnitContainer>();
    grid->updateData(army({{"sword", 1}, {"archer", -1}, {"slinger", 0}}));
    const auto placeOfLast = [&](double width) {
        grid->set_width(width);
        grid->validate();
        const auto* last = partsOf<Button>(*grid).back();
        return std::vector{last->get_x(), last->get_y()};
    };
    // Laid out once just to have a button whose side can be measured.
    placeOfLast(600);
    const double side = partsOf<Button>(*grid)[0]->get_width();
    // Space left over in a row is shared between its columns, and the same gap parts the rows.
    // With a side of 90, a width of 370 puts the third button at x 280, and a width of 230 wraps
    // it to (0, 140). A single column has no gap.
    EXPECT_THAT(placeOfLast(3 * side + 100), ElementsAre(2 * side + 100, 0));
    EXPECT_THAT(placeOfLast(2 * side + 50), ElementsAre(0, side + 50));
    EXPECT_THAT(placeOfLast(10), ElementsAre(0, 2 * side));
    see("?");

    grid->set_width(600);
    // No list at all means the units are hidden from the player; an empty list means there are
    // none.
    grid->updateData(std::nullopt);
    see("Not visible");
    grid->updateData(UnitGrid::Units());
    see("No units available");
    const auto left = army();
    left[0]->casualties = "-7";
    left[2]->casualties = "-0";
    grid->updateData(left);
    seeNo("No units available");
    see("-7");
    seeNo("-0");  // units without losses have no red figure
}

TEST_F(Choosing, InAListByTapTypingOrAllAtOnce) {
    const auto units = army();
    auto* list = show<UnitList>();
    list->set_isUnitSelectable(true);
    list->set_isExpandable(true);
    list->set_unitsList(units);
    list->set_height(NOT_SET);
    int updates = 0;
    list->on(BaseUnitSelector::SELECTION_UPDATED, this, [&] { ++updates; });
    rest();
    // The archers, with a total of 0, are left out until the list is expanded, so selector 1
    // belongs to units[2].
    ASSERT_EQ(list->get_unitSelectors().size(), 2u);
    auto* const slingers = partsOf<TextInput>(*list)[1];

    tap(list->get_unitSelectors()[1]->childAt(0));
    EXPECT_EQ(units[2]->count, 25);
    EXPECT_EQ(slingers->get_text(), "25");
    tap(slingers);
    type("4");
    EXPECT_EQ(units[2]->count, 4);
    type("4");
    // The second 4 makes 44, which is cut to the total of 25. The three updates are the tap and
    // the two digits.
    EXPECT_EQ(slingers->get_text(), "25");
    EXPECT_EQ(updates, 3);

    tap("Select all units");
    EXPECT_EQ(units[0]->count, 40);
    tap("Select all units");
    rest();
    EXPECT_EQ(slingers->get_text(), "0");
    // The box for all units tells of one update per tap, however many units it changes.
    EXPECT_EQ(updates, 5);

    for (const unsigned shown : {3, 2}) {
        tap(partsOf<KorvaButton>(*list).back());
        rest();
        EXPECT_EQ(list->get_unitSelectors().size(), shown);
    }
}

TEST_F(Choosing, AHeroIsTickedByHisPictureOrHisBox) {
    const auto units = army({{"atalanta", 1}});
    auto* list = show<UnitList>();
    list->set_isUnitSelectable(true);
    list->set_unitsList(units);
    list->set_height(NOT_SET);
    rest();
    const auto buttons = partsOf<Button>(*list->get_unitSelectors()[0]);
    // Pairs of the button tapped, 0 for the picture and 1 for the box, and the count expected
    // afterwards.
    for (const auto& [button, count] : {std::pair{0, 1}, {1, 0}, {1, 1}, {0, 0}}) {
        tap(buttons[button]);
        EXPECT_EQ(units[0]->count, count);
        EXPECT_EQ(buttons[1]->get_isSelected(), count == 1);
    }
}

TEST_F(Choosing, OneSideOfAnExchangeFollowsTheOther) {
    auto* exchange = show<ExchangeRate>();
    exchange->place(100, 100);
    exchange->set_youPaySelectionTexture("stone_90x90");
    exchange->set_youGetSelectionTexture("iron_90x90");
    exchange->set_isYouPayOnLeftSide(true);
    exchange->set_triggeredSelection(ExchangeRate::YOU_PAY_SELECTION);
    exchange->set_fixedRatio(0.25);
    exchange->get_youPayAmountSelection().set_value(150);
    exchange->updateAmountAccordingToRatio();
    // A quarter of 150 is 37.5, which is rounded up.
    see("38");
    see("1 :0.25");
    EXPECT_EQ(exchange->get_offerType(), "stone");

    std::vector<std::string> told;
    exchange->on(ExchangeRate::TRADE_SELECTION_TRIGGERED, this,
                 [&](bool isGet) { told.push_back(isGet ? "get" : "pay"); });
    exchange->on(ExchangeRate::YOU_GET_RESOURCE_CHANGED, this,
                 [&](const std::string& style) { told.push_back(style); });
    tap(&exchange->get_youGetAmountSelection());
    tap(&exchange->get_youPayAmountSelection());
    // The second round taps the disabled button, which must add nothing to the list.
    for (const bool isEnabled : {true, false}) {
        exchange->set_isEnabled(isEnabled);
        tap(partsOf<Button>(*exchange).back());
    }
    EXPECT_THAT(told, ElementsAre("get", "pay", "demandButton"));
}

}  // namespace

}  // namespace korvadia
