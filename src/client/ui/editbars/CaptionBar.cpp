/*
 * Lays out a row of equal columns, each with a button above its caption, on a ground of fixed
 * height.
 */
#include "ui/editbars/CaptionBar.h"

namespace korvadia {

CaptionBar::CaptionBar() : LayoutGroup(make<AnchorLayout>()) {
    set_background(ground("quest_bg_tasks"));
    set_height(scaled(115));
    _buttons = add<LayoutGroup>(row());
    _buttons->anchor().sides(scaled(5)).centerY();
}

KorvaButton* CaptionBar::addButton(const char* icon, std::string caption, EventId<> event, const std::string& style) {
    auto* const place = _buttons->add<LayoutGroup>(column({.gap = scaled(2), .across = Align::center}));
    // Each column asks for the full width, so none is favoured when the row shares it out.
    place->anchor().percentWidth(100);
    auto* const button = place->add<KorvaButton>(style + " " + icon);
    // Named after its icon, so two buttons with the same icon also share a name.
    button->set_name(icon);
    button->set_width(scaled(KorvaButton::SHORT_WIDTH));
    button->set_hitArea(Rect{0, 0, scaled(KorvaButton::SHORT_WIDTH), scaled(100)});  // with the word below
    button->set_customTriggered(event);
    // Takes no touches itself, so that a tap on the word reaches the button's enlarged hit area.
    place->add<Label>(std::move(caption), "BOLD SMALL_TEXT BROWN_TEXT")->set_touchable(false);
    return button;
}

}  // namespace korvadia
