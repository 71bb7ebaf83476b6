#pragma once

#include "models/cities/TownTargetModel.h"

namespace korvadia {

class SoundSignal;

// How long a spy of the active town takes to a target, and the silver that he can spend.
struct SpyDataVo : Counted {
    int durationToReachTargetTownInSec = 0;
    int amountOfStoredIronInHide = 0;
    bool isIronAmountSufficientToSpy = false;
};

struct SpyDataUpdateSignal : Signal<Ref<SpyDataVo>> {};

class SpyScreenModel : public TownTargetModel {
public:
    static constexpr int IRON_THRESHOLD = 1000;  // silver that the hide must hold; the spy may take less of it along

    void requestSpyData(int townId);
    void sendSpy(int townId, int iron);

private:
    void onReceiveSpyDataSuccess(Json result);

    Inject<SpyDataUpdateSignal> _spyData;
    Inject<SoundSignal> _sound;
};

}  // namespace korvadia
