#pragma once

#include <limits>
#include <string>

#include "server/sync/BaseModel.h"

namespace korvadia {

class AgoraSignalMap;

// The one town of a casual world's player that can't be conquered.
class BlessedTownModel : public BaseModel {
public:
    void initialize(Json initialData);
    void reset();

    // Both end with BLESSED_TOWN_LOADED.
    void readBlessedTown();
    void setBlessedTown(int townId);

    bool isBlessedTown(int id) const { return id != 0 && id == townId; }

    int townId = 0;
    std::string townName;
    double cooldownEndsAt = std::numeric_limits<double>::quiet_NaN();  // until then the blessing can't be moved
    int cooldownDurationDays = 0;

private:
    void parse(Json record);
    void onBlessedTownRead(Json result);

    Inject<AgoraSignalMap> _agoraSignals;
};

}  // namespace korvadia
