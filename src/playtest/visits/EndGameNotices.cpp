#include "playtest/Visit.h"
#include "practice/Notices.h"
#include "server/sync/RemoteNotificationModel.h"

namespace korvadia {

void visitEndGameNotices(Visits& visits) {
    using practice::Record;
    using practice::World;
    constexpr int OTHERS = 2;
    const auto notice = [&](const char* screen, const char* kind, const Record& what = {}, const char* deed = "") {
        const auto happen = [=](World& world) {
            Record told = what;
            if (*deed) told["text"] = practice::linkToAlliance(world, OTHERS) + deed;
            practice::tellEverybody(world, kind, told);
        };
        visits.push_back({.name = screen, .world = "empire", .go = [=](PracticeGame& game) {
                              game.servers.visit(game.settings.language + "1", happen);
                              game.get<RemoteNotificationModel>().triggerManualNotificationDataUpdate();
                          }});
    };
    const Record ofRule{
        {"alliance_id", OTHERS}, {"alliance_name", "Die Herren der Inselwelt"}, {"final_domination_value", 62.5}};
    notice("DominationEraStartedInfoScreen", "domination_era_started");
    notice("DominationValueReachedScreen", "domination_value_reached", ofRule);
    notice("DominationLastStandStartedScreen", "domination_last_stand_started", ofRule);
    notice("DominationLastStandFailedScreen", "domination_last_stand_failed", ofRule);
    notice("DominationWorldWonScreen", "domination_world_won", ofRule);

    const Record ofOlympus{{"subject", "Olympus has been conquered"}};
    constexpr const char* CONQUERED = " holds Olympus now.";
    notice("OlympusSmallTemplesSpawnedScreen", "olympus_small_temple_stage_started", ofOlympus, CONQUERED);
    notice("OlympusLargeTemplesSpawnedScreen", "olympus_large_temple_stage_started", ofOlympus, CONQUERED);
    notice("OlympusMainTemplesSpawnedScreen", "olympus_olympus_stage_started", ofOlympus, CONQUERED);
    notice("OlympusMainTemplesJumpedScreen", "olympus_olympus_jumped", ofOlympus, CONQUERED);
    notice("OlympusPostTemplesSpawnedScreen", "olympus_post_temple_stage_started", ofOlympus, CONQUERED);
    notice("OlympusMainTempleConqueredScreen", "olympus_olympus_conquered", ofOlympus, CONQUERED);
    notice("OlympusWorldWonScreen", "olympus_world_won", ofOlympus, CONQUERED);

    const Record ofWonder{{"subject", "A wonder is finished"},
                          {"title", "Mausoleum of Halicarnassus"},
                          {"notification_sub_type", "mausoleum_of_halicarnassus"}};
    constexpr const char* FINISHED = " has finished a wonder of the world.";
    notice("WWEraStartedScreen", "world_wonders_start", ofWonder, FINISHED);
    notice("WWCompletedScreen", "world_wonder_completed", ofWonder, FINISHED);
    notice("WWStageDestroyedScreen", "world_wonder_damaged", ofWonder, FINISHED);
    notice("WWStageIncreasedScreen", "world_wonder_upgraded", ofWonder, FINISHED);
    notice("WWGameWonScreen", "world_wonders_winner", ofWonder, FINISHED);
    notice("WWAllBuildScreen", "world_wonders_all_built", ofWonder, FINISHED);
    notice("WWWorldEndsScreen", "world_wonders_end", ofWonder, FINISHED);

    visits.push_back({.name = "WorldShutdownCounterStartedScreen",
                      .world = "two-towns",
                      .changes = R"({"hints": {"world_ends": true}, "worlds": {"de1": {"shutdown_in": 86400}}})"});
    visits.push_back({.name = "WorldWondersStartedScreen", .world = "wonders"});
}

}  // namespace korvadia
