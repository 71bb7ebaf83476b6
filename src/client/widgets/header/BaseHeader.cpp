/*
 * Lays the resource strip across the top, stretches it to the window's edges, and shades the space
 * above it where the screen has a notch. A new town only marks the data as stale; the next draw()
 * hands its stocks to the strip.
 */
#include "widgets/header/BaseHeader.h"

#include "models/town/TownVo.h"
#include "stage/Image.h"
#include "stage/Stage.h"
#include "ui/navigation/OverlayFrameOffsets.h"
#include "ui/text/TextFormatPool.h"
#include "widgets/resources/ResourceHeaderBar.h"

namespace korvadia {

BaseHeader::BaseHeader() : LayoutGroup(make<AnchorLayout>()), _resourceBar(add<ResourceHeaderBar>()) {
    _resourceBar->anchor().top(0).sides(0);
    if (const int notch = scaled(OverlayFrameOffsets::getAdjustedTopOffset(0))) {
        auto* const lintel = add<Quad>(Stage::current().get_stageWidth(), notch, TextFormatPool::SHADE);
        // The layout must not move the quad, which stands above the header's top edge.
        lintel->set_includeInLayout(false);
        lintel->set_y(-notch);
    }
    reachWindowEdges();
    Stage::current().resized.add(this, &BaseHeader::reachWindowEdges);
}

void BaseHeader::reachWindowEdges() {
    const Stage& stage = Stage::current();
    // A window that begins at x = -40 gives an overhang of 42.
    const Rect window = stage.get_windowArea();
    // A little beyond the window's edges, as the strip may be moved to whole pixels.
    _resourceBar->set_overhang(window.width > stage.get_stageWidth() ? 2 - window.x : 0);
}

BaseHeader::~BaseHeader() = default;

void BaseHeader::set_activeTown(Ref<TownVo> town) {
    _activeTown = std::move(town);
    // There is no comparison with the former town, so setting the same one again also refreshes
    // the strip.
    invalidate(DATA);
}

void BaseHeader::set_instantUpdateResources(bool isInstant) { _resourceBar->set_instantUpdateResources(isInstant); }
void BaseHeader::setResourcesUpdateStatus(bool isUpdating) { _resourceBar->set_doUpdateResources(isUpdating); }
void BaseHeader::updateResourcePosition() { _resourceBar->setHeaderTargetPositions(); }

void BaseHeader::draw() {
    // The strip gets its amounts before the layout is done, so that both happen in one pass.
    if (isInvalid(DATA)) refreshData();
    LayoutGroup::draw();
}

// Gives the strip the town's own record, by which it sees the stocks grow.
void BaseHeader::refreshData() {
    // Without a town or its stocks, the strip keeps what it showed before.
    if (!_activeTown || !_activeTown->resources) return;
    _resourceBar->set_resources({.resources = _activeTown->resources,
                                 .storage = _activeTown->storage,
                                 .resourcePlenty = _activeTown->resourcePlenty,
                                 .resourceRare = _activeTown->resourceRare,
                                 .gold = _gold});
}

}  // namespace korvadia
