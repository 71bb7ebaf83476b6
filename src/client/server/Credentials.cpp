/*
 * Turns the player's login record into JSON for storage and back, and compares such records. The
 * keys in parse and toJson must stay the same, or stored logins can't be read.
 */
#include "server/Credentials.h"

#include "core/JsonValue.h"

namespace korvadia {

Ref<Credentials> Credentials::parse(Json stored) {
    auto credentials = make<Credentials>();
    credentials->marketId = stored["marketId"].text();
    credentials->worldId = stored["worldId"].text();
    credentials->playerId = stored["playerId"].integer();
    credentials->playerName = stored["playerName"].text();
    credentials->passwordHash = stored["passwordHash"].text();
    credentials->hasSeveralWorlds = stored["hasSeveralWorlds"].flag();
    credentials->hasPassword = stored["hasPassword"].flag();
    for (const Json name : stored["namesInDoubt"].items()) credentials->namesInDoubt.push_back(name.text());
    return credentials;
}

JsonValue Credentials::toJson() const {
    auto json = JsonValue::object()
                    .set("marketId", marketId)
                    .set("worldId", worldId)
                    .set("playerId", playerId)
                    .set("playerName", playerName)
                    .set("passwordHash", passwordHash);
    // The flags and doubtful names are written only if there is something to tell; a record
    // without them means false or none.
    if (hasSeveralWorlds) json.set("hasSeveralWorlds", true);
    if (hasPassword) json.set("hasPassword", true);
    if (!namesInDoubt.empty()) json.set("namesInDoubt", namesInDoubt);
    return json;
}

// The hash counts here, so a changed password makes it another login, though still the same
// player.
bool Credentials::isSameLogin(const Credentials& other) const {
    return marketId == other.marketId && playerName == other.playerName && passwordHash == other.passwordHash;
}

bool Credentials::isSamePlayer(const Credentials& other) const {
    // A player's id counts only together with the market.
    return marketId == other.marketId && playerId == other.playerId;
}

void Credentials::takeName(const std::string& name) {
    playerName = name;
    // A confirmed name settles which of the requested ones is his.
    namesInDoubt.clear();
}

bool Credentials::isValid() const {
    // Without a chosen world or a password hash the record isn't enough. The player's id isn't
    // checked.
    return !playerName.empty() && !passwordHash.empty() && !marketId.empty() && !worldId.empty();
}

}  // namespace korvadia
