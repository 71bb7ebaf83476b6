/*
 * Runs the practice servers from the command line until SIGINT, SIGTERM or SIGHUP arrives. serve()
 * reads the options, claims the file of --keep, blocks those signals and only then creates the
 * Servers. With --keep, one KeptWorld serves both the main thread, which saves every two seconds,
 * and the callback for changed accounts; without it, the main thread only waits for a signal.
 * Errors leave serve() as exceptions, which main() turns into a message and the exit status 1.
 */
#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>

#include <csignal>
#include <cstdio>
#include <ctime>
#include <filesystem>
#include <fstream>
#include <functional>
#include <map>
#include <mutex>
#include <stdexcept>
#include <string>
#include <utility>

#include "practice/Record.h"
#include "practice/servers/Servers.h"

namespace {

constexpr const char* usage =
    "practice [--port N] [--state FILE] [--keep FILE] [--speed N] [--seed N] [--towns N] [--assets FOLDER] "
    "[--control]\n"
    "A master server with its worlds for each market, on this machine only. Says its address, then the certificate\n"
    "that the client has to trust, and runs until it is told to end.\n"
    "--state   the world to start from\n"
    "--keep    goes on where this file ends, and writes it whenever the world has changed\n"
    "--control opens the address /control/, which obeys whoever is on this machine\n";

// Writes to a new file first, so that `path` never has half of the content.
void write(const std::string& path, const std::string& content) {
    // Lies in the same folder as the target, so that the rename stays within one file system and
    // replaces the old file in one step.
    const std::string half = path + ".new";
    if (!(std::ofstream(half, std::ios::binary) << content).flush()) throw std::runtime_error("cannot write " + half);
    std::filesystem::rename(half, path);
}

// Locks the file until the program ends, even by a crash.
void claim(const std::string& path) {
    // The descriptor stays open on purpose, as closing it would release the lock. The lock has its
    // own file because write() replaces the kept file by a rename, and a lock on that one would
    // stay with the replaced file.
    const int lock = open((path + ".lock").c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0600);
    if (lock < 0) throw std::runtime_error("cannot write beside " + path);
    if (flock(lock, LOCK_EX | LOCK_NB) != 0) throw std::runtime_error("another practice world keeps " + path);
}

// The file in which the world is saved, from any thread. If writing fails, the game goes on, and each further change
// tries again.
class KeptWorld {
public:
    explicit KeptWorld(std::string path) : _path(std::move(path)) {}

    // False: the file is out of date.
    bool keep(const std::function<std::string()>& save) {
        // Held while saving as well as writing, so that a thread with an older state cannot
        // overwrite a newer one.
        const std::lock_guard lock(_mutex);
        std::string state = save();
        if (state == _kept) return true;
        try {
            write(_path, state);
        } catch (const std::runtime_error& error) {
            // The flag changes with the first failure, so a row of failures is reported once. A
            // failed rename arrives here too, as filesystem_error is a runtime_error.
            if (std::exchange(_isKept, false)) say(std::string("the world is NOT being kept: ") + error.what());
            return false;
        }
        // Set only after a successful write: after a failure the state still differs from it, and
        // the next call tries again.
        _kept = std::move(state);
        if (!std::exchange(_isKept, true)) say("the world is being kept again");
        return true;
    }

private:
    static void say(const std::string& text) { std::fprintf(stderr, "practice: %s\n", text.c_str()); }

    const std::string _path;
    std::mutex _mutex;
    std::string _kept;
    bool _isKept = true;
};

bool keepUntilEnd(const korvadia::practice::Servers& servers, KeptWorld& world, const sigset_t& ends) {
    constexpr timespec pause{.tv_sec = 2};
    const auto save = [&] { return servers.save(); };
    while (sigtimedwait(&ends, nullptr, &pause) < 0) world.keep(save);
    // Catches what changed since the last round, and its result decides the exit status.
    return world.keep(save);
}

int serve(int count, char** words) {
    korvadia::practice::Options options{.speaksGerman = true};
    std::string keep;
    const std::map<std::string, std::function<void(const std::string&)>> settings{
        {"--port", [&](const std::string& value) { options.port = std::stoi(value); }},
        {"--state", [&](const std::string& value) { options.state = value; }},
        {"--keep", [&](const std::string& value) { keep = value; }},
        {"--speed", [&](const std::string& value) { options.speed = std::stod(value); }},
        {"--seed", [&](const std::string& value) { options.seed = unsigned(std::stoul(value)); }},
        {"--towns", [&](const std::string& value) { options.towns = std::stoi(value); }},
        {"--assets", [&](const std::string& value) { options.assets = value; }}};
    for (int i = 1; i < count; ++i) {
        const std::string word = words[i];
        if (word == "--control") {
            options.hasControl = true;
            continue;
        }
        const auto setting = settings.find(word);
        // The increment moves on to the value, so a setting as the last word, without a value,
        // counts as wrong usage just like an unknown word.
        if (setting == settings.end() || ++i == count) throw std::invalid_argument(word);
        setting->second(words[i]);
    }
    const std::time_t now = std::time(nullptr);
    std::tm local{};
    korvadia::practice::gmtOffset = localtime_r(&now, &local)->tm_gmtoff;
    umask(077);  // only the user may read the state, as it has the accounts
    // Claimed before the file is read, so that two programs cannot both start from it and then
    // overwrite each other's world.
    if (!keep.empty()) claim(keep);
    // An existing kept file wins over --state, which therefore matters only for the first start
    // with a new file.
    if (!keep.empty() && std::filesystem::exists(keep)) options.state = keep;

    sigset_t ends;
    sigemptyset(&ends);
    for (const int end : {SIGINT, SIGTERM, SIGHUP}) sigaddset(&ends, end);
    pthread_sigmask(SIG_BLOCK, &ends, nullptr);  // before the first thread starts, as all threads inherit this

    // Declared before the servers, and so destroyed after them, because their callback refers to
    // it.
    KeptWorld world(keep);
    if (!keep.empty()) options.accountsChanged = [&](const auto& save) { world.keep(save); };
    const korvadia::practice::Servers servers(options);
    std::printf("%s\n%s", servers.address().c_str(), servers.certificate().c_str());
    // Into a pipe, stdout is buffered, and a program waiting for the address would not get it
    // without this.
    std::fflush(stdout);
    if (!keep.empty()) return keepUntilEnd(servers, world, ends) ? 0 : 1;
    int signal = 0;
    sigwait(&ends, &signal);
    return 0;
}

}  // namespace

int main(int count, char** words) {
    try {
        return serve(count, words);
    } catch (const std::invalid_argument&) {
        std::fputs(usage, stderr);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "practice: %s\n", error.what());
    }
    return 1;
}
