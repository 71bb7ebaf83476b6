/*
 * Starts the client: command-line options go into the device settings and the global Config, then
 * a Game is built from them and its loop runs until the window closes. Wrong usage and exceptions
 * both end with exit code 1.
 */
#include <cstdio>
#include <fstream>
#include <sstream>
#include <stdexcept>

#include "core/Loop.h"
#include "device/Device.h"
#include "foundation/Config.h"
#include "models/store/PracticeStore.h"
#include "shell/Preloader.h"

using namespace korvadia;

namespace {

constexpr const char* USAGE =
    "korvadia [--domain ADDRESS --certificate FILE] [--storage FOLDER]\n"
    "--domain       where the servers are, with the port: a practice world tells its own\n"
    "--certificate  alone is trusted, in place of the system's\n"
    "--storage      keeps the logins and settings, in place of the player's own folder\n";

std::string contentOf(const char* path) {
    std::ostringstream content;
    // Inserting a stream buffer that yields no characters sets the failbit, so an empty file
    // throws just as a missing one does.
    if (!(content << std::ifstream(path).rdbuf())) throw std::runtime_error(std::string("can't read ") + path);
    return content.str();
}

// False: it makes no sense.
bool read(int count, char** words, DeviceSettings& settings) {
    for (int i = 1; i < count; i += 2) {
        const std::string_view option = words[i];
        // The last option lacks its value: for "korvadia --domain", count is 2 and i is 1.
        if (i + 1 == count) return false;
        if (option == "--domain")
            Config::webDomain = words[i + 1];
        else if (option == "--certificate")
            settings.http.trustedCertificate = contentOf(words[i + 1]);
        else if (option == "--storage")
            settings.storageFolder = words[i + 1];
        else
            return false;
    }
    settings.http.localPort = Config::get_port();
    settings.window.takesSignals = true;
    return true;
}

struct Game : Listener {
    explicit Game(const DeviceSettings& settings) : device(loop, settings), preloader(device.window) {
        device.window.closing.add(this, &Game::onClosing);
        PracticeStore::openFor(Config::webDomain);
    }
    void onClosing() { loop.stop(); }

    // The order of these members matters: the device takes the loop, and the preloader the
    // device's window. They are destroyed in reverse.
    Loop loop;
    Device device;
    Preloader preloader;
};

}  // namespace

int main(int count, char** words) {
    try {
        DeviceSettings settings;
        if (!read(count, words, settings)) return std::fputs(USAGE, stderr), 1;
        // The temporary Game lives until the end of this statement, so it outlasts run().
        Game(settings).loop.run();
        return 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "korvadia: %s\n", error.what());
        return 1;
    }
}
