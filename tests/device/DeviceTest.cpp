#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <atomic>
#include <chrono>
#include <thread>

#include "device/Device.h"
#include "device/DeviceProfile.h"
#include "device/Fixture.h"
#include "device/PaymentExtension.h"

namespace korvadia {

using testing::HasSubstr;

TEST(DeviceTest, PosesAsAPhone) {
    const DeviceProfile before = DeviceProfile::current();
    const test::Folder folder;
    Loop loop;
    setenv("KORVADIA_DEVICE", "ios 1125x2436 458 notch", 1);
    {
        const Device device(loop, {folder.path, folder.path, false});
        unsetenv("KORVADIA_DEVICE");
        const auto& profile = DeviceProfile::current();
        EXPECT_THAT(profile.manufacturer, HasSubstr("iOS"));
        EXPECT_THAT(profile.system, HasSubstr("iPhone12,3"));
        EXPECT_EQ(profile.dpi, 458);
        EXPECT_EQ(Window::current().width(), 1125);
        EXPECT_EQ(Window::current().height(), 2436);
        EXPECT_TRUE(PushExtension::current().isSupported());
        EXPECT_TRUE(PaymentExtension::create);
    }
    PaymentExtension::create = nullptr;
    DeviceProfile::current() = before;
    for (const char* text : {"", "ios", "windows 10x10 96", "ios 0x10 96", "ios 10x10 0", "ios 10x10"})
        EXPECT_FALSE(DeviceProfile::described(text)) << text;
}

TEST(DeviceTest, EndsAfterWhatIsReadInTheBackground) {
    const test::Folder folder;
    Loop loop;
    std::atomic<int> begun = 0, ended = 0;
    {
        const Device device(loop, {folder.path, folder.path, false});
        for (int i = 0; i < 20; ++i)
            loop.background(
                [&] {
                    ++begun;
                    std::this_thread::sleep_for(std::chrono::milliseconds(20));
                    ended += device.files.isFolder({});
                },
                [] {});
        while (begun == 0) std::this_thread::yield();
    }
    EXPECT_GT(ended, 0);
    EXPECT_EQ(ended, begun);
    loop.settle();  // doesn't wait for work that was dropped
    EXPECT_EQ(ended, begun);
}

TEST(DeviceTest, SleepsAlsoWhileTheNextTimerIsMonthsAway) {
    using std::chrono::steady_clock;
    constexpr auto nap = std::chrono::milliseconds(50);
    Loop loop;
    Sleeper sleeper(loop);
    const auto start = steady_clock::now();
    std::thread friendly([&] {
        std::this_thread::sleep_for(nap);
        sleeper.wake();
    });
    sleeper.sleep(60.0 * 24 * 3600 * 1000);
    EXPECT_GE(steady_clock::now() - start, nap);
    friendly.join();
}

TEST(DeviceTest, KnowsTheMachinesLocale) {
    const std::string before = std::getenv("LC_ALL") ? std::getenv("LC_ALL") : "";
    const std::pair<const char*, const char*> locales[]{
        {"de_AT.UTF-8", "de-AT"}, {"sr_RS@latin", "sr-RS"}, {"el", "el"}, {"C.UTF-8", "en-US"}};
    for (const auto& [value, locale] : locales) {
        setenv("LC_ALL", value, 1);
        EXPECT_EQ(DeviceProfile::ofThisMachine().locale, locale);
    }
    if (before.empty())
        unsetenv("LC_ALL");
    else
        setenv("LC_ALL", before.c_str(), 1);
}

}  // namespace korvadia
