/*
 * Builds the academy's window and its list of researches. The holder's mediator watches buildings,
 * orders and stocks and asks the model for new AcademyData when they may have changed what can be
 * researched. The answer comes back as DATA_UPDATED, upon which the list's mediator gives the view
 * first the building levels and then the data. The view groups the researches into rows, finds the
 * one that belongs to the first order and moves its progress bar with the heartbeat. A tap on a
 * row opens the detail screen with that research, the order count and the data.
 */
#include "core/Timer.h"
#include "messages/CrmSignals.h"
#include "messages/ViewStates.h"
#include "models/buildings/DataBuildings.h"
#include "models/town/ShortfallWatch.h"
#include "screens/academy/ActiveAcademy.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/bars/ProgressBarWithText.h"
#include "ui/lists/BaseGroupedList.h"
#include "widgets/buildings/OfferRow.h"
#include "widgets/holder/BaseScreenHolder.h"
#include "widgets/holder/ListWithFoot.h"
#include "widgets/holder/ReadingMediator.h"

namespace korvadia {

class AcademyHolder : public BaseScreenHolder {
    void preinitialize() override {
        _headerTitle = _gettext("Academy");
        addTabbarScreen(AcademyScreenIds::LIST, _gettext("Researches"));
        addTabbarScreen(AcademyScreenIds::QUEUE, _gettext("Research queue"));
        // The detail screen is registered apart from the tabs and is tied to the list by its id.
        addDetailScreen(AcademyScreenIds::DETAIL, AcademyScreenIds::LIST);
    }
};

// Reads the researches again when a building or an order has changed, or when the stocks have grown enough for another
// research.
class AcademyHolderMediator : public Mediator {
    void onRegister() override {
        _academy.model->academySignalMap->add(AcademyAPISignalMap::DATA_UPDATED, this,
                                              [this](Ref<AcademyData> data) { _data = std::move(data); });
        // The old town's researches must not be measured against the new town's stocks. Without
        // data, findCoveredShortfalls returns an empty set until the next answer arrives.
        _academy.townChanged->add(this, [this] { _data = nullptr; });
        _academy.buildings->get_updateSignal().add(this, [this](int townId) {
            if (townId == _academy.towns->get_activeTownId()) _soon.start(0);
        });
        _academy.researchOrders->get_updateSignal().add(this, [this] { _soon.start(0); });
        // The whole set is worked out anew at each heartbeat, since stocks can grow without any
        // signal handled here.
        _heartbeat->add(this, [this] { _shortfalls.set_covered(findCoveredShortfalls()); });
    }

    // Finds the researches that the last answer called not researchable, but whose level, research
    // points and resources are met by now. One that needs level 4 and 8 points enters the set at
    // level 4 with 8 points, once the town's resources cover its price. With no town, no data or a
    // full queue the set is empty, because more stock would not help then.
    std::set<std::string> findCoveredShortfalls() const {
        const auto town = _academy.towns->getTownById(_academy.towns->get_activeTownId());
        if (!town || !_data || _data->isResearchQueueFull(static_cast<int>(_academy.orders().size()))) return {};
        const int level = _academy.levelOf(DataBuildings::ACADEMY);
        std::set<std::string> covered;
        for (const auto& group : _data->researchesList)
            for (const auto& research : group.children) {
                // Researches that can be started, are finished or are running have no shortfall to
                // wait for.
                if (research->isResearchable || research->isResearched || research->isInResearch) continue;
                const ResourcesVo& price = *research->resources;
                if (research->requiredAcademyLevel <= level && price.researchPoints <= _data->availableResearchPoints &&
                    town->resources->covers(price))
                    covered.insert(research->type);
            }
        return covered;
    }

