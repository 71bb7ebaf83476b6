#include "models/academy/BuildingAcademyModel.h"

#include "foundation/texts/Underscore.h"
#include "messages/SoundNames.h"
#include "models/academy/DataResearches.h"
#include "models/academy/ResearchesModel.h"
#include "models/town/TownModel.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"
#include "server/sync/NotificationPollingService.h"
#include "server/time/HeartbeatModel.h"

namespace korvadia {

void BuildingAcademyModel::reset() {
    _data = nullptr;
    _premium.reset();
}

void BuildingAcademyModel::getAcademyData() {
    apiService->doApiCall(ApiRequest("ApiMobileAcademy", "getData")
                              .onSuccess(this, &BuildingAcademyModel::onAcademyDataLoaded, _towns->get_activeTownId())
                              .onFailure(this, &BuildingAcademyModel::onApiRequestFail));
}

void BuildingAcademyModel::onAcademyDataLoaded(Json result, int townId) {
    if (townId != _towns->get_activeTownId()) return;
    const auto data = make<AcademyData>();
    data->parseMetaData(result);
    data->parseResearches(result["researches"]);
    set_data(data);
}

void BuildingAcademyModel::set_data(Ref<AcademyData> data) {
    _data = std::move(data);
    academySignalMap->dispatch(AcademyAPISignalMap::DATA_UPDATED, _data);
}

void BuildingAcademyModel::instantBuyOrder(const InstantBuyOrderVo& wish) {
    const int gold = std::max(0, wish.goldCosts);
    _premium.ask({GoldSpending::INSTANT_BUY_TECHNOLOGIES, _gettext("Complete research"),
                  _ngettext("Do you really want to complete the research instantly for %s gold?",
                            "Do you really want to complete the research instantly for %s gold?", gold)},
                 gold, {this, &BuildingAcademyModel::onInstantBuyConfirmed, wish.orderId, gold});
}

void BuildingAcademyModel::onInstantBuyConfirmed(int orderId, int goldCosts) {
    if (_premium.get_isRunning()) return;
    _polling->registerForNotification("ResearchOrder");
    _premium.send(orderId,
                  ApiRequest("ApiResearchOrder", "buyInstant").with("order_id", orderId).with("costs", goldCosts),
                  SoundNames::PREMIUM_BUILD_TIME);
}

std::vector<Ref<IOrder>> BuildingAcademyModel::getIOrderListFromResearchOrders(
    const std::vector<Ref<ResearchOrder>>& orders) const {
    std::vector<Ref<IOrder>> items;
    for (const auto& order : orders) items.push_back(getIOrderFromResearchOrder(*order));
    if (!items.empty()) items.back()->set_cancelable(true);
    return items;
}

// A research that nobody knows goes by its id, and has no costs.
Ref<IOrder> BuildingAcademyModel::getIOrderFromResearchOrder(const ResearchOrder& order) const {
    const auto research = DataResearches::getNewInstance(order.itemType);
    const auto item = make<ResearchOrderQueueItem>();
    item->orderId = order.id;
    item->townId = order.townId;
    item->createdAtUTC = order.createdAtUTC;
    item->completedAtUTC = order.completedAtUTC;
    item->completeOrderTimeInSeconds = boundedInt(double(order.completedAtUTC) - order.createdAtUTC);
    item->setCurrentTime(_heartbeat->get_currentServertime());
    item->itemType = research ? research->name : order.itemType;
    item->textureId = research ? research->textureId : "senate_icon_academy";
    if (research) item->costs = research->resources;
    return item;
}

}  // namespace korvadia
