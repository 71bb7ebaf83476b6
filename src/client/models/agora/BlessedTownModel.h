#pragma once

#include <limits>
#include <string>

#include "server/sync/BaseModel.h"

namespace korvadia {

class AgoraSignalMap;

// In casual worlds, the one town of the player that can't be conquered.
class BlessedTownModel : public BaseModel {
public:
    void initialize(Json initialData);
    void reset();

    // These requests end with BLESSED_TOWN_LOADED.
    void readBlessedTown();
    void setBlessedTown(int townId);

    bool isBlessedTown(int id) const { return id != 0 && id == townId; }

    int townId = 0;
    std::string townName;
    // before that, the blessing can't be moved to another town
    double cooldownEndsAt = std::numeric_limits<double>::quiet_NaN();
    int cooldownDurationDays = 0;

private:
    void parse(Json record);
    void onBlessedTownRead(Json result);

    Inject<AgoraSignalMap> _agoraSignals;
};

}  // namespace korvadia
