/*
 * Stacks the map's layers and hands each element to the one that draws it: islands go to a layer
 * of their own, other elements to the layer named by their container. Searching, pressing and
 * fading run over the same list of layers. Looted farm towns are also kept in `farmtownsOnMap`,
 * with a flag that tells a reader of changes. The town highlight, the arrow and the attack icon
 * are no elements and are placed by calls of their own.
 */
#include "screens/map/MapViewport.h"

#include <algorithm>

#include "screens/map/AttackSpotIcon.h"
#include "stage/Image.h"
#include "stage/Particles.h"
#include "stage/Tween.h"
#include "ui/Kit.h"
#include "ui/particles/ParticleConfigs.h"

namespace korvadia {

// The order of these calls is the order of drawing, from the water at the back to the attack icon
// in front. `_layers` grows in the same order, and `interactiveAt` relies on that, so a layer
// moved here also changes which element gets a tap.
MapViewport::MapViewport(MapAtlases atlases, double side) : _atlases(std::move(atlases)) {
    using Look = MapElementLook;
    _water = add<MapWater>(_atlases, side);
    _islands = add<IslandLayer>(_atlases);
    addTownHighlight();
    addLayer(Look::ROCK_CONTAINER_NAME);
    addLayer(Look::INTERACTIVE_CONTAINER_NAME);
    addLayer(Look::TEMPLE_CONTAINER);
    addLayer(Look::TOWN_SHIELD_ICON_CONTAINER, {-8, -18});
    addLayer(Look::TOWN_FIRE_ICON_CONTAINER, {-8, -19});
    addLayer(Look::FLAGS_CONTAINER_NAME);
    addLayer(Look::ICONS_CONTAINER_NAME);
    _markers = addLayer(Look::TOWN_MARKERS_CONTAINER_NAME);
    addPositionArrow();
    _attackSpotIcon = add<AttackSpotIcon>();
    _attackSpotIcon->set_scale(0.5 / KorvaDeviceCapabilities::upscaling);
}

// The name is more than a label, as `layerOf` finds the layer by it. The offset moves the whole
// layer, so its elements keep their plain map positions.
ImageLayer* MapViewport::addLayer(std::string_view name, Point offset) {
    ImageLayer* const layer = _layers.emplace_back(add<ImageLayer>(name));
    layer->place(offset.x, offset.y);
    return layer;
}

// A picture that the atlas lacks becomes an empty texture of one by one, so that images and
// particles get a texture in any case.
Ref<Texture> MapViewport::foreground(std::string_view name) const {
    const auto texture = _atlases.texture(MapAtlases::FOREGROUND, name);
    return texture ? texture : Texture::empty(1, 1);
}

void MapViewport::addTownHighlight() {
    _townHighlight = add<Container>();
    _townHighlight->set_name("townHighlight");
    _townHighlight->set_touchable(false);
    auto* const wreath = _townHighlight->add<Image>(foreground("active_town_icon"));
    // With the pivot in its middle, the wreath surrounds the container's position, which
    // `changeTownHighlightPosition` sets to the middle of the town.
    wreath->set_pivot(wreath->get_width() / 2, wreath->get_height() / 2);
    wreath->set_scale(0.5);

    _sparks = _townHighlight->add<ParticleEmitter>(
        SparksParticlesConfig::forSelectedTown(foreground("active_town_spark_particle")));
    _glow = _townHighlight->add<ParticleEmitter>(
        GlowParticlesConfig::createConfigForSelectedTown(foreground("active_town_glow_particle")));
    for (ParticleEmitter* particles : {_sparks, _glow}) {
        particles->set_y(-scaled(10));
        particles->start();
    }
}

void MapViewport::addPositionArrow() {
    _positionArrow = add<Container>();
    _positionArrow->set_name("positionArrow");
    _positionArrow->set_touchable(false);
    auto* const arrow = _positionArrow->add<Image>(foreground("position_arrow"));
    arrow->set_scale(0.75);
    // Centres the arrow on the element's middle and puts its lower edge at the element's position:
    // a width of 40 gives an x of 35 - 20 = 15.
    arrow->place(ELEMENT_CENTER_OFFSET_X - arrow->get_width() / 2, -arrow->get_height());
}

// Elements

ImageLayer* MapViewport::layerOf(const BaseTileElement& element) const {
    // Expects the element's container name to be that of a layer added in the constructor. There
    // is no layer to fall back on.
    return *std::ranges::find(_layers, element.containerName, &ImageLayer::get_name);
}

// An element without a texture is not drawn, yet a looted farm is recorded even then. A newer
// element with the same id replaces the older one in the record.
void MapViewport::addRenderElement(const Ref<BaseTileElement>& element) {
    if (element->isIsland) return _islands->add(*element);
    if (const auto texture = _atlases.texture(element->textureAtlasId, element->textureName))
        layerOf(*element)->add(element, texture);
    if (!element->isLootedFarm) return;
    farmtownsOnMap->byId[element->id] = element;
    _farmTownsChanged = true;
}

void MapViewport::removeRenderElement(const BaseTileElement& element) {
    if (element.isIsland) return _islands->remove(element);
    layerOf(element)->remove(element);
    // Compares the elements themselves and not their ids. If a newer element has already taken
    // over the id, removing the older one leaves the new entry, and the flag, as they are.
    _farmTownsChanged |= element.isLootedFarm &&
                         std::erase_if(farmtownsOnMap->byId, [&](auto& entry) { return entry.second == &element; });
}

// Finds only what an image layer draws, so neither islands nor elements without a texture are
// found.
Ref<BaseTileElement> MapViewport::getElementOnStageByTypeAndId(std::string_view elementType, int elementId) const {
    for (const ImageLayer* layer : _layers)
        for (const MapImage& image : layer->get_images())
            if (image.data->id == elementId && image.data->itemType == elementType) return image.data;
    return nullptr;
}

Ref<BaseTileElement> MapViewport::interactiveAt(Point place) const {
    // Goes from the front layer to the back, so the tap belongs to what the player sees on top.
    for (auto layer = _layers.rbegin(); layer != _layers.rend(); ++layer)
        if (auto element = (*layer)->interactiveAt(place)) return element;
    return nullptr;
}

Ref<BaseTileElement> MapViewport::townNear(Point place, double reach) const {
    return _markers->nearestTo(place, reach);
}

void MapViewport::set_pressed(const Ref<BaseTileElement>& element) {
    // Each layer gets a call, so the layer of the element pressed before lets go of it. Null
    // clears them all.
    for (ImageLayer* layer : _layers) layer->set_pressed(element && layer == layerOf(*element) ? element : nullptr);
}

// Things beside the elements

void MapViewport::changeTownHighlightPosition(Point town) {
    _townHighlight->place(town.x + ELEMENT_CENTER_OFFSET_X, town.y + ELEMENT_CENTER_OFFSET_Y);
}

void MapViewport::showArrow(std::optional<Point> place) {
    _positionArrow->set_visible(place.has_value());
    if (place) _positionArrow->place(place->x, place->y);
}

void MapViewport::fadeElements(double zoom) {
    // Runs from 0 at zoom 0.7 to 1 at zoom 0.6 and is clamped beyond. At 0.65 it is 0.05 / 0.1 =
    // 0.5, so details and markers are both half visible.
    const double way = (ELEMENT_FADE_START_LEVEL - zoom) / (ELEMENT_FADE_START_LEVEL - ELEMENT_FADE_END_END_LEVEL);
    const double markers = ease::quadraticInOut(std::clamp(way, 0.0, 1.0));
    const bool isDetail = zoom >= ELEMENT_FADE_END_END_LEVEL;
    const auto fade = [](DisplayObject& layer, bool isShown, double alpha) {
        // Between the two zooms both groups are shown. Beyond them, the group that has faded out
        // is also made invisible.
        layer.set_visible(isShown);
        layer.set_alpha(alpha);
    };

    for (ImageLayer* layer : _layers)
        if (layer != _markers) fade(*layer, isDetail, 1 - markers);
    fade(*_townHighlight, isDetail, 1 - markers);
    fade(*_markers, zoom <= ELEMENT_FADE_START_LEVEL, markers);
    // Only the alpha changes here, since `showArrow` decides whether the arrow is visible.
    _positionArrow->set_alpha(1 - markers);
    _attackSpotIcon->set_isDetailZoom(isDetail);
}

void MapViewport::animateWithin(const Rect& seen) {
    constexpr double flight = 70;  // how far sparks fly from their town, and about the size of the camp's icon
    // The margin keeps the sparks flying while their town is just out of sight: if the seen area
    // begins at x 500, a town at 440 still counts, as 500 - 70 = 430. A hidden highlight empties
    // the area for the attack icon, too.
    const Rect near = seen.isEmpty() || !_townHighlight->get_visible() ? Rect() : seen.grownBy(flight);
    for (ParticleEmitter* particles : {_sparks, _glow})
        near.contains({_townHighlight->get_x(), _townHighlight->get_y()}) ? particles->resume() : particles->pause();
    _attackSpotIcon->animateWithin(near);
}

}  // namespace korvadia
