#pragma once

#include "models/wheel/CalendarModel.h"
#include "ui/Kit.h"

namespace korvadia {

// The final reward, above a shelf with the shards found so far. When all are found, the reward shines.
class CalendarFooter : public LayoutGroup {
public:
    static constexpr EventId<> PRESSED{"WheelHappeningEventMap.OnCalendarFooterPressed"};

    CalendarFooter();
    void set_shardReward(const ShardReward& reward);
    void set_numberOfShards(int shards);

private:
    AssetLoadedImage *_reward, *_overlay;
    std::vector<DisplayObject*> _shards;
};

}  // namespace korvadia
