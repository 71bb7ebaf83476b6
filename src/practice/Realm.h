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

// All accounts and worlds. Belongs to one thread.
class Realm {
public:
    struct Start {
        std::string domain;                   // with its port
        std::function<std::int64_t()> clock;  // milliseconds since 1970
        Complaints* complaints = nullptr;
        unsigned seed = 1;
        double speed = 0;           // 0: as the state says
        int towns = 0;              // of others, in each world
        bool speaksGerman = false;  // in the market "de"
    };
    struct Session {
        std::string world = {};  // none on the master server
        Id account = 0;
        Id lastNotice = 0;  // what came before belongs to the initial data
        Id lastTold = 0;    // what the answer before followed on, if it brought anything
        bool isOver = false;
        std::string message = {};  // of the answer under way; the player sees it, and no log keeps it
    };

    explicit Realm(Start start);

    const std::string& domain() const { return _start.domain; }
    std::string address(const std::string& host) const { return "https://" + host + "." + domain(); }
    Seconds now() const { return _start.clock() / 1000; }

    // What the servers are about to send: held against what was agreed, and put into the market's language.
    void finish(const std::string& host, const std::string& own, const Shape& shape, json::value& value) const;
    std::string spoken(std::string_view host, const std::string& english) const;  // the same for one text
    bool speaksGerman(std::string_view host) const { return _start.speaksGerman && host.starts_with("de"); }

    Table& accounts() { return _accounts; }
    Record* accountNamed(const std::string& name);
    Record& openAccount(Record account);  // gives it an id, and a hash for its password
    static std::string secret();          // 32 signs that nobody can guess
    static std::string hashed(const Record& account, const std::string& password);

    std::string openSession(Session session);
    Session* session(const std::string& id);
    void endSession(const std::string& id) { _sessions.erase(id); }

    // Hosts are named by their market: "de0" is its master server, "de1" a world.
    static bool isMaster(const std::string& host);
    static bool isWorld(const std::string& host);
    // The world as it is now; made when somebody first asks for it.
    World& world(const std::string& id);
    std::vector<std::string> worldsOf(const std::string& market) const;  // its first two, and all others that there are
    Record& join(World& world, const Record& account);                   // makes him a player there, unless he is one

    std::vector<std::string>& reports() { return _reports; }  // of errors, as the client sent them

    Record save() const;
    void load(const Record& saved);  // ends all sessions; what it cannot read leaves everything as it was

private:
    using Worlds = std::map<std::string, std::unique_ptr<World>>;

    std::unique_ptr<World> made(const std::string& id, Record saved) const;

    Start _start;
    Record _newcomer;  // what a new player begins with
    Record _anyWorld;  // what a world begins with that the state does not name
    Table _accounts;
    Worlds _worlds;
    std::map<std::string, Session> _sessions;
    std::vector<std::string> _reports;
};

}  // namespace korvadia::practice
