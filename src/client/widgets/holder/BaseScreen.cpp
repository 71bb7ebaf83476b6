/*
 * Holds the common life of a holder's screens: new data or a new size is only marked, and the next
 * `draw` does the work. It fills in the data before it lays out, so that parts are measured with
 * their new content. The retry note, the promotion frame and the notice for a building all take
 * their place from `_contentContainer`, so a `refreshLayout` has to lay that out before anything
 * else.
 */
#include "widgets/holder/BaseScreen.h"

#include "models/buildings/BuildingStaticData.h"
#include "stage/Stage.h"
#include "ui/Kit.h"
#include "ui/captions/ImageWithBorder.h"
#include "ui/captions/TitleWithLine.h"
#include "ui/navigation/OverlayFrameOffsets.h"
#include "ui/notices/RetryNote.h"
#include "widgets/promotion/PromotionFrame.h"

namespace korvadia {

// Made here and not in `initialize`, so that a subclass can already fill the container in its own
// constructor.
BaseScreen::BaseScreen() : _contentContainer(make<ContentScrollContainer>()) {}

int BaseScreen::toPixels(int designSize) { return scaledDown(designSize); }

void BaseScreen::set_data(Value data) {
    _data = std::move(data);
    invalidate(DATA);
}

void BaseScreen::setProperty(std::string_view name, const Value& value) {
    if (name == "data")
        set_data(value);
    else if (!value.to("navVo", name, this, &BaseScreen::set_navVo))
        Screen::setProperty(name, value);
}

void BaseScreen::setPaddings() {
    BG_PADDING_TOP = OverlayFrameOffsets::getAdjustedTopOffset(295);
    BG_PADDING_BOTTOM = 20;
}

// The base call stays first: it sets the bottom padding of 20, which is kept, while its top offset
// for 295 is replaced by the one for 165.
void BaseSingleScreen::setPaddings() {
    BaseScreen::setPaddings();
    BG_PADDING_TOP = OverlayFrameOffsets::getAdjustedTopOffset(165);
}

void BaseScreen::initialize() {
    // The paddings come before everything else, since each layout reads them, and
    // `initializeComponents` comes last, when the container is in place.
    setPaddings();
    on(TRIGGERED, this, &BaseScreen::onButtonTriggered);
    _contentContainer->set_includeInLayout(false);
    addChildAt(_contentContainer, 0);
    // A NaN width means that nobody has given the screen a size. Only then does it follow the
    // stage.
    if (get_stage() && std::isnan(get_givenWidth())) {
        get_stage()->resized.add(this, &BaseScreen::fitStage);
        fitStage();
    }
    initializeComponents();
}

void BaseScreen::fitStage() { resize(Stage::current().get_stageWidth(), Stage::current().get_stageHeight()); }

void BaseScreen::draw() {
    // While the note is visible, `refreshData` is not called, even if new data has come.
    const bool isUnread = _retry && _retry->get_visible();
    const bool hasNewData = isInvalid(DATA) && !_data.isNone() && !isUnread;
    if (hasNewData) refreshData();
    if (hasNewData || isInvalid(SIZE)) {
        {
            // `refreshLayout` resizes the promotion frame. With this flag set,
            // `childLayoutChanged` does not take that for a change from outside and ask for yet
            // another layout.
            const While placing(_isPlacing);
            refreshLayout();
        }
        _contentContainer->validate();
    }
    // Comes after the layout, so that the note gets the container's present position and width.
    if (isUnread) {
        _retry->place(_contentContainer->get_x(), _contentContainer->get_y());
        _retry->set_width(_contentContainer->get_width());
    }
    if (_layout) placeChildren();
}

void BaseScreen::offerRetry(bool hasFailed) {
    // The note is made at the first failure and then reused, so a success before any failure has
    // nothing to undo.
    if (!hasFailed && !_retry) return;
    if (!_retry) {
        _retry = add<RetryNote>();
        _retry->set_includeInLayout(false);
    }
    hasFailed ? _retry->standIn(get_frame()) : _retry->stepAside();
    invalidate();
}

void BaseScreen::dispose() {
    if (isDisposed()) return;
    cleanup();
    onChangeScreenSignal.removeAll();
    onChangeHeaderTitleSignal.removeAll();
    Screen::dispose();
    // The container becomes a child only in `initialize`. A screen that was never shown still owns
    // it and has to dispose of it here.
    _contentContainer->dispose();
}

// Layout

void BaseScreen::refreshLayout() {
    // The frame is placed against the container's full height, and only then is the container
    // shortened. With the container at 100 and 600 high, a frame of 150 goes to 700 - 150 = 550,
    // and the container shrinks to 450, ending where the frame begins. The width is set before the
    // height is read, as the height can depend on it.
    setDefaultContentContainerDimensions();
    if (!_promotionFrame || !_promotionFrame->get_visible()) return;
    _promotionFrame->set_width(_contentContainer->get_width());
    const double height = LayoutItem(*_promotionFrame).height();
    _promotionFrame->place(_contentContainer->get_x(),
                           std::trunc(_contentContainer->get_bottomEdgePosition() - height));
    _contentContainer->set_height(std::trunc(_visibleRect.height - height));
}

void BaseScreen::layOutContent(double freeBelow) {
    const int top = get_scaledTopPadding();
    const double width = get_width() - scaled(60), height = std::round(get_height() - top - freeBelow);
    // A maximum of zero or less counts as no limit.
    const auto isLess = [](double most, double size) { return most > 0 && most < size; };
    _visibleRect = {0, 0, isLess(get_maxWidth(), width) ? get_maxWidth() : width,
                    isLess(get_maxHeight(), height) ? get_maxHeight() - freeBelow : height};
    _contentContainer->place(0, top);
    _contentContainer->resize(get_width(), _visibleRect.height);
    _horizontalCenterX = static_cast<int>(get_width() / 2);
    refreshFallbackContainer();
}

void BaseScreen::setContentContainerDimensionsWithEditbar(Control& editBar) {
    layOutContent(LayoutItem(editBar).height());
}

void BaseScreen::setContentContainerDimensionsTopPadding() {
    // Keeps the strip free above the content instead of below it. If the scaled strip is 100, the
    // top 200 and the screen 800 high, the container gets a height of 500 and moves from 200 to
    // 300, so it still ends at 800. The fallback container has to be placed again, because it
    // follows the container's y.
    layOutContent(scaled(100));
    _contentContainer->set_y(get_scaledTopPadding() + scaled(100));
    refreshFallbackContainer();
}

void BaseScreen::setContentContainerDimensionsBottomPadding(int) { layOutContent(scaled(100)); }

// The promotion frame

void BaseScreen::addPromotionFrame(std::string_view advisor) {
    if (_promotionFrame) _promotionFrame->removeFromParent(true);
    _promotionFrame = add<PromotionFrame>(advisor);
    invalidate(SIZE);
}

void BaseScreen::childLayoutChanged(DisplayObject& child) {
    if (&child == _promotionFrame && !_isPlacing) invalidate(SIZE);
    Screen::childLayoutChanged(child);
}

// A building that is not there

void BaseScreen::showBuildingInfo(const BuildingStaticData& building) {
    if (_fallbackContentContainer) _fallbackContentContainer->removeFromParent(true);
    _contentContainer->set_visible(false);
    _fallbackContentContainer =
        add<ContentScrollContainer>(column({.gap = scaled(20), .padding = {scaled(20), 0}, .across = Align::stretch}));
    _fallbackContentContainer->set_includeInLayout(false);
    _fallbackContentContainer->set_showVerticalGradients(false);
    _fallbackContentContainer->add<SectionHeading>(_gettext("%1s (not available)", building.name));
    auto* const line = _fallbackContentContainer->add<LayoutGroup>(
        row({.gap = scaled(20), .padding = {0, 0, 0, scaled(30)}, .across = Align::center}));
    line->add<ImageWithBorder>(building.iconTextureId);
    auto* const description = line->add(glowText(TextFormatPool::getCalibriDefaultText(), building.description));
    description->set_wordWrap(true);
    description->anchor().percentWidth(100);
    invalidate(SIZE);
}

void BaseScreen::hideBuildingInfo() {
    if (!_fallbackContentContainer) return;
    // The field is cleared before the removal, so a layout during it finds no fallback container.
    std::exchange(_fallbackContentContainer, nullptr)->removeFromParent(true);
    _contentContainer->set_visible(true);
    invalidate(SIZE);
}

void BaseScreen::refreshFallbackContainer() {
    if (!_fallbackContentContainer) return;
    _fallbackContentContainer->place(scaled(30), _contentContainer->get_y() + scaled(20));
    _fallbackContentContainer->resize(_visibleRect.width, _visibleRect.height - scaled(20));
}

}  // namespace korvadia
