#pragma once

#include "models/olympus/TempleVO.h"
#include "screens/activities/CommandDetailScreen.h"
#include "widgets/holder/ScreenWithFoot.h"

namespace korvadia {

class TakeoverCommandItem;

// A siege: its end, the troops in the town, and those on their way to it.
class ActivityTakeoverDetailScreen : public ScreenWithFoot<LayoutGroup, CommandDetailScreen> {
public:
    static constexpr int SHARE_HEIGHT = 100;

    ActivityTakeoverDetailScreen();

    void setDetailData(Ref<IngameCommandData> command, const Ref<TempleVO>& besiegedTemple);
    void onHeartbeat(double currentTimeMs) override;

    Signal<> shareSignal;

private:
    void showTown(const Ref<TempleVO>& temple);
    void showMovements();

    LinkHeader* _linkHeader;
    LayoutGroup* _movements;
    Button* _shareButton;
    std::vector<TakeoverCommandItem*> _takeoverCommandItems;
};

}  // namespace korvadia
