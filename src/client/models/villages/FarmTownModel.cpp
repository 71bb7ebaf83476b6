/*
 * Sends the requests about villages and spreads the answers as signals. Reading methods parse the
 * answer into a fresh object, attach what the answer lacks, and dispatch it on the signal map;
 * getGoodsLeft instead answers its caller directly. Claims go out through order(), and their
 * success handlers update copies of the map elements before they tell the map, the screens and the
 * sound. A trade first asks for the current terms again and is ordered through sendTrade.
 */
#include "models/villages/FarmTownModel.h"

#include <cmath>

#include "messages/SoundSignal.h"
#include "models/map/DynamicMapDataModel.h"
#include "server/FeatureModel.h"
#include "server/api/APIService.h"
#include "server/sync/CheckedOrders.h"
#include "server/time/HeartbeatModel.h"

namespace korvadia {

using Signals = FarmTownsSignalMap;

// Reading

void FarmTownModel::getLootData(int farmTownId) {
    askForInfo("getInfo", farmTownId, FarmingInfoVo::LOOT, Signals::ON_LOOT_DATA);
}

void FarmTownModel::getDemandData(int farmTownId) {
    askForInfo("getInfo", farmTownId, FarmingInfoVo::DEMAND, Signals::ON_DEMAND_DATA);
}

void FarmTownModel::getDemandUnitsData(int farmTownId) {
    askForInfo("getUnitsInfo", farmTownId, FarmingInfoVo::DEMAND_UNIT, Signals::ON_DEMAND_UNITS_DATA);
}

void FarmTownModel::askForInfo(std::string_view method, int farmTownId, std::string_view claimType, Arrived arrived) {
    const auto onInfo = [=, this](Json result) {
        // The claim type has to be known before parseData, which uses it to decide whether options
        // are units and whether amounts are doubled. It is captured as a view, so callers must
        // pass text that outlives the request, such as the constants of FarmingInfoVo.
        const auto info = make<FarmingInfoVo>(claimType);
        info->parseData(result);
        // parseData doesn't set this id, so it comes from the request.
        info->farmTownId = farmTownId;
        _signals->dispatch(arrived, info);
    };
    askForTown(ApiRequest("ApiMobileFarmTownInfo", method).with("target_id", farmTownId), {this, onInfo});
}

void FarmTownModel::getFarmTownData(const Ref<TargetElementVO>& farmTown) {
    const auto onData = [=, this](Json result) {
        const auto expansion = FarmTownExpansion::parseRawData(result);
        // The answer is joined with the element that was asked about. expand() later takes the
        // target id from it, and onExpandSuccess the village to update on the map.
        expansion->mapElementData = farmTown;
        _signals->dispatch(Signals::ON_UPDATE_EXPANSION_DATA, expansion);
    };
    askForTown(ApiRequest("ApiFarmTownInfo", "getInfo").with("target_id", farmTown->id), {this, onData});
}

// Used both for showing the terms and for checking them before a trade, so both answers have the
// form that readTrade expects.
static ApiRequest askForTrade(int farmTownId) {
    return ApiRequest("ApiFarmTownInfo", "getTrading").with("target_id", farmTownId);
}

void FarmTownModel::getFarmTownTradeData(const Ref<TargetElementVO>& farmTown) {
    askForTown(askForTrade(farmTown->id), {this, [=, this](Json result) { readTrade(result, farmTown); }});
}

// Dispatches the terms as well as returning them, so the check before a trade also brings new
// terms to the screen.
Ref<FarmTownTrade> FarmTownModel::readTrade(Json terms, const Ref<TargetElementVO>& farmTown) {
    const auto trade = FarmTownTrade::parseRawData(terms);
    trade->mapElementData = farmTown;
    _signals->dispatch(Signals::ON_UPDATE_TRADE_DATA, trade);
    return trade;
}

void FarmTownModel::getGoodsLeft(int farmTownId, Callable<int> onAnswer) {
    const auto onInfo = [onAnswer](Json info) {
        // Never negative: a cap of 500 with 420 looted leaves 80, and with 520 looted it leaves 0.
        onAnswer(std::max(0, difference(info["loot_cap"].integer(), info["current_loot"].integer())));
    };
    apiService->doApiCall(ApiRequest("ApiMobileFarmTownInfo", "getInfo")
                              .with("target_id", farmTownId)
                              .inBackground()
                              .onSuccess(this, onInfo));
}

// Claiming

void FarmTownModel::singleClaim(const Ref<Loot>& claim, const Ref<BaseTileElement>& farmTown) {
    // The presence of a unit decides the kind of claim. Units are named by id; resources are named
    // by duration, plus "double" for looting or "normal" for demanding.
    ApiRequest request("ApiMobileFarmTownInfo", claim->unit ? "claimUnits" : "claimLoad");
    request.with("target_id", farmTown->id);
    if (claim->unit)
        request.with("unit_type", claim->unit->id);
    else
        request.withVersion(2)
            .with("claim_time", claim->timeInSeconds)
            .with("claim_type", claim->type == FarmingInfoVo::LOOT ? "double" : "normal");
    order(request, {this, [=, this](bool, Json result) { onSingleClaimSuccess(result, claim, farmTown); }});
}

void FarmTownModel::onSingleClaimSuccess(Json result, const Ref<Loot>& claim, const Ref<BaseTileElement>& farmTown) {
    const Json news = result["farm_town_data"];
    // Changes go to a clone, so the element that the caller holds keeps its old mood.
    const auto claimed = farmTown->clone();
    // Without a mood in the answer the clone keeps the one it had. Fractions are cut off
    // downwards: 86.7 becomes 86.
    if (const Json mood = news["satisfaction"]) claimed->farmTownMood = std::floor(mood.number());
    // Status 2 means that the village now revolts, as in FarmTownVo::get_isRevolting.
    if (news["relation_status"].integer() == 2) _map->markPositionForUpdate(claimed->xAbsolute, claimed->yAbsolute);
    // The cooldown of a unit claim is known only from the answer, that of a resource claim is the
    // time the player chose.
    _updateMap->dispatch({claimed}, claim->unit ? news["time"].integer() : claim->timeInSeconds);
    _signals->dispatch(Signals::ON_SINGLE_CLAIM_SUCCESS);
    play(SoundNames::getFarmtownClaimSoundName(claim->type));
}

void FarmTownModel::massClaim(const Ref<FarmAssistantClaimDataVo>& claim) {
    claimMany(ApiRequest("ApiFarmTownOverviews", "claimLoadsMobile")
                  .with("town_id", claim->claimingCityId)
                  .with("farm_town_ids", claim->farmTownIds)
                  .with("time_option", claim->timeOption),
              claim);
}

void FarmTownModel::massClaimMultipleTowns(const Ref<FarmAssistantClaimDataVo>& claim) {
    claimMany(ApiRequest("ApiFarmTownOverviews", "claimLoadsMultipleMobile")
                  .with("towns", claim->towns)
                  .with("time_option_base", claim->timeOptionBase)
                  .with("time_option_booty", claim->timeOptionBooty),
              claim);
}

// Adds the claim type, which both kinds of mass claim need. The callback holds its own reference
// to the claim, so the data lives until the answer arrives.
void FarmTownModel::claimMany(ApiRequest request, const Ref<FarmAssistantClaimDataVo>& claim) {
    order(request.with("claim_factor", claim->claimType),
          {this, [=, this](bool, Json result) { onMassClaimSuccess(result, *claim); }});
}

// Villages from which nothing was claimed keep their cooldown on the map.
void FarmTownModel::onMassClaimSuccess(Json result, const FarmAssistantClaimDataVo& claim) {
    std::vector<Ref<BaseTileElement>> handled;
    std::vector<Coordinates> revolting;
    for (const auto& village : claim.claimInfo) {
        // The object is keyed by the village id as text, as FarmAssistantUpdateDataVo::parse also
        // expects.
        const Json news = result["handled_farms"][std::to_string(village->id)];
        // A village is left out only if there is an answer and it doesn't mention the village.
        // With an empty answer the villages of the claim count as handled and get the cooldown,
        // but keep their mood.
        if (result && !news) continue;
        const auto claimed = handled.emplace_back(village->clone());
        // The mood is left alone when battle point villages are enabled; the header says that only
        // classic villages have moods.
        if (news && !_features->isBattlepointVillagesEnabled)
            claimed->farmTownMood = std::floor(news["satisfaction"].number());
        if (news["relation_status"].integer() == 2) revolting.push_back({village->xAbsolute, village->yAbsolute});
    }
    if (!revolting.empty()) _map->markMultiplePositionsForUpdate(revolting);
    _updateMap->dispatch(handled, claim.timeOption);
    // Listeners get an update only if there is data to parse. After an empty answer just the map
    // and the sound react.
    if (result)
        _signals->dispatch(Signals::ON_MASS_CLAIM_SUCCESS,
                           FarmAssistantUpdateDataVo::parse(result, _heartbeat->get_currentServertime()));
    play(SoundNames::getFarmtownClaimSoundName(claim.claimType));
}

// Giving

void FarmTownModel::expand(const Ref<FarmTownExpansion>& expansion) {
    order(ApiRequest("ApiFarmTownInfo", "sendResources")
              .with("target_id", expansion->get_id())
              .with("wood", expansion->currentlySelectedAmountWood)
              .with("stone", expansion->currentlySelectedAmountStone)
              .with("iron", expansion->currentlySelectedAmountIron),
          {this, [=, this](bool, Json result) { onExpandSuccess(result, expansion); }});
}

// Changes only the level on the map, which goes on calculating with the old mood and trade ratio.
void FarmTownModel::onExpandSuccess(Json result, const Ref<FarmTownExpansion>& expansion) {
    play(SoundNames::FARMTOWN_SEND_RESOURCES);
    // A fresh object with only the level filled in; its other fields hold their defaults and are
    // no news about the village.
    FarmTownDetailDataVo grown;
    grown.level = result["expansion_stage"].integer();
    if (expansion->mapElementData) _map->updateFarmTown(*expansion->mapElementData, grown);
    _signals->dispatch(Signals::ON_EXPAND_SUCCESS);
}

// Each trade worsens the ratio. With time it recovers, which is no reason to stop the trade.
void FarmTownModel::trade(const FarmTownTrade& trade) {
    // The ratio and the element are captured by value because the trade is passed by reference and
    // may be gone when the terms arrive.
    const auto isOffered = [this, ratio = trade.get_tradeRatio(), farmTown = trade.mapElementData](Json terms) {
        // Written as "not worse" and not as "at least as good" so that an unknown ratio, which is
        // NaN, doesn't stop the trade. If the player saw 1.2, then 1.25 passes and 1.1 fails.
        return !(readTrade(terms, farmTown)->get_tradeRatio() < ratio);
    };
    _checkedOrders->send(askForTrade(trade.get_id()), isOffered,
                         {this, &FarmTownModel::sendTrade, trade.get_id(), trade.youPayResourceAmount});
}

void FarmTownModel::sendTrade(int farmTownId, int payment) {
    const auto onTraded = [=, this] {
        // The village is looked up only once the trade has succeeded, and may not be found. Sound
        // and signal follow in either case.
        if (const auto* const village = _map->findVillage(farmTownId))
            _map->markPositionForUpdate(village->xAbsolute, village->yAbsolute);
        play(SoundNames::FARMTOWN_TRADE);
        _signals->dispatch(Signals::ON_TRADE_SUCCESS);
    };
    order(ApiRequest("ApiFarmTownInfo", "trade").with("target_id", farmTownId).with("trade_input", payment),
          {this, onTraded});
}

void FarmTownModel::play(std::string sound) { _sound->dispatch(SoundVO{.name = std::move(sound)}); }

}  // namespace korvadia
