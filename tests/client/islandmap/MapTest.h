/*
 * Puts a player on the island map of a practice world and gives tests the means to move, zoom, tap
 * and read what is drawn. A test calls enterMap first, because the other map helpers dereference
 * the view and its scroller without a check. Map positions become stage positions through the
 * viewport, so a stage point holds just until the map moves or zooms. Navigation that a tap causes
 * lands in the field asked, where the test reads its target.
 */
#pragma once

#include <set>

#include "messages/NavigationObject.h"
#include "models/map/DynamicMapDataModel.h"
#include "models/map/TargetElementVO.h"
#include "models/town/TownModel.h"
#include "models/units/UnitsModel.h"
#include "practice/Town.h"
#include "practice/World.h"
#include "screens/map/RingMenu.h"
#include "screens/map/UIMapView.h"
#include "server/sync/RemoteNotificationModel.h"
#include "support/GameTest.h"
#include "ui/scroll/ZoomableScrollContainer.h"

namespace korvadia {

class MapTest : public GameTest {
protected:
    using Element = Ref<BaseTileElement>;

    // The listener is added after the map has come to rest, so asked stays null until the test
    // itself causes a navigation.
    void enterMap(const std::string& world = "empire", const std::string& changes = {}) {
        enter(world, changes);
        open("UIMapView");
        rest();
        get<NavigationSignal>().add(this, [this](Ref<INavigationObject> way) { asked = way; });
    }

    UIMapView& map() { return *find<UIMapView>(); }
    ZoomableScrollContainer& scroller() { return *map().get_scrollContainer(); }
    Point middle() { return scroller().contentAt(scroller().localBounds().center()); }
    Point home() { return {get<TownModel>().get_activeTown()->coords.x, get<TownModel>().get_activeTown()->coords.y}; }
    void zoomTo(double zoom) {
        scroller().setFixedZoomAroundPoint(zoom, scroller().localBounds().center());
        rest();
    }
    void goTo(Point place) {
        map().moveCenterTo(place.x, place.y);
        rest();
    }

    // The cast is unchecked, so the name must belong to an image layer that is a direct child of
    // the viewport.
    ImageLayer& layer(std::string_view name) {
        return *static_cast<ImageLayer*>(map().get_viewport()->childNamed(name));
    }
    std::vector<Element> elements() {
        std::vector<Element> all;
        for (int i = 0; i < map().get_viewport()->numChildren(); ++i)
            if (auto* images = dynamic_cast<ImageLayer*>(map().get_viewport()->childAt(i)))
                for (const MapImage& image : images->get_images()) all.push_back(image.data);
        return all;
    }
    // The first element whose picture has a name that begins so.
    Element withPicture(std::string_view name, int id = 0) {
        // An id of 0 matches every element, and null means that nothing fits. A short prefix
        // covers several pictures: "town_fire" finds town_fire_high as well as town_fire_low.
        for (const Element& element : elements())
            if (element->textureName.starts_with(name) && (id == 0 || element->id == id)) return element;
        return nullptr;
    }
    Point onStage(const Element& element) {
        return map().get_viewport()->toStage({element->xAbsolute + 20, element->yAbsolute + 20});
    }
    // The stage point is worked out after goTo, because the move changes it. A null element fails
    // the test but leaves just this helper, so the caller runs on.
    void tapElement(const Element& element) {
        ASSERT_TRUE(element);
        goTo({element->xAbsolute, element->yAbsolute});
        tap(onStage(element));
        rest();
    }

    int atHome(std::string_view unit) {
        const auto units = get<UnitsModel>().getUnitsOfTownInTown(get<TownModel>().get_activeTownId());
        const auto found = units->find(unit);
        return found == units->end() ? 0 : found->second;
    }

    void recruit(const char* unit, int amount) {
        inWorld([=, town = get<TownModel>().get_activeTownId()](practice::World& world) {
            practice::Record& units = practice::garrison(world, *world.find("towns", town));
            for (int trained = 0; trained < amount; ++trained) {  // one after the other, as a barracks does
                units[unit] = practice::whole(units, unit) + 1;
                practice::tellUnits(world, units);
            }
        });
        // The change was made on the world's side, so the client has to fetch its notifications
        // before it can know the new units.
        game().inTurn([&] { get<RemoteNotificationModel>().fetchInBackground({}); });
        pass(2);  // a tile that is new takes no taps
    }

    // Without an open ring menu the list is empty, which looks the same as a ring without buttons.
    std::vector<std::string> actions() {
        std::vector<std::string> names;
        if (RingMenu* const menu = find<RingMenu>()) {
            const auto& buttons = *static_cast<Container*>(menu->childNamed("GuideViewNames.RING_MENU_ITEM_CONTAINER"));
            for (int i = 0; i < buttons.numChildren(); ++i)
                names.emplace_back(static_cast<RingMenuButton*>(buttons.childAt(i))->buttonVo.deeplinkScreenId);
        }
        return names;
    }

    // The requests since the last time, each as "25/24 24/23".
    std::vector<std::string> chunkRequests() {
        std::vector<std::string> requests;
        std::istringstream calls(play("calls"));
        for (std::string line; std::getline(calls, line);) {
            if (line.find("getDynamicDataForChunks") == line.npos) continue;
            // The parameters are cut out from the first brace to the last. Members that are no
            // objects are passed over, so {"a": {"x": 25, "y": 24}, "b": 1} gives "25/24".
            const JsonValue params =
                JsonValue::parse(line.substr(line.find('{'), line.rfind('}') - line.find('{') + 1));
            std::string& chunks = requests.emplace_back();
            for (const auto& [key, chunk] : params.view().members())
                if (chunk.isObject())
                    chunks += (chunks.empty() ? "" : " ") + chunk["x"].text() + "/" + chunk["y"].text();
        }
        return requests;
    }

    Ref<INavigationObject> asked;  // the last navigation that was asked for
};

}  // namespace korvadia
