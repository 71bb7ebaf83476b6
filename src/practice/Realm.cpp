/*
 * Holds the accounts, sessions and worlds that the servers work with. A world is made when it is
 * first asked for, and brought up to the present time whenever world() returns it. An account
 * becomes a player of a world by join, which starts from the newcomer's record. save writes
 * accounts and worlds, but neither sessions nor client reports; load builds a second Realm from
 * such a record and then takes its place.
 */
#include "practice/Realm.h"

#include <openssl/evp.h>

#include <algorithm>
#include <random>

#include "core/Text.h"
#include "practice/Feature.h"
#include "practice/Kind.h"
#include "practice/Sayings.h"
#include "practice/Settlers.h"
#include "practice/Written.h"
#include "practice/features/market/Trades.h"
#include "practice/servers/Complaints.h"

namespace korvadia::practice {
namespace {

constexpr Id firstAccount = 1001;

// Two digits for each byte, the upper half first: 79 becomes "4f".
std::string inHex(const unsigned char* bytes, std::size_t count) {
    constexpr char digits[] = "0123456789abcdef";
    std::string hex;
    for (std::size_t i = 0; i < count; ++i) {
        hex += digits[bytes[i] >> 4];
        hex += digits[bytes[i] & 15];
    }
    return hex;
}

// Two letters and a number: a market and one of its servers.
bool isHost(const std::string& host) {
    // The size is tested before the signs are read, so short names are refused without reading
    // past their end. "de1" and "de12" pass, "de" and "de123" don't.
    const auto isLetter = [](char sign) { return sign >= 'a' && sign <= 'z'; };
    const auto isDigit = [](char sign) { return sign >= '0' && sign <= '9'; };
    return (host.size() == 3 || host.size() == 4) && isLetter(host[0]) && isLetter(host[1]) &&
           std::all_of(host.begin() + 2, host.end(), isDigit);
}

}  // namespace

Realm::Realm(Start start) : _start(std::move(start)) {}

void Realm::finish(const std::string& host, const std::string& own, const Shape& shape, json::value& value) const {
    // The check comes before the translation, so it sees the value as the servers made it.
    _start.complaints->check(own, shape, value);
    if (speaksGerman(host)) putIntoGerman(shape, value, *_start.complaints);
}

std::string Realm::spoken(std::string_view host, const std::string& english) const {
    return speaksGerman(host) ? putIntoGerman(english, *_start.complaints) : english;
}

// An exact name wins over one that differs only in case, so the loop can't stop at the first
// similar one. With "Anna" before "ANNA", the name "ANNA" finds the second and "anna" the first.
Record* Realm::accountNamed(const std::string& name) {
    Record* similar = nullptr;
    for (auto& [id, account] : _accounts) {
        if (text(account, "name") == name) return &account;
        if (!similar && lowerCase(text(account, "name")) == lowerCase(name)) similar = &account;
    }
    return similar;
}

Record& Realm::openAccount(Record account) {
    // Without an id of its own the account gets the highest one plus 1. An id that is already
    // taken replaces that account.
    const Id id = whole(account, "id", _accounts.empty() ? firstAccount : _accounts.rbegin()->first + 1);
    // The id must be in the record before the password is hashed, because hashed() reads it from
    // there.
    account["id"] = id;
    account.emplace("registered_at", now());
    const std::string password = account.contains("password") ? text(account, "password") : secret();
    // emplace leaves an existing value alone, so a saved account keeps its hash, and above its
    // "registered_at".
    account.emplace("password_hash", hashed(account, password));
    account.erase("password");
    return _accounts[id] = std::move(account);
}

std::string Realm::secret() {
    std::random_device random;
    unsigned char bytes[16];
    // std::random_device can't be copied, so generate gets a reference to it.
    std::ranges::generate(bytes, std::ref(random));
    return inHex(bytes, sizeof bytes);
}

// The id goes into the hash, so equal passwords of two accounts have different hashes, and a hash
// no longer fits if the account's id changes.
std::string Realm::hashed(const Record& account, const std::string& password) {
    const std::string salted = std::to_string(whole(account, "id")) + ":" + password;
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    EVP_Digest(salted.data(), salted.size(), digest, &size, EVP_sha256(), nullptr);
    return inHex(digest, size);
}

std::string Realm::openSession(Session session) {
    const std::string id = secret();
    _sessions[id] = std::move(session);
    return id;
}

// Null if there is no such session. The pointer outlives the opening and ending of other sessions,
// since a std::map doesn't move its entries, but not endSession for this one, nor load.
Realm::Session* Realm::session(const std::string& id) {
    const auto found = _sessions.find(id);
    return found == _sessions.end() ? nullptr : &found->second;
}

// isHost has to come first, as it makes sure that there is a third sign. "de0" is a master and
// "de10" a world; "de01" is neither.
bool Realm::isMaster(const std::string& host) { return isHost(host) && host[2] == '0' && host.size() == 3; }
bool Realm::isWorld(const std::string& host) { return isHost(host) && host[2] != '0'; }

World& Realm::world(const std::string& id) {
    auto world = _worlds.find(id);
    if (world == _worlds.end()) world = _worlds.emplace(id, made(id, _anyWorld)).first;
    world->second->advance(std::min(now(), closingOf(*world->second)), dues());  // time ends when the world closes
    return *world->second;
}

std::unique_ptr<World> Realm::made(const std::string& id, Record saved) const {
    const bool hasOthers = saved.contains("towns") || saved.contains("last_id");  // only saved worlds have a last id
    if (speaksGerman(id) && !saved.contains("language")) {
        putSayingsIntoGerman(saved);
        saved["language"] = "de";
    }
    dateWritten(saved, now());
    // A seed in the record wins over the one given at the start. With the speed it is the other
    // way round, unless the start's speed is 0.
    saved.emplace("seed", _start.seed);
    if (_start.speed > 0) saved["speed"] = _start.speed;
    auto world = std::make_unique<World>(id, saved, now(), *_start.complaints);
    for (auto& [player, record] : world->table("players")) unpackWritten(*world, record);
    // The table is taken out of the world before the loop, so it is left empty, and settle can
    // change the world's tables without disturbing the loop.
    for (auto& [town, record] : std::exchange(world->table("other_towns"), {}))
        world->settle(record, whole(record, "player_id"));
    // A record that already has towns or a last id gets no settlers here; otherwise loading a
    // saved world would settle them again.
    if (!hasOthers) {
        settleOthers(*world, _start.towns);
        offerAsSettlers(*world);
    }
    return world;
}

std::vector<std::string> Realm::worldsOf(const std::string& market) {
    std::vector<std::string> ids{market + "1", market + "2"};
    for (const auto& [id, world] : _worlds)
        if (id.starts_with(market) && id != ids[0] && id != ids[1]) ids.push_back(id);
    // world() creates a world that doesn't exist yet. The search stops at the first open one, so
    // the second world isn't made for it while the first is open.
    auto open = std::ranges::find_if(ids, [this](const std::string& id) { return !isClosed(world(id)); });
    if (open == ids.end()) {
        // This only finds a free name, from 3 upwards; the world itself is made when world() is
        // asked for it.
        int next = 3;
        while (_worlds.contains(market + std::to_string(next))) ++next;
        open = ids.insert(open, market + std::to_string(next));
    }
    // Moves the open world to the front and keeps the order of the rest: if "de1" is closed and
    // "de2" open, "de1", "de2", "de3" becomes "de2", "de1", "de3".
    std::rotate(ids.begin(), open, open + 1);
    return ids;
}

std::vector<World*> Realm::closedWorldsBeside(const World& open) {
    std::vector<World*> closed;
    for (const auto& [id, known] : _worlds)
        if (known.get() != &open && isClosed(world(id))) closed.push_back(known.get());
    return closed;
}

Record& Realm::join(World& world, const Record& account) {
    const Id id = whole(account, "id");
    if (Record* player = world.find("players", id)) return *player;

    Record player = _newcomer;
    if (speaksGerman(world.id())) putSayingsIntoGerman(player);
    dateWritten(player, world.now());
    // Only a newcomer's record that names no towns gets this single empty one. The id and name
    // below replace whatever the record says.
    player.emplace("towns", json::array{Record()});
    player["id"] = id;
    player["name"] = text(account, "name");
    Record& joined = world.add("players", std::move(player));
    // Must follow the adding: it works on the record that now belongs to the world, as player has
    // been moved from.
    unpackWritten(world, joined);
    return joined;
}

Record Realm::save() const {
    Record worlds;
    for (const auto& [id, world] : _worlds) worlds[id] = world->save();
    return {{"newcomer", _newcomer}, {"any_world", _anyWorld}, {"accounts", byId(_accounts)}, {"worlds", worlds}};
}

void Realm::load(const Record& saved) {
    Record copy = saved;
    // Everything is read into this second Realm. If a key is no id or an entry no object, the
    // exception leaves before the last line, and the present state is untouched.
    Realm loaded(_start);
    loaded._newcomer = part(copy, "newcomer");
    loaded._anyWorld = part(copy, "any_world");
    for (const auto& [id, account] : part(copy, "accounts")) {
        Record opened = account.as_object();
        // The key decides the id, even if the account's record has another one.
        opened["id"] = idOf(id);
        dateWritten(opened, now());
        loaded.openAccount(std::move(opened));
    }
    for (const auto& [id, world] : part(copy, "worlds")) {
        const auto& opened = loaded._worlds[id] = made(id, world.as_object());
        // earlier versions saved the table of this name in place of the setting
        if (const json::value* quests = world.as_object().if_contains("quests"); quests && quests->is_object())
            opened->settings()["quests"] = flag(loaded._anyWorld, "quests");
    }
    *this = std::move(loaded);
}

}  // namespace korvadia::practice
