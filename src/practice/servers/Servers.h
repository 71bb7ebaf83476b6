#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "practice/servers/Faults.h"

namespace korvadia {
class Loop;
}

namespace korvadia::practice {

class World;

struct Options {
    int port = 0;        // 0: a free one
    std::string state;   // the file to start from
    std::string assets;  // the folder behind the addresses of the resource lists
    unsigned seed = 1;
    double speed = 0;           // 2: half the time, twice the production; 0: as the state says
    int towns = 400;            // of others, in each world
    bool speaksGerman = false;  // in the market "de"; else English in all
    bool hasControl = false;    // the address /control/, which obeys whoever is on this machine

    // Of a client in the same process: the servers' clock, and late answers are late by its time. It outlives the
    // servers.
    Loop* loop = nullptr;
    // Another clock, in milliseconds since 1970; asked from any thread.
    std::function<std::int64_t()> clock;
    // Called before the answer that tells of a new or changed account, with what gives the state: it can be kept first.
    std::function<void(const std::function<std::string()>& save)> accountsChanged;
};

struct ReceivedCall {
    std::string server;  // "de0" the master server of a market, "de1" its world
    std::string name;    // class and method; "file" of the assets, with its path
    std::string params;
    std::string status;
};

// A master server with its worlds for each market, on this machine only. They run as long as the object lives, and
// every method may be called from any thread.
class Servers {
public:
    explicit Servers(Options options = {});
    ~Servers();

    std::string address() const;      // the web domain with its port: "practice.localhost:8443"
    std::string certificate() const;  // the one that the client has to trust, as PEM

    void load(const std::string& state);  // JSON; ends all sessions
    std::string save() const;

    // Works on a world in its own thread. What is changed there reaches the players when the world is told so.
    void visit(const std::string& world, const std::function<void(World&)>& work);

    // A session for one of a world's players, who needs no account, and his first town.
    std::pair<std::string, std::int64_t> admit(const std::string& world, std::int64_t player) const;

    void add(Fault fault);
    void clearFaults();

    std::vector<ReceivedCall> takeCalls();        // since the last time
    std::vector<std::string> complaints() const;  // about the client: a test wants none
    void clearComplaints();
    std::vector<std::string> reports() const;  // error reports as they came

private:
    struct Parts;
    std::unique_ptr<Parts> _parts;
};

}  // namespace korvadia::practice
