/*
 * Keeps what the server tells about the current world: its size, speed, dates, rules, web
 * addresses and version. Initialize fills the fields, and set_urls can also replace the addresses
 * alone. Some addresses are built on demand from the session, so they follow a change of world or
 * market without being set again.
 */
#include "server/GameWorldModel.h"

#include "core/Number.h"
#include "device/Window.h"
#include "foundation/Config.h"
#include "foundation/SecureAddress.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "server/Session.h"

namespace korvadia {

void GameWorldModel::initialize(Json data) {
    // Replaces the default of 1000; get_chunkSize divides it by 20, which makes 50 chunks along
    // each side for 1000.
    _mapSize = static_cast<unsigned>(data["map_size"].integer());
    // A missing number becomes 0 here, while NaN means that initialize hasn't run yet.
    gameSpeed = data["game_speed"].number(0);
    gameStartTimestamp = data["world_start_timestamp"].number(0);
    lastStandDurationDays = data["last_stand_duration_days"].integer();
    lastStandAutoStartDays = data["last_stand_planning_days"].integer();
    artifact = data["constants"]["artifact"].text();
    hasWorldShutdownStarted = data["world_shutdown_started"].flag();
    daysLeftUntilShutdown = data["days_left_until_shutdown"].integer();
    set_urls(data["urls"]);
    // This part and the two below are optional: if one is missing, its fields keep their earlier
    // values.
    if (data.has("version")) set_gameWorldVersion(data["version"]["branch"].text());
    if (const Json config = data["game_config"]) {
        townFoundationDurationInSeconds = config["town_foundation_duration_seconds"].integer();
        // The multipliers are read as text, and only the integer at the beginning counts.
        killpointMultiplierAllianceUnits =
            toInt(toLeadingInteger(config["killpoint_multiplier_alliance_units"].text()));
        killpointMultiplierOwnUnits = toInt(toLeadingInteger(config["killpoint_multiplier_own_units"].text()));
        _endGameType = config["end_game_type"].text();
    }
    if (const Json needed = data["data_colonization_requirements"])
        townFoundationBuildingRequirements = {needed["docks"].integer(), needed["academy"].integer()};
}

// Replaces every address, so the argument must be the whole set and not just the changed ones.
void GameWorldModel::set_urls(Json urls) {
    // The only address here that is passed through withHttps; the others are stored as they come.
    cdnUrl = withHttps(urls["static"].text());
    appstoreUrl = urls["appstore"].text();
    playstoreUrl = urls["playstore"].text();
    _baseSupportUrl = urls["support"].text();
    wikiUrl = urls["wiki"].text();
    forumUrl = urls["forum"].text();
    dominationWikiUrl = urls["domination_wiki_url"].text();
    olympusWikiUrl = urls["olympus_wiki_url"].text();
}

std::string GameWorldModel::get_supportUrl() const {
    // The market is taken from the session at each call, and the path is appended to the server's
    // support address.
    return _baseSupportUrl + "/login/to/game/korva/market/" + _session->get_marketId();
}

std::string GameWorldModel::get_staticMapDataUrl() const {
    // While there is no separate address for static files, the world's own server is used.
    return (cdnUrl.empty() ? _session->worldUrl : cdnUrl) + "/data/";
}

std::string GameWorldModel::get_imageUrl() const { return _session->worldUrl + "/image.php"; }
std::string GameWorldModel::get_allianceforumUrl() const { return _session->worldUrl + "/forum/flexible"; }

// Compares the world's version with the lowest one that the app can work with; an equal version is
// enough.
bool GameWorldModel::isGameWorldCompatibleToAppVersion() const {
    // a world that has not told its version counts as compatible
    return !_gameWorldVersion ||
           _gameWorldVersion->isGreaterOrEqualThan(Version(std::string(Config::MIN_REQUIRED_BACKEND_VERSION)));
}

void GameWorldModel::openAppStore() const {
    // Each platform opens its own address; where neither applies, nothing happens.
    if (KorvaDeviceCapabilities::isIOS) Window::current().openAddress(appstoreUrl);
    if (KorvaDeviceCapabilities::isAndroid) Window::current().openAddress(playstoreUrl);
}

}  // namespace korvadia
