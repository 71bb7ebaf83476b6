#pragma once

#include <cstdio>
#include <map>
#include <string>

#include "playtest/PracticeGame.h"
#include "practice/Record.h"

namespace korvadia {

// One record a line, between two processes.
class RecordLine {
public:
    explicit RecordLine(int socket);
    ~RecordLine();
    RecordLine(const RecordLine&) = delete;
    void send(const practice::Record& record);
    practice::Record receive();  // throws when the other has gone

private:
    std::FILE *_in, *_out;
};

// A second player at the servers of a game. Much of a client is there once for a process, so he has one of his own.
// Time passes for both alike.
class Companion {
public:
    Companion(PracticeGame& host, const std::string& name, const std::string& password);
    ~Companion();

    practice::Record ask(const practice::Record& order);  // as Companion.cpp obeys; throws what went wrong there

private:
    PracticeGame& _host;
    int _process = 0;
    std::optional<RecordLine> _line;
};

}  // namespace korvadia
