#pragma once

#include "server/sync/BaseUpdatableModel.h"

namespace korvadia {

struct BattlepointData : Counted {
    static Ref<BattlepointData> parse(Json raw);

    int playerId = 0;
    int spendablePoints = 0;
};

// The battle points, which the player needs to unlock and upgrade villages. The records are stored by the players' ids.
class BattlepointsModel : public BaseUpdatableModel<BattlepointData> {
public:
    void initialize(Json initialData) override;
    void update(Json record) override;

    int get_battlepointsForActivePlayer() const;

private:
    void keep(Json record);
};

}  // namespace korvadia
