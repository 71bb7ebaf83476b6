#include "playtest/Visit.h"
#include "server/sync/NotificationVO.h"

namespace korvadia {

void visitEndGameNotices(Visits& visits) {
    const auto notice = [&](const char* screen, const std::string& kind, const std::string& params) {
        visits.push_back({.name = screen, .world = "empire", .go = [=](PracticeGame& game) {
                              NotificationVO told{.type = "mass_notification", .id = 1};
                              told.params = JsonValue::parse("{\"notification_type\": \"" + kind + "\", " + params);
                              game.get<MassNotificationSignal>().dispatch(told);
                          }});
    };
    const std::string ofRule =
        R"("alliance_id": 2, "alliance_name": "Die Herren der Inselwelt", "final_domination_value": 62.5})";
    notice("DominationValueReachedScreen", "domination_value_reached", ofRule);
    notice("DominationLastStandStartedScreen", "domination_last_stand_started", ofRule);
    notice("DominationLastStandFailedScreen", "domination_last_stand_failed", ofRule);
    notice("DominationWorldWonScreen", "domination_world_won", ofRule);

    const std::string ofOlympus =
        R"("subject": "Der Olymp ist weitergezogen", "text": "Die Allianz <a href=\"de.dravenholt.korvadia.view.allianceProfile,2\">Argonauten</a> hat den Olymp verloren."})";
    notice("OlympusSmallTemplesSpawnedScreen", "olympus_small_temple_stage_started", ofOlympus);
    notice("OlympusLargeTemplesSpawnedScreen", "olympus_large_temple_stage_started", ofOlympus);
    notice("OlympusMainTemplesSpawnedScreen", "olympus_olympus_stage_started", ofOlympus);
    notice("OlympusMainTemplesJumpedScreen", "olympus_olympus_jumped", ofOlympus);
    notice("OlympusPostTemplesSpawnedScreen", "olympus_post_temple_stage_started", ofOlympus);
    notice("OlympusMainTempleConqueredScreen", "olympus_olympus_conquered", ofOlympus);
    notice("OlympusWorldWonScreen", "olympus_world_won", ofOlympus);

    const std::string ofWonder =
        R"("subject": "Die Zeit der Weltwunder", "text": "Die Baumeister haben ihr Werk vollendet.", "title": "Koloss von Rhodos", "notification_sub_type": "colossus_of_rhodes"})";
    notice("WWEraStartedScreen", "world_wonders_start", ofWonder);
    notice("WWCompletedScreen", "world_wonder_completed", ofWonder);
    notice("WWStageDestroyedScreen", "world_wonder_damaged", ofWonder);
    notice("WWStageIncreasedScreen", "world_wonder_upgraded", ofWonder);
    notice("WWGameWonScreen", "world_wonders_winner", ofWonder);
    notice("WWAllBuildScreen", "world_wonders_all_built", ofWonder);
    notice("WWWorldEndsScreen", "world_wonders_end", ofWonder);
}

}  // namespace korvadia
