/*
 * Queues visits to the screens that announce the stages of a world's end. Most of them come from a
 * notice: when the visit runs, the notice is told to everybody in the practice server's world, and
 * the client is then made to fetch its notifications. Domination notices carry figures in a
 * record, while the Olympus and wonder notices come from a table of subjects and texts. The last
 * two visits use no notice and rely on their world and its changes.
 */
#include "playtest/Visit.h"
#include "practice/features/activities/Notices.h"
#include "server/sync/RemoteNotificationModel.h"

namespace korvadia {

void visitEndGameNotices(Visits& visits) {
    using practice::Record;
    using practice::World;
    // The same number goes into the records as alliance_id and into the link made for the "*", so
    // the figures and the text speak of one alliance.
    constexpr int OTHERS = 2;
    // The "*" in the notice's text stands for an alliance.
    const auto notice = [&](const char* screen, const char* kind, const Record& what) {
        // Copies what it needs, because the visit is stored and runs after this function has
        // returned. The kind stays a bare pointer, which works because the callers pass string
        // literals.
        const auto happen = [=](World& world) {
            Record told = what;
            std::string text = practice::text(what, "text");
            // The link needs the World, so the text is completed when the visit runs and not when
            // it is queued. Only the first star is replaced: "* holds Olympus now." becomes the
            // link followed by " holds Olympus now.", and a text without a star stays as it is.
            if (const std::size_t at = text.find('*'); at != text.npos)
                text.replace(at, 1, practice::linkToAlliance(world, OTHERS));
            // Sets the key in each notice, so the domination records, which bring no text of their
            // own, are told with whatever practice::text gave for them.
            told["text"] = text;
            practice::tellEverybody(world, kind, told);
        };
        visits.push_back({.name = screen, .world = "empire", .go = [=](PracticeGame& game) {
                              // The notice has to be in the server's world before the update is
                              // triggered, or the client would ask too early. The world's id is
                              // the language with a 1 behind it: "de" gives "de1".
                              game.servers.visit(game.settings.language + "1", happen);
                              game.get<RemoteNotificationModel>().triggerManualNotificationDataUpdate();
                          }});
    };
    const Record ofRule{
        {"alliance_id", OTHERS}, {"alliance_name", "Die Herren der Inselwelt"}, {"final_domination_value", 62.5}};
    notice("DominationEraStartedInfoScreen", "domination_era_started", {});
    notice("DominationValueReachedScreen", "domination_value_reached", ofRule);
    notice("DominationLastStandStartedScreen", "domination_last_stand_started", ofRule);
    notice("DominationLastStandFailedScreen", "domination_last_stand_failed", ofRule);
    notice("DominationWorldWonScreen", "domination_world_won", ofRule);

    constexpr struct {
        const char *screen, *kind, *subject, *text;
    } written[] = {
        {"OlympusSmallTemplesSpawnedScreen", "olympus_small_temple_stage_started", "The small temples are open",
         "Take them with your alliance, and their powers are yours."},
        {"OlympusLargeTemplesSpawnedScreen", "olympus_large_temple_stage_started", "The large temples have risen",
         "They are well guarded, and their powers are greater."},
        {"OlympusMainTemplesSpawnedScreen", "olympus_olympus_stage_started", "Olympus has risen",
         "Whoever holds it for 5 days wins this world."},
        {"OlympusMainTemplesJumpedScreen", "olympus_olympus_jumped", "Olympus has moved",
         "It stands at another place, and belongs to nobody."},
        {"OlympusPostTemplesSpawnedScreen", "olympus_post_temple_stage_started", "The temples are closed",
         "The contest for Olympus is over."},
        {"OlympusMainTempleConqueredScreen", "olympus_olympus_conquered", "Olympus has been conquered",
         "* holds Olympus now."},
        {"OlympusWorldWonScreen", "olympus_world_won", "This world has been won",
         "* has held Olympus and rises among the gods."},
        {"WWEraStartedScreen", "world_wonders_start", "The age of wonders",
         "Islands have sites now on which alliances can build the wonders of the world."},
        {"WWCompletedScreen", "world_wonder_completed", "A wonder is finished",
         "* has finished a wonder of the world."},
        {"WWStageDestroyedScreen", "world_wonder_damaged", "A wonder is damaged", "* has lost a level of it."},
        {"WWStageIncreasedScreen", "world_wonder_upgraded", "A wonder grows", "The wonder of * has reached level 5."},
        {"WWGameWonScreen", "world_wonders_winner", "The wonders have a master",
         "* has finished four wonders before all others."},
        {"WWAllBuildScreen", "world_wonders_all_built", "All wonders are built",
         "The seven wonders of the world stand."},
        {"WWWorldEndsScreen", "world_wonders_end", "The age of wonders is over", "This world closes in 14 days."},
    };
    // The binding takes the fields by position, so its names must follow the order in which the
    // struct declares them. Each row gets the same title and sub type, whether it tells of a
    // wonder or not.
    for (const auto& [screen, kind, subject, text] : written)
        notice(screen, kind,
               {{"subject", subject},
                {"text", text},
                {"title", "Mausoleum of Halicarnassus"},
                {"notification_sub_type", "mausoleum_of_halicarnassus"}});

    visits.push_back({.name = "WorldShutdownCounterStartedScreen",
                      .world = "two-towns",
                      .changes = R"({"hints": {"world_ends": true}, "worlds": {"de1": {"shutdown_in": 86400}}})"});
    visits.push_back({.name = "WorldWondersStartedScreen", .world = "wonders"});
}

}  // namespace korvadia
