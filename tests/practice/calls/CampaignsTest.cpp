/*
 * Takes the player through two campaign offers, one accepted and one rejected, and then through a
 * late attempt to change the first answer. A second test registers a device for two push services.
 */
#include "practice/calls/EveryCall.h"

namespace korvadia::practice {
namespace {

TEST_F(EveryCall, OfCampaigns) {
    change([](World& world, Record&) {
        // Both offers began a second ago and run for ten minutes, so both are open when the player
        // answers.
        for (const Id id : {1, 2})
            world.add("campaigns", {{"id", id},
                                    {"content_display_points", {"login"}},
                                    {"start_at", world.now() - 1},
                                    {"end_at", world.now() + 600}});
    });
    ask("ApiCrmCampaigns.read");
    // The id goes out twice, as text and as a number: given("1") has the target_id "1" and the
    // model_id 1.
    const auto given = [](const std::string& id) {
        return Record{{"event_id", "crm_campaign"}, {"target_id", id}, {"model_id", std::stoi(id)}};
    };
    Record accepted = given("1");
    accepted["device_size"] = "phone";
    accepted["display_points"] = "login";
    ask("ApiCrm.accept", accepted);
    ask("ApiCrm.reject", given("2"));

    // A later answer of the player changes nothing, and gets a reply even after the offer's end.
    change([](World& world, Record&) { world.find("campaigns", 1)->insert_or_assign("end_at", world.now()); });
    ask("ApiCrm.reject", given("1"));
    change([&](World& world, Record&) {
        EXPECT_EQ(text(part(*world.find("campaigns", 1), "answers"), std::to_string(me)), "accepted");
    });
    // Both offers are answered by now, so the login data must not show them again.
    EXPECT_THAT(ask("ApiGameLogin.getInitialGameData")["crm_campaigns"].size(), 0U);
    // A WebP picture is a RIFF container and begins with these four letters.
    EXPECT_THAT(client.fetch("de1", "/pictures/offer_phone.webp"), testing::StartsWith("RIFF"));
}

TEST_F(EveryCall, OfDevices) {
    ask("ApiPushNotificationsFCM.registerDevice",
        {{"id", "ab"}, {"token", "12"}, {"service", "fcm"}, {"user_agent", "Korva"}});
    ask("ApiPushNotificationsFCM.registerDevice",
        {{"id", "ab"}, {"token", "12"}, {"service", "apns"}, {"user_agent", "Korva"}, {"device_model", "Phone"}});
}

}  // namespace
}  // namespace korvadia::practice
