/*
 * Poses as various phones, tablets and desktops and checks the scale, the stage, the user agent
 * and the report to the advertising network that follow. A test replaces the shared device
 * profile, sizes a window to match and then initializes the capabilities, which work from both.
 * Listeners are told later, when the loop turns.
 */
#include <gtest/gtest.h>

#include "core/Loop.h"
#include "device/AttributionExtension.h"
#include "device/DeviceProfile.h"
#include "foundation/device/AdNetwork.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "foundation/device/UserAgentHelper.h"
#include "support/MemoryStore.h"
#include "support/StillWindow.h"

namespace korvadia {
namespace {

using Capabilities = KorvaDeviceCapabilities;

class DeviceTest : public testing::Test {
protected:
    // The profile and onResize are static. onResize may point at this fixture's events, which are
    // gone after the test, so it is cleared while they still exist.
    ~DeviceTest() override {
        DeviceProfile::current() = DeviceProfile::ofThisMachine();
        Capabilities::onResize = {};
    }
    // Profile and window must be set before initialize, which computes the scale and the stage
    // from them. It replaces the whole profile, so a test changes single fields of it only
    // afterwards.
    void pose(const char* platform, int width, int height, double dpi) {
        DeviceProfile::current() = DeviceProfile::posing(platform, width, height, dpi);
        window.resize(width, height);
        Capabilities::initialize({&events, &Events::initialized});
    }
    struct Events : Listener {
        void initialized() { told += "initialized "; }
        void resized() { told += "resized "; }
        std::string told;
    };

