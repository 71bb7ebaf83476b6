/*
 * Asks the server for a siege by town or by public id, keeps the last answer, and publishes or
 * unpublishes sieges. Both questions go through load() and end in onLoaded or onFailed, which
 * dispatch a signal before they call onEnd. The two header methods read the stored siege, so one
 * must have been loaded since the last reset().
 */
#include "models/conquest/ConquestModel.h"

#include "foundation/texts/Underscore.h"
#include "models/conquest/ConquestSignals.h"
#include "models/olympus/OlympusTemples.h"
#include "server/api/ApiRequest.h"

namespace korvadia {

void ConquestModel::reset() {
    ReadingModel::reset();
    _lastConquestData = nullptr;
    sharedConquest = false;
}

void ConquestModel::getAllData(int townId, OnEnd onEnd) {
    load(ApiRequest("ApiConquest", "getData").withVersion(4).with("town_id", townId), std::move(onEnd));
}

void ConquestModel::getSharedConquestByPublicId(const std::string& publicId, OnEnd onEnd) {
    load(ApiRequest("ApiConquest", "getSharedConquestByPublicId").withVersion(2).with("public_id", publicId),
         std::move(onEnd));
}

// The same onEnd goes to both outcomes, so a caller learns of success or failure through one
// callback.
void ConquestModel::load(ApiRequest request, OnEnd onEnd) {
    ask(request.onFailure(this, &ConquestModel::onFailed, onEnd), {this, &ConquestModel::onLoaded, onEnd});
}

void ConquestModel::publish(int commandId) {
    give(ApiRequest("ApiConquest", "publish")
             .with("command_id", commandId)
             .onSuccess(this, &ConquestModel::onPublished, commandId)
             .onFailure(this, &ConquestModel::onFailed, OnEnd()));
}

void ConquestModel::unpublish(int commandId) {
    give(ApiRequest("ApiConquest", "unpublish")
             .with("command_id", commandId)
             .onSuccess(this, &ConquestModel::onUnpublished, commandId)
             .onFailure(this, &ConquestModel::onFailed, OnEnd()));
}

void ConquestModel::onLoaded(Json result, OnEnd onEnd) {
    // A new object replaces the old one, so whoever still holds the earlier Ref keeps that siege
    // unchanged. It is stored before the signal, as listeners may read it at once.
    _lastConquestData = make<ConquestDataVo>();
    _lastConquestData->parseData(result);
    _conquestDataSignal->dispatch(ConquestDataSignal::DATA_LOAD_SUCCESS);
    onEnd(true);
}

void ConquestModel::onPublished(Json result, int commandId) {
    // Stored before the signal, so that a listener asking isPublished() gets the new state.
    setPublicId(commandId, result["public_id"].text());
    publishSignal.dispatch();
}

void ConquestModel::onUnpublished(Json, int commandId) {
    setPublicId(commandId, "");
    unPublishSignal.dispatch();
}

void ConquestModel::setPublicId(int commandId, std::string publicId) {
    // Another siege may have been loaded before the answer came. If command 7 was published but
    // siege 9 is now stored, the ids differ and siege 9 keeps its own public id.
    if (_lastConquestData && _lastConquestData->conquerorUnitsId == commandId)
        _lastConquestData->publicId = std::move(publicId);
}

// Also serves publish() and unpublish(), so DATA_LOAD_FAILED can come without a load. The stored
// siege stays as it was.
void ConquestModel::onFailed(AError& error, OnEnd onEnd) {
    onApiRequestFail(error);
    _conquestDataSignal->dispatch(ConquestDataSignal::DATA_LOAD_FAILED);
    onEnd(false);
}

ConquestModel::Links ConquestModel::getSourceHeaderData() const {
    using Link = LinkHeaderVO;
    const ConquestDataVo& siege = *_lastConquestData;
    Links links{
        make<LinkHeaderVO>(Link::PLAYER_TRIGGERED, siege.conquerorId, _gettext("Player:"), siege.conquerorName),
        make<LinkHeaderVO>(Link::TOWN_TRIGGERED, siege.conquerorTown.id, _gettext("City:"), siege.conquerorTown.name)};
    if (!siege.conquerorAllianceName.empty())
        links.push_back(make<LinkHeaderVO>(Link::ALLIANCE_TRIGGERED, siege.conquerorAllianceId, _gettext("Alliance:"),
                                           siege.conquerorAllianceName));
    return links;
}

ConquestModel::Links ConquestModel::getTargetHeaderData() const {
    using Link = LinkHeaderVO;
    const ConquestDataVo& siege = *_lastConquestData;
    // A temple brings its own links, which replace the player, city and alliance links below.
    if (const auto temple = _olympusTemples->getTempleById(siege.town->id))
        return OlympusTemples::getTempleLinkData(*temple);

    Links links;
    // A ghost town has no defender, so its links begin with the city.
    if (!siege.defenderName.empty())
        links.push_back(
            make<LinkHeaderVO>(Link::PLAYER_TRIGGERED, siege.defenderId, _gettext("Player:"), siege.defenderName));
    links.push_back(make<LinkHeaderVO>(Link::TOWN_TRIGGERED, siege.town->id, _gettext("City:"), siege.town->name));
    if (!siege.defenderAllianceName.empty())
        links.push_back(make<LinkHeaderVO>(Link::ALLIANCE_TRIGGERED, siege.defenderAllianceId, _gettext("Alliance:"),
                                           siege.defenderAllianceName));
    return links;
}

}  // namespace korvadia
