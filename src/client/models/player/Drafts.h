#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/Inject.h"
#include "core/JsonValue.h"
#include "core/Signal.h"

namespace korvadia {

struct Session;

// What the player has written and not sent. It waits for him on this device, also beyond a logout and the game's end.
class Drafts : public Listener {
public:
    using Texts = std::vector<std::string>;

    Drafts();

    std::string keyOf(const std::string& topic) const;  // for him alone, and in this world
    std::optional<Texts> find(const std::string& key) const;
    void keep(const std::string& key, const std::optional<Texts>& texts);  // none: he has no use for it any more

    Signal<> gameMayEnd;  // who writes keeps it now

private:
    void save();

    Inject<Session> _session;
    JsonValue _texts = JsonValue::object();  // by their keys, the latest last
    std::string _saved;
};

}  // namespace korvadia
