/*
 * Shows the reward picture, its overlay and the shards in fixed places, and reports a tap on the
 * shelf. All the shard pictures are made at the start, and set_numberOfShards() only shows or
 * hides them. The reward can be set apart from the count, in either order.
 */
#include "screens/wheel/CalendarFooter.h"

#include "models/wheel/WheelHappeningAssetConstants.h"
#include "models/wheel/WheelHappeningModels.h"
#include "ui/WidgetTools.h"

namespace korvadia {

using Assets = WheelHappeningAssetConstants;

CalendarFooter::CalendarFooter() : LayoutGroup(make<AnchorLayout>()) {
    _reward = add<AssetLoadedImage>("");
    _overlay = add<AssetLoadedImage>("");
    for (int i = 0; i < WheelCollectionModel::MAX_SHARDS; ++i) {
        _shards.push_back(add<AssetLoadedImage>(Assets::getAssetName(Assets::FOOTER_SHARD_0, i)));
        // The shards stand 110 apart: the first is at 47, the third at 267, before scaling.
        _shards.back()->anchor().left(scaled(47 + 110 * i)).top(scaled(66));
    }
    // Added last, the invisible button lies above the shards and takes their taps.
    auto* const shelf = add<Button>("invisibleButton");
    shelf->set_name("shards");
    shelf->anchor().fill().top(scaled(44));
    shelf->on(TRIGGERED, this, [this] { bubble(PRESSED); });
    set_numberOfShards(0);
}

void CalendarFooter::set_shardReward(const ShardReward& reward) {
    showPicture(*_reward, Assets::getAssetName(Assets::CALENDAR_FOOTER, reward));
    showPicture(*_overlay, Assets::getAssetName(Assets::CALENDAR_FOOTER_OVERLAY, reward));
}

void CalendarFooter::set_numberOfShards(int shards) {
    for (int i = 0; i < static_cast<int>(_shards.size()); ++i) _shards[i]->set_visible(i < shards);
    _overlay->set_visible(shards == WheelCollectionModel::MAX_SHARDS);
}

}  // namespace korvadia
