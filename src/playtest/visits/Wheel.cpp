/*
 * Lists visits to the world "wheel", each with a name, the changes to that world and, for some, a
 * jump through NavigationSignal to a view state with a number. The helpers look and door append to
 * the caller's list; screens without a jump are pushed directly. Each visit owns its copy of the
 * changes.
 */
#include "messages/ViewStates.h"
#include "playtest/Visit.h"

namespace korvadia {

void visitWheel(Visits& visits) {
    constexpr const char* summer = R"({"worlds": {"de1": {"benefits": {"1": {
        "params": {"type": "nwot", "skin": "nwot"}, "hero": null}}}}})";
    // The jump runs later and copies only the view, so viewstateId must refer to text that
    // outlives the visit.
    const auto look = [&](std::string name, std::string changes, std::string_view viewstateId, int data) {
        visits.push_back(
            {.name = std::move(name), .world = "wheel", .changes = std::move(changes), .go = [=](PracticeGame& game) {
                 game.get<NavigationSignal>().to(viewstateId, data);
             }});
    };
    for (const char* screen :
         {"CalendarScreen", "ConfirmShardRewardScreen", "WheelWelcomeScreen", "WheelHappeningEndsSoonScreen"})
        for (const char* skin : {"", ".summer"})
            visits.push_back({.name = std::string(screen) + skin, .world = "wheel", .changes = *skin ? summer : ""});
    for (int page = 0; page < 6; ++page) {
        // Page 0 gets no suffix, the others do: "WheelHappeningInfoScreen", then
        // "WheelHappeningInfoScreen.summer.3".
        const std::string name = "WheelHappeningInfoScreen", more = page ? "." + std::to_string(page) : "";
        look(name + more, "", ViewStates::WHEEL_INFO_SCREEN, page);
        look(name + ".summer" + more, summer, ViewStates::WHEEL_INFO_SCREEN, page);
    }
    const auto door = [&](const char* name, int number, std::string changes = {}) {
        look(name, std::move(changes), ViewStates::WHEEL_SCREEN, number);
    };
    door("WheelScreen", 5);
    door("WheelScreen.summer", 5, summer);
    door("WheelScreen.empty", 1);
    door("WheelScreen.won", 2);
    door("WheelScreen.hint", 3);
    door("WheelScreen.buy", 3);
    // Belongs to the visit pushed last, "WheelScreen.buy", so no door may come between.
    visits.back().then = "rest\n try tap #hint";
    door("WheelScreen.missed", 4);
}

}  // namespace korvadia
