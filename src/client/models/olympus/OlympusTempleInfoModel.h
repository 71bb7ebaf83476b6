#pragma once

#include "messages/NavigationObject.h"
#include "models/commands/IngameCommandData.h"
#include "models/units/UnitsCollection.h"
#include "server/sync/ReadingModel.h"

namespace korvadia {

class ActivitiesSignalMap;
class AllianceModel;
class HeartbeatModel;

// Leads to the window of a temple.
struct OlympusInfoNavigationTarget : NavigationTarget {
    int templeId = 0;
};

struct TempleRevoltVO {
    // when an arising revolt starts, or a running revolt ends
    int getTime() const { return isArising ? starts_at : finishes_at; }

    bool isArising = false;  // false: the revolt is already running
    int starts_at = 0, finishes_at = 0;
    int alliance_id = 0;
    std::string alliance_name;
    bool is_own_alliance = false;
};

// What happens at one temple, which is the last one that was requested.
class OlympusTempleInfoModel : public ReadingModel {
public:
    void injected(ActivitiesSignalMap& activities);
    void reset();

    // `onEnd` is told whether the data have come. It isn't called if another temple was requested meanwhile.
    void read(int templeId, Callable<bool> onEnd = {});
    void refresh(Callable<> onEnd = {});  // in the background
    void sendBack(const SupportUnitsCollection& support);
    void sendBackPart(const SupportUnitsCollection& support);  // sends back the `count` of each unit

    bool isUnderSiege() const { return state == "under_siege"; }
    bool hasSomethingEnded() const;  // something has ended that the server still listed

    Signal<> readSuccessSignal;  // there are new data
    Signal<> sentBackSignal;

    int templeId = 0;  // 0 until a temple was read
    std::string state;
    int takeover_end = 0, takeover_alliance_id = 0;
    std::string takeover_alliance_name;
    std::vector<TempleRevoltVO> revolts;  // revolts that haven't started yet come first
    IngameCommands movements;             // the first to arrive comes first
    std::vector<Ref<SupportUnitsCollection>> defendingUnits{
        // first all units at the temple, then those of each support
        make<SupportUnitsCollection>(SupportUnitsCollection::ALL, true)};

private:
    void parseData(Json temple);
    void parseRevolts(Json records);
    void parseUnits(Json units);
    void sendHome(ApiRequest request);

    int _latestRefresh = 0;

    Inject<AllianceModel> _alliance;
    Inject<HeartbeatModel> _heartbeat;
};

}  // namespace korvadia
