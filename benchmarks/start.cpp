// The time from the process's start to the splash, the login and a world, and the memory that the game takes. A child
// process plays, while this process serves its world and measures.

#include <fcntl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <fstream>
#include <sstream>

#include "LargeEmpire.h"
#include "Machine.h"
#include "Report.h"
#include "assets/IAssetLoadedImage.h"
#include "core/ClassName.h"
#include "core/Loop.h"
#include "device/Device.h"
#include "foundation/Config.h"
#include "messages/NavigationObject.h"
#include "messages/ViewStates.h"
#include "models/account/LoginFlow.h"
#include "models/town/TownModel.h"
#include "playtest/Sight.h"
#include "practice/servers/Servers.h"
#include "screens/map/UIMapView.h"
#include "shell/ApplicationContext.h"
#include "shell/ApplicationRoot.h"
#include "shell/Preloader.h"
#include "ui/loading/LoadingScreen.h"
#include "ui/notices/LoadingCircle.h"

using namespace korvadia;
using namespace korvadia::bench;

namespace {

using Clock = std::chrono::steady_clock;

// Prints a result of the child process: one word and one number in each line.
void say(const char* what, double value = 0) {
    std::printf("%s %f\n", what, value);
    // The parent takes the time when a line arrives. Output to a pipe is buffered, so without this
    // all lines would come together at the end.
    std::fflush(stdout);
}

bool isThere(Stage& stage, std::string_view className) {
    const auto isIt = [&](auto& thing) { return classNameOf(*thing.view) == className; };
    return std::ranges::any_of(Sight(stage).get_things(), isIt);
}

// Whether the map is shown with the HUD and all pictures, and nothing else covers it.
bool isMapComplete(Stage& stage, Injector& models) {
    const Sight sight(stage);
    const auto* const map = sight.find<UIMapView>();
    const auto town = map ? models.get<TownModel>().get_activeTown() : nullptr;
    const auto isMissing = [](const Sight::Thing& thing) {
        const auto* const picture = thing.as<IAssetLoadedImage>();
        return (picture && picture->get_isLoading()) || thing.as<LoadingScreen>() || thing.as<LoadingCircle>();
    };
    return town && map->getElementOnStageByTypeAndId(BaseTileElement::TOWN, town->id) && isThere(stage, "MainMenuUi") &&
           std::ranges::none_of(sight.get_things(), isMissing);
}

// The game inside a child process, set up from the address and certificate that `measure` has
// written into the folder. The device uses the loop and the preloader uses the device's window, so
// they are declared in this order and destroyed in the reverse one.
struct Player {
    explicit Player(const std::string& folder, bool onlyWindow) {
        std::ifstream address(folder + "/address");
        std::getline(address, Config::webDomain);
        std::ostringstream certificate;
        certificate << std::ifstream(folder + "/certificate").rdbuf();
        DeviceSettings settings;
        settings.applicationFolder = KORVADIA_SOURCE "/build/assets";
        settings.storageFolder = folder + "/player";
        settings.usesSecretService = false;
        settings.http.trustedCertificate = certificate.str();
        settings.http.localPort = Config::get_port();
        device.emplace(loop, settings);
        // With only the window there is no preloader, and get_stage and get_models must not be
        // called.
        if (!onlyWindow) preloader.emplace(device->window);
    }
    template <class Condition>
    void until(Condition isSo) {
        // If the condition does not come true within 20 seconds, the exception ends the child. Its
        // word is then missing from the results, and the parent fails when it looks it up.
        const auto end = Clock::now() + std::chrono::seconds(20);
        while (!isSo()) {
            if (Clock::now() > end) throw std::runtime_error("the game does not get on");
            loop.turn(20);
        }
    }
    // Waits until a frame shows it.
    template <class Condition>
    void untilSeen(Condition isSo) {
        until(isSo);
        // The condition can be true before it has been drawn. This step brings it to the screen,
        // so that the time said next includes the drawing.
        get_stage().step(0);
    }
    void pass(double seconds) {
        const auto end = Clock::now() + std::chrono::duration<double>(seconds);
        while (Clock::now() < end) loop.turn(std::chrono::duration<double, std::milli>(end - Clock::now()).count());
    }
    double percentOfCore(double seconds) {
        // Milliseconds per second are tenths of a percent: 50 ms in 5 seconds are 10 for each
        // second, which is 1 %.
        return processorMs([&] { pass(seconds); }) / seconds / 10;
    }
    Stage& get_stage() { return preloader->get_stage(); }
    // Looks the root up in the stage and uses it without a check, so the caller first waits for a
    // view of the game.
    Injector& get_models() { return Sight(get_stage()).find<ApplicationRoot>()->get_context().injector; }

