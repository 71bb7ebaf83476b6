/*
 * Checks the controls that choose an amount or trigger by index: sliders with arrows, an exchange
 * between two stocks, edit bars and a title that opens. Most tests put a control into the column,
 * set its range, press buttons by their place from the left and compare the value with the events
 * told. Short passes of time between the steps let a control take over new settings before it is
 * pressed or read. Held arrows are driven with raw touches, since there the length of the press
 * matters.
 */
#include "client/amounts/ControlsOnPaper.h"
#include "stage/Stage.h"
#include "stage/Touch.h"
#include "ui/editbars/KorvaEditBar.h"
#include "ui/sliders/ExchangeSlider.h"
#include "ui/sliders/ExtendedSlider.h"
#include "ui/sliders/KorvaSlider.h"
#include "ui/text/ExpandableTitleWithOrnament.h"

namespace korvadia {
namespace {

using testing::ElementsAre;
// Places of a slider's two arrows for tapButton, counted from the left.
constexpr int LESS = 0, MORE = 1;

class Amounts : public ControlsOnPaper {
protected:
    // The finger stays in its phase while the given seconds pass, so began with 1.05 is a press
    // held that long.
    void finger(TouchPhase phase, Point place, double seconds) {
        stage().touch(1, phase, place, game().loop.processTime());
        pass(seconds);
    }
};

TEST_F(Amounts, AScaleOfSegmentsMovesByItsAllowedValues) {
    // The scale starts at 30 and goes by 30 up to 360, by 60 up to 720 and by 120 up to 2880. The
    // slider begins at its end, so one step down is 2880 - 120 = 2760.
    auto* const slider = put<KorvaSlider>(KorvaSlider::KORVA_SLIDER_MARKET_DELIVERY_STYLE_NAME,
                                          CompositeSliderData{30, {{360, 30}, {720, 60}, {2880, 120}}});
    slider->set_isValueLabelEnabled(true);
    EXPECT_EQ(slider->get_minimum(), 30);
    EXPECT_EQ(slider->get_currentValue(), 2880);
    tapButton(*slider, LESS);
    EXPECT_EQ(slider->get_currentValue(), 2760);
    // 370 is no allowed value; its neighbours are 360 and 420, and it lands on 360.
    slider->set_currentValue(370);
    EXPECT_EQ(slider->get_currentValue(), 360);
    // At the border between two segments a step up uses the size of the next one: 360 + 60 = 420
    // minutes, shown as 7h.
    tapButton(*slider, MORE);
    EXPECT_EQ(slider->get_currentValue(), 420);
    see("7h");
    // A maximum below the value pulls the value down with it.
    slider->set_maximum(90);
    EXPECT_EQ(slider->get_currentValue(), 90);
    see("1h 30m");
    checkPicture();
}

TEST_F(Amounts, TheRatioSliderShowsOneToOneOnce) {
    auto* const slider = put<KorvaSlider>(KorvaSlider::KORVA_SLIDER_MARKET_RATIO_STYLE_NAME);
    slider->set_isValueLabelEnabled(true);
    slider->setRange(-20, 20);
    // Raw values -1, 0 and 1 stand for 1.1:1, 1:1 and 1:1.1. A second raw value for 1:1 would cost
    // an extra tap and break the sequence.
    slider->set_currentValue(-1);
    for (const char* ratio : {"1.1:1", "1:1", "1:1.1"}) {
        pass(0.1);
        EXPECT_THAT(texts(), testing::Contains(ratio));
        tapButton(*slider, MORE);
    }
    using Ratio = MarketRatioFormatter;
    // Each raw value must survive the way to a ratio and back.
    for (int raw = -20; raw <= 20; ++raw)
        EXPECT_EQ(Ratio::calculateRawValueByRatio(Ratio::calculateInternalRatioByRawRatio(raw)), raw);
}

TEST_F(Amounts, NoValueInBetweenIsTold) {
    // The slider is set up before it is on the stage, and none of these settings may be told as a
    // change.
    const auto slider = make<KorvaSlider>();
    std::vector<double> told;
    slider->on(CHANGE, this, [&] { told.push_back(slider->get_currentValue()); });
    slider->set_currentValue(33);
    slider->set_step(10);
    slider->set_minimum(20);
    slider->set_maximum(50);
    // 33 is kept although it is no multiple of the step.
    EXPECT_EQ(slider->get_currentValue(), 33);
    put<LayoutGroup>(column({.across = Align::stretch}))->add(slider);
    // An arrow moves by 1 whatever the step is, so 33 becomes 34.
    tapButton(*slider, MORE);
    // For a moment the maximum of 5 lies below the minimum of 20. Just the final 5 may be told,
    // not a value from in between.
    slider->set_maximum(5);
    slider->set_minimum(0);
    EXPECT_THAT(told, ElementsAre(34, 5));

    slider->setRange(0, 100);
    // Slightly right of the middle of 0 to 100, which the step of 10 brings to 50.
    tap(middleOf(*slider) + Point{8, 0});
    EXPECT_EQ(slider->get_currentValue(), 50) << "the finger goes by steps";
}

TEST_F(Amounts, ARangeThatGrowsLeavesTheValueWhereItIs) {
    auto* const stepped = put<KorvaSlider>();
    auto* const filled = put<ExtendedSlider>();
    filled->set_steps(50);
    const auto setMaximum = [&](int maximum) {
        stepped->setRange(0, maximum);
        filled->get_slider()->setRange(0, maximum);
        pass(0.1);
        return std::vector{stepped->get_currentValue(), filled->get_slider()->get_value()};
    };
    // Both sliders stand at their maximum when the arrow is pressed. 230 is no multiple of 50, so
    // a remembered tap would show as 250 once the range grows; 0 does the same with an empty
    // range.
    for (const int maximum : {230, 0}) {
        setMaximum(maximum);
        stepped->setToMaximum();
        filled->get_slider()->set_value(maximum);
        pass(0.1);
        tapButton(*stepped, MORE);
        tapButton(*filled, MORE);
        EXPECT_THAT(setMaximum(500), testing::Each(maximum)) << "a tap beyond the end is not kept for later";
    }
    filled->get_slider()->set_value(500);
    stepped->setToMaximum();
    pass(0.1);
    // 600 is cut to the maximum of 500, and the other slider is forced to 0 by its empty range.
    // Neither may return to its earlier wish when the range grows to 1000.
    filled->get_slider()->set_value(600);
    stepped->setRange(0, 0);
    pass(0.1);
    EXPECT_THAT(setMaximum(1000), ElementsAre(0, 500));
}

TEST_F(Amounts, AHeldArrowRunsFasterAndFaster) {
    auto* const slider = put<KorvaSlider>();
    slider->setRange(0, 5000);
    pass(0.1);
    const Point arrow = middleOf(*buttonsOf(*slider)[MORE]);
    // The first second brings 7 steps, while the next five must bring the value above 1000.
    finger(TouchPhase::began, arrow, 1.05);
    EXPECT_EQ(slider->get_currentValue(), 7);
    pass(5);
    const double reached = slider->get_currentValue();
    EXPECT_GT(reached, 1000);
    finger(TouchPhase::ended, arrow, 1);
    EXPECT_EQ(slider->get_currentValue(), reached);

    // Two holds of 0.55 seconds add 4 steps together. The first ends as the finger slides off the
    // arrow while still down, the second as the slider is disabled under the finger.
    finger(TouchPhase::began, arrow, 0.55);
    finger(TouchPhase::moved, arrow + Point{0, 300}, 1);
    finger(TouchPhase::ended, arrow + Point{0, 300}, 1);
    finger(TouchPhase::began, arrow, 0.55);
    slider->set_isEnabled(false);
    pass(1);
    EXPECT_EQ(slider->get_currentValue(), reached + 4)
        << "the value stops when the finger leaves the arrow or the slider is disabled";
}

TEST_F(Amounts, ButtonsGoToTheNextMultipleOfTheirStep) {
    auto* const control = put<ExtendedSlider>();
    control->get_slider()->setRange(10, 230);
    control->set_steps(50);
    int taps = 0;
    control->on(ExtendedSlider::BUTTON_TRIGGERED, this, [&] { ++taps; });
    // Multiples are counted from 0 and not from the minimum of 10: 120 goes to 150 or 100. From 40
    // the next one down would be 0, which the minimum turns into 10, and 230 is already the end.
    const int cases[][3] = {{120, MORE, 150}, {120, LESS, 100}, {150, MORE, 200},
                            {150, LESS, 100}, {40, LESS, 10},   {230, MORE, 230}};
    for (const auto [from, button, to] : cases) {
        control->get_slider()->set_value(from);
        tapButton(*control, button);
        EXPECT_EQ(control->get_slider()->get_value(), to) << from;
    }
    // The tap at 230 is told as well, although it changes nothing.
    EXPECT_EQ(taps, 6);
}

TEST_F(Amounts, TwoCoinsGiveOne) {
    auto* const exchange = put<ExchangeSlider>();
    exchange->set_boxWidth(140);
    exchange->set_predefinedValues(5, 3);
    std::vector<bool> neutral;
    exchange->neutralPositionSignal.add(this, [&](bool isNeutral) { neutral.push_back(isNeutral); });
    // Giving 2 from the right adds 1 to the left: 5 + 1 = 6 and 3 - 2 = 1.
    tapButton(*exchange, LESS);
    tapButton(*exchange, LESS);
    EXPECT_THAT(texts(), testing::IsSupersetOf({"+1", "-2", "6", "1"}));
    // Four taps back pass the neutral middle and end 2 beyond it, where the right gains 2 and the
    // left pays 4.
    for (int i = 0; i < 4; ++i) tapButton(*exchange, MORE);
    // The same stocks again must not reset the player's choice.
    exchange->set_predefinedValues(5, 3);
    EXPECT_EQ(exchange->get_leftOffsetValue(), -4);
    EXPECT_EQ(exchange->get_rightOffsetValue(), 2);
    checkPicture();

    // Other stocks do reset it. This return to 0 is not told, so the signals end with the false
    // from leaving the middle.
    exchange->set_predefinedValues(1, 40);
    pass(0.1);
    EXPECT_EQ(exchange->get_leftOffsetValue(), 0);
    EXPECT_THAT(neutral, ElementsAre(false, true, false));
}

TEST_F(Amounts, TheBarOfAListCountsItsButtons) {
    auto* const bar = put<KorvaEditBar>();
    const std::string blue = "BACKGROUND_BLUE BORDER_GOLD_THIN ";
    bar->set_nonEditModeButtonStyles({blue + "ICON_NEW_MESSAGE"});
    bar->set_editModeButtonStyles({blue + "ICON_TOGGLE_ON", blue + "ICON_MARK_AS_READ_MESSAGE", blue + "ICON_DELETE"});
    std::vector<std::pair<int, bool>> told;
    bar->on(KorvaEditBar::TRIGGERED, this, [&](int index) { told.emplace_back(index, bar->get_isInEditMode()); });
    EXPECT_THAT(buttonsOf(*bar), ElementsAre());
    bar->set_canShowNonEditModeButtons(true);
    tap("Edit");
    // In edit mode places 0 to 2 hold the three edit buttons and place 3 the toggle, so this
    // presses the last edit button, leaves edit mode and presses the message button.
    for (const int place : {2, 3, 1}) tapButton(*bar, place);
    using testing::Pair;
    // The toggle is 0, the edit buttons are 1 to 3, and the others follow from 4 even while the
    // edit buttons are hidden. The mode has already changed when the toggle is told.
    EXPECT_THAT(told, ElementsAre(Pair(0, true), Pair(3, true), Pair(0, false), Pair(4, false)));
    // A bar that was given no styles refuses to be laid out.
    EXPECT_THROW(make<KorvaEditBar>()->validate(), std::logic_error);
}

TEST_F(Amounts, TheSlottedBarKeepsTheOrderOfItsGroups) {
    auto* const bar = put<EditBar>();
    bar->set_editButtonTitle("Edit");
    bar->set_editButtonTexture(EditBar::EDIT_MESSAGE_ICON);
    bar->set_activeRightboundLayout(true);
    std::vector<int> told;
    bar->on(EditBar::TRIGGERED, this, [&](int index) { told.push_back(index); });
    pass(0.1);
    bar->set_otherEditButtonTitles({"Kick out", "OK"});
    bar->set_otherEditButtonTextures({EditBar::BLOCK_ICON, EditBar::ACCEPT_ICON});
    // The edit button is alone at first and tells 2, because the two other edit buttons come
    // before it as 0 and 1. Pressing it opens them to its left.
    for (const int place : {0, 0, 1}) tapButton(*bar, place);
    EXPECT_TRUE(bar->get_editMode());
    // The edit button is now third from the left and keeps to the right side.
    EXPECT_GT(buttonsOf(*bar)[2]->get_x(), bar->get_width() * 0.7);
    bar->set_editMode(false);
    EXPECT_EQ(buttonsOf(*bar).size(), 1u);

    bar->set_editButtonTitle("");
    bar->set_otherEditButtonTitles({});
    bar->set_useLabels(true);
    bar->set_otherButtonTitles({"Alles fordern", "Alle einsammeln"});
    // With the other edit buttons gone, number 0 belongs to the edit button, so the first of the
    // new buttons tells 1.
    tapButton(*bar, 0);
    EXPECT_THAT(told, ElementsAre(2, 0, 1, 1));
    checkPicture();
}

TEST_F(Amounts, ATitleOpensItsSection) {
    auto* const title = put<ExpandableTitleWithOrnament>();
    title->set_text("Temples of every size, and who holds them in this ocean");
    std::vector<bool> told;
    // isActive has already changed when the press is told, so the first of three taps reports
    // true.
    paper->on(ExpandableTitleWithOrnament::ToggleButtonPressed, this, [&] { told.push_back(title->isActive); });
    for (int i = 0; i < 3; ++i) tapButton(*title, 0);
    EXPECT_THAT(told, ElementsAre(true, false, true));
    EXPECT_TRUE(static_cast<KorvaButton*>(buttonsOf(*title)[0])->get_isInSecondaryState());
}

}  // namespace
}  // namespace korvadia
