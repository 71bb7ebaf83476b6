#pragma once

#include <memory>
#include <string>

#include "practice/Feature.h"

namespace korvadia::practice {

class Servers;

// A player without a client: sends calls as the client does. For tests, benchmarks and trying things out.
class Caller {
public:
    explicit Caller(const Servers& servers, std::string market = "de");
    ~Caller();

    void enterAsGuest();  // makes an account and takes it into the market's world
    void enter(const std::string& name, const std::string& password);
    void enterAs(Id player);  // one of the market's first world, a settler too

    // The whole answer; an empty one when none came or it is no JSON.
    Record askMaster(const std::string& call, const Record& params = {}, const Manner& manner = {.quiet = true});
    Record ask(const std::string& call, const Record& params = {}, const Manner& manner = {});

    int status() const { return _status; }  // of the last answer over HTTP; 0 when none came
    Id town() const { return _town; }
    void goTo(Id town) { _town = town; }
    Id lastNotice() const { return _lastNotice; }

private:
    struct Line;

    void enterWorld(const std::string& world);
    Record send(Line& line, const std::string& query, const std::string& call, Record params, const Manner& manner);

    const Servers& _servers;
    std::string _market, _masterSession, _session;
    std::unique_ptr<Line> _master, _world;
    int _status = 0;
    Id _town = 0;
    Id _lastNotice = 0;
};

}  // namespace korvadia::practice
