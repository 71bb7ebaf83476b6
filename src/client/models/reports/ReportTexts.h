#pragma once

#include <string_view>

#include "core/Inject.h"
#include "core/Json.h"
#include "stage/Markup.h"

namespace korvadia {

class AllianceModel;
class FeatureModel;
class GameWorldModel;
class PlayerModel;

// The texts of reports, with links to players, towns and so on.
class ReportTexts {
public:
    Markup textOf(std::string_view type, Json rawReport) const;

    // Whether all words of `conditions` are true for a report. A word with "!" before it must be false: "is_temple
    // !revolt_world". A word is a key that is set in the record, "key=value", "he_is:KEY" (under this key is the
    // player's own id), or one of a few that the source lists.
    bool holds(std::string_view conditions, Json rawReport) const;

private:
    bool isTrue(std::string_view word, Json rawReport) const;
    bool isHis(Json playerId) const;
    Markup valueOf(std::string_view word, Json rawReport) const;

    Inject<AllianceModel> _alliance;
    Inject<FeatureModel> _features;
    Inject<GameWorldModel> _gameWorld;
    Inject<PlayerModel> _player;
};

}  // namespace korvadia
