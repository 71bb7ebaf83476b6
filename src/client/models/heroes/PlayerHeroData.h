#pragma once

#include <string>

#include "core/Json.h"
#include "server/time/TimableController.h"

namespace korvadia {

// One of the player's heroes. When his cure ends, the server is asked for news.
class PlayerHeroData : public Counted, public ITimable {
public:
    static Ref<PlayerHeroData> parse(Json raw);

    bool get_isUnassigned() const { return _assignmentType == "unassigned"; }
    bool get_isAssignedToTown() const { return _assignmentType == "town"; }
    bool get_isAssignedToCommand() const { return _assignmentType == "command"; }

    // The state at the server's time `ms`.
    bool isTravellingToCity(double ms) const { return townArrivalAtSecs * 1000.0 > ms; }
    bool isInjured(double ms) const { return ms <= get_timestampInMs(); }
    bool isAbleToAttack(double ms) const {
        return !isTravellingToCity(ms) && !get_isAssignedToCommand() && !isInjured(ms);
    }

    // Whether a journey or a cure has ended, but the server hasn't reported it yet. A cure that ended long ago doesn't
    // count, as it may stay in the record forever.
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
    int curedAtInSeconds = 0;   // may be long past; 0 if he has had no cure
    int townArrivalAtSecs = 0;  // 0 if he has arrived
    int originTownId = 0;
    std::string originTownName;
    std::string targetTownName;

private:
    std::string _assignmentType;
};

}  // namespace korvadia
