/*
 * Builds the training box: an introduction, a grid of slots, a button that buys a slot and two
 * hints. The owner passes slot data to setTrainingSlots, which hands each entry to the renderer
 * with the same index, and separately calls showTime with the server time to refresh the
 * countdowns. Taps leave the queue as events, so nothing here starts an order or buys a slot.
 */
#include "screens/contest/TrainingQueue.h"

#include "foundation/dates/DateUtils.h"
#include "models/units/DataUnits.h"
#include "ui/bars/ProgressBarWithText.h"
#include "ui/navigation/TabScreen.h"
#include "widgets/boxes/BoxContainer.h"
#include "widgets/units/UnitImage.h"

namespace korvadia {

// One slot, in one of three states: locked, free with a plus button, or busy with a unit and its
// remaining time. All parts exist from the start, and show only switches their visibility.
class TrainingSlotItemRenderer : public LayoutGroup {
public:
    TrainingSlotItemRenderer() : LayoutGroup(column({.gap = scaled(4), .across = Align::stretch})) {
        auto* const slot = add<LayoutGroup>(make<AnchorLayout>());
        auto* const frame = slot->add<AssetLoadedImage>("inventory_slot");
        _units = slot->add<UnitImage>();
        _units->anchor().center();
        _addUnits = slot->add<KorvaButton>("BACKGROUND_GREEN BORDER_GOLD_THIN ICON_PLUS");
        // The slot and the button take the size of the frame picture, so the whole slot area
        // reacts to a tap when it is free.
        for (Control* const whole : {static_cast<Control*>(slot), static_cast<Control*>(_addUnits)})
            whole->resize(frame->get_width(), frame->get_height());
        _addUnits->set_name("addUnits");
        _addUnits->set_customTriggered(TrainingQueue::ADD_UNITS_REQUESTED);
        _lock = slot->add<AssetLoadedImage>("lock");
        _lock->anchor().center();
        // The frame and the lock are decoration and must not take touches meant for the button.
        for (DisplayObject* still : {static_cast<DisplayObject*>(frame), static_cast<DisplayObject*>(_lock)})
            still->set_touchable(false);
        _time = add<ProgressBarWithText>("townOverviewProgressBarGreen");
        _time->set_touchable(false);
        // Starts as a free, unlocked slot, so that the parts are consistent before the first data
        // arrives.
        show({});
    }

    // Keeps the order for showTime, which writes the time text. A lock hides the plus button but
    // not a running order.
    void show(const TrainingSlotVo& slot) {
        _order = slot.order;
        _lock->set_visible(slot.isLocked);
        _addUnits->set_visible(!slot.isLocked && !_order);
        _addUnits->set_isEnabled(slot.isEnabled);
        _units->set_visible(bool(_order));
        _time->set_visible(bool(_order));
        if (!_order) return;
        // A unit type that isn't in the data still gets a picture, that of the unknown unit.
        auto unit = DataUnits::getUnitByID(_order->unitType);
        if (!unit) unit = DataUnits::getUnknownUnit();
        unit->total = _order->unitsLeft;
        _units->set_unitData(unit);
    }

    // An order that hasn't begun yet shows its whole duration.
    void showTime(double serverTimeMs) {
        if (!_order) return;
        // The order's times are in seconds, the server time in milliseconds. For an order from
        // 1000 to 1600, a server time of 900000 ms gives 600 seconds, 1200000 ms gives 400, and
        // 1700000 ms is clamped to 0.
        const double from = std::max(_order->createdAt, serverTimeMs / 1000);
        _time->set_text(DateUtils::convertSecondsToFormattedString(std::max(0.0, _order->toBeCompletedAt - from)));
    }

private:
    Ref<TrainingOrderData> _order;
    UnitImage* _units;
    KorvaButton* _addUnits;
    AssetLoadedImage* _lock;
    ProgressBarWithText* _time;
};

TrainingQueue::TrainingQueue() : LayoutGroup(column({.across = Align::stretch})) {
    auto* const box = add<BoxContainer>();
    box->setTitle(_gettext("Training"));
    const auto addText = [&](const std::string& text, const std::string& style = {}) {
        box->addToContentContainer(make<Label>(text, style + " MULTILINE ALIGN_CENTER"))->anchor().percentWidth(100);
    };
    addText(_gettext("Soldiers of your cities train the athlete. What they teach him makes him better step by step."));
    auto* const slots = box->addToContentContainer(
        make<LayoutGroup>(tiles({.gap = scaled(10),
                                 .rowGap = scaled(15),
                                 .columns = TabScreen::get_shouldUseHorizontalLayout() ? 4 : 2,
                                 .align = Align::center})));
    slots->anchor().percentWidth(100);
    // Creates exactly as many renderers as Slots has entries, which setTrainingSlots relies on
    // when it indexes _slots without a check.
    for (int i = 0; i < KorvathlonTrainingOrders::SLOTS; ++i) _slots.push_back(slots->add<TrainingSlotItemRenderer>());
    _buySlot = box->addToContentContainer(make<GoldButton>(_gettext("Unlock slot")));
    _buySlot->set_customTriggered(BUY_SLOT_REQUESTED);
    addText(_gettext("Tap a free slot to choose units of the active city."));
    addText(_gettext("Units that train the athlete don't come back."), "RED_TEXT");
}

void TrainingQueue::setTrainingSlots(const Slots& slots) {
    for (std::size_t i = 0; i < slots.size(); ++i) _slots[i]->show(slots[i]);
}

void TrainingQueue::showBuySlotButton(bool isShown) { setShown(*_buySlot, isShown); }

void TrainingQueue::showTime(double serverTimeMs) {
    for (auto* const slot : _slots) slot->showTime(serverTimeMs);
}

}  // namespace korvadia
