#pragma once

#include <set>
#include <vector>

#include "models/town/TownSignals.h"
#include "models/town/TownVo.h"
#include "server/sync/BaseModel.h"
#include "server/sync/UpdatableModel.h"

namespace korvadia {

class ActivateMainMenuSignal;
class HeartbeatModel;
class LogErrorSignals;
class ShowConquestDetailsSignal;
class ShowDialogSignal;
struct Session;

// The player's own towns. The active town is the one whose screens are open, and for which all calls to the server are
// made.
class TownModel : public BaseModel, public UpdatableModel {
public:
    using Towns = std::vector<Ref<TownVo>>;
    using Comparison = int (*)(const TownVo&, const TownVo&);
    enum SortType { SORT_BY_ID, SORT_BY_NAME, SORT_BY_POINTS, SORT_BY_POPULATION };

    void initialize(Json initialData) override;
    void update(Json record) override;
    void deleteModel(Json deletion) override;
    void reset() override;
    void addTown(Json record);

    const Towns& get_townList() const { return _townList; }  // by id
    const Towns& get_sortedTownList() const { return _sortedTownList; }
    SortType get_townListSortType() const { return _sortType; }
    bool get_isInitialized() const { return _isInitialized; }
    int get_totalPoints() const;
    bool get_hasTowns() const { return !_townList.empty(); }
    bool get_hasNoTowns() const { return !_activeTown || _townList.empty(); }
    bool get_isWorshippingGod() const { return _activeTown && !_activeTown->godType.empty(); }

    Ref<TownVo> get_activeTown();  // if no town is active, makes one active
    int get_activeTownId() const { return _activeTown ? _activeTown->id : 0; }
    void set_activeTown(Ref<TownVo> town);
    void setActiveTownByinitialId();
    Ref<TownVo> getNextTownInList();  // the town that becomes active if the active one is lost
    Ref<TownVo> getNextTownDependingOnOrder(int index) const;
    Ref<TownVo> getTownById(int id) const;
    bool hasTownId(int id) const { return indexOf(id) >= 0; }
    bool townExists(int id) const { return hasTownId(id); }

    // Sorting by the same order again reverses the list.
    void updateTownListSorted(SortType sortType);
    void sortAnew();  // by the same order, as names, points and population have changed
    static Comparison getCompareFunctionByType(SortType sortType);
    static int compareTownsById(const TownVo& a, const TownVo& b) { return (a.id > b.id) - (a.id < b.id); }

    // These bring the stocks up to date. If a whole number has risen, the first raises `resourceUpdateSignal`, and the
    // second returns true.
    void resourceTick(double serverTimeMs);  // for the active town
    bool resourceTickForTown(TownVo& town, double serverTimeMs);
    void updateAllTownResources(double serverTimeMs);

    void loadTownActivitiesData();
    void processTownActivities(Json result);
    void initializeIslandQuestState(Json rawIslandQuests);
    void updateViableIslandQuests(const std::set<int>& islandIds);

    void setTownNameForActiveTown(const std::string& name);
    void showConquestDialog();
    // shows a notice and returns true if the active town is being conquered, as nothing can be ordered then
    bool tellsOfConquest();

    TownUpdateSignal& get_updateSignal() { return *_townUpdated; }

    bool isCitylistScrollDirectionAscending = false;  // the direction of the player's last step through his towns
    Signal<> initializedSignal;
    Signal<> resourceUpdateSignal;
    Signal<Ref<TownVo>> addTownSignal;
    Signal<Ref<TownVo>> removeTownSignal;  // null if the town wasn't in the list

private:
    int indexOf(int id) const;  // -1 if the town isn't in the list
    static void sort(Towns& towns, Comparison compare);
    void renewSortedTownList();
    void onTownRenamed(Json result, int townId);
    void onRenamingFailed(AError& error);
    void onConquestDetails(int townId);
    void onConquestDialogClosed();

    Towns _townList;
    Towns _sortedTownList;
    SortType _sortType = SORT_BY_ID;
    bool _isTurnedRound = false;
    Ref<TownVo> _activeTown;
    bool _isInitialized = false;

    Inject<ActivateMainMenuSignal> _activateMainMenu;
    Inject<ActiveTownChangedSignal> _activeTownChanged;
    Inject<HeartbeatModel> _heartbeat;
    Inject<LogErrorSignals> _logErrorSignals;
    Inject<ShowConquestDetailsSignal> _showConquestDetails;
    Inject<ShowDialogSignal> _showDialog;
    Inject<TownActivitiesSignal> _townActivities;
    Inject<TownSignalMap> _townSignals;
    Inject<TownSortingChangedSignal> _townSortingChanged;
    Inject<TownUpdateSignal> _townUpdated;
    Inject<Session> _session;
};

}  // namespace korvadia
