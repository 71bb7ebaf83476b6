/*
 * Gives the tests of the town view their eyes and hands. Some helpers see only what the player can
 * see, others walk the whole tree of views, also out of view. Buildings are found by id, their
 * design coordinates are turned into stage points, and the scroll container is moved before a tap
 * lands. A listener added on entering the town collects each navigation until takeWays() hands the
 * list over.
 */
#pragma once

#include <gmock/gmock.h>

#include "models/buildings/SelectedBuildingNavigationTarget.h"
#include "models/town/TownModel.h"
#include "practice/Town.h"
#include "screens/town/BuildingOverlayMenu.h"
#include "screens/town/TownOverview.h"
#include "screens/town/TownOverviewItemProgressBar.h"
#include "server/sync/NotificationPollingService.h"
#include "stage/Stage.h"
#include "stage/Text.h"
#include "support/GameTest.h"
#include "ui/scroll/ZoomableScrollContainer.h"

namespace korvadia {

class TownView : public GameTest {
protected:
    using Words = std::vector<std::string>;

    // The listener is added after the town is open, so that this first navigation is not recorded
    // as a way. The tests rely on it and enter through here.
    void enterTown(const std::string& world, const std::string& changes = {}) {
        enter(world, changes);
        open("TownOverview");
        rest();
        get<NavigationSignal>().add(this, [this](Ref<INavigationObject> way) { ways.push_back(nameOf(way)); });
    }
    // The place counts from 0 in the player's list, and at() throws if there is no such town.
    void changeTown(int place) {
        game().inTurn([&] { get<ChangeActiveTownSignal>().dispatch(get<TownModel>().get_townList().at(place)); });
        rest();
    }
    void changeRecordOfTown(const std::function<void(practice::Record&)>& work) {
        const int id = get<TownModel>().get_activeTownId();
        inWorld([&](practice::World& world) {
            work(*world.find("towns", id));
            practice::tellTown(world, *world.find("towns", id));
        });
        get<DoDummyFetchSignal>().dispatch();
        rest();
    }

    template <class View>
    std::vector<View*> all(const DisplayObject* within = nullptr) {
        std::vector<View*> found;
        // Takes one look at the stage, so the result holds only what is in sight at this moment.
        // Without a view to search in, the whole stage counts.
        const Sight sight = script().player.look();
        for (const auto& thing : sight.get_things())
            if (thing.as<View>() && (!within || isIn(thing.view, within))) found.push_back(thing.as<View>());
        return found;
    }
    Words textsOf(const DisplayObject* view) {
        Words words;
        // No view gives no words. This is why menu() is empty when no building is selected.
        if (view)
            for (const auto* text : all<Text>(view))
                if (!text->get_plainText().empty()) words.push_back(text->get_plainText());
        return words;
    }
    Words menu() { return textsOf(find<BuildingOverlayMenu>()); }

    // All views of this type in the town, also those out of view.
    template <class View>
    std::vector<View*> inTown(DisplayObject* view = nullptr) {
        std::vector<View*> found;
        if (!view) view = find<TownOverview>();
        // A hidden view ends the search for its whole branch. Otherwise the view itself comes
        // first and its children follow, depth first.
        if (!view->get_visible()) return found;
        if (auto* const wanted = dynamic_cast<View*>(view)) found.push_back(wanted);
        for (auto* child : childrenOf(*view)) std::ranges::copy(inTown<View>(child), back_inserter(found));
        return found;
    }
    TownOverviewBuildingUi* sprite(std::string_view id) {
        for (auto* building : inTown<TownOverviewBuildingUi>())
            if (building->get_buildingType() == id) return building;
        return nullptr;
    }
    template <class Picture = AssetLoadedImage>
    Words picturesOf(DisplayObject* view) {
        Words names;
        for (const auto* picture : inTown<Picture>(view)) names.push_back(picture->get_textureName());
        return names;
    }
    Words barOf(std::string_view id) {
        // The bar has to be in sight, as textsOf() finds nothing outside the view. Orders of units
        // and research fail the cast and are passed over.
        bringIntoView(sprite(id)->get_buildingData().buildingInfoPosition);
        for (auto* bar : inTown<TownOverviewItemProgressBar>())
            if (const auto order = as<BuildingOrderQueueItem>(bar->get_order()); order && order->get_buildingId() == id)
                return textsOf(bar);
        return {};
    }

