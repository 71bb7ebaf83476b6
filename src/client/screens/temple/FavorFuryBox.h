#pragma once

#include "server/time/HeartbeatSignal.h"
#include "ui/Kit.h"

namespace korvadia {

class ConstructionTime;
class ProgressBarWithText;

// A god's favor, the fury if there is any, and the time until the favor is full.
class FavorFuryBox : public LayoutGroup, public IHeartbeatClient {
public:
    static constexpr int FIXED_WIDTH = 380, FIXED_HEIGHT = 160;

    explicit FavorFuryBox(bool showFury);

    // `maxFavorReachedAt` is in ms. It isn't finite if no favor is produced.
    void updateFavorFury(int favor, int maxFavor, double maxFavorReachedAt, int fury, int maxFury);
    void onHeartbeat(double currentTimeInMs) override;

private:
    ProgressBarWithText* addBar(const char* style);
    void calculateRemainingFavorTime();

    ProgressBarWithText *_favorBar, *_furyBar;
    LayoutGroup* _forecast;
    Label* _description;
    ConstructionTime* _countdown;
    double _maxFavorReachedAt = 0, _currentTimeInMs = NOT_SET;
};

}  // namespace korvadia
