/*
 * Lists the player's towns grouped by island, as the way to the villages of one town or of
 * several. The mediator requests the data, completes the answer with village counts and the former
 * selection, and gives it to set_islands, which rebuilds the list. A tap then either opens a town
 * or, in the multiple selection, marks it; the foot's button takes the marked towns along
 * together. The marks live in the island data that list and mediator share, so after a change the
 * rows only need to be updated. Without a captain a description takes the place of all this.
 */
#include "core/Timer.h"
#include "messages/ToastNotificationSignal.h"
#include "messages/ViewStates.h"
#include "models/player/KeptChoices.h"
#include "models/premium/CaptainWatch.h"
#include "models/premium/DataAdvisor.h"
#include "models/premium/PremiumFeatureSignalMap.h"
#include "models/premium/PremiumModel.h"
#include "models/town/TownModel.h"
#include "models/villages/FarmAssistantData.h"
#include "models/villages/FarmTownsSignalMap.h"
#include "models/villages/FarmtownRelationsModel.h"
#include "models/villages/UpdatableFarmtownModel.h"
#include "screens/villages/FarmAssistantClaimUI.h"
#include "server/FeatureModel.h"
#include "ui/BaseMediator.h"
#include "ui/WaitingMediator.h"
#include "ui/captions/ImageWithText.h"
#include "ui/captions/TitleWithLine.h"
#include "ui/editbars/EditBar.h"
#include "ui/forms/FormCheck.h"
#include "ui/lists/BaseGroupedList.h"
#include "widgets/holder/ListWithFoot.h"
#include "widgets/promotion/AdvisorDescription.h"
#include "widgets/towns/PlaceRow.h"

namespace korvadia {

// The title of an island: how many of its villages the player has, and how many of these are ready.
class FarmAssistantIslandHeaderItemRenderer : public AbstractItemRenderer<FarmAssistantIslandHeaderDataVo> {
public:
    // The flag is fixed for the life of a row because it decides on icons and wording. Another
    // value needs new rows, which set_isBattlepointVillagesEnabled provides for with a new
    // factory.
    explicit FarmAssistantIslandHeaderItemRenderer(bool isBattlepointVillagesEnabled)
        : AbstractItemRenderer(column({.gap = scaled(10), .across = Align::stretch})),
          _costsBattlepoints(isBattlepointVillagesEnabled) {
        _band = add<GroupTitleBand>();
        auto* const villages = add<LayoutGroup>(row({.gap = scaled(40), .along = Align::center}));
        const auto addCount = [&](const char* ofBattlepoints, const char* classic) {
            auto* const count = villages->add<ImageWithText>();
            count->set_imageTextureId(_costsBattlepoints ? ofBattlepoints : classic);
            count->set_gap(scaled(8));
            return count;
        };
        _conquered = addCount("FV_flag_yellow_small", "farm_village_conquered_icon");
        _remaining = addCount("FV_lock_small", "farm_village_unconquered_icon");
        add<SectionHeading>(_gettext("Cities"));
    }

private:
    void show(const FarmAssistantIslandHeaderDataVo& island) override {
        const int ready = island.lootableFarmtowns, conquered = island.conqueredFarmtowns;
        _band->set_title(_gettext("Island") + " " + std::to_string(island.id));
        // With 5 conquered villages of which 2 can be looted, this reads "2/5 ready".
        _conquered->set_text(_gettext("%1s/%2s ready", ready, conquered));

        // The total isn't part of the loaded data as used here: the mediator writes it into the
        // header before the islands reach the view. With 6 villages and 4 conquered, 2 remain;
        // with none remaining, the count is hidden.
        const int remaining = difference(island.allFarmtowns, conquered);
        // The second pair has equal English texts but still goes through _ngettext, as other
        // languages may need different forms by number.
        _remaining->set_text(_costsBattlepoints ? _ngettext("%s ruin", "%s ruins", remaining)
                                                : _ngettext("%s not conquered", "%s not conquered", remaining));
        setShown(*_remaining, remaining > 0);
    }

