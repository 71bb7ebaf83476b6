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

// What reports say in words, with links to those who are named.
class ReportTexts {
public:
    Markup textOf(std::string_view type, Json rawReport) const;

    // Whether all of these words hold for a report, with "!" before one that must not: "is_temple !revolt_world". A
    // word is a key of the record that is set, "key=value", "he_is:KEY", or one of the few that the source lists.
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
