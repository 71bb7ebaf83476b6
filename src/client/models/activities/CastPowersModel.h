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

// The spells on the player's towns. A spell that has ended stays until the server deletes it.
class CastPowersModel : public BaseModel, public UpdatableModel {
public:
    void initialize(Json initialData) override;
    void update(Json record) override;
    void deleteModel(Json deletion) override;
    void reset() override { _currentlyActivePowers.clear(); }

    std::vector<Ref<Power>> getActivePowersForTown(int townId) const;  // the earliest end first
    int getActivePowersAmountForTown(int townId) const { return int(getActivePowersForTown(townId).size()); }
    Ref<Power> getHymnToAphroditePowerForTown(int townId) const;  // the spell that ends last
    std::vector<Ref<Power>> getHymns() const;                     // this spell on all towns

    void extendPower(const Ref<Power>& power);  // for a spell on the active town; asks the player before it spends gold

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
