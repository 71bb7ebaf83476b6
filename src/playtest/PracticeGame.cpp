#include "playtest/PracticeGame.h"

#include <cstdlib>
#include <filesystem>
#include <stdexcept>

#include "device/DeviceProfile.h"
#include "foundation/Config.h"
#include "foundation/texts/LocaleHelper.h"
#include "shell/ApplicationContext.h"
#include "shell/ApplicationRoot.h"

namespace korvadia {

namespace {

constexpr std::int64_t START = 1'700'000'000'000;

}  // namespace

PracticeGame::Folder::Folder() : path(std::filesystem::temp_directory_path() / "korvadia-XXXXXX") {
    if (!mkdtemp(path.data())) throw std::runtime_error("No folder for the player's files");
}
PracticeGame::Folder::~Folder() {
    std::error_code ignored;
    std::filesystem::remove_all(path, ignored);
}

practice::Options PracticeGame::inTimeOf(Loop& loop, practice::Options options, const std::string& assets) {
    loop.drive(START);
    options.loop = &loop;
    if (options.assets.empty()) options.assets = assets;
    return options;
}

DeviceSettings PracticeGame::deviceSettings(const PracticeGameSettings& settings) const {
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    DeviceProfile::current() = DeviceProfile::posing(settings.platform, settings.width, settings.height, settings.dpi);
    Config::webDomain = servers.address();
    DeviceSettings device;
    device.applicationFolder = settings.assets;
    device.storageFolder = _folder.path;
    device.usesSecretService = false;
    device.http.trustedCertificate = servers.certificate();
    device.http.localPort = Config::get_port();
    device.window.width = settings.width;
    device.window.height = settings.height;
    return device;
}

PracticeGame::PracticeGame(const PracticeGameSettings& settings)
    : servers(inTimeOf(loop, settings.practice, settings.assets)), device(loop, deviceSettings(settings)) {
    LocaleHelper::set_lastLocaleMarket(settings.language);
    _preloader.emplace(device.window);
}

Injector& PracticeGame::get_injector() {
    auto& stage = get_stage();
    auto* const root = stage.numChildren() > 0 ? dynamic_cast<ApplicationRoot*>(stage.childAt(0)) : nullptr;
    if (!root) throw std::logic_error("The application has not started yet");
    return root->get_context().injector;
}

void PracticeGame::restart() {
    _preloader.reset();
    _preloader.emplace(device.window);
}

}  // namespace korvadia
