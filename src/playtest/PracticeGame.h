#pragma once

#include <functional>
#include <optional>
#include <string>

#include "core/Injector.h"
#include "core/Loop.h"
#include "core/Signal.h"
#include "device/Device.h"
#include "playtest/ComplaintList.h"
#include "playtest/OrderlyHttp.h"
#include "playtest/WorldFile.h"
#include "practice/servers/Servers.h"
#include "shell/Preloader.h"

namespace korvadia {

class Wiring;

struct PracticeGameSettings {
    // "desktop", "android" or "ios" at the size that is set; "notch" and "tablet" bring their own. False: none of them.
    bool poseAs(const std::string& device);

    std::string platform = "desktop";
    bool hasNotch = false;
    int width = 640, height = 960;
    double dpi = 320;
    std::string language = "de";  // a market's id
    std::string world, changes;   // see WorldFile
    std::string assets = DeviceSettings::installedFolder();
    std::string storage;                     // the device's folder. None: one that goes with the game
    std::int64_t start = 1'700'000'000'000;  // milliseconds since 1970
    practice::Options practice;
    std::string address, certificate;  // of other servers than its own
    double lag = 0;                    // of the player's line, in milliseconds: see OrderlyHttp
    void (*wire)(Wiring&) = nullptr;   // rows beside those of the features
    bool paintsEveryFrame = false;     // else only those that somebody looks at
};

// The whole game without a display, and a practice world for it alone. Time passes when it is told to, and nothing
// stays on the machine.
class PracticeGame {
public:
    explicit PracticeGame(const PracticeGameSettings& settings = {});
    ~PracticeGame();

    void pass(double seconds) { timekeeper ? timekeeper(seconds) : loop.advance(seconds * 1000); }
    std::function<void(double seconds)> timekeeper;  // where the time of others passes too
    void inTurn(Loop::Task task);  // at once, with all work that it starts; its errors are uncaught ones
    Stage& get_stage() { return _preloader->get_stage(); }
    bool hasStarted() const;
    Injector& get_injector();  // of the running application
    template <class T>
    T& get() {
        return get_injector().get<T>();
    }

    // The application ends and starts anew, on the same device.
    void restart();

    std::vector<std::string> takeComplaints();  // the client's and the servers'
    std::vector<std::string> takeSounds();      // "started 001002_Bestaetigung_Version_01 0.5": see Speaker::told

private:
    struct Folder {
        Folder();
        ~Folder();
        std::string path;
    };
    class Watch;
    practice::Options serverOptions();
    DeviceSettings deviceSettings() const;

    Folder _folder;

public:
    const PracticeGameSettings settings;
    WorldFile world;
    Loop loop;
    ComplaintList complaints{loop};
    practice::Servers servers;
    Device device;

private:
    OrderlyHttp _http{device.http, settings.lag};
    struct Ear : Listener {
        std::vector<std::string> sounds;
    } _ear;
    std::unique_ptr<Watch> _watch;
    std::optional<Preloader> _preloader;
};

}  // namespace korvadia
