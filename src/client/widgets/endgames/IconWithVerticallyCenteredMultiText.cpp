/*
 * Draws an icon beside a text that is joined from a plain and a bold part. The setters only store
 * values and mark what is invalid; draw then rebuilds the label for a new style or just its text
 * for new data.
 */
#include "widgets/endgames/IconWithVerticallyCenteredMultiText.h"

#include "foundation/texts/StringHelper.h"
#include "ui/StyleTokens.h"
#include "ui/WidgetTools.h"

namespace korvadia {

IconWithVerticallyCenteredMultiText::IconWithVerticallyCenteredMultiText(std::string styleName)
    : LayoutGroup({}, std::move(styleName)) {}

void IconWithVerticallyCenteredMultiText::set_iconTextureId(const std::string& id) { showPicture(*_icon, id); }

void IconWithVerticallyCenteredMultiText::initialize() { StyleTokens::markRead(get_styleName()); }

void IconWithVerticallyCenteredMultiText::draw() {
    if (isInvalid(STYLES)) {
        if (_text) _text->removeFromParent(true);
        set_layout(row({.gap = scaled(_isLarger ? 20 : 10), .across = Align::center}));
        _text = add<Label>("", get_styleName() + " MULTILINE " + _textColor + (_isLarger ? " LARGE_TEXT" : ""));
        _text->anchor().percentWidth(100);
    }
    // A new style leaves an empty label behind, so the text has to be written then too.
    if (isInvalid(DATA | STYLES)) {
        // "Points:" and "5" get a space between them; "Points: " already has one, and a lone part
        // needs none.
        const Markup gap = _mainText.empty() || _subText.empty() || _mainText.ends_with(' ') ? "" : " ";
        _text->set_markup(Markup(_mainText) + gap + StringHelper::toBold(_subText));
    }
    LayoutGroup::draw();
}

}  // namespace korvadia
