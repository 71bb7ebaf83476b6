/*
 * Runs the application on an offscreen device against practice servers in the same process, all
 * driven by one Loop. The constructor builds the world, the servers and the device in the order in
 * which the members are declared, and then restart creates a Watch and a Preloader. The Watch
 * learns the application's Context when it is wired, and until then the injector can't be reached.
 * Sounds and complaints pile up until a caller takes them.
 */
#include "playtest/PracticeGame.h"

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <sstream>
#include <stdexcept>

#include "controls/ScreenNavigator.h"
#include "core/ClassName.h"
#include "device/DeviceProfile.h"
#include "device/Sound.h"
#include "device/Speaker.h"
#include "foundation/Config.h"
#include "foundation/Wiring.h"
#include "foundation/texts/LocaleHelper.h"
#include "messages/SoundSignal.h"
#include "models/store/PracticeStore.h"
#include "shell/ApplicationContext.h"
#include "ui/navigation/NotBuildYetContent.h"
#include "widgets/holder/NotBuildYet.h"

namespace korvadia {

// "tablet" gives android with 1536 x 2048 at 264 dpi, while "ios" keeps the size and clears the
// notch. The name is stored as the platform before it is judged, so after false `platform` holds
// the unknown name.
bool PracticeGameSettings::poseAs(const std::string& device) {
    hasNotch = device == "notch";
    platform = hasNotch ? "ios" : device == "tablet" ? "android" : device;
    if (hasNotch) width = 1125, height = 2436, dpi = 458;
    if (device == "tablet") width = 1536, height = 2048, dpi = 264;
    return platform == "desktop" || platform == "android" || platform == "ios";
}

// Watches one run of the application from inside, for mistakes that only show when its parts work together.
class PracticeGame::Watch : public ViewLife, public Listener {
public:
    explicit Watch(const PracticeGameSettings& settings) : _settings(settings) {
        // This hook is static, so the newest Watch takes it over. It must be set before the
        // Preloader is made.
        ApplicationContext::onWired = {this, &Watch::onWired};
    }

    // Null until the application is wired; hasStarted relies on that.
    Context* context = nullptr;

private:
    void onWired(Context& wired) {
        context = &wired;
        if (_settings.wire) context->wire({_settings.wire});
        context->injector.get<SoundSignal>().add(this, &Watch::onSound);
    }
    // Checks every sound that is asked for, as the game may drop it before it looks for the file.
    void onSound(const SoundVO& sound) {
        if (!std::filesystem::exists(_settings.assets + "/sounds/" + sound.name + ".mp3"))
            complain("Unknown sound: ", sound.name);
    }
    void entered(EventSource& view) override {
        const auto* const screen = dynamic_cast<Screen*>(&view);
        if (!screen || !screen->get_navigator() || context->mediators.hasMediator(view)) return;
        const bool standsInForRow =
            dynamic_cast<const NotBuildYetContent*>(screen) || dynamic_cast<const NotBuildYet*>(screen);
        if (standsInForRow) return;
        const auto needsNone = [&](const ScreenRow& row) { return *row.view == typeid(view) && !row.hasMediator; };
        if (std::ranges::none_of(ScreenTable::current().get_rows(), needsNone))
            complain("Screen without a mediator: ", classNameOf(view));
    }
    void entering(EventSource&) override {}
    void disposing(EventSource&) override {}
    void left(EventSource&) override {}

    const PracticeGameSettings& _settings;
};

PracticeGame::Folder::Folder() : path(std::filesystem::temp_directory_path() / "korvadia-XXXXXX") {
    // mkdtemp replaces the six X in place, so `path` holds the real name afterwards.
    if (!mkdtemp(path.data())) throw std::runtime_error("No folder for the player's files");
}
PracticeGame::Folder::~Folder() {
    // With an error code remove_all doesn't report its failure by throwing, which would end the
    // program in a destructor.
    std::error_code ignored;
    std::filesystem::remove_all(path, ignored);
}

// Called while `servers` is being initialised, so it may use just the members declared before it.
// The loop gets its start time here, before any server reads the clock.
practice::Options PracticeGame::serverOptions() {
    loop.drive(settings.start);
    practice::Options options = settings.practice;
    options.loop = &loop;
    options.speaksGerman = true;
    if (options.assets.empty()) options.assets = settings.assets;
    return options;
}

// Called while `device` is being initialised. It asks the servers for address and certificate, so
// they must be declared before the device.
DeviceSettings PracticeGame::deviceSettings() const {
    // SDL reads these when it is initialised, so they have to be set before the device exists.
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    DeviceProfile::current() =
        DeviceProfile::posing(settings.platform, settings.width, settings.height, settings.dpi, settings.hasNotch);
    const bool isGuest = !settings.address.empty();
    Config::webDomain = isGuest ? settings.address : servers.address();
    DeviceSettings device;
    device.applicationFolder = settings.assets;
    device.storageFolder = settings.storage.empty() ? _folder.path : settings.storage;
    device.usesSecretService = false;
    device.http.trustedCertificate = isGuest ? settings.certificate : servers.certificate();
    device.http.localPort = Config::get_port();
    device.window.width = settings.width;
    device.window.height = settings.height;
    return device;
}

PracticeGame::PracticeGame(const PracticeGameSettings& wanted)
    : settings(wanted),
      world(settings.world.empty() ? settings.practice.state : settings.world, settings.changes, settings.language),
      servers(serverOptions()),
      device(loop, deviceSettings()) {
    servers.load(world.state);
    PracticeStore::openFor(Config::webDomain);
    LocaleHelper::set_lastLocaleMarket(settings.language);
    device.speaker.told.add(&_ear, [this](std::string_view what, const std::string& path, double volume) {
        // A line has the event, the bare file name and the volume: "started", "/a/click.mp3" and
        // 0.5 become "started click 0.5".
        std::ostringstream line;
        line << what << ' ' << std::filesystem::path(path).stem().string() << ' ' << volume;
        _ear.sounds.push_back(line.str());
    });
    restart();
}

// Defined here because the unique_ptr needs the complete Watch to delete it.
PracticeGame::~PracticeGame() = default;

void PracticeGame::restart() {
    // The old application goes first, while the Watch registered with its stage still exists. The
    // new Watch must be there before the new Preloader, or it could miss the wiring.
    _preloader.reset();
    _watch = std::make_unique<Watch>(settings);
    _preloader.emplace(device.window);
    get_stage().set_paintsOnDemand(!settings.paintsEveryFrame);
    get_stage().addLife(&complaints);
    get_stage().addLife(_watch.get());
}

std::vector<std::string> PracticeGame::takeSounds() {
    // Sounds asked for by queued work are let through first. The list is handed over and left
    // empty, so a sound is reported once.
    loop.settle();
    // here the EffectPlayer notices which sounds have ended
    if (EffectPlayer::isCreated()) EffectPlayer::instance().playing();
    return std::exchange(_ear.sounds, {});
}

void PracticeGame::inTurn(Loop::Task task) {
    loop.post(std::move(task));
    loop.settle();
}

// False again after a restart, until the new application is wired.
bool PracticeGame::hasStarted() const { return _watch->context; }

Injector& PracticeGame::get_injector() {
    if (!hasStarted()) throw std::logic_error("The application has not started yet");
    return _watch->context->injector;
}

// Merges both lists and then empties both, so a second call brings just what has come since.
std::vector<std::string> PracticeGame::takeComplaints() {
    auto all = complaints.all();
    for (auto& complaint : servers.complaints()) all.push_back("The practice world: " + complaint);
    complaints.clear();
    servers.clearComplaints();
    return all;
}

}  // namespace korvadia
