#include <gtest/gtest.h>

#include "device/DeviceProfile.h"
#include "foundation/dates/DateUtils.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "foundation/texts/Gettext.h"
#include "foundation/texts/Underscore.h"
#include "models/quests/DataQuests.h"

namespace korvadia {
namespace {

// Before each test, puts back what a game sets once for its process, so that the order of the tests doesn't matter.
struct FreshStart : testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override {
        using Screen = KorvaDeviceCapabilities;
        DeviceProfile::current() = DeviceProfile::ofThisMachine();
        Screen::isAndroid = Screen::isIOS = false;
        Screen::dpiType = Screen::DPI_TYPE_HDPI;
        Screen::dpiClassificationScale = Screen::upscaling = Screen::totalScale = 1;
        Underscore::init({});
        DataQuests::reset();  // its texts are in the last game's language
        DateUtils::setLocale("en_US");
        DateUtils::diffServerTime = DateUtils::diffLocalServerToUTC = 0;
    }
};

const bool isListening = (testing::UnitTest::GetInstance()->listeners().Append(new FreshStart), true);

}  // namespace
}  // namespace korvadia
