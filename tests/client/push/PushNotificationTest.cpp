/*
 * Feeds literal payloads to the parser of push messages and checks the texts, the addressee and
 * the support ticket that it reads from them. No game or server runs here. The platform is a
 * static flag that decides where the texts are looked for, so the fixture resets it around each
 * test.
 */
#include "models/push/PushNotificationData.h"

#include <gtest/gtest.h>

#include "core/JsonValue.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "server/Credentials.h"

namespace korvadia {
namespace {

class PushNotifications : public testing::Test {
protected:
    // The flag outlives the test, so it is reset both before and after. Otherwise the Android rows
    // below would change the outcome of whatever runs next.
    PushNotifications() { KorvaDeviceCapabilities::isAndroid = false; }
    ~PushNotifications() override { KorvaDeviceCapabilities::isAndroid = false; }
    static Ref<PushNotificationData> read(const char* params) {
        return PushNotificationData::fromPushNotificationParamObject(JsonValue::parse(params));
    }
};

TEST_F(PushNotifications, SayWhatTheDeviceWasTold) {
    // Apple's form keeps the text under aps, Android's under notification. If there is none, some
    // channels supply their own, such as reminder, while new_message stays empty. On Android the
    // info repeats the body, and even a payload of null must give an object with empty texts.
    const struct {
        bool isAndroid;
        const char *params, *alert, *title, *info;
    } cases[] = {
        {false, R"({"aps":{"alert":"Attack"}})", "Attack", "", ""},
        {false, R"({"aps":{"alert":{"body":"Attack"}},"title":"Troy","info":"Soon"})", "Attack", "Troy", "Soon"},
        {false, R"({"channel":"new_message"})", "", "", ""},
        {false, R"({"channel":"reminder"})", "Your citizens miss you!", "", ""},
        {true, R"({"data":{"channel":"crm"},"notification":{"title":"Troy","body":"Burns"}})", "Burns", "Troy",
         "Burns"},
        {true, R"({"data":{"channel_id":"unit_completed"}})", "Unit trained!", "Unit trained!", "Unit trained!"},
        {true, "null", "", "", ""},
    };
    for (const auto& [isAndroid, params, alert, title, info] : cases) {
        KorvaDeviceCapabilities::isAndroid = isAndroid;
        const auto push = read(params);
        EXPECT_EQ(push->alert, alert) << params;
        EXPECT_EQ(push->title, title) << params;
        EXPECT_EQ(push->info, info) << params;
    }
}

TEST_F(PushNotifications, KnowWhomTheyAreFor) {
    Credentials player;
    player.marketId = "de";
    player.worldId = "de7";
    player.playerId = 42;
    // A message is his only if both the player's id and the market match, so a missing market or
    // an unreadable dh makes it nobody's. In the second row the empty world gives way to w, dh is
    // itself a JSON text and the id "42" counts as the number 42.
    const struct {
        const char* params;
        bool isHis, isHisWorld;
    } cases[] = {
        {R"({"world":"de7","dh":{"game_player_id":42,"game_market":"de"}})", true, true},
        {R"({"world":"","w":"de7","dh":"{\"game_player_id\":\"42\",\"game_market\":\"de\"}"})", true, true},
        {R"({"w":"de8","dh":{"game_player_id":42,"game_market":"de"}})", true, false},
        {R"({"w":"de7","dh":{"game_player_id":42}})", false, false},
        {R"({"w":"de7","dh":"{broken"})", false, false},
        {R"({"w":"de7"})", false, false},
    };
    for (const auto& [params, isHis, isHisWorld] : cases) {
        EXPECT_EQ(read(params)->isSamePlayerLike(player), isHis) << params;
        EXPECT_EQ(read(params)->isSamePlayerAndWorldLike(player), isHisWorld) << params;
    }
}

TEST_F(PushNotifications, AnswerSupportTickets) {
    const auto ticket = [](const char* link) {
        // The joined string is a temporary that lives until the end of the whole expression, so
        // c_str() stays valid while read parses it.
        return read((R"({"channel":"support_ticket_response","link":")" + std::string(link) + "\"}").c_str())
            ->supportTicketId;
    };
    // The number ends at the ampersand, which gives 815. A link without a number gives 0, which
    // stands for no ticket.
    EXPECT_EQ(ticket("https://help.example/?ticket_id=815&x=1"), 815);
    EXPECT_EQ(ticket("https://help.example/?ticket_id=x"), 0);
    EXPECT_EQ(ticket(""), 0);
    // The short key c marks a campaign's message, while the same word under channel does not.
    EXPECT_TRUE(read(R"({"c":"crm"})")->get_isCrmNotification());
    EXPECT_FALSE(read(R"({"channel":"crm"})")->get_isCrmNotification());
}

}  // namespace
}  // namespace korvadia
