/*
 * Takes an account from the list of worlds into a running game. The master calls list the worlds,
 * check whether the account may enter one, join it to that world and open a session. Inside the
 * world, finalizeLogin makes sure that the player has a town and brings over what is left in
 * closed worlds, and initialData then gathers the start data of all features. The steps share the
 * player's record, whose "refusal" bars the way in, and the world's settings, which override many
 * defaults.
 */
#include "core/Number.h"
#include "practice/Kind.h"
#include "practice/Player.h"
#include "practice/Town.h"
#include "practice/features/alliance/Alliances.h"
#include "practice/features/endgames/EndGames.h"
#include "practice/features/market/Trades.h"
#include "practice/features/premium/Store.h"
#include "practice/features/settings/Accounts.h"
#include "practice/features/war/Conquest.h"
#include "practice/features/war/Movements.h"
#include "practice/rules/Records.h"

namespace korvadia::practice {
namespace {

// The "rules" and "boosts" that a player sees before entering a world. They stand in the world's settings.
Record rulesOf(World& world) {
    // A world without written rules still shows one, its speed. Written rules are keyed by their
    // "name", so of two rules with the same name the later one remains.
    const json::value* written = world.settings().if_contains("rules");
    if (!written) return {{"speed", {{"name", "World speed"}, {"value", toText(world.speed())}}}};
    Record rules;
    for (const json::value& rule : written->as_array()) rules[text(rule.as_object(), "name")] = rule;
    return rules;
}

// The written list is put under the single key "world", since the answer of getPlayedWorlds
// expects lists inside a record. Without boosts the record stays empty.
Record boostsOf(World& world) {
    Record boosts;
    if (const json::value* written = world.settings().if_contains("boosts")) boosts["world"] = *written;
    return boosts;
}

json::value playedWorlds(const MasterVisit& visit) {
    json::array worlds;
    for (const std::string& id : visit.realm.worldsOf(visit.market)) {
        World& world = visit.realm.world(id);
        // A lookup without joining: listing the worlds must not make the account a player in each
        // of them. For a world not yet entered the pointer is null and "logged_in_at" is 0.
        const Record* player = world.find("players", whole(*visit.account, "id"));
        // Settings win over the defaults given here. The default name drops the first two
        // characters of the id, so "en12" becomes "Olympia 12". "best" defaults to true for the
        // first row alone, because the list is still empty while that row is built.
        Record row{{"id", id},
                   {"name", text(world.settings(), "name", "Olympia " + id.substr(2))},
                   {"started_at", whole(world.settings(), "started_at")},
                   {"ended_at", isClosed(world) ? whole(world.settings(), "shutdown_at") : 0},
                   {"logged_in_at", player ? whole(*player, "logged_in_at") : 0},
                   {"best", flag(world.settings(), "best", worlds.empty())},
                   {"rank", whole(world.settings(), "rank", 1)},
                   {"type", has(world, "casual_world") ? "type_casual_world" : "end_game_type_" + endGameOf(world)},
                   {"description", text(world.settings(), "description", "A world for one machine.")},
                   {"game_config", rulesOf(world)},
                   {"world_boosts", boostsOf(world)}};
        if (player) row["playing_on"] = id;
        worlds.push_back(std::move(row));
    }
    return {{"worlds", worlds}};
}

// Takes the larger number, not the sum: old gold of 300 against 500 in the new record leaves 500,
// while 800 would replace it.
void keepMost(const Record& old, Record& now, std::initializer_list<const char*> keys) {
    for (const char* key : keys)
        if (whole(old, key) > whole(now, key)) now[key] = old.at(key);
}

// A player who begins anew keeps what the player may have bought.
void keepPurchases(Record& old, Record& player) {
    keepMost(old, player, {"gold", "extra_hero_slots", "inventory_slots"});
    keepMost(part(old, "athlete"), part(player, "athlete"), {"extra_slot_count"});
    // For each advisor the later end counts; the remaining times are not added together.
    for (auto& [advisor, hired] : part(old, "advisors"))
        keepMost(hired.as_object(), part(part(player, "advisors"), advisor), {"ends_at"});
}

// Whether the account may enter the world. A player's record may have a "refusal", which is sent as it is: {"status":
// "banned", …}.
json::value admitted(const MasterVisit& visit, bool isNewStart) {
    const std::string id = text(visit.params, "world_id");
    // The id must belong to the visit's market and have the form of a world's id before it is used
    // to fetch a world below.
    if (!id.starts_with(visit.market) || !Realm::isWorld(id)) return {{"status", "select_new_world"}};
    const Seconds now = visit.realm.now();
    // endVacation is reached only when the player has confirmed, because the conditions are tested
    // from left to right. If it returns false, the vacation goes on and the refusal is sent
    // despite the confirmation.
    if (isOnVacation(*visit.account, now) &&
        !(flag(visit.params, "terminate_vacation_confirmed") && endVacation(*visit.account, now)))
        return vacationRefusal(*visit.account, now);

    World& world = visit.realm.world(id);
    // Tested before join, so that no player record is made in a world that has closed.
    if (isClosed(world)) return {{"status", "select_new_world"}};
    const Id account = whole(*visit.account, "id");
    // A pointer rather than a reference, because a new start removes this record and then points
    // to its successor.
    Record* player = &visit.realm.join(world, *visit.account);
    if (const json::value* refusal = player->if_contains("refusal")) {
        std::string status = text(refusal->as_object(), "status");
        // Once its time has come, a deletion request counts as a finished deletion: with
        // "delete_time" 1000 that is so from second 1000 on. Only the local status changes; the
        // stored refusal stays as it was.
        if (status == "show_reject_deletion_request" && whole(refusal->as_object(), "delete_time") <= now)
            status = "player_deleted";
        if (isNewStart && status == "player_deleted") {
            const Id alliance = whole(*player, "alliance_id");
            // The members are counted while the player is still one of them, so a size of 1 means
            // that nobody else would remain.
            if (alliance && membersOf(world, alliance).size() == 1) dissolveAlliance(world, alliance);
            // Gold still under way is added to the old record before that record is copied, so
            // that keepPurchases finds it there.
            addGold(world, *player, takeGoldUnderWay(world, account));
            // A real copy, as the record itself goes with world.remove. The artifacts are read
            // before the removal for the same reason.
            Record old = *player;
            const ArtifactLevels artifacts = artifactsOf(world, account);
            leaveTowns(world, account);
            world.remove(account);
            // Runs after the removal and uses the alliance id read earlier, since the player's
            // record can no longer supply it.
            keepFounder(world, alliance);
            player = &visit.realm.join(world, *visit.account);
            keepPurchases(old, *player);
            bringArtifacts(artifacts, world, *player);
        } else if (status != "confirm_terminate_vacation" || !flag(visit.params, "terminate_vacation_confirmed")) {
            // Sends a copy of the stored refusal with the status worked out above, which may now
            // be "player_deleted". The one refusal that gets past this branch without a new start
            // is a vacation whose end the player has confirmed.
            Record told = refusal->as_object();
            told["status"] = status;
            return told;
        }
        // Reached after a new start or a confirmed end of the vacation. Without this the next
        // login would be refused again.
        player->erase("refusal");
    }
    return {{"status", "login"},
            {"session_id", visit.realm.openSession({.world = id, .account = account})},
            {"world_url", visit.realm.address(id)}};
}

json::value enterWorld(const MasterVisit& visit) { return admitted(visit, false); }
json::value enterNewWorld(const MasterVisit& visit) { return admitted(visit, true); }

// Erases the refusal whatever its status is, so that the next login gets past that check. It does
// nothing if the account has no player in that world.
void pardon(const MasterVisit& visit) {
    World& world = visit.realm.world(text(visit.params, "world_id"));
    if (Record* player = world.find("players", whole(*visit.account, "id"))) player->erase("refusal");
}

json::value rejectDeletion(const MasterVisit& visit) {
    pardon(visit);
    return nullptr;
}

json::value acceptPunishment(const MasterVisit& visit) {
    pardon(visit);
    return {{"success", true}};
}

json::value updatesRunning(const MasterVisit&) { return {{"running_updates", 0}}; }
json::value worldUpdatesRunning(const Visit&) { return {{"running_updates", 0}}; }

// Of a closed world the player keeps the artifacts, and what may have been bought: the gold and the advisors.
void bringFromClosedWorlds(const Visit& visit) {
    for (World* closed : visit.realm.closedWorldsBeside(visit.world))
        if (Record* const before = closed->find("players", visit.playerId())) {
            movePurchases(*closed, visit.world, visit.playerId());
            // Adds the gold to the present player and then sets the old record's gold to 0. This
            // function runs at each completed login, so without the reset the same gold would be
            // added again.
            addGold(visit.world, visit.player, whole(*before, "gold") + takeGoldUnderWay(*closed, visit.playerId()));
            (*before)["gold"] = 0;
            bringAdvisors(*closed, *before, visit.world, visit.player);
            bringArtifacts(artifactsOf(*closed, visit.playerId()), visit.world, visit.player);
        }
}

// A player without towns founds a new one. Before that, the record's "casual_world_id" may name a quieter world to be
// offered.
json::value finalizeLogin(const Visit& visit) {
    // A player without towns usually needs two calls: the first, without "direction", is answered
    // with a question, and the second brings the parameter and founds the town. Only the presence
    // of "direction" is tested here; its value is not passed on to foundTown.
    if (visit.world.townsOf(visit.playerId()).empty()) {
        const std::string casualWorld = text(visit.player, "casual_world_id");
        if (!visit.params.contains("direction") && !casualWorld.empty())
            return {{"status", "choose_casual_world"}, {"casual_world_id", casualWorld}, {"initial_town_id", 0}};
        if (!visit.params.contains("direction")) return {{"status", "choose_direction"}, {"initial_town_id", 0}};
        foundTown(visit.world, visit.playerId(), {});
        // new bandits, but a prize that waits stays
        for (const char* key : {"level", "cooldown_at", "units"}) part(visit.player, "camp").erase(key);
    }
    visit.player["logged_in_at"] = visit.world.now();
    bringFromClosedWorlds(visit);
    // front() needs at least one town. The block above guarantees it, as it either returns early
    // or founds one.
    return {{"status", "success"}, {"initial_town_id", visit.world.townsOf(visit.playerId()).front()}};
}

// Merges the fixed data of the features. "constants" is merged name by name, so two features can
// each add their own; for any other key the later feature replaces the whole value of the earlier
// one.
Record fixedDataOfAll() {
    Record data;
    for (const Feature* feature : features())
        for (const auto& [key, value] : recordFrom(feature->fixedData ? feature->fixedData : "{}"))
            if (key == "constants")
                for (const auto& [name, constant] : value.as_object()) part(data, key)[name] = constant;
            else
                data[key] = value;
    return data;
}

// The fixed part is built once, at the first call, and copied for each visit. The features then
// write into the copy, so one player's data does not reach the next.
json::value initialData(const Visit& visit) {
    static const Record fixed = fixedDataOfAll();
    Record data = fixed;
    for (const Feature* feature : features())
        if (feature->initialData) feature->initialData(visit, data);
    // Set after the features have run, so that notices they cause while building the data are
    // counted as well. The session continues from this mark.
    visit.session.lastNotice = visit.world.lastNotice();
    json::value told = std::move(data);
    visit.realm.finish(visit.world.id(), "initial data", initialDataShape(), told);
    // The keys listed under "untold" are taken out last, after finish has worked on the full data.
    if (const json::value* untold = visit.world.settings().if_contains("untold"))
        for (const json::value& key : untold->as_array()) told.get_object().erase(key.as_string());
    return told;
}

json::value leaveWorld(const Visit& visit) {
    visit.session.isOver = true;
    return nullptr;
}

void worldData(const Visit& visit, Record& data) {
    World& world = visit.world;
    const std::string address = visit.realm.address(world.id());
    data["feature_flags"] = featureFlags(world);
    data["version"] = {{"branch", "2.95.0"}};
    data["map_size"] = Archipelago::side;
    // Sent as text, unlike the other numbers here.
    data["map_mtime"] = std::to_string(whole(world.settings(), "map_version"));
    data["game_speed"] = world.speed();
    data["world_start_timestamp"] = whole(world.settings(), "started_at");
    data["server_gmt_offset"] = gmtOffset;
    data["is_hero_world"] = has(world, "heroes_enabled");
    data["urls"] = {{"static", ""},
                    {"appstore", address + "/appstore"},
                    {"playstore", address + "/playstore"},
                    {"support", address + "/support"},
                    {"wiki", address + "/wiki"},
                    {"forum", address + "/forum"},
                    {"domination_wiki_url", address + "/wiki/domination"},
                    {"olympus_wiki_url", address + "/wiki/olympus"}};
    data["game_config"] = {{"town_foundation_duration_seconds", foundingTime(world, visit.playerId())},
                           {"killpoint_multiplier_alliance_units", 1},
                           {"killpoint_multiplier_own_units", 1},
                           {"end_game_type", "end_game_type_" + endGameOf(world)}};
}

// One shape serves the login, the vacation's refusal and a refusal stored with the player. That is
// why everything but "status" is optional.
constexpr const char* entryAnswer =
    "status:text, session_id?:text, world_url?:text, reason?:text, support_url?:text, unban_date?:int, "
    "server_gmt_offset?:int, ban?:text, allow_restart?:bool, h?:text, vacation_timeframe?.start:int, "
    "min_vacation_hours?:int, unused_vacation_days?:int, delete_time?:int";
constexpr Manner quietly{.quiet = true};

const Call<MasterVisit> entryMasterCalls[] = {
    {"ApiPlayer.getPlayedWorlds",
     "",
     "worlds[].id:text, worlds[].name:text, worlds[].playing_on?:any, worlds[].started_at:int, worlds[].ended_at:int, "
     "worlds[].logged_in_at:int, worlds[].best:bool, worlds[].rank:int, worlds[].type:text, "
     "worlds[].description:prose, "
     "worlds[].game_config{}.name:prose, worlds[].game_config{}.value:prose, worlds[].world_boosts{}[].title:prose, "
     "worlds[].world_boosts{}[].adjustment:text",
     playedWorlds,
     {.version = 2, .quiet = true}},
    {"ApiMasterGameBridge.loginToGameWorld", "world_id:text, terminate_vacation_confirmed:bool", entryAnswer,
     enterWorld, quietly},
    {"ApiMasterGameBridge.loginToNewGameWorld",
     "world_id:text, terminate_vacation_confirmed:bool=false, origin_world_id?:text", entryAnswer, enterNewWorld,
     quietly},
    {"ApiMasterGameBridge.rejectDeleteRequestFromMaster", "world_id:text", "", rejectDeletion, quietly},
    {"ApiBannedPlayer.acceptPunishment", "world_id:text, h:text, option:text=restart", "success:any", acceptPunishment,
     quietly},
    {"ApiUpdateDummy.read", "", "running_updates:int", updatesRunning, {.quiet = true, .stranger = true}},
};

// finalizeGameLogin is marked townless because a new player has no town until it founds one.
// getInitialGameData lacks that mark and belongs after it.
const Call<Visit> entryCalls[] = {
    {"ApiGameLogin.finalizeGameLogin",
     "cid:text, restart:bool, direction?:text=random",
     "status:text, initial_town_id:int, casual_world_id?:text",
     finalizeLogin,
     {.quiet = true, .townless = true}},
    {"ApiGameLogin.getInitialGameData", "", "", initialData, {.version = 29, .quiet = true}},
    {"ApiGameLogin.loginFinished", "log_startup_time:bool=false", "", noted},
    {"ApiGameAuthentication.softLogoutFromGameWorld", "", "", leaveWorld, {.quiet = true, .townless = true}},
    {"ApiUpdateDummy.read", "", "running_updates:int", worldUpdatesRunning, {.quiet = true, .townless = true}},
};

}  // namespace

extern const Feature worldFeature{.masterCalls = entryMasterCalls, .calls = entryCalls, .initialData = worldData};

}  // namespace korvadia::practice
