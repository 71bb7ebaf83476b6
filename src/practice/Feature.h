#pragma once

#include <span>
#include <string>

#include "practice/German.h"
#include "practice/Realm.h"
#include "practice/Refusal.h"

namespace korvadia::practice {

// A call to the master server of a market.
struct MasterVisit {
    Realm& realm;
    std::string market;
    Record* account;  // the account that calls; null before the login
    const Record& params;
    std::string& message;  // like that of a Session
};

// A player's call to a world.
struct Visit {
    Realm& realm;
    Realm::Session& session;
    World& world;
    Record& player;
    Record* ownTown;  // the town for which the player calls; null if the player has none, or the call needs none
    const Record& params;

    Id playerId() const { return session.account; }
    Record& town() const {
        if (!ownTown) throw Refusal("You have no city.");
        return *ownTown;
    }
};

// The properties of a call, beside its parameters.
struct Manner {
    int version = 1;                     // the header X-API-VERSION
    bool quiet = false;                  // the client asks for no notifications
    bool get = false;                    // false: POST
    bool stranger = false;               // the call needs no login
    bool townless = false;               // the call needs no town
    bool orNull = false;                 // the result may be null
    const char* confirmation = nullptr;  // the message in the answer
};

template <class V>
struct Call {
    const char* name;   // class and method
    const char* takes;  // the parameters, as a Shape
    const char* gives;  // the result, as a Shape; empty if the client ignores it
    json::value (*answer)(const V& visit);
    Manner manner = {};
};

// For calls that change nothing here, and whose result the client ignores.
template <class V>
json::value noted(const V&) {
    return nullptr;
}

// If rewards are offered under this name (offerPower in Powers.h), `hears` is called when a player has used, stored or
// discarded one.
struct Giver {
    const char* name = nullptr;
    void (*hears)(const Visit& visit, const Record& reward) = nullptr;
};

// What a feature of the game adds to the servers: the calls that it answers, the events that happen by themselves, its
// part of the initial data, or its German texts.
struct Feature {
    std::span<const Call<MasterVisit>> masterCalls = {};
    std::span<const Call<Visit>> calls = {};
    std::span<const Due> dues = {};
    void (*initialData)(const Visit& visit, Record& data) = nullptr;
    // Runs after each call, before the answer is put together. Here a feature reacts to changes that other features
    // have made.
    void (*keepUp)(const Visit& visit) = nullptr;
    Giver giver = {};
    const char* fixedData = nullptr;  // a part of the initial data that is always the same, as JSON
    std::span<const German> german = {};
};

std::span<const Feature* const> features();  // the build finds every `extern const Feature …{…};`
std::span<const Due> dues();                 // those of all features

}  // namespace korvadia::practice
