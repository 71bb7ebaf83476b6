#pragma once

#include "models/town/OrderRules.h"
#include "ui/Kit.h"
#include "ui/lists/AbstractItemRenderer.h"

namespace korvadia {

class ListCollection;

// Base of the rows of all queues. A row only shows an order and raises events; the mediator of its screen acts.
class OrderRow : public AbstractItemRenderer<BaseOrderQueueItem> {
public:
    // These events bubble.
    static constexpr EventId<int> SPEEDUP{"OrderListItemRenderer.Speedup"};  // the order's id
    static constexpr EventId<const InstantBuyOrderVo&> INSTANT_BUY{"OrderListItemRenderer.Instantbuy"};
    // for units, carries their kind
    static constexpr EventId<const std::string&> CANCEL{"OrderListItemRenderer.Cancel"};

    static constexpr EventId<> DATA_UPDATED{"OrderListItemRenderer.DataUpdated"};

    void set_data(Ref<Counted> order) override;
    Ref<BaseOrderQueueItem> get_order() const { return get_item(); }

    // Called by the mediator.
    void set_state(const OrderState& state) { change(_state, state); }
    void set_halfBuildTimeCost(int gold) { change(_halfBuildTimeCost, gold); }

protected:
    // `isInstantBuyActive`: the gold button finishes the order at once; otherwise it halves the order's time.
    OrderRow(Ref<Layout> layout, bool isInstantBuyActive)
        : AbstractItemRenderer(std::move(layout)), _isInstantBuyActive(isInstantBuyActive) {}

    void connect(Button& cancel, Button& gold, Button& free);
    bool offersInstantBuy() const { return _isInstantBuyActive && _state.price; }
    bool isFree() const { return offersInstantBuy() && *_state.price == 0; }
    bool canBeHalved() const;
    bool isBlocked() const { return offersInstantBuy() && _state.isBlocked; }
    std::string get_blockedHint() const;

    const bool _isInstantBuyActive;
    OrderState _state;
    int _halfBuildTimeCost = 0;

private:
    void cancelButtonOnReleaseHandler();
    void onGoldButtonTriggered();
};

// Changes a list's items to these orders. Each row keeps its order, so that nothing moves away under the player's
// finger.
void showOrders(ListCollection& shown, const std::vector<Ref<BaseOrderQueueItem>>& orders);

}  // namespace korvadia
