/*
 * Holds what an icon shows as plain values, which the setters store through change(). Two results
 * are derived on request: the state from three flags, and the waiting orders from the order count
 * and the active order. The badge and the bar start as null and are made when they are needed.
 */
#pragma once

#include "models/town/Orders.h"
#include "ui/Kit.h"

namespace korvadia {

class ProgressBarWithHeartbeat;

// A building's medallion in the tech tree, with its level, a sign for its state, and its orders.
class BuildingIcon : public Control {
public:
    // The numbers index the table of looks in BuildingIcon.cpp, so both must be reordered
    // together.
    enum class State { orderable, unaffordable, locked, highest };

    BuildingIcon(const std::string& buildingIconName, int side);

    void set_level(int level) { change(_level, level); }
    void set_isMaxLevel(bool isMax) { change(_isMaxLevel, isMax); }
    void set_hasSufficientResources(bool has) { change(_hasSufficientResources, has); }
    void set_hasMissingDependencies(bool has) { change(_hasMissingDependencies, has); }
    void set_orders(const std::vector<Ref<BuildingOrder>>& orders) { change(_orderCount, int(orders.size())); }
    void set_activeOrder(Ref<BuildingOrder> order);
    void set_isPressed(bool isPressed) { change(_isPressed, isPressed); }

    int get_level() const { return _level; }
    State get_state() const;
    // The active order is part of the count: three orders with one active leave two waiting.
    // Between the two setters this can drop to -1, which showWaitingOrders() treats as none.
    int get_waitingOrders() const { return _orderCount - (_activeOrder ? 1 : 0); }
    const Ref<BuildingOrder>& get_activeOrder() const { return _activeOrder; }

protected:
    void draw() override;

private:
    void showState();
    void showWaitingOrders();

    const int _side;
    int _level = 0, _orderCount = 0;
    bool _isMaxLevel = false, _hasSufficientResources = false, _hasMissingDependencies = false, _isPressed = false;
    Ref<BuildingOrder> _activeOrder;

    // Fields are initialised in this order, so the medallion is added first and the level text
    // after its plate.
    AssetLoadedImage* _medallion;
    AssetLoadedImage* _sign = add<AssetLoadedImage>("");
    AssetLoadedImage* _levelPlate = add<AssetLoadedImage>("icon-bg");
    Label* _levelText = add<Label>("", "BOLD WHITE_TEXT NO_GLOW");
    LayoutGroup* _waiting = nullptr;
    Label* _waitingText = nullptr;
    ProgressBarWithHeartbeat* _bar = nullptr;
};

}  // namespace korvadia
