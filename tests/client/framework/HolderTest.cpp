/*
 * Sends a scripted player through screens that live in tabbed holders, detail pages and overlay
 * pop-ups, and checks positions, texts and counters. The small screens and holders defined here
 * are wired to test view states in the fixture's constructor; a test then enters the game,
 * dispatches a navigation, lets the stage come to rest and looks at the result. Data travels from
 * a tapped row through onChangeScreenSignal to the holder and on to the screen that slides in.
 * livingMediators is a global that outlives a single test, so the checks against 0 rely on earlier
 * tests leaving no mediator behind.
 */
#include "core/JsonValue.h"
#include "messages/ViewStates.h"
#include "models/buildings/BuildingStaticData.h"
#include "models/buildings/DataBuildings.h"
#include "support/GameTest.h"
#include "ui/BaseMediator.h"
#include "ui/Kit.h"
#include "ui/SetTitleEvent.h"
#include "ui/lists/AbstractItemRenderer.h"
#include "ui/lists/BaseList.h"
#include "ui/lists/PageLoader.h"
#include "ui/scroll/KorvaScrollContainer.h"
#include "widgets/header/CitySelector.h"
#include "widgets/header/ScreenHeader.h"
#include "widgets/holder/BaseDetailScreen.h"
#include "widgets/holder/BaseScreenHolder.h"
#include "widgets/holder/ScreenWithFoot.h"
#include "widgets/popups/OverlayPopup.h"
#include "widgets/popups/PopUpWithPictureScreen.h"

