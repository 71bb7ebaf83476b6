#pragma once

#include <set>

#include "server/sync/BaseModel.h"

namespace korvadia {

// With whom the player's alliance has a pact, and whom it counts as enemies.
class AlliancePactsModel : public BaseModel {
public:
    void initialize(Json initialData);
    void reset() { changeAlliance(0); }

    void changeAlliance(int allianceId);  // nothing is known of its relations yet
    void parsePartners(Json allianceIds);
    void parseEnemies(Json allianceIds);

    int get_allianceId() const { return _allianceId; }
    const std::set<int>& get_partners() const { return _partners; }
    const std::set<int>& get_enemies() const { return _enemies; }

private:
    int _allianceId = 0;
    std::set<int> _partners;
    std::set<int> _enemies;
};

}  // namespace korvadia
