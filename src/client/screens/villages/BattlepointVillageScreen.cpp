/*
 * Fills the title above a battle point village's tab from the village's data and hands it to the
 * base screen as _title.
 */
#include "screens/villages/BattlepointVillageScreen.h"

#include "models/buildings/BuildingBuildData.h"
#include "widgets/buildings/OverlayTitle.h"

namespace korvadia {

BattlepointVillageScreen::BattlepointVillageScreen() : _villageTitle(make<OverlayTitle>()) {
    _scrollContainer->set_layout(
        column({.gap = scaled(14), .padding = {scaled(20), scaled(20)}, .across = Align::stretch}));
}

void BattlepointVillageScreen::set_village(const Village& village) {
    // With either part missing, the title keeps what it showed before.
    if (!village.farmtownRelationData || !village.farmtownData) return;
    BuildingInfoData title;
    title.buildingName = village.farmtownData->farmtownName;
    // A village that isn't unlocked shows level 0, whatever its expansionStage.
    title.buildingLevel =
        village.farmtownRelationData->get_isUnlocked() ? village.farmtownRelationData->expansionStage : 0;
    title.upgradeStatus = village.isUpgradeInProgress;
    _villageTitle->set_buildingData(title);
    _title = _villageTitle;
}

}  // namespace korvadia
