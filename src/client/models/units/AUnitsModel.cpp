/*
 * Lets the player halve, finish or cancel recruitments. Each order first opens a dialog with a
 * condition that looks the recruitment up again by its id, as it may end or change while the
 * player decides. Once he agrees, the request is sent: through _premium if it costs gold,
 * otherwise directly with give. Completed speedups and cancellations are announced with the
 * recruit list in _units.
 */
#include "models/units/AUnitsModel.h"

#include "foundation/texts/Underscore.h"
#include "messages/ShowDialogSignal.h"
#include "messages/SoundNames.h"
#include "models/gods/GodsModel.h"
#include "models/premium/PremiumModel.h"
#include "models/town/CheckResourceOverflow.h"
#include "models/town/ResourceDialogData.h"
#include "models/town/TownModel.h"
#include "models/units/DataUnits.h"
#include "models/units/UnitOrderModel.h"
#include "server/Session.h"
#include "server/api/ApiRequest.h"
#include "server/sync/NotificationPollingService.h"
#include "server/time/HeartbeatModel.h"

namespace korvadia {

void AUnitsModel::reset() {
    ReadingModel::reset();
    _units.clear();
    _premium.reset();
}

void AUnitsModel::speedupOrder(const UnitOrderQueueItem& order) {
    const int gold = _goldPrices->unitOrderBuildTimeReductionCost;
    // whileThereIs runs here, while the dialog is being prepared, so later checks compare with the
    // order as it was when the player was asked.
    const auto isLongEnough = [this, id = order.orderId, town = order.townId,
                               isThere = whileThereIs(order.orderId, true)] {
        // Has to come first, as the order looked up below is used without a check for null.
        if (!isThere()) return false;
        const auto now = _orders->getAnyOrderById(id, town);
        const OrderTime time = now->timeAt(_heartbeat->get_currentServertime());
        // A waiting order has not begun, so its remaining seconds don't matter. A running one must
        // still have enough time left to be shortened.
        return time.isWaiting || now->isAbleToSpeedUpOrder(time.secondsLeft);
    };
    _premium.ask(
        {GoldSpending::UNIT_BUILD_TIME, _gettext("Reduce the recruitment time by half"),
         _ngettext("Reduce recruitment time by 50% for %s gold?", "Reduce recruitment time by 50% for %s gold?", gold)},
        gold, {this, &AUnitsModel::speedupQueueItemConfirmed, order.orderId, order.unitType}, isLongEnough);
}

// The signal reads _units when the request is complete, so it carries the list of that moment.
void AUnitsModel::speedupQueueItemConfirmed(int orderId, const std::string& kind) {
    _premium.send(orderId,
                  ApiRequest("ApiUnitOrders", "finishForGoldAndReturnOrders")
                      .with("unit_type", kind)
                      .with("order_id", orderId)
                      .provenBy(_orders->howSoonOver(orderId)),
                  SoundNames::PREMIUM_RECRUITING_TIME,
                  {this, [this] { unitsAPISignal->dispatch(UnitsApiSignalMap::SPEEDUP_COMPLETE, _units); }});
}

void AUnitsModel::instantBuyOrder(const InstantBuyOrderVo& wish) {
    // A negative price counts as 0. The same number is shown in the question and sent as the
    // costs, so the player agrees to exactly what is requested.
    const int gold = std::max(0, wish.goldCosts);
    _premium.ask({GoldSpending::INSTANT_BUY_UNITS, _gettext("Train all units immediately"),
                  _ngettext("Do you really want to complete the training of your units instantly for %s gold?",
                            "Do you really want to complete the training of your units instantly for %s gold?", gold)},
                 gold, {this, &AUnitsModel::onInstantBuyConfirmed, wish.orderId, gold}, whileThereIs(wish.orderId));
}

// Keeps the town that is active now, so the order is still looked up there if the player switches
// towns before he answers.
std::function<bool()> AUnitsModel::whileThereIs(int orderId, bool isHalving) {
    return whileUnchanged(
        [this, orderId, town = _session->activeTownId] { return _orders->getAnyOrderById(orderId, town); }, isHalving);
}

void AUnitsModel::onInstantBuyConfirmed(int orderId, int goldCosts) {
    // Registered before the request is sent, so that it is in place before an answer can arrive.
    _polling->registerForNotification("UnitOrder");
    _premium.send(orderId,
                  ApiRequest("ApiUnitOrder", "buyInstant")
                      .with("order_id", orderId)
                      .with("costs", goldCosts)
                      .provenBy(_orders->howSoonOver(orderId)),
                  SoundNames::PREMIUM_BUILD_TIME);
}

// The refunds are per unit and count for the units still to be recruited: 40 wood each with 3 left
// gives 120. Without refunds the result is an empty object, not null, so callers can use it
// unchecked.
Ref<ResourcesVo> AUnitsModel::refundOf(const UnitOrderQueueItem& order) {
    const auto refund = make<ResourcesVo>();
    if (!order.refunds) return refund;
    // The product is a double, so it can't overflow an int before boundedInt limits it.
    const auto forAll = [&](double one) { return boundedInt(one * order.itemsLeft); };
    refund->set_wood(forAll(order.refunds->get_wood()));
    refund->set_stone(forAll(order.refunds->get_stone()));
    refund->set_iron(forAll(order.refunds->get_iron()));
    refund->favor = forAll(order.refunds->favor);
    return refund;
}

void AUnitsModel::askToCancel(const UnitOrderQueueItem& order, const std::string& kind, Ref<ResourcesVo> refund) {
    const auto town = _towns->getTownById(order.townId);
    const auto unit = DataUnits::getUnitByID(order.itemType);  // the town may have left the god of these creatures
    // A unit bound to one god takes that god's favor, even if the town now worships another. For
    // units of "all" gods, or an unknown unit, the town's god counts.
    const std::string god = unit && unit->godType != "all" ? unit->godType : town ? town->godType : "";
    const auto dialog = make<ResourceDialogData>(_gettext("Cancel recruitment?"),
                                                 _gettext("Are you sure you want to cancel the recruitment?") + " " +
                                                     _gettext("You will only get 50% of the spent resources back!") +
                                                     warningOfLoss(town, *refundOf(order), _gods->getFavorFor(god)),
                                                 std::move(refund));
    dialog->callback = {this, &AUnitsModel::onCancelConfirmed, order.orderId, kind};
    // Checks the town's present queue, as another order of the same type may have been added
    // behind this one. It keeps ids instead of the order, which may be gone by then.
    dialog->isDue = [this, id = order.orderId, town = order.townId, unitType = order.unitType] {
        return isLast(id, _orders->getUnitOrdersForTown(town, unitType));
    };
    _showDialog->dispatch(dialog);
}

void AUnitsModel::onCancelConfirmed(int orderId, const std::string& kind) {
    // The request names the kind but not the order, so it relies on the isDue check that this
    // order is the last. The id serves here to prove whether the cancellation has worked.
    give(ApiRequest("ApiUnitOrders", "cancelAndReturnOrders")
             .with("unit_type", kind)
             .provenBy(_orders->howSoonOver(orderId))
             .onSuccess(this, &AUnitsModel::onCancelComplete));
}

// An empty result announces nothing.
void AUnitsModel::onCancelComplete(Json result) {
    if (result) unitsAPISignal->dispatch(UnitsApiSignalMap::CANCEL_UNIT_COMPLETE, _units);
}

std::vector<Ref<IOrder>> AUnitsModel::getIOrdersFromUnitOrderQueueVOs(
    const std::vector<Ref<UnitOrderQueueItem>>& orders) const {
    for (std::size_t i = 0; i < orders.size(); ++i) {
        orders[i]->setCurrentTime(_heartbeat->get_currentServertime());
        // Compares neighbors, so orders of a type must stand together: types A, A, B mark the
        // second and third, but A, B, A would mark all three.
        orders[i]->set_cancelable(i + 1 == orders.size() || orders[i + 1]->unitType != orders[i]->unitType);
    }
    return {orders.begin(), orders.end()};
}

}  // namespace korvadia
