/*
 * Draws a notification panel from texts, an optional icon and buttons, and puts error panels on a
 * layer. The setters only store values and mark what changed; the next draw refreshes the marked
 * parts and then lays out everything from top to bottom, since the height depends on the content.
 * UIErrorNotification supplies the buttons and reports the target of the pressed one through
 * onErrorButtonClicked. ErrorPanel fills such a panel from an AError and clears its layer before
 * each one.
 */
#include "dialogs/UIErrorNotification.h"

#include <algorithm>
#include <cmath>

#include "assets/AssetLoadedImage.h"
#include "controls/LayoutGroup.h"
#include "dialogs/ErrorTextLookupTable.h"
#include "dialogs/TitleWithOrnamentalLine.h"
#include "foundation/KorvaDeviceCapabilities.h"
#include "server/AError.h"
#include "stage/Stage.h"
#include "ui/KorvaButton.h"
#include "ui/KorvaTextFieldTextRenderer.h"

namespace korvadia {

namespace {

// Called by the setters, so the text fields hold finished text and not keys.
std::string textOf(const std::string& keyOrText, bool isTranslated) {
    return isTranslated ? keyOrText : ErrorTextLookupTable::getTranslatedText(keyOrText);
}

}  // namespace

void NotificationUI::setHeadlineText(const std::string& text, bool isAlreadyTranslated) {
    change(_headlineText, textOf(text, isAlreadyTranslated), DATA);
}

void NotificationUI::setContinuousText(const std::string& text, bool isAlreadyTranslated) {
    change(_continuousText, textOf(text, isAlreadyTranslated), DATA);
}

void NotificationUI::set_backgroundIconTextureName(const std::string& name) {
    // An empty name is ignored, so it cannot take away an icon set before.
    if (!name.empty()) change(_iconName, name, DATA);
}

void NotificationUI::initialize() {
    _background = add<DialogBackground>();
    _title = add<TitleWithOrnamentalLine>("HEADER_TEXT");
    _text = add<KorvaTextFieldTextRenderer>("", "CALIBRI MULTILINE ALIGN_CENTER NO_GLOW");
    _text->set_isHTML(true);
    _buttonHolder = add<LayoutGroup>();
}

void NotificationUI::draw() {
    if (isInvalid(DATA)) refreshData();
    if (isInvalid(INVALIDATION_FLAG_BUTTON_DATA)) refreshButtons();
    // Runs at each draw and comes last, because it measures what the other two have filled in.
    refreshLayout();
}

void NotificationUI::refreshData() {
    if (!_headlineText.empty()) _title->set_text(_headlineText);
    if (!_continuousText.empty()) _text->set_text(_continuousText);
    if (_iconName.empty()) return;
    // A refresh builds the icon anew even if only a text changed, so the old one has to go or it
    // would stay behind the new.
    if (_icon) _icon->removeFromParent(true);
    _icon = add<AssetLoadedImage>(_iconName);
    // The icon is added after the buttons and so lies above them; it must not catch their touches.
    _icon->set_touchable(false);
}

void NotificationUI::refreshLayout() {
    const Stage& stage = Stage::current();
    const double width = std::trunc(stage.get_stageWidth() * 0.75);
    const double most = std::trunc(stage.get_stageHeight() * 0.75);
    const double inside = width - scaled(40);
    // Centres a measured view at y and gives back its lower edge, from which the next y is
    // counted.
    const auto put = [&](auto& view, double y) {
        view.place(std::trunc((width - view.get_width()) / 2), y);
        return std::trunc(y + view.get_height());
    };

    _title->set_width(inside);
    // On a stage 800 high most is 600, so the title may take up to 180.
    _title->set_maxHeight(most * 0.3);
    _title->validate();
    double y = put(*_title, scaled(20)) + scaled(15);
    if (_icon) y = put(*_icon, y) + scaled(20);
    _text->set_width(inside);
    _text->set_maxHeight(most - scaled(60));
    _text->validate();
    y = put(*_text, y) + scaled(20);

    // side by side, unless they need more room than there is
    const double gap = scaled(20);
    // A width left over from an earlier column would hide how much room the row really needs.
    _buttonHolder->set_width(NOT_SET);
    _buttonHolder->set_layout(row(gap));
    _buttonHolder->validate();
    // With a stage 1000 wide and a scale of 1, inside is 710. Three buttons of 200 need 640 with
    // their gaps and stay in a row; four need 860 and go into a column, each stretched to the full
    // width.
    if (_buttonHolder->get_width() > inside) {
        _buttonHolder->set_layout(column({.gap = gap, .across = Align::stretch}));
        _buttonHolder->set_width(inside);
        _buttonHolder->validate();
    }
    y = put(*_buttonHolder, y) + scaled(20);

    _background->resize(width, y);
    resize(width, y);
    place(std::trunc((stage.get_stageWidth() - width) / 2), std::trunc((stage.get_stageHeight() - y) / 2));
}

void UIErrorNotification::set_buttonData(std::vector<ErrorNotificationButtonData> data) {
    _buttonData = std::move(data);
    invalidate(INVALIDATION_FLAG_BUTTON_DATA);
}

void UIErrorNotification::refreshButtons() {
    // The old buttons go first, so that the children match _buttonData in number and order, which
    // onButtonTriggered counts on.
    _buttonHolder->removeChildren(true);
    for (auto& data : _buttonData) {
        auto* const button = _buttonHolder->add<KorvaButton>(textOf(data.labelKey, data.isTextTranslated),
                                                             KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
        button->set_minWidth(scaled(200));
        button->on(TRIGGERED, this, &UIErrorNotification::onButtonTriggered);
    }
}

void UIErrorNotification::onButtonTriggered(Ref<Counted>, Event& event) {
    // event.current is the button that the listener sits on, so its place among the children is
    // also its index in _buttonData.
    const int index = _buttonHolder->childIndex(static_cast<DisplayObject*>(event.current));
    const std::string target(_buttonData.at(index).target);  // the panel goes meanwhile
    onErrorButtonClicked.dispatch(target);
}

void ErrorPanel::show(const AError& error) {
    close();
    const Stage& stage = Stage::current();
    // The shade goes in before the panel and so lies under it.
    _layer.add<Quad>(stage.get_stageWidth(), stage.get_stageHeight(), 0x000000)->set_alpha(0.3);
    auto* const panel = _layer.add<UIErrorNotification>();
    panel->setContinuousText(error.copytextKey, error.isCopyTextTranslated);
    panel->setHeadlineText(error.headlineTextKey, error.isHeadlineTextTranslated);
    panel->set_buttonData(error.buttonData);
    panel->set_backgroundIconTextureName(error.imageId);
}

// Takes shade and panel away together by emptying the whole layer, so nothing else may be kept
// there.
void ErrorPanel::close() { _layer.removeChildren(true); }

}  // namespace korvadia
