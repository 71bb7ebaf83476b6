#pragma once

#include <limits>
#include <optional>
#include <string>

#include "core/Inject.h"
#include "core/Json.h"
#include "core/Signal.h"
#include "server/Version.h"

namespace korvadia {

struct Session;

// The levels of buildings that a town needs before its player may found another.
struct TownFoundationBuildingRequirements {
    int docks = 0;
    int academy = 0;
};

// What the server says about the world that the player is in.
class GameWorldModel : public Listener {
public:
    void initialize(Json data);
    void set_urls(Json urls);
    void set_gameWorldVersion(std::string text) { _gameWorldVersion = Version(std::move(text)); }

    unsigned get_chunkSize() const { return _mapSize / 20; }  // how many chunks the map has along each side
    bool get_isEndGameWorldWonders() const { return _endGameType == "end_game_type_world_wonder"; }
    bool get_isEndGameOlympus() const { return _endGameType == "end_game_type_olympus"; }
    std::string get_supportUrl() const;
    std::string get_staticMapDataUrl() const;
    std::string get_imageUrl() const;
    std::string get_allianceforumUrl() const;
    bool isGameWorldCompatibleToAppVersion() const;
    void openAppStore() const;  // opens the game's page there; a desktop has no store

    void reset() { hasWorldShutdownStarted = false; }

    double gameSpeed = std::numeric_limits<double>::quiet_NaN();
    double gameStartTimestamp = std::numeric_limits<double>::quiet_NaN();
    int lastStandDurationDays = 0;
    int lastStandAutoStartDays = 0;
    std::string artifact;
    std::string cdnUrl;
    std::string appstoreUrl;
    std::string playstoreUrl;
    std::string wikiUrl;
    std::string forumUrl;
    std::string dominationWikiUrl;
    std::string olympusWikiUrl;
    int townFoundationDurationInSeconds = 0;
    int killpointMultiplierAllianceUnits = 0;
    int killpointMultiplierOwnUnits = 0;
    std::optional<TownFoundationBuildingRequirements> townFoundationBuildingRequirements;
    bool hasWorldShutdownStarted = false;
    int daysLeftUntilShutdown = 0;

private:
    Inject<Session> _session;

    unsigned _mapSize = 1000;
    std::string _baseSupportUrl;
    std::string _endGameType;
    std::optional<Version> _gameWorldVersion;
};

}  // namespace korvadia
