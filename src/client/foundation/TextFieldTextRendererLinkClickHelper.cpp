#include "foundation/TextFieldTextRendererLinkClickHelper.h"

#include "controls/TextRenderer.h"
#include "stage/Touch.h"

namespace korvadia {

TextFieldTextRendererLinkClickHelper::TextFieldTextRendererLinkClickHelper(TextRenderer& textRenderer)
    : _textRenderer(textRenderer) {
    _textRenderer.on(DisplayObject::TOUCH, this, &TextFieldTextRendererLinkClickHelper::onTouch);
}

void TextFieldTextRendererLinkClickHelper::onTouch(const Touches& touches) {
    const auto* tap = touches.on(_textRenderer, TouchPhase::ended);
    if (!tap || !_textRenderer.get_isHTML()) return;
    const Text& field = _textRenderer.get_textField();
    const int character = field.get_characterAt(tap->in(field));
    if (character < 0) return;
    const std::string address = field.get_formatOf(character, character + 1)->url;
    if (!address.empty()) _textRenderer.raise(LINK, address);
}

}  // namespace korvadia
