/*
 * Lays out a message panel of title, optional icon, scrolling text and buttons. The setters only
 * store the resolved texts and mark the data as changed; the next draw fills the parts, limits
 * their heights, runs the column layout and centres the result. Buttons are left to subclasses,
 * which fill the holder in `refreshButtons`.
 */
#include "ui/notices/NotificationUI.h"

#include <algorithm>
#include <cmath>

#include "assets/AssetLoadedImage.h"
#include "controls/ScrollContainer.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "stage/Stage.h"
#include "ui/WidgetTools.h"
#include "ui/dialogs/DialogBackground.h"
#include "ui/layouts/LayoutWithFallback.h"
#include "ui/notices/ErrorTextLookupTable.h"
#include "ui/text/Label.h"
#include "ui/text/TitleWithOrnamentalLine.h"

namespace korvadia {

NotificationUI::NotificationUI()
    : LayoutGroup(column({.gap = scaled(20), .padding = scaled(20), .across = Align::stretch})) {}

// Static, so that ErrorPanel can resolve texts for its plain sheet without building this panel.
std::string NotificationUI::textOf(const std::string& keyOrText, bool isTranslated) {
    return isTranslated ? keyOrText : ErrorTextLookupTable::getTranslatedText(keyOrText);
}

void NotificationUI::setHeadlineText(const std::string& text, bool isAlreadyTranslated) {
    change(_headlineText, textOf(text, isAlreadyTranslated), DATA);
}

void NotificationUI::setContinuousText(const std::string& text, bool isAlreadyTranslated) {
    change(_continuousText, textOf(text, isAlreadyTranslated), DATA);
}

void NotificationUI::set_backgroundIconTextureName(const std::string& name) {
    // An empty name leaves the present icon alone.
    if (!name.empty()) change(_iconName, name, DATA);
}

void NotificationUI::initialize() {
    set_background(make<DialogBackground>());
    _title = add<TitleWithOrnamentalLine>("TRAJAN HEADER_TEXT");
    _body = add<ScrollContainer>(column({.across = Align::stretch}));
    _text = _body->add<Label>("", "CALIBRI MULTILINE ALIGN_CENTER NO_GLOW");
    _buttonHolder = add<LayoutGroup>(buttonRow(scaled(20)));
    Stage::current().resized.add(this, &NotificationUI::onStageResized);
}

void NotificationUI::draw() {
    const Stage& stage = Stage::current();
    set_width(std::trunc(stage.get_stageWidth() * 0.75));
    if (isInvalid(DATA)) refreshData();
    if (isInvalid(INVALIDATION_FLAG_BUTTON_DATA)) refreshButtons();
    // The contents must be up to date before they are measured, and the limits must be set before
    // the layout uses them.
    limitHeights(stage.get_stageHeight());
    LayoutGroup::draw();
    // Only now is the height final, so centring has to come last.
    place(std::trunc((stage.get_stageWidth() - get_width()) / 2),
          std::trunc((stage.get_stageHeight() - get_height()) / 2));
}

// Cuts a long title and lets a long text scroll, so that the buttons stay on the screen.
void NotificationUI::limitHeights(double stageHeight) {
    const double nominal = stageHeight * 0.75;
    _title->set_maxHeight(std::trunc(nominal * 0.3));
    // Title and buttons get their final width, less the padding on both sides, and are validated,
    // because their heights are read below.
    for (Control* part : std::initializer_list<Control*>{_title, _buttonHolder}) {
        part->set_width(get_width() - 2 * scaled(20));
        part->validate();
    }
    const double icon = _icon ? LayoutItem(*_icon).height() + scaled(20) : 0;
    const double left = stageHeight - _title->get_height() - icon - _buttonHolder->get_height() - 6 * scaled(20);
    // On a stage 1000 high, with a scale of 1, a title of 100, buttons of 80 and no icon, 700 is
    // left, and the cap of 750 - 60 makes it 690. With an icon of 200 only 480 is left, which then
    // counts. The inner `max` keeps the upper bound from falling below the lower one, as `clamp`
    // demands.
    _body->set_maxHeight(std::trunc(std::clamp(left, 0.0, std::max(0.0, nominal - scaled(60)))));
}

void NotificationUI::refreshData() {
    _title->set_text(_headlineText);
    setShown(*_title, !_headlineText.empty());
    if (!_continuousText.empty()) _text->set_markup(Markup::written(_continuousText));
    if (_iconName.empty()) return;
    if (_icon) _icon->removeFromParent(true);
    auto frame = make<LayoutGroup>(row({.along = Align::center}));
    frame->set_touchable(false);
    frame->add<AssetLoadedImage>(_iconName);
    // Taking the body's index puts the icon right before the text, below the title.
    addChildAt(frame, childIndex(_body));
    _icon = frame.get();
}

}  // namespace korvadia