    const bool _costsBattlepoints;
    GroupTitleBand* _band;
    ImageWithText *_conquered, *_remaining;
};

// A town of the player. In the multiple selection it has a check box in place of the arrow.
class FarmAssistantIslandChildrenItemRenderer : public PlaceRow<FarmAssistantCityInfoVo> {
    void show(const FarmAssistantCityInfoVo& city) override {
        set_name("town." + city.name);
        _name->set_text(city.name);
        _points->set_number(city.points);
        _store->set_number(city.resourceCap);
        for (std::size_t i = 0; i < std::size(Resource::ALL); ++i) {
            const int amount = city.resources->getResourceAmount(Resource::ALL[i]);
            // A stock is marked as soon as it reaches the storage cap, so 8000 of 8000 is marked.
            // FarmAssistantClaimUI uses the same figures but marks only what goes beyond the cap.
            _stocks->show(i, amount, amount >= city.resourceCap);
        }
        setShown(*_arrow, !city.isMultiSelection);
        setShown(*_check, city.isMultiSelection);
        // The box only mirrors the town's data. It is changed by onTownTapped through the island,
        // never by the box itself.
        _check->set_isSelected(city.selected);
        _body->set_alpha(city.isMultiSelection && !city.selectable ? 0.5 : 1);
        _body->allow(Flaw::faint);
    }

    // These initializers run in the order of declaration, after the base class has made the
    // containers they add to. Moving a field therefore also moves its widget, such as the arrow
    // before the check box.
    Figure* _points = _figures->add<Figure>("filter_points_icon");
    Figure* _store = _figures->add<Figure>("senate_icon_storage");
    ResourceFigures* _stocks = _texts->add<ResourceFigures>();
    AssetLoadedImage* _arrow = _body->add<AssetLoadedImage>("arrow_detailview_right");
    CheckBox* _check = [this] {
        auto* const check = _body->add<CheckBox>();
        // Untouchable, so that a tap on the box counts as a tap on the row and takes the same path
        // through onTownTapped.
        check->set_touchable(false);
        return check;
    }();
};

// The captain's overview, which leads to the villages of one town or of several. Without the captain it says what the
// captain would do.
class FarmAssistantCitiesScreen : public ListWithFoot<EditBar, BaseScreen, BaseGroupedList> {
public:
    static constexpr EventId<> DEMAND_ALL{"FarmAssistantCitiesScreen.demand_all"};

    FarmAssistantCitiesScreen() {
        _list->set_rowClass<FarmAssistantIslandChildrenItemRenderer>();
        // The last town of an island gets its own factory, which leaves out the line below the
        // row.
        _list->set_rowFactory(GroupedList::RowKind::lastItem, Factory<ItemRenderer>([] {
                                  auto last = make<FarmAssistantIslandChildrenItemRenderer>();
                                  last->set_showsLine(false);
                                  return last;
                              }));
        _list->on(FarmAssistantIslandChildrenItemRenderer::TAPPED, this, &FarmAssistantCitiesScreen::onTownTapped);
        _foot->set_useLabels(true);
        _foot->set_otherButtonTitles({_gettext("Collect All")});
        _foot->set_visible(false);
        _foot->on(EditBar::TRIGGERED, this, [this] { raise(DEMAND_ALL); });
    }

    // Has to be called before the first islands are set, since it supplies the header rows and
    // decides whether set_islands adds the check box. The mediator does so in preRegister.
    void set_isBattlepointVillagesEnabled(bool isEnabled) {
        _list->set_rowFactory(GroupedList::RowKind::header, Factory<ItemRenderer>([isEnabled] {
                                  return make<FarmAssistantIslandHeaderItemRenderer>(isEnabled);
                              }));
        _hasMultiSelection = isEnabled;
    }

    void showDescription() {  // also in place of islands
        // Emptied along with the list, so that get_choice and get_islands don't hand out towns
        // that are no longer shown.
        _islands.clear();
        _list->set_dataProvider(make<GroupedCollection>());
        _head->removeChildren(true);
        // The check box was among the head's children that were just removed. The pointer must be
        // reset with it, because get_isMultiSelection, set_islands and showMode rely on it.
        _selectAll = nullptr;
        _foot->set_visible(false);
        _head->add<AdvisorDescription>(
            DataAdvisor::TYPE_CAPTAIN,
            _gettext("The captain gives you access to the farming village overview. There you can demand and loot "
                     "resources from several farming villages with little effort."));
        addPromotionFrame(DataAdvisor::TYPE_CAPTAIN);
    }

