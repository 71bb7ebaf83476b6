/*
 * Turns touches on a text renderer into link events. The constructor subscribes to the renderer's
 * touches; the address under the finger is remembered when a touch begins and compared when it
 * ends. LINK is raised on the renderer itself, so listeners attach there and not to this helper.
 */
#include "foundation/TextFieldTextRendererLinkClickHelper.h"

#include "controls/Scroller.h"
#include "controls/TextRenderer.h"
#include "stage/Touch.h"

namespace korvadia {

TextFieldTextRendererLinkClickHelper::TextFieldTextRendererLinkClickHelper(TextRenderer& textRenderer)
    : _textRenderer(textRenderer) {
    _textRenderer.on(DisplayObject::TOUCH, this, &TextFieldTextRendererLinkClickHelper::onTouch);
}

std::string TextFieldTextRendererLinkClickHelper::linkUnder(const Touch& touch) const {
    const Text& field = _textRenderer.get_textField();
    // Without markup, or with no character under the touch, the result is the empty text, which
    // counts as no link.
    const int character = _textRenderer.get_isHTML() ? field.get_characterAt(touch.in(field)) : -1;
    return character < 0 ? "" : field.get_formatOf(character, character + 1)->url;
}

// A finger that scrolls the page, or stops it, may lift on the link on which it began. That is no tap.
static bool isScrolled(const DisplayObject* view) {
    const auto* const scroller = dynamic_cast<const Scroller*>(view);
    // Checks the view and its ancestors in turn; the null parent above the topmost one ends the
    // recursion.
    return view && ((scroller && scroller->isScrolling()) || isScrolled(view->get_parent()));
}

void TextFieldTextRendererLinkClickHelper::onTouch(const Touches& touches) {
    if (const auto* begun = touches.on(_textRenderer, TouchPhase::began)) _pressed = linkUnder(*begun);
    const auto* ended = touches.on(_textRenderer, TouchPhase::ended);
    if (!ended || _pressed.empty() || isScrolled(&_textRenderer)) return;
    const std::string address = linkUnder(*ended);
    // Sliding from one link to a different one raises nothing.
    if (address == _pressed) _textRenderer.raise(LINK, address);
}

}  // namespace korvadia
