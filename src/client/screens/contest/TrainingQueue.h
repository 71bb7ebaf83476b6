#pragma once

#include "models/contest/KorvathlonTrainingOrders.h"
#include "screens/contest/KorvathlonScreen.h"

namespace korvadia {

class TrainingSlotItemRenderer;

struct TrainingSlotVo {
    bool isLocked = false;
    bool isEnabled = true;         // whether the town has units for this slot
    Ref<TrainingOrderData> order;  // null: the slot is free
};

// The slots in which units train the athlete, and a button that buys another slot.
class TrainingQueue : public LayoutGroup {
public:
    static constexpr EventId<> BUY_SLOT_REQUESTED{"buySlotRequested"};    // both events bubble
    static constexpr EventId<> ADD_UNITS_REQUESTED{"addUnitsRequested"};  // raised by a free slot

    using Slots = std::array<TrainingSlotVo, KorvathlonTrainingOrders::SLOTS>;

    TrainingQueue();

    void setTrainingSlots(const Slots& slots);
    void setBuySlotPrice(int gold) { _buySlot->set_price(gold); }
    void showBuySlotButton(bool isShown);
    void showTime(double serverTimeMs);

private:
    std::vector<TrainingSlotItemRenderer*> _slots;
    GoldButton* _buySlot;
};

}  // namespace korvadia
