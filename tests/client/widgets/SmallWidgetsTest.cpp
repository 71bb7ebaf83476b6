/*
 * Tries small widgets one at a time inside a running game, mostly by setting values and reading
 * back texts, sizes, children or events. Each test gets its widget through put, which enters the
 * game and opens a column on its first call and afterwards only adds to that column. Many widgets
 * apply their values later, so the tests call validate, rest or pass before they read sizes and
 * children. Settings such as the screen size have to be changed before the first put.
 */
#include "foundation/texts/StringHelper.h"
#include "models/gods/DataPowers.h"
#include "models/happenings/ILargeIconHappening.h"
#include "models/inventory/InventoryItems.h"
#include "stage/Markup.h"
#include "support/GameTest.h"
#include "ui/bars/DualColorProgressBarWithText.h"
#include "ui/buttons/KorvaButtonWithDisabledStateTouchHandler.h"
#include "ui/buttons/KorvaPageIndicator.h"
#include "ui/captions/ImageWithBorder.h"
#include "ui/captions/LevelBar.h"
#include "ui/captions/TitleWithLine.h"
#include "ui/times/ConstructionTime.h"
#include "widgets/powers/PowerIcon.h"
#include "widgets/powers/PowerInfoDisplay.h"
#include "widgets/resources/AnimatedResource.h"
#include "widgets/resources/ResourceHeaderBar.h"
#include "widgets/sidebar/ButtonWithCountdown.h"
#include "widgets/tabs/DualTabFrame.h"
#include "widgets/trade/OfferInfoDisplay.h"
#include "widgets/trade/TradeRatioDisplay.h"
#include "widgets/trade/TransportCapacityDisplay.h"
#include "widgets/units/UnitDetailsGrids.h"

namespace korvadia {

namespace {

struct SmallWidgets : GameTest {
    template <class View, class... Values>
    View* put(Values&&... values) {
        // The game is entered only here, not in a SetUp, so that a test can still change the
        // settings first.
        if (!_paper) {
            enter("two-towns");
            _paper = show<LayoutGroup>(column(10));
        }
        return _paper->add<View>(std::forward<Values>(values)...);
    }
    // The counter of drawn frames runs on from the start, so the difference gives the frames of
    // this stretch alone.
    int framesIn(double seconds) {
        const int before = stage().get_drawnFrames();
        pass(seconds);
        return stage().get_drawnFrames() - before;
    }

