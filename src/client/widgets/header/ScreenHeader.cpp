/*
 * Builds a screen's header around _resourceBar and turns taps on its two buttons into signals. The
 * constructor creates, stacks and anchors the parts, and initialize() adds the touch sizes and the
 * names for guidance. Both buttons end in leave(), which reads the flags at the moment of the tap
 * and picks either a step within the holder or a way out of it.
 */
#include "widgets/header/ScreenHeader.h"

#include "core/Text.h"
#include "ui/Kit.h"
#include "ui/WidgetTools.h"
#include "ui/guidance/TutorialUiRegistry.h"
#include "ui/text/CroppedLabel.h"
#include "widgets/header/CitySelector.h"
#include "widgets/resources/ResourceHeaderBar.h"

namespace korvadia {

ScreenHeader::ScreenHeader() {
    const int top = scaledDown(-16), margin = scaledDown(22);
    auto* const background = add<AssetLoadedScale3Image>("subscreen_header_background");
    auto* const leftOrnament = add<AssetLoadedImage>("subscreen_header_ornament_1");
    auto* const rightOrnament = add<AssetLoadedImage>("subscreen_header_ornament_1");
    _citySelector = add<CitySelector>(false, CitySelector::SCREEN_HEADER_STYLE);
    _title = add<CroppedLabel>("", "CALIBRI BOLD MEDIUM_TEXT YELLOW_TEXT ALIGN_CENTER NO_GLOW");
    _closeButton = add<Button>("headerclosebutton");
    _backButton = add<Button>("headerbackbutton");

    // With top at -16 and margin at 22 design units, the buttons come to -16 + 22 = 6 from their
    // anchor at the resource bar, while the background and the ornaments start at -16.
    background->anchor().top(top, _resourceBar).sides(0);
    _backButton->anchor().top(top + margin, _resourceBar).left(margin);
    _closeButton->anchor().top(top + margin, _resourceBar).right(margin);
    _title->anchor().top(top + scaled(4), _resourceBar).left(margin, _backButton).right(margin, _closeButton);
    _citySelector->anchor().top(top + scaled(31), _resourceBar).left(margin, _backButton).right(margin, _closeButton);
    leftOrnament->anchor().top(top, _resourceBar).centerX(0, _backButton);
    rightOrnament->anchor().top(top, _resourceBar).centerX(0, _closeButton);
    // These parts only show something. They take no touches, so that they can't catch a tap meant
    // for another part.
    for (auto* part : std::initializer_list<DisplayObject*>{background, _title, leftOrnament, rightOrnament})
        part->set_touchable(false);

    _citySelector->enlargeSwitchButtonHitArea(scaled(65), scaled(65));
    // The flags are read with each tap, so a later change of mode needs no new listener. Either
    // flag is enough to keep the back button within the holder.
    _backButton->on(TRIGGERED, this, [this] {
        leave(_closeDetailScreenInsteadOfBack || _holderHandlesBackButton, onViewstatemanagerBack);
    });
    _closeButton->on(TRIGGERED, this, [this] { leave(_closeDetailScreenInsteadOfClose, closeButtonOnRelease); });
}

void ScreenHeader::initialize() {
    for (auto* button : {_backButton, _closeButton}) button->set_minTouchSize(scaled(90), scaled(90));
    registerForGuidance(*_backButton, GuideViewNames::SCREEN_BACK_BUTTON_OLD_UI);
    registerForGuidance(*_closeButton, GuideViewNames::SCREEN_CLOSE_BUTTON);
}

void ScreenHeader::set_title(const std::string& title) {
    if (!title.empty()) _title->set_text(upperCase(title));
}

// With the defaults, the back button steps back within the holder and the close button still
// leaves it.
void ScreenHeader::setDetailScreenMode(bool isTownChangeDisabled, bool closeDetailScreenInsteadOfBack,
                                       bool closeDetailScreenInsteadOfClose) {
    _citySelector->set_isListEnabled(!isTownChangeDisabled);
    _closeDetailScreenInsteadOfBack = closeDetailScreenInsteadOfBack;
    _closeDetailScreenInsteadOfClose = closeDetailScreenInsteadOfClose;
}

int ScreenHeader::get_yBackgroundLowerRim() const { return static_cast<int>(get_height()) - scaledDown(22); }
// At scale 1, a header at y = 0 with a height of 200 has its rim at 200 - 22 = 178, and the tab
// bar goes to 178 + 8 = 186.
int ScreenHeader::get_yPosForTabbar() const {
    return static_cast<int>(get_y()) + get_yBackgroundLowerRim() + scaled(8);
}

// A step within the holder may be repeated, so it leaves _buttonsPressable alone. A way out is
// dispatched once: the exchange clears the flag that both buttons share, and a second tap on
// either button no longer navigates.
void ScreenHeader::leave(bool staysInHolder, Signal<>& wayOut) {
    if (staysInHolder)
        onBaseScreenHolderBack.dispatch();
    else if (std::exchange(_buttonsPressable, false))
        wayOut.dispatch();
}

}  // namespace korvadia
