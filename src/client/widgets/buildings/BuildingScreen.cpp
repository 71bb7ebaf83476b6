/*
 * Gives building screens their common frame: the header title, a column of parts and helpers that
 * fill it. The parts are hidden from construction until `showParts` is called, which also shows or
 * removes the notice about a missing building.
 */
#include "widgets/buildings/BuildingScreen.h"

#include <algorithm>

#include "models/buildings/DataBuildings.h"
#include "ui/captions/ImageWithBorder.h"
#include "ui/captions/TitleWithLine.h"

namespace korvadia {

BuildingScreen::BuildingScreen(std::string_view buildingId)
    : _buildingId(buildingId),
      _parts(_contentContainer->add<LayoutGroup>(column({.gap = scaled(24), .across = Align::stretch}))) {
    _contentContainer->set_layout(column({.padding = {scaled(20), scaled(30)}, .across = Align::stretch}));
    _parts->set_visible(false);
}

// Looked up anew at each call and used unchecked, so `_buildingId` must name a known building
// before `initializeComponents` runs.
const BuildingStaticData& BuildingScreen::building() const { return *DataBuildings::getById(_buildingId); }

void BuildingScreen::initializeComponents() { onChangeHeaderTitleSignal.dispatch(building().name); }

bool BuildingScreen::showParts(bool isBuilt) {
    _parts->set_visible(true);
    isBuilt ? hideBuildingInfo() : showBuildingInfo(building());
    // Handed back so that the caller can decide in the same statement whether to go on.
    return isBuilt;
}

LayoutGroup* BuildingScreen::addBeside(Ref<ImageWithBorder> picture) {
    auto* const line = _parts->add<LayoutGroup>(row({.gap = scaled(30), .across = Align::center}));
    line->add(std::move(picture));
    auto* const beside = line->add<LayoutGroup>(column({.gap = scaled(10), .across = Align::stretch}));
    // Takes the width that the picture leaves, which gives the wrapped description its line
    // length.
    beside->anchor().percentWidth(100);
    return beside;
}

void BuildingScreen::addPictureAndDescription() {
    auto* const beside = addBeside(make<ImageWithBorder>(building().iconTextureId));
    beside->add(glowText(TextFormatPool::getCalibriDefaultText(), building().description))->set_wordWrap(true);
}

void BuildingScreen::addHeading(const std::string& text) { _parts->add<SectionHeading>(text); }

std::string_view BuildingView::buildingOf(std::span<const BuildingView> views, std::string_view viewstateId) {
    // The view state must be in the list, as the result is used without a check for the end; of
    // duplicates, the first counts.
    return std::ranges::find(views, viewstateId, &BuildingView::viewstateId)->buildingId;
}

}  // namespace korvadia
