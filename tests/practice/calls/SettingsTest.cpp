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

}  // namespace
}  // namespace korvadia::practice
