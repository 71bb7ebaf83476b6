/*
 * Ties the wheel to the general handling of events: who may take part, which icon stands for it,
 * where a tap leads and which screen is announced. The skin is set when the event is initialized,
 * as the icon's names depend on it, and the calendar is read when the event starts. Which screens
 * were already shown is known from stored timestamps, which decide between welcome, reminder and
 * calendar.
 */
#include "models/wheel/WheelHappening.h"

#include "foundation/device/PersistentStorageEventHelper.h"
#include "messages/ViewStates.h"
#include "models/buildings/BuildingsModel.h"
#include "models/wheel/CalendarModel.h"
#include "models/wheel/WheelHappeningAssetConstants.h"
#include "server/time/HeartbeatModel.h"

namespace korvadia {

using Assets = WheelHappeningAssetConstants;

struct WheelIcon : ISidebarIconDisplayable {
    // Looked up at each call, so the name follows the skin that is set at that moment.
    std::string get_textureName() const override { return Assets::getAssetName(Assets::ICON); }
    std::string get_pressedTextureName() const override { return get_textureName(); }
    std::string get_glowTextureName() const override { return Assets::getAssetName(Assets::ICON_GLOW); }
};

void WheelHappening::initialize() {
    BaseLargeIconHappening::initialize();
    Assets::set_currentlyActiveHappening(skin);
}

bool WheelHappening::isPlayerEligibleForHappening() const {
    // A main building of level 3 in a single town is enough.
    return _buildings->hasBuildingWithMinLevelInOneOfHisTowns("main", 3);
}

void WheelHappening::start() {
    BaseLargeIconHappening::start();
    _calendar->loadData();
}

Ref<ISidebarIconDisplayable> WheelHappening::get_iconTextureVo() const { return make<WheelIcon>(); }

// The welcome screen comes first, whatever time is left. Once it was seen, the calendar is the
// target while the event runs, and null after its end.
Ref<INavigationObject> WheelHappening::get_happeningNatigationTarget() const {
    if (!isSeen(WELCOME_KEY)) return make<NavigationVO>(ViewStates::WHEEL_WELCOME_SCREEN);
    return get_remainingTime() > 0 ? make<NavigationVO>(ViewStates::WHEEL_CALENDAR) : nullptr;
}

ScreenRow::Key WheelHappening::getWelcomeScreenId() const {
    return {ScreenRow::POP_UP_SCREEN, ViewStates::WHEEL_WELCOME_SCREEN};
}

// The mark of a seen screen is the end time of the event it was shown for. An event with another
// end therefore counts as unseen, without the old mark having to be deleted.
bool WheelHappening::isSeen(std::string_view key) const { return _seen->readEventTimestamp(key) == get_endsAtMs(); }

double WheelHappening::get_remainingTime() const { return getRemainingTime(_heartbeat->get_currentServertime()); }

// A player who hasn't been welcomed yet is welcomed first.
bool WheelHappening::announce() {
    if (BaseLargeIconHappening::announce()) return true;
    // With exactly 172,800,000 ms left it is still too early; the reminder starts below that.
    if (isSeen(ENDS_SOON_KEY) || get_remainingTime() >= TWO_DAYS_IN_MS) return false;
    _navigate->to(isSeen(WELCOME_KEY) ? ViewStates::WHEEL_ENDS_SOON_SCREEN : ViewStates::WHEEL_WELCOME_SCREEN);
    return true;
}

}  // namespace korvadia
