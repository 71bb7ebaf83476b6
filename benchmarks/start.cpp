// From the process's start to the splash, the login and a world, and what the game takes of the machine. A child
// process plays; this one serves its world and holds the watch.

#include <fcntl.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <sstream>

#include "Report.h"
#include "core/ClassName.h"
#include "core/Loop.h"
#include "device/Device.h"
#include "foundation/Config.h"
#include "foundation/texts/LocaleHelper.h"
#include "messages/NavigationObject.h"
#include "messages/ViewStates.h"
#include "models/account/LoginFlow.h"
#include "practice/Servers.h"
#include "shell/ApplicationContext.h"
#include "shell/ApplicationRoot.h"
#include "shell/Preloader.h"

using namespace korvadia;
using bench::Report;

namespace {

using Clock = std::chrono::steady_clock;

// What a child tells, one word and one number a line.
void say(const char* what, double value = 0) {
    std::printf("%s %f\n", what, value);
    std::fflush(stdout);
}

double megabytes() {
    std::ifstream status("/proc/self/statm");
    double total = 0, resident = 0;
    status >> total >> resident;
    return resident * static_cast<double>(sysconf(_SC_PAGESIZE)) / (1 << 20);
}

double cpuSeconds() {
    rusage used{};
    getrusage(RUSAGE_SELF, &used);
    const auto seconds = [](const timeval& time) { return static_cast<double>(time.tv_sec) + time.tv_usec / 1e6; };
    return seconds(used.ru_utime) + seconds(used.ru_stime);
}

bool isThere(const DisplayObject& view, std::string_view className) {
    if (classNameOf(view) == className) return view.get_visible();
    const auto* const container = dynamic_cast<const Container*>(&view);
    for (int i = 0; container && i < container->numChildren(); ++i)
        if (isThere(*container->childAt(i), className)) return true;
    return false;
}

struct Player {
    explicit Player(const std::string& folder, bool onlyWindow) {
        std::ifstream address(folder + "/address");
        std::getline(address, Config::webDomain);
        std::ostringstream certificate;
        certificate << std::ifstream(folder + "/certificate").rdbuf();
        DeviceSettings settings;
        settings.applicationFolder = KORVADIA_SOURCE "/build/assets";
        settings.storageFolder = folder;
        settings.usesSecretService = false;
        settings.http.trustedCertificate = certificate.str();
        settings.http.localPort = Config::get_port();
        device.emplace(loop, settings);
        if (!onlyWindow) preloader.emplace(device->window);
    }
    template <class Condition>
    void until(Condition isSo) {
        const auto end = Clock::now() + std::chrono::seconds(20);
        while (!isSo()) {
            if (Clock::now() > end) throw std::runtime_error("the game does not get on");
            loop.turn(20);
        }
    }
    void pass(double seconds) {
        const auto end = Clock::now() + std::chrono::duration<double>(seconds);
        while (Clock::now() < end) loop.turn(std::chrono::duration<double, std::milli>(end - Clock::now()).count());
    }
    double percentOfCore(double seconds) {
        const double before = cpuSeconds();
        pass(seconds);
        return (cpuSeconds() - before) / seconds * 100;
    }

    Loop loop;
    std::optional<Device> device;
    std::optional<Preloader> preloader;
};

int showWindow(const std::string& folder) {
    Player player(folder, true);
    Stage stage(player.device->window);
    stage.step(0);
    say("frame");
    say("memory", megabytes());
    return 0;
}

int play(const std::string& folder) {
    Player player(folder, false);
    Stage& stage = player.preloader->get_stage();
    player.until([&] { return stage.get_drawnFrames() > 0; });
    say("frame");
    int before = 0;
    player.until([&] {
        if (isThere(stage, "StartFrame")) return true;
        before = stage.get_drawnFrames();
        return false;
    });
    player.until([&] { return stage.get_drawnFrames() > before; });
    say("login");
    auto& root = static_cast<ApplicationRoot&>(*stage.childAt(0));
    root.get_context().injector.get<LoginFlow>().playAsNewGuest();
    player.until([&] { return isThere(stage, "MainMenuUi"); });
    say("world");
    player.pass(2);
    say("memory", megabytes());
    say("cpu", player.percentOfCore(5));
    root.get_context().injector.get<NavigationSignal>().to(ViewStates::INVENTORY);
    player.pass(2);
    say("covered", player.percentOfCore(5));
    player.device->window.deactivated.dispatch();
    player.pass(0.5);
    say("background", player.percentOfCore(3));
    return 0;
}

// What a program says, with the milliseconds from its start until then.
struct Said {
    double time = 0, value = 0;
};
std::map<std::string, Said> run(const std::vector<std::string>& command) {
    int pipes[2];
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
    close(pipes[1]);
    std::map<std::string, Said> all;
    FILE* const output = fdopen(pipes[0], "r");
    char what[64];
    double value = 0;
    while (std::fscanf(output, "%63s %lf", what, &value) == 2)
        all[what] = {std::chrono::duration<double, std::milli>(Clock::now() - start).count(), value};
    std::fclose(output);
    waitpid(child, nullptr, 0);
    return all;
}

int measure() {
    std::string folder = std::filesystem::temp_directory_path() / "korvadia-XXXXXX";
    if (!mkdtemp(folder.data())) return 1;
    const practice::Servers servers;
    std::ofstream(folder + "/address") << servers.address();
    std::ofstream(folder + "/certificate") << servers.certificate();
    const std::string self = std::filesystem::read_symlink("/proc/self/exe");

    double splash = 1e9, peer = 1e9, login = 1e9;
    std::map<std::string, Said> game;
    for (int i = 0; i < 5; ++i) {  // in turn; the first one also warms the files
        for (const char* remembered : {"/store", "/storage"}) std::filesystem::remove_all(folder + remembered);
        game = run({self, "--play", folder});
        if (!game.contains("background")) return 1;
        splash = std::min(splash, game["frame"].time);
        login = std::min(login, game["login"].time);
        peer = std::min(peer, run({"love", KORVADIA_SOURCE "/benchmarks/love-start"})["frame"].time);
    }
    const double empty = run({self, "--window", folder})["memory"].value;

    Report report("From the process's start");
    report.beside("to the splash; LÖVE's first frame", splash, "ms", peer, 1);
    report.atMost("to the login", login, "ms", 1000);
    report.info("to the world, as a new guest", game["world"].time, "ms");
    report.atMost("memory in the world, above an empty window", game["memory"].value - empty, "MB", 100);
    report.atMost("processor, with the stocks counting", game["cpu"].value, "%", 3);
    report.atMost("processor under an overlay, with the music", game["covered"].value, "%", 3);
    report.atMost("processor in the background", game["background"].value, "%", 0.5);
    std::filesystem::remove_all(folder);
    return report.status();
}

}  // namespace

int main(int count, char** words) {
    if (count == 3 && std::strcmp(words[1], "--play") == 0) return play(words[2]);
    if (count == 3 && std::strcmp(words[1], "--window") == 0) return showWindow(words[2]);
    return measure();
}
