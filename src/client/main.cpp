#include <cstdio>
#include <cstring>
#include <optional>

#include "core/Loop.h"
#include "device/Device.h"
#include "device/SideProgram.h"
#include "shell/Config.h"
#include "shell/Preloader.h"

using namespace korvadia;

namespace {

constexpr const char* USAGE =
    "korvadia [--practice PROGRAM]\n"
    "--practice  plays against a practice world of its own, served by this program\n";

// Its first line is its address, the rest the certificate that is to be trusted.
void playAgainst(SideProgram& practice, DeviceSettings& settings) {
    const std::string said = practice.readUntil("-----END CERTIFICATE-----\n");
    const auto lineEnd = said.find('\n');
    Config::webDomain = said.substr(0, lineEnd);
    settings.http.trustedCertificate = said.substr(lineEnd + 1);
}

struct Game : Listener {
    explicit Game(const DeviceSettings& settings) : device(loop, settings), preloader(device.window) {
        device.window.closing.add(this, &Game::onClosing);
    }
    void onClosing() { loop.stop(); }

    Loop loop;
    Device device;
    Preloader preloader;
};

}  // namespace

int main(int count, char** words) {
    const bool isPractice = count == 3 && std::strcmp(words[1], "--practice") == 0;
    if (count > 1 && !isPractice) return std::fputs(USAGE, stderr), 1;
    try {
        DeviceSettings settings;
        std::optional<SideProgram> practice;
        if (isPractice) {
            practice.emplace(words[2], std::vector<std::string>{"--keep", settings.storageFolder + "/practice.json"});
            playAgainst(*practice, settings);
        }
        Game(settings).loop.run();
        return 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "korvadia: %s\n", error.what());
        return 1;
    }
}
