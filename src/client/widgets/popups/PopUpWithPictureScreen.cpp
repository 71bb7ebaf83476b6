/*
 * Fills the sheet with a description and, if given, a hint, a picture and a button, and makes it
 * as high as these need. The parts are created once, refreshData() writes the subclass's strings
 * into them, and refreshLayout() runs the base layout twice, first to measure and then with the
 * height found. The button and the return key raise the same signal.
 */
#include "widgets/popups/PopUpWithPictureScreen.h"

#include "ui/WidgetTools.h"
#include "ui/frames/Scale3TiledImageContainer.h"

namespace korvadia {

// Inserts at the index of the close button, which must already be a child. Each new view thus lies
// right below that button and above those inserted before, so the order of the calls decides what
// covers what.
template <class View>
View* PopUpWithPictureScreen::addUnderCloseButton(Ref<View> view) {
    addChildAt(view, childIndex(_closeButton.get()));
    return view.get();
}

void PopUpWithPictureScreen::initializeComponents() {
    NarrowPopUpScreen::initializeComponents();
    _contentContainer->set_layout(
        column({.gap = scaled(40), .padding = {scaled(40), scaled(30), 0, scaled(30)}, .across = Align::stretch}));
    _description = _contentContainer->add(glowText(TextFormatPool::getCalibriDefaultText(TextAlign::center)));
    _hint = _contentContainer->add(glowText(TextFormatPool::getCalibriBoldText(TextAlign::center)));
    for (auto* text : {_description, _hint}) text->set_wordWrap(true);
    if (!_centerImageString.empty()) {
        _centerImage = addUnderCloseButton(make<AssetLoadedImage>(_centerImageString));
        _centerImage->set_touchable(false);
    }
    // Without a button the banderole stays null too, which is why the other methods test `_button`
    // alone.
    if (!_hasButton) return;
    _banderole = addUnderCloseButton(make<Scale3TiledImageContainer>());
    _button = addUnderCloseButton(make<KorvaButton>("", KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON));
    _button->on(TRIGGERED, this, [this] { buttonPressedSignal.dispatch(); });
}

bool PopUpWithPictureScreen::confirm() {
    if (_button) buttonPressedSignal.dispatch();
    // The pointer becomes a bool: the key counts as handled if there is a button.
    return _button;
}

void PopUpWithPictureScreen::refreshData() {
    set_titleText(_titleString);
    set_avatar(_avatarString);
    _description->set_markup(_descriptionString);
    _hint->set_text(_additionalHintString);
    setShown(*_hint, !_additionalHintString.empty());
    if (_button) _button->set_label(_buttonString);
}

// The sheet is as high as its texts above the figure, the picture and the button.
void PopUpWithPictureScreen::refreshLayout() {
    // Drops the height of the last pass, so that the texts are measured with the whole room and
    // not with an outdated sheet.
    _contentHeight = -1;
    NarrowPopUpScreen::refreshLayout();
    _contentContainer->validate();
    // The space kept free under the texts: the part of the figure above the bottom padding, or the
    // foot with a gap, whichever is higher. A figure of 300 over a padding of 90 needs 210; a
    // sheet ending at 900 with its foot at 760 needs 140 + 25 = 165 at a scale of 1, so 210 is
    // taken.
    const double below = std::max(_avatar->get_height() - get_scaledBottomPadding(),
                                  _background->get_bottomEdgePosition() - placeFoot() + scaled(25));
    // A hint left out of the layout has no useful position, so the description then marks the end
    // of the texts.
    const Control& last = _hint->get_includeInLayout() ? *_hint : *_description;
    _contentHeight =
        toInt(_contentContainer->get_y() - _background->get_y() + last.get_bottomEdgePosition() + scaled(25) + below);
    NarrowPopUpScreen::refreshLayout();
    _contentContainer->set_height(
        std::max(0.0, _background->get_bottomEdgePosition() - below - _contentContainer->get_y()));
}

// Places the lower parts beside the figure. Returns their upper edge.
double PopUpWithPictureScreen::placeFoot() {
    // The foot starts at the sheet's left edge or where the figure ends, whichever is further
    // right. With the sheet at 160, a visible width of 480 and a figure of 220, it starts at 220
    // and has 420 of room.
    const double left = std::max<double>(_background->get_visibleX(), _avatar->get_width());
    const double room = _background->get_visibleX() + _background->get_visibleWidth() - left;
    double bottom = _background->get_bottomEdgePosition();
    if (_button) {
        _button->validate();
        bottom -= _buttonBottomPaddingFactor * scaled(20) + _button->get_height();
        _button->place(left + centredIn(room, _button->get_width()), bottom);
        _banderole->set_width(std::round(room * 0.95));
        const double height = LayoutItem(*_banderole).height();
        _banderole->place(left + centredIn(room, _banderole->get_width()),
                          bottom + centredIn(_button->get_height(), height));
    }
    // At this point `bottom` is the button's upper edge, or the sheet's lower edge if there is no
    // button. The picture is stacked on top of it.
    if (!_centerImage) return bottom;
    bottom = std::trunc(bottom - _centerImage->get_height() - 35 * KorvaDeviceCapabilities::totalScale);
    _centerImage->place(left + centredIn(room, _centerImage->get_width()), bottom);
    return bottom;
}

}  // namespace korvadia
