/*
 * Shows the active town's research orders in two places, as a tab of the academy and as a pop-up.
 * In both mediators, new data and order updates lead to showOrders, which reads the orders afresh
 * and hands the whole list to the view. Speeding up, buying and cancelling go the other way, to
 * the academy model. On a change of town the tab also requests new data, while the pop-up just
 * shows the orders again.
 */
#include "messages/ViewStates.h"
#include "screens/academy/ActiveAcademy.h"
#include "server/FeatureModel.h"
#include "widgets/orders/BaseOrderQueueScreen.h"
#include "widgets/orders/OrderQueueOverlayScreens.h"
#include "widgets/orders/OverlayListItemRenderer.h"

namespace korvadia {

// The research queue as a tab of the academy

struct AcademyOrderQueueScreen : BaseOrderQueueScreen {
    AcademyOrderQueueScreen() : BaseOrderQueueScreen(_gettext("No research in progress at the moment.")) {}
};

class AcademyOrderQueueScreenMediator : public BaseOrderQueueScreenMediator<AcademyOrderQueueScreen> {
    void onRegister() override {
        BaseOrderQueueScreenMediator::onRegister();
        // Set before the first orders are shown. It is read once per registration, so this
        // mediator does not follow later changes of the feature.
        _view->set_isInstantBuyActive(_features->isInstantBuyEnabled);
        // Shows what is already known of the new town right away; the answer to the request brings
        // a second showOrders through DATA_UPDATED.
        _academy.townChanged->add(this, [this] {
            _academy.model->getAcademyData();
            showOrders();
        });
        _academy.model->academySignalMap->add(AcademyAPISignalMap::DATA_UPDATED, this,
                                              &AcademyOrderQueueScreenMediator::showOrders);
        _academy.researchOrders->get_updateSignal().add(this, &AcademyOrderQueueScreenMediator::showOrders);
        showOrders();
    }

    void showOrders() { _view->set_orders(_academy.orders()); }

    void onSpeedup(int orderId) override { _academy.model->speedupOrder(orderId); }
    void onInstantBuy(const InstantBuyOrderVo& wish) override { _academy.model->instantBuyOrder(wish); }
    // The id passed in is ignored: cancelling applies to the last order of the queue.
    void onCancel(const std::string&) override { _academy.cancelLastOrder(); }

    ActiveAcademy _academy;
    Inject<FeatureModel> _features;
};

// The research queue as a pop-up over town or map

class AcademyResearchQueueOverlayScreen : public AListOrderQueueOverlayScreen {
public:
    AcademyResearchQueueOverlayScreen()
        : AListOrderQueueOverlayScreen({_gettext("noun|Research"), _gettext("No research in progress at the moment."),
                                        _gettext("To the academy"), ViewStates::BUILDING_ACADEMY}) {}

private:
    // Hands the flag over when a row is made.
    Ref<OrderRow> itemRendererFactory() const override { return make<OverlayListItemRenderer>(_isInstantBuyActive); }
};

class AcademyResearchQueueOverlayScreenMediator : public BaseOrderQueueOverlayScreenMediator {
    using Self = AcademyResearchQueueOverlayScreenMediator;

    void onRegister() override {
        BaseOrderQueueOverlayScreenMediator::onRegister();
        _academy.model->academySignalMap->add(AcademyAPISignalMap::DATA_UPDATED, this, &Self::showOrders);
        _academy.researchOrders->get_updateSignal().add(this, &Self::showOrders);
        showOrders();
    }

    void showOrders() { _view->set_orders(_academy.orders()); }

    // Overrides a handler of the base class, so this mediator does not add itself to townChanged.
    void onActiveTownChangedHandler() override { showOrders(); }
    void onSpeedup(int orderId) override { _academy.model->speedupOrder(orderId); }
    void onInstantBuy(const InstantBuyOrderVo& wish) override { _academy.model->instantBuyOrder(wish); }
    void onCancel(const std::string&) override { _academy.cancelLastOrder(); }

    ActiveAcademy _academy;
    // The base class is not a template over the screen, unlike the tab's, so the view is injected
    // here by its own class.
    Inject<AcademyResearchQueueOverlayScreen> _view;
};

void wireResearchQueueScreens(Wiring& wiring) {
    wiring.holderScreen<AcademyOrderQueueScreen, AcademyOrderQueueScreenMediator>(ViewStates::BUILDING_ACADEMY,
                                                                                  AcademyScreenIds::QUEUE);
    constexpr auto tabs = ViewStates::ACTIVITIES_TAB_SCREEN;
    // The same pop-up is registered under its own path and under three tabs of the activities
    // screen.
    for (const auto& path :
         {ViewStates::RESEARCH_QUEUE_SCREEN, tabs / "TabNotifications", tabs / "TabMovements", tabs / "TabSpells"})
        wiring.screen<AcademyResearchQueueOverlayScreen, AcademyResearchQueueOverlayScreenMediator>(path);
}

}  // namespace korvadia
