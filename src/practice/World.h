#pragma once

#include <deque>
#include <functional>
#include <set>
#include <span>
#include <string>
#include <vector>

#include "practice/Archipelago.h"
#include "practice/Record.h"

namespace korvadia::practice {

class Complaints;
class World;

// A kind of event that happens by itself: `finish` is called for each record of the table when its moment has come.
struct Due {
    static constexpr Seconds never = INT64_MAX;

    const char* table;
    Seconds (*at)(const Record& record);
    void (*finish)(World& world, Id id);
    bool isDaysAhead = false;  // for long tables whose events are days ahead; they are only searched once a second
};

// A place in a ranking. Rankings begin with the first place.
struct Standing {
    Id id;
    std::int64_t points;
};
using Ranking = std::vector<Standing>;

// One game world. Its whole state is in tables of records ("towns", "players", "building_orders" …), which are saved
// and loaded. A reference to a record is valid until that record is erased.
class World {
public:
    // A saved world goes on from its own moment; `now` is that of a new one.
    World(std::string id, const Record& saved, Seconds now, Complaints& complaints);

    const std::string& id() const { return _id; }
    const Archipelago& sea() const { return _sea; }
    Seconds now() const { return _now; }            // the event's own moment while advance() makes up for missed events
    Seconds lookedAt() const { return _lookedAt; }  // the moment to which advance() goes
    double speed() const { return number(_settings, "speed", 1); }
    Seconds lasting(Seconds normally) const;  // a duration at this world's speed
    Record& settings() { return _settings; }
    Complaints& complaints() { return _complaints; }

    Table& table(std::string_view name);
    Record* find(std::string_view table, Id id);         // null if there is none
    Record& get(std::string_view table, Id id);          // throws if there is none: a world's file may name a wrong id
    Record& add(std::string_view table, Record record);  // gives the record an id if it has none
    Id newId() { return ++_lastId; }

    std::vector<Id> townsOf(Id player) const;
    std::vector<Id> townsOn(Id island) const;
    // Puts a town on the place that it names, or else on the free place nearest to the middle of the sea.
    Record& settle(Record town, Id player);
    void giveUp(Id town);
    void remove(Id player);  // removes a player with all towns, and all rows that belong to them
    void handOver(Record& town, Id player);

    // Gives a ranking, which is kept until points, owners or alliances change, as `count` has to look at every town.
    const Ranking& ranking(const std::string& name, const std::function<Ranking()>& count);
    void forgetRankings() { _rankings.clear(); }

    // Lets time pass, and calls `finish` for everything that falls due.
    void advance(Seconds now, std::span<const Due> dues);

    // Tells a player about a change, with the next answer.
    void changed(Id player, std::string_view subject, Id id, Record record);
    void gone(Id player, std::string_view subject, Id id);
    void announce(Id player, std::string_view type, Record params);
    void tell(Id player, Record notice);
    json::array noticesAbove(Id player, Id last) const;
    void forget(Id player, Id notice);
    Id lastNotice() const { return _lastNotice; }

    Record save() const;

private:
    using Place = std::pair<Id, std::int64_t>;  // the island's id and the place's number

    struct Notice {
        Id id;
        Record record;
    };

    Place freePlace() const;
    void backbone(Id player, std::string_view subject, Id id, const Record& payload);

    std::string _id;
    Complaints& _complaints;
    Record _settings;
    Archipelago _sea;
    Seconds _now, _lookedAt = -1;
    std::map<std::string, Table, std::less<>> _tables;
    std::map<Id, std::vector<Id>> _townsOf;
    std::map<Place, Id> _taken;  // the town on each place
    std::map<Id, std::deque<Notice>> _notices;
    std::map<std::string, Ranking> _rankings;
    std::set<std::pair<const Due*, Id>> _failed;  // events that aren't tried again
    Id _lastId = 2000;
    Id _lastNotice = 100;
};

}  // namespace korvadia::practice
