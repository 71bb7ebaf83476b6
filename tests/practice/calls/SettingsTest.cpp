/*
 * Sends the calls for a player's settings, account and support through the fixture's ask. The
 * account test depends on its order: it first sets an e-mail address and password, then repeats
 * that password in later calls, so the literals must stay equal.
 */
#include "practice/calls/EveryCall.h"

namespace korvadia::practice {
namespace {

TEST_F(EveryCall, OfSettings) {
    ask("ApiPlayer.getSettingsForMobile");
    ask("ApiPlayer.saveSettingsForMobile", {{"general_settings", {{"report_arriving_support", false}}},
                                            {"filter_settings", {{"trade", true}, {"animated_combat", true}}}});
    ask("ApiPushNotifications.getSettings");
    ask("ApiPushNotifications.changeSetting",
        {{"return_settings", true}, {"type", "push_notification_minute_delay"}, {"enabled", "10"}});
    ask("ApiPlayerHints.read");
    ask("ApiPlayerHint.setHidden", {{"type", "extend_power"}, {"hidden", true}});
}

TEST_F(EveryCall, OfTheAccountsSettings) {
    const Record password{{"password", "long walls"}};
    ask("ApiPlayerGuest.setEmailAndPassword", {{"email", "nikos@korinth.example"}, {"password", "long walls"}});
    ask("ApiPlayer.getEmail");
    ask("ApiPlayer.resendValidationEmail");
    const std::string message = client.message;
    // The code is cut from the message's tail: substr starts seven characters before the end and
    // takes six, leaving out the last one. In a message of 40 characters that is positions 33 to
    // 38. With fewer than seven characters the unsigned subtraction would wrap and substr would
    // throw.
    ask("ApiPlayer.validateEmail", {{"code", message.substr(message.size() - 7, 6)}});
    ask("ApiEmailChange.getCurrentState");
    ask("ApiEmailChange.createChangeRequest", {{"email", "nikos@argos.example"}, {"password", "long walls"}});
    ask("ApiPlayer.changePassword");
    ask("ApiPlayer.requestRestartEmail", {{"password", "long walls"}, {"confirmed", true}});
    ask("ApiPlayer.deleteAccount", password);
    // This sets the gold to 50 whatever the calls above left.
    change([](World&, Record& player) { player["gold"] = 50; });
    ask("ApiPlayer.buyVacationDays", {{"days", 1}});
    ask("ApiPlayer.startVacation");
    ask("ApiPlayer.getVacation");
}

TEST_F(EveryCall, OfSupport) {
    ask("ApiSupportTool.createSupportLink");
    ask("ApiSupportTool.createSupportTicketLink",
        {{"type", "premium"}, {"title", "Purchase failed"}, {"hidden_data", {{"transaction_id", ""}, {"token", "x"}}}});
    ask("ApiSupportTool.createDataPrivacyManagement");
}

}  // namespace
}  // namespace korvadia::practice
