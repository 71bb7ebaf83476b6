/*
 * Checks in six editors that a player's text survives a late reply. The text is sent, the answer
 * is lost, the player writes on, and then the news brings the earlier version. The page must keep
 * the newer words and be able to send them. One test plays the steps for all editors, and a table
 * supplies the taps and the call for each.
 */
#include "server/sync/RemoteNotificationModel.h"
#include "support/GameTest.h"

namespace korvadia {
namespace {

// The name becomes part of the test's name, so it must be unique and made of letters and digits.
struct Editor {
    const char *name, *world;
    const char* way;  // the taps that open the page, with a first text that contains "olives"
    const char *send, *call;
};

struct EditedText : GameTest, testing::WithParamInterface<Editor> {
    void goTo(const Editor& editor) {
        enter(editor.world);
        // Applications already in the world are removed, so that the player can send a new one.
        inWorld([](practice::World& world) { world.table("alliance_applications").clear(); });
        play(editor.way);
    }
    // Cuts the answer to the call itself and also the next fetch of news, so the client can't
    // learn by either way that the text has arrived.
    void lose(const char* call) {
        for (const char* const lost : {call, "ApiNotifications.mobileDummyFetch"})
            servers().add({.kind = practice::Fault::Cut, .call = lost});
    }
    void lookForNews() {
        get<RemoteNotificationModel>().triggerManualNotificationDataUpdate();
        pass(1);
    }
};

// The answer and the news haven't come yet, and the player goes on writing.
TEST_P(EditedText, IsLeftAloneWhenAnEarlierVersionArrivesLate) {
    const Editor& editor = GetParam();
    goTo(editor);
    lose(editor.call);
    // The first "Cancel" has to be there. The second is only tried, as it may not appear.
    play(std::string(editor.send) + "\n tap \"Cancel\"\n rest\n try tap \"Cancel\"\n rest");
    // The first text ends with "olives", so the page then holds "olives and wine", which the
    // server doesn't know yet.
    play("tap \"olives\"\n key end\n type \" and wine\"");
    // This fetch isn't cut any more and brings the version that was sent before.
    lookForNews();
    see("What you sent has arrived.");
    rest();
    EXPECT_TRUE(shows("olives and wine"));
    EXPECT_FALSE(script().player.isKeptWaiting());
    // Forgets the calls so far, so that the count below covers the second sending alone.
    takeCalls();
    play(editor.send);
    EXPECT_THAT(takeCalls(), testing::Contains(editor.call).Times(1));
}

// clang-format off
INSTANTIATE_TEST_SUITE_P(Editors, EditedText, testing::ValuesIn(std::initializer_list<Editor>{
    {"Letter", "empire", "tap #message\n tap #ICON_NEW_MESSAGE\n tap \"Recipient\"\n type \"Hekt\"\n tap \"Hektor\"\n tap \"Subject\"\n type \"Trade\"\n tap \"Enter the text here\"\n type \"I have olives\"",
     "tap \"Send\"", "ApiMessages.create"},
    {"Thread", "empire", "open AllianceForumCreateThreadScreen\n tap \"Title\"\n type \"Trade\"\n tap \"Enter the text here\"\n type \"I have olives\"",
     "tap \"Save\"", "ApiMobileForumThread.create"},
    {"Post", "empire", "open AllianceForumPostReplyScreen\n tap \"Enter the text here\"\n type \"I have olives\"",
     "tap \"Save\"", "ApiMobileForumPost.save"},
    {"Application", "classic", "open AllianceFinderDetailScreen.allianceFinder\n tap #message\n key control+a\n type \"I have olives\"",
     "tap #editBar.0", "ApiAllianceFinder.sendApplication"},
    {"Alliance", "empire", "open AllianceSettingsScreen\n tap #editBar.1\n wheel 320,600 -30\n rest\n tap #profile\n key control+a\n type \"We have olives\"",
     "tap #editBar.0", "ApiAlliance.updateAllianceSettings"},
    {"Town", "empire", "open RenameTownScreen\n tap \"Enter here\"\n type \"olives\"",
     "tap #rename", "ApiTown.setTownName"}}),
    [](auto& row) { return row.param.name; });
// clang-format on

}  // namespace
}  // namespace korvadia