namespace korvadia {

namespace {

using testing::ElementsAre;

constexpr std::string_view FLEET = "test.fleet", SHED = "test.shed", FEAST = "test.feast";
constexpr auto SHORT_LOG = ViewStates::POPUP_SCREEN / "ShortLog", LONG_LOG = ViewStates::POPUP_SCREEN / "LongLog";

struct ShipVo : Counted {
    explicit ShipVo(std::string name) : name(std::move(name)) {}
    std::string name;
};

class ShipRow : public BaseSingleSelectItemRenderer<ShipVo> {
public:
    // The padding goes through scaled(), so a row's size depends on the device that the settings
    // describe.
    ShipRow() : BaseSingleSelectItemRenderer(row({.padding = scaled(30)})) {}

private:
    void show(const ShipVo& ship) override { _name->set_text(ship.name); }
    Label* _name = add<Label>("", "WHITE_TEXT");
};

// The letter makes each tab a type of its own, so find<QuayScreen<'A'>>() can't return another
// tab, and it marks the one row: 'B' shows "Ship B".
template <char letter>
struct QuayScreen : BaseScreen {
    QuayScreen() {
        _contentContainer->set_layout(column({.across = Align::stretch}));
        BaseList* const ships = _contentContainer->add<BaseList>();
        ships->set_rowClass<ShipRow>();
        ships->show(std::vector{make<ShipVo>(std::string("Ship ") + letter)});
        // The tapped ship goes along under the key "data", and "D" is the id of the detail screen
        // in FleetHolder. ShipScreen reads the same object from _data.
        ships->on(ShipRow::TAPPED, this,
                  [this](Ref<ShipVo> ship) { onChangeScreenSignal.dispatch("D", {{"data", ship}}); });
    }
};

struct ShipScreen : BaseDetailScreen {
    // _data must hold a Ref<ShipVo>. Because the title is built here and not in the constructor,
    // new data that arrives during a slide changes the title of the screen that is already on its
    // way.
    void refreshData() override { set_titleText("About " + _data.as<Ref<ShipVo>>()->name); }
    double get_paperTop() const { return _background->get_y(); }
};

// Counts the calls of its two hooks, so a test can tell a second refresh or a second cleanup from
// the first.
struct ShedScreen : BaseSingleScreen {
    void refreshData() override { ++refreshes; }
    void cleanup() override { ++cleanups; }
    int refreshes = 0, cleanups = 0;
};

// Goes up in the constructor and down in the destructor of CountedMediator. Only screens wired
// through holdScreen() count; the mediator of FleetHolder itself is a plain BaseMediator.
int livingMediators = 0;

template <class View>
struct CountedMediator : BaseMediator<View> {
    CountedMediator() { ++livingMediators; }
    ~CountedMediator() override { --livingMediators; }
};

struct FleetHolder : BaseScreenHolder {
    void preinitialize() override {
        _headerTitle = "Fleet";
        // The order of these calls is the order of the tabs: C is the third, so the page indicator
        // must show the index 2 for it.
        addTabbarScreen("A", "At anchor");
        addTabbarScreen("B", "Being built");
        addTabbarScreen("C", "On a cruise");
        // The detail has no tab of its own and names A as the tab it belongs to, whichever tab its
        // ship was tapped on.
        addDetailScreen("D", "A");
    }
    // Counts what the navigator holds at this moment, so a screen left over from a slide that was
    // broken off shows up as a second child.
    int get_screenCount() const { return _navigator->numChildren(); }
};

struct ShedHolder : BaseScreenHolder {
    void preinitialize() override {
        _headerTitle = "Shed";
        // No id is given here; the fixture wires the matching screen under "singleScreenId".
        addScreenWithoutTabbarButton();
    }
};

struct FeastPopUp : PopUpWithPictureScreen {
    FeastPopUp() { _centerImageString = "trireme"; }
    const DisplayObject* get_closeButton() const { return _closeButton.get(); }
    // The strings are filled in before the base's refreshData() runs, so that it finds them set.
    // Calling the base first would let it work with the old values.
    void refreshData() override {
        _titleString = "A feast for Poseidon";
        _descriptionString =
            Markup::written("For <b>three days</b> the shipwrights of all your towns work twice as fast.");
        _additionalHintString = "It ends on the full moon.";
        _avatarString = "image_advisor_captain_big";
        _buttonString = "To the harbour";
        PopUpWithPictureScreen::refreshData();
    }
};

// The number of lines decides the height: three fit into a pop-up, sixty have to be scrolled. Each
// number gives a separate type that find() can tell apart.
template <int lines>
struct LogContent : Screen {
    LogContent() : Screen(column({.gap = scaled(10), .padding = scaled(20)})) {
        for (int day = 1; day <= lines; ++day) add<Label>("Day " + std::to_string(day) + " at sea");
    }
    // Two titles are sent one after the other, and the later one must win: the test expects "The
    // log" and no trace of "First title".
    void initialize() override {
        for (const char* title : {"First title", "The log"}) bubble(SetTitleEvent::SET_TITLE, title);
    }
};

constexpr auto ARCHIVE = ViewStates::POPUP_SCREEN / "Archive";

struct VoyageVo : ILoadingData {
    void update(Json rawData, const IPage&) override { number = rawData.integer(); }
    int number = 0;
};

class VoyageRow : public BaseSingleSelectItemRenderer<VoyageVo> {
public:
    // Only ever grows and is never set back, so it is the number of rows built in the whole
    // process. A list that used no row twice would drive it towards the number of entries.
    static inline int made = 0;
    VoyageRow() : BaseSingleSelectItemRenderer(row({.padding = scaled(20)})) {
        set_minHeight(scaled(80));
        ++made;
    }

private:
    void show(const VoyageVo& voyage) override {
        // number is still 0 until the page has come, so without the question for isLoading a
        // waiting row would pass itself off as voyage 0.
        _name->set_text(voyage.isLoading ? "Wird geladen…" : "Fahrt " + std::to_string(voyage.number));
    }
    Label* _name = add<Label>();
};

// A source of pages that answers when the test says so.
struct Archive : IPageLoadingService {
    static constexpr int LENGTH = 10'000;
    void loadPageForIndex(int index) override { asked.push_back(index); }
    // Builds the page of 25 around the last index asked for: 30 / 25 * 25 is 25, which gives the
    // numbers 25 to 49. Something must have been asked for before, since back() on an empty vector
    // is undefined.
    void answer() {
        std::string numbers;
        for (int i = 0; i < 25; ++i) numbers += (i ? "," : "") + std::to_string(asked.back() / 25 * 25 + i);
        const JsonValue page = JsonValue::parse("[" + numbers + "]");
        onPageLoadedSignal.dispatch(OffsetPage(asked.back() / 25 * 25, page, LENGTH));
    }
    std::vector<int> asked;
};

struct ArchiveContent : Screen {
    ArchiveContent() : Screen(column({.gap = scaled(10), .padding = scaled(20), .across = Align::stretch})) {
        add<Label>("Alle Fahrten");
        list = add<BaseList>();
        list->set_rowClass<VoyageRow>();
        // The loader is declared further down but already exists here, because members are
        // initialised before the constructor's body runs.
        list->set_dataProvider(loader.get_dataProvider());
        // Stands below the list so that a test can see whether the pop-up leaves room for it, even
        // with 10,000 entries above.
        add<Label>("Das waren alle.");
    }
    // Must stay declared before loader, which is built from it; members are initialised in the
    // order of their declaration.
    Ref<Archive> archive = make<Archive>();
    PageLoader loader{archive, ILoadingDataFactory::of<VoyageVo>(), Archive::LENGTH};
    BaseList* list;
};

// Wires a screen with a counting mediator, so that livingMediators tells how many such screens
// still have one.
template <class View>
void holdScreen(Wiring& wiring, std::string_view holder, std::string_view id) {
    wiring.holderScreen<View, CountedMediator<View>>(holder, id);
}

// The using declaration stands in a struct and therefore makes _foot public, so a test can change
// its height.
struct PierScreen : ScreenWithFoot<LayoutGroup> {
    using ScreenWithFoot::_foot;
};

class HolderTest : public GameTest {
protected:
    HolderTest() {
        // The lambda is stored in the constructor and so is in place before a test body calls
        // enter().
        settings.wire = [](Wiring& wiring) {
            wiring.holder<FleetHolder, BaseMediator<FleetHolder>>(FLEET);
            holdScreen<QuayScreen<'A'>>(wiring, FLEET, "A");
            holdScreen<QuayScreen<'B'>>(wiring, FLEET, "B");
            holdScreen<QuayScreen<'C'>>(wiring, FLEET, "C");
            holdScreen<ShipScreen>(wiring, FLEET, "D");
            wiring.holder<ShedHolder>(SHED);
            holdScreen<ShedScreen>(wiring, SHED, "singleScreenId");
            wiring.popUp<FeastPopUp>(FEAST);
            wiring.screen<LogContent<3>>(SHORT_LOG);
            wiring.screen<LogContent<60>>(LONG_LOG);
            wiring.screen<ArchiveContent>(ARCHIVE);
        };
    }
    // Waits until a Holder can be found, since the navigation needn't be finished when dispatch()
    // returns. The game must have been entered before. The reference is good only as long as the
    // holder stays on the stage.
    template <class Holder>
    Holder& openHolder(Ref<NavigationVO> navigation) {
        get<NavigationSignal>().dispatch(navigation);
        script().player.await([&] { return find<Holder>(); });
        rest();
        return *find<Holder>();
    }
    // Calls enter() itself; a test that has already entered the game uses openHolder() directly.
    FleetHolder& openFleet() {
        enter();
        return openHolder<FleetHolder>(make<NavigationVO>(FLEET));
    }
    // Finds the button by its style among the direct children of the header and gives its centre
    // in stage coordinates. Throws if there is none, so a missing button ends the test with a
    // clear message instead of a tap at a wrong place.
    Point backButton() {
        auto& header = *find<ScreenHeader>();
        for (int i = 0; i < header.numChildren(); ++i)
            if (auto* button = dynamic_cast<Button*>(header.childAt(i)); button && button->hasStyle("headerbackbutton"))
                return button->boundsIn(nullptr).center();
        throw std::runtime_error("The header has no back button");
    }
    void tapBack() {
        tap(backButton());
        rest();
    }
    // No rest() follows the touch, so the caller can look at a slide while it is under way.
    // tapBack() is for tests that need only the end.
    void tapAtOnce(Point place) { script().player.touch({place}, 0); }
};

TEST_F(HolderTest, SlidesIntoADetailAndGoesBackTheWayItCame) {
    auto& holder = openFleet();
    see("Ship A");
    tap("Being built");
    see("Ship B");
    shot("holder-tabs");
    // The slide is watched in two steps: after 0.25 the detail must be somewhere between 0 and
    // 640, and after 0.52 in all it must stand at exactly 0.
    tapAtOnce(script().player.placeOfText("Ship B"));
    pass(0.25);
    EXPECT_THAT(find<ShipScreen>()->get_x(), testing::AllOf(testing::Gt(0), testing::Lt(640)));
    pass(0.27);
    EXPECT_EQ(find<ShipScreen>()->get_x(), 0);
    see("About Ship B");
    // The city list is off as long as a detail is open, and the check further down expects it to
    // be on again on a tab.
    EXPECT_FALSE(find<CitySelector>()->get_isListEnabled());
    shot("holder-detail");

    // Collects the active screen after each step back. The first leads from D to A, the tab named
    // in addDetailScreen(), though the ship was tapped on B; the next two lead to B and to A
    // again. A fourth step leaves the holder.
    std::string way;
    for (int step = 0; step < 3; ++step) {
        tapBack();
        way += holder.get_activeScreenID();
    }
    EXPECT_EQ(way, "ABA");
    EXPECT_TRUE(find<CitySelector>()->get_isListEnabled());
    tapBack();
    EXPECT_FALSE(find<FleetHolder>());
    EXPECT_EQ(livingMediators, 0);
}

TEST_F(HolderTest, AFlickOrANotchEndsOnOneTabWithOneChange) {
    auto& holder = openFleet();
    auto& bar = *find<TabBar>();
    int changes = 0;
    bar.on(TabBar::SELECTED_ELEMENT, this, [&] { ++changes; });
    const double y = bar.boundsIn(nullptr).center().y;
    // A drag of 30 is too short to change the tab, so the bar must fall back without telling
    // anybody.
    script().player.drag({400, y}, {370, y});
    rest();
    EXPECT_EQ(changes, 0);
    // The long, fast drag passes B and ends on C. Listeners must hear of it once, not once for
    // each tab on the way, and the chosen tab must stand in the middle of the 640 wide stage, at
    // 320.
    script().player.drag({500, y}, {200, y}, true);
    pass(3);
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(holder.get_activeScreenID(), "C");
    EXPECT_NEAR(bar.get_selectedElement()->boundsIn(nullptr).center().x, 320, 1);
    EXPECT_EQ(find<PageIndicator>()->get_selectedIndex(), 2);

    // Once the bar has settled nothing may be drawn any more. A movement that never quite ends
    // would show up as further frames.
    const int drawn = stage().get_drawnFrames();
    pass(0.9);
    EXPECT_EQ(stage().get_drawnFrames(), drawn);

    // One notch of the wheel moves by one tab, here from C back to B, and adds a single change to
    // the one counted before.
    script().player.wheel({320, y}, 1);
    rest();
    EXPECT_EQ(changes, 2);
    EXPECT_EQ(holder.get_activeScreenID(), "B");
}

TEST_F(HolderTest, DataAndBackInTheMiddleOfASlideReachTheScreenThatIsComing) {
    auto& holder = openFleet();
    tapAtOnce(script().player.placeOfText("Ship A"));
    pass(0.2);
    // At 0.2 both screens are on the stage. The data must go to the detail that is coming, not to
    // the tab that is leaving.
    holder.updateScreenData(make<ShipVo>("the Argo"));
    pass(0.05);
    EXPECT_TRUE(shows("About the Argo"));
    // Going back in the middle of the slide must leave just one screen with one mediator, standing
    // at 0 and not where the slide was broken off.
    tapBack();
    EXPECT_EQ(holder.get_activeScreenID(), "A");
    EXPECT_EQ(holder.get_screenCount(), 1);
    EXPECT_EQ(livingMediators, 1);
    EXPECT_EQ(find<BaseScreen>()->get_x(), 0);

    tapAtOnce(script().player.placeOfText("Ship A"));
    pass(0.2);
    // Closing everything during a slide must end the mediators of both screens, the one that comes
    // and the one that goes.
    get<NavigationSignal>().to(ViewStates::CLOSE_ALL_OVERLAYS);
    pass(2);
    EXPECT_EQ(livingMediators, 0);
}

TEST_F(HolderTest, OpensOnADetailAndLeavesFromThere) {
    enter();
    const auto navigation = NavigationVO::getNavVo(FLEET, "D");
    // The properties have the same shape as those that QuayScreen dispatches, so ShipScreen needs
    // no second way of reading its data.
    navigation->deeplinkAdditionalProperties =
        make<ScreenPropertiesVo>(FleetHolder::Properties{{"data", make<ShipVo>("Argo")}});
    openHolder<FleetHolder>(navigation);
    see("About Argo");
    // No tab was visited before the detail, so a single step back leaves the holder, although D
    // belongs to A.
    tapBack();
    EXPECT_FALSE(find<FleetHolder>());
}

TEST_F(HolderTest, AFootThatGrowsTakesItsRoomFromTheContent) {
    enter();
    auto& screen = *show<PierScreen>();
    // The second height is larger than the first, so the content must follow a foot that changes
    // later, not just the one it was first laid out with.
    for (const int height : {100, 180}) {
        screen._foot->set_height(height);
        rest();
        EXPECT_EQ(screen.get_contentContainer().get_bottomEdgePosition(), screen.get_height() - height);
        EXPECT_EQ(screen._foot->get_bottomEdgePosition(), screen.get_height());
    }
}

// The parameter says whether the device has a notch.
class HolderOffsetTest : public HolderTest, public testing::WithParamInterface<bool> {};

TEST_P(HolderOffsetTest, ContentKeepsClearOfHeaderAndTabs) {
    // The pose has to be chosen before openFleet(), which enters the game.
    if (GetParam()) settings.poseAs("notch");
    // Positions are given in design units. With a notch they lie 60 lower, so 295 becomes 355, and
    // the sum is then scaled. The tolerance of 1 allows for rounding.
    const auto expectAt = [&](double y, int design) {
        EXPECT_NEAR(y, (design + 60 * GetParam()) * KorvaDeviceCapabilities::totalScale, 1);
    };
    openFleet();
    expectAt(find<BaseScreen>()->get_contentContainer().get_y(), 295);
    EXPECT_LE(find<PageIndicator>()->get_bottomEdgePosition(), find<BaseScreen>()->get_contentContainer().get_y());
    if (GetParam()) shot("holder-notch");
    tap("Ship A");
    rest();
    expectAt(find<ShipScreen>()->get_paperTop(), 160);
    openHolder<ShedHolder>(make<NavigationVO>(SHED));
    // A holder without tabs lets the content begin at 165, which is 130 higher than the 295 under
    // the tabs.
    expectAt(find<ShedScreen>()->get_contentContainer().get_y(), 165);
}

INSTANTIATE_TEST_SUITE_P(WithAndWithoutNotch, HolderOffsetTest, testing::Bool());

TEST_F(HolderTest, AScreenRefreshesWithDataAndShowsTheBuildingThatIsMissing) {
    enter();
    auto& holder = openHolder<ShedHolder>(make<NavigationVO>(SHED));
    // The Ref keeps the screen alive after the holder has been left, so that dispose() can still
    // be called on it at the end.
    const Ref<ShedScreen> screen = find<ShedScreen>();
    const auto ship = make<ShipVo>("Argo");
    // A ship, the same ship once more and an empty Value: these three updates must bring two
    // refreshes in all.
    for (const Value& data : {Value(ship), Value(ship), Value()}) {
        holder.updateScreenData(data);
        rest();
    }
    EXPECT_EQ(screen->refreshes, 2);

    // The second building must take the place of the first, and the content is hidden as long as
    // the note is shown.
    for (const auto id : {DataBuildings::WALL, DataBuildings::DOCKS})
        screen->showBuildingInfo(*DataBuildings::getById(id));
    see(DataBuildings::getById(DataBuildings::DOCKS)->name + " (not available)");
    EXPECT_FALSE(screen->get_contentContainer().get_visible());
    shot("holder-missing");
    screen->hideBuildingInfo();
    seeNo("not available");

    screen->addPromotionFrame("captain");
    see("Activate");
    // The frame takes its room from the content, which must now end more than 100 above the lower
    // edge of the stage.
    EXPECT_LT(screen->get_contentContainer().get_bottomEdgePosition(), 960 - 100);
    shot("holder-promotion");

    tapBack();
    // The step back and this call together must run cleanup() just once.
    screen->dispose();
    EXPECT_EQ(screen->cleanups, 1);
}

// A screen whose layout the test can change.
template <class Base>
struct FormedScreen : Base {
    using Base::setContentContainerDimensionsBottomPadding, Base::setContentContainerDimensionsWithEditbar;
    // this-> is needed because Base is a template parameter, and its members aren't found by their
    // bare names.
    void setTopPadding() { this->setContentContainerDimensionsTopPadding(); }
    // Gives the upper and the lower edge of the content, in the coordinates of the screen.
    std::pair<double, double> span() const {
        return {this->_contentContainer->get_y(), this->_contentContainer->get_bottomEdgePosition()};
    }
};

TEST_F(HolderTest, EachFormOfLayoutLeavesItsBandFree) {
    enter();
    auto* const place = show<LayoutGroup>();
    auto* const bar = place->add<LayoutGroup>();
    bar->set_height(77);
    auto* const screen = place->add<FormedScreen<BaseScreen>>();
    screen->setTopPadding();
    EXPECT_THAT(screen->span(), testing::Pair(395, 960));
    // Each form replaces the one before it and doesn't add to it: the top goes back from 395 to
    // 295. With the bar the content ends at 960 - 77 = 883.
    screen->setContentContainerDimensionsBottomPadding(30);
    EXPECT_THAT(screen->span(), testing::Pair(295, 860));
    screen->setContentContainerDimensionsWithEditbar(*bar);
    EXPECT_THAT(screen->span(), testing::Pair(295, 883));

    auto* const detail = place->add<FormedScreen<BaseDetailScreen>>();
    detail->setContentContainerDimensionsBottomPadding(30);
    EXPECT_NEAR(detail->span().second, 935, 1);

    struct Note : PopUpScreen {
        // Sets the height directly and lays the sheet out at once, without waiting for a frame.
        double sheetFor(int height) {
            _contentHeight = height;
            refreshLayout();
            return _background->get_y();
        }
    };
    auto* const note = place->add<Note>();
    EXPECT_EQ(note->sheetFor(300), 960 - 90 - 300);
    // A sheet of 3000 would begin far above the stage, at 960 - 90 - 3000, so its top is held at
    // 115.
    EXPECT_EQ(note->sheetFor(3000), 115);
}

TEST_F(HolderTest, APopUpScreenTellsItsButtons) {
    enter();
    get<NavigationSignal>().to(FEAST);
    see("A feast for Poseidon");
    shot("pop-up-screen");
    // Both signals write into one string, so a wrong order or a signal raised twice is noticed as
    // well as a missing one.
    std::string heard;
    find<FeastPopUp>()->buttonPressedSignal.add(this, [&] { heard += "button "; });
    find<FeastPopUp>()->closeUISignal.add(this, [&] { heard += "close"; });
    tap("To the harbour");
    // The pop-up must still be there after the first button, or there would be no close button
    // left to tap.
    tap(find<FeastPopUp>()->get_closeButton());
    EXPECT_EQ(heard, "button close");
}

TEST_F(HolderTest, ATitleEndsBeforeTheCloseButtonHoweverLongItIs) {
    enter();
    const std::string tale = "Von der langen Heimfahrt des Odysseus und seiner Gefährten";
    const auto endOf = [&] { return script().player.look().texts("Von der").back()->place.right(); };
    get<NavigationSignal>().to(SHORT_LOG);
    see("The log");
    find<LogContent<3>>()->bubble(SetTitleEvent::SET_TITLE, Value(tale));
    rest();
    // The title must leave at least the right 100 of the 640 wide stage to the close button.
    EXPECT_LT(endOf(), 640 - 100);
    shot("overlay-pop-up-title");

    openHolder<FleetHolder>(make<NavigationVO>(FLEET));
    // The header writes its title in capitals, hence the search for "VON DER". A short title
    // afterwards must be shown in full again.
    find<QuayScreen<'A'>>()->onChangeHeaderTitleSignal.dispatch(tale);
    rest();
    EXPECT_LT(script().player.look().texts("VON DER").back()->place.right(), 640 - 80);
    find<QuayScreen<'A'>>()->onChangeHeaderTitleSignal.dispatch("Fleet");
    see("FLEET");
}

TEST_F(HolderTest, AnOverlayPopUpIsAsHighAsItsContentAndScrollsWhatIsTooTall) {
    enter();
    get<NavigationSignal>().to(SHORT_LOG);
    see("The log");
    EXPECT_FALSE(shows("First title"));
    shot("overlay-pop-up");
    EXPECT_NEAR(find<OverlayPopup>()->get_panelBounds().center().y, 480, 1);
    EXPECT_LT(find<OverlayPopup>()->get_panelBounds().height, 300);
    // Content that grows while the pop-up is open must make the panel grow with it, from under 300
    // to over 400.
    find<LogContent<3>>()->add<Quad>(10, 200);
    rest();
    EXPECT_GT(find<OverlayPopup>()->get_panelBounds().height, 400);
    find<LogContent<3>>()->bubble(OverlayPopup::CLOSE);
    seeNo("The log");

    get<NavigationSignal>().to(LONG_LOG);
    see("Day 1 at sea");
    // When the towns are shown only the top edge gives way, from 5 to 142; the bottom stays at
    // 955. The height falls from 950 to 813.
    for (const bool showsTowns : {false, true}) {
        get<OverlayPopupSignalMap>().dispatch(OverlayPopupSignalMap::ENABLE_TOWN_CHANGE, showsTowns);
        rest();
        const Rect panel = find<OverlayPopup>()->get_panelBounds();
        EXPECT_EQ(panel.y, showsTowns ? 142 : 5);
        EXPECT_EQ(panel.bottom(), 955);
    }
    script().player.wheel({320, 500}, -40);
    see("Day 60 at sea");
    shot("overlay-pop-up-tall");
    while (find<LogContent<60>>()->numChildren() > 5) find<LogContent<60>>()->removeChildAt(5, true);
    // Only five children are left. The panel must shrink to them although it was scrolled to the
    // end of sixty.
    rest();
    EXPECT_LT(find<OverlayPopup>()->get_panelBounds().height, 400);
}

TEST_F(HolderTest, ALongListInAPopUpMakesTheRowsThatAreSeenAndAsksForOnePage) {
    // The small screen has to be described before enter(), so that the game starts with it.
    settings.width = 320;
    settings.height = 480;
    settings.dpi = 160;
    enter();
    get<NavigationSignal>().to(ARCHIVE);
    see("Alle Fahrten");
    auto& content = *find<ArchiveContent>();
    // Twelve rows have to do for 10,000 entries, and the single request is for the page that is in
    // view.
    EXPECT_LE(VoyageRow::made, 12);
    EXPECT_THAT(content.archive->asked, ElementsAre(0));
    content.archive->answer();
    see("Fahrt 0");
    see("Das waren alle.");
    shot("overlay-pop-up-list");
    EXPECT_LE(find<OverlayPopup>()->get_panelBounds().bottom(), 480);

    // The list must keep its scroll position when the pop-up's layout changes.
    content.list->scrollToIndex(Archive::LENGTH - 1, 0);
    const double end = content.list->get_verticalScrollPosition();
    content.invalidate();
    rest();
    // Shows that the list really was far down. Without it, two positions of 0 would pass as equal.
    EXPECT_GT(end, Archive::LENGTH);
    EXPECT_EQ(content.list->get_verticalScrollPosition(), end);
    EXPECT_LE(VoyageRow::made, 12);

    // A tap must hit the row that the player has seen, or nothing, even if the list is read again meanwhile.
    std::vector<Ref<VoyageVo>> voyages;
    for (int number = 0; number < 9; ++number) {
        voyages.push_back(make<VoyageVo>());
        voyages.back()->number = number;
    }
    content.list->show(voyages);
    // The place is measured before the refresh. With the first voyage gone, "Fahrt 4" may stand
    // there when the finger goes up. voyages[2] is now the voyage with the number 3, so that one
    // or nothing may be chosen.
    const Point third = script().player.placeOfText("Fahrt 3");
    voyages.erase(voyages.begin());
    game().inTurn([&] { content.list->refresh(voyages); });
    script().player.touch({third}, 0.1);
    EXPECT_THAT(content.list->get_selectedItem(), testing::AnyOf(nullptr, voyages[2]));
    pass(1);
    tap("Fahrt 4");
    // After the erased entry each index is one less than its number, so "Fahrt 4" is voyages[3].
    EXPECT_EQ(content.list->get_selectedItem(), voyages[3]);

    voyages.resize(2);
    content.list->refresh(voyages);
    rest();
    EXPECT_LT(find<OverlayPopup>()->get_panelBounds().height, 350);
}

}  // namespace

}  // namespace korvadia
