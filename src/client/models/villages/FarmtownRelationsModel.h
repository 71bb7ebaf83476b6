#pragma once

#include <climits>
#include <unordered_map>

#include "models/villages/FarmtownRelation.h"
#include "server/sync/BaseUpdatableModel.h"

namespace korvadia {

class HeartbeatModel;

// A relation has changed, or a village has become ready to be claimed.
class FarmtownClaimStatusChangedSignal : public Signal<> {};

// The player's standing with the villages on his islands.
class FarmtownRelationsModel : public BaseUpdatableModel<FarmtownRelation> {
public:
    static constexpr std::string_view CLAIM_TYPE_RESOURCES = "resources", CLAIM_TYPE_UNITS = "units";
    using ByVillage = std::unordered_map<int, Ref<FarmtownRelation>>;

    void initialize(Json initialData) override;
    void update(Json record) override;
    void deleteModel(Json deletion) override;
    void reset() override;

    const ByVillage& get_farmTownRelations() const { return _byVillage; }
    Ref<FarmtownRelation> getFarmtownRelationByFarmtownId(int farmtownId) const;
    int getFarmtownLevelByFarmtownId(int farmtownId) const;
    bool isFarmtownUpgradeInProgress(int farmtownId) const;
    int get_unlockedFarmtownsCount() const;

    Inject<FarmtownClaimStatusChangedSignal> farmtownClaimStatusChangedSignal;

private:
    Ref<FarmtownRelation> parseData(Json raw) override;
    void forget(std::string_view recordId);
    void stopWaitingFor(const FarmtownRelation& relation);
    bool checkClaim(FarmtownRelation& relation, int second);
    void onHeartbeat(double serverTimeMs);

    ByVillage _byVillage;
    int _nextClaimAt = INT_MAX;  // no village becomes ready before it
    Inject<HeartbeatModel> _heartbeat;
    Inject<TimableController> _timables;
};

}  // namespace korvadia
