#pragma once

#include "ui/BaseMediator.h"
#include "widgets/holder/BaseScreen.h"
#include "widgets/orders/OrderRow.h"

namespace korvadia {

class List;

// A queue as a tab of a holder.
class BaseOrderQueueScreen : public BaseScreen {
public:
    void set_isInstantBuyActive(bool isActive) { _isInstantBuyActive = isActive; }  // before the first orders
    void set_orders(const std::vector<Ref<BaseOrderQueueItem>>& orders);

protected:
    explicit BaseOrderQueueScreen(std::string noItemsInTheQueue);

    virtual Ref<OrderRow> listItemRendererFactory() const;  // an OrderListItemRenderer
    void refreshLayout() override;

    bool _isInstantBuyActive = false;

private:
    List* _list;
    Label* _copyTextRenderer;
};

// Base of the mediators of a BaseOrderQueueScreen. A subclass sets the screen's mode, and gives it the orders whenever
// they or the town change.
template <class View>
class BaseOrderQueueScreenMediator : public BaseMediator<View> {
public:
    void onRegister() override {
        this->_view->on(OrderRow::CANCEL, this, &BaseOrderQueueScreenMediator::onCancel);
        this->_view->on(OrderRow::SPEEDUP, this, &BaseOrderQueueScreenMediator::onSpeedup);
        this->_view->on(OrderRow::INSTANT_BUY, this, &BaseOrderQueueScreenMediator::onInstantBuy);
    }

protected:
    virtual void onCancel(const std::string& unitKind) = 0;
    virtual void onSpeedup(int orderId) = 0;
    virtual void onInstantBuy(const InstantBuyOrderVo& wish) = 0;
};

}  // namespace korvadia
