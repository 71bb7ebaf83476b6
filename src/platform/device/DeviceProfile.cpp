#include "device/DeviceProfile.h"

#include <sodium.h>
#include <sys/utsname.h>

#include <cstdio>
#include <cstdlib>
#include <fstream>

#include "device/NetworkWatch.h"

namespace korvadia {

namespace {

// de_AT.UTF-8 reads as de-AT.
std::string machineLocale() {
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
        const char* value = std::getenv(name);
        if (!value || !*value) continue;
        std::string locale(value);
        locale.resize(std::min(locale.find_first_of(".@"), locale.size()));
        if (const auto at = locale.find('_'); at != locale.npos) locale[at] = '-';
        if (locale != "C" && locale != "POSIX") return locale;
        break;
    }
    return "en-US";
}

// An id that is the same at each start, and tells nobody which machine it is.
std::string machineId() {
    std::string machine;
    std::ifstream("/etc/machine-id") >> machine;
    machine += " korvadia";
    unsigned char hash[16];
    crypto_generichash(hash, sizeof hash, reinterpret_cast<const unsigned char*>(machine.data()), machine.size(),
                       nullptr, 0);
    char text[2 * sizeof hash + 1];
    return sodium_bin2hex(text, sizeof text, hash, sizeof hash);
}

HardwareInfo phone(bool isApple, bool hasNotch) {
    if (isApple) return {"posing", "Apple", hasNotch ? "iPhone12,3" : "iPhone9,1", "iOS 16.4"};
    return {"posing", "Practice", "Phone", "Android 13"};
}

}  // namespace

DeviceProfile& DeviceProfile::current() {
    static DeviceProfile profile = ofThisMachine();
    return profile;
}

DeviceProfile DeviceProfile::ofThisMachine() {
    DeviceProfile profile;
    utsname system{};
    uname(&system);
    profile.manufacturer = system.sysname;
    profile.system = std::string(system.sysname) + " " + system.release;
    profile.dpi = 96;
    profile.locale = machineLocale();
    profile.deviceId = machineId();
    return profile;
}

DeviceProfile DeviceProfile::posing(std::string_view platform, int width, int height, double dpi, bool hasNotch) {
    DeviceProfile profile = ofThisMachine();
    profile.dpi = dpi;
    profile.screenWidth = width;
    profile.screenHeight = height;
    profile.posedInterfaces = {{"wifi", true}};
    if (platform != "android" && platform != "ios") return profile;

    const bool isApple = platform == "ios";
    const auto hardware = phone(isApple, hasNotch);
    profile.manufacturer = isApple ? "iOS device" : "Android device";
    profile.system = hardware.sdkVersion + " " + hardware.model;
    profile.hardware = hardware;
    profile.display = DisplayMetrics{dpi / 160, static_cast<int>(dpi), dpi / 160, dpi, dpi, width, height};
    profile.memory = MemoryInfo{200e6};
    profile.network = NetworkStatus{true, NetworkInfo{"WIFI", "CONNECTED", true, true, false, ""}, false};
    profile.battery = BatteryStatus{0.8, 25};
    profile.userAgent = "Mozilla/5.0 (Practice)";
    return profile;
}

std::optional<DeviceProfile> DeviceProfile::described(const std::string& text) {
    char platform[8] = {}, notch[6] = {};
    int width = 0, height = 0;
    double dpi = 0;
    const int found = std::sscanf(text.c_str(), "%7s %dx%d %lf %5s", platform, &width, &height, &dpi, notch);
    const std::string_view name = platform;
    const bool isKnown = name == "android" || name == "ios" || name == "desktop";
    if (!isKnown || found < 4 || width <= 0 || height <= 0 || !(dpi > 0)) return std::nullopt;
    return posing(name, width, height, dpi, notch == std::string_view("notch"));
}

std::vector<NetworkInterface> DeviceProfile::networkInterfaces() const {
    if (posedInterfaces) return *posedInterfaces;
    return {{"en0", !NetworkWatch::connections().empty()}};
}

}  // namespace korvadia
