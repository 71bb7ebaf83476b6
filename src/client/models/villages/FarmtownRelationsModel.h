#pragma once

#include <climits>
#include <functional>
#include <unordered_map>

#include "core/Callable.h"
#include "core/Timer.h"
#include "models/villages/FarmtownRelation.h"
#include "server/sync/BaseUpdatableModel.h"

namespace korvadia {

class ApiRequest;
class FeatureModel;
class HeartbeatModel;
class SoundSignal;
class TownModel;

// A relation has changed, or a village is ready for a claim.
class FarmtownClaimStatusChangedSignal : public Signal<> {};

// The terms of trade between the active town and a village.
struct TownSpecificData {
    static TownSpecificData parse(Json terms);

    int tradeDuration = 0;              // seconds
    int hymnToAphroditeTradeBonus = 0;  // per cent
};

// The player's relations to the villages on his islands, and his orders in worlds where villages cost battle points.
// The results of the orders come as changes of the relations.
class FarmtownRelationsModel : public BaseUpdatableModel<FarmtownRelation> {
public:
    static constexpr std::string_view CLAIM_TYPE_RESOURCES = "resources", CLAIM_TYPE_UNITS = "units";
    using ByVillage = std::unordered_map<int, Ref<FarmtownRelation>>;

    void postConstruct();
    void initialize(Json initialData) override;
    void update(Json record) override;
    void deleteModel(Json deletion) override;
    void reset() override;

    ByVillage get_farmTownRelations() const;
    Ref<FarmtownRelation> getFarmtownRelationByFarmtownId(int farmtownId) const;
    int getFarmtownLevelByFarmtownId(int farmtownId) const;
    bool isFarmtownUpgradeInProgress(int farmtownId) const;
    int get_unlockedFarmtownsCount() const;

    void unlock(int farmtownId);
    void upgrade(int farmtownId);
    // The options are numbered from 1.
    void claimResources(int farmtownId, int claimOption) { claim(farmtownId, claimOption, CLAIM_TYPE_RESOURCES); }
    void claimUnits(int farmtownId, int claimOption) { claim(farmtownId, claimOption, CLAIM_TYPE_UNITS); }
    void trade(int farmtownId, int amount);
    static ApiRequest askForTerms(int farmtownId);  // answered by TownSpecificData
    void getTownSpecificData(int farmtownId);
    void read();                    // reads all relations again
    static ApiRequest askForAll();  // the answer is for `take`
    void take(Json relations);

    Signal<const TownSpecificData&> townSpecificDataReceivedSignal;
    Signal<> tradeCompleteSignal;
    Inject<FarmtownClaimStatusChangedSignal> farmtownClaimStatusChangedSignal;

private:
    Ref<FarmtownRelation> parseData(Json raw) override;
    void stopWaitingFor(const FarmtownRelation& relation);
    std::function<double()> figureOf(int farmtownId, int FarmtownRelation::* field) const;
    bool checkClaim(FarmtownRelation& relation, int second);
    void onHeartbeat(double serverTimeMs);
    void claim(int farmtownId, int claimOption, std::string_view claimType);
    void order(ApiRequest request, std::string sound = {}, Callable<> onAccepted = {});
    void onRead(Json relations, int changesBefore);

    int _nextClaimAt = INT_MAX;  // the earliest time at which a village becomes ready
    int _changes = 0, _latestQuestion = 0;
    Timer _afterNews{this, &FarmtownRelationsModel::read};
    Inject<FeatureModel> _features;
    Inject<HeartbeatModel> _heartbeat;
    Inject<SoundSignal> _sound;
    Inject<TimableController> _timables;
    Inject<TownModel> _towns;
};

}  // namespace korvadia
