#include "ui/text/CroppedLabel.h"

#include <cmath>

#include "foundation/texts/StringCropper.h"

namespace korvadia {

// Begins with the whole text each time, as there may be more room than before.
void CroppedLabel::draw() {
    const bool isNew = get_text() != _shownText;
    if (isNew) _wholeText = get_text();
    if (isNew || isInvalid(SIZE | STYLES)) {
        set_text(_wholeText);
        if (!std::isnan(get_givenWidth())) StringCropper::crop(*this, get_givenWidth(), {.maxFontSizeReduction = 0});
        _shownText = get_text();
    }
    Label::draw();
}

}  // namespace korvadia
