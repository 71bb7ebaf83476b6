/*
 * Holds a text's settings and makes from them, when asked, first a layout and then a picture,
 * which draw() paints piece by piece. A setter whose value differs drops what was built from the
 * old one. The next question about size or position then makes the layout again, and validate() or
 * draw() the picture. Because drawAt() goes through layout(), a picture cannot come from outdated
 * settings.
 */
#include "stage/Text.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "stage/Painter.h"
#include "stage/Stage.h"
#include "stage/TextLayout.h"
#include "stage/TextPicture.h"

namespace korvadia {

Text::Text(std::string text, Ref<const TextFormat> format) : _text(std::move(text)), _format(std::move(format)) {}
Text::~Text() = default;

// The same string may have been set as markup before. Then the first call changes nothing, and the
// second still drops the layout.
void Text::set_text(std::string text) {
    change(_text, std::move(text));
    change(_isHTML, false);
}
void Text::set_markup(const Markup& markup) {
    change(_text, markup.get_source());
    change(_isHTML, true);
}
void Text::set_format(Ref<const TextFormat> format) { change(_format, std::move(format)); }
void Text::set_embedFonts(bool embedFonts) { change(_embedFonts, embedFonts); }
void Text::set_wordWrap(bool wordWrap) { change(_wordWrap, wordWrap); }
void Text::set_wrapWidth(std::optional<double> width) { change(_wrapWidth, width); }

// Layout and picture stay, since snapping only shifts the pieces while draw() paints them.
void Text::set_snapToPixels(bool snap) {
    if (std::exchange(_snapToPixels, snap) != snap) changed();
}

// The glow is no part of the look from which a layout is made, so the layout is kept and only the
// picture goes.
void Text::set_glow(TextGlow glow) {
    if (_glow == glow) return;
    _glow = glow;
    _picture = nullptr;
    changed();
}

template <class Value>
void Text::change(Value& field, Value value) {
    if (field == value) return;
    field = std::move(value);
    _layout = nullptr;
    _picture = nullptr;
    changed();
}

const TextLayout& Text::layout() const {
    if (!_layout) _layout = TextLayout::of(look(_text, _format));
    return *_layout;
}

// No wrap width is passed on as 0, which the layout takes as no limit.
TextLook Text::look(const std::string& text, const Ref<const TextFormat>& format) const {
    return {text, format, _wrapWidth.value_or(0), _isHTML, _embedFonts, _wordWrap};
}

double Text::get_textWidth() const { return layout().get_width(); }
double Text::get_textHeight() const { return layout().get_height(); }
int Text::get_lineCount() const { return static_cast<int>(layout().get_lines().size()); }

Point Text::measure(const std::string& text, Ref<const TextFormat> format) const {
    const auto other = TextLayout::of(look(text, format ? format : _format));
    return {other->get_width(), other->get_height()};
}

const std::string& Text::get_plainText() const { return layout().get_text(); }
std::optional<Rect> Text::get_characterBox(int index) const { return layout().characterBox(index); }
int Text::get_characterAt(Point local) const { return layout().characterAt(local); }
Ref<const TextFormat> Text::get_formatOf(int begin, int end) const { return layout().formatOf(begin, end); }
int Text::get_caretAt(Point local) const { return layout().caretAt(local); }
Rect Text::get_caretBox(int index) const { return layout().caretBox(index); }
int Text::get_caretBeside(int index, CaretStep step) const { return layout().caretBeside(index, step); }
std::vector<Rect> Text::get_rangeBoxes(int begin, int end) const { return layout().rangeBoxes(begin, end); }

// Negative leading can make the height negative, hence the lower bound of 0.
Rect Text::localBounds() const {
    return {0, 0, std::max(_wrapWidth.value_or(0), get_textWidth()), std::max(0.0, get_textHeight())};
}

void Text::validate() {
    if (!_picture) drawAt(_scale);
}

// A picture that is replaced only for another scale does not count as new, so onTextDrawn() is not
// called for it.
void Text::drawAt(double scale) {
    const bool isNew = !_picture;
    _scale = scale;
    _picture = TextPicture::of(layout(), _glow, scale);
    _restorations = _picture->get_restorations();
    if (isNew) onTextDrawn(false);
}

void Text::draw(Painter& painter) {
    const Matrix& matrix = painter.matrix();
    // Letters are drawn anew for the size at which they are shown, so that they stay sharp. The size is rounded, so
    // that a growing text is not drawn anew in each frame.
    const double shown = std::max(std::hypot(matrix.a, matrix.b), std::hypot(matrix.c, matrix.d));
    const double unit = get_stage() ? get_stage()->get_contentScale() : 1;  // pixels of the window to one of the stage
    // Rounds up to half steps of the content scale: with a unit of 1, 1.3 gives 1.5. Subtracting
    // 0.01 keeps 1.004 at 1, so that small errors in the matrix don't lead to the next step.
    const double scale = std::clamp(std::ceil(shown / unit * 2 - 0.01) / 2 * unit, smallestScale, largestScale);
    if (!_picture || _scale != scale) drawAt(scale);
    if (_restorations != _picture->get_restorations()) {
        _restorations = _picture->get_restorations();
        onTextDrawn(true);
    }

    const Ref<TextPicture> picture = _picture;
    const auto isSharp = [&](double factor) { return std::abs(std::abs(factor) - scale) < 1e-4; };
    const bool snaps = _snapToPixels && matrix.b == 0 && matrix.c == 0 && isSharp(matrix.a) && isSharp(matrix.d);
    const Rect seen = painter.seen();
    if (seen.isEmpty()) return;
    for (auto& [texture, at, isDrawn] : picture->piecesBetween(seen.y - 1, seen.bottom() + 1)) {
        if (!texture) continue;
        Rect to = at;
        // The shift is found in window pixels and divided back into the text's own units: at scale
        // 2 a corner at 10.6 moves by 0.4 pixels, thus by 0.2 here. isSharp() has ruled out a
        // divisor of 0.
        if (snaps) {
            const Point corner = matrix * Point{at.x, at.y};
            to.x += (std::round(corner.x) - corner.x) / matrix.a;
            to.y += (std::round(corner.y) - corner.y) / matrix.d;
        }
        Painter::Picture piece{texture.get(), to};
        piece.mayMove = _snapToPixels;
        painter.picture(piece);
    }
}

}  // namespace korvadia
