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
    int getTime() const { return isArising ? starts_at : finishes_at; }  // when it turns next

    bool isArising = false;  // else it is running
    int starts_at = 0, finishes_at = 0;
    int alliance_id = 0;
    std::string alliance_name;
    bool is_own_alliance = false;
};

// What happens at one temple: the one that the player has asked for last.
class OlympusTempleInfoModel : public ReadingModel {
public:
    void injected(ActivitiesSignalMap& activities);
    void reset();

    // It ends with whether it has come, and not at all if another was asked for since.
    void read(int templeId, Callable<bool> onEnd = {});
    void refresh(Callable<> onEnd = {});  // in the background
    void sendBack(const SupportUnitsCollection& support);
    void sendBackPart(const SupportUnitsCollection& support);  // the `count` of each of its units

    bool isUnderSiege() const { return state == "under_siege"; }
    bool hasSomethingEnded() const;  // that the server has still listed

    Signal<> readSuccessSignal;  // there is something new
    Signal<> sentBackSignal;

    int templeId = 0;  // 0: none has been read
    std::string state;
    int takeover_end = 0, takeover_alliance_id = 0;
    std::string takeover_alliance_name;
    std::vector<TempleRevoltVO> revolts;  // arising ones first
    IngameCommands movements;             // the earliest first
    std::vector<Ref<SupportUnitsCollection>> defendingUnits{
        make<SupportUnitsCollection>(SupportUnitsCollection::ALL, true)};  // all that stand there, then each support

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
