/*
 * Turns the server's record of a temple into a TempleVO, with the values derived from it: map
 * position, picture, offset, powers and the portal flag. parse() fills the plain fields first,
 * because the derived ones, and parseBuffs() at the end, read them from the new temple.
 */
#include "models/olympus/TempleVO.h"

#include "foundation/texts/Underscore.h"
#include "models/gods/DataGods.h"
#include "models/gods/DataPowers.h"
#include "models/map/MapConstants.h"
#include "models/olympus/OlympusTemples.h"

namespace korvadia {

Ref<TempleVO> TempleVO::parse(Json raw) {
    auto temple = make<TempleVO>();
    temple->id = raw["id"].integer();
    temple->number_on_island = raw["number_on_island"].integer();
    const int x = temple->island_x = raw["island_x"].integer();
    const int y = temple->island_y = raw["island_y"].integer();
    temple->island_xy = raw["island_xy"].integer();
    temple->chunks_x = raw["chunks_x"].integer();
    temple->chunks_y = raw["chunks_y"].integer();
    // island_type still has its default here, as no line of parse() sets it.
    temple->coords = MapConstants::centreOfIsland(x, y, temple->island_type);
    temple->god = raw["god"].text();
    temple->_name = raw["name"].text();
    temple->temple_size = raw["temple_size"].text();
    temple->texutre_name = OlympusTemples::getTextureNameForTemple(temple->temple_size, temple->god);
    temple->map_offset_x = OlympusTemples::getMapOffsetForTemple(temple->temple_size);
    temple->alliance_id = raw["alliance_id"].integer();
    temple->alliance_name = raw["alliance_name"].text();
    temple->temple_protection_ends = raw["temple_protection_ends"].number(0);
    temple->parseBuffs(raw["buff"]);
    return temple;
}

void TempleVO::parseBuffs(Json buffs) {
    for (const auto& [powerId, configuration] : buffs.members()) {
        const bool leadsToOlympus = powerId == PORTAL_POWER;
        // Either power makes the temple a portal, and |= keeps the flag when later buffs are of
        // another kind.
        isPortal |= leadsToOlympus || powerId == "portal";
        // This one only sets the flag and never appears among templePowers.
        if (powerId == "portal") continue;
        auto data = JsonValue::object().set("configuration", JsonValue(configuration));
        // The portal's type is the temple's own ocean, such as "54" for island 512, 487, so
        // island_x and island_y must be set before.
        if (leadsToOlympus) data.set({"configuration", "type"}, OlympusTemples::getOceanId(island_x, island_y));
        // A power for which no instance comes back is left out, so templePowers holds no null.
        if (auto power = DataPowers::getNewInstance(powerId, data)) templePowers.push_back(std::move(power));
    }
}

std::string TempleVO::get_name() const {
    // Only large temples look up a god. If the god isn't found, the name from the server is used,
    // as for the other sizes.
    const auto patron = temple_size == LARGE ? DataGods::getById(god) : nullptr;
    return patron ? _gettext("Large Temple of %1s", patron->name) : _name;
}

}  // namespace korvadia
