#include "models/buildings/BuildingsModel.h"
#include "models/gods/GodsModel.h"
#include "models/town/ShortfallWatch.h"
#include "models/town/TownModel.h"
#include "models/units/UnitOrderModel.h"
#include "screens/recruiting/RecruitingBuildings.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/BaseMediator.h"
#include "ui/Kit.h"
#include "widgets/holder/BaseScreenHolder.h"

namespace korvadia {

// Keeps the latest recruit list, and hands it to each screen that comes into view.
class RecruitingHolder : public BaseScreenHolder {
public:
    void updateScreenData(const Value& data) override {
        _screenData = data;
        onScreenNavigatorChanged();
    }

    // A screen that slides in is filled from the start.
    void onChangeScreen(const std::string& screenId, const Properties& properties = {}) override {
        BaseScreenHolder::onChangeScreen(screenId, properties);
        onScreenNavigatorChanged();
    }

protected:
    static constexpr const char* MERCHANT = "phoenicianTraderScreen";

    template <class Building>
    void addRecruitingScreens(std::string title) {
        _headerTitle = std::move(title);
        addTabbarScreen(Building::UNITS, _gettext("Units"));
        addTabbarScreen(Building::QUEUE, _gettext("Recruitments"));
        addDetailScreen(Building::DETAIL, Building::UNITS);
    }

private:
    void onScreenNavigatorChanged() override {
        if (!_screenData.isNone() && get_activeScreenID() != MERCHANT) BaseScreenHolder::updateScreenData(_screenData);
    }

    Value _screenData;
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

// Reads the recruit list when the holder opens, at a change of town, whenever units are finished, and when the stocks
// have grown enough for one more.
template <class Building, class View>
class RecruitingHolderMediator : public BaseMediator<View> {
    using Self = RecruitingHolderMediator;
    using Troop = std::pair<std::string, double>;  // so many of a unit

    void onRegister() override {
        _heartbeat->add(this, &Self::watchRunningOrder);
        _heartbeat->add(this, [this] { _shortfalls.set_covered(findCoveredShortfalls()); });
        _orders->get_updateSignal().add(this, &Self::onOrdersUpdated);
        _activeTownChanged->add(this, &Self::loadTown);
        _signals->add(_model->kind.dataComplete, this, &Self::onUnitsUpdated);
        for (const auto answered : {UnitsApiSignalMap::SPEEDUP_COMPLETE, UnitsApiSignalMap::CANCEL_UNIT_COMPLETE})
            _signals->add(answered, this, [this] {
                if (_hasTownsList) onUnitsUpdated();
            });
        _entered->dispatch();
        loadTown();
    }

    void onRemove() override {
        _left->dispatch();
        BaseMediator<View>::onRemove();
    }

    void loadTown() {
        const auto running = orders();
        _hasTownsList = false;
        _numberOfOrders = running.size();
        if (!running.empty())
            _progress = {running[0]->orderId, running[0]->calculateUnitsLeft(_clock->get_currentServertime())};
        this->displayLoadingUiSignal->dispatch(true);
        _model->update();
    }

    void onUnitsUpdated() {
        _hasTownsList = true;
        const int level = _buildings->getBuildingLevelFor(_towns->get_activeTownId(), Building::BUILDING_ID);
        this->_view->updateScreenData(make<RecruitListVo>(_model->get_units(), level));
        this->endWait();
    }

    // The server may have told of the finished unit before this beat, so the order's own number can't say what is new.
    void watchRunningOrder(double serverTimeMs) {
        const auto running = orders();
        if (running.empty()) return;
        UnitOrderQueueItem& order = *running[0];
        const int left = order.calculateUnitsLeft(serverTimeMs);
        if (left >= order.unitsOrdered) return;
        order.countDown(serverTimeMs);
        const std::pair progress{order.orderId, left};
        if (std::exchange(_progress, progress) != progress && left > 0) _model->update();
    }

    std::set<Troop> findCoveredShortfalls() const {
        const auto town = _towns->getTownById(_towns->get_activeTownId());
        if (!town || !_hasTownsList) return {};
        std::set<Troop> covered;
        for (const auto& unit : _model->get_units()) {
            const double more = unit->maxBuildableAmount + 1.0;
            if (unit->get_isBuildable() && town->resources->covers(*unit->resources, more) &&
                town->resources->population >= more * unit->population &&
                _gods->getFavorFor(town->godType) >= more * unit->favor)
                covered.emplace(unit->id, more);
        }
        return covered;
    }

    // An order that is gone has brought its last units, or its refund.
    void onOrdersUpdated() {
        const std::size_t number = orders().size();
        if (std::exchange(_numberOfOrders, number) > number) _model->update();
    }

    UnitOrderModel::Orders orders() const {
        return _orders->getUnitOrdersForTown(_towns->get_activeTownId(), _model->kind.unitType);
    }

    bool _hasTownsList = false;
    std::size_t _numberOfOrders = 0;
    std::pair<int, int> _progress;  // the running order and its units left, when the list was last read
    ShortfallWatch<Troop> _shortfalls{{this, [this] { _model->update(); }}};

    Inject<ActiveTownChangedSignal> _activeTownChanged;
    Inject<BuildingsModel> _buildings;
    Inject<GodsModel> _gods;
    Inject<HeartbeatModel> _clock;
    Inject<HeartbeatSignal> _heartbeat;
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
