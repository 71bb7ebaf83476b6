#include "ui/layouts/ListTextfield.h"

#include "ui/Kit.h"
#include "ui/text/TextFormatPool.h"

namespace korvadia {

static constexpr int BULLET_GAP = 5;  // pixels

void ListTextfield::reset() {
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
    const auto format = TextFormatPool::getCalibriDefaultText();
    double y = 0;
    for (auto& [text, bullet, paddingBottom] : _textItems) {
        if (bullet) {
            bullet->set_textFormat(TextFormatPool::getArialTextformat());
            bullet->set_embedFonts(false);
            bullet->set_y(y - std::trunc(format->leading));
        }
        text->set_textFormat(format);
        text->place(bullet ? LayoutItem(*bullet).width() + BULLET_GAP : 0, y);
        text->set_width(std::trunc(get_width() - text->get_x()));
        y = std::trunc(y + LayoutItem(*text).height() + paddingBottom);
    }
    takeSize(0, std::max(0.0, y - BULLET_GAP));
}

}  // namespace korvadia
