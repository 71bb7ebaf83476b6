/*
 * Turns a step's target into what the guide shows in the current frame. pointAt finds the view by
 * its name, scrolls it into sight and measures it. MapStep first holds the map on its place and
 * then shifts the measured rectangle onto that place. Its _centre records that the map is held, so
 * it has to change together with the scroll lock. An empty result only means that there is nothing
 * to point at for now.
 */
#include "shell/guidance/TutorialGuidanceStep.h"

#include "controls/ScrollContainer.h"
#include "models/quests/QuestSignals.h"
#include "models/quests/TutorialQuest.h"
#include "models/town/TownModel.h"
#include "models/units/UnitsModel.h"
#include "screens/map/UIMapView.h"
#include "stage/Stage.h"
#include "ui/scroll/ZoomableScrollContainer.h"

namespace korvadia {

GuideProperties TutorialGuidanceStep::say(std::optional<std::string> text) const {
    GuideProperties guide;
    guide.hintLabel = std::move(text);
    guide.npcTextureName = activeQuest->staticData->get_hintAvatarTextureId();
    return guide;
}

std::optional<GuideProperties> TutorialGuidanceStep::pointAt(std::string_view name) const {
    auto* const view = find(name);
    const auto* const control = dynamic_cast<Control*>(view);
    if (!view || !view->isVisibleOnStage() || (control && !control->get_isEnabled())) return {};
    // Has to come before the bounds are taken, as scrolling moves the view.
    scrollIntoView(*view);
    const auto* const guidable = dynamic_cast<IGuidable*>(view);
    GuideProperties guide = say(hint);
    guide.target = guidable ? guidable->get_highlightRectangle() : view->boundsIn(nullptr);
    guide.arrowDir = guidable ? guidable->get_arrowDirection() : _arrowDirection;
    if (!guide.target || guide.target->isEmpty()) return {};
    if (const auto* const subject = find(get_subject())) guide.subject = subject->boundsIn(nullptr);
    return guide;
}

void TutorialGuidanceStep::scrollIntoView(DisplayObject& view) const {
    for (auto* outer = view.get_parent(); outer; outer = outer->get_parent()) {
        auto* const scroller = dynamic_cast<ScrollContainer*>(outer);
        // A scroller in motion is left alone, or each frame would start its scroll again.
        if (!scroller || scroller->isScrolling()) continue;
        const Rect place = view.boundsIn(scroller);
        // Only the vertical place counts: in a scroller 400 high, a view at y 380 that is 40 high
        // ends at 420 and is scrolled to.
        if (place.y >= 0 && place.bottom() <= scroller->get_height()) continue;
        scroller->scrollToChild(view);
        if (scroller->isScrolling()) _questSignals->dispatch(QuestSignalMap::LOCK_SCREEN_FOR_QUEST_ANIMATION);
    }
}

bool MapStep::hasNeededUnit() const {
    if (_neededUnit.empty()) return true;
    // Without counts for the town the unit is taken as missing, which leaves the player free.
    const UnitCounts units = _units->getUnitsOfTownInTown(_towns->get_activeTownId()).value_or(UnitCounts());
    const auto needed = units.find(_neededUnit);
    return needed != units.end() && needed->second > 0;
}

std::optional<GuideProperties> MapStep::findTarget() {
    auto* const map = find<UIMapView>(GuideViewNames::MAP);
    auto* const scroller = map ? map->get_scrollContainer() : nullptr;
    const auto place = get_isPlayerFree() ? std::nullopt : get_place();
    if (!scroller || !place) {
        cleanup();
        return {};
    }
    // Only a new place moves the map. After cleanup has emptied _centre, the same place counts as
    // new and the map is centred again.
    if (std::exchange(_centre, place) != place) {
        map->disableScrolling();
        const double zoom = UIMapView::ZoomLevels::forWidth(Stage::current().get_stageWidth()).start;
        if (scroller->get_currentZoom() < zoom)
            scroller->setFixedZoomAroundPoint(zoom, scroller->localBounds().center());
        map->moveCenterTo(place->x, place->y);
    }
    if (scroller->isScrolling()) return {};
    auto guide = TutorialGuidanceStep::findTarget();
    if (!guide) return {};
    // The mouse wheel may have moved the target away from the middle.
    const Point at = map->get_viewport()->toStage(*place), way = at - guide->target->center();
    // With the place at (430, 280) and the rectangle's centre at (400, 300), way is (30, -20).
    guide->target->x += way.x, guide->target->y += way.y;
    // The place has left the window. Without _centre, the next call centres the map again.
    if (!Stage::current().get_windowArea().contains(at)) cleanup();
    return guide;
}

void MapStep::cleanup() {
    // Scrolling is given back only if this step has taken it.
    if (auto* const map = find<UIMapView>(GuideViewNames::MAP); map && _centre) map->enableScrolling();
    _centre.reset();
}

}  // namespace korvadia