    // Takes the first button in the town and throws if there is none, so a building with an order
    // must be selected before.
    KorvaButton* buyButton() { return inTown<KorvaButton>().at(0); }

    ZoomableScrollContainer& zoom() { return *find<ZoomableScrollContainer>(); }
    Point bringIntoView(Point design) {
        const DisplayObject& town = *sprite("main")->get_parent();
        // Design coordinates are multiplied by the scale of the device: at a scale of 2, the point
        // 100, 50 becomes 200, 100 in the town.
        const Point point = design * KorvaDeviceCapabilities::totalScale;
        const Point content = zoom().contentAt(zoom().toLocal(town.toStage(point)));
        zoom().moveTargetPointToPosition(content.x, content.y, ZoomableScrollContainer::POSITION_CENTER, false);
        pass(0.02);
        // Worked out after the scrolling, so it is right even where the edge of the town keeps the
        // point from reaching the center.
        return town.toStage(point);
    }
    // The middle of the painted part of the pictures, without their transparent margins.
    Point middleOf(std::string_view id) {
        std::optional<Rect> painted;
        for (auto* picture : inTown<AssetLoadedImage>(sprite(id))) {
            // The highlight is there only while the building is selected and would shift the
            // middle.
            if (picture->get_textureName() == "building_highlight") continue;
            const Rect box = picture->boundsIn(sprite(id)->get_parent()), part = picture->get_texture()->get_cover();
            // The cover is given in fractions of the picture. A box at x 100 with a width of 200
            // and a painted part from 0.25 with a width of 0.5 gives x 150 and a width of 100.
            const Rect own{box.x + part.x * box.width, box.y + part.y * box.height, part.width * box.width,
                           part.height * box.height};
            painted = painted ? painted->united(own) : own;
        }
        // Divided by the scale again, so the result can go straight into bringIntoView(). The
        // building needs at least one picture.
        return painted->center() * (1 / KorvaDeviceCapabilities::totalScale);
    }
    void tapAt(Point design) {
        tap(bringIntoView(design));
        // Keeps the next tap from forming a double tap with this one.
        pass(0.4);
    }
    void select(std::string_view id) { tapAt(middleOf(id)); }
    // Relies on a point of the town where no building takes the tap.
    void deselect() { tapAt({900, 900}); }
    void doubleTap(Point onStage) {
        script().player.touch({onStage}, 0.03);
        pass(0.15);
        script().player.touch({onStage}, 0.03);
        rest();
    }

    // Handles the two kinds of way that the town uses. Without a dot, rfind() gives npos and
    // adding 1 wraps to 0, so the whole id is kept. A chain gets its building after a space, as in
    // "BuildingInfoScreen main".
    static std::string nameOf(const Ref<INavigationObject>& way) {
        if (const auto holder = as<NavigationVO>(way))
            return holder->viewstateId.substr(holder->viewstateId.rfind('.') + 1) + holder->get_topmostViewstackItem();
        const auto chain = as<NavigationChain>(way);
        const std::string building = chain->targetAs<SelectedBuildingNavigationTarget>()->selectedBuildingId;
        return chain->get_finalTarget()->targetId + (building.empty() ? "" : " " + building);
    }
    // Where the taps have led the player. Afterwards the town is open again.
    Words takeWays() {
        rest();
        const Words taken = ways;
        open("TownOverview");
        rest();
        // Cleared only after the town is open again, since opening it is a navigation as well and
        // would otherwise be reported with the next ways.
        ways.clear();
        return taken;
    }
    int framesIn(double seconds) {
        const int before = stage().get_drawnFrames();
        pass(seconds);
        return stage().get_drawnFrames() - before;
    }

    Words ways;
};

}  // namespace korvadia
