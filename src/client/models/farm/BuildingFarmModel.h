/*
 * Offers two public requests, for the farm's data and for the militia, each paired with a private
 * handler that takes Json.
 */
#pragma once

#include "server/sync/ReadingModel.h"

namespace korvadia {

class FarmDataSignal;
class SoundSignal;

class BuildingFarmModel : public ReadingModel {
public:
    void getFarmData();
    void requestMilitia();

private:
    void onFarmData(Json result);
    void onMilitiaCalled(Json result, int townId);

    Inject<FarmDataSignal> _farmData;
    Inject<SoundSignal> _sound;
};

}  // namespace korvadia
