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
    // Takes "desktop", "android" or "ios", which keep the size, or "notch" or "tablet", which set it. False: unknown
    // device.
    bool poseAs(const std::string& device);

    std::string platform = "desktop";
    bool hasNotch = false;
    int width = 640, height = 960;
    double dpi = 320;
    std::string language = "de";  // the id of the market
    std::string world, changes;   // see WorldFile
    std::string assets = DeviceSettings::installedFolder();
    std::string storage;                     // the device's folder; empty: a folder that is deleted with the game
    std::int64_t start = 1'700'000'000'000;  // the time at the start, in milliseconds since 1970
    practice::Options practice;
    std::string address, certificate;  // set these two to play on other servers than the game's own
    double lag = 0;                    // the delay of the player's connection in milliseconds, see OrderlyHttp
    void (*wire)(Wiring&) = nullptr;   // further rows beside those of the features
    bool paintsEveryFrame = false;     // false: frames are only painted when somebody looks at them
};

// The whole game without a display, with a practice world of its own. Time only passes when a test lets it, and no
// files are left on the machine.
class PracticeGame {
public:
    explicit PracticeGame(const PracticeGameSettings& settings = {});
    ~PracticeGame();

    void pass(double seconds) { timekeeper ? timekeeper(seconds) : loop.advance(seconds * 1000); }
    // if set, lets the time pass in place of this game, for instance for several games at once
    std::function<void(double seconds)> timekeeper;
    void inTurn(Loop::Task task);  // runs the task at once, with all work that it starts; its errors count as uncaught
    Stage& get_stage() { return _preloader->get_stage(); }
    bool hasStarted() const;
    Injector& get_injector();  // the running application's injector
    template <class T>
    T& get() {
        return get_injector().get<T>();
    }

    // Ends the application, and starts it anew on the same device.
    void restart();

    std::vector<std::string> takeComplaints();  // complaints of the client and of the servers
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
