/*
 * Registers visits to the player's settings. One group changes an account in the world "accounts",
 * the other places a running event in the world "de1". Both build their JSON from a fixed frame
 * and a piece given by the caller.
 */
#include "playtest/Visit.h"

namespace korvadia {

void visitSettings(Visits& visits) {
    // Opens the settings with an account, as a guest sees fewer.
    const auto look = [&](const std::string& name, const std::string& account, std::string then = {}) {
        // `account` goes between braces that are already there, so it's a list of fields without
        // braces of its own. An empty text gives {"1001": {}}.
        visits.push_back({.name = name,
                          .world = "accounts",
                          .changes = R"({"accounts": {"1001": {)" + account + "}}}",
                          .then = std::move(then)});
    };
    look("PlayerSettingsOverviewScreen.account", "");
    look("PlayerSettingsChangeEmailScreen.account", "");
    // Requested a minute ago, while the next visit has a request 300000 seconds old, about three
    // and a half days.
    look("PlayerSettingsChangeEmailScreen.active",
         R"("email_change": {"old_email": "leonidas@argos.example", "requested_in": -60})");
    look("PlayerSettingsChangeEmailScreen.pending",
         R"("email_change": {"old_email": "leonidas@argos.example", "requested_in": -300000})");
    look("PlayerSettingsVacationScreen.history", "", "wheel 320,600 -30\n rest");
    // A positive start lies ahead, so this vacation begins in 50 minutes.
    look("PlayerSettingsVacationScreen.coming", R"("vacation": {"started_in": 3000, "bonus_days": 0})");

    // Unlike `look`, this needs a complete JSON object as `event`. The benefit began an hour ago
    // and ends in 90000 seconds, or 25 hours, so it is running during the visit.
    const auto during = [&](const std::string& screen, const std::string& event, std::string then = {}) {
        visits.push_back({.name = screen,
                          .changes = R"({"worlds": {"de1": {"benefits": {"9": {"benefit_type": "largeicon",
                              "starts_in": -3600, "ends_in": 90000, "params": )" +
                                     event + "}}}}}",
                          .then = std::move(then)});
    };
    during("ConfirmationPromptsScreen.event", R"({"type": "rota", "skin": "rota"})");
    during("PlayerSettingsPremiumConfirmationScreen.contest",
           R"({"type": "korvathlon", "skin": "korvathlon_worldcup"})", "wheel 320,600 -10\n rest");
}

}  // namespace korvadia
