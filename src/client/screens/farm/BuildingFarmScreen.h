#pragma once

#include "server/time/HeartbeatSignal.h"
#include "widgets/buildings/BuildingScreen.h"

namespace korvadia {

class FigureLine;
class ListTextfield;
class ProgressBarWithText;
struct FarmData;

// The town's population and its militia: a button to enlist it, or the time that it still serves.
class BuildingFarmScreen : public BuildingScreen, public IHeartbeatClient {
public:
    static constexpr EventId<> REQUEST_MILITIA{"requestMilitia"};
    static constexpr EventId<> TRIGGER_UPDATE{"triggerUpdate"};  // raised at each heartbeat after the militia's end

    BuildingFarmScreen();

    static std::string get_militiaTitle() { return _gettext("Militias"); }
    void set_currentFarmLevel(int level);
    void set_serverTime(double milliseconds) { _now = milliseconds; }  // for use before the next heartbeat
    void onHeartbeat(double serverTimeMs) override;

private:
    void refreshData() override;
    void describeMilitia(const FarmData& farm);
    double showTimeLeft(const FarmData& farm);  // gives the seconds left

    double _now = 0;
    ImageWithBorder* _buildingImage;
    FigureLine *_level, *_population, *_maxPopulation;
    ListTextfield* _militiaDescription;
    DisplayObject *_offer, *_service;
    ProgressBarWithText* _progress;
};

}  // namespace korvadia
