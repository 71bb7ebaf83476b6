/*
 * Stacks word-wrapped paragraphs and bulleted items downwards, with one y position running through
 * all of them. Adding or clearing only changes the stored entries and invalidates DATA; draw()
 * then formats, places and measures them.
 */
#include "ui/layouts/ListTextfield.h"

#include "ui/Kit.h"

namespace korvadia {

static constexpr int BULLET_GAP = 5;  // pixels

void ListTextfield::reset() {
    // The entries hold raw pointers to the children, so they have to go together with them.
    _textItems.clear();
    removeChildren(true);
    invalidate(DATA);
}

void ListTextfield::addItem(const Markup& text, int paddingBottom, bool hasBullet) {
    auto* const textField = add<GlowTextFieldTextRenderer>();
    textField->set_markup(text);
    textField->set_wordWrap(true);
    _textItems.push_back({textField, hasBullet ? add<GlowTextFieldTextRenderer>("•") : nullptr,
                          static_cast<int>(paddingBottom * KorvaDeviceCapabilities::totalScale)});
    invalidate(DATA);
}

void ListTextfield::draw() {
    double y = 0;
    for (auto& [text, bullet, paddingBottom] : _textItems) {
        if (bullet) {
            bullet->set_textFormat(_bulletFormat);
            bullet->set_embedFonts(false);
            bullet->set_y(y - std::trunc(_textFormat->leading));
        }
        text->set_textFormat(_textFormat);
        text->place(bullet ? LayoutItem(*bullet).width() + BULLET_GAP : 0, y);
        // The text wraps at this width, so it must be set before the height is read for the next
        // y.
        text->set_width(std::trunc(get_width() - text->get_x()));
        y = std::trunc(y + LayoutItem(*text).height() + paddingBottom);
    }
    takeSize(0, std::max(0.0, y - BULLET_GAP));
}

}  // namespace korvadia
