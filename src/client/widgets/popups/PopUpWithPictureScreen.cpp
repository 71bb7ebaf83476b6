#include "widgets/popups/PopUpWithPictureScreen.h"

#include "ui/WidgetTools.h"
#include "ui/frames/Scale3TiledImageContainer.h"

namespace korvadia {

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
    if (!_hasButton) return;
    _banderole = addUnderCloseButton(make<Scale3TiledImageContainer>());
    _button = addUnderCloseButton(make<KorvaButton>("", KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON));
    _button->on(TRIGGERED, this, [this] { buttonPressedSignal.dispatch(); });
}

bool PopUpWithPictureScreen::confirm() {
    if (_button) buttonPressedSignal.dispatch();
    return _button;
}

void PopUpWithPictureScreen::refreshData() {
    set_titleText(_titleString);
    set_avatar(_avatarString);
    _description->set_markup(_descriptionString);
    _hint->set_text(_additionalHintString);
    if (_button) _button->set_label(_buttonString);
}

void PopUpWithPictureScreen::refreshLayout() {
    NarrowPopUpScreen::refreshLayout();
    double bottom = _background->get_bottomEdgePosition();
    if (_button) bottom = placeButton(bottom - _buttonBottomPaddingFactor * scaled(20));
    if (_centerImage) {
        bottom = std::trunc(bottom - _centerImage->get_height() - 35 * KorvaDeviceCapabilities::totalScale);
        _centerImage->place(std::trunc(_horizontalCenterX - _centerImage->get_width() / 2), bottom);
    }
    _contentContainer->set_height(std::max(0.0, bottom - _contentContainer->get_y() - scaled(25)));
}

double PopUpWithPictureScreen::placeButton(double bottom) {
    _button->validate();
    _button->place(std::trunc(_horizontalCenterX - _button->get_width() / 2), bottom - _button->get_height());
    _banderole->set_width(std::round(_visibleRect.width * 0.9));
    const double height = LayoutItem(*_banderole).height();
    _banderole->place(std::round(_horizontalCenterX - _banderole->get_width() / 2),
                      std::round(_button->get_y() + (_button->get_height() - height) / 2));
    return _button->get_y();
}

}  // namespace korvadia
