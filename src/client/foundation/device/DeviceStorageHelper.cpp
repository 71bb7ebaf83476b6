#include "foundation/device/DeviceStorageHelper.h"

#include <cmath>
#include <limits>

#include "core/Calendar.h"
#include "core/Number.h"
#include "foundation/dates/DateUtils.h"
#include "foundation/device/EncryptedLocalStoreService.h"

namespace korvadia {

namespace {

constexpr std::string_view CURRENT_TOWN_ID = "CURRENT_TOWN_ID";
constexpr std::string_view FIRST_APP_OPEN = "FIRST_APP_OPEN";
constexpr std::string_view ELAPSED_TIME = "ELAPSED_TIME";
constexpr std::string_view RATE_APP_STATUS = "RATE_APP_STATUS";
constexpr std::string_view REGISTER_QUEST_SHOWN = "REGISTER_QUEST_SHOWN";

// A flag's value is its own name.
bool isFlagSet(std::string_view flag) { return EncryptedLocalStoreService::getProperty(flag) == flag; }
void setFlag(std::string_view flag) { EncryptedLocalStoreService::setProperty(flag, flag); }

double storedNumber(std::string_view key) {
    const double number = toNumber(EncryptedLocalStoreService::getProperty(key).value_or(""));
    return std::isnan(number) ? 0 : number;
}

// By the server's clock: anybody can set the device's.
double serverTime() { return Date::now().ms - DateUtils::diffServerTime; }

std::string rateAppStatus;
double sessionStart = std::numeric_limits<double>::quiet_NaN();

bool isClockRunning() { return rateAppStatus == DeviceStorageHelper::RATE_APP_STATUS_NOT_SHOWN_YET; }

}  // namespace

int DeviceStorageHelper::get_currentTownId() { return toInt(storedNumber(CURRENT_TOWN_ID)); }

void DeviceStorageHelper::set_currentTownId(int townId) {
    EncryptedLocalStoreService::setProperty(CURRENT_TOWN_ID, std::to_string(townId));
}

bool DeviceStorageHelper::hasAppBeenOpenBefore() { return isFlagSet(FIRST_APP_OPEN); }
void DeviceStorageHelper::saveFirstAppOpen() { setFlag(FIRST_APP_OPEN); }
bool DeviceStorageHelper::hasUsedPayment(const std::string& playerId) { return isFlagSet("PAYMENT_" + playerId); }
void DeviceStorageHelper::saveHasUsedPayment(const std::string& playerId) { setFlag("PAYMENT_" + playerId); }
bool DeviceStorageHelper::hasHideGuidesData(const std::string& playerId) { return isFlagSet("HIDE_GUIDES" + playerId); }
void DeviceStorageHelper::saveHideGuidesData(const std::string& playerId) { setFlag("HIDE_GUIDES" + playerId); }

void DeviceStorageHelper::loadRateAppStatusFromFileSystem() {
    const auto stored = EncryptedLocalStoreService::getProperty(RATE_APP_STATUS);
    if (stored)
        rateAppStatus = *stored;
    else
        setRateAppStatus(std::string(RATE_APP_STATUS_NOT_SHOWN_YET));
}

const std::string& DeviceStorageHelper::get_rateAppScreenStatus() { return rateAppStatus; }

void DeviceStorageHelper::setRateAppStatus(const std::string& status) {
    if (status != RATE_APP_STATUS_NOT_SHOWN_YET && status != RATE_APP_STATUS_SHOW_AGAIN_LATER &&
        status != RATE_APP_STATUS_NEVER_SHOW_AGAIN)
        return;
    EncryptedLocalStoreService::setProperty(RATE_APP_STATUS, status);
    rateAppStatus = status;
}

void DeviceStorageHelper::startTimeSession() {
    if (isClockRunning()) sessionStart = Date::now().ms;
}

bool DeviceStorageHelper::endTimeSession() {
    const double elapsed = Date::now().ms - sessionStart;
    if (!isClockRunning() || !(elapsed >= 1)) return true;
    return EncryptedLocalStoreService::setProperty(ELAPSED_TIME, toText(elapsed + getElapsedAppTime()));
}

double DeviceStorageHelper::getElapsedAppTime() { return storedNumber(ELAPSED_TIME); }

void DeviceStorageHelper::saveRegisterQuestShownTime() {
    EncryptedLocalStoreService::setProperty(REGISTER_QUEST_SHOWN, toText(serverTime()));
}

bool DeviceStorageHelper::canShowRegisterQuest() {
    const auto dayOf = [](double moment) { return startOfDay(static_cast<std::int64_t>(moment)); };
    return dayOf(storedNumber(REGISTER_QUEST_SHOWN)) != dayOf(serverTime());
}

}  // namespace korvadia
