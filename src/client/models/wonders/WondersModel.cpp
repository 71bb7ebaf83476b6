/*
 * Connects the client with the server's wonder interface. Questions go out through ask, and their
 * answers come back to a read method, which builds the objects, adds what other models know and
 * dispatches them. Orders go out through give and dispatch an event without data on success;
 * building a wonder first passes through a dialog. The moments of the age come from the initial
 * data, and a system message can later replace the start.
 */
#include "models/wonders/WondersModel.h"

#include "foundation/texts/Underscore.h"
#include "messages/DialogData.h"
#include "messages/ShowDialogSignal.h"
#include "models/alliance/AllianceModel.h"
#include "models/map/MapSignals.h"
#include "models/town/TownModel.h"
#include "models/world/DataWonders.h"
#include "server/FeatureModel.h"
#include "server/GameWorldModel.h"
#include "server/sync/NotificationVO.h"
#include "server/time/HeartbeatModel.h"

namespace korvadia {

void WondersModel::injected(HandleSystemMessageSignal& systemMessages) {
    systemMessages.add(this, &WondersModel::onSystemMessage);
}

void WondersModel::initialize(Json initialData) {
    wondersAgeStartGracePeriodSeconds =
        initialData["constants"]["wonder"]["wonder_start_grace_period_seconds"].number();
    worldWondersAgeStartedAt = initialData["age_of_wonder_started_at"].number();
    worldWondersAgeStartsAt = initialData["age_of_wonder_starts_at"].integer();
    worldWondersAgeEndsAt = initialData["age_of_wonder_ends_at"].integer();
    worldWondersStage = initialData["world_wonders_stage"].text();
}

// Runs the same assignments on empty data, so that no value of the old world remains. A field that
// is added to initialize is thereby covered here too.
void WondersModel::reset() {
    ReadingModel::reset();
    initialize({});
}

bool WondersModel::get_isWorldWondersAgeStarted() const {
    return isWorldWondersStartedOrGracePeriod() && worldWondersAgeStartedAt >= _heartbeat->get_currentServertimeInSec();
}

void WondersModel::onSystemMessage(const NotificationVO& message) {
    // Only the start changes here; the stage and the other two moments keep what initialize read.
    if (message.systemDescription == WORLD_WONDERS_STARTED)
        worldWondersAgeStartedAt = message.params["age_of_wonder_started_at"].number();
}

// Questions

void WondersModel::getAllData(int islandId) {
    // The island's id is captured by value, because the callback runs after this method has
    // returned and readSite needs it to label the answer.
    ask(ApiRequest("ApiWonders", "getData").withVersion(3).with("id", islandId),
        {this, [=, this](Json answer) { readSite(islandId, answer); }});
}

void WondersModel::readSite(int islandId, Json answer) {
    const auto site = WonderDataVo::parse(answer, _heartbeat->get_currentServertimeInSec());
    // This has to follow the parsing, which creates the wonder that takes the id.
    site->set_allianceId(_alliance->get_allianceId());
    site->islandId = islandId;
    // NaN means that the constant is not known; the site then keeps its default of 0, and NaN does
    // not get into the screen's arithmetic.
    if (!std::isnan(wondersAgeStartGracePeriodSeconds)) site->gracePeriodSeconds = wondersAgeStartGracePeriodSeconds;
    // Without an active town the player's resources stay null.
    if (const auto town = _towns->get_activeTown()) site->currentPlayerResources = town->resources;
    site->isWorldWonderNewEndgame = _features->isWorldWonderNewEndgame;
    site->ageOfWonderStartsAt = worldWondersAgeStartsAt;
    site->ageOfWonderEndsAt = worldWondersAgeEndsAt;
    site->worldStartTimestamp = _world->gameStartTimestamp;
    site->worldWondersStage = worldWondersStage;
    _signals->dispatch(WonderSignalMap::ON_RESPONSE_SUCCESS, site);
}

void WondersModel::getBuildableWonders(int islandId) {
    ask(ApiRequest("ApiWonders", "getBuildableWonders").with("alliance_id", _alliance->get_allianceId()),
        {this, [=, this](Json answer) { readBuildableWonders(islandId, answer); }});
}

void WondersModel::readBuildableWonders(int islandId, Json answer) {
    std::vector<Ref<StaticWonderData>> wonders;
    for (const std::string_view type : DataWonders::sortedWonderIdList) {
        // Copies the shared record, because the island and the flag set below hold for this answer
        // only and would otherwise change the table in DataWonders. The lookup cannot give null,
        // as the table is built from the very list this loop walks.
        wonders.push_back(make<StaticWonderData>(*DataWonders::getById(type)));
        wonders.back()->islandId = islandId;
        // Wonders that cannot be built are sent too, with the flag false, so the list is always
        // complete and in the same order.
        wonders.back()->buildable = bool(answer["buildable_wonders"][type]);
    }
    _signals->dispatch(WonderSignalMap::ON_GET_BUILDABLE_WONDERS_SUCCESS, wonders);
}

void WondersModel::getAllianceWonders() {
    ask(ApiRequest("ApiWonders", "getWondersAndRunningResourcesForAlliance")
            .with("alliance_id", _alliance->get_allianceId()),
        {this, &WondersModel::readAllianceWonders});
}

void WondersModel::readAllianceWonders(Json answer) {
    std::vector<Ref<Wonder>> wonders;
    for (const Json raw : answer.items()) {
        const auto wonder = Wonder::parse(raw);
        wonder->islandId = raw["island_id"].integer();
        wonder->resourcesOnTheWay = raw["resources_on_the_way"].integer();
        // At stage 2 and world speed 1 this is 600,000, since 2.89 rounds to 3.
        wonder->resourcesForNextLevel = Wonder::resourcesForStageAfter(wonder->expansionStage, _world->gameSpeed);
        // The question was asked for the player's own alliance, so both ids are set to it and
        // get_belongsToAlliance is true for each wonder in the list.
        wonder->allianceId = wonder->playersAllianceId = _alliance->get_allianceId();
        wonders.push_back(wonder);
    }
    _signals->dispatch(WonderSignalMap::ON_ALLIANCE_WONDERLIST_DATA, wonders);
}

// Orders

void WondersModel::buildWonder(const Ref<StaticWonderData>& wonder) {
    // Nothing is sent yet. The callback keeps its own Ref, so the record stays alive until the
    // player has answered the dialog.
    _showDialog->dispatch(
        make<DialogData>(_gettext("Start construction?"),
                         _gettext("Do you want to start the construction of the World Wonder %1s?", wonder->name),
                         Callable<>(this, [=, this] { onBuildWonderConfirmed(*wonder); })));
}

void WondersModel::onBuildWonderConfirmed(const StaticWonderData& wonder) {
    // Does not use the class's own give, because success must also reload the map. The base has to
    // be named, since the private overload hides the inherited ones.
    BaseModel::give(ApiRequest("ApiWonders", "buildWonderOnIsland")
                        .with("wonder_type", wonder.id)
                        .with("island_id", wonder.islandId)
                        .onSuccess(this, [this](Json) {
                            _signals->dispatch(WonderSignalMap::ON_BUILD_WONDER_SUCCESS);
                            _reloadMap->dispatch();
                        }));
}

void WondersModel::sendResourcesToWonder(int islandId, const ResourcesVo& goods) {
    ApiRequest order("ApiWonders", "sendResources");
    // Each resource type is sent, also when its amount is 0.
    for (const std::string_view type : Resource::ALL) order.with(type, goods.getResourceAmount(type));
    give(order, islandId, WonderSignalMap::ON_SEND_RESOURCE_SUCCESS);
}

void WondersModel::startExpansion(int islandId) {
    give({"ApiWonders", "startNextBuildingPhase"}, islandId, WonderSignalMap::ON_EXPANSION_SUCCESS);
    _reloadMap->dispatch();
}

void WondersModel::decreaseBuildtime(int islandId) {
    give({"ApiWonders", "decreaseBuildTimeWithFavor"}, islandId, WonderSignalMap::ON_DECREASE_SUCCESS);
}

// Shared by the orders that concern one island and report a single event. The order is taken by
// value, so adding the island's id leaves the caller's object alone. The qualified call reaches
// the inherited method, which this overload hides.
void WondersModel::give(ApiRequest order, int islandId, EventId<> news) {
    ReadingModel::give(
        order.with("island_id", islandId).onSuccess(this, [=, this](Json) { _signals->dispatch(news); }));
}

}  // namespace korvadia
