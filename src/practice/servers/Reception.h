#pragma once

#include <map>
#include <string>
#include <vector>

#include "practice/Feature.h"
#include "practice/servers/Complaints.h"
#include "practice/servers/Faults.h"
#include "practice/servers/Shape.h"

namespace korvadia::practice {

// A call as it arrived by HTTP.
struct Arrival {
    std::string host;  // "de0" is the master server of the market "de", "de1" one of its worlds
    bool isGet = false;
    std::string version;
    std::map<std::string, std::string> query;
    json::value call;
};

struct Reply {
    int status = 200;
    json::value content;
    std::string page;  // if set, is sent in place of the content
    int delay = 0;     // in milliseconds
    bool isCut = false;
    bool isTruncated = false;
};

// Takes the calls, checks them against their agreed shapes, has the feature answer them, and completes the answers. Use
// it in the realm's thread only.
class Reception {
public:
    Reception(Realm& realm, Faults& faults, Complaints& complaints);
    ~Reception();

    Reply answer(const Arrival& arrival);

private:
    template <class V>
    struct Known {
        const Call<V>* call;
        Shape takes, gives;
    };
    template <class V>
    using Book = std::multimap<std::string, Known<V>, std::less<>>;

    struct Caller;

    template <class V>
    static void enter(Book<V>& book, std::span<const Call<V>> calls);
    template <class V>
    const Known<V>& expected(const Book<V>& book, const Caller& caller) const;

    Record carriedOut(const Caller& caller);
    Reply damaged(Record answer, const std::string& name);
    Record answerMaster(const Caller& caller);
    Record answerWorld(const Caller& caller);
    void say(Record& answer, const std::string& host, const std::string& message) const;
    json::array news(World& world, Realm::Session& session, const Caller& caller);
    Record* townOf(World& world, const Caller& caller, Id player) const;

    Realm& _realm;
    Faults& _faults;
    Complaints& _complaints;
    Book<MasterVisit> _masterCalls;
    Book<Visit> _calls;
    int _release = 95;
};

}  // namespace korvadia::practice
