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
    Record* account;  // null before the login
    const Record& params;
};

// A player's call to his world.
struct Visit {
    Realm& realm;
    Realm::Session& session;
    World& world;
    Record& player;
    Record* ownTown;  // the town in whose name he calls; null when he has none, or needs none
    const Record& params;

    Id playerId() const { return session.account; }
    Record& town() const {
        if (!ownTown) throw Refusal("You have no city.");
        return *ownTown;
    }
};

// How a call comes, beside its parameters.
struct Manner {
    int version = 1;                     // X-API-VERSION
    bool quiet = false;                  // asks for no notifications
    bool get = false;                    // else POST
    bool stranger = false;               // needs no login
    bool townless = false;               // needs no town
    bool orNull = false;                 // its result may be null
    const char* confirmation = nullptr;  // the answer's message
};

template <class V>
struct Call {
    const char* name;   // class and method
    const char* takes;  // as a Shape
    const char* gives;  // as a Shape; empty when nobody reads the result
    json::value (*answer)(const V& visit);
    Manner manner = {};
};

// Answers calls that change nothing here and whose result nobody reads.
template <class V>
json::value noted(const V&) {
    return nullptr;
}

// Whoever lets rewards wait under this name (offerPower in Powers.h) hears when one was used, stored or discarded.
struct Giver {
    const char* name = nullptr;
    void (*hears)(const Visit& visit, const Record& reward) = nullptr;
};

// One feature of the game, or its German: the calls that it answers, what happens in it by itself, and what it adds to
// the initial data.
struct Feature {
    std::span<const Call<MasterVisit>> masterCalls = {};
    std::span<const Call<Visit>> calls = {};
    std::span<const Due> dues = {};
    void (*initialData)(const Visit& visit, Record& data) = nullptr;
    // Runs after each call, before its answer is put together: for what follows from changes of other features.
    void (*keepUp)(const Visit& visit) = nullptr;
    Giver giver = {};
    const char* fixedData = nullptr;  // the part of the initial data that is always the same, as JSON
    std::span<const German> german = {};
};

std::span<const Feature* const> features();  // found by the build: every `extern const Feature …{…};`
std::span<const Due> dues();                 // of all features

}  // namespace korvadia::practice
