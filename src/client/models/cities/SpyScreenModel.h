#pragma once

#include "models/cities/TownTargetModel.h"

namespace korvadia {

class SoundSignal;

// What a spy of the active town would need to reach a target, and has to spend.
struct SpyDataVo : Counted {
    int durationToReachTargetTownInSec = 0;
    int amountOfStoredIronInHide = 0;
    bool isIronAmountSufficientToSpy = false;
};

struct SpyDataUpdateSignal : Signal<Ref<SpyDataVo>> {};

class SpyScreenModel : public TownTargetModel {
public:
    static constexpr int IRON_THRESHOLD = 1000;  // in the hide; a spy may take less along

    void requestSpyData(int townId);
    void sendSpy(int townId, int iron);

private:
    void onReceiveSpyDataSuccess(Json result);

    Inject<SpyDataUpdateSignal> _spyData;
    Inject<SoundSignal> _sound;
};

}  // namespace korvadia
