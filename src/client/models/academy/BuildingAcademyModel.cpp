/*
 * Loads the academy of the active town and sends the player's research orders to the server.
 * Reading runs from getAcademyData through parseResultData to set_data, which keeps the result and
 * announces it. A new research is requested at once, while reverting, cancelling, halving and
 * instant completion first go through a question and continue in the matching Confirmed method.
 * What costs gold is asked and sent through _premium, the other orders through give. The running
 * orders in _orders supply what provenBy receives and decide how long a question about an order
 * remains valid.
 */
#include "models/academy/BuildingAcademyModel.h"

#include "foundation/texts/Underscore.h"
#include "messages/ShowDialogSignal.h"
#include "messages/SoundNames.h"
#include "messages/SoundSignal.h"
#include "models/academy/DataResearches.h"
#include "models/academy/ResearchesModel.h"
#include "models/premium/PremiumModel.h"
#include "models/town/CheckResourceOverflow.h"
#include "models/town/ResourceDialogData.h"
#include "models/town/TownModel.h"
#include "server/FeatureModel.h"
#include "server/api/ApiRequest.h"
#include "server/sync/NotificationPollingService.h"
#include "server/time/HeartbeatModel.h"

namespace korvadia {

// After this the getters for research and culture points return 0 until data is set again.
void BuildingAcademyModel::reset() {
    ReadingModel::reset();
    _data = nullptr;
    _premium.reset();
}

void BuildingAcademyModel::getAcademyData() {
    askForTown(ApiRequest("ApiMobileAcademy", "getData"), {this, &BuildingAcademyModel::onAcademyDataLoaded});
}

// The AcademyData is new for each answer, but its researches are the shared records of
// DataResearches. Parsing therefore also changes what an AcademyData from an earlier answer shows.
Ref<AcademyData> BuildingAcademyModel::parseResultData(Json result) const {
    const auto data = make<AcademyData>();
    data->isRevoltWorld = _features->isRevoltWorld;
    data->parseMetaData(result);
    data->parseResearches(result["researches"]);
    return data;
}

void BuildingAcademyModel::set_data(Ref<AcademyData> data) {
    _data = std::move(data);
    academySignalMap->dispatch(AcademyAPISignalMap::DATA_UPDATED, _data);
}

void BuildingAcademyModel::requestResearch(const std::string& researchId, bool hideToasts) {
    if (_towns->tellsOfConquest()) return;
    const int townId = _towns->get_activeTownId();
    // Town and id are captured by value, so the predicate still describes this request if the
    // active town changes or the caller's string is gone when it is evaluated.
    const auto isSuch = [=](const ResearchOrder& order) {
        return order.townId == townId && order.itemType == researchId;
    };
    ApiRequest request("ApiMobileAcademy", "researchAndReturnData");
    request.shouldHideSuccessToast = hideToasts;
    give(request.with("id", researchId)
             .provenBy(_orders->howMany(isSuch))
             .onSuccess(this, &BuildingAcademyModel::onResearchStarted, townId));
}

void BuildingAcademyModel::onResearchStarted(Json result, int townId) {
    // The player may have switched towns since the request. An answer for another town must not be
    // parsed, because that would overwrite both _data and the shared research records with the
    // wrong town's state. RESEARCH_STARTED goes out in either case, but DATA_UPDATED doesn't,
    // since the field is set without set_data.
    if (result && townId == _towns->get_activeTownId()) _data = parseResultData(result);
    academySignalMap->dispatch(AcademyAPISignalMap::RESEARCH_STARTED);
}

void BuildingAcademyModel::requestRevert(const std::string& researchId, bool hideToasts) {
    if (_towns->tellsOfConquest()) return;
    _showDialog->dispatch(make<DialogData>(
        _gettext("Reset the research"),
        _gettext("This action will cost one culture point! Do you really want to reset this research?"),
        Callable<>(this, &BuildingAcademyModel::onRevertResearchConfirmed, researchId, hideToasts)));
}

void BuildingAcademyModel::onRevertResearchConfirmed(const std::string& researchId, bool hideToasts) {
    ApiRequest request("ApiMobileAcademy", "revertResearch");
    request.shouldHideSuccessToast = hideToasts;
    // The signal carries no data, and _data keeps its state from before the revert until another
    // answer is parsed.
    request.onSuccess(this, [this] { academySignalMap->dispatch(AcademyAPISignalMap::RESEARCH_REVERT_STARTED); });
    give(request.with("id", researchId));
}

void BuildingAcademyModel::speedupOrder(int orderId) {
    // The price is read once, so the text of the question and the sum given to _premium agree.
    const int gold = _goldPrices->finishResearchOrderCost;
    _premium.ask({GoldSpending::RESEARCH_BUILD_TIME, _gettext("Halve research time "),
                  _ngettext("Reduce the research time by 50% for %s gold?",
                            "Reduce the research time by 50% for %s gold?", gold)},
                 gold, {this, &BuildingAcademyModel::onSpeedupOrderConfirmed, orderId}, whileThereIs(orderId, true));
}

void BuildingAcademyModel::onSpeedupOrderConfirmed(int orderId) {
    _premium.send(orderId,
                  ApiRequest("ApiMobileAcademy", "finishForGoldAndReturnOrders")
                      .with("order_id", orderId)
                      .provenBy(_orders->howSoonOver(orderId)),
                  SoundNames::PREMIUM_BUILD_TIME);
}

void BuildingAcademyModel::cancelOrder(const IOrder& last) {
    if (_towns->tellsOfConquest()) return;
    const std::string headline = _gettext("Cancel research? "),
                      question = _gettext("Do you really want to cancel the research?") + " " +
                                 _gettext("You will only get 50% of the spent resources back!");
    Ref<DialogData> dialog = make<DialogData>(headline, question);
    // An order without costs, such as one for an unknown research, keeps the plain dialog.
    // Otherwise half of each resource is shown as the refund, so 500 wood gives back 250, and
    // research points are left out. The warning of loss is worked out for the order's own town,
    // which need not be the active one.
    if (const auto& costs = last.costs) {
        const auto refund = make<ResourcesVo>(costs->get_wood() / 2, costs->get_stone() / 2, costs->get_iron() / 2);
        dialog = make<ResourceDialogData>(headline, question + warningOfLoss(_towns->getTownById(last.townId), *refund),
                                          refund);
    }
    dialog->callback = {this, &BuildingAcademyModel::onCancelOrderConfirmed, last.orderId};
    // The question holds only while the order is the last in its town's queue. The queue is read
    // afresh at each call, because orders can end or be added while the dialog waits. Id and town
    // are copied, since the reference to the order may not outlive the dialog.
    dialog->isDue = [this, id = last.orderId, town = last.townId] {
        return isLast(id, _orders->getResearchOrdersForTown(town));
    };
    _showDialog->dispatch(dialog);
}

// The order is looked up by its id at each evaluation, so the condition notices when the record
// has been replaced or removed. Only speedupOrder passes true for isHalving.
std::function<bool()> BuildingAcademyModel::whileThereIs(int orderId, bool isHalving) {
    return whileUnchanged([this, orderId] { return _orders->get(orderId); }, isHalving);
}

void BuildingAcademyModel::onCancelOrderConfirmed(int orderId) {
    // The request itself names no order; the id goes only to provenBy.
    give(ApiRequest("ApiMobileAcademy", "cancelAndReturnOrders")
             .provenBy(_orders->howSoonOver(orderId))
             .onSuccess(this, &BuildingAcademyModel::onCancelOrderCompleted));
}

void BuildingAcademyModel::onCancelOrderCompleted() { _sound->dispatch({SoundNames::CANCEL_RESEARCH}); }

void BuildingAcademyModel::instantBuyOrder(const InstantBuyOrderVo& wish) {
    // A negative price counts as 0: a wish with -5 asks for 0 gold. The same value is bound to the
    // callback, so the costs that are sent are those the player has confirmed.
    const int gold = std::max(0, wish.goldCosts);
    _premium.ask({GoldSpending::INSTANT_BUY_TECHNOLOGIES, _gettext("Complete research"),
                  _ngettext("Do you really want to complete the research instantly for %s gold?",
                            "Do you really want to complete the research instantly for %s gold?", gold)},
                 gold, {this, &BuildingAcademyModel::onInstantBuyConfirmed, wish.orderId, gold},
                 whileThereIs(wish.orderId));
}

void BuildingAcademyModel::onInstantBuyConfirmed(int orderId, int goldCosts) {
    // This comes before the request is sent, and uses the name that
    // ResearchOrder::get_notificationType returns.
    _polling->registerForNotification("ResearchOrder");
    _premium.send(orderId,
                  ApiRequest("ApiResearchOrder", "buyInstant")
                      .with("order_id", orderId)
                      .with("costs", goldCosts)
                      .provenBy(_orders->howSoonOver(orderId)),
                  SoundNames::PREMIUM_BUILD_TIME);
}

std::vector<Ref<IOrder>> BuildingAcademyModel::getIOrderListFromResearchOrders(
    const std::vector<Ref<ResearchOrder>>& orders) const {
    std::vector<Ref<IOrder>> items;
    for (const auto& order : orders) items.push_back(getIOrderFromResearchOrder(*order));
    // Only the last order can be cancelled, so the orders must come sorted by completion, as
    // getResearchOrdersForTown returns them. The check is needed because back() is undefined on an
    // empty list.
    if (!items.empty()) items.back()->set_cancelable(true);
    return items;
}

// A research that the game doesn't know has its id for a name, and no costs.
Ref<IOrder> BuildingAcademyModel::getIOrderFromResearchOrder(const ResearchOrder& order) const {
    // This is a copy, so the costs given to the item are separate from those of the shared record.
    const auto research = DataResearches::getNewInstance(order.itemType);
    const auto item = make<ResearchOrderQueueItem>();
    item->orderId = order.id;
    item->townId = order.townId;
    item->createdAtUTC = order.createdAtUTC;
    item->completedAtUTC = order.completedAtUTC;
    // The whole duration, not the time left: an order created at 1000 and due at 4600 takes 3600
    // seconds.
    item->completeOrderTimeInSeconds = difference(order.completedAtUTC, order.createdAtUTC);
    item->setCurrentTime(_heartbeat->get_currentServertime());
    item->itemType = research ? research->name : order.itemType;
    item->textureId = research ? research->textureId : "senate_icon_academy";
    if (research) item->costs = research->resources;
    return item;
}

}  // namespace korvadia
