#pragma once

#include <optional>
#include <string>
#include <vector>

#include "practice/Record.h"

namespace korvadia::practice {

// A fault that spoils the next answers.
struct Fault {
    enum Kind {
        Delay,        // the answer comes late
        Cut,          // the call is carried out, but the connection breaks before the answer
        Lose,         // the connection breaks before the call is carried out
        Double,       // the answer repeats the notifications of the one before
        Repeat,       // the news tell all records again, as they are
        Refuse,       // the call is refused
        Maintenance,  // 503 "updating", until `times` polls have been answered
        BadRequest,   // the answer has the HTTP status 400
        Outdated,     // the servers say that the app is too old
        HardUpdate,   // the servers say that everybody must update
        LostSession,  // the servers say that the session is over
        Redirect,     // the answer has the HTTP status 307
        Html,         // the answer is a web page in place of JSON
        Truncated,    // half of the JSON is missing
        Wrong,        // there are broken notifications of every kind beside the true ones
        Spoil,        // one value of the answer is missing, of another type, null, huge or negative
        Huge,         // many whole numbers are the largest or smallest that fit into an int
        Move,         // a file or picture is on another host, to which its address redirects
        Label,        // a map file, which is gzip itself, is labelled as compressed only for the transfer
        Unpack,       // a map file is decompressed for clients that don't ask for gzip
        Withhold,     // until the faults are cleared: the news lack this kind of record, but in the answers to `call`
        Lean,         // until the faults are cleared: the answers leave out what is 0, false or empty
    };

    Kind kind;
    int times = 1;
    int milliseconds = 0;  // how late the answer is
    // class and method such as "ApiTown.setTownName", "file" for the assets, or "store/purchase"; empty: any call
    std::string call;
    std::string record;  // the kind that is withheld, such as "Takeover"; several faults let several calls tell it
    std::string server;  // for maintenance: "de0" or "de1"; empty: all servers
    unsigned seed = 0;   // decides what is spoiled, and how
    int every = 1;       // 3: strikes only every third call that fits
    int fitted = 0;      // the number of calls that have fitted so far
};

// The faults that haven't happened yet. Use it in the realm's thread only.
class Faults {
public:
    void add(Fault fault) { _faults.push_back(std::move(fault)); }
    void clear() { _faults.clear(); }

    // The fault of this kind that strikes this call; empty: none. Each strike uses it up by one.
    std::optional<Fault> strikes(Fault::Kind kind, const std::string& call);
    bool isLean() const;
    bool isWithheld(std::string_view record, const std::string& call) const;
    bool isInMaintenance(const std::string& server, bool isPolled);  // each poll uses up the maintenance by one

private:
    std::vector<Fault> _faults;
};

// Finds a kind of fault by its name at the control address.
bool faultKindNamed(const std::string& name, Fault::Kind& kind);

// One notification of every broken kind that a client has to survive.
std::vector<Record> brokenNotices();
// Spoils one value in the result or in the notifications.
void spoil(Record& answer, unsigned seed);
// Puts huge numbers into the result and the notifications, but never in place of an id.
void makeHuge(Record& answer, unsigned seed);
// Leaves out what is 0, false or empty, in the result and in the notifications.
void makeLean(Record& answer);

}  // namespace korvadia::practice
