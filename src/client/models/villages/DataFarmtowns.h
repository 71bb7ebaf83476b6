#pragma once

#include <map>
#include <vector>

#include "core/Inject.h"
#include "server/sync/UpdatableModel.h"

namespace korvadia {

class FeatureModel;
class GameWorldModel;

// One of the options for a claim: how long the village then needs to recover, and what it gives at each of its levels.
struct ClaimData : Counted {
    void setClaimAmountForLevel(int level, double amount) { _amounts[level] = amount; }
    double getClaimAmountForLevel(int level) const;  // NaN if the amount isn't known

    int timeInSeconds = 0;
    int moodReductionAmount = 0;  // per cent
    bool isBootyClaim = false;    // only for towns that have researched booty

private:
    std::map<int, double> _amounts;
};

// The options for claims in worlds with classic villages.
class DataFarmtowns : public Listener, public StaticDataModel {
public:
    using Options = std::vector<Ref<ClaimData>>;

    void initialize(Json initialData) override;
    void setInitialData(Json data, int gameSpeed);
    void reset() override { _options.clear(); }

    // The shortest time comes first.
    Options get_availableTimeOptions() const { return options(false); }
    Options get_availableTimeOptionsForBooty() const { return options(true); }

private:
    Options options(bool withBooty) const;

    std::map<int, Ref<ClaimData>> _options;  // by the option's time
    Inject<FeatureModel> _features;
    Inject<GameWorldModel> _gameWorld;
};

}  // namespace korvadia
