/*
 * Fetches the pages that the practice servers offer beside the game's requests: files, pictures,
 * help texts, error reports and the control pages. A Client asks for a path on a named server, and
 * a third argument is sent along as the body. Where a page should change something, the tests look
 * at the servers or at a player's next request. The control pages answer only if the servers were
 * created with hasControl.
 */
#include "core/Gzip.h"
#include "practice/Client.h"

namespace korvadia::practice {
namespace {

TEST(Pages, AreFilesReportsAndControls) {
    Servers servers({.assets = KORVADIA_SOURCE "/src/practice/worlds", .hasControl = true});
    Client client(servers);
    EXPECT_EQ(unpack(client.fetch("de1", "/data/de1_tiles.bin.gz")).size(), 6'000'000u);
    EXPECT_THAT(client.fetch("de0", "/assets/two-towns.json"), testing::HasSubstr("Megara"));
    // The path leads one directory above the assets, and the source there must not be served.
    EXPECT_THAT(client.fetch("de0", "/assets/../main.cpp"), testing::Not(testing::HasSubstr("int main")));

    EXPECT_THAT(client.fetch("de1", "/image.php?alliance_id=1"), testing::HasSubstr("PNG"));
    // An unknown id, one that isn't a number and a player without a picture get the same plain
    // answer. Player 1 gets a picture just below, so this check has to come first.
    for (const char* none : {"alliance_id=4", "alliance_id=x", "player_id=1"})
        EXPECT_EQ(client.fetch("de1", std::string("/image.php?") + none), "no such picture\n") << none;

    servers.visit("de1", [](World& world) {
        for (const Id player : {1, 2}) world.add("players", {{"id", player}, {"image", true}});
    });
    EXPECT_NE(client.fetch("de1", "/image.php?player_id=1"), client.fetch("de1", "/image.php?player_id=2"));

    EXPECT_THAT(client.fetch("de1", "/support?ticket_id=47"), testing::HasSubstr("47"));
    EXPECT_THAT(client.fetch("de1", "/wiki"), testing::HasSubstr("colony ship"));
    EXPECT_THAT(client.fetch("de1", "/forum"), testing::HasSubstr("Join an alliance"));
    EXPECT_THAT(client.fetch("de", "/"), testing::HasSubstr("laurels"));
    EXPECT_THAT(client.fetch("de1", "/wiki/domination"), testing::HasSubstr("last stand"));
    EXPECT_THAT(client.fetch("de1", "/wiki/olympus"), testing::HasSubstr("for 5 days in all"));

    // A message that a client stores here shows up both in the servers' list and on the control
    // page, even when that is read through another server.
    client.fetch("de1", "/api/1/store/", "{\"message\": \"Lost\"}");
    EXPECT_THAT(servers.reports(), testing::ElementsAre(testing::HasSubstr("Lost")));
    EXPECT_THAT(client.fetch("de0", "/control/reports"), testing::HasSubstr("Lost"));

    // The fault strikes the next request to the master server, which a separate caller sees as an
    // error.
    client.fetch("de0", "/control/fault?kind=refuse", "now");
    Caller player(servers);
    EXPECT_EQ(text(player.askMaster("ApiEnvironment.getMarketList", {}, {}), "status"), "error");
    EXPECT_THAT(client.fetch("de0", "/control/fault?kind=plague", "now"), testing::HasSubstr("no such fault"));
}

// The state is shown without the password hash, so what comes back lacks it too. Loading must then
// keep the hash it already has, or the guest couldn't log in any more.
TEST(Pages, ShowNothingThatLogsInAndTakeTheStateBackWithout) {
    Servers servers({.towns = 1, .hasControl = true});
    Client client(servers);
    Caller player(servers);
    const Record answer = player.askMaster("ApiMasterPlayerRegistration.registerAndLoginGuest");
    const std::string hash = text(answer.at("result").as_object(), "password_hash");
    const std::string shown = client.fetch("de0", "/control/state");
    EXPECT_THAT(shown, testing::AllOf(testing::HasSubstr("accounts"), testing::Not(testing::HasSubstr(hash))));
    client.fetch("de0", "/control/state", shown);
    EXPECT_THAT(servers.save(), testing::HasSubstr(hash));
}

// Without hasControl the same path neither shows the accounts nor accepts new ones.
TEST(Pages, ObeyNobodyWhoHasNotAskedForTheControl) {
    Servers servers({.towns = 1});
    Client client(servers);
    EXPECT_THAT(client.fetch("de0", "/control/state"), testing::Not(testing::HasSubstr("accounts")));
    client.fetch("de0", "/control/state", R"({"accounts": {"1001": {"name": "Ephialtes", "password": "goat path"}}})");
    EXPECT_THAT(servers.save(), testing::Not(testing::HasSubstr("Ephialtes")));
}

}  // namespace
}  // namespace korvadia::practice
