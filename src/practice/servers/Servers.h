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
    int port = 0;        // 0: any free port
    std::string state;   // the path of the file to start from; empty: a new state
    std::string assets;  // the folder for the addresses in the resource lists
    unsigned seed = 1;
    double speed = 0;           // 2: orders take half the time, and production doubles; 0: as the state says
    int towns = 400;            // the number of settlers' towns in each world
    bool speaksGerman = false;  // false: the servers speak English in all markets; true: German in the market "de"
    bool hasControl = false;    // whether there is the address /control/, which obeys any program on this machine

    // The loop of a client in the same process. If set, it is the servers' clock, and late answers follow its time. It
    // must live longer than the servers.
    Loop* loop = nullptr;
    // Another clock, in milliseconds since 1970. It is called from any thread.
    std::function<std::int64_t()> clock;
    // Called when an account is new or has changed, before the client gets the answer, so that the state can be saved
    // first: `save` gives it.
    std::function<void(const std::function<std::string()>& save)> accountsChanged;
};

struct ReceivedCall {
    std::string server;  // "de0" is the master server of a market, "de1" one of its worlds
    std::string name;    // class and method, or "file" and the path for the assets
    std::string params;
    std::string status;
};

// A master server with its worlds for each market, which only answer this machine. They run as long as this object
// lives. All functions may be called from any thread.
class Servers {
public:
    explicit Servers(Options options = {});
    ~Servers();

    std::string address() const;      // the web domain with the port: "practice.localhost:8443"
    std::string certificate() const;  // the client has to trust this certificate; as PEM

    void load(const std::string& state);  // takes JSON, and ends all sessions
    std::string save() const;

    // Runs `work` in the thread of the worlds. Players only get the changes that it tells the world (World::changed).
    void visit(const std::string& world, const std::function<void(World&)>& work);

    // Opens a session for a player of the world, who needs no account. Returns it with the player's first town.
    std::pair<std::string, std::int64_t> admit(const std::string& world, std::int64_t player) const;

    void add(Fault fault);
    void clearFaults();

    std::vector<ReceivedCall> takeCalls();        // the calls since the last time
    std::vector<std::string> complaints() const;  // the client's mistakes; a test expects none
    void clearComplaints();
    std::vector<std::string> reports() const;  // the error reports that clients have sent

private:
    struct Parts;
    std::unique_ptr<Parts> _parts;
};

}  // namespace korvadia::practice