    Loop loop;
    std::optional<Device> device;
    std::optional<Preloader> preloader;
};

// Opens the same device and window without the game. Its memory is subtracted later, so that the
// limits hold for what the game adds.
int showWindow(const std::string& folder) {
    Player player(folder, true);
    Stage stage(player.device->window);
    stage.step(0);
    say("frame");
    say("memory", megabytes());
    return 0;
}

// Plays the part of a new guest, saying a word at the first frame, the login and the complete map.
// What it stores in the player's folder is what `comeBack` starts from.
int comeFirst(const std::string& folder) {
    Player player(folder, false);
    Stage& stage = player.get_stage();
    player.until([&] { return stage.get_drawnFrames() > 0; });
    say("frame");
    player.untilSeen([&] { return isThere(stage, "StartFrame"); });
    say("login");
    player.get_models().get<LoginFlow>().playAsNewGuest();
    player.untilSeen([&] { return isMapComplete(stage, player.get_models()); });
    say("world");
    player.pass(0.5);  // until the device has stored the world's map
    return 0;
}

// Starts with the stored player and waits for the map without asking for a login. If it stays, it
// goes on to measure the map, the town, an overlay and the background, each after a pause for
// settling.
int comeBack(const std::string& folder, bool stays) {
    Player player(folder, false);
    Stage& stage = player.get_stage();
    player.until([&] { return isThere(stage, "UIMapView"); });
    Injector& models = player.get_models();
    player.untilSeen([&] { return isMapComplete(stage, models); });
    say("world", double(models.get<TownModel>().get_townList().size()));
    if (!stays) return 0;

    player.pass(2);
    say("mapMemory", megabytes());
    player.pass(5);  // until the quests' icon has glowed
    // The frames are counted over the same 5 seconds in which the processor is measured. The pass
    // happens inside percentOfCore, so the order of these three lines matters.
    const int before = stage.get_drawnFrames();
    say("cpu", player.percentOfCore(5));
    say("frames", (stage.get_drawnFrames() - before) / 5.0);
    models.get<NavigationSignal>().to(ViewStates::CITY);
    player.until([&] { return isThere(stage, "TownOverview"); });
    player.pass(2);
    say("townMemory", megabytes());
    models.get<NavigationSignal>().to(ViewStates::INVENTORY);
    player.pass(2);
    say("covered", player.percentOfCore(5));
    // Tells the game that its window is no longer active, as if the player had gone to another
    // program.
    player.device->window.deactivated.dispatch();
    player.pass(0.5);
    say("background", player.percentOfCore(3));
    return 0;
}

// What a program has printed, with the milliseconds since its start.
struct Said {
    double time = 0, value = 0;
};
// Starts a program and notes when each of its lines arrives, counted from just before the fork.
// The result is keyed by the first word, so a repeated word keeps its last line. It returns after
// the program has ended.
std::map<std::string, Said> run(const std::vector<std::string>& command) {
    int pipes[2];
    // Both ends close themselves when the new program starts. The copy made by dup2 does not have
    // that flag and stays open as its output.
    if (pipe2(pipes, O_CLOEXEC) != 0) throw std::runtime_error("no pipe");
    const auto start = Clock::now();
    const pid_t child = fork();
    if (child == 0) {
        dup2(pipes[1], STDOUT_FILENO);
        std::vector<char*> words;
        for (auto& word : command) words.push_back(const_cast<char*>(word.c_str()));
        words.push_back(nullptr);
        execvp(words[0], words.data());
        _exit(127);
    }
    // If the parent kept this end, the reading below would wait forever, as the pipe would still
    // have a writer.
    close(pipes[1]);
    std::map<std::string, Said> all;
    FILE* const output = fdopen(pipes[0], "r");
    char what[64];
    double value = 0;
    // 63 characters leave room for the closing zero in `what`. Reading stops at the end of the
    // output or at the first line that is not a word and a number.
    while (std::fscanf(output, "%63s %lf", what, &value) == 2)
        all[what] = {std::chrono::duration<double, std::milli>(Clock::now() - start).count(), value};
    std::fclose(output);
    waitpid(child, nullptr, 0);
    return all;
}

int measure() {
    // a machine's configuration may demand keys that take several times as long
    setenv("OPENSSL_CONF", "/dev/null", 1);
    std::string folder = std::filesystem::temp_directory_path() / "korvadia-XXXXXX";
    // Replaces the X's in the string itself, so `folder` then names the new directory.
    if (!mkdtemp(folder.data())) return 1;
    practice::Servers servers;
    std::ofstream(folder + "/address") << servers.address();
    std::ofstream(folder + "/certificate") << servers.certificate();
    // The players are this same program, started again with a role as its first argument.
    const std::string self = std::filesystem::read_symlink("/proc/self/exe");

    double splash = 1e9, peer = 1e9, login = 1e9, first = 1e9, back = 1e9;
    for (int i = 0; i < 5; ++i) {  // in turns; the first round also loads the files into the cache
        servers.load(practice::json::serialize(largeEmpire()));
        // Without its stored files the first player is a new guest again. The second one must run
        // after it, as it returns with what the first has left.
        std::filesystem::remove_all(folder + "/player");
        const auto guest = run({self, "--first", folder}), again = run({self, "--back", folder});
        // A world with fewer towns would be quicker to show and would make the time meaningless.
        if (again.at("world").value != TOWNS) throw std::runtime_error("The player has not got all towns");
        splash = std::min(splash, guest.at("frame").time);
        login = std::min(login, guest.at("login").time);
        first = std::min(first, guest.at("world").time);
        back = std::min(back, again.at("world").time);
        peer = std::min(peer, run({"love", KORVADIA_SOURCE "/benchmarks/love-start"}).at("frame").time);
    }
    // Uses the files that the last round has left, so this player returns as well.
    const auto game = run({self, "--stay", folder});
    const double empty = run({self, "--window", folder}).at("memory").value;

    Report report("From the process's start, with 200 towns");
    report.beside("to the splash; LÖVE's first frame", splash, "ms", peer, 1.15);
    report.atMost("to the login", login, "ms", 1000);
    report.info("to the complete map, as a new guest", first, "ms");
    report.beside("the same when he returns; LÖVE's first frame", back, "ms", peer, 2.5);
    report.atMost("memory on the map, above an empty window", game.at("mapMemory").value - empty, "MB", 130);
    report.atMost("memory in a grown town, after the map", game.at("townMemory").value - empty, "MB", 130);
    report.atMost("processor on the map, with the stocks counting", game.at("cpu").value, "%", 3);
    report.info("  frames a second, of the town's sparkle", game.at("frames").value, "");
    report.atMost("processor under an overlay, with the music", game.at("covered").value, "%", 3);
    report.atMost("processor in the background", game.at("background").value, "%", 0.5);
    std::filesystem::remove_all(folder);
    return report.status();
}

}  // namespace

int main(int count, char** words) {
    unsetenv("LP_NUM_THREADS");  // the players' games draw in several threads
    // The program's name, a role and the folder make three words. With any other number this is
    // the measuring process, which starts the others.
    if (count != 3) return measure();
    const std::string_view role = words[1];
    if (role == "--window") return showWindow(words[2]);
    return role == "--first" ? comeFirst(words[2]) : comeBack(words[2], role == "--stay");
}
