/*
 * Lists the player's towns and leads from there to a town or to its place on the map. The mediator
 * picks the row class before the list is filled, then reacts to changes in towns, quests and
 * activities by handing the view a sorted and possibly filtered list. Quest and activity changes
 * pass through showWithQuests, which renews the quest marks first. Once a second the mediator
 * compares the activity counts it can work out locally and asks the server again if they differ.
 */
#include "models/activities/CommandsMenuBubbleModel.h"
#include "models/buildings/BuildingOrderModel.h"
#include "models/map/MapNavigationTarget.h"
#include "models/premium/PremiumFeaturesModel.h"
#include "models/quests/IslandQuestsModel.h"
#include "models/town/TownModel.h"
#include "models/units/UnitOrderModel.h"
#include "models/units/UnitsModel.h"
#include "server/time/HeartbeatModel.h"
#include "widgets/holder/BaseScreenHolder.h"
#include "widgets/holder/ListScreen.h"
#include "widgets/holder/TargetMediator.h"
#include "widgets/towns/PlaceRow.h"
#include "widgets/towns/SortButtons.h"

namespace korvadia {

class CityListItemRenderer : public PlaceRow<TownVo> {
public:
    // Carries the row's town, and bubbles so that the mediator can listen on the screen instead of
    // on single rows.
    static constexpr EventId<Ref<TownVo>> GOTO_CITY_TRIGGERED{"gotoCityTriggered"};  // bubbles

    CityListItemRenderer() {
        set_background(_mark);
        _quest->set_name("islandQuest");
        _quest->resize(scaled(56), scaled(56));
        _goto->set_skin(make<AssetLoadedImage>("jump_to_city_button"));
        _goto->set_name("goto");
        _goto->set_minTouchSize(scaled(96), scaled(96));
        // The item is read when the button is pressed, not when the row is built, so a row that
        // has been given another town sends the right one.
        _goto->on(TRIGGERED, this, [this] { bubble(GOTO_CITY_TRIGGERED, get_item()); });
    }

protected:
    // Needs town.resources to be set, as the population is read from it without a test.
    void show(const TownVo& town) override {
        _name->set_text(town.name);
        _points->set_number(town.points);
        _population->set_number(town.resources->population);
        _quest->set_visible(town.isIslandQuestAvailable);
    }

private:
    // A row that is only selected isn't lit: the texts couldn't be read then.
    bool isLit() const override { return isPressed(); }
    // A selected row gets a faint background of 0.2, which keeps its texts readable; other rows
    // get a fully transparent one.
    void updateSelection() override { _mark->set_alpha(_selected ? 0.2 : 0); }

    const Ref<AssetLoadedScale3Image> _mark = make<AssetLoadedScale3Image>("list_gradient");
    Figure* _points = _figures->add<Figure>("filter_points_icon");
    Figure* _population = _figures->add<Figure>("filter_pop_icon");
    AssetLoadedImage* _quest = _body->add<AssetLoadedImage>("quest_icon");
    Button* _goto = _body->add<Button>("invisibleButton");
};

// A town in the list with the curator's help: its orders and movements. The icon of an idle building is pale.
class PremiumCityListItemRenderer : public CityListItemRenderer {
    // The base fills name, figures and quest icon first. Orders are then shown as lit or pale
    // icons, movements as numbers.
    void show(const TownVo& town) override {
        CityListItemRenderer::show(town);
        light(*_building, town.buildingsInProgress);
        light(*_barracks, town.infantryInProgress);
        light(*_harbour, town.navyInProgress);
        _incoming->set_number(town.incomingAttacks);
        _outgoing->set_number(town.outgoingAttacks);
    }
    static void light(DisplayObject& marker, bool isBusy) { marker.set_alpha(isBusy ? 1 : 0.25); }
    DisplayObject* addMarker(const char* icon) {
        auto* const marker = _activities->add<AssetLoadedImage>(icon);
        marker->set_name(icon);
        marker->resize(scaled(44), scaled(44));
        return marker;
    }

