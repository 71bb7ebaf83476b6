#pragma once

#include "models/town/OrderRules.h"
#include "ui/Kit.h"
#include "ui/lists/AbstractItemRenderer.h"

namespace korvadia {

class ListCollection;

// What the rows of all queues have in common. A row only shows and tells: the mediator of its screen acts.
class OrderRow : public AbstractItemRenderer<BaseOrderQueueItem> {
public:
    // These bubble.
    static constexpr EventId<int> SPEEDUP{"OrderListItemRenderer.Speedup"};  // the order's id
    static constexpr EventId<const InstantBuyOrderVo&> INSTANT_BUY{"OrderListItemRenderer.Instantbuy"};
    static constexpr EventId<const std::string&> CANCEL{"OrderListItemRenderer.Cancel"};  // of units: their kind

    static constexpr EventId<> DATA_UPDATED{"OrderListItemRenderer.DataUpdated"};

    void set_data(Ref<Counted> order) override;
    Ref<BaseOrderQueueItem> get_order() const { return get_item(); }

    // From its mediator.
    void set_state(const OrderState& state) { change(_state, state); }
    void set_halfBuildTimeCost(int gold) { change(_halfBuildTimeCost, gold); }

protected:
    // Its gold button finishes the order at once, or else halves its time.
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

// Makes a list's items these orders. A row stays with its order, so nothing moves away under a finger.
void showOrders(ListCollection& shown, const std::vector<Ref<BaseOrderQueueItem>>& orders);

}  // namespace korvadia
