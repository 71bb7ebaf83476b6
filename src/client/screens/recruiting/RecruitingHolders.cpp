/*
 * Runs the windows of barracks and harbor, from the request for the recruit list to its display.
 * The mediator asks the building's model to update, packs the units with the building's level into
 * one record and shows it. The holder keeps that record and hands it to the active screen if that
 * screen reads it. The state of the orders is noted at each request, and later signals are
 * compared with it to decide whether a new read is worthwhile.
 */
#include "models/academy/ResearchesModel.h"
#include "models/activities/SpellWatch.h"
#include "models/buildings/BuildingsModel.h"
#include "models/gods/GodsModel.h"
#include "models/town/ShortfallWatch.h"
#include "models/town/TownModel.h"
#include "models/units/UnitOrderModel.h"
#include "screens/recruiting/RecruitingBuildings.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/Kit.h"
#include "widgets/holder/BaseScreenHolder.h"
#include "widgets/holder/ReadingMediator.h"

namespace korvadia {

// Keeps the latest recruit list, and passes it to each of its screens that is opened.
class RecruitingHolder : public BaseScreenHolder {
public:
    void set_data(Value list) {
        _list = std::move(list);
        onScreenNavigatorChanged();
    }

    // Fills the new screen before it slides in.
    void onChangeScreen(const std::string& screenId, const Properties& properties = {}) override {
        BaseScreenHolder::onChangeScreen(screenId, properties);
        // The base call comes first, because the list goes to whichever screen is active. If no
        // list has arrived yet, nothing is passed, and set_data() fills the screen later.
        onScreenNavigatorChanged();
    }

protected:
    static constexpr const char* MERCHANT = "phoenicianTraderScreen";

    // Has to run before the first data comes: until `_listScreens` is filled, no screen counts as
    // a reader of the list. The recruitment queue is left out of that set.
    template <class Building>
    void addRecruitingScreens(std::string title) {
        _headerTitle = std::move(title);
        _listScreens = {Building::UNITS, Building::DETAIL};
        addTabbarScreen(Building::UNITS, _gettext("Units"));
        addTabbarScreen(Building::QUEUE, _gettext("Recruitments"));
        addDetailScreen(Building::DETAIL, Building::UNITS);
    }

private:
    void onScreenNavigatorChanged() override {
        if (!_list.isNone() && isReadByHolder(get_activeScreenID())) updateScreenData(_list);
    }
    bool isReadByHolder(const std::string& screenId) const override { return _listScreens.contains(screenId); }

    Value _list;
    std::set<std::string> _listScreens;
};

class BarracksHolder : public RecruitingHolder {
    void preinitialize() override { addRecruitingScreens<Barracks>(_gettext("Barracks")); }
};

class HarbourHolder : public RecruitingHolder {
    void preinitialize() override {
        addRecruitingScreens<Harbour>(_gettext("Harbor"));
        addTabbarScreen(MERCHANT, _gettext("Phoenician merchant"));
        addDetailScreen("phoenicianTraderDetailScreen", MERCHANT);
    }
};

// Reads the recruit list when the window opens, for another town, whenever units, buildings or researches are finished,
// when a spell begins or ends, and when the stocks have grown enough for another unit.
template <class Building, class View>
class RecruitingHolderMediator : public ReadingMediator<BaseMediator<View>> {
    using Self = RecruitingHolderMediator;
    using Troop = std::pair<std::string, double>;  // a unit's id and an amount

    void onRegister() override {
        _heartbeat->add(this, &Self::watchRunningOrder);
        _heartbeat->add(this, [this] { _shortfalls.set_covered(findCoveredShortfalls()); });
        _orders->get_updateSignal().add(this, &Self::onOrdersUpdated);
        _buildings->get_updateSignal().add(this, [this](int townId) {
            if (townId == _towns->get_activeTownId()) this->readAfterNews();
        });
        _researches->get_updateSignal().add(this, [this](const ResearchUpdateData& town) {
            if (town.elementId == _towns->get_activeTownId()) this->readAfterNews();
        });
        _spells.start([this] { this->readAfterNews(); });
        _signals->add(_model->kind.dataComplete, this, &Self::onUnitsUpdated);
        for (const auto answered : {UnitsApiSignalMap::SPEEDUP_COMPLETE, UnitsApiSignalMap::CANCEL_UNIT_COMPLETE})
            _signals->add(answered, this, [this] {
                // Without the town's list, onUnitsUpdated() would show whatever units the model
                // holds and mark them as this town's.
                if (_hasTownsList) onUnitsUpdated();
            });
        // The listeners above are in place before the building is announced as entered, so an
        // answer to that isn't missed.
        _entered->dispatch();
        ReadingMediator<BaseMediator<View>>::onRegister();
    }

