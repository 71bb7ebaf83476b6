/*
 * Runs a second client in a child process and keeps the clocks of both in step, over a socket pair
 * that carries one JSON record in each line. The host starts its own executable again with a
 * filter for the disabled test at the end, which serves orders until the line closes. An order
 * gets one final answer, but before it the companion may announce time that passes on its side,
 * and waits until the host has followed. When time passes for the host, it advances first and then
 * orders the companion to do the same.
 */
#include "Companion.h"

#include <fcntl.h>
#include <spawn.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <string_view>
#include <vector>

#include "Traveller.h"

namespace korvadia {

namespace json = boost::json;
using practice::Record;

namespace {

constexpr int SEAT = 3;  // the file descriptor on the companion's side

// Lets time pass in small steps, so that each player soon notices what the other does.
void inSteps(double seconds, const std::function<void(double)>& pass) {
    // 2.5 seconds become steps of 1, 1 and 0.5; zero or less gives no step.
    for (; seconds > 0; seconds -= 1) pass(std::min(seconds, 1.0));
}

int startCompanion(int socket) {
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    // The copy made here stays open in the new program, while the original is closed there because
    // it was opened with SOCK_CLOEXEC.
    posix_spawn_file_actions_adddup2(&files, socket, SEAT);
    posix_spawn_file_actions_adddup2(&files, STDERR_FILENO, STDOUT_FILENO);
    std::vector<char*> surroundings;
    // GoogleTest also reads its flags from variables with this prefix. Inherited ones, for example
    // for sharding, could keep the companion from running its only test.
    for (char** entry = environ; *entry; ++entry)
        if (!std::string_view(*entry).starts_with("GTEST_")) surroundings.push_back(*entry);
    surroundings.push_back(nullptr);
    std::string words[] = {"companion", "--gtest_brief=1", "--gtest_also_run_disabled_tests",
                           "--gtest_filter=Seat.DISABLED_OfACompanion"};
    char* arguments[] = {words[0].data(), words[1].data(), words[2].data(), words[3].data(), nullptr};
    int process = 0;
    const int error = posix_spawn(&process, "/proc/self/exe", &files, nullptr, arguments, surroundings.data());
    posix_spawn_file_actions_destroy(&files);
    if (error) throw std::runtime_error("No process for the companion");
    return process;
}

}  // namespace

// Takes over the socket. The writing stream has a duplicate of the descriptor, so that each stream
// can be closed on its own.
RecordLine::RecordLine(int socket) : _in(fdopen(socket, "r")), _out(fdopen(fcntl(socket, F_DUPFD_CLOEXEC, 0), "w")) {}
RecordLine::~RecordLine() { std::fclose(_in), std::fclose(_out); }

void RecordLine::send(const Record& record) {
    std::fputs((json::serialize(record) + "\n").c_str(), _out);
    // The other side waits for a whole line, so a record left in the buffer would stop both
    // processes.
    std::fflush(_out);
}

Record RecordLine::receive() {
    char* text = nullptr;
    std::size_t room = 0;
    const auto length = getline(&text, &room, _in);
    // At the end of the stream getline returns -1, which must not become the length of a string.
    // The buffer is freed before the throw below.
    const std::string line(text ? text : "", std::max<ssize_t>(length, 0));
    std::free(text);
    if (length <= 0) throw std::runtime_error("The other player has gone");
    return json::parse(line).as_object();
}

Companion::Companion(PracticeGame& host, const std::string& name, const std::string& password) : _host(host) {
    int ends[2];
    if (socketpair(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0, ends)) throw std::runtime_error("No line to the companion");
    _line.emplace(ends[0]);
    _process = startCompanion(ends[1]);
    // If the host kept this end open, it would never notice the end of the stream when the
    // companion dies.
    close(ends[1]);
    host.timekeeper = [this](double seconds) {
        inSteps(seconds, [this](double step) {
            _host.loop.advance(step * 1000);
            ask({{"passed", step}});
        });
    };
    ask({{"address", host.servers.address()},
         {"certificate", host.servers.certificate()},
         {"language", host.settings.language},
         {"start", host.loop.wallTime()},
         {"lag", host.settings.lag},
         {"name", name},
         {"password", password}});
}

Companion::~Companion() {
    _host.timekeeper = nullptr;
    // Closing the line ends the companion's loop and so its process. Waiting before that would
    // last for ever.
    _line.reset();
    int status = 0;
    waitpid(_process, &status, 0);
    EXPECT_EQ(status, 0) << "the companion has complained";
}

Record Companion::ask(const Record& order) {
    _line->send(order);
    for (;;) {
        const Record answer = _line->receive();
        if (const auto* const failure = answer.if_contains("failure"))
            throw std::runtime_error("The companion: " + std::string(failure->as_string()));
        const auto* const step = answer.if_contains("passing");
        if (!step) return answer;
        // Advances the loop directly, as the timekeeper would send the companion a new order in
        // the middle of this one.
        _host.loop.advance(step->to_number<double>() * 1000);
        _line->send({});
    }
}

// The companion's side of the connection.
class Seat : public Traveller {
protected:
    void start(const Record& order) {
        settings.address = practice::text(order, "address");
        settings.certificate = practice::text(order, "certificate");
        settings.language = practice::text(order, "language");
        settings.start = practice::whole(order, "start");
        settings.lag = practice::number(order, "lag");
        settings.world = json::serialize(
            Record{{"accounts", {{"1", {{"name", order.at("name")}, {"password", order.at("password")}}}}}});
        game().timekeeper = [this](double seconds) {
            inSteps(seconds, [this](double step) {
                _line.send({{"passing", step}});
                _line.receive();
                game().loop.advance(step * 1000);
            });
        };
    }
    // One order may have several keys. The facts are gathered last, so they describe the state
    // after the lines have been played.
    Record obey(const Record& order) {
        if (order.contains("address")) start(order);
        if (const auto* const step = order.if_contains("passed")) game().loop.advance(step->to_number<double>() * 1000);
        if (const auto* const lines = order.if_contains("lines")) live(std::string(lines->as_string()));
        Record answer;
        if (order.contains("facts"))
            answer = {{"town", town().id},
                      {"retries", retries},
                      {"told", json::value_from(told())},
                      {"stocks", json::value_from(stocks())},
                      {"affairs", json::value_from(affairs())}};
        return answer;
    }
    void serve() {
        for (;;) {
            Record order;
            try {
                order = _line.receive();
            } catch (const std::exception&) {
                return;  // the other process has ended
            }
            try {
                _line.send(obey(order));
            } catch (const std::exception& error) {
                // An error is reported to the host, where ask throws it, and the companion goes on
                // serving.
                _line.send({{"failure", error.what()}});
            }
        }
    }

private:
    RecordLine _line{SEAT};
};

TEST_F(Seat, DISABLED_OfACompanion) { serve(); }

}  // namespace korvadia
