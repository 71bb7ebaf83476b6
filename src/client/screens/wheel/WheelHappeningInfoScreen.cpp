/*
 * Builds the help as a pop-up with pages to swipe. The mediator hands the reward and the refill
 * cost to showPages, which has createPage put a title, a description and a picture together for
 * each page. The pictures are either a HelpPicture, which carries texts at fixed points and
 * shrinks as a whole, or the legend of the doors. The layout measures the pages, makes the pop-up
 * fit the highest one and then scrolls to the page that the navigation asked for.
 */
#include "foundation/texts/StringHelper.h"
#include "screens/wheel/WheelHappeningBaseScreen.h"
#include "ui/WidgetTools.h"
#include "ui/buttons/KorvaPageIndicator.h"
#include "ui/scroll/KorvaScrollContainer.h"
#include "ui/scroll/SwipeablePageContainer.h"
#include "widgets/popups/PopUpScreen.h"

namespace korvadia {

using Assets = WheelHappeningAssetConstants;

namespace {

// Each headline shows this number, as in "1/6", so it must equal the number of addPage calls in
// showPages.
constexpr int NUM_OF_PAGES = 6;

// A picture of the help with texts on it. It shrinks if the room is too small.
class HelpPicture : public Control {
public:
    explicit HelpPicture(const std::string& textureId) {
        _picture = add<LayoutGroup>(make<AnchorLayout>());
        _picture->add<AssetLoadedImage>(textureId);
        // Without a texture the whole group is hidden, and with it the texts that write adds.
        _picture->set_visible(!textureId.empty());
        set_touchable(false);
    }
    // `at` is the text's middle, in design pixels.
    void write(std::string text, Point at, bool isOnLight = true) {
        // The anchors count from the picture's middle, so half its size is taken off. The point
        // {359, 110} becomes 129 to the right of the middle and 30 above it.
        _picture
            ->add<Label>(std::move(text), isOnLight ? "BOLD MEDIUM_TEXT BLACK_TEXT NO_GLOW"
                                                    : "BOLD MEDIUM_TEXT WHITE_TEXT BLACK_GLOW LARGE_GLOW")
            ->anchor()
            .centerX(scaled(at.x - SIZE_OF_HELP.x / 2))
            .centerY(scaled(at.y - SIZE_OF_HELP.y / 2));
    }

private:
    static constexpr Point SIZE_OF_HELP{460, 280};

    void draw() override {
        _picture->validate();
        // This width is measured before scaling, so the result doesn't depend on the scale of an
        // earlier draw. A picture 460 wide in a room of 230 gets the scale 0.5, and its height is
        // reported halved as well. A width of 0 must not be divided by, so the scale is then 1.
        const double own = _picture->localBounds().width;
        _picture->set_scale(own > 0 ? std::min(1.0, get_width() / own) : 1);
        _picture->set_x(centredIn(get_width(), own * _picture->get_scaleX()));
        takeSize(0, std::ceil(_picture->localBounds().height * _picture->get_scaleY()));
    }

