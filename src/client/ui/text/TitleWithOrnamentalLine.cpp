/*
 * Stacks a wrapped title above a centred ornament and takes its own height from both. `draw`
 * restores the full text when needed, then `refreshLayout` crops and places it; a subclass sets
 * `_textInset` before calling that.
 */
#include "ui/text/TitleWithOrnamentalLine.h"

#include <cmath>

#include "assets/AssetLoadedScale3Image.h"
#include "foundation/texts/StringCropper.h"
#include "ui/text/Label.h"

namespace korvadia {

void TitleWithOrnamentalLine::initialize() {
    // NO_GLOW and ALIGN_CENTER win over other glow sizes and alignments in the title's style,
    // being first in their tables.
    _textRenderer = add<Label>("", get_styleName() + " CALIBRI MULTILINE BOLD NO_GLOW ALIGN_CENTER");
    _ornamentalLine = add<AssetLoadedScale3Image>("ornament_scale3");
}

void TitleWithOrnamentalLine::draw() {
    if (isInvalid(DATA | SIZE)) refreshData();  // begins with the whole text, as its end may have been cut before
    refreshLayout();
}

void TitleWithOrnamentalLine::refreshData() { _textRenderer->set_text(_text); }

// Does not stretch the line, as its palmette would lose its form.
void TitleWithOrnamentalLine::refreshLayout() {
    const double width = get_width(), line = _ornamentalLine->get_height();
    _textRenderer->set_width(width - 2 * _textInset);
    // The height depends on how the text wraps at the new width.
    _textRenderer->validate();
    const double room = get_maxHeight() - _topPadding - _gap - line;
    if (_textRenderer->get_height() > room)
        StringCropper::cropHeight(*_textRenderer, room, {.maxFontSizeReduction = 0});
    _textRenderer->place(_textInset, _topPadding);
    const double top = std::trunc(_topPadding + _textRenderer->get_height() + _gap);
    _ornamentalLine->set_scaleY(_isOrnamentPointingUp ? -1 : 1);
    // Flipped, the line extends upwards from its y: with a top of 60 and a height of 20, it is
    // placed at 80 and covers 60 to 80.
    _ornamentalLine->place(std::trunc((width - _ornamentalLine->get_width()) / 2),
                           _isOrnamentPointingUp ? top + line : top);
    takeSize(width, std::trunc(top + line));
}

}  // namespace korvadia
