/*
 * Lays out two resource pictures and three captioned lines once, in the constructor, without an
 * island's data. `show` then fills the same widgets, so it can be called again for another island
 * without building anything.
 */
#include "widgets/towns/IslandSummary.h"

#include "models/map/IslandInfoModel.h"
#include "ui/captions/ImageWithText.h"

namespace korvadia {

IslandSummary::IslandSummary()
    : LayoutGroup(row({.gap = scaled(36), .along = Align::center, .across = Align::center})) {
    set_touchable(false);
    // The negative gap lets the second picture overlap the first by 14 scaled units.
    auto* const resources = add<LayoutGroup>(row({.gap = -scaled(14), .across = Align::end}));
    _plenty = resources->add<AssetLoadedImage>("");
    _rare = resources->add<AssetLoadedImage>("");

    auto* const lines = add<LayoutGroup>(column(scaled(10)));
    const auto addLine = [lines](const char* icon) {
        auto* const line = lines->add<ImageWithText>(icon, "", TextFormatPool::getDefaultText());
        line->set_gap(scaled(12));
        return line;
    };
    _island = addLine("city_info_island");
    _ocean = addLine("city_info_ocean");
    _freePlaces = addLine("free_building_space");
}

void IslandSummary::show(const IslandInfoVo& island) {
    // The prefix is added only when there is a resource, so that no texture is requested by the
    // bare prefix. The same holds for the rare one below.
    showPicture(*_plenty, island.resourcePlenty.empty() ? "" : "bonus_" + island.resourcePlenty);
    showPicture(*_rare, island.resourceRare.empty() ? "" : "malus_" + island.resourceRare);
    _island->set_text(_gettext("Island: %1s", island.islandId));
    _ocean->set_text(_gettext("Ocean: %1s", island.oceanId));
    _freePlaces->set_text(_gettext("Available slots: %1s", island.uninhabitedPlaceCount));
}

}  // namespace korvadia