    LayoutGroup* _picture;
};

Ref<DisplayObject> createWheelPicture() {
    const auto picture = make<HelpPicture>(Assets::getAssetName(Assets::HELP_WHEEL));
    for (int i = 0; i < CalendarSpotVo::NUM_OF_SLOTS; ++i) {
        // The half step puts a text in the middle of its slot. Angles run clockwise from the top:
        // y grows downwards, so the cosine is subtracted. If there were 6 slots, the first text
        // would stand at 30 degrees, at about {260, 77}. The parity of i then picks dark or light
        // letters to suit the slot.
        const double angle = (i + 0.5) * 2 * std::numbers::pi / CalendarSpotVo::NUM_OF_SLOTS;
        picture->write("16%", {230 + 60 * std::sin(angle), 129 - 60 * std::cos(angle)}, i % 2);
    }
    return picture;
}

Ref<DisplayObject> createRefillPicture(int cost) {
    const auto picture = make<HelpPicture>(Assets::getAssetName(Assets::HELP_REFILL));
    picture->write(std::to_string(cost), {359, 110});
    return picture;
}

Ref<DisplayObject> createDoorLegend() {
    const WheelTexts& texts = WheelTexts::current();
    const std::pair<Assets::Asset, std::string_view> doors[] = {
        {Assets::CALENDAR_CURRENT, texts.infoDoorLegendCurrent},
        {Assets::CALENDAR_ITEM, texts.infoDoorLegendItem},
        {Assets::CALENDAR_ACTIVE, texts.infoDoorLegendActive},
        {Assets::CALENDAR_USED, texts.infoDoorLegendUsed},
    };
    auto legend =
        make<LayoutGroup>(tiles({.gap = scaled(10), .columns = 2, .align = Align::center, .inTile = Align::start}));
    legend->set_touchable(false);
    for (const auto& [look, caption] : doors) {
        auto* const door = legend->add<LayoutGroup>(column({.gap = scaled(5), .across = Align::center}));
        auto* const picture = door->add<AssetLoadedImage>(Assets::getAssetName(look));
        // The factor is applied to the scale that the picture already has, not put in its place.
        picture->set_scale(0.7 * picture->get_scaleX());
        auto* const text =
            door->add(glowText(TextFormatPool::getSmallerCalibriText(TextAlign::center), _gettext(caption)));
        text->set_wordWrap(true);
        // The fixed width makes the caption wrap. It follows the shrunken picture: one that is 100
        // wide now gives the caption 140.
        text->set_width(std::trunc(1.4 * picture->get_width()));
    }
    return legend;
}

// The title comes untranslated and is translated here, but the description must come translated,
// since a caller may join it from several texts. The index counts from 0 and the headline from 1,
// so index 4 reads "5/6".
Ref<DisplayObject> createPage(int index, std::string_view title, std::string description, Ref<DisplayObject> picture) {
    auto page = make<LayoutGroup>(column({.across = Align::stretch}));
    auto* const headline = page->add(glowText(TextFormatPool::getHeadlineText(TextAlign::center)));
    headline->set_wordWrap(true);
    headline->set_markup(Markup(_gettext(title)) + StringHelper::toFontColorWhite(" " + std::to_string(index + 1) +
                                                                                  "/" + std::to_string(NUM_OF_PAGES)));
    page->add<AssetLoadedScale3Image>("subscreen_h_line");
    auto* const content = page->add<KorvaScrollContainer>(column(
        {.gap = scaled(20), .padding = {scaled(20), scaled(15), scaled(60), scaled(15)}, .across = Align::stretch}));
    // The scrolling part takes the height that the headline and the line leave over, so a long
    // page scrolls under its headline.
    content->anchor().percentHeight(100);
    content->set_horizontalScrollPolicy(Scroller::Policy::off);
    auto* const text =
        content->add(glowText(TextFormatPool::getSmallerCalibriText(TextAlign::center), std::move(description)));
    text->set_wordWrap(true);
    content->add(std::move(picture));
    return page;
}

}  // namespace

// The wheel's help, on pages to swipe. The navigation's data are the number of the first visible page, from 0.
class WheelHappeningInfoScreen : public NarrowPopUpScreen {
public:
    // Call this once, since the pages are appended and numbered on from _count. Their order is
    // fixed from outside as well: the shards must stay the fifth page, because the footer opens
    // the help at PAGE_OF_SHARDS, which is 4.
    void showPages(const ShardReward& reward, int refillCost) {
        const WheelTexts& texts = WheelTexts::current();
        const auto addPage = [this](std::string_view title, std::string description, Ref<DisplayObject> picture) {
            _pages->addPage(createPage(_count++, title, std::move(description), std::move(picture)));
        };
        addPage(texts.infoIntroTitle,
                _gettext(texts.infoIntroDescription) + "\n\n" + _gettext(texts.infoIntroInstruction),
                make<HelpPicture>(Assets::getAssetName(Assets::HELP_INTRO)));
        addPage(texts.infoLegendTitle, _gettext(texts.infoLegendDescription), createDoorLegend());
        addPage(texts.infoWheelIntroTitle, _gettext(texts.infoWheelIntroDescription), createWheelPicture());
        addPage(texts.infoPercentageTitle, _gettext(texts.infoPercentageDescription), createWheelPicture());
        // If neither reward is enabled the description is empty, but the page is still added, so
        // the numbers of the pages don't shift.
        addPage(texts.infoShardTitle,
                reward.isHeroRewardEnabled()       ? _gettext(texts.infoShardDescriptionHero)
                : reward.isAdvisorsRewardEnabled() ? _gettext(texts.infoShardDescriptionNoHero)
                                                   : "",
                make<HelpPicture>(Assets::getAssetName(Assets::HELP_SHARDS, reward)));
        addPage(texts.infoRefillTitle, _gettext(texts.infoRefillDescription), createRefillPicture(refillCost));
    }

private:
    void initializeComponents() override {
        NarrowPopUpScreen::initializeComponents();
        set_avatar(Assets::getAssetName(Assets::AVATAR));
        _avatar->set_scale(0.6 * _avatar->get_scaleX());  // small enough to stand beside the pages
        _contentContainer->set_showVerticalGradients(false);
        _contentContainer->addChild(_pages);
        // The info button sends 0 and the footer 4; without data the help opens at its first page.
        if (const Value page = get_deeplinkData(); !page.isNone()) _firstPage = page.as<int>();
    }
    void refreshLayout() override {
        // Two passes are needed. The height of a page depends on how its texts wrap, so the first
        // pass, without the height from an earlier layout, settles the container's width. The
        // pages are then measured at that width, and the second pass uses the height found.
        _contentHeight = -1;
        NarrowPopUpScreen::refreshLayout();
        _contentHeight = toInt(_contentContainer->get_y() - _background->get_y() + measureHighestPage()) + scaled(20);
        NarrowPopUpScreen::refreshLayout();
        _pages->resize(_contentContainer->get_width(), _contentContainer->get_height() - 10);
        // The exchange sets the wish back to 0, so only one layout scrolls. Later ones leave the
        // player on the page that he has swiped to.
        if (_firstPage > 0) _pages->scrollToPage(std::exchange(_firstPage, 0));
    }

