/*
 * Draws the loading screen and fits its figures into whatever room the frame leaves. A change of
 * the stage's size merely marks SIZE as invalid, and draw then does the layout once. The layout
 * runs from the background to the frame and on to the figures, as later steps measure what earlier
 * ones have placed. makeRoomFor can name another frame to keep clear of, and the figures then go
 * by that one instead of the screen's own.
 */
#include "ui/loading/LoadingScreen.h"

#include <algorithm>
#include <cmath>

#include "assets/AssetLoadedImage.h"
#include "assets/LayoutHelper.h"
#include "device/DeviceProfile.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "foundation/texts/Underscore.h"
#include "stage/Image.h"
#include "stage/Stage.h"
#include "ui/loading/LoadingFrame.h"
#include "ui/text/GlowTextFieldTextRenderer.h"
#include "ui/text/TextFormatPool.h"

namespace korvadia {

namespace {

// Design sizes, which go through scaled() before use.
constexpr int LOGO_BOTTOM = 170, EMBLEM_HEIGHT = 197, LEAST_FIGURE = 150;
// Pixels of the background picture, like the places below. A background shown 1080 wide gives a
// scale of 1.5 and figures of 150.
constexpr int BACKGROUND_WIDTH = 720, SMALL_FIGURE = 100;

constexpr struct {
    const char* picture;
    double x, y;  // the middle of the figure, in the background picture
} SMALL_FIGURES[] = {{"loadingscreen_sphinx", 536, 435}, {"loadingscreen_thrower", 144, 950}};
constexpr Rect EAGLE{0.68, 0.05, 0.25, 0.28};  // the place of Zeus's eagle, as parts of his picture

}  // namespace

void LoadingScreen::initialize() {
    resize(get_parent()->get_width(), get_parent()->get_height());
    _background = add<AssetLoadedImage>("loadingscreen_background");
    _frieze = add<Container>();
    _smallFigures = add<Container>();
    for (const auto& figure : SMALL_FIGURES) _smallFigures->add<AssetLoadedImage>(figure.picture);
    _figure = add<AssetLoadedImage>("loadingscreen_zeus");
    _logo = add<AssetLoadedImage>("loadingscreen_korvadia_logo");
    _loadingFrame = add<LoadingFrame>();
    Stage::current().resized.add(this, [this] { invalidate(SIZE); });
    _versionLabel =
        add<GlowTextFieldTextRenderer>(_gettext("Version: %1s", DeviceProfile::current().versionLabel.value_or("")));
    _versionLabel->set_textFormat(TextFormatPool::getSmallerText());
    // A plate behind the text, at index 0, where updateLayout finds it. Its real size has to wait
    // until the label is measured.
    _versionLabel->addChildAt(make<Quad>(1, 1, TextFormatPool::SHADE), 0);
}

void LoadingScreen::updateLoadingBar(double value) {
    if (_loadingFrame) _loadingFrame->updateLoadingBar(value);
}

// The wish is stored because the frame may not exist yet, and because updateLayout sets the
// visibility anew.
void LoadingScreen::showLoadingBar(bool visible) {
    _isLoadingBarVisible = visible;
    if (_loadingFrame) _loadingFrame->set_visible(visible);
}

void LoadingScreen::showLogo(bool visible) { _logo->set_visible(visible); }

// The cover is kept for later layouts. Before initialize there is nothing to place, and the first
// layout picks it up.
void LoadingScreen::makeRoomFor(double frameTop, bool hasEmblem) {
    _cover = {frameTop, hasEmblem};
    if (_figure) placeFigures();
}

// Continues the scene to both sides of a window that is wider than the stage.
void LoadingScreen::spreadFrieze() {
    _frieze->removeChildren(true);
    const Rect window = Stage::current().get_windowArea();
    // A whole step lets neighbours overlap by a fraction of a pixel instead of leaving a gap. With
    // a step of 720 and a window from -300 to 1020, x runs through -720, 0 and 720, and 0 is left
    // to the background. A step below 1 would never end the loop.
    const double step = std::trunc(_background->get_width());
    if (step < 1) return;
    for (double x = std::floor(window.x / step) * step; x < window.right(); x += step) {
        if (x == 0) continue;
        auto* const picture = _frieze->add<AssetLoadedImage>("loadingscreen_frieze");
        picture->resize(_background->get_width(), _background->get_height());
        picture->set_x(x);
    }
}

// Hides figures that a frame would cut off, and those behind the eagle: black on black could not be told apart.
void LoadingScreen::placeSmallFigures(double frameTop) {
    const double scale = _background->get_width() / BACKGROUND_WIDTH, size = SMALL_FIGURE * scale;
    // Relies on placeZeus having run. If Zeus is hidden, the side of 0 leaves an empty eagle,
    // which hides nobody. With a side of 400 the eagle begins at 272, 20 within the picture and
    // measures 100 by 112.
    const double side = _figure->get_visible() ? _figure->get_width() : 0;
    const Rect eagle(_figure->get_x() + EAGLE.x * side, _figure->get_y() + EAGLE.y * side, EAGLE.width * side,
                     EAGLE.height * side);
    const Rect window = Stage::current().get_windowArea();
    for (int i = 0; const auto& [picture, x, y] : SMALL_FIGURES) {
        DisplayObject& figure = *_smallFigures->childAt(i++);
        figure.resize(size, size);
        // Keeps the figure inside the window. The left edge is applied last and wins if the window
        // is narrower than the figure.
        const double left = std::min(_background->get_x() + x * scale - size / 2, window.right() - size);
        figure.place(std::max(left, window.x), _background->get_y() + y * scale - size / 2);
        const Rect area(figure.get_x(), figure.get_y(), size, size);
        figure.set_visible(area.bottom() <= frameTop && area.intersected(eagle).isEmpty());
    }
}

void LoadingScreen::placeFigures() {
    // The emblem fills the upper part of the screen's own frame, so the cover begins below it.
    // placeZeus takes the same height off again and arrives at the frame's upper edge.
    const Cover cover = _cover.value_or(Cover{_loadingFrame->get_y() + scaled(EMBLEM_HEIGHT), true});
    placeZeus(cover);
    placeSmallFigures(cover.top);
}

// Puts Zeus into the larger room, above the emblem or beside it, and hides him if both are too small.
void LoadingScreen::placeZeus(const Cover& cover) {
    const double top = scaled(LOGO_BOTTOM), width = get_width();
    const double floor = cover.top - (cover.hasEmblem ? scaled(EMBLEM_HEIGHT) : 0);
    // At scale 1, a width of 720 and an emblem, a cover at 700 leaves min(333, 612) = 333 above
    // and min(550, 298) = 298 beside, so Zeus stands above. With the cover at 500 it is 133
    // against 298, and he stands beside the emblem at 0, 222. Without an emblem the place beside
    // it is not considered.
    const double above = std::min(floor - top, width * 0.85);
    const double beside = std::min(cover.top + scaled(20) - top, width / 2 - scaled(62));
    const bool isBeside = cover.hasEmblem && beside > above;
    const double side = std::trunc(isBeside ? beside : above);
    // Too little room can make the side negative. Such a figure is hidden, and the return keeps
    // resize from getting that value.
    _figure->set_visible(side >= scaled(LEAST_FIGURE));
    if (!_figure->get_visible()) return;
    _figure->resize(side, side);
    if (isBeside)
        _figure->place(0, cover.top + scaled(20) - side);
    else
        _figure->place(std::trunc((width - side) / 2), std::trunc((top + floor - side) / 2));
}

void LoadingScreen::draw() {
    if (isInvalid(SIZE)) updateLayout();
}

void LoadingScreen::updateLayout() {
    const double width = get_width(), height = get_height();
    const Rect window = Stage::current().get_windowArea();
    // As wide as the window and not the stage, or the frieze at the sides would be cut away.
    set_clip(Rect{window.x, 0, window.width, height});
    LayoutHelper::scaleImageToTargetCropped(*_background, *this);
    spreadFrieze();
    LayoutHelper::centerElementInContainerHorizontally(*_logo, *this);
    _logo->set_y(scaled(-25));

    // The height of the frame must be known before it can stand on the lower edge, and
    // placeFigures in turn reads its y.
    _loadingFrame->validate();
    LayoutHelper::centerElementInContainerHorizontally(*_loadingFrame, *this);
    _loadingFrame->set_y(height - _loadingFrame->get_height());
    _loadingFrame->set_visible(_isLoadingBarVisible);
    placeFigures();

    _versionLabel->validate();
    const double labelHeight = _versionLabel->get_height();
    // The plate reaches half a label height beyond the text on both sides and so ends at the right
    // edge: with a width of 720 and a label of 100 by 20, the text begins at 610 and the plate
    // covers 600 to 720.
    _versionLabel->place(width - labelHeight * 0.5 - _versionLabel->get_width(), height - labelHeight);
    auto* const plate = _versionLabel->childAt(0);
    plate->set_x(-labelHeight * 0.5);
    plate->resize(_versionLabel->get_width() + labelHeight, labelHeight);
}

}  // namespace korvadia
