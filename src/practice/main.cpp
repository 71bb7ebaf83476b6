#include <csignal>
#include <cstdio>
#include <fstream>
#include <stdexcept>
#include <string>

#include "practice/Servers.h"

namespace {

constexpr const char* usage =
    "practice [--port N] [--state FILE] [--keep FILE] [--speed N] [--seed N] [--towns N] [--assets FOLDER]\n"
    "          [--certificate FILE]\n"
    "A master server and a game world for each market, on this machine only.\n"
    "--state      the world to start from\n"
    "--keep       goes on where the file ends, and writes it again at the end\n"
    "--certificate  where to put the certificate that the client has to trust\n";

void write(const std::string& path, const std::string& content) {
    std::ofstream file(path, std::ios::binary);
    if (!(file << content).flush()) throw std::runtime_error("cannot write " + path);
}

int serve(int count, char** words) {
    korvadia::practice::Options options;
    std::string keep, certificate;
    for (int i = 1; i < count; i += 2) {
        const std::string name = words[i];
        if (i + 1 == count) throw std::invalid_argument(name);
        const std::string value = words[i + 1];
        if (name == "--port")
            options.port = std::stoi(value);
        else if (name == "--state")
            options.state = value;
        else if (name == "--keep")
            keep = value;
        else if (name == "--speed")
            options.speed = std::stod(value);
        else if (name == "--seed")
            options.seed = unsigned(std::stoul(value));
        else if (name == "--towns")
            options.towns = std::stoi(value);
        else if (name == "--assets")
            options.assets = value;
        else if (name == "--certificate")
            certificate = value;
        else
            throw std::invalid_argument(name);
    }
    if (!keep.empty() && std::ifstream(keep)) options.state = keep;

    sigset_t ends;
    sigemptyset(&ends);
    for (const int end : {SIGINT, SIGTERM}) sigaddset(&ends, end);
    pthread_sigmask(SIG_BLOCK, &ends, nullptr);

    const korvadia::practice::Servers servers(options);
    if (!certificate.empty()) write(certificate, servers.certificate());
    std::printf("%s\n", servers.address().c_str());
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