    double measureHighestPage() const {
        double highest = 0;
        for (int i = 0; i < _count; ++i) {
            // The cast relies on createPage, whose pages are layout groups. The height is left
            // open, so that validate finds the one the page needs at this width.
            auto& page = static_cast<Control&>(*_pages->getPageAtIndex(i));
            page.resize(_contentContainer->get_width(), NOT_SET);
            page.validate();
            highest = std::max(highest, page.get_height());
        }
        return highest;
    }

    const Ref<SwipeablePageContainer> _pages = make<SwipeablePageContainer>(KorvaPageIndicator::CLASSIC_STYLE);
    int _count = 0;
    int _firstPage = 0;  // where to scroll when that page has been made
};

class WheelHappeningInfoScreenMediator : public BaseMediator<WheelHappeningInfoScreen> {
    void preRegister() override {
        BaseMediator::preRegister();
        // The help shows the base cost, without the modifier or the free refill that
        // WheelScreenMediator reckons with.
        _view->showPages(_calendar->get_shardReward(), _collection->get_refillBaseCost());
    }
    void onRegister() override {
        _view->closeUISignal.add(this, [this] { _navigation->to(ViewStates::CLOSE_POP_UP_SCREEN); });
    }

    Inject<CalendarModel> _calendar;
    Inject<NavigationSignal> _navigation;
    Inject<WheelCollectionModel> _collection;
};

void wireWheelHappeningInfoScreen(Wiring& wiring) {
    wiring.popUp<WheelHappeningInfoScreen, WheelHappeningInfoScreenMediator>(ViewStates::WHEEL_INFO_SCREEN);
}

}  // namespace korvadia
