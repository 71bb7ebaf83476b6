/*
 * Fills the inherited grid with pictures for reading only, styled for a light ground; updateData
 * replaces whatever an earlier call showed.
 */
#include "widgets/units/UnitContainer.h"

#include "models/units/Units.h"
#include "ui/captions/ImageWithBorder.h"

namespace korvadia {

UnitContainer::UnitContainer() : UnitGrid(1, make<Label>("", "ALIGN_LEFT CALIBRI BLACK_TEXT")) {
    _title->dressForPaper();
}

void UnitContainer::updateData(const std::optional<Units>& units) {
    clearElements(units ? _gettext("No units available") : _gettext("Not visible"));
    if (!units) return;
    for (auto& unit : *units) {
        // This format gives the font and the side, but not the colour: addPicture makes a copy in
        // white, or in yellow for a hero.
        auto* picture = addPicture(*unit, *TextFormatPool::getCalibriDefaultText(TextAlign::right));
        picture->set_borderTextureId("frame_light_flat");
        picture->set_damageColor(TextFormatPool::DARK_RED);
        picture->set_amountTextPaddingRight(scaled(5));
        picture->set_amountTextPaddingBottom(scaled(5));
    }
}

}  // namespace korvadia
