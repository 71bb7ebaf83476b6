#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace korvadia {

struct HardwareInfo {
    std::string id;
    std::string manufacturer;
    std::string model;
    std::string sdkVersion;  // the operating system's version text
};

struct DisplayMetrics {
    double density = 0;
    int densityDpi = 0;
    double scaledDensity = 0;
    double xdpi = 0;
    double ydpi = 0;
    int widthPixels = 0;
    int heightPixels = 0;
};

struct MemoryInfo {
    double usedMemory = 0;
};

struct NetworkInfo {
    std::string type;
    std::string status;
    bool isAvailable = false;
    bool isConnected = false;
    bool isFailover = false;
    std::string failReason;
};

struct NetworkStatus {
    bool isConnected = false;
    std::optional<NetworkInfo> activeNetwork;
    bool isActiveNetworkMetered = false;
};

struct BatteryStatus {
    double level = 0;
    int temperature = 0;
};

struct NetworkInterface {
    std::string name;
    bool isActive = false;
};

// What the game asks about the device it runs on. A desktop can pose as any phone.
struct DeviceProfile {
    std::string manufacturer;  // contains "Android" or "iOS" on such a device
    std::string system;        // the operating system; on iOS with the hardware's model identifier
    double dpi = 0;
    int screenWidth = 0;  // in pixels
    int screenHeight = 0;
    std::string locale;  // language-REGION
    std::string deviceId;
    std::string applicationId = "org.korvadia.client";
    std::optional<std::string> versionLabel = "1.0.0";

    // Only phones have these.
    std::optional<HardwareInfo> hardware;
    std::optional<DisplayMetrics> display;
    std::optional<MemoryInfo> memory;
    std::optional<NetworkStatus> network;
    std::optional<BatteryStatus> battery;
    std::optional<std::string> userAgent;  // of the system's web view

    // The connections of the machine at this moment, or of the device that it poses as. A desktop's connection is named
    // "en0", which counts as one that isn't paid for by volume.
    std::vector<NetworkInterface> networkInterfaces() const;
    std::optional<std::vector<NetworkInterface>> posedInterfaces;

    static DeviceProfile& current();  // can be replaced
    static DeviceProfile ofThisMachine();
    // "android", "ios" or "desktop", with a screen of this size in pixels.
    static DeviceProfile posing(std::string_view platform, int width, int height, double dpi, bool hasNotch = false);
    // The same by a text such as "ios 1125x2436 458 notch". None when the text is of another form.
    static std::optional<DeviceProfile> described(const std::string& text);
};

}  // namespace korvadia
