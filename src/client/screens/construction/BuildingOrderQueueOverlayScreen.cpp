/*
 * Lists the active town's construction orders and lets the player speed them up, buy them
 * instantly or cancel the last. Three models feed the list: build data, building levels and
 * orders. When one of them updates, or the active town changes, the mediator has the factory make
 * the whole list again, and the screen supplies the rows. The player's actions go to the order
 * model, and the list changes when that model reports an update.
 */
#include "foundation/texts/StringHelper.h"
#include "messages/ShowDialogSignal.h"
#include "messages/SoundNames.h"
#include "messages/SoundSignal.h"
#include "messages/ViewStates.h"
#include "models/buildings/BuildingBuildDataModel.h"
#include "models/buildings/BuildingOrderModel.h"
#include "models/buildings/BuildingOrdersFactory.h"
#include "models/buildings/BuildingsModel.h"
#include "models/premium/DataAdvisor.h"
#include "models/premium/PremiumFeaturesModel.h"
#include "models/premium/PremiumModel.h"
#include "models/town/CheckResourceOverflow.h"
#include "models/town/ResourceDialogData.h"
#include "models/town/TownModel.h"
#include "server/time/HeartbeatModel.h"
#include "ui/WaitingMediator.h"
#include "ui/captions/ImageWithBorder.h"
#include "widgets/orders/OrderQueueOverlayScreens.h"
#include "widgets/orders/OrderRowMediator.h"
#include "widgets/orders/OverlayListItemRenderer.h"

namespace korvadia {

// An order to build: green for an upgrade, red for a demolition. The picture has the level that will be reached.
class BuildingOrderOverlayListItemRenderer : public OverlayListItemRenderer {
public:
    explicit BuildingOrderOverlayListItemRenderer(bool isInstantBuyActive)
        : OverlayListItemRenderer(isInstantBuyActive) {
        _orderImage->set_borderTextureId("");
        auto* plate =
            _orderImageBg->add<LayoutGroup>(row({.padding = {scaled(4), scaled(10)}, .across = Align::center}));
        plate->set_background(ground("queue_title_bg"));
        // Negative distances let the plate hang over the picture's corner, by 6 on the right and 8
        // at the bottom.
        plate->anchor().right(-scaled(6)).bottom(-scaled(8));
        _arrow = plate->add<AssetLoadedImage>("green_arrow");
        _level = plate->add(glowText(TextFormatPool::getCalibriBoldText(TextAlign::right, TextFormatPool::WHITE)));
    }

private:
    void show(const BaseOrderQueueItem& order) override {
        // A cast to a reference throws std::bad_cast on failure, so this row can show nothing but
        // building orders.
        const auto& construction = dynamic_cast<const BuildingOrderQueueItem&>(order);
        const bool isTearDown = construction.get_isTornDown();
        // An upgrade to level 7 gives a green 7 beside the green arrow, a demolition down to 6 a
        // red 6 beside the red one.
        const std::string level = std::to_string(construction.levelTo);
        set_progressBarStyleName(isTearDown ? "NewUiProgressBarRed" : "NewUiProgressBarGreen");
        _arrow->set_textureName(isTearDown ? "red_arrow" : "green_arrow");
        _level->set_markup(isTearDown ? StringHelper::toFontColorBrightRed(level)
                                      : StringHelper::toFontColorGreenUpgrade(level));
        OverlayListItemRenderer::show(order);
    }

    AssetLoadedImage* _arrow;
    TextRenderer* _level;
};

class BuildingOrderQueueOverlayScreen : public AListOrderQueueOverlayScreen {
public:
    BuildingOrderQueueOverlayScreen()
        : AListOrderQueueOverlayScreen({.title = _gettext("Construction orders"),
                                        .emptyQueue = _gettext("No construction orders at this time."),
                                        .goToButton = _gettext("To the senate"),
                                        .goToEventTarget = ViewStates::BUILDING_MAIN}) {}

private:
    Ref<OrderRow> itemRendererFactory() const override {
        return make<BuildingOrderOverlayListItemRenderer>(_isInstantBuyActive);
    }
};

class BuildingOrderQueueOverlayScreenMediator : public WaitingMediator<BaseOrderQueueOverlayScreenMediator> {
    using Self = BuildingOrderQueueOverlayScreenMediator;

    void onRegister() override {
        WaitingMediator::onRegister();
        _buildData->get_updateSignal().add(this, &Self::updateViewOrderData);
        _buildings->get_updateSignal().add(this, &Self::updateViewOrderData);
        _orders->get_updateSignal().add(this, &Self::updateViewOrderData);
        onActiveTownChangedHandler();
        const auto curator = DataAdvisor::getByType(DataAdvisor::TYPE_CURATOR);
        if (curator && !_advisors->isAdvisorCurrentlyActive(DataAdvisor::TYPE_CURATOR))
            _view->set_bannerAdvisorData(*curator);
    }

