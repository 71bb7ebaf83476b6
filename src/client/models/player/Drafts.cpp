#include "models/player/Drafts.h"

#include "server/Session.h"

namespace korvadia {

std::string Drafts::keyOf(const std::string& topic) const {
    const auto& player = _session->player;
    return _session->worldUrl + " " + std::to_string(player ? player->playerId : 0) + " " + topic;
}

std::optional<Drafts::Texts> Drafts::take(const std::string& key) {
    const auto kept = _texts.extract(key);
    return kept ? std::optional(kept.mapped()) : std::nullopt;
}

}  // namespace korvadia
