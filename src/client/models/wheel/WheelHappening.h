#pragma once

#include "models/happenings/BaseLargeIconHappening.h"

namespace korvadia {

class BuildingsModel;
class CalendarModel;

// The wheel as an event. It greets the player, and reminds him once when it will end soon.
class WheelHappening : public BaseLargeIconHappening {
public:
    static constexpr std::string_view WELCOME_KEY = "WHEEL_WELCOME", ENDS_SOON_KEY = "WHEEL_ENDS_SOON";

    void initialize() override;
    bool isPlayerEligibleForHappening() const override;
    void start() override;
    Ref<ISidebarIconDisplayable> get_iconTextureVo() const override;
    Ref<INavigationObject> get_happeningNatigationTarget() const override;
    bool announce() override;

protected:
    ScreenRow::Key getWelcomeScreenId() const override;
    std::string_view getWelcomeKey() const override { return WELCOME_KEY; }

private:
    static constexpr double TWO_DAYS_IN_MS = 172'800'000;

    bool isSeen(std::string_view key) const;
    double get_remainingTime() const;

    Inject<BuildingsModel> _buildings;
    Inject<CalendarModel> _calendar;
};

}  // namespace korvadia
