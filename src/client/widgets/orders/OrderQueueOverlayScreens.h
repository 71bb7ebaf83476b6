#pragma once

#include "core/Mediator.h"
#include "ui/navigation/BaseOverlayFrameScreen.h"
#include "widgets/orders/OrderRow.h"

namespace korvadia {

class ActiveTownChangedSignal;
class BluePromotionBanner;
class FeatureModel;
class KorvaScrollContainer;
class List;
class OverlayFrameSignalMap;
struct StaticAdvisorData;

// A queue in the overlay frame. A subclass adds the list, and places the text of the empty queue.
class BaseOrderQueueOverlayScreen : public BaseOverlayFrameScreen {
public:
    // Bubbles, with the id of the building's view state.
    static constexpr EventId<std::string> GO_TO_BUILDING_EVENT{"OrderQueueEventMap.GO_TO_BUILDING_EVENT"};

    void set_isInstantBuyActive(bool isActive) { _isInstantBuyActive = isActive; }  // before the first orders

protected:
    BaseOrderQueueOverlayScreen(std::string titleText, std::string emptyQueueText);

    void showNumberOfOrders(std::size_t count);  // in the title

    Label* const _queueEmptyTextRenderer;
    bool _isInstantBuyActive = false;

private:
    const std::string _titleText;
    std::size_t _numberOfOrders = 0;
};

// A queue with a plain list, and below it an advisor's banner and the way to the building.
class AListOrderQueueOverlayScreen : public BaseOrderQueueOverlayScreen {
public:
    void set_orders(const std::vector<Ref<BaseOrderQueueItem>>& orders);
    void clearOrders();  // the orders are unknown: shows neither rows nor the text of an empty queue
    void set_bannerAdvisorData(const StaticAdvisorData& advisor);

protected:
    struct Texts {
        std::string title, emptyQueue, goToButton;
        std::string_view goToEventTarget;
    };
    explicit AListOrderQueueOverlayScreen(const Texts& texts);

    virtual Ref<OrderRow> itemRendererFactory() const = 0;

private:
    KorvaScrollContainer* _scrollContainer;
    List* _list;
    BluePromotionBanner* _promotionBanner = nullptr;
};

// Sets up the frame and the rows' mode. A subclass gives the orders whenever they or the town change.
class BaseOrderQueueOverlayScreenMediator : public Mediator {
public:
    void onRegister() override;

protected:
    virtual void onCancel(const std::string& unitKind) = 0;
    virtual void onSpeedup(int orderId) = 0;
    virtual void onInstantBuy(const InstantBuyOrderVo& wish) = 0;
    virtual void onActiveTownChangedHandler() = 0;

private:
    void navigateToBuilding(const std::string& viewstateId);

    Inject<ActiveTownChangedSignal> _activeTownChanged;
    Inject<FeatureModel> _features;
    Inject<NavigationSignal> _navigation;
    Inject<OverlayFrameSignalMap> _frame;
};

}  // namespace korvadia
