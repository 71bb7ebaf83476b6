/*
 * Checks what the client keeps on the device: credentials, flags, times, the installation's id and
 * the player's market. The helpers are static and read the store, the clock and the device profile
 * that a test has put in place, so a test changes those and then asks the helper. Damaged or
 * unreadable values have to come back as a default, and a failed write must leave the old value
 * standing.
 */
#include <gtest/gtest.h>

#include "core/Loop.h"
#include "device/DeviceProfile.h"
#include "foundation/dates/DateUtils.h"
#include "foundation/device/DeviceStorageHelper.h"
#include "foundation/device/EncryptedLocalStoreService.h"
#include "foundation/device/PersistentIdHelper.h"
#include "foundation/device/PersistentStorageEventHelper.h"
#include "foundation/texts/LocaleHelper.h"
#include "support/MemoryStore.h"
#include "support/PlayerFiles.h"

namespace korvadia {
namespace {

using Storage = DeviceStorageHelper;

class DeviceStorageTest : public testing::Test {
protected:
    // The zone is set before any day is worked out, because the once-a-day reminder depends on
    // midnight in Athens, which is 22:00 UTC in November.
    DeviceStorageTest() {
        setenv("TZ", "Europe/Athens", 1);
        tzset();
        loop.drive(noon);
    }
    // TZ belongs to the whole process, so it goes back to UTC for the tests that follow.
    ~DeviceStorageTest() override {
        setenv("TZ", "UTC", 1);
        tzset();
    }
    static constexpr std::int64_t noon = 1'700'042'400'000;  // 15 November 2023, 12:00 in Athens
    static constexpr double hour = 3'600'000;
    Loop loop;
    MemoryStore store;
};

TEST_F(DeviceStorageTest, KeepsWhatIsStoredWhenTheStoreFails) {
    EXPECT_TRUE(EncryptedLocalStoreService::setProperty("directplay_credentials_key", "the only way back"));
    // A broken store refuses writes and removals with false and answers reads with nothing, or
    // with 0 for the town. No exception reaches the caller, and the value is there again once the
    // store works.
    store.isBroken = true;
    EXPECT_FALSE(EncryptedLocalStoreService::setProperty("directplay_credentials_key", ""));
    EXPECT_FALSE(EncryptedLocalStoreService::removeItem("directplay_credentials_key"));
    EXPECT_EQ(EncryptedLocalStoreService::getProperty("directplay_credentials_key"), std::nullopt);
    EXPECT_EQ(Storage::get_currentTownId(), 0);
    store.isBroken = false;
    EXPECT_EQ(EncryptedLocalStoreService::getProperty("directplay_credentials_key"), "the only way back");
}

TEST_F(DeviceStorageTest, ReadsDamagedValuesAsNone) {
    // A number is read as far as it goes and cut to a whole one, so "7.9" is town 7. Text without
    // a number gives 0, the same answer as for no town.
    const std::pair<const char*, int> towns[] = {{"12345", 12345}, {"abc", 0}, {"", 0}, {"7.9", 7}};
    for (const auto& [text, id] : towns) {
        store.items["CURRENT_TOWN_ID"] = text;
        EXPECT_EQ(Storage::get_currentTownId(), id) << text;
    }
    Storage::saveHasUsedPayment("1234");
    // The id is part of the key, so payment 123 isn't mistaken for 1234, although its key is the
    // beginning of the other.
    EXPECT_EQ(store.items["PAYMENT_1234"], "PAYMENT_1234");
    EXPECT_FALSE(Storage::hasUsedPayment("123"));
    store.items["FIRST_APP_OPEN"] = "yes";
    EXPECT_FALSE(Storage::hasAppBeenOpenBefore());
    PersistentStorageEventHelper seen;
    EXPECT_EQ(seen.readEventTimestamp("WHEEL_WELCOME"), 0);
    seen.saveEventTimestamp("WHEEL_WELCOME", 1.7e12);
    // The item is emptied behind the helper's back. The same helper object still knows the time,
    // so it must keep its own copy besides the stored one. The time is stored as plain digits,
    // without an exponent.
    EXPECT_EQ(std::exchange(store.items["WHEEL_WELCOME"], ""), "1700000000000");
    EXPECT_EQ(seen.readEventTimestamp("WHEEL_WELCOME"), 1.7e12) << "also if the device could not store the time";
}

// Only time between a start and an end counts. The first session gives one hour, the hour after it
// is a pause, and the second session gives another hour, so the total is 2.
TEST_F(DeviceStorageTest, CountsTheTimeUntilThePlayerIsAskedToRate) {
    Storage::loadRateAppStatusFromFileSystem();
    EXPECT_EQ(store.items["RATE_APP_STATUS"], "unseen");
    Storage::startTimeSession();
    loop.advance(hour);
    Storage::endTimeSession();
    loop.advance(hour);
    Storage::startTimeSession();
    loop.advance(hour);
    store.isBroken = true;
    // An end that can't be stored leaves the session open. The second try, with the store working
    // again, still counts the hour.
    EXPECT_FALSE(Storage::endTimeSession());
    store.isBroken = false;
    Storage::endTimeSession();
    EXPECT_EQ(Storage::getElapsedAppTime(), 2 * hour);

    Storage::setRateAppStatus("perhaps");
    Storage::setRateAppStatus("later");
    loop.advance(hour);
    // No session has been started since the last end, so the hour that has passed adds nothing.
    Storage::endTimeSession();
    EXPECT_EQ(Storage::getElapsedAppTime(), 2 * hour);
    EXPECT_EQ(Storage::get_rateAppScreenStatus(), "later");
}

TEST_F(DeviceStorageTest, RemindsOfTheRegistrationOnceADay) {
    EXPECT_TRUE(Storage::canShowRegisterQuest());
    Storage::saveRegisterQuestShownTime();
    EXPECT_FALSE(Storage::canShowRegisterQuest());
    // The limit is the local calendar day, not 24 hours: from noon, 12 hours less 1 ms is still 15
    // November, and the next millisecond is midnight.
    loop.advance(12 * hour - 1);
    EXPECT_FALSE(Storage::canShowRegisterQuest());
    loop.advance(1);
    EXPECT_TRUE(Storage::canShowRegisterQuest());

    constexpr double year = 365 * 24 * hour;
    loop.drive(noon + static_cast<std::int64_t>(year));  // the player has set the device's clock wrong
    // The device runs a year ahead and diffServerTime holds the same year, so the corrected time
    // is noon on 15 November again.
    DateUtils::diffServerTime = year;
    Storage::saveRegisterQuestShownTime();
    EXPECT_FALSE(Storage::canShowRegisterQuest());
    // The device's own clock goes back by 364 days here, but the corrected time moves on by one
    // day, from 15 to 16 November, and the reminder is due.
    loop.drive(noon + static_cast<std::int64_t>(24 * hour));
    DateUtils::diffServerTime = 0;
    EXPECT_TRUE(Storage::canShowRegisterQuest());
}

TEST_F(DeviceStorageTest, MakesOneIdForTheInstallation) {
    // An id has to be a positive number. Anything else is replaced by a new id, and the second
    // call returning the same one shows that it was stored.
    for (const char* damaged : {"0", "-5", "abc"}) {
        store.items["uniqueKorvadiaInstallationId"] = damaged;
        const std::string made = PersistentIdHelper::get_installationId();
        EXPECT_GT(std::stol(made), 0);
        EXPECT_EQ(PersistentIdHelper::get_installationId(), made);
    }
    store.items["uniqueKorvadiaInstallationId"] = "42";
    EXPECT_EQ(PersistentIdHelper::get_installationId(), "42");
}

TEST(LocaleHelper, FindsTheMarketForADevice) {
    // The language decides, not the region: de-AT belongs to "de". Some markets bear another name
    // than their language, such as sv for "se" and el for "gr". A language without a market, or an
    // empty locale, falls back to "en".
    const std::pair<const char*, const char*> markets[] = {
        {"de-AT", "de"}, {"pt-BR", "pt"}, {"es-AR", "es"}, {"en-US", "en"}, {"sv-SE", "se"}, {"da-DK", "dk"},
        {"el-GR", "gr"}, {"nb-NO", "no"}, {"ja-JP", "en"}, {"fr", "fr"},    {"", "en"},      {"zh-Hant-TW", "en"}};
    for (const auto& [locale, market] : markets) {
        DeviceProfile::current().locale = locale;
        EXPECT_EQ(LocaleHelper::get_defaultLocaleMarket(), market) << locale;
    }
    // The profile is shared by the whole process, so the posed locale has to go before other tests
    // read it.
    DeviceProfile::current() = DeviceProfile::ofThisMachine();
    EXPECT_EQ(LocaleHelper::getLocaleByMarket("gr"), "el_GR");
    // The two lookups fall back separately: "jp" has no language and gets en_DK, yet it has a flag
    // of its own. Only "xh" gets the substitute flag.
    EXPECT_EQ(LocaleHelper::getLocaleByMarket("jp"), "en_DK");
    EXPECT_EQ(MarketFlagTextureHelper::getFlagTextureForMarket("jp"), "flag_jp");
    EXPECT_EQ(MarketFlagTextureHelper::getFlagTextureForMarket("xh"), "flag_zz");
}

TEST(LocaleHelper, RemembersTheMarket) {
    PlayerFiles files;
    DeviceProfile::current().locale = "fr-FR";
    EXPECT_EQ(LocaleHelper::get_lastLocale(), "fr_FR");
    // Asking for the locale derives it from the device and stores nothing, so a later change of
    // the device's language still takes effect.
    EXPECT_EQ(files.objects.get("locale", "market"), std::nullopt);
    // no language belongs to the market "jp"
    for (const auto& [chosen, remembered] : {std::pair("xh", "xh"), std::pair("jp", "fr")}) {
        LocaleHelper::set_lastLocaleMarket(chosen);
        EXPECT_EQ(LocaleHelper::get_lastLocaleMarket(), remembered);
    }
    LocaleHelper::resetlastLocaleMarket();
    EXPECT_EQ(LocaleHelper::get_lastLocaleMarket(), "fr");
    DeviceProfile::current() = DeviceProfile::ofThisMachine();
}

}  // namespace
}  // namespace korvadia
