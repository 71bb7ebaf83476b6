#pragma once

#include "models/buildings/BuildingReader.h"

namespace korvadia {

class FarmDataSignal;
class SoundSignal;

class BuildingFarmModel : public BuildingReader {
public:
    void getFarmData();
    void requestMilitia();

private:
    void onFarmData(Json result);
    void onMilitiaCalled(Json result);

    Inject<FarmDataSignal> _farmData;
    Inject<SoundSignal> _sound;
};

}  // namespace korvadia