    void onActiveTownChangedHandler() override {
        // Shows what is already known at once. If the town has build data, a refresh runs behind
        // the list; if it has none, the request goes through waitFor(), as there is nothing to
        // show yet.
        updateViewOrderData();
        if (_buildData->getBuildingBuildDataForTown(_towns->get_activeTownId()))
            _buildData->updateIfOutdated();
        else
            waitFor([this] { _buildData->updateIfOutdated(); });
    }

    void updateViewOrderData() {
        const int town = _towns->get_activeTownId();
        const auto buildData = _buildData->getBuildingBuildDataForTown(town);
        const auto levels = _buildings->getBuildingsForTown(town);
        // Without build data or levels the items can't be made, so the list is emptied and
        // keepAnswer() isn't reached.
        if (!buildData || !levels) return _view->clearOrders();
        keepAnswer();
        // Server time, not the device's clock, is the base for the items' times.
        _view->set_orders(BuildingOrdersFactory::createBuildingIOrderList(
            _orders->getBuildingOrdersForTown(town), *buildData, *levels, _heartbeat->get_currentServertime()));
    }

    void onSpeedup(int orderId) override { _orders->speedupOrder(orderId, _premium->finishBuildingOrderCost); }

    void onInstantBuy(const InstantBuyOrderVo& wish) override {
        // The model also needs to know whether the order is a demolition, so the order is looked
        // up by its id. If it has left the queue meanwhile, nothing is sent.
        for (const auto& order : _orders->getBuildingOrdersForTown(_towns->get_activeTownId()))
            if (order->id == wish.orderId) return _orders->instantBuyOrder({wish, order->isTearDown});
    }

    // Only the town's last order can be cancelled.
    void onCancel(const std::string&) override {
        // The town is read once and kept for the dialog, so that switching towns while it is open
        // can't turn the cancellation on another town.
        const int town = _towns->get_activeTownId();
        const auto orders = _orders->getBuildingOrdersForTown(town);
        if (_towns->tellsOfConquest() || orders.empty()) return;
        const auto dialog = cancelDialogFor(*orders.back());
        dialog->confirmText = _gettext("Yes");
        dialog->cancelText = _gettext("No");
        dialog->callback = {this, &Self::onCancelConfirmed, town};
        // cancelLastOrder() is given a town and no order id, so the question holds only while the
        // same order is last. With orders 11 and 12 it asks about 12; once 13 is added or 12 is
        // done, this turns false.
        dialog->isDue = [this, town, id = orders.back()->id] {
            return isLast(id, _orders->getBuildingOrdersForTown(town));
        };
        _showDialog->dispatch(dialog);
    }

    // A demolition gets a plain question. An upgrade also passes on the refund, which must not be
    // null here, and adds a warning worked out from the active town and that refund.
    Ref<DialogData> cancelDialogFor(const BuildingOrder& order) {
        if (order.isTearDown)
            return make<DialogData>(_gettext("Cancel demolition?"),
                                    _gettext("Are you sure you want to cancel the demolition?"));
        return make<ResourceDialogData>(_gettext("Cancel the upgrade?"),
                                        _gettext("Are you sure you want to cancel the upgrade?") + " " +
                                            _gettext("You will only get 90% of the spent resources back!") +
                                            warningOfLoss(_towns->get_activeTown(), *order.cancelRefund),
                                        order.cancelRefund);
    }

    void onCancelConfirmed(int townId) {
        // The sound follows the request directly, without waiting for its outcome.
        _orders->cancelLastOrder(townId);
        _sound->dispatch({SoundNames::CANCEL_CONSTRUCTION});
    }

    Inject<BuildingBuildDataModel> _buildData;
    Inject<BuildingOrderModel> _orders;
    Inject<BuildingOrderQueueOverlayScreen> _view;
    Inject<BuildingsModel> _buildings;
    Inject<HeartbeatModel> _heartbeat;
    Inject<PremiumFeaturesModel> _advisors;
    Inject<PremiumModel> _premium;
    Inject<ShowDialogSignal> _showDialog;
    Inject<SoundSignal> _sound;
    Inject<TownModel> _towns;
};

void wireBuildingOrderQueue(Wiring& wiring) {
    wiring.screen<BuildingOrderQueueOverlayScreen, BuildingOrderQueueOverlayScreenMediator>(
        ViewStates::BUILDING_QUEUE_SCREEN);
    wiring.mediator<BuildingOrderOverlayListItemRenderer, OrderRowMediator, OrderRow>();
}

}  // namespace korvadia