    LayoutGroup* _paper = nullptr;
};

TEST_F(SmallWidgets, APowerOfAnyLevelHasItsNumber) {
    struct Gift : IStashable {
        int get_id() const override { return 1; }
        std::string get_textureId() const override { return "fair_wind"; }
        std::string get_name() const override { return ""; }
        Markup get_description() const override { return {}; }
        Markup get_effects() const override { return {}; }
        int get_level() const override { return 12; }
        int get_amount() const override { return 0; }
    };
    put<PowerIcon>()->set_powerData(make<Gift>());
    // The gift has level 12 and amount 0, so the number seen can only be the level.
    see("12");
}

TEST_F(SmallWidgets, AHeadingTakesSeveralLinesAndNeedsNoWidth) {
    auto* const narrow = put<SectionHeading>("Unterstützende Truppen in deiner Stadt");
    auto* const alone = put<LayoutGroup>(row(10))->add<SectionHeading>("Truppen");
    narrow->set_width(200);
    rest();
    // At a width of 200 the long heading must break: it has to be over one and a half times as
    // high as the one-line heading.
    EXPECT_GT(narrow->get_height(), 1.5 * alone->get_height());
    // The second heading got no width and must measure itself by its text.
    EXPECT_GT(alone->get_width(), 50);
    EXPECT_LT(alone->get_width(), 200);
}

TEST_F(SmallWidgets, ADisabledButtonTellsOfATapOnly) {
    using Refusing = KorvaButtonWithDisabledStateTouchHandler;
    auto* button = put<Refusing>("Attack", KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
    std::string told;
    button->on(TRIGGERED, this, [&] { told += "triggered "; });
    button->on(Refusing::TRIGGERED_INACTIVE, this, [&] { told += "inactive "; });
    _paper->on(Refusing::TRIGGERED_INACTIVE, this, [&] { told += "above "; });
    rest();
    tap(button);
    button->set_isEnabled(false);
    tap(button);
    // This touch begins on the screen at one point and ends far off; it adds no word to the list.
    play("drag 30,30 500,500");
    button->isBubbleInactiveEventEnabled = true;
    tap(button);
    // The first tap gives "triggered", the tap on the disabled button "inactive", and the drag
    // nothing. Only after the bubbling is switched on does the column hear of it too, which gives
    // the last "inactive above".
    EXPECT_EQ(told, "triggered inactive inactive above ");
}

TEST_F(SmallWidgets, TheWipeShinesOnlyWhileItsButtonIsSeenAndEnabled) {
    settings.paintsEveryFrame = true;
    auto* button = put<KorvaButton>("Collect", "BACKGROUND_BLUE HIGHLIGHT_ANIMATION_WIPE");
    button->set_isEnabled(false);
    rest();
    // The disabled button gives the number of frames that are drawn anyway; the two later counts
    // over the same 7 seconds are measured against it.
    const int atRest = framesIn(7);
    button->set_isEnabled(true);
    EXPECT_GT(framesIn(7), atRest + 15);
    EXPECT_EQ(stage().get_frameRate(), 12);
    button->set_visible(false);
    // Two frames more are allowed, since hiding the button itself needs drawing.
    EXPECT_LE(framesIn(7), atRest + 2);
}

TEST_F(SmallWidgets, AGlowEndsWithItsIcon) {
    auto* icon = put<ButtonWithCountdown>();
    // The reference keeps the glow alive after its icon is disposed, so that the clock can still
    // be asked about it.
    const Ref<DisplayObject> glow = icon->childAt(1);
    icon->startGlow();
    // A second start must not disturb the first: the alpha expected below is that of a single
    // glow.
    icon->startGlow();
    pass(1.4);
    EXPECT_NEAR(glow->get_alpha(), 0.8, 0.02);
    EXPECT_EQ(stage().get_frameRate(), 12);
    icon->removeFromParent(true);
    EXPECT_FALSE(stage().clock().containsTarget(glow.get()));
}

TEST_F(SmallWidgets, PageDotsHaveASeparatorBetweenEachTwo) {
    auto* dots = put<KorvaPageIndicator>(KorvaPageIndicator::OVERLAY_STYLE);
    // There is one separator fewer than pages, but never less than none: 5 pages have 4, and both
    // 1 and 0 have 0. The same dots are used again, so separators must also go away when the count
    // falls.
    for (const auto& [pages, separators] : {std::pair{5, 4}, {1, 0}, {0, 0}, {3, 2}}) {
        dots->set_pageCount(pages);
        dots->validate();
        EXPECT_EQ(static_cast<Container*>(dots->childAt(0))->numChildren(), separators) << pages;
    }
}

TEST_F(SmallWidgets, ARatioBeyondItsLimitIsToldOnceAndNeverReadsAsTheLimit) {
    auto* ratio = put<TradeRatioDisplay>();
    ratio->set_maxValidRatioFactor(3);
    std::vector<bool> told;
    ratio->on(TradeRatioDisplay::VALID_TRADE_RATIO, this, [&](bool isValid) { told.push_back(isValid); });
    const struct {
        // The limit is 3. A left side of 3.004 has to read 3.01, because 3 would look like a ratio
        // still within the limit, while 1.333 on the right reads 1.33.
        double left, right;
        const char* text;
    } ratios[]{{3, 1, "3 : 1"}, {3.004, 1, "3.01 : 1"}, {1, 5, "1 : 5"}, {1, 1.333, "1 : 1.33"}, {4, 1, "4 : 1"}};
    for (auto& [left, right, text] : ratios) {
        ratio->setTradeRatio(left, right);
        see(text);
    }
    ratio->setTradeRatioNotAvailable();
    ratio->setTradeRatio(2);
    // Seven calls bring three events: a change of validity is told, not each ratio. A ratio that
    // stays on the same side of the limit adds nothing.
    EXPECT_THAT(told, testing::ElementsAre(false, true, false));
}

TEST_F(SmallWidgets, AFramedPictureTakesItsSizeAndKeepsNothingOfTheLast) {
    auto* image = put<ImageWithBorder>("sword");
    // The size is only right after validate, so every reading goes through here.
    const auto size = [&] {
        image->validate();
        return Point{image->get_width(), image->get_height()};
    };
    const Point own = size();
    image->set_damageText("-3");
    EXPECT_GT(size().y, own.y);
    image->set_damageText("");
    // An empty text must give back the height that the damage text had added.
    EXPECT_EQ(size(), own);
    image->set_squareLength(54);
    EXPECT_EQ(size(), (Point{54, 54}));
    image->set_innerWidth(200);
    image->set_imageHeight(64);
    // The height of 64 now decides both sides; neither the square of 54 nor the inner width of 200
    // shows in the size.
    EXPECT_EQ(size(), (Point{64, 64}));
}

TEST_F(SmallWidgets, MarkersFollowLevelAndNumberBothWays) {
    auto* bar = put<LevelBar>();
    const auto& markers = static_cast<Container&>(*bar->childAt(1));
    // Each row holds the levels, the level and the markers expected to be full. The last is the
    // smaller of the first two: level 9 of 6 fills 6. The rows run up and down so that markers
    // must be emptied, removed and added again.
    const int cases[][3] = {{10, 4, 4}, {10, 2, 2}, {6, 9, 6}, {8, 7, 7}};
    for (const auto [levels, level, filled] : cases) {
        bar->set_levels(levels);
        bar->set_level(level);
        bar->validate();
        // The loop below reads a child for each level, so a wrong count has to end the test here.
        ASSERT_EQ(markers.numChildren(), levels);
        for (int i = 0; i < levels; ++i)
            EXPECT_EQ(static_cast<AssetLoadedImage*>(markers.childAt(i))->get_textureName().ends_with("full"),
                      i < filled);
    }
}

TEST_F(SmallWidgets, ShipsHaveRoomToSpareOrLackItAsOftenAsThatChanges) {
    auto* room = put<TransportCapacityDisplay>();
    room->set_width(500);
    room->set_maxCapacity(400);
    room->set_availableCapacity(300);
    // Exactly 300 of 300 is still green and 301 is red. The order crosses the limit three times on
    // the same widget.
    for (const int used : {120, 350, 300, 301}) {
        room->set_usedCapacity(used);
        // The text sets the load against the available 300, not the maximum of 400.
        see(std::to_string(used) + " / 300");
        std::vector<std::string> fills;
        const auto& bar = *find<DualColorProgressBarWithText>();
        for (int i = 0; i < bar.numChildren(); ++i)
            if (auto* fill = dynamic_cast<AssetLoadedScale9Image*>(bar.childAt(i)))
                fills.push_back(fill->get_textureName());
        EXPECT_THAT(fills, testing::Contains(testing::EndsWith(used > 300 ? "_red" : "_green")));
        // The number of images stays at three, so a change of colour must not leave the former
        // fill behind.
        EXPECT_EQ(fills.size(), 3u);
    }
}

TEST_F(SmallWidgets, AnOfferOfUnknownVisibilityIsForAll) {
    auto* offer = put<OfferInfoDisplay>();
    offer->set_width(500);
    // Index -1 has no audience of its own and reads like 4, "All".
    for (const auto& [index, text] : {std::pair{3, "All but enemies"}, {4, "All"}, {1, "Your alliance"}, {-1, "All"}}) {
        offer->set_visibleFor(index);
        rest();
        EXPECT_THAT(texts(), testing::Contains(text));
    }
}

TEST_F(SmallWidgets, ACountdownKeepsTheWidthOfItsFirstTextUntilItStartsAnew) {
    auto* time = put<ConstructionTime>("travel-time");
    const auto widthWith = [&](const char* text) {
        time->set_text(text);
        time->validate();
        return time->get_width();
    };
    const double first = widthWith("05s");
    // The longer text has to keep the width measured for "05s", so a running countdown does not
    // shift what stands beside it.
    EXPECT_EQ(widthWith("1d 01h 02m 05s"), first);
    // A new start drops the kept width and measures its own text, which makes room for the long
    // form.
    time->startAnew("1d 01h 02m 06s");
    EXPECT_GT(widthWith("1d 01h 02m 05s"), first);
}

TEST_F(SmallWidgets, ACropCutsNeitherTagNorEntity) {
    // The name has characters that markup must escape, so a cut through the raw text could split
    // an entity such as the one for "&" or a tag.
    const std::string name = "R&D <of> the \"Aegean\" & more & more";
    auto* caption = put<ImageWithText>("message_city", StringHelper::toFontColorWhite(name),
                                       TextFormatPool::getCalibriDefaultText());
    // Widths from 40 to 327 in steps of 7 move the cut through the whole name.
    for (int width = 40; width < 330; width += 7) {
        caption->set_maxTextWidthBeforeCrop(width);
        caption->validate();
        // Reading the markup back gives the plain text that a player sees; a cut tag or entity
        // would show up in it.
        const std::string shown =
            readMarkup(static_cast<TextRenderer*>(caption->childAt(1))->get_text(), make<TextFormat>()).text;
        ASSERT_THAT(shown, testing::EndsWith(" ...")) << width;
        EXPECT_GE(shown.size(), 14u);
        // Without the four characters of " ..." the rest must be a true beginning of the name.
        EXPECT_THAT(name, testing::StartsWith(shown.substr(0, shown.size() - 4)));
    }
}

TEST_F(SmallWidgets, TwoTabsSwitchUnlessOneIsInaccessible) {
    const auto pairOf = [](bool isLeftAccessible) {
        DualTabFrame::Contents pair;
        for (int cost = 100; auto& tab : pair) {
            tab = make<TabFrameContent>();
            tab->tabTitles = {"Wisdom", "War"};
            tab->backgroundTextureId = "decision_frame_1";
            tab->buttonLabel = std::to_string(cost);
            // Label and data get the same number, and only then does it rise: the left tab has
            // 100, the right one 101.
            tab->contentData = cost++;
        }
        pair[0]->isInaccessible = !isLeftAccessible;
        return pair;
    };
    auto* frame = put<DualTabFrame>();
    std::vector<int> bought;
    frame->on(TabFrameElement::TAB_BUTTON, this, [&](const Value& data) { bought.push_back(data.as<int>()); });
    frame->set_data(pairOf(true));
    // Taps on the numbers buy and taps on the titles switch: 100 is bought, then 101 under "War",
    // then 100 again under "Wisdom".
    for (const char* text : {"100", "War", "101", "Wisdom", "100"}) tap(text);
    frame->set_data(pairOf(false));
    // With the left tab inaccessible the tap on its title changes nothing, and 101 can be bought
    // without switching first.
    for (const char* text : {"Wisdom", "101"}) tap(text);
    EXPECT_THAT(bought, testing::ElementsAre(100, 101, 100, 101));
}

TEST_F(SmallWidgets, OnlyUnitsOfTheInventoryShowTheirPopulation) {
    auto* info = put<PowerInfoDisplay>();
    info->set_width(600);
    const auto record = JsonValue::parse(
        R"({"power_id": "unit_training_boost", "configuration": {"type": "rider", "amount": 5, "level": 2}})");
    const auto riders = DataPowers::getNewInstance("unit_training_boost", record);
    info->set_powerData(InventoryItemFactory::createItem(record));
    see("30 (3)");
    shot("power-info");
    // The power comes from the same record as the item before, so only the kind of wrapper makes
    // the difference.
    info->set_powerData(make<StashablePower>(riders));
    seeNo("30 (3)");
}

TEST_F(SmallWidgets, ATableOfValuesRefusesAnotherShapeAndKeepsItsRows) {
    auto* grid = put<UnitDetailsGrid>(1);
    grid->setBoundaries(100, 300);
    grid->setUnitDetailItems({{"14", "Attack", "icon_unit_speed", "15"}});
    EXPECT_THROW(grid->setUnitDetailItems({}), std::invalid_argument);
    EXPECT_THROW(make<UnitDetailsGrid>(1, 4), std::invalid_argument);
    // The row set before is still there after the refused call, so the shape has to be checked
    // before anything is replaced.
    see("Attack");
    // The fourth value of the row does not appear as a text in this grid.
    EXPECT_THAT(texts(), testing::Not(testing::Contains("15")));
}

TEST_F(SmallWidgets, TheHeaderHoldsItsLongestAmountsOnTheSmallestPhone) {
    // These must stand before the first put, which enters the game with them.
    settings.width = 320, settings.height = 480, settings.dpi = 160, settings.platform = "android";
    const auto stock = make<ResourcesVo>(88888, 88888, 88888);
    stock->population = 88888;
    auto* bar = put<ResourceHeaderBar>();
    bar->set_width(stage().get_stageWidth());
    bar->set_resources({stock, 99999, "wood", "iron", 888888});
    see("888888");
    shot("longest-header");
    auto& silver = *find<AnimatedResource>();
    silver.stretchWidth({});
    // Even the widest amount may take no more than a quarter of the row.
    EXPECT_LE(silver.get_width(), silver.get_parent()->get_width() / 4);
}

}  // namespace

}  // namespace korvadia
