#pragma once

#include <string>

namespace korvadia {

// What the app remembers on the device besides accounts and settings.
struct DeviceStorageHelper {
    static constexpr double TIME_FOR_RATE_APP_SCREEN = 1'800'000;  // ms
    static constexpr std::string_view RATE_APP_STATUS_NOT_SHOWN_YET = "unseen";
    static constexpr std::string_view RATE_APP_STATUS_SHOW_AGAIN_LATER = "later";
    static constexpr std::string_view RATE_APP_STATUS_NEVER_SHOW_AGAIN = "never";

    static int get_currentTownId();  // 0: none yet
    static void set_currentTownId(int townId);

    static bool hasAppBeenOpenBefore();
    static void saveFirstAppOpen();
    static bool hasUsedPayment(const std::string& playerId);
    static void saveHasUsedPayment(const std::string& playerId);
    static bool hasHideGuidesData(const std::string& playerId);
    static void saveHideGuidesData(const std::string& playerId);

    static void loadRateAppStatusFromFileSystem();  // at the start
    static const std::string& get_rateAppScreenStatus();
    static void setRateAppStatus(const std::string& status);

    // Measures how long the app was in front of the player, until he was asked to rate it.
    static void startTimeSession();
    static bool endTimeSession();  // false: the device could not store the time
    static double getElapsedAppTime();

    // The reminder to register a guest's account comes once a day.
    static void saveRegisterQuestShownTime();
    static bool canShowRegisterQuest();
};

}  // namespace korvadia
