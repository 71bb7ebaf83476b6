#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "practice/Record.h"
#include "practice/World.h"

namespace korvadia::practice {

class Shape;

// All accounts and worlds. Use it from a single thread.
class Realm {
public:
    struct Start {
        std::string domain;                   // the web domain, with the port
        std::function<std::int64_t()> clock;  // in milliseconds since 1970
        Complaints* complaints = nullptr;
        unsigned seed = 1;
        double speed = 0;           // 0: the speed in the state
        int towns = 0;              // how many towns settlers have in each world
        bool speaksGerman = false;  // in the market "de"
    };
    struct Session {
        std::string world = {};  // empty on the master server
        Id account = 0;
        Id lastNotice = 0;  // the last notice at the login: the initial data cover it and all before it
        Id lastTold = 0;    // the notices of the latest answer that had any began after this one
        bool isOver = false;
        // the message for the answer that is being made; the player sees it, and it never gets into a log
        std::string message = {};
    };

    explicit Realm(Start start);

    const std::string& domain() const { return _start.domain; }
    std::string address(const std::string& host) const { return "https://" + host + "." + domain(); }
    Seconds now() const { return _start.clock() / 1000; }

    // Finishes what the servers are about to send: checks it against the agreed shape, and translates it into the
    // market's language.
    void finish(const std::string& host, const std::string& own, const Shape& shape, json::value& value) const;
    std::string spoken(std::string_view host, const std::string& english) const;  // translates a single text
    bool speaksGerman(std::string_view host) const { return _start.speaksGerman && host.starts_with("de"); }

    Table& accounts() { return _accounts; }
    Record* accountNamed(const std::string& name);
    Record& openAccount(Record account);  // gives the account an id, and replaces its password by a hash
    static std::string secret();          // 32 random signs
    static std::string hashed(const Record& account, const std::string& password);

    std::string openSession(Session session);
    Session* session(const std::string& id);
    void endSession(const std::string& id) { _sessions.erase(id); }

    // Hosts are named by their market: "de0" is its master server, "de1" and so on are its worlds.
    static bool isMaster(const std::string& host);
    static bool isWorld(const std::string& host);
    // Gives the world in its present state, and creates it at the first call.
    World& world(const std::string& id);
    // The market's first two worlds, and all others that exist. The first one is open: a new one if all have closed.
    std::vector<std::string> worldsOf(const std::string& market);
    std::vector<World*> closedWorldsBeside(const World& open);  // in all markets
    Record& join(World& world, const Record& account);  // makes the account a player of the world, if it isn't yet

    std::vector<std::string>& reports() { return _reports; }  // the error reports that clients have sent

    Record save() const;
    void load(const Record& saved);  // ends all sessions; if the state can't be read, everything stays as it was

private:
    using Worlds = std::map<std::string, std::unique_ptr<World>>;

    std::unique_ptr<World> made(const std::string& id, Record saved) const;

    Start _start;
    Record _newcomer;  // the record with which a new player begins
    Record _anyWorld;  // the settings of a world that the state doesn't name
    Table _accounts;
    Worlds _worlds;
    std::map<std::string, Session> _sessions;
    std::vector<std::string> _reports;
};

}  // namespace korvadia::practice