    ActiveAcademy _academy;
    Inject<HeartbeatSignal> _heartbeat;
    // The last answer from the model; null before the first one and after a change of town.
    Ref<AcademyData> _data;
    Timer _soon{this, [this] { _academy.model->getAcademyData(); }};  // asks once, however much an answer tells of
    // Takes its callback from _soon and so must stay declared after it, since members are
    // initialised in order of declaration.
    ShortfallWatch<std::string> _shortfalls{_soon.callback};
};

// A row with either a progress bar or a line that tells the state. A research that is not
// available and has no visible progress shows neither.
class AcademyListItemRenderer : public OfferRow<Research> {
public:
    explicit AcademyListItemRenderer(const int& academyLevel) : _academyLevel(academyLevel) {
        // The progress is given in percent.
        _progress->set_maximum(100);
        _progress->set_height(scaled(31));
        _stateIcon->resize(scaled(36), scaled(36));
    }

private:
    // The last argument of showOffer is true just for a research that is unavailable because of
    // the level: required 10 at level 7 gives true, while one that lacks resources alone gives
    // false.
    void show(const Research& research) override {
        const bool isAvailable = research.isResearched || research.isInResearch || research.isResearchable;
        set_name(research.type);
        showOffer(research.name, research.textureId, isAvailable,
                  !isAvailable && research.requiredAcademyLevel > _academyLevel);
        // AcademyScreen::handleCurrentOrder writes this flag and the percentage into the record.
        // The bar takes precedence over the state line below.
        setShown(*_progress, research.constructionProgressVisible);
        _progress->set_value(research.constructionProgress);
        _progress->set_text(std::to_string(research.constructionProgress) + "%");
        setShown(*_state, isAvailable && !research.constructionProgressVisible);
        // Being researched outranks being in research. The last case shows the price in points; it
        // also runs for unavailable researches, but their state line is hidden.
        if (research.isResearched)
            showState("toast_notifications_check", _gettext("Researched"));
        else if (research.isInResearch)
            showState("subscreen_time_icon", _gettext("Being researched"));
        else
            showState("subscreen_resource_researchpoints_icon", std::to_string(research.resources->researchPoints));
    }

    void showState(const std::string& icon, std::string text) {
        _stateIcon->set_textureName(icon);
        _stateText->set_text(std::move(text));
    }

    const int& _academyLevel;  // refers to the level that the screen keeps
    // The initialisers run in this order, so _state exists before its icon and label are added to
    // it, and the bar is added to _texts after the state line.
    LayoutGroup* _state = _texts->add<LayoutGroup>(row({.gap = scaled(8), .across = Align::center}));
    AssetLoadedImage* _stateIcon = _state->add<AssetLoadedImage>("subscreen_resource_researchpoints_icon");
    Label* _stateText = _state->add<Label>("", "BEIGE_TEXT");
    ProgressBarWithText* _progress = _texts->add<ProgressBarWithText>(true, "barracks-progress-bar-name");
};

class ResearchPointsDisplay : public LayoutGroup {
public:
    ResearchPointsDisplay() : LayoutGroup(row({.gap = scaled(10), .along = Align::center, .across = Align::center})) {
        set_touchable(false);
        set_height(scaled(76));
        add<AssetLoadedImage>("subscreen_resource_researchpoints_icon");
        _points = add<Label>("", "BOLD YELLOW_TEXT HEADER_TEXT");
    }

    // For example, 12 remaining of 40 are shown as "12 / 40".
    void setPoints(int remaining, int total) {
        _points->set_text(std::to_string(remaining) + " / " + std::to_string(total));
    }

private:
    Label* _points;
};

// The screen's data are the AcademyData.
class AcademyScreen : public ListWithFoot<ResearchPointsDisplay, BaseScreen, BaseGroupedList> {
public:
    AcademyScreen() {
        _list->set_rowClass<BaseGroupHeaderOrFooterRenderer>(GroupedList::RowKind::header);
        // The rows receive _academyLevel by reference, so rows made earlier also see a level that
        // is set later.
        _list->set_rowFactory(GroupedList::RowKind::item,
                              [this] { return make<AcademyListItemRenderer>(_academyLevel); });
        _list->on(AcademyListItemRenderer::TAPPED, this, &AcademyScreen::onListItemTriggered);
        // The foot stays hidden until refreshData knows that there is an academy.
        _foot->set_visible(false);
    }

    void set_orders(std::vector<Ref<IOrder>> orders) {
        _orders = std::move(orders);
        invalidate(DATA);
    }

    void setBuildings(int academyLevel, bool hasLibrary) {
        change(_academyLevel, academyLevel);
        change(_hasLibrary, hasLibrary);
    }

    // The time is kept even if no research is running, because handleCurrentOrder needs it when an
    // order appears. The rows are redrawn only if the percentage has changed.
    void onHeartbeat(double serverTimeMs) {
        _serverTimeMs = serverTimeMs;
        if (advanceCurrentResearch()) _list->updateListElements();
    }

private:
    void refreshData() override {
        AcademyData& data = *_data.object<AcademyData>();
        // Level and library are written into the AcademyData object itself, which the detail
        // screen also receives on a tap.
        data.currentAcademyLevel = _academyLevel;
        data.isLibraryInCurrentTown = _hasLibrary;
        _foot->set_visible(_academyLevel > 0);
        // Without an academy, the building's description takes the place of the list, and the
        // steps below are skipped.
        if (_academyLevel <= 0) return showBuildingInfo(*DataBuildings::getById(DataBuildings::ACADEMY));
        hideBuildingInfo();
        showGroups(data.researchesList);
        // Searches _researches, so showGroups must have filled it before. The list is updated
        // afterwards because the records were changed in place.
        handleCurrentOrder();
        _list->updateListElements();
        // With a library, a maximum of 40 and 12 additional points make 52. The sum is formed as
        // double, so it cannot overflow an int before boundedInt converts it.
        _foot->setPoints(data.availableResearchPoints, boundedInt(double(data.maxResearchPoints) +
                                                                  (_hasLibrary ? data.additionalResearchPoints : 0)));
    }

