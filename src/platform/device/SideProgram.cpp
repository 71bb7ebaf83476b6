/*
 * Starts a program with its standard output on a pipe that readUntil reads as text, and on
 * destruction closes the pipe, sends SIGTERM and waits for the process.
 */
#include "device/SideProgram.h"

#include <fcntl.h>
#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>
#include <stdexcept>

extern char** environ;

namespace korvadia {

SideProgram::SideProgram(const std::string& program, const std::vector<std::string>& arguments) {
    int pipe[2];
    if (::pipe2(pipe, O_CLOEXEC) != 0) throw std::runtime_error("No pipe for " + program);
    _output = pipe[0];

    std::vector<char*> words{const_cast<char*>(program.c_str())};
    for (auto& argument : arguments) words.push_back(const_cast<char*>(argument.c_str()));
    words.push_back(nullptr);
    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    // The copy on standard output stays open in the new program, while O_CLOEXEC closes both
    // original ends there.
    posix_spawn_file_actions_adddup2(&actions, pipe[1], STDOUT_FILENO);
    const int error = posix_spawn(&_process, program.c_str(), &actions, nullptr, words.data(), environ);
    posix_spawn_file_actions_destroy(&actions);
    ::close(pipe[1]);
    if (error == 0) return;
    ::close(_output);
    throw std::runtime_error(program + ": " + std::strerror(error));
}

SideProgram::~SideProgram() {
    ::close(_output);
    ::kill(_process, SIGTERM);
    while (::waitpid(_process, nullptr, 0) < 0 && errno == EINTR) continue;
}

// Reading byte by byte leaves what follows `end` in the pipe for the next call: of "a\nb\n", the
// end "\n" takes "a\n" first, then "b\n".
std::string SideProgram::readUntil(const std::string& end) {
    std::string said;
    char byte;
    while (!said.ends_with(end)) {
        const auto got = ::read(_output, &byte, 1);
        if (got < 0 && errno == EINTR) continue;
        // The end of the output shows as 0 here only because the constructor closed its own write
        // end.
        if (got <= 0) throw std::runtime_error("The program beside this one has ended");
        said += byte;
    }
    return said;
}

}  // namespace korvadia
