/*
 * Shows the unit orders of the active town in groups and passes the player's wishes about them to
 * the recruitment model. The mediator fetches the orders, has them converted and hands them to
 * set_orders(), which builds the groups anew. This happens at the start, on the order model's
 * update signal and when the active town changes. Between these updates the heartbeat only counts
 * down the first order of each kind.
 */
#include "messages/ViewStates.h"
#include "models/town/TownModel.h"
#include "models/units/AUnitsModel.h"
#include "models/units/UnitOrderModel.h"
#include "server/FeatureModel.h"
#include "server/time/HeartbeatSignal.h"
#include "widgets/orders/GroupedOrderList.h"
#include "widgets/orders/OrderQueueOverlayScreens.h"
#include "widgets/orders/OverlayListItemRenderer.h"

namespace korvadia {

// The units that are being trained in the active town: first soldiers, then ships.
class TroopsRecruitmentQueueOverlayScreen : public BaseOrderQueueOverlayScreen {
public:
    TroopsRecruitmentQueueOverlayScreen()
        : BaseOrderQueueOverlayScreen(_gettext("Recruiting"), _gettext("No recruitment in progress")) {
        _groupedList->anchor().top(0).sides(scaled(20)).bottom(0);
        // The collection is there from the start because set_orders() empties and refills this
        // same one.
        _groupedList->set_dataProvider(make<GroupedCollection>());
        _groupedList->set_rowFactory(GroupedList::RowKind::item, [this] { return makeRow(); });
        _groupedList->on(OverlayGroupedListFooterItemRenderer::TAPPED, this,
                         [this](Ref<GroupFooterVo> footer) { bubble(GO_TO_BUILDING_EVENT, footer->navigationTarget); });
    }

    void set_orders(const std::vector<Ref<BaseOrderQueueItem>>& orders) {
        std::vector<Ref<BaseOrderQueueItem>> land, naval;
        // Any type other than "ground" counts as naval. The cast's result is used at once, so the
        // orders given must be UnitOrderQueueItems. Their order is kept within each group.
        for (const auto& order : orders)
            (as<UnitOrderQueueItem>(order)->unitType == "ground" ? land : naval).push_back(order);
        showNumberOfOrders(orders.size());
        _groupedList->get_dataProvider()->removeAll();
        addGroup(_gettext("Land units"), land, _gettext("To the barracks"), ViewStates::BUILDING_BARRACKS);
        addGroup(_gettext("Naval units"), naval, _gettext("To the harbor"), ViewStates::BUILDING_HARBOUR);
        // Exactly one of the two is visible: the list, or the text that nothing is being
        // recruited.
        _groupedList->set_visible(!orders.empty());
        _queueEmptyTextRenderer->set_visible(orders.empty());
    }

    bool isUnitBuildTimeReductionEnabled = false;  // set it before the first orders

private:
    // Both flags are read when a row is made. Changing one later does not reach rows that already
    // exist.
    Ref<TroopsGroupedListItemRenderer> makeRow() const {
        const auto row = make<TroopsGroupedListItemRenderer>(_isInstantBuyActive);
        row->set_isActivePremiumButtonVisible(isUnitBuildTimeReductionEnabled);
        return row;
    }

    void addGroup(std::string title, const std::vector<Ref<BaseOrderQueueItem>>& orders, std::string way,
                  std::string_view building) {
        // A kind without orders gets no group, and so neither a title nor a way to its building.
        // Three land orders and no ships give a single group.
        if (orders.empty()) return;
        _groupedList->get_dataProvider()->addGroup(make<ItemGroup>(make<GroupTitleVo>(std::move(title)), orders,
                                                                   make<GroupFooterVo>(std::move(way), building)));
    }

    GroupedOrderList* _groupedList = add<GroupedOrderList>();
};

class TroopsRecruitmentQueueOverlayScreenMediator : public BaseOrderQueueOverlayScreenMediator {
    using Self = TroopsRecruitmentQueueOverlayScreenMediator;

    void onRegister() override {
        BaseOrderQueueOverlayScreenMediator::onRegister();
        // Must come before the first updateViewOrderData() below, since the rows take this setting
        // over when they are made.
        _view->isUnitBuildTimeReductionEnabled = _worldFeatures->isUnitBuildTimeReductionEnabled;
        _heartbeat->add(this, &Self::onHeartbeat);
        _orders->get_updateSignal().add(this, &Self::updateViewOrderData);
        updateViewOrderData();
    }

    // Asks for the active town on each call instead of storing its id. After a change of town it
    // is therefore enough to fetch the orders again.
    UnitOrderModel::Orders orders(std::string_view kind = UnitOrderQueueItem::TYPE_ALL) const {
        return _orders->getUnitOrdersForTown(_towns->get_activeTownId(), kind);
    }

    void updateViewOrderData() { _view->set_orders(_recruitment->getIOrdersFromUnitOrderQueueVOs(orders())); }

    void onHeartbeat(double serverTimeMs) {
        // Ground and naval units have separate queues, so up to two orders count down at the same
        // time. Orders behind the first are left alone, and an empty queue is skipped.
        for (const char* kind : {"ground", "naval"})
            if (const auto queue = orders(kind); !queue.empty()) queue[0]->countDown(serverTimeMs);
    }

    void onActiveTownChangedHandler() override { updateViewOrderData(); }

    void onSpeedup(int orderId) override {
        // The id is looked up among the active town's current orders. If it is no longer there,
        // the wish is dropped.
        if (const auto order = UnitOrderModel::getOrderById(orderId, orders())) _recruitment->speedupOrder(*order);
    }

    void onInstantBuy(const InstantBuyOrderVo& wish) override { _recruitment->instantBuyOrder(wish); }

    void onCancel(const std::string& unitKind) override {
        // The model learns the unit kind before the order is cancelled, and also if the queue
        // turns out to be empty.
        _recruitment->setlastUnitBasedOnUnitType(unitKind);
        // Takes the last order of the queue: of A, B and C, it cancels C and leaves A, which is
        // counting down, untouched. As in set_orders(), any kind but "ground" means naval.
        if (const auto queue = orders(unitKind == "ground" ? "ground" : "naval"); !queue.empty())
            _recruitment->cancelOrder(*queue.back());
    }

    Inject<ActivitiesRecruitmentModel> _recruitment;
    Inject<FeatureModel> _worldFeatures;
    Inject<HeartbeatSignal> _heartbeat;
    Inject<TownModel> _towns;
    Inject<TroopsRecruitmentQueueOverlayScreen> _view;
    Inject<UnitOrderModel> _orders;
};

void wireTroopsRecruitmentQueueOverlayScreen(Wiring& wiring) {
    // The same screen and mediator are registered under three paths, so the overlay is available
    // at each of them.
    for (const auto& path : {ViewStates::RECRUITMENT_QUEUE_SCREEN, ViewStates::ACTIVITIES_TAB_SCREEN / "TabAttacks",
                             ViewStates::ACTIVITIES_TAB_TRADE})
        wiring.screen<TroopsRecruitmentQueueOverlayScreen, TroopsRecruitmentQueueOverlayScreenMediator>(path);
}

}  // namespace korvadia
