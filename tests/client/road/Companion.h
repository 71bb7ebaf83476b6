#pragma once

#include <cstdio>
#include <string>

#include "playtest/PracticeGame.h"
#include "practice/Record.h"

namespace korvadia {

// Sends records between two processes, one in each line.
class RecordLine {
public:
    explicit RecordLine(int socket);
    ~RecordLine();
    RecordLine(const RecordLine&) = delete;
    void send(const practice::Record& record);
    practice::Record receive();  // throws if the other process has ended

private:
    std::FILE *_in, *_out;
};

// A second player on the servers of a game. As much of a client exists only once in a process, the companion has a
// process of its own. Time passes for both alike.
class Companion {
public:
    Companion(PracticeGame& host, const std::string& name, const std::string& password);
    ~Companion();

    // the orders are in Companion.cpp; errors of the companion are thrown here
    practice::Record ask(const practice::Record& order);

private:
    PracticeGame& _host;
    int _process = 0;
    std::optional<RecordLine> _line;
};

}  // namespace korvadia
