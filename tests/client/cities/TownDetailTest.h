/*
 * Gives tests a town's detail window to work on: it enters a practice world, opens the window by a
 * navigation signal or through the ring menu on the map, changes its tabs and reads back the calls
 * that were sent. enterWorld comes first, since it enters the map and subscribes to the signal
 * that isWaiting follows.
 */
#pragma once

#include "../islandmap/MapTest.h"
#include "messages/LoadingUISignal.h"
#include "messages/ViewStates.h"
#include "widgets/holder/BaseScreenHolder.h"

namespace korvadia {

class TownDetailTest : public MapTest {
protected:
    // The ids of towns in the world "war".
    enum { ALLY = 811, PARTNER, ENEMY, STRANGER, PROTECTED, GHOST = 818 };

    void enterWorld(const std::string& world, const std::string& changes = {}) {
        enterMap(world, changes);
        get<LoadingUISignal>().add(this, [this](bool isShown) { isWaiting = isShown; });
    }

    void goToTown(int id, const char* tab) {
        if (find<BaseScreenHolder>()) back();
        const auto way = NavigationVO::getNavVo(ViewStates::CITY_DETAIL, tab);
        way->deeplinkData = make<TargetElementVO>(id);
        game().inTurn([&] { get<NavigationSignal>().dispatch(way); });
    }
    void openTown(int id, const char* tab) {
        goToTown(id, tab);
        rest();
    }
    Element onMap(int id) {
        // The search covers what is on the stage, so the map is zoomed out first to bring distant
        // towns onto it.
        zoomTo(0.3);
        const Element town = map().getElementOnStageByTypeAndId(BaseTileElement::TOWN, id);
        zoomTo(1.5);
        return town;
    }
    void openFromRing(int id, const std::string& button) {
        tapElement(onMap(id));
        tap(button);
        rest();
    }
    void switchTab(const std::string& id) {
        game().inTurn([&] { find<BaseScreenHolder>()->onChangeScreen(id); });
        rest();
    }

    // The parameters of each call of this name since the last time.
    std::vector<JsonValue> sent(const std::string& call) {
        std::vector<JsonValue> all;
        std::istringstream calls(play("calls"));
        // A line counts if the name stands anywhere in it, and it must hold a JSON object, which
        // is cut from the first { to the last }.
        for (std::string line; std::getline(calls, line);)
            if (line.find(call) != line.npos)
                all.push_back(JsonValue::parse(line.substr(line.find('{'), line.rfind('}') - line.find('{') + 1)));
        return all;
    }

    bool isWaiting = false;  // whether the loading indicator takes the touches
};

}  // namespace korvadia
