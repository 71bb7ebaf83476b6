#include "device/Device.h"

#include <cstdlib>
#include <filesystem>
#include <stdexcept>

#include "device/DeviceProfile.h"
#include "device/scripted/ScriptedPayment.h"

namespace korvadia {

namespace {

std::string environment(const char* name) {
    const char* const value = std::getenv(name);
    return value ? value : "";
}

WindowSettings pose(WindowSettings window, const std::string& storageFolder) {
    const std::string wanted = environment("KORVADIA_DEVICE");
    if (wanted.empty() && window.width == 0) window.placeFile = storageFolder + "/window";
    if (wanted.empty()) return window;
    const auto profile = DeviceProfile::described(wanted);
    if (!profile) throw std::invalid_argument("KORVADIA_DEVICE is not like \"ios 1125x2436 458 notch\"");
    DeviceProfile::current() = *profile;
    window.width = profile->screenWidth;
    window.height = profile->screenHeight;
    return window;
}

}  // namespace

std::string DeviceSettings::installedFolder() {
    namespace fs = std::filesystem;
    std::error_code ignored;
    const fs::path program = fs::read_symlink("/proc/self/exe", ignored).parent_path();
    for (const char* place : {"../share/korvadia", "../../assets"})
        if (fs::is_directory(program / place, ignored)) return fs::weakly_canonical(program / place, ignored);
    return program;
}

std::string DeviceSettings::playersFolder() {
    const std::string data = environment("XDG_DATA_HOME");
    return data.starts_with('/') ? data + "/korvadia" : environment("HOME") + "/.local/share/korvadia";
}

Device::Device(Loop& loop, const DeviceSettings& settings)
    : loop(loop),
      sleeper(loop),
      files(settings.applicationFolder, settings.storageFolder),
      secureStore(files, settings.usesSecretService ? &secretService : nullptr),
      objects(files),
      http(loop, sleeper, settings.http),
      window(loop, sleeper, pose(settings.window, settings.storageFolder)),
      webView(window) {
    window.deactivated.add(&speaker, &Speaker::restSoon);
    const auto& hardware = DeviceProfile::current().hardware;
    if (!hardware) return;
    push.supported = true;
    push.name = hardware->manufacturer == "Apple" ? "iOS" : "Android";
    PaymentExtension::create = []() -> Ref<PaymentExtension> { return make<ScriptedPayment>(); };
}

// Background jobs use the files, and one of them may wait for the player at the secret service's question.
Device::~Device() {
    secretService.giveUp();
    loop.endBackground();
}

}  // namespace korvadia
