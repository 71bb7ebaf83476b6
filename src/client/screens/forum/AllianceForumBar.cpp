/*
 * Lays out a centred row of icon buttons, each with its caption below.
 */
#include "screens/forum/AllianceForumBar.h"

namespace korvadia {

AllianceForumBar::AllianceForumBar() : LayoutGroup(make<AnchorLayout>()) {
    set_background(ground("quest_bg_tasks"));
    set_height(scaled(115));
    _buttons = add<LayoutGroup>(row({.gap = scaled(90), .along = Align::center}));
    _buttons->anchor().sides(0).centerY();
}

KorvaButton* AllianceForumBar::addButton(const char* icon, std::string caption, EventId<> event) {
    auto* const place = _buttons->add<LayoutGroup>(column({.gap = scaled(2), .across = Align::center}));
    // The icon's name is added to the style after a space, and serves as the button's name too.
    auto* const button =
        place->add<KorvaButton>(KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON + (" " + std::string(icon)));
    button->set_name(icon);
    button->set_width(scaled(KorvaButton::SHORT_WIDTH));
    button->set_hitArea(Rect{0, 0, scaled(KorvaButton::SHORT_WIDTH), scaled(100)});  // with the word below
    button->set_customTriggered(event);
    // The caption lies within the button's hit area; it must not be touchable, or it would catch
    // the taps meant for the button.
    place->add<Label>(std::move(caption), "BOLD SMALL_TEXT BROWN_TEXT")->set_touchable(false);
    return button;
}

}  // namespace korvadia
