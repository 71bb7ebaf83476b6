/*
 * Keeps the player's towns in two lists that share the same objects: _townList, ordered by id for
 * binary search, and _sortedTownList, a copy in the order chosen for display. Server records enter
 * through initialize, update and deleteModel, which change the lists and then raise signals.
 * Between records the stocks grow locally, by the production since resourcesUpdatedAt. Code that
 * adds towns must sort _townList again before the next lookup by id.
 */
#include "models/town/TownModel.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "foundation/dates/DateUtils.h"
#include "foundation/device/DeviceStorageHelper.h"
#include "foundation/texts/Underscore.h"
#include "messages/ActivateMainMenuSignal.h"
#include "messages/DialogData.h"
#include "messages/ErrorSignals.h"
#include "messages/LogErrorSignals.h"
#include "messages/ShowDialogSignal.h"
#include "models/town/ShowConquestDetailsSignal.h"
#include "models/town/TownVoComparator.h"
#include "server/Session.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"
#include "server/errors/Errors.h"
#include "server/time/HeartbeatModel.h"

namespace korvadia {

void TownModel::initialize(Json initialData) {
    reset();
    for (const Json record : initialData["towns"].items()) {
        _townList.push_back(make<TownVo>());
        _townList.back()->set_data(record);
    }
    // getTownById searches by halves, so the list must be in id order before
    // setActiveTownByinitialId uses it.
    sort(_townList, compareTownsById);
    initializeIslandQuestState(initialData["island_quests"]);
    updateAllTownResources(_heartbeat->get_currentServertime());
    updateTownListSorted(SORT_BY_NAME);
    setActiveTownByinitialId();
    _isInitialized = true;
    initializedSignal.dispatch();
}

void TownModel::reset() {
    _isInitialized = false;
    _activeTown = nullptr;
    _session->activeTownId = 0;
    _townList.clear();
    _sortedTownList.clear();
    _sortType = SORT_BY_ID;
    _isTurnedRound = false;
}

void TownModel::update(Json record) {
    const int id = record["id"].integer();
    if (!_isInitialized || id == 0) return;
    // An unknown town is added first, so that the lookup below finds it; addTown has then already
    // written the record once.
    if (!townExists(id)) addTown(record);
    const auto town = getTownById(id);
    // The changes must be taken before set_data, while a known town still holds its old values.
    const auto changes = town->getTownUpdateData(record);
    town->set_data(record);
    _townUpdated->dispatch(changes);
}

void TownModel::addTown(Json record) {
    const auto town = make<TownVo>();
    town->set_data(record);
    _townList.push_back(town);
    sort(_townList, compareTownsById);
    renewSortedTownList();
    addTownSignal.dispatch(town);
}

void TownModel::deleteModel(Json deletion) {
    if (!deletion.has("deleted_id")) return;
    const int id = deletion["deleted_id"].integer();
    const auto town = getTownById(id);
    // The switch comes before the removal, as getNextTownInList needs the active town's place in
    // the list to find its neighbour. If this is the only town, the answer is the same town, and
    // set_activeTown does nothing.
    if (town && town == _activeTown) set_activeTown(getNextTownInList());
    std::erase(_townList, town);
    std::erase(_sortedTownList, town);
    if (_townList.empty()) _session->activeTownId = 0;
    _townUpdated->dispatch({{id, TownUpdateData::FLAG_ALL_UPDATED}});
    removeTownSignal.dispatch(town);
}

int TownModel::get_totalPoints() const {
    double total = 0;
    for (const auto& town : _townList) total += town->points;
    return boundedInt(total);
}

// Relies on the id order. lower_bound gives the first town whose id isn't smaller, so the id is
// compared once more: with towns 3, 7 and 9, a search for 7 gives 1, and one for 5 stops at 7 and
// gives -1.
int TownModel::indexOf(int id) const {
    const auto found = std::lower_bound(_townList.begin(), _townList.end(), id,
                                        [](const Ref<TownVo>& town, int id) { return town->id < id; });
    return found != _townList.end() && (*found)->id == id ? static_cast<int>(found - _townList.begin()) : -1;
}

Ref<TownVo> TownModel::getTownById(int id) const {
    const int index = indexOf(id);
    return index < 0 ? nullptr : _townList[index];
}

// Reading the active town can therefore change it and raise signals. The result is null if the
// list is empty.
Ref<TownVo> TownModel::get_activeTown() {
    if (!_activeTown) {
        _logErrorSignals->logError(
            std::logic_error("activeTown has become null, number of towns is: " + std::to_string(_townList.size())));
        set_activeTown(getNextTownInList());
    }
    return _activeTown;
}

void TownModel::set_activeTown(Ref<TownVo> town) {
    if (!town || town == _activeTown) return;
    // A caller may pass another object with the same id; the list's own object is kept, since
    // updates and ticks write to that one.
    const auto known = getTownById(town->id);
    if (!known) return errorSignal->dispatch(make<ReloginUserError>());
    _activeTown = known;
    _session->activeTownId = known->id;
    DeviceStorageHelper::set_currentTownId(known->id);
    _activeTownChanged->dispatch(known);
    if (known->isBeingConquered) showConquestDialog();
}

void TownModel::setActiveTownByinitialId() {
    if (_townList.empty()) return;
    const auto initial = getTownById(_session->initialTownId);
    set_activeTown(initial ? initial : _townList.front());
}

// Prefers the neighbour in the direction of the last step, then the first town that isn't active,
// then the active town itself. With ids 3, 7 and 9 and 3 active, descending leads to index -1 and
// so to no neighbour, and the search picks 7.
Ref<TownVo> TownModel::getNextTownInList() {
    if (_townList.empty()) {
        errorSignal->dispatch(make<SwitchTownError>(0));
        return nullptr;
    }
    const int index = _activeTown ? indexOf(_activeTown->id) : -1;
    if (const auto neighbour = getNextTownDependingOnOrder(index)) return neighbour;
    const auto other =
        std::find_if(_townList.begin(), _townList.end(), [this](auto& town) { return town != _activeTown; });
    return other != _townList.end() ? *other : _activeTown;
}

Ref<TownVo> TownModel::getNextTownDependingOnOrder(int index) const {
    if (index < 0) return nullptr;
    const int next = isCitylistScrollDirectionAscending ? index + 1 : index - 1;
    return next >= 0 && next < static_cast<int>(_townList.size()) ? _townList[next] : nullptr;
}

void TownModel::sort(Towns& towns, Comparison compare) {
    std::stable_sort(towns.begin(), towns.end(), [compare](auto& a, auto& b) { return compare(*a, *b) < 0; });
}

TownModel::Comparison TownModel::getCompareFunctionByType(SortType sortType) {
    switch (sortType) {
        case SORT_BY_ID:
            return compareTownsById;
        case SORT_BY_NAME:
            return TownVoComparator::compareTownsByName;
        case SORT_BY_POINTS:
            return TownVoComparator::comparePointsThenName;
        case SORT_BY_POPULATION:
            return TownVoComparator::comparePopulationThenName;
    }
    return nullptr;
}

void TownModel::updateTownListSorted(SortType sortType) {
    // exchange stores the new type and returns the old one. The same type toggles the direction,
    // and another type starts unreversed: after a reset, name, name, name, points gives false,
    // true, false, false.
    _isTurnedRound = std::exchange(_sortType, sortType) == sortType && !_isTurnedRound;
    renewSortedTownList();
    _townSortingChanged->dispatch();
}

void TownModel::sortAnew() {
    const Towns before = _sortedTownList;
    renewSortedTownList();
    if (_sortedTownList != before) _townSortingChanged->dispatch();
}

void TownModel::renewSortedTownList() {
    // Starting from the id order settles ties: the stable sort leaves equal towns by id, and
    // turning the list round reverses those ties too.
    _sortedTownList = _townList;
    sort(_sortedTownList, getCompareFunctionByType(_sortType));
    if (_isTurnedRound) std::ranges::reverse(_sortedTownList);
}

void TownModel::resourceTick(double serverTimeMs) {
    if (_activeTown && resourceTickForTown(*_activeTown, serverTimeMs)) resourceUpdateSignal.dispatch();
}

void TownModel::updateAllTownResources(double serverTimeMs) {
    for (const auto& town : _townList) resourceTickForTown(*town, serverTimeMs);
}

// Adds the production since the last update and caps each stock at the storage. With 720 per hour,
// one second adds 0.2: a stock of 10 becomes 10.2, which is no rise in whole numbers. With a
// storage of 1000, ten seconds take 999.2 to 1001.2, which is cut to 1000 and counts as a rise.
bool TownModel::resourceTickForTown(TownVo& town, double serverTimeMs) {
    if (std::isnan(serverTimeMs)) return false;  // no answer has told the time yet
    const double elapsed = DateUtils::secondsBetweenTimestamps(town.resourcesUpdatedAt, serverTimeMs);
    const auto grow = [&](double& stock, int productionPerHour) {
        const int before = toInt(stock);
        if (std::isnan(stock)) stock = 0;  // the record had no amount
        // Dividing by 3600.0 keeps the fraction; an int division would give 0 for any production
        // from 0 to 3599. If the elapsed time isn't known, nothing is added.
        const double grown = stock + (std::isnan(elapsed) ? 0 : productionPerHour / 3600.0 * elapsed);
        stock = before < town.storage && grown < town.storage ? grown : town.storage;
        return toInt(stock) > before;
    };
    ResourcesVo& stock = *town.resources;
    const ResourcesVo& production = *town.productionPerHour;
    bool hasRisen = grow(stock._wood, production.get_wood());
    // With || instead of |=, stone and iron would not grow once wood had risen.
    hasRisen |= grow(stock._stone, production.get_stone());
    hasRisen |= grow(stock._iron, production.get_iron());
    // The time moves on even if no whole number rose; the fractions stay in the stocks, so that
    // slow production still adds up.
    town.resourcesUpdatedAt = serverTimeMs;
    return hasRisen;
}

void TownModel::loadTownActivitiesData() {
    apiService->doApiCall(ApiRequest("ApiOverviews", "getTownListActivities")
                              .inBackgroundUnlessAwaited()
                              .onSuccess(this, &TownModel::processTownActivities)
                              .onFailure(this, &TownModel::onApiRequestFail));
}

void TownModel::processTownActivities(Json result) {
    for (const auto& town : _townList) {
        // Cleared first, because the helpers below only set what the result lists, and old marks
        // would otherwise stay.
        town->buildingsInProgress = town->infantryInProgress = town->navyInProgress = false;
        town->incomingAttacks = town->outgoingAttacks = 0;
    }
    const auto mark = [&](std::string_view key, bool TownVo::* flag) {
        for (const Json id : result[key].items())
            if (const auto town = getTownById(id.integer())) (*town).*flag = true;
    };
    const auto count = [&](std::string_view key, int TownVo::* number) {
        for (const auto& [id, value] : result[key].members())
            if (const auto town = getTownById(toInt(id))) (*town).*number = value.integer();
    };
    mark("buildings_activity", &TownVo::buildingsInProgress);
    mark("ground_units_in_queue", &TownVo::infantryInProgress);
    mark("naval_units_in_queue", &TownVo::navyInProgress);
    count("incoming_attacks", &TownVo::incomingAttacks);
    count("outgoing_troops", &TownVo::outgoingAttacks);
    updateAllTownResources(_heartbeat->get_currentServertime());
    _townActivities->dispatch();
}

void TownModel::initializeIslandQuestState(Json rawIslandQuests) {
    std::set<int> viable;
    for (const Json quest : rawIslandQuests.items())
        if (quest["state"].text() == "viable") viable.insert(quest["island_id"].integer());
    updateViableIslandQuests(viable);
}

void TownModel::updateViableIslandQuests(const std::set<int>& islandIds) {
    // Writes false as well as true, so a town loses the mark when its island isn't in the set.
    for (const auto& town : _townList) town->isIslandQuestAvailable = islandIds.contains(town->islandId);
}

void TownModel::setTownNameForActiveTown(const std::string& name) {
    // The id and the name are copied into the check, so it still tests the renamed town if the
    // player switches towns before it runs.
    const auto isRenamed = [=, this, id = get_activeTownId()] {
        const auto town = getTownById(id);
        return town && town->name == name;
    };
    give(ApiRequest("ApiTown", "setTownName")
             .with("town_name", name)
             .provenBy(isRenamed)
             .safeToRepeat()
             .onSuccess(this, &TownModel::onTownRenamed, get_activeTownId())
             .onFailure(this, &TownModel::onRenamingFailed));
}

// Finds the town by its id, as another town may be active by now.
void TownModel::onTownRenamed(Json result, int townId) {
    const auto town = getTownById(townId);
    if (town && result.has("town_name")) town->name = result["town_name"].text();
    _townSignals->dispatch(TownSignalMap::SET_TOWN_NAME_SUCCESS);
}

void TownModel::onRenamingFailed(AError& error) {
    if (error.is<APIResultError>())
        _townSignals->dispatch(TownSignalMap::SET_TOWN_NAME_FAILED, error.copytextKey);
    else
        onApiRequestFail(error);
}

bool TownModel::tellsOfConquest() {
    const bool isConquered = _activeTown && _activeTown->isBeingConquered;
    if (isConquered) showConquestDialog();
    return isConquered;
}

void TownModel::showConquestDialog() {
    const auto town = get_activeTown();
    if (!town) return;
    // The id is bound now, so that "Details" opens this town even if another is active by then.
    auto dialog = make<DialogData>(_gettext("Your city is currently being conquered:"),
                                   _gettext("Your city %1s is currently being conquered.", town->name),
                                   Callable<>(this, &TownModel::onConquestDetails, town->id));
    dialog->cancelCallback = Callable<>(this, &TownModel::onConquestDialogClosed);
    dialog->confirmText = _gettext("Details");
    dialog->cancelText = _gettext("Ok");
    _showDialog->dispatch(dialog);
}

void TownModel::onConquestDetails(int townId) {
    _activateMainMenu->dispatch(true);
    _showConquestDetails->dispatch(townId);
}

void TownModel::onConquestDialogClosed() { _activateMainMenu->dispatch(true); }

}  // namespace korvadia
