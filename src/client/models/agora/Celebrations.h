#pragma once

#include <array>
#include <map>

#include "models/town/Orders.h"
#include "server/time/TimableModel.h"

namespace korvadia {

// A celebration that is under way in a town.
struct Celebration : Counted, ITownActivity, ITimable {
    static constexpr std::string_view PARTY = "party", OLYMPIC_GAMES = "games", TRIUMPH = "triumph",
                                      THEATER = "theater";
    static Ref<Celebration> parse(Json raw);

    int get_completedAtUTC() const override { return completedAtUTC; }
    double get_timestampInMs() const override { return completedAtUTC * 1000.0; }
    int get_timableId() const override { return id; }
    std::string_view get_notificationType() const override { return "Celebration"; }

    int id = 0;
    int townId = 0;
    std::string celebrationType;
    int completedAtUTC = 0;
};

class CelebrationsModel : public TimableModel<Celebration> {
public:
    CelebrationsModel() : TimableModel("celebrations") {}
    std::vector<Ref<Celebration>> getCelebrationsForTown(int townId) const { return recordsOfTown(townId); }
};

// A celebration that can be held, and what it costs.
struct CelebrationData : Counted {
    static Ref<CelebrationData> parse(std::string celebrationType, Json raw);

    bool get_isTheaterNeeded() const { return celebrationType == Celebration::THEATER; }
    bool hasUnfulfilledBuildingDependencies(int currentAcademyLevel, bool hasTheater) const;
    // Looks only at the first kind of cost that the celebration has: gold, battle points or resources.
    bool hasSufficientResourcesToStart(const ResourcesVo& current) const;

    std::string celebrationType;
    int durationInSec = 0;
    int neededAcademyLevel = 0;
    Ref<ResourcesVo> requiredResources;
};

// The player's culture, and the four celebrations of the agora.
struct AgoraData : Counted {
    static Ref<AgoraData> parse(Json culture);

    // Party, games, triumph, theater; null for each that the server did not mention.
    std::array<Ref<CelebrationData>, 4> get_celebrationsAsList() const;
    Ref<CelebrationData> getCelebrationData(std::string_view type) const;

    int cultureLevel = 0;
    int culturePoints = 0;
    int playerTownSum = 0;
    int neededCulturalPointsForNextLevel = 0;
    int battlepoints = 0;
    int neededBattlepointsForNextLevel = 0;

private:
    std::map<std::string, Ref<CelebrationData>, std::less<>> _celebrations;
};

}  // namespace korvadia