    // If the records are the same, the list keeps its scroll position.
    void showGroups(const std::vector<ResearchGroup>& groups) {
        Research::List researches;
        std::vector<Ref<ItemGroup>> shown;
        for (const auto& [header, children] : groups) {
            // A group without researches would leave a bare title, so it is left out.
            if (!children.empty()) shown.push_back(make<ItemGroup>(make<GroupTitleVo>(header), children));
            researches.insert(researches.end(), children.begin(), children.end());
        }
        // exchange stores the new list and returns the old one, so this compares old with new. A
        // new provider is set only if they differ.
        if (std::exchange(_researches, researches) != researches)
            _list->set_dataProvider(make<GroupedCollection>(shown));
    }

    // The records outlive a single call, so each is reset before the one that matches the first
    // order is marked. With no orders, no bar is visible and _currentResearch stays null.
    void handleCurrentOrder() {
        _currentResearch = nullptr;
        for (const auto& research : _researches) {
            research->constructionProgress = 0;
            // The order's itemType is compared with the research's name, not with its type.
            research->constructionProgressVisible = !_orders.empty() && research->name == _orders[0]->itemType;
            if (research->constructionProgressVisible) _currentResearch = research;
        }
        advanceCurrentResearch();
    }

    // Returns whether the progress bar has moved.
    bool advanceCurrentResearch() {
        if (!_currentResearch || _orders.empty()) return false;
        // exchange returns the former percentage: going from 41 to 42 gives true, staying at 42
        // gives false.
        const int percent = _orders[0]->timeAt(_serverTimeMs).percent;
        return std::exchange(_currentResearch->constructionProgress, percent) != percent;
    }

    // The keys are the property names that the detail screen understands.
    void onListItemTriggered(Ref<Research> research) {
        onChangeScreenSignal.dispatch(
            AcademyScreenIds::DETAIL,
            {{"selectedResearch", research}, {"numberOfOrders", _orders.size()}, {"data", _data}});
    }

    std::vector<Ref<IOrder>> _orders;
    Research::List _researches;
    // Refers to a record in _researches, so progress written here shows in its row.
    Ref<Research> _currentResearch;
    double _serverTimeMs = 0;
    int _academyLevel = 0;
    bool _hasLibrary = false;
};

class AcademyScreenMediator : public ReadingMediator<BaseMediator<AcademyScreen>> {
    using Self = AcademyScreenMediator;

    void onRegister() override {
        _heartbeat->add(this, [this](double serverTimeMs) { _view->onHeartbeat(serverTimeMs); });
        _academy.researchOrders->get_updateSignal().add(this, &Self::showOrders);
        _academy.buildings->get_updateSignal().add(this, &Self::showBuildings);
        _academy.model->academySignalMap->add(AcademyAPISignalMap::DATA_UPDATED, this, &Self::onData);
        // Without this the time would be 0 until the first heartbeat, and progress would be
        // reckoned from that.
        _view->onHeartbeat(_clock->get_currentServertime());
        _entered->dispatch();
        // The base class comes last, so that the handlers and the time are in place before
        // anything it sets off.
        ReadingMediator::onRegister();
    }

    void onRemove() override {
        _left->dispatch();
        ReadingMediator::onRemove();
    }

    // The orders are known at once and shown without waiting; the researches follow through
    // onData.
    void request() override {
        showOrders();
        _academy.model->getAcademyData();
    }

    void onData(Ref<AcademyData> data) {
        // The levels go first, so that the view draws the new data with the matching academy
        // level.
        showBuildings();
        show(data);
    }

    void showOrders() { _view->set_orders(_academy.orders()); }
    void showBuildings() {
        _view->setBuildings(_academy.levelOf(DataBuildings::ACADEMY), _academy.levelOf("library") > 0);
    }

    ActiveAcademy _academy;
    Inject<EnterAcademySignal> _entered;
    Inject<HeartbeatModel> _clock;
    Inject<HeartbeatSignal> _heartbeat;
    Inject<LeaveAcademySignal> _left;
};

void wireAcademyScreen(Wiring& wiring) {
    wiring.holder<AcademyHolder, AcademyHolderMediator>(ViewStates::BUILDING_ACADEMY);
    wiring.holderScreen<AcademyScreen, AcademyScreenMediator>(ViewStates::BUILDING_ACADEMY, AcademyScreenIds::LIST);
}

}  // namespace korvadia
