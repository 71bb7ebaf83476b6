/*
 * Holds the moments of the age of wonders and offers the questions and orders of its screens. None
 * of these methods returns a result: answers arrive later as events of WonderSignalMap, so a
 * caller should listen there before it asks. The fields hold usable values only once initialize
 * has run.
 */
#pragma once

#include <limits>
#include <string>

#include "models/wonders/WonderSignalMap.h"
#include "server/sync/ReadingModel.h"

namespace korvadia {

class AllianceModel;
class FeatureModel;
class GameWorldModel;
class HandleSystemMessageSignal;
class HeartbeatModel;
class ReloadVisibleChunksSignal;
class ShowDialogSignal;
class TownModel;
struct NotificationVO;
struct StaticWonderData;

// The age of wonders, and what the alliances build in it. Moments are the server's, in seconds. WonderSignalMap carries
// the answers.
class WondersModel : public ReadingModel {
public:
    static constexpr std::string_view WORLD_WONDERS_STARTED = "ageOfWonderStarted";  // a system message

    void initialize(Json initialData);
    void reset();
    void injected(HandleSystemMessageSignal& systemMessages);

    // despite the name, true only until `worldWondersAgeStartedAt`; then the grace period follows
    bool get_isWorldWondersAgeStarted() const;
    // Together with get_isWorldWondersAgeStarted this splits the time once a start is known:
    // exactly one of the two is true then, and neither is before.
    bool isGracePeriod() const { return isWorldWondersStartedOrGracePeriod() && !get_isWorldWondersAgeStarted(); }
    // NaN fails this comparison just as 0 does, so an unknown start counts as not started.
    bool isWorldWondersStartedOrGracePeriod() const { return worldWondersAgeStartedAt > 0; }

    void getAllData(int islandId);
    void getBuildableWonders(int islandId);
    void getAllianceWonders();

    void buildWonder(const Ref<StaticWonderData>& wonder);  // asks the player first
    void sendResourcesToWonder(int islandId, const ResourcesVo& goods);
    void startExpansion(int islandId);
    void decreaseBuildtime(int islandId);

    // This class writes it in two places: initialize, and the handler of the system message.
    double worldWondersAgeStartedAt = std::numeric_limits<double>::quiet_NaN();
    // While this is NaN, readSite leaves the site's own period at 0.
    double wondersAgeStartGracePeriodSeconds = std::numeric_limits<double>::quiet_NaN();
    int worldWondersAgeStartsAt = 0;
    int worldWondersAgeEndsAt = 0;
    std::string worldWondersStage;

private:
    void onSystemMessage(const NotificationVO& message);
    void onBuildWonderConfirmed(const StaticWonderData& wonder);
    void readSite(int islandId, Json answer);
    void readBuildableWonders(int islandId, Json answer);
    void readAllianceWonders(Json answer);
    // Adds the island's id to the order and dispatches `news` on success. It hides the inherited
    // give, so calls to that one must name the base class.
    void give(ApiRequest order, int islandId, EventId<> news);

    Inject<AllianceModel> _alliance;
    Inject<FeatureModel> _features;
    Inject<GameWorldModel> _world;
    Inject<HeartbeatModel> _heartbeat;
    Inject<ReloadVisibleChunksSignal> _reloadMap;
    Inject<ShowDialogSignal> _showDialog;
    Inject<TownModel> _towns;
    Inject<WonderSignalMap> _signals;
};

}  // namespace korvadia
