/*
 * Shows a building's name with its level and an arrow for a running change. The setter updates
 * level and arrow at once, but leaves the name to draw, because its size depends on the width that
 * those two take.
 */
#include "widgets/buildings/OverlayTitle.h"

#include "foundation/texts/StringCropper.h"
#include "models/buildings/BuildingBuildData.h"
#include "ui/WidgetTools.h"

namespace korvadia {

OverlayTitle::OverlayTitle() : LayoutGroup(row({.gap = scaled(10), .along = Align::center, .across = Align::center})) {
    set_touchable(false);
}

void OverlayTitle::set_buildingData(const BuildingInfoData& building) {
    change(_buildingName, building.buildingName);
    const std::string level = building.buildingLevel > 0 ? _gettext("Level %1s", building.buildingLevel) : "";
    // Has to compare before the setters below overwrite the old values. A new level text or an
    // arrow that comes or goes changes the room for the name.
    if (level != _level->get_text() || _arrow->get_visible() != (building.upgradeStatus != 0)) invalidate(DATA);
    _level->set_text(level);
    setShown(*_level, building.buildingLevel > 0);
    _arrow->set_textureName(building.upgradeStatus < 0 ? "red_arrow" : "green_arrow");
    setShown(*_arrow, building.upgradeStatus != 0);
    setShown(*_state, building.buildingLevel > 0 || building.upgradeStatus != 0);
}

// Writes the name anew in its full size, then fits it into the room that the rest leaves.
void OverlayTitle::draw() {
    if (isInvalid(DATA | SIZE)) {
        if (_name) _name->removeFromParent(true);
        _name = add<Label>(_buildingName, Label::TITLE_TEXT_STYLE);
        setChildIndex(_name, 0);
        // Brings the width of level and arrow up to date before it is subtracted.
        _state->validate();
        // Without positive room the name stays uncropped; a NaN width also fails this comparison.
        if (const double room = get_givenWidth() - _state->get_width() - scaled(10); room > 0)
            StringCropper::crop(*_name, room, {.maxFontSizeReduction = 8});
    }
    placeChildren();
}

}  // namespace korvadia
