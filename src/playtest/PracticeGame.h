#pragma once

#include <optional>
#include <string>

#include "core/Injector.h"
#include "core/Loop.h"
#include "core/Signal.h"
#include "device/Device.h"
#include "practice/Servers.h"
#include "shell/Preloader.h"

namespace korvadia {

struct PracticeGameSettings {
    std::string platform = "desktop";  // or "android", "ios"
    int width = 640, height = 960;
    double dpi = 320;
    std::string language = "de";  // a market's id
    std::string assets = DeviceSettings::installedFolder();
    practice::Options practice;
};

// The whole game without a display, and a practice world for it alone. Time passes when it is told to, and nothing
// stays on the machine.
class PracticeGame {
public:
    explicit PracticeGame(const PracticeGameSettings& settings = {});

    void pass(double seconds) { loop.advance(seconds * 1000); }
    Stage& get_stage() { return _preloader->get_stage(); }
    Injector& get_injector();  // of the running application

    // The application ends and starts anew, on the same device.
    void restart();

private:
    struct Folder {
        Folder();
        ~Folder();
        std::string path;
    };
    static practice::Options inTimeOf(Loop& loop, practice::Options options, const std::string& assets);
    DeviceSettings deviceSettings(const PracticeGameSettings& settings) const;

    Folder _folder;

public:
    Loop loop;
    practice::Servers servers;
    Device device;

private:
    std::optional<Preloader> _preloader;
};

}  // namespace korvadia