    Loop loop;
    StillWindow window{640, 1136};
    Events events;
};

TEST_F(DeviceTest, FitsTheGamesSizesToEveryScreen) {
    // Sizes are rounded up towards positive infinity: at scale 0.75, 5 becomes 3.75 and then 4,
    // while -35 becomes -26.25 and then -26. On a wide window the stage is a narrower strip in the
    // middle: 600 of 1600 pixels leaves 1000, half of it on the left, so it starts at 500.
    const struct {
        const char* platform;
        int width, height;
        double dpi;
        const char* dpiType;
        double totalScale;
        int sizes[4];  // the pixels of 5, 10, 100 and -35 design pixels
        const char* type;
        Rect stage;
    } screens[] = {
        {"android", 320, 480, 160, "LDPI", 0.5, {3, 5, 50, -17}, "phone", {0, 0, 320, 480}},
        {"android", 480, 800, 240, "MDPI", 0.75, {4, 8, 75, -26}, "phone", {0, 0, 480, 800}},
        {"ios", 560, 960, 300, "HDPI", 1, {5, 10, 100, -35}, "phone", {0, 0, 560, 960}},
        {"ios", 640, 1136, 326, "HDPI", 1.01875, {6, 11, 102, -35}, "phone", {0, 0, 640, 1136}},
        {"android", 720, 1280, 320, "HDPI", 1.125, {6, 12, 113, -39}, "phone", {0, 0, 720, 1280}},
        {"android", 1080, 2340, 440, "HDPI", 1.6875, {9, 17, 169, -59}, "phone", {0, 0, 1080, 2340}},
        {"android", 1440, 3120, 560, "HDPI", 2.25, {12, 23, 225, -78}, "phone", {0, 0, 1440, 3120}},
        {"android", 1200, 1600, 320, "HDPI", 1.71875, {9, 18, 172, -60}, "tablet", {0, 0, 1200, 1600}},
        {"android", 1600, 1200, 320, "HDPI", 0.9375, {5, 10, 94, -32}, "tablet", {500, 0, 600, 1200}},  // held sideways
        {"desktop", 640, 1136, 96, "HDPI", 1, {5, 10, 100, -35}, "tablet", {0, 0, 640, 1136}},
        {"desktop", 1920, 1080, 96, "HDPI", 0.84375, {5, 9, 85, -29}, "tablet", {690, 0, 540, 1080}},
        {"desktop", 1280, 800, 96, "HDPI", 0.83671875, {5, 9, 84, -29}, "tablet", {370, 0, 540, 800}},
        {"desktop", 1024, 640, 96, "HDPI", 0.6875, {4, 7, 69, -24}, "tablet", {272, 0, 480, 640}},
    };
    for (const auto& screen : screens) {
        SCOPED_TRACE(std::string(screen.platform) + " " + std::to_string(screen.width) + "x" +
                     std::to_string(screen.height));
        pose(screen.platform, screen.width, screen.height, screen.dpi);
        EXPECT_EQ(Capabilities::dpiType, screen.dpiType);
        EXPECT_NEAR(Capabilities::totalScale, screen.totalScale, 1e-4);
        const int design[] = {5, 10, 100, -35};
        for (int i = 0; i < 4; ++i) EXPECT_EQ(scaled(design[i]), screen.sizes[i]) << design[i];
        EXPECT_EQ(Capabilities::getCurrentDeviceType(), screen.type);
        EXPECT_EQ(Capabilities::stageArea(), screen.stage);
    }
}

TEST_F(DeviceTest, TellsTheSizesOnceTheLoopRunsAndAtEveryResize) {
    pose("desktop", 800, 1000, 96);
    Capabilities::onResize = {&events, &Events::resized};
    // Initializing tells nobody at once. That leaves time to set onResize after pose, and it still
    // hears of the first sizes.
    EXPECT_EQ(events.told, "");
    loop.turn(0);
    EXPECT_EQ(events.told, "initialized resized ");
    const double scale = Capabilities::totalScale;
    window.resize(1600, 1200);
    // Changing the window's size is silent here, so the test sends the signal itself.
    window.resized.dispatch();
    EXPECT_EQ(events.told, "initialized resized resized ");
    // The stage is 540 wide while its area in the window is 600 wide, so the two measures can't
    // stand in for each other.
    EXPECT_EQ(Capabilities::stageWidth, 540);
    EXPECT_EQ(Capabilities::stageArea(), (Rect{500, 0, 600, 1200}));
    // A resize moves and widens the stage but keeps the scale from the start, so sizes that were
    // already scaled remain valid.
    EXPECT_EQ(Capabilities::totalScale, scale);
}

TEST_F(DeviceTest, NamesItselfToTheServers) {
    // The version and the hardware are set after pose, which would otherwise overwrite them.
    const auto postfix = [&](const char* platform, std::optional<HardwareInfo> hardware) {
        pose(platform, 640, 1136, 326);
        DeviceProfile::current().versionLabel = "2.1";
        DeviceProfile::current().hardware = std::move(hardware);
        return UserAgentHelper::get_customUserStringPostfix();
    };
    EXPECT_EQ(postfix("desktop", {}), " KorvaApp/2.1");
    EXPECT_EQ(postfix("android", HardwareInfo{"1", "Lakon", "X1", "Android 14"}),
              " KorvaApp/2.1/Android/Manufacturer/Lakon/Model/X1");
    // On iOS the number is cut out of "iOS 17.1" and the model comes before the manufacturer as
    // well as after it. Android's version is left out, and without hardware only the platform's
    // name remains.
    EXPECT_EQ(postfix("ios", HardwareInfo{"1", "Lakon", "P3", "iOS 17.1"}),
              " KorvaApp/2.1/iOS/17.1/P3/Manufacturer/Lakon/Model/P3");
    EXPECT_EQ(postfix("ios", {}), " KorvaApp/2.1/iOS");
}

TEST_F(DeviceTest, TellsTheAdvertisingNetworkOfItsFirstStart) {
    struct Network : AttributionExtension {
        void registerAppForAdNetworkAttribution() override { ++registered; }
        int registered = 0;
    } network;
    // One store and one counter serve all the rows, so the numbers add up. The first three starts
    // register nothing and don't use up the first start either: iOS 14.0 still registers. The
    // start on 17.1 then finds the mark in the store and leaves the count at 1.
    MemoryStore store;
    const struct {
        const char* platform;
        const char* system;
        int registered;  // how often the device was registered since the first start
    } starts[] = {{"android", "Android 14", 0},
                  {"ios", "iOS 13.7", 0},
                  {"ios", "unknown", 0},
                  {"ios", "iOS 14.0", 1},
                  {"ios", "iOS 17.1", 1}};
    for (const auto& start : starts) {
        pose(start.platform, 640, 1136, 326);
        DeviceProfile::current().hardware = HardwareInfo{.sdkVersion = start.system};
        AdNetwork::registerAppForAdNetworkAttribution();
        EXPECT_EQ(network.registered, start.registered) << start.system;
    }
}

}  // namespace
}  // namespace korvadia