    // Must stay declared above the markers and figures: members are initialised in this order, and
    // addMarker already uses _activities. The order below is also the order in which the icons are
    // added to the line.
    LayoutGroup* _activities = addLine();
    DisplayObject* _building = addMarker("senate_icon_main");
    DisplayObject* _barracks = addMarker("senate_icon_barracks");
    DisplayObject* _harbour = addMarker("senate_icon_docks");
    Figure* _incoming = _activities->add<Figure>("arrow_incoming");
    Figure* _outgoing = _activities->add<Figure>("arrow_outgoing");
};

class TownListScreen : public ListScreen<BaseSingleScreen> {
public:
    static constexpr const char* SCREEN_ID = "TownListScreen";

    TownListScreen() { _list->set_emptyText(_gettext("You have no city on this island.")); }

    // Chooses the row class for the whole list. The mediator calls this in preRegister, before it
    // hands over any towns.
    void set_isCuratorActive(bool isActive) {
        isActive ? _list->set_rowClass<PremiumCityListItemRenderer>() : _list->set_rowClass<CityListItemRenderer>();
    }
    void setSelectedIcon(TownModel::SortType type) { _sortButtons->setSelectedIcon(type); }

    // If the towns and their order are the same, the list keeps its scroll position.
    void set_towns(const TownModel::Towns& towns) {
        // The exchange returns the former list, which is compared with the new one. Before the
        // first call _towns has no value and so equals no list, not even an empty one: the first
        // call goes through show.
        if (std::exchange(_towns, towns) == towns)
            _list->updateListElements();
        else
            _list->show(towns);
    }
    void set_activeTown(const Ref<TownVo>& town) { _list->set_selectedItem(town.get()); }

private:
    std::optional<TownModel::Towns> _towns;
    SortButtons* _sortButtons = _head->add(make<SortButtons>(
        std::initializer_list{TownModel::SORT_BY_NAME, TownModel::SORT_BY_POINTS, TownModel::SORT_BY_POPULATION}));
};

// If the navigation's data are an island's id, the list shows only the towns on that island.
class TownListScreenMediator : public TargetMediator<TownListScreen> {
    void preRegister() override {
        TargetMediator::preRegister();
        _view->set_isCuratorActive(_premium->isAdvisorCurrentlyActive("curator"));
    }
    void onRegister() override {
        _view->on(CityListItemRenderer::TAPPED, this, [this](Ref<TownVo> town) { _changeActiveTown->dispatch(town); });
        _view->on(CityListItemRenderer::GOTO_CITY_TRIGGERED, this,
                  [this](Ref<TownVo> town) { _navigation->dispatch(MapNavigationTarget::chain(town->coords)); });
        _view->on(SortButtons::SORT_LIST_TRIGGERED, this, [this](TownModel::SortType type) {
            // The model keeps the order, so it sorts first and showTowns then fetches the result.
            // A changed order makes set_towns show the list anew.
            _towns->updateTownListSorted(type);
            showTowns();
        });
        // New quests and won or lost towns change which towns stand on an island with a quest, so
        // these signals renew the marks before showing. A plain update of the towns goes straight
        // to showTowns.
        _quests->get_updateSignal().add(this, &TownListScreenMediator::showWithQuests);
        _towns->get_updateSignal().add(this, &TownListScreenMediator::showTowns);
        _towns->addTownSignal.add(this, &TownListScreenMediator::showWithQuests);
        _towns->removeTownSignal.add(this, &TownListScreenMediator::showWithQuests);
        _activities->add(this, &TownListScreenMediator::showWithQuests);

        _heartbeat->beatPerSecond->add(this, [this] {
            // Without an answer from the server the test stops at hasAnswer and _counts stays as
            // it is, so a change in the meantime is still noticed later. The exchange returns the
            // old counts, while the right side refers to the field that already holds the new
            // ones.
            if (hasAnswer() && std::exchange(_counts, countActivities()) != _counts) readQuietly();
        });

        _towns->sortAnew();  // only now, so that no row moves under the player's finger
        // Gives the heartbeat a starting point. Compared with an empty list, the first beat would
        // always see a change and ask the server needlessly.
        _counts = countActivities();
        _view->setSelectedIcon(_towns->get_townListSortType());
        // Comes last, so that whatever the base sets off finds the listeners connected and the
        // sort order ready.
        TargetMediator::onRegister();
    }
    void request() override { _towns->loadTownActivitiesData(); }
    void onActiveTownChanged() override { markActiveTown(); }

