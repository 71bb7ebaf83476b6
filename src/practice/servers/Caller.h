#pragma once

#include <memory>
#include <string>

#include "practice/Feature.h"

namespace korvadia::practice {

class Servers;

// Calls the servers like a client, for tests, benchmarks and experiments.
class Caller {
public:
    explicit Caller(const Servers& servers, std::string market = "de");
    ~Caller();

    void enterAsGuest();  // creates an account, and enters the market's world with it
    void enter(const std::string& name, const std::string& password);
    void enterAs(Id player);  // enters the market's first world as any player, also as a settler

    // Returns the whole answer. It is empty if none came, or if it wasn't JSON.
    Record askMaster(const std::string& call, const Record& params = {}, const Manner& manner = {.quiet = true});
    Record ask(const std::string& call, const Record& params = {}, const Manner& manner = {});

    int status() const { return _status; }  // the HTTP status of the last answer; 0: none came
    Id town() const { return _town; }
    void goTo(Id town) { _town = town; }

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
