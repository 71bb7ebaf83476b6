/*
 * Loads what the active town can trade with a target, and sends resources there. getTownTrading
 * leads to a parsed CitySendResourcesVO, which is completed with the sending town before
 * DATA_UPDATED goes out. sendResourcesToTown leads to a sound and RESOURCES_SENT once the server
 * accepts.
 */
#include "models/cities/SendResourcesModel.h"

#include "foundation/Wiring.h"
#include "messages/SoundSignal.h"
#include "models/town/TownModel.h"
#include "models/trade/TradesModel.h"
#include "server/Session.h"

namespace korvadia {

Ref<CitySendResourcesVO> CitySendResourcesVO::parse(Json raw) {
    auto trading = make<CitySendResourcesVO>();
    trading->requiredTradeLevelForIslandTrade = raw["needed_market_level_to_trade_with_another_island"].integer();
    trading->availableCapacity = raw["available_capacity"].integer();
    trading->maxCapacity = raw["max_capacity"].integer();
    trading->marketLevel = raw["market_level"].integer();
    trading->isOnSameIsland = raw["same_island"].flag();
    trading->tradeDuration = raw["duration"].integer();
    trading->storageCapacity = raw["storage_volume"].integer();
    trading->incomingResources = ResourcesVo::parse(raw["incoming_resources"]);
    // Stays null when the answer has no such object. get_isOwnTown() relies on this null to
    // recognise a foreign town.
    if (raw["resources"].isObject()) trading->destinationResources = ResourcesVo::parse(raw["resources"]);
    return trading;
}

int CitySendResourcesVO::getCurrentValue(std::string_view type) const {
    // A foreign town's stock is unknown and counts as 0.
    return destinationResources ? destinationResources->getResourceAmount(type) : 0;
}

std::optional<int> CitySendResourcesVO::getOffset(std::string_view type) const {
    // The offset is what is already on its way to the target, on top of the current stock.
    return incomingResources->getResourceAmount(type);
}

void SendResourcesModel::getTownTrading(int targetId) {
    askForTown(ApiRequest("ApiTownInfo", "getTrading").with("target_id", targetId),
               {this, &SendResourcesModel::onTownTradeDataLoaded, targetId});
}

void SendResourcesModel::onTownTradeDataLoaded(Json result, int targetId) {
    const auto trading = CitySendResourcesVO::parse(result);
    // An own town may arrive without a resources object. Giving it an empty one keeps
    // get_isOwnTown() true for it.
    if (!trading->destinationResources && _towns->getTownById(targetId))
        trading->destinationResources = make<ResourcesVo>();  // the player's own town is empty
    trading->currentTown = _towns->get_activeTown();
    // Listeners may call get_currentTownResources(), which dereferences currentTown, so nothing is
    // dispatched without an active town.
    if (!trading->currentTown) return;
    _signals->dispatch(SendResourcesSignalMap::DATA_UPDATED, trading);
}

void SendResourcesModel::sendResourcesToTown(int targetId, const ResourcesVo& resources) {
    // Matches a trade with the same origin, target and amounts. The predicate holds its own copy
    // of the amounts and the town id, so it doesn't depend on the caller's object or on a later
    // switch of towns.
    const auto isSuch = [=, townId = _session->activeTownId, sent = resources.clone()](const Trade& trade) {
        return trade.originTownID == townId && trade.destinationTownID == targetId && trade.resources->equals(*sent);
    };
    order(ApiRequest("ApiTownInfo", "trade")
              .with("target_id", targetId)
              .with("wood", resources.get_wood())
              .with("iron", resources.get_iron())
              .with("stone", resources.get_stone())
              .provenBy(_trades->howMany(isSuch)),
          {this, &SendResourcesModel::onSendResourcesSuccess});
}

// Takes no account of the active town, so sound and signal follow even if the player has switched
// meanwhile.
void SendResourcesModel::onSendResourcesSuccess() {
    _sound->dispatch({SoundNames::FARMTOWN_SEND_RESOURCES});
    _signals->dispatch(SendResourcesSignalMap::RESOURCES_SENT);
}

void wireSendResourcesModel(Wiring& wiring) {
    wiring.signal<SendResourcesSignalMap>();
    wiring.model<SendResourcesModel>();
}

}  // namespace korvadia
