#include <csignal>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <functional>
#include <map>
#include <stdexcept>
#include <string>

#include "practice/Servers.h"

namespace {

constexpr const char* usage =
    "practice [--port N] [--state FILE] [--keep FILE] [--speed N] [--seed N] [--towns N] [--assets FOLDER]\n"
    "A master server and a game world for each market, on this machine only. Says its address, then the certificate\n"
    "that the client has to trust, and runs until it is told to end.\n"
    "--state   the world to start from\n"
    "--keep    goes on where this file ends, and writes it again at the end\n";

// Never leaves half a file behind.
void write(const std::string& path, const std::string& content) {
    const std::string half = path + ".new";
    if (!(std::ofstream(half, std::ios::binary) << content).flush()) throw std::runtime_error("cannot write " + half);
    std::filesystem::rename(half, path);
}

int serve(int count, char** words) {
    korvadia::practice::Options options;
    std::string keep;
    const std::map<std::string, std::function<void(const std::string&)>> settings{
        {"--port", [&](const std::string& value) { options.port = std::stoi(value); }},
        {"--state", [&](const std::string& value) { options.state = value; }},
        {"--keep", [&](const std::string& value) { keep = value; }},
        {"--speed", [&](const std::string& value) { options.speed = std::stod(value); }},
        {"--seed", [&](const std::string& value) { options.seed = unsigned(std::stoul(value)); }},
        {"--towns", [&](const std::string& value) { options.towns = std::stoi(value); }},
        {"--assets", [&](const std::string& value) { options.assets = value; }}};
    for (int i = 1; i < count; i += 2) {
        const auto setting = settings.find(words[i]);
        if (setting == settings.end() || i + 1 == count) throw std::invalid_argument(words[i]);
        setting->second(words[i + 1]);
    }
    if (!keep.empty() && std::filesystem::exists(keep)) options.state = keep;

    sigset_t ends;
    sigemptyset(&ends);
    for (const int end : {SIGINT, SIGTERM}) sigaddset(&ends, end);
    pthread_sigmask(SIG_BLOCK, &ends, nullptr);  // before the first thread: all inherit it

    const korvadia::practice::Servers servers(options);
    std::printf("%s\n%s", servers.address().c_str(), servers.certificate().c_str());
    std::fflush(stdout);
    int signal = 0;
    sigwait(&ends, &signal);
    if (!keep.empty()) write(keep, servers.save());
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
