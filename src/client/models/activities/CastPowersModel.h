#pragma once

#include <map>
#include <vector>

#include "models/gods/Power.h"
#include "server/sync/BaseModel.h"
#include "server/sync/UpdatableModel.h"

namespace korvadia {

class ActivitiesSignalMap;
class PlayerLedgerModel;
class PremiumModel;
class ShowDialogSignal;

// The spells that lie on the player's towns. One that is over stays until the server takes it away.
class CastPowersModel : public BaseModel, public UpdatableModel {
public:
    void initialize(Json initialData) override;
    void update(Json record) override;
    void deleteModel(Json deletion) override;
    void reset() override { _currentlyActivePowers.clear(); }

    std::vector<Ref<Power>> getActivePowersForTown(int townId) const;  // the earliest end first
    int getActivePowersAmountForTown(int townId) const { return int(getActivePowersForTown(townId).size()); }
    Ref<Power> getHymnToAphroditePowerForTown(int townId) const;  // the one that ends last

    void extendPower(const Ref<Power>& power);  // of the active town; asks before the gold is spent

private:
    void addPowerToDictionary(Json record);
    void remove(int powerId);
    void extendPowerWithGoldConfirmed(Ref<Power> power);

    std::map<int, std::vector<Ref<Power>>> _currentlyActivePowers;  // by town
    Inject<ActivitiesSignalMap> _activities;
    Inject<PlayerLedgerModel> _ledger;
    Inject<PremiumModel> _prices;
    Inject<ShowDialogSignal> _showDialog;
};

}  // namespace korvadia
