#pragma once

#include <string>
#include <string_view>

namespace korvadia {

struct ShardReward;

// The names of the wheel's pictures. Each skin has its own pictures, and the world tells which skin is used.
struct WheelHappeningAssetConstants {
    static constexpr std::string_view TYCHE = "advent", NWOT = "nwot";

    enum Asset {
        ICON,
        ICON_GLOW,
        CALENDAR_BACKGROUND,
        CALENDAR_ACTIVE,
        CALENDAR_ACTIVE_PRESSED,
        CALENDAR_CURRENT,
        CALENDAR_CURRENT_PRESSED,
        CALENDAR_ITEM,
        CALENDAR_ITEM_PRESSED,
        CALENDAR_USED,
        CALENDAR_USED_PRESSED,
        AVATAR,
        SHARD_0,
        FOOTER_SHARD_0 = SHARD_0 + 5,
        HELP_INTRO = FOOTER_SHARD_0 + 5,
        HELP_WHEEL,
        HELP_REFILL,
        BANNER,
        WHEEL,
        WHEEL_BACKGROUND,
        WHEEL_TOP_ADORNMENT,
        WHEEL_ADORNMENT,
        UNLOCK_BUTTON,
        UNLOCK_BUTTON_PRESSED,
        UNLOCK_BUTTON_GLOW,
        HELP_BUTTON,
        HELP_BUTTON_PRESSED,
        WHEEL_ARROW,
    };
    // Pictures that show the final reward.
    enum RewardAsset { REWARD_SCREEN, CALENDAR_FOOTER, CALENDAR_FOOTER_OVERLAY, HELP_SHARDS };

    static std::string_view get_currentlyActiveHappening() { return _skin; }
    static void set_currentlyActiveHappening(std::string_view skin) { _skin = skin; }

    // These return an empty text if there is no picture, as for an unknown skin.
    static std::string getAssetName(Asset asset, int offset = 0);  // `offset`: for numbered pictures
    static std::string getAssetName(RewardAsset asset, const ShardReward& reward);

private:
    static inline std::string _skin;
};

}  // namespace korvadia
