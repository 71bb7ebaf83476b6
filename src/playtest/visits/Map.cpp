/*
 * Registers visits that show the map at a fixed zoom, or with the ring menu of one element open.
 * Each goes through `openMap`, which navigates to the map and waits until it can be used, and
 * `zoomMap`, which builds on that. The ring menus also need their element on the stage, so they
 * move and zoom the map before they look it up.
 */
#include "messages/ViewStates.h"
#include "models/olympus/OlympusTemples.h"
#include "models/town/TownModel.h"
#include "playtest/Player.h"
#include "playtest/PracticeGame.h"
#include "playtest/Visit.h"
#include "screens/map/UIMapView.h"
#include "ui/scroll/ZoomableScrollContainer.h"

namespace korvadia {

namespace {

UIMapView& openMap(PracticeGame& game) {
    Player player(game);
    game.get<NavigationSignal>().to(ViewStates::MAP);
    // The view alone isn't enough, as it must also have its viewport. Both are looked up afresh at
    // each check, since the view may not exist at the first one.
    const auto stands = [&] {
        return player.look().find<UIMapView>() && player.look().find<UIMapView>()->get_viewport();
    };
    if (!player.await(stands)) throw Miss("the map does not open");
    player.rest();
    return *player.look().find<UIMapView>();
}

// Zooms around the middle of the visible bounds. It opens the map first, so it can be called from
// any screen.
void zoomMap(PracticeGame& game, double zoom) {
    ZoomableScrollContainer& map = *openMap(game).get_scrollContainer();
    map.setFixedZoomAroundPoint(zoom, map.localBounds().center());
}

}  // namespace

void visitMap(Visits& visits) {
    visits.push_back({.name = "UIMapView.islands", .go = [](PracticeGame& game) { zoomMap(game, 0.71); }});
    visits.push_back({.name = "UIMapView.overview", .go = [](PracticeGame& game) { zoomMap(game, 0.3); }});

    // The ids of an island's villages begin at ten times the island's id, those of settlers' towns at 2002.
    const auto ring = [&](std::string name, std::string world, std::string_view type, int id) {
        const auto go = [=](PracticeGame& game) {
            // This reference is used to the end of the function although each `zoomMap` below
            // navigates to the map again, so that must leave the view alive.
            UIMapView& map = openMap(game);
            const auto temple = game.get<OlympusTemples>().getTempleById(id);
            // An id that belongs to no temple centres the map on the active town instead.
            const Coordinates near = temple ? temple->coords : game.get<TownModel>().get_activeTown()->coords;
            map.moveCenterTo(near.x, near.y);
            // The element is looked up only after the move, the zoom to 0.3 and a rest, because
            // the lookup finds just what is on the stage.
            zoomMap(game, 0.3);
            Player(game).rest();
            const auto element = map.getElementOnStageByTypeAndId(type, id);
            if (!element) throw Miss("the map shows no such " + std::string(type));
            // Leaves the overview zoom for the start level that fits the map's width before the
            // tap on the element is imitated.
            zoomMap(game, UIMapView::ZoomLevels::forWidth(map.get_width()).start);
            map.onMapElementTriggeredSignal.dispatch(*element);
        };
        visits.push_back({.name = "RingMenu." + name, .world = world, .go = go, .back = "tap 5,400"});
    };
    ring("town", "", BaseTileElement::TOWN, 2002);
    ring("village", "classic", BaseTileElement::FARMTOWN, 10);
    ring("temple", "empire", BaseTileElement::TEMPLE, 901);
}

}  // namespace korvadia
