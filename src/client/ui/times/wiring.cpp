/*
 * Connects the time views to the heartbeat and gives ConstructionTime its named looks. Each row of
 * the table is registered as a style with the same function, timeLook(), which finds its row again
 * through the style name of the control. A new look therefore needs only a new row.
 */
#include <algorithm>

#include "ui/times/ArrivalTimeLabel.h"
#include "ui/times/ConstructionTime.h"
#include "ui/times/HeartbeatMediators.h"
#include "ui/times/ServertimeLabel.h"
#include "ui/times/TravelTimeUI.h"
#include "ui/times/TravelTimes.h"

namespace korvadia {

namespace {

struct TimeLook {
    const char* styleName;
    const char* icon;
    std::optional<Color> calibriColor;  // empty: the text keeps its letters
};
constexpr TimeLook TIME_LOOKS[]{
    {"barracks-construction-time", "subscreen_time_icon"},
    {"benefit-end-time", "unlock_timer_icon", TextFormatPool::BEIGE},
    {"calibri-construction-time", "subscreen_time_icon", TextFormatPool::BEIGE},
    {"calibri-black-construction-time", "subscreen_time_icon", TextFormatPool::INK},
    {"calibri-yellow-construction-time", "subscreen_time_icon", TextFormatPool::YELLOW},
    {"estimated-arrival-time", "arrival_time_icon", TextFormatPool::BEIGE},
    {"travel-time", "travel_time_icon", TextFormatPool::BEIGE},
};

void timeLook(ConstructionTime& time) {
    // The result is used without a check for the end, which holds because timeLook() is registered
    // only under names from the table. If a control has several of these styles, the first row
    // wins.
    const auto& look = *std::ranges::find_if(TIME_LOOKS, [&](auto& look) { return time.hasStyle(look.styleName); });
    time.set_icon(make<AssetLoadedImage>(look.icon));
    time.set_gap(scaled(6));
    if (look.calibriColor)
        time.set_textFormat(TextFormatPool::getCalibriDefaultText(TextAlign::left, *look.calibriColor));
    // An empty colour equals no colour, so a look without one keeps its glow.
    if (look.calibriColor == TextFormatPool::INK) time.set_glowAmount(0);
}

}  // namespace

void wireTimes(Wiring& wiring) {
    wiring.mediator<ServertimeLabel, HeartbeatTimeLabelMediator, IHeartbeatClient>();
    wiring.mediator<ArrivalTimeLabel, HeartbeatTimeLabelMediator, IHeartbeatClient>();
    // These two get the known time as soon as they are registered, while the labels above wait for
    // the next beat.
    wiring.mediator<TravelTimeUI, ExtendedHeartbeatMediator, IHeartbeatClient>();
    wiring.mediator<TravelTimes, ExtendedHeartbeatMediator, IHeartbeatClient>();
    wiring.looks([](Theme& theme) {
        for (auto& look : TIME_LOOKS) theme.set<ConstructionTime>(look.styleName, timeLook);
    });
}

}  // namespace korvadia
