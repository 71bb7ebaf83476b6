/*
 * Prepares a second world on the practice servers, sends the running client there by a signal and
 * checks that it arrived. The game must already be in a world, because the new id is built from
 * the market in the player's credentials.
 */
#pragma once

#include <gtest/gtest.h>

#include "messages/LogoutSignals.h"
#include "models/player/PlayerModel.h"
#include "playtest/PracticeGame.h"
#include "practice/Town.h"

namespace korvadia {

// Takes the player into the second world of the market, whose data have only the player and a town.
inline void switchToABareWorld(PracticeGame& game) {
    const auto& player = game.get<PlayerModel>();
    // A market "de" gives the world id "de2".
    const std::string id = player.get_playerCredentials()->marketId + "2";
    game.servers.visit(id, [playerId = player.playerId](practice::World& world) {
        world.settings()["end_game"] = "none";
        world.settings()["untold"] = boost::json::parse(R"([
            "attack_spot", "constants", "daily_login_gift", "data_heroes", "data_instant_buy", "data_premium_features",
            "enemies", "events", "farm_town_player_relations", "farm_towns", "heroes_model", "island_quests", "partners",
            "map_extra_infos", "player_city_skins",
            "phoenician_salesman", "player_awards", "player_bought_gold", "player_heroes", "player_killpoints",
            "player_ledger", "player_report_status", "player_settings", "premium", "progressables",
            "publishable_reports", "rank", "trades"])");
        world.add("players", {{"id", playerId}, {"name", "Newcomer"}});
        practice::foundTown(world, playerId, {});
    });
    game.get<SwitchWorldSignal>().dispatch(id);
    game.pass(20);
    // The credentials are read again only after time has passed. A failed ASSERT leaves just this
    // function, so the calling test goes on unless it checks for fatal failures.
    ASSERT_TRUE(player.get_playerCredentials());
    ASSERT_EQ(player.get_playerCredentials()->worldId, id);
}

}  // namespace korvadia
