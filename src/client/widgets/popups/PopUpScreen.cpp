/*
 * Base of the sheets that have a figure in front and a close button at the corner. Setup adds
 * button and figure, setPaddings() fixes the room, and refreshLayout() places both around the
 * background. The close button merely raises a signal. Subclasses steer the rest through
 * `_contentHeight`, set_avatar() and confirm().
 */
#include "widgets/popups/PopUpScreen.h"

#include "ui/WidgetTools.h"
#include "ui/dialogs/LayoutableDialog.h"
#include "ui/navigation/OverlayFrameOffsets.h"

namespace korvadia {

// The return key counts only while the screen is touchable and no dialog is open. confirm() stands
// last in the condition because it already carries out the action.
PopUpScreen::PopUpScreen()
    : _closeButton(make<Button>("headerclosebutton")),
      _avatar(make<AssetLoadedImage>("")),
      _returnKey([this] { return get_touchable() && !LayoutableDialog::isAnyOpen() && confirm(); }) {
    _closeButton->on(TRIGGERED, this, &PopUpScreen::onCloseScreenClicked);
    _avatar->set_touchable(false);
}

PopUpScreen::~PopUpScreen() = default;

void PopUpScreen::onEnterStage() {
    BaseDetailScreen::onEnterStage();
    _returnKey.listen();
}

void PopUpScreen::onLeaveStage() {
    _returnKey.ignore();
    BaseDetailScreen::onLeaveStage();
}

bool PopUpScreen::get_canClose() const { return _closeButton->get_visible(); }

void PopUpScreen::setPaddings() {
    set_maxWidth(550 * KorvaDeviceCapabilities::upscaling);
    BG_PADDING_TOP = OverlayFrameOffsets::getAdjustedTopOffset(115);
    BG_PADDING_LEFT = 90;
    BG_PADDING_RIGHT = 20;
    BG_PADDING_BOTTOM = 90;
}

// The base values come first, as the maximum width and the side paddings are then replaced; top
// and bottom stay.
void NarrowPopUpScreen::setPaddings() {
    PopUpScreen::setPaddings();
    set_maxWidth(500 * KorvaDeviceCapabilities::upscaling);
    BG_PADDING_LEFT = 160;
    BG_PADDING_RIGHT = 30;
}

// A known content height pushes the top edge down, so that the sheet ends at the bottom padding.
// With a height of 1000, a bottom padding of 90 and 600 of content the top is 310. With 900 of
// content it would be 10, and the usual top padding applies instead.
int PopUpScreen::get_scaledTopPadding() const {
    const int top = BaseDetailScreen::get_scaledTopPadding();
    if (_contentHeight < 0) return top;
    return std::max(top, static_cast<int>(get_height()) - get_scaledBottomPadding() - _contentHeight);
}

void PopUpScreen::initializeComponents() {
    initializeDeeplinkData();
    addChild(_closeButton);
    addChild(_avatar);
}

void PopUpScreen::initializeBG() {
    auto* const sheet = add<BackgroundWithBorder>();
    sheet->set_showTopBottomOrnaments(true);
    _background = sheet;
}

void PopUpScreen::set_avatar(const std::string& textureName) {
    showPicture(*_avatar, textureName);
    invalidate(SIZE);
}

void PopUpScreen::refreshLayout() {
    setDefaultContentContainerDimensions();
    // Rounded up and one lower than needed, so that no gap shows below the figure: a height of 768
    // and a figure of 300.5 give y 469.
    _avatar->place(0, std::ceil(get_height() - _avatar->get_height() + 1));
    if (!_closeButton->get_visible()) return;
    // The button's size is needed next, to centre it on the upper left corner of the sheet.
    _closeButton->validate();
    _closeButton->place(std::trunc(_background->get_visibleX() - _closeButton->get_width() / 2),
                        std::trunc(_background->get_visibleY() - _closeButton->get_height() / 2));
}

}  // namespace korvadia
