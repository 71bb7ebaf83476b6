#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "core/Inject.h"

namespace korvadia {

struct Session;

// What the player has written and not sent. It waits for him, also beyond a logout.
class Drafts {
public:
    using Texts = std::vector<std::string>;

    std::string keyOf(const std::string& topic) const;  // for him alone, and in this world
    void keep(const std::string& key, Texts texts) { _texts[key] = std::move(texts); }
    std::optional<Texts> take(const std::string& key);

private:
    Inject<Session> _session;
    std::map<std::string, Texts> _texts;
};

}  // namespace korvadia
