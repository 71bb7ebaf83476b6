/*
 * Fits a button's label to its room in one pass over the draw. When data, size or skin is invalid,
 * draw() puts back the full text, lets the base class draw, then has the label shrunk or cut and
 * the button laid out again around the result. The full text stays in _originalLabel, while _label
 * holds what is shown.
 */
#include "ui/buttons/ButtonWithLabelCropper.h"

#include <cmath>

#include "foundation/texts/StringCropper.h"
#include "ui/text/TextFormatPool.h"

namespace korvadia {

ButtonWithLabelCropper::ButtonWithLabelCropper(std::string label, std::string styleName)
    : Button(label, std::move(styleName)), _originalLabel(std::move(label)) {}

void ButtonWithLabelCropper::set_label(std::string label) {
    // Compares with the shown text, so handing over the full text again while it is cut counts as
    // a new label.
    if (label == get_label()) return;
    _originalLabel = label;
    Button::set_label(std::move(label));
}

void ButtonWithLabelCropper::draw() {
    const bool isCropDue = isInvalid(DATA | SIZE | SKIN);
    if (isCropDue && _isCropped) {
        _isCropped = false;
        _label = _originalLabel;
        replaceLabelRenderer();  // with the letters of the style
    }
    Button::draw();
    if (auto* icon = get_icon()) icon->set_alpha(get_labelAlpha(get_state()));
    if (isCropDue) doCropCheck();
}

void ButtonWithLabelCropper::refreshLabelStyles() {
    Button::refreshLabelStyles();
    auto* const renderer = get_labelRenderer();
    if (!renderer || !renderer->get_textFormat()) return;
    auto format = renderer->get_textFormat();
    if (_labelColor) format = TextFormatPool::getTextformatCopyWithAnOtherColor(*format, *_labelColor);
    // Applied after the colour, on the recoloured format, so a fitted label keeps both its colour
    // and its smaller letters.
    if (_isCropped) format = TextFormatPool::getTextformatCopyWithAnOtherFontSize(*format, _fittedTextSize);
    renderer->set_textFormat(format);
}

void ButtonWithLabelCropper::doCropCheck() {
    if (!get_labelRenderer() || _label.empty() || !fitLabel()) return;
    _isCropped = true;
    // The text and the size are stored before the styles are refreshed, since refreshLabelStyles()
    // would otherwise put back the style's own size.
    _label = get_labelRenderer()->get_text();
    _fittedTextSize = static_cast<int>(get_labelRenderer()->get_textFormat()->size);
    refreshLabelStyles();
    sizeToContent();
    scaleSkin();
    layoutContent();
}

bool ButtonWithLabelCropper::fitLabel() {
    auto& renderer = *get_labelRenderer();
    const auto format = renderer.get_textFormat();
    const StringCropper::Limits limits{0, StringCropper::ANY, static_cast<double>(_minimumTextSize)};
    if (get_wordWrap()) {
        // NaN means that no height was given; the maximum then sets the limit, and an infinite one
        // leaves the label whole.
        const double height = std::isnan(get_givenHeight()) ? get_maxHeight() : get_givenHeight();
        if (std::isfinite(height))
            StringCropper::cropHeight(renderer, height - get_padding().top - get_padding().bottom, limits);
    } else {
        // A maximum of 120.7 leaves 118 for the letters; with no positive, finite room nothing is
        // cropped.
        const double room = std::trunc(get_maxLabelWidth() - 2);
        if (room > 0 && std::isfinite(room)) StringCropper::crop(renderer, room, limits);
    }
    return renderer.get_textFormat() != format || renderer.get_text() != _label;
}

}  // namespace korvadia
