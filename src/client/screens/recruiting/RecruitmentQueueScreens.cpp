/*
 * Shows the unit orders of the active town for barracks or harbor, and passes the player's wishes
 * about them on to the models. The mediator hands the orders to the screen at the start, and again
 * whenever the order model changes or another town becomes active. Speedup, instant buy and
 * cancelling come back through handlers that the mediator overrides.
 */
#include "models/town/TownModel.h"
#include "models/units/UnitOrderModel.h"
#include "screens/recruiting/RecruitingBuildings.h"
#include "server/FeatureModel.h"
#include "ui/captions/ImageWithBorder.h"
#include "widgets/orders/BaseOrderQueueScreen.h"
#include "widgets/orders/OrderListItemRenderer.h"
#include "widgets/orders/OrderRowMediator.h"

namespace korvadia {

class UnitOrderListItemRenderer : public OrderListItemRenderer {
public:
    UnitOrderListItemRenderer(bool isInstantBuyActive, bool isUnitBuildTimeReductionEnabled)
        : OrderListItemRenderer(isInstantBuyActive),
          _isUnitBuildTimeReductionEnabled(isUnitBuildTimeReductionEnabled) {}

private:
    void adjustOrderSpecificData() override {
        const auto* order = item<UnitOrderQueueItem>();
        _orderImage->set_amountText(std::to_string(order->itemsLeft));
        _orderTitleTextRenderer->set_text(order->get_translatedUnitName());
        // With instant buy active, the premium button is left as the base class has it; the
        // feature for shorter build times plays no part then.
        if (_isInstantBuyActive) return;
        _activePremiumButton->set_visible(_isUnitBuildTimeReductionEnabled);
        // The threshold counts for each unit: at 60 seconds and 5 units left, the button is
        // enabled from 300 seconds on. The cast comes before the product, so that it can't
        // overflow an int.
        if (_state.isWaiting)  // a waiting order can be shortened if it has just enough time left
            _activePremiumButton->set_isEnabled(_state.secondsLeft >=
                                                double(order->speedupThreshold) * order->itemsLeft);
    }

    const bool _isUnitBuildTimeReductionEnabled;
};

class RecruitmentQueueScreen : public BaseOrderQueueScreen {
public:
    RecruitmentQueueScreen() : BaseOrderQueueScreen(_gettext("No recruitment in progress")) {
        addPromotionFrame("commander");
    }

    bool unitBuildTimeReductionEnabled = false;  // set it before the first orders

private:
    Ref<OrderRow> listItemRendererFactory() const override {
        return make<UnitOrderListItemRenderer>(_isInstantBuyActive, unitBuildTimeReductionEnabled);
    }
};

// The two screens are alike, but separate types let the wiring give each one the mediator of its
// own building.
struct BarracksOrderQueueScreen : RecruitmentQueueScreen {};
struct HarbourOrderQueueScreen : RecruitmentQueueScreen {};

template <class Building, class View>
class RecruitmentQueueScreenMediator : public BaseOrderQueueScreenMediator<View> {
    void onRegister() override {
        BaseOrderQueueScreenMediator<View>::onRegister();
        // Both switches have to be set before showOrders(), because listItemRendererFactory()
        // passes them to the constructor of each row, which keeps the one for build times as a
        // constant.
        this->_view->unitBuildTimeReductionEnabled = _features->isUnitBuildTimeReductionEnabled;
        this->_view->set_isInstantBuyActive(_features->isInstantBuyEnabled);
        _orders->get_updateSignal().add(this, &RecruitmentQueueScreenMediator::showOrders);
        _activeTownChanged->add(this, &RecruitmentQueueScreenMediator::showOrders);
        showOrders();
    }

    UnitOrderModel::Orders orders() const {
        return _orders->getUnitOrdersForTown(_towns->get_activeTownId(), _model->kind.unitType);
    }
    void showOrders() { this->_view->set_orders(_model->getIOrdersFromUnitOrderQueueVOs(orders())); }

    void onSpeedup(int orderId) override {
        // The order is looked up again at the tap; if it is no longer in the active town's queue,
        // nothing is sent.
        if (const auto order = UnitOrderModel::getOrderById(orderId, orders())) _model->speedupOrder(*order);
    }

    // Uses the model that other views ask whether an order is being paid for.
    void onInstantBuy(const InstantBuyOrderVo& wish) override { _purchases->instantBuyOrder(wish); }

    // Ignores the text it is given and cancels the last order of the queue: of the orders A, B and
    // C it takes C. An empty queue is left alone.
    void onCancel(const std::string&) override {
        if (_towns->tellsOfConquest()) return;
        if (const auto running = orders(); !running.empty()) _model->cancelOrder(*running.back());
    }

    Inject<ActiveTownChangedSignal> _activeTownChanged;
    Inject<ActivitiesRecruitmentModel> _purchases;
    Inject<FeatureModel> _features;
    Inject<TownModel> _towns;
    Inject<UnitOrderModel> _orders;
    Inject<typename Building::Model> _model;
};

void wireRecruitmentQueueScreens(Wiring& wiring) {
    wiring.mediator<UnitOrderListItemRenderer, OrderRowMediator, OrderRow>();
    wiring.holderScreen<BarracksOrderQueueScreen, RecruitmentQueueScreenMediator<Barracks, BarracksOrderQueueScreen>>(
        Barracks::VIEWSTATE, Barracks::QUEUE);
    wiring.holderScreen<HarbourOrderQueueScreen, RecruitmentQueueScreenMediator<Harbour, HarbourOrderQueueScreen>>(
        Harbour::VIEWSTATE, Harbour::QUEUE);
}

}  // namespace korvadia
