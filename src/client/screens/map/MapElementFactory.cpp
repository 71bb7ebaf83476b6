/*
 * Turns a map record into the elements that stand for it on the map. build() chooses by item type
 * and appends to the caller's list; an unknown type adds nothing. Towns and villages may bring
 * additional pictures, which are appended before the main one. The outcome depends on the public
 * fields, such as the player's data and the time of the last update, so these must be filled
 * before build() is called.
 */
#include "screens/map/MapElementFactory.h"

#include <algorithm>

#include "assets/TextureIdDictionary.h"
#include "models/map/StaticMapDataModel.h"
#include "models/olympus/OlympusTemples.h"
#include "screens/map/MapAtlases.h"

namespace korvadia {

namespace {

using Element = BaseTileElement;

// Assumes the atlas of the towns; buildTemple() sets its fields itself because its pictures come
// from another one.
Element shown(Element element, std::string textureName, std::string_view layer) {
    element.textureAtlasId = MapAtlases::TOWNS;
    element.textureName = std::move(textureName);
    element.containerName = layer;
    return element;
}

Element sharp(Element element) {
    element.isHDPI = true;
    return element;
}

Element tappable(Element element, std::string textureName) {
    element.isInteractive = true;
    return shown(std::move(element), std::move(textureName), Element::INTERACTIVE_CONTAINER_NAME);
}

// Makes an additional picture beside a town or village.
Element beside(const Element& owner, std::string_view textureName, std::string_view layer, Coordinates shift = {}) {
    // Starting from an empty element keeps the owner's other properties out: the picture shares
    // its id and position, but isn't made interactive.
    Element element;
    element.itemType = textureName;
    element.id = owner.id;
    element.xAbsolute = owner.xAbsolute + shift.x;
    element.yAbsolute = owner.yAbsolute + shift.y;
    return shown(std::move(element), std::string(textureName), layer);
}

// The fallback itself isn't looked up, so callers must pass a name that exists.
std::string knownOr(std::string textureName, std::string otherwise) {
    return TextureIdDictionary::knows(textureName) ? textureName : otherwise;
}

// Icon types other than the two attacks give the low fire.
std::string_view smokeOf(const IMapIconData& icon) {
    if (icon.iconType == "attack") return Element::TOWN_SMOKE;
    return icon.iconType == "attack_takeover" ? Element::TOWN_FIRE_HIGH : Element::TOWN_FIRE_LOW;
}

}  // namespace

void MapElementFactory::build(const MapElementRecord& record, Elements& elements) const {
    const std::string& type = record.itemType;
    Element element(record);
    if (type == Element::TOWN)
        buildTown(std::move(element), elements);
    else if (type == Element::FARMTOWN)
        buildVillage(std::move(element), elements);
    else if (type == Element::TEMPLE)
        buildTemple(std::move(element), elements);
    else if (type == Element::FREE)
        elements.push_back(sharp(tappable(std::move(element), "free_town_place")));
    else if (type == Element::ISLAND_QUEST)
        elements.push_back(tappable(std::move(element), type));
    else if (type == Element::WONDER || type == Element::FREE_WONDER_SPOT)
        elements.push_back(
            tappable(std::move(element), knownOr("map_wonder_" + record.wonderType, "wonder_building_spot")));
    else if (type == Element::DOMINATION_MARKER)
        elements.push_back(shown(std::move(element), type, Element::FLAGS_CONTAINER_NAME));
}

BaseTileElement MapElementFactory::signOf(const IslandInfo& island) {
    constexpr int radius = 20;
    Element sign;
    sign.itemType = Element::ISLAND_INFO;
    sign.id = sign.islandId = island.id;
    sign.xAbsolute = difference(island.centerX, radius);
    sign.yAbsolute = difference(island.centerY, radius);
    return tappable(std::move(sign), "island_info");
}

void MapElementFactory::buildTown(BaseTileElement town, Elements& elements) const {
    // The player's own town object must be attached first, since relationOf() takes a town that
    // has one as conquered.
    const auto& own = playerData.townlist;
    if (const auto found = std::ranges::find(own, town.id, [](auto& one) { return one->id; }); found != own.end())
        town.town = *found;
    town.relationStatus = relationOf(town);
    // The player's own towns wear the skin from playerData instead of the record's. This must
    // precede the choice of the texture name below.
    if (town.relationStatus == "conquered") town.citySkin = playerData.playerCitySkinId;
    town.isHDPI = true;

    elements.push_back(
        beside(town, "town_marker_" + town.relationStatus, Element::TOWN_MARKERS_CONTAINER_NAME, {-7, -14}));
    // The comparison is strict: protection that ends at 1000 shows no shield once the last update
    // is at 1000.
    if (mapSettings.isShowingTownShields && town.townProtectionRunsOutAtInSec > lastUpdateTimeInSec)
        elements.push_back(beside(town, Element::TOWN_SHIELD, Element::TOWN_SHIELD_ICON_CONTAINER));
    if (const auto icon = mapIconData.find(town.id); icon != mapIconData.end())
        elements.push_back(sharp(beside(town, smokeOf(*icon->second), Element::TOWN_FIRE_ICON_CONTAINER)));
    if (town.isBlessedTown)
        elements.push_back(beside(town, Element::TOWN_BLESSING, Element::ICONS_CONTAINER_NAME, {-5, -14}));
    // A missing reservation and one without a texture name both end in an empty string, and so in
    // no flag.
    if (const std::string flag = town.reservationData ? town.reservationData->get_mapTextureName() : ""; !flag.empty())
        elements.push_back(beside(town, flag, Element::FLAGS_CONTAINER_NAME, {-10, -8}));

    // For an enemy town with the skin "snow" this tries "town_enemy_snow" and falls back to
    // "town_enemy". The name is built before town is moved into the list.
    const std::string plain = "town_" + town.relationStatus;
    std::string textureName = isCitySkinsEnabled ? knownOr(plain + "_" + town.citySkin, plain) : plain;
    elements.push_back(tappable(std::move(town), std::move(textureName)));
}

// The first match wins, so the order matters: own towns, towns without a player, the alliance,
// enemies, then partners. The checks against 0 keep a player whose id is unset from owning ghost
// towns, and two players without an alliance from counting as allies.
std::string_view MapElementFactory::relationOf(const BaseTileElement& town) const {
    if (town.town || (town.playerId != 0 && town.playerId == playerData.playerId)) return "conquered";
    if (town.playerId == 0) return "ghost";
    if (town.allianceId > 0 && town.allianceId == playerData.allianceId) return "alliance";
    if (playerData.enemies.contains(town.allianceId)) return "enemy";
    return playerData.partners.contains(town.allianceId) ? "partner" : "unconquered";
}

void MapElementFactory::buildVillage(BaseTileElement village, Elements& elements) const {
    using Relation = FarmTownRelationMap;
    // Without battle points the time decides: a conquered village lootable at 1200 counts as
    // looted at 1100 and as ready to claim from 1200 on. A revolt is kept, and any other state
    // becomes unconquered.
    if (isBattlepointVillagesEnabled) {
        judgeByBattlepoints(village);
    } else if (village.relationStatus == Relation::CONQUERED) {
        village.isLootedFarm = village.lootableAt > lastUpdateTimeInSec;
        village.isReadyToClaim = !village.isLootedFarm;
    } else if (village.relationStatus != Relation::REVOLT) {
        village.relationStatus = Relation::UNCONQUERED;
    }

    if (village.isReadyToClaim)
        elements.push_back(beside(village, "farmtown_ready_to_claim", Element::ICONS_CONTAINER_NAME, {-10, -8}));
    if (village.isReadyToUpgrade)
        elements.push_back(beside(village, "farmtown_ready_to_upgrade", Element::ICONS_CONTAINER_NAME, {46, -8}));
    std::string textureName = "farmtown_" + village.relationStatus;
    elements.push_back(sharp(tappable(std::move(village), std::move(textureName))));
}

// In worlds with battle points, the village's state comes from the player's relation to it, which also reports the end
// of a cooldown.
void MapElementFactory::judgeByBattlepoints(BaseTileElement& village) const {
    // This stays in force if the player has no relation to the village or hasn't unlocked it.
    village.relationStatus = "locked";
    const auto found = farmtownRelations.find(village.id);
    if (found == farmtownRelations.end() || !found->second->get_isUnlocked()) return;

    const FarmtownRelation& relation = *found->second;
    village.relationStatus = FarmTownRelationMap::CONQUERED;
    village.isReadyToClaim = relation.isReadyToClaim;
    // The relation expects milliseconds; multiplying by a double avoids an int overflow with
    // present-day timestamps. A cost equal to the player's points is affordable, while a cost of 0
    // never counts as ready.
    village.isReadyToUpgrade = !relation.isFarmtownUpgradeInProgress(lastUpdateTimeInSec * 1000.0) &&
                               relation.expansionCost > 0 && relation.expansionCost <= playerData.battlepoints;
}

void MapElementFactory::buildTemple(BaseTileElement element, Elements& elements) const {
    const auto temple = playerData.temples ? playerData.temples->getTempleById(element.id) : nullptr;
    // Without temple data, or with an id it doesn't know, the record adds no picture.
    if (!temple) return;
    element.xAbsolute -= temple->map_offset_x;
    element.isInteractive = true;
    element.containerName = Element::TEMPLE_CONTAINER;
    element.textureAtlasId = MapAtlases::TEMPLES;
    element.textureName = temple->texutre_name;
    elements.push_back(std::move(element));
}

}  // namespace korvadia