    void set_islands(FarmAssistantIslands islands) {
        // The check box is added once, with the first islands. After a restored multiple selection
        // it already exists, and later reloads keep it with its state.
        if (_hasMultiSelection && !_selectAll) addSelectAll();
        _islands = std::move(islands);
        std::vector<Ref<ItemGroup>> groups;
        for (const auto& island : _islands) groups.push_back(make<ItemGroup>(island->header, island->children));
        // The position is read before the data provider is replaced and set again afterwards, so
        // that a reload in the background doesn't move the list away from where the player was
        // reading.
        const double place = _list->get_verticalScrollPosition();
        _list->set_dataProvider(make<GroupedCollection>(groups));
        _list->set_verticalScrollPosition(place);
        // Freshly loaded towns don't know the current mode yet, so it is written into them again.
        // Without the check box there is only the single mode, and the foot stays hidden.
        if (_selectAll) showMode();
    }

    const FarmAssistantIslands& get_islands() const { return _islands; }
    bool get_isMultiSelection() const { return _selectAll && _selectAll->get_isSelected(); }

    // Holds the islands and not just town ids, because the marks of the selected towns are stored
    // in them.
    struct Choice {
        FarmAssistantIslands islands;
        bool isMultiSelection;
    };
    Choice get_choice() const { return {_islands, get_isMultiSelection()}; }
    // Nothing is drawn here. The islands merely stand ready for the mediator, which carries their
    // marks over to the loaded ones through get_islands.
    void set_choice(const Choice& choice) {  // takes effect with the next islands
        _islands = choice.islands;
        // The box is set without its change event, because showMode would otherwise run and show
        // the foot before the list has any rows.
        if (choice.isMultiSelection) addSelectAll(), _selectAll->setSelectedWithoutChangeDispatchTo(true);
    }

    Signal<const Ref<FarmAssistantCityInfoVo>&> switchToVillagesScreenSignal;

private:
    void addSelectAll() {
        auto* const line = _head->add<LayoutGroup>(row({.padding = {scaled(14), scaled(30)}}));
        _selectAll = line->add<FormCheck>(_gettext("Select All"), "");
        _selectAll->set_name("selectAll");
        _selectAll->on(CHANGE, this, &FarmAssistantCitiesScreen::showMode);
    }

    void showMode() {
        // The mode is copied into each town because a row sees only its own town's data and not
        // the check box in the head.
        for (const auto& island : _islands)
            for (const auto& city : island->children) city->isMultiSelection = get_isMultiSelection();
        _list->updateListElements();
        _foot->set_visible(get_isMultiSelection());
        // Showing or hiding the foot changes the room left for the list, so the layout has to be
        // done again.
        invalidate(SIZE);
    }

    // Opens or selects a town. On each island only one town can be selected.
    void onTownTapped(const Ref<FarmAssistantCityInfoVo>& city) {
        if (!city->isMultiSelection) return switchToVillagesScreenSignal.dispatch(city);
        if (!city->selectable) return;
        // The choice goes through the town's island, which holds one selected town at most. With
        // town 11 selected, a tap on 12 calls select(12) in its place, and another tap on 12 calls
        // select(NONE).
        for (const auto& island : _islands)
            if (island->header->id == city->islandId)
                island->select(city->selected ? FarmAssistantIslandData::NONE : city->townId);
        _list->updateListElements();
    }

    FarmAssistantIslands _islands;
    FormCheck* _selectAll = nullptr;
    bool _hasMultiSelection = false;
};

class FarmAssistantCitiesScreenMediator : public WaitingMediator<BaseMediator<FarmAssistantCitiesScreen>> {
    void preRegister() override {
        WaitingMediator::preRegister();
        // Done before onRegister, where loaded or restored islands can first reach the view.
        _view->set_isBattlepointVillagesEnabled(_features->isBattlepointVillagesEnabled);
    }

