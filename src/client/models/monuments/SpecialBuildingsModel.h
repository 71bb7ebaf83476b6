#pragma once

#include <string>

#include "server/sync/ReadingModel.h"

namespace korvadia {

// Carries the server's answer. Its "level" tells whether the building stands.
class SpecialBuildingDataSignal : public Signal<Json> {};

class SpecialBuildingsModel : public ReadingModel {
public:
    void getData(const std::string& buildingId);

private:
    void onData(Json result);

    Inject<SpecialBuildingDataSignal> _specialBuildingData;
};

}  // namespace korvadia
