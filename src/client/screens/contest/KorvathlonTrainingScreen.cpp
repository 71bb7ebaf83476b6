/*
 * Shows the training tab: the athlete's level, the queue of training slots and the boost. The
 * mediator redraws at three depths: show for everything, showSlots when orders, units or the
 * active town change, and showTimes on every beat; each of the first two ends by calling the next.
 * Requests come up from the components as events. Adding units opens a dialog, while a slot or a
 * boost goes through a question about gold, and only a confirmed answer reaches the athlete's
 * model.
 */
#include "messages/ViewStates.h"
#include "models/town/TownModel.h"
#include "models/town/TownSignals.h"
#include "models/units/UnitsModel.h"
#include "screens/contest/BoostComponent.h"
#include "screens/contest/KorvathlonSelectUnitsDialog.h"
#include "screens/contest/LevelProgressIndicator.h"
#include "screens/contest/TrainingQueue.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"

namespace korvadia {

class KorvathlonTrainingScreen : public KorvathlonScreen {
public:
    // The help page about training points, counted from zero.
    static constexpr int INFO_PAGE_INDEX = 2;

    LevelProgressIndicator& get_level() const { return *_level; }
    TrainingQueue& get_queue() const { return *_queue; }
    BoostComponent& get_boost() const { return *_boost; }

private:
    // These initialisers add the components to the scroll container, so the order of the fields is
    // their order on the screen.
    LevelProgressIndicator* _level = _scrollContainer->add<LevelProgressIndicator>(INFO_PAGE_INDEX);
    TrainingQueue* _queue = _scrollContainer->add<TrainingQueue>();
    BoostComponent* _boost = _scrollContainer->add<BoostComponent>();
};

class KorvathlonTrainingScreenMediator : public LevelMediator<KorvathlonTrainingScreen> {
    using Self = KorvathlonTrainingScreenMediator;

    void onRegister() override {
        LevelMediator::onRegister();
        _view->on(TrainingQueue::ADD_UNITS_REQUESTED, this, &Self::onAddUnitsRequested);
        _view->on(TrainingQueue::BUY_SLOT_REQUESTED, this, &Self::onBuySlotRequested);
        _view->on(BoostComponent::BUY_BOOST_REQUESTED, this, &Self::onBuyBoostRequested);
        _orders->get_updateSignal().add(this, &Self::showSlots);
        _units->get_updateSignal().add(this, &Self::showSlots);
        _activeTownChanged->add(this, &Self::showSlots);
        _heartbeat->beatPerSecond->add(this, &Self::showTimes);
        // Asked for last, when the listeners are in place; the answer then reaches showSlots
        // through the update signal.
        _orders->getTrainingOrders();
    }

    void show() override {
        _view->get_level().showAthlete(*_athlete, *_skin);
        _view->get_queue().setBuySlotPrice(slotPrice());
        // Once all slots are open there is none left to buy, and the button goes.
        _view->get_queue().showBuySlotButton(openSlots() < KorvathlonTrainingOrders::SLOTS);
        _view->get_boost().showOffer(*_contest);
        showSlots();
    }

    void showSlots() {
        // The check for towns comes first because without one there is no active town to
        // dereference.
        const bool hasUnits = _towns->get_hasTowns() && _units->hasUnitsForAttackSpotInTown(*_towns->get_activeTown());
        const auto orders = _orders->getTrainingOrdersVector();
        TrainingQueue::Slots slots;
        // Order i goes into slot i. If two slots are open and one order is running, slot 0 shows
        // the order, slot 1 is free and the rest are locked. A slot without an order gets a null
        // pointer.
        for (int i = 0; i < static_cast<int>(slots.size()); ++i)
            slots[i] = {.isLocked = i >= openSlots(),
                        .isEnabled = hasUnits,
                        .order = i < static_cast<int>(orders.size()) ? orders[i] : nullptr};
        _view->get_queue().setTrainingSlots(slots);
        // Fills in the remaining times at once; otherwise newly set slots would lack them until
        // the next beat.
        showTimes();
    }

    void showTimes() {
        _view->get_queue().showTime(_heartbeat->get_currentServertime());
        _view->get_boost().showTime(*_athlete, *_contest);
    }

    // Slots open from the start plus the extra ones. The sum is taken in double, so a large count
    // can't overflow an int.
    double openSlots() const {
        return double(KorvathlonTrainingOrders::DEFAULT_OPENED_SLOTS) + _athlete->getExtraSlotCount();
    }
    // The price depends on how many extra slots there are, so it is looked up on each call and not
    // stored.
    int slotPrice() const { return _contest->getCurrentSlotPrice(_athlete->getExtraSlotCount()); }

    void onAddUnitsRequested() {
        const auto choice = make<KorvathlonSelectUnitsDialogData>();
        // The callback is stored in the data object itself, so it captures a plain pointer: a
        // counted reference would make the object keep itself alive. The pointer is valid as long
        // as the callback's owner exists.
        choice->callback = {this, [this, chosen = choice.get()] {
                                // The amount is 0 if nothing is chosen, for example when the units
                                // have gone meanwhile; then no training starts.
                                if (chosen->amount > 0) _athlete->startTraining(chosen->unitType, chosen->amount);
                            }};
        _showDialog->dispatch(choice);
    }

    void onBuySlotRequested() {
        const auto text = [](int price) {
            return _ngettext("Do you want to unlock another training slot for %s gold?",
                             "Do you want to unlock another training slot for %s gold?", price);
        };
        // The price is worked out anew when the question is made, so it fits the number of slots
        // at that moment.
        askForGold(
            GoldSpending::KORVATHLON_BUY_SLOT, _gettext("Unlock training slot"), text, [this] { return slotPrice(); },
            [this] { _athlete->buySlot(); });
    }

    void onBuyBoostRequested() {
        const auto text = [](int price) {
            return _ngettext("Do you want to boost the training for %s gold?",
                             "Do you want to boost the training for %s gold?", price);
        };
        // The boost's cost comes straight from the contest's data and, unlike that of a slot,
        // takes no account of earlier purchases here.
        askForGold(
            GoldSpending::KORVATHLON_TRAINING_BOOST, _gettext("Boost the training"), text,
            [this] { return _contest->get_trainingBonusCosts(); }, [this] { _athlete->buyBoost(); });
    }

    Inject<ActiveTownChangedSignal> _activeTownChanged;
    Inject<HeartbeatModel> _heartbeat;
    Inject<KorvathlonTrainingOrders> _orders;
    Inject<TownModel> _towns;
    Inject<UnitsModel> _units;
};

// The name after the slash has to match the id of the training tab in the tab screen.
void wireKorvathlonTrainingScreen(Wiring& wiring) {
    wiring.screen<KorvathlonTrainingScreen, KorvathlonTrainingScreenMediator>(ViewStates::KORVATHLON_TAB_SCREEN /
                                                                              "KorvathlonTrainingScreen");
}

}  // namespace korvadia