    void onRegister() override {
        WaitingMediator::onRegister();
        // Returns before any listener is added or any data are requested, so the description stays
        // as it is.
        if (!_captain.hasCaptain()) return _view->showDescription();
        // Covers a captain who is lost while the screen is open. Listening stops first, since a
        // late answer would put the islands back in place of the description.
        _captain.start([this] {
            stopListening();  // nothing is read without the captain
            _view->showDescription();
        });
        _relations->get_updateSignal().add(this, [this] { _news.start(1000); });
        _signals->add(PremiumFeatureSignalMap::FARM_ASSISTANT_DATA_LOADED, this,
                      [this](const FarmAssistantIslands& islands) {
                          for (const auto& island : islands) {
                              // Both steps must come before set_islands: the header row computes
                              // the remaining villages from this total, and set_islands replaces
                              // the former islands from which the marks are taken. On the first
                              // load those are the islands of the restored choice.
                              island->header->allFarmtowns = countFarmtowns(*island);
                              for (const auto& before : _view->get_islands()) island->keepChoice(*before);
                          }
                          _view->set_islands(islands);
                      });
        _view->switchToVillagesScreenSignal.add(this, [this](const Ref<FarmAssistantCityInfoVo>& city) {
            _navigation->to(ViewStates::PREMIUM_FARMASSISTANT_FARMVILLAGES, city);
        });
        _view->on(FarmAssistantCitiesScreen::DEMAND_ALL, this, &FarmAssistantCitiesScreenMediator::demandAll);
        _farmTownSignals->add(FarmTownsSignalMap::ON_MASS_CLAIM_SUCCESS, this,
                              &FarmAssistantCitiesScreenMediator::reload);
        // Restored after the listeners are in place but before the request, so that the first
        // answer already finds the former marks. The choice belongs to no single target, unlike
        // that of the attack screen.
        _choices->restore(*_view, 0, KeptChoices::ALL_TOWNS);
        waitFor([this] { _premium->getFarmAssistantdata(); });
    }
    void onDispose() override { _choices->keep(*_view); }

    // The number of the island's villages: the usual number, unless the map data are known.
    int countFarmtowns(const FarmAssistantIslandData& island) const {
        // Any town will do to find the island's coordinates, so the first is taken. An island
        // without towns, an unknown town or an empty result from the map leads to the usual
        // number, which depends on the kind of villages in this world.
        const auto town = island.children.empty() ? nullptr : _towns->getTownById(island.children.front()->townId);
        if (town)
            if (const auto known = _villages->getFarmtownDataByIslandCoordinates(town->islandX, town->islandY);
                !known.empty())
                return int(known.size());
        return _features->isBattlepointVillagesEnabled
                   ? FarmAssistantIslandData::FARMTOWN_COUNT_ON_ISLAND_BATTLEPOINT_VILLAGES
                   : FarmAssistantIslandData::FARMTOWN_COUNT_ON_ISLAND_REGULAR;
    }

    void demandAll() {
        const auto selection = make<FarmAssistantSelectionVo>(_view->get_islands());
        // With no town marked the player stays on the screen and gets a notice, since the next
        // screen would have nothing to work on.
        if (selection->cities.empty()) return _toast->dispatch(_gettext("No valid farming villages selected."), true);
        _navigation->to(ViewStates::PREMIUM_FARMASSISTANT_MULTILOOT, selection);
    }

    CaptainWatch _captain;
    Timer _news{this, &FarmAssistantCitiesScreenMediator::readQuietly};  // a village is ready after the second it names
    Inject<KeptChoices> _choices;
    Inject<FarmTownsSignalMap> _farmTownSignals;
    Inject<FarmtownRelationsModel> _relations;
    Inject<FeatureModel> _features;
    Inject<NavigationSignal> _navigation;
    Inject<PremiumFeatureSignalMap> _signals;
    Inject<PremiumModel> _premium;
    Inject<ToastNotificationSignal> _toast;
    Inject<TownModel> _towns;
    Inject<UpdatableFarmtownModel> _villages;
};

void wireFarmAssistantCitiesScreen(Wiring& wiring) {
    wiring.holderScreen<FarmAssistantCitiesScreen, FarmAssistantCitiesScreenMediator>(
        ViewStates::FARMTOWN, FarmAssistantIslandData::CITIES_SCREEN);
}

}  // namespace korvadia