    void showWithQuests() {
        // A set, so several viable quests on one island count once.
        std::set<int> islands;
        for (const auto& quest : _quests->get_islandQuestsAsVector())
            if (quest->get_isViable()) islands.insert(quest->get_islandId());
        _towns->updateViableIslandQuests(islands);
        showTowns();
    }
    void showTowns() {
        // A list of its own, so the filter below can remove towns without shortening the model's
        // list.
        TownModel::Towns towns = _towns->get_sortedTownList();
        const Value island = _view->get_deeplinkData();
        // Missing data become 0, and 0 means no filter. With 12, only towns whose islandId is 12
        // remain; if there are none, the list shows its empty text.
        if (const int id = island.isNone() ? 0 : island.as<int>(); id > 0)
            std::erase_if(towns, [id](const auto& town) { return town->islandId != id; });
        _view->set_towns(towns);
        // Marked again after each refresh, as the list may have been filled anew.
        markActiveTown();
    }
    // What the news tell of the towns' activities. The server has to be asked for the rest, once these have changed.
    std::vector<int> countActivities() const {
        // One number for the incoming attacks, then four for each town: building orders, ground
        // orders, naval orders and movements away. Three towns give 13 numbers. The vectors are
        // only compared as a whole, so a won or lost town counts as a change through the length
        // alone.
        std::vector<int> counts{_commands->get_incomingAttacks()};
        for (const auto& town : _towns->get_townList()) {
            counts.push_back(_construction->getNumberOfRunningOrdersForTown(town->id));
            for (const char* kind : {"ground", "naval"})
                counts.push_back(int(_recruitment->getUnitOrdersForTown(town->id, kind).size()));
            counts.push_back(int(_units->getUnitsAwayFromTownTravelling(town->id).size()));
        }
        return counts;
    }
    void markActiveTown() { _view->set_activeTown(_towns->getTownById(_towns->get_activeTownId())); }

    std::vector<int> _counts;
    Inject<BuildingOrderModel> _construction;
    Inject<ChangeActiveTownSignal> _changeActiveTown;
    Inject<CommandsMenuBubbleModel> _commands;
    Inject<HeartbeatModel> _heartbeat;
    Inject<IslandQuestsModel> _quests;
    Inject<NavigationSignal> _navigation;
    Inject<PremiumFeaturesModel> _premium;
    Inject<TownActivitiesSignal> _activities;
    Inject<TownModel> _towns;
    Inject<UnitOrderModel> _recruitment;
    Inject<UnitsModel> _units;
};

class CityListScreenHolder : public BaseScreenHolder {
    void preinitialize() override {
        _headerTitle = _gettext("Cities");
        // The holder has a single page, so there is nothing to switch between and no tab button is
        // needed.
        addScreenWithoutTabbarButton(TownListScreen::SCREEN_ID);
    }
};

void wireTownListScreen(Wiring& wiring) {
    wiring.holder<CityListScreenHolder>(ViewStates::CITYLIST);
    // The state and the id must match those of the holder: the holder adds its page by this same
    // SCREEN_ID.
    wiring.holderScreen<TownListScreen, TownListScreenMediator>(ViewStates::CITYLIST, TownListScreen::SCREEN_ID);
}

}  // namespace korvadia
