#pragma once

#include <string>

#include "core/Json.h"
#include "server/time/TimableController.h"

namespace korvadia {

// One of the player's heroes. The server is asked for news when his cure ends.
class PlayerHeroData : public Counted, public ITimable {
public:
    static Ref<PlayerHeroData> parse(Json raw);

    bool get_isUnassigned() const { return _assignmentType == "unassigned"; }
    bool get_isAssignedToTown() const { return _assignmentType == "town"; }
    bool get_isAssignedToCommand() const { return _assignmentType == "command"; }

    // At a time of the server.
    bool isTravellingToCity(double ms) const { return townArrivalAtSecs * 1000.0 > ms; }
    bool isInjured(double ms) const { return ms <= get_timestampInMs(); }
    bool isAbleToAttack(double ms) const {
        return !isTravellingToCity(ms) && !get_isAssignedToCommand() && !isInjured(ms);
    }

    // A journey or a cure has ended, and the server has not told it yet. An old cure may stay in the record for good.
    bool isNewsDue(double ms) const {
        constexpr double longestDelayMs = 600'000;
        return (townArrivalAtSecs > 0 && !isTravellingToCity(ms)) ||
               (!isInjured(ms) && ms < get_timestampInMs() + longestDelayMs);
    }

    double get_timestampInMs() const override { return curedAtInSeconds * 1000.0; }
    int get_timableId() const override { return id; }
    std::string_view get_notificationType() const override { return "PlayerHero"; }

    int id = 0;
    int playerId = 0;
    std::string heroType;
    int experiencePoints = 0;
    int level = 0;
    int homeTownId = 0;
    int curedAtInSeconds = 0;   // 0: he is well
    int townArrivalAtSecs = 0;  // 0: he is there
    int originTownId = 0;
    std::string originTownName;
    std::string targetTownName;

private:
    std::string _assignmentType;
};

}  // namespace korvadia
