#pragma once

#include <optional>
#include <string>
#include <vector>

#include "practice/Record.h"

namespace korvadia::practice {

// What goes wrong with the next answers.
struct Fault {
    enum Kind {
        Delay,        // the answer comes late
        Cut,          // the call is carried out, but the connection breaks before the answer
        Lose,         // the connection breaks before the call is carried out
        Double,       // the answer repeats the notifications of the one before
        Refuse,       // the call is turned down
        Maintenance,  // 503 "updating", until that many polls have been answered
        BadRequest,   // 400
        Outdated,     // the app is too old
        HardUpdate,   // the server has a new version that everybody must take
        LostSession,  // the session is over
        Redirect,     // 307
        Html,         // a page in place of JSON
        Truncated,    // half of the JSON
        Wrong,        // broken notifications of every kind beside the true ones
        Spoil,        // one value is missing, of another type, null, huge or negative
        Huge,         // many whole numbers are the largest that an int holds, or the smallest
        Move,         // a file or picture lies on another host now, to which its address redirects
        Label,        // a map file is labelled as packed for the way
        Unpack,       // a map file is unpacked for whoever doesn't ask for gzip
    };

    Kind kind;
    int times = 1;
    int milliseconds = 0;  // of a delay
    std::string call;    // class and method, "ApiTown.setTownName", "file" of the assets, "store/purchase"; empty: any
    std::string server;  // of a maintenance, "de0" or "de1"; empty: all
    unsigned seed = 0;   // of what is spoiled, and how
    int every = 1;       // 3: only the third call that it fits, the sixth and so on
    int fitted = 0;      // so many calls, so far
};

// The faults that are still to come. Belongs to the realm's thread.
class Faults {
public:
    void add(Fault fault) { _faults.push_back(std::move(fault)); }
    void clear() { _faults.clear(); }

    // The one of this kind that strikes this call, if any; it is used up by one.
    std::optional<Fault> strikes(Fault::Kind kind, const std::string& call);
    bool isInMaintenance(const std::string& server, bool isPolled);  // a poll uses it up by one

private:
    std::vector<Fault> _faults;
};

// The name as the control address takes it.
bool faultKindNamed(const std::string& name, Fault::Kind& kind);

// One of every broken kind that a client has to survive.
std::vector<Record> brokenNotices();
// In its result or its notifications.
void spoil(Record& answer, unsigned seed);
// In both, and never an id.
void makeHuge(Record& answer, unsigned seed);

}  // namespace korvadia::practice