    void onRemove() override {
        _left->dispatch();
        ReadingMediator<BaseMediator<View>>::onRemove();
    }

    // Notes the number of orders and the running order's progress before it asks the model, so
    // that only later changes count as news. Without a running order `_progress` keeps its old
    // value.
    void request() override {
        const auto running = orders();
        _hasTownsList = this->hasAnswer();
        _numberOfOrders = running.size();
        if (!running.empty())
            _progress = {running[0]->orderId, running[0]->calculateUnitsLeft(_clock->get_currentServertime())};
        _model->update();
    }

    void onUnitsUpdated() {
        _hasTownsList = true;
        // The level travels with the units because the list screen shows the building's info
        // instead of the units at level 0.
        const int level = _buildings->getBuildingLevelFor(_towns->get_activeTownId(), Building::BUILDING_ID);
        this->show(make<RecruitListVo>(_model->get_units(), level));
    }

    // Reads the list when another unit of the running order is finished. `_progress` remembers the last state: the
    // server may have updated the order's own number already.
    void watchRunningOrder(double serverTimeMs) {
        const auto running = orders();
        if (running.empty()) return;
        UnitOrderQueueItem& order = *running[0];
        const int left = order.calculateUnitsLeft(serverTimeMs);
        if (left >= order.unitsOrdered) return;
        order.countDown(serverTimeMs);
        const std::pair progress{order.orderId, left};
        // For an order of 10 units nothing happens while 10 are left. When 9 are left, the
        // remembered pair (id, 10) becomes (id, 9) and the list is read once; the next heartbeats
        // find an equal pair. With 0 left no read starts here, since onOrdersUpdated() reacts when
        // the order vanishes.
        if (std::exchange(_progress, progress) != progress && left > 0) _model->update();
    }

    // Names the units of which one more than the listed maximum can now be paid. With a maximum of
    // 4 and a population of 2 for each unit, the town needs 10 free population, and five times the
    // resources and the favor. The amount is part of the entry, so a maximum raised to 5 gives a
    // different entry, for 6.
    std::set<Troop> findCoveredShortfalls() const {
        const auto town = _towns->getTownById(_towns->get_activeTownId());
        if (!town || !_hasTownsList) return {};
        std::set<Troop> covered;
        for (const auto& unit : _model->get_units()) {
            // A double, so that the products with population and favor below can't overflow an
            // int.
            const double more = unit->maxBuildableAmount + 1.0;
            if (unit->get_isBuildable() && town->resources->covers(*unit->resources, more) &&
                town->resources->population >= more * unit->population &&
                _gods->getFavorFor(town->godType) >= more * unit->favor)
                covered.emplace(unit->id, more);
        }
        return covered;
    }

    // When an order has vanished, its last units are finished, or its price was refunded.
    void onOrdersUpdated() {
        const std::size_t number = orders().size();
        // The exchange stores the new number in either case. A fall from 3 to 2 starts a read,
        // while a rise only moves the mark for the next comparison.
        if (std::exchange(_numberOfOrders, number) > number) this->readAfterNews();
    }

    UnitOrderModel::Orders orders() const {
        return _orders->getUnitOrdersForTown(_towns->get_activeTownId(), _model->kind.unitType);
    }

    bool _hasTownsList = false;
    std::size_t _numberOfOrders = 0;
    std::pair<int, int> _progress;  // the running order's id and units left when the list was last read
    SpellWatch _spells;
    ShortfallWatch<Troop> _shortfalls{{this, [this] { _model->update(); }}};

    Inject<BuildingsModel> _buildings;
    Inject<GodsModel> _gods;
    Inject<HeartbeatModel> _clock;
    Inject<HeartbeatSignal> _heartbeat;
    Inject<ResearchesModel> _researches;
    Inject<TownModel> _towns;
    Inject<UnitOrderModel> _orders;
    Inject<UnitsApiSignalMap> _signals;
    Inject<typename Building::Entered> _entered;
    Inject<typename Building::Left> _left;
    Inject<typename Building::Model> _model;
};

void wireRecruitingHolders(Wiring& wiring) {
    wiring.holder<BarracksHolder, RecruitingHolderMediator<Barracks, BarracksHolder>>(Barracks::VIEWSTATE);
    wiring.holder<HarbourHolder, RecruitingHolderMediator<Harbour, HarbourHolder>>(Harbour::VIEWSTATE);
}

}  // namespace korvadia
