/*
 * Plays whole stories in the player's mailbox, from writing and answering to deleting, while the
 * connection fails or the other side acts at an awkward moment. A test drives the screen with taps
 * and typed text, and uses practice::Caller to act on the same servers as another player or as the
 * player's second device. Faults are set before the step whose call they shall hit, and pass()
 * moves the time on so that the regular look for news takes place. takeCalls() hands out the
 * recorded calls and empties the record, so it is also called just to start counting afresh.
 */
#include "models/alliance/AllianceModel.h"
#include "models/mail/MessagesModel.h"
#include "models/player/PlayerModel.h"
#include "models/reports/ReportStatusModel.h"
#include "practice/Player.h"
#include "practice/servers/Caller.h"
#include "server/sync/RemoteNotificationModel.h"
#include "support/GameTest.h"
#include "ui/editbars/KorvaEditBar.h"
#include "ui/forms/FormStageText.h"
#include "ui/lists/PagedList.h"
#include "widgets/alliance/DealRow.h"

namespace korvadia {
namespace {

class MailStory : public GameTest {
protected:
    // The number comes from the report status and not from the rows, so tests can check that the
    // two agree.
    int unread() { return get<ReportStatusModel>().get_reportStatusData().numberOfNewMessages; }
    int rows() { return find<PagedList>()->get_dataProvider()->get_length(); }
    Ref<ConversationHeader> row(int place) {
        return as<ConversationHeader>(find<PagedList>()->get_dataProvider()->getItemAt(place));
    }
    // There is no check for the end of the list, so a player's letter must be loaded at this place
    // or after it.
    Ref<ConversationHeader> answerable(int from) {  // the next letter of this player that can be answered
        while (row(from)->senderName == ConversationHeader::SYSTEM_MESSAGE_SENDER_NAME) ++from;
        return row(from);
    }
    void fail(const std::string& call, practice::Fault::Kind kind, int milliseconds = 0) {
        servers().add({.kind = kind, .milliseconds = milliseconds, .call = call});
    }
    // Scrolls down before each look, as the button stands at the end of the list. The comma drops
    // the result of play(), so shows() alone decides. It stops after five further pages even if
    // there are more.
    void loadAll() {
        for (int page = 0; page < 5 && (play("rest\n wheel 320,600 -90\n rest"), shows("More...")); ++page)
            tap("More...");
        rest();
    }
    practice::Id playerCalled(const std::string& name) {
        practice::Id id = 0;
        // The result of playerNamed is dereferenced unchecked, so the name must exist in the
        // practice world.
        inWorld([&](practice::World& world) { id = practice::whole(*practice::playerNamed(world, name), "id"); });
        return id;
    }
    // Asks for the caller's list, takes its first conversation and returns that one's first post.
    // Both lists have the newest at the front, so this is the last thing written in the
    // conversation that changed last.
    static std::string textOfNewest(practice::Caller& caller) {
        const auto result = [&](const char* call, const practice::Record& params) {
            return caller.ask(call, params).at("result").as_object();
        };
        const auto box = result("ApiMessages.getList", {{"status", "all"}, {"folder_id", 0}, {"offset", 0}});
        const auto mail =
            result("ApiMessages.get", {{"messageId", box.at("messages").at(0).at("message_id")}, {"offset", 0}});
        return std::string(mail.at("posts").at(0).at("text").as_string());
    }
    // Answers whichever conversation is first in the caller's own list. A test with several
    // letters must therefore make sure that the one it means was the last to change.
    static void answerNewest(practice::Caller& caller, const char* text) {
        const auto box = caller.ask("ApiMessages.getList", {{"status", "all"}, {"folder_id", 0}, {"offset", 0}});
        // This refers into box, which must live until the call below has been made.
        const auto& newest = box.at("result").at("messages").at(0).at("message_id");
        EXPECT_EQ(caller.ask("ApiMessages.answerMessage", {{"id", newest}, {"answer", text}}).at("status"), "ok");
    }
    // Sends to whoever is logged in to the game, so the game must have entered a world before.
    void writeToHim(practice::Caller& caller, const char* subject) {
        const std::string self = get<PlayerModel>().get_playerCredentials()->playerName;
        const auto answer =
            caller.ask("ApiMessages.create",
                       {{"recipients", self + "; "}, {"subject", subject}, {"message", "…"}, {"captcha", ""}});
        EXPECT_EQ(answer.at("status"), "ok");
    }
    void tapWithin(const std::string& word) { play("rest\n link " + Script::quoted(word)); }
    void writeInto(const std::string& prompt, const std::string& text) {
        tap(prompt);
        type(text);
    }
};

TEST_F(MailStory, NamesAndLinksThatCouldNotBeRead) {
    enter("empire");
    tap("#message");
    tap("#ICON_NEW_MESSAGE");
    // A search for names that fails is dropped without a notice. The next character typed starts
    // another search, which finds Hektor.
    fail("ApiAutocomplete.autocompletePlayer", practice::Fault::Cut);
    writeInto("Recipient", "Hek");
    pass(3);
    EXPECT_FALSE(shows("Retry"));
    type("t");
    tap("Hektor");

    // Both lists are refused once, so each of them shows Retry in the loop below and succeeds at
    // the second try.
    for (const char* const call : {"ApiReports.getPublic", "ApiConquest.getSharedConquests"})
        fail(call, practice::Fault::Refuse);
    tap("#Editor.link");
    for (const auto& [kind, item] : {std::pair("report", "Sparta attacks Daphnopolis"),
                                     std::pair("conquest", "There are currently no published conquests.")}) {
        pass(3);
        tap(std::string("Insert ") + kind);
        tap("Retry");
        see(item);
    }
}

TEST_F(MailStory, ALetter) {
    enter("empire");
    tap("#message");
    see("High walls");
    const int before = rows();
    tap("#ICON_NEW_MESSAGE");
    fail("ApiAutocomplete.autocompletePlayer", practice::Fault::Delay, 3000);
    writeInto("Recipient", "Hek");
    writeInto("Enter the text here", "Meet me in , at noon.");
    pass(4);
    EXPECT_FALSE(shows("Hektor"));  // the proposals came too late, as the player was already writing elsewhere
    writeInto("Hek", "t");
    see("Hektor");
    tap("Hektor");
    // Empties the record, so that the check below sees what Send alone has caused. Without a
    // subject the letter must not reach the server at all.
    takeCalls();
    tap("Send");
    rest();
    EXPECT_THAT(takeCalls(), testing::IsEmpty());
    writeInto("Subject", "A meeting");

    tap("Meet me in");
    // "Meet me in " has 11 characters, so the cursor stands right before the comma and the link
    // goes in there.
    find<FormStageText>()->selectRange(11, 11);
    tap("#Editor.link");
    tap("#Link.ally");
    tap("#Link.name");
    // The answer for alliances is still on its way when the search changes to towns, and must not
    // replace the towns.
    fail("ApiAutocomplete.autocompleteAlliance", practice::Fault::Delay, 3000);
    type("Spa");
    tap("#Link.town");
    see("Sparta (");
    fail("ApiAutocomplete.autocompletePlayer", practice::Fault::Delay, 3000);
    tap("#Link.player");
    EXPECT_FALSE(shows("Sparta ("));  // a town is no answer to a search for players
    tap("#Link.town");
    see("Sparta (");
    pass(4);  // until the late answer for players, which must be ignored
    tap("Sparta (");
    see("Meet me in [town]");
    EXPECT_TRUE(shows("[/town], at noon."));

    // A semicolon separates the recipients, and the proposals belong to the name after the last
    // one.
    writeInto("Hektor", ";Kyn");
    see("Kyniska");
    tap("Kyniska");
    writeInto("Hektor;Kyniska", ";Nobody");
    tap("Send");
    // One unknown name stops the whole letter. The form stays open with all that was written, so
    // the player can correct it.
    see("There is no player called Nobody.");
    EXPECT_TRUE(shows("Hektor;Kyniska;Nobody"));
    EXPECT_TRUE(shows("A meeting"));
    pass(5);
    tap("Hektor;Kyniska;Nobody");
    key("control+a");
    // In small letters on purpose: the name need not be typed as the player spells it.
    type("hektor");

    // With Lose the order doesn't reach the server, while with Cut, further down, it is carried
    // out and just the answer is lost. The player sees the same notice in both cases, so the game
    // has to find out which one it was.
    fail("ApiMessages.create", practice::Fault::Lose);
    tap("Send");
    tap("Cancel");
    rest();
    EXPECT_TRUE(shows("at noon."));  // the letter isn't sent yet

    fail("ApiMessages.create", practice::Fault::Cut);
    takeCalls();
    tap("Send");
    see("Retry");
    practice::Caller hektor(servers(), settings.language);
    hektor.enterAs(playerCalled("Hektor"));
    // The answer also changes the conversation on the server, so the letter must be recognised
    // though it is no longer as it was sent.
    answerNewest(hektor, "Agreed.");  // an answer arrives while the notice about the letter is still open
    tap("Retry");
    rest();
    // Counted since takeCalls() above, so this is the first sending. Retry must look for the
    // letter instead of creating it again.
    EXPECT_EQ(std::ranges::count(takeCalls(), "ApiMessages.create"), 1);
    EXPECT_FALSE(script().player.isKeptWaiting());
    see("A meeting");  // the letter was sent after all, so the list is open again
    // One row more, although the letter was tried three times: refused for its recipient, lost and
    // cut, with one more Retry.
    EXPECT_EQ(rows(), before + 1);
    tap("A meeting");
    tapWithin("Sparta,");
    see("Points:");
}

TEST_F(MailStory, AnUnsentLetterIsDiscardedOnlyAfterAQuestion) {
    enter("two-towns", R"({"worlds": {"de1": {"players": {"945": {"name": "Hektor"}}}}})");
    const auto compose = [&] { play("tap #message\n tap #ICON_NEW_MESSAGE\n until \"New message\""); };
    // All three fields must have come back, not just the text.
    const auto isWritten = [&] { return shows("Hektor") && shows("A truce") && shows("Until spring?"); };
    const char* const question = "Do you really want to discard what you have written?";
    // Taps a fixed point of the screen, so it depends on the size and the layout of the window.
    const auto close = [&] { play("rest\n tap 570,103"); };
    compose();
    close();
    rest();
    EXPECT_FALSE(shows(question));  // without a text there is nothing to lose, and no question

    compose();
    type("Hekt");
    tap("Hektor");
    type("A truce");  // the field has the focus from the start
    key("tab");
    type("Until spring?");
    // Four ways of leaving lead to the same question. The third starts inside the text field and
    // therefore needs back twice before the question comes.
    for (const auto& leave : std::initializer_list<std::function<void()>>{
             close, [&] { tap("#OverlayFrame.back"); }, [&] { play("tap \"Until spring?\"\n back\n rest\n back"); },
             [&] { tap("Cancel"); }}) {
        leave();
        see(question);
        shot("discard");
        // Going back from the question counts as a no, and the letter stays as it was for the next
        // way of leaving.
        key("back");
        seeNo(question);
        EXPECT_TRUE(isWritten());
    }

    // The session ends while the letter is being sent. It must still be there after the new login.
    fail("ApiMessages.create", practice::Fault::LostSession);
    tap("Send");
    tap("Log in again");
    pass(20);
    compose();
    EXPECT_TRUE(isWritten());
    play("background");  // a phone's system may end the game in the background
    game().restart();
    play("foreground\n wait 10\n rest");
    compose();
    EXPECT_TRUE(isWritten());
    // Agreeing to the question discards the kept copy too. Otherwise the next new letter would
    // bring the text back.
    close();
    tap("OK");
    compose();
    EXPECT_FALSE(isWritten());
}

TEST_F(MailStory, ALetterThatMayHaveBeenSentIsNotSentAgain) {
    const auto write = [&](const std::string& subject) {
        play("tap #ICON_NEW_MESSAGE\n tap \"Recipient\"\n type \"Hekt\"\n tap \"Hektor\"\n tap \"Subject\"");
        play("type \"" + subject + "\"\n tap \"Enter the text here\"\n type \"Until spring?\"");
    };
    enter("two-towns", R"({"worlds": {"de1": {"players": {"945": {"name": "Hektor"}}}}})");
    tap("#message");
    write("A truce");
    // The letter arrives, but its answer is cut, and so is the call by which the game would find
    // out. It stays in doubt until Send is tapped again.
    for (const char* const call : {"ApiMessages.create", "ApiNotifications.mobileDummyFetch"})
        fail(call, practice::Fault::Cut);
    takeCalls();
    // the connection fails again and again
    play("tap \"Send\"\n tap \"Cancel\"\n rest\n tap \"Cancel\"\n rest\n tap \"Send\"");
    see("A truce");
    EXPECT_FALSE(shows("New message"));
    // The second tap on Send finds the letter among those that have arrived, so a single order was
    // made.
    EXPECT_EQ(std::ranges::count(takeCalls(), "ApiMessages.create"), 1);

    write("Olives");
    fail("ApiMessages.create", practice::Fault::Cut);
    // Waits for longer than a minute, so that a look for news falls into the time in which the
    // notice is open.
    play("tap \"Send\"\n until \"Retry\"\n wait 61");
    EXPECT_TRUE(shows("New message"));                  // the question belongs to this letter, so news don't change it
    fail("ApiMessages.getList", practice::Fault::Cut);  // this answer would tell that the letter was sent
    // The first Retry meets the cut list and leaves the question open. The second one gets the
    // list and with it the answer.
    play("tap \"Retry\"\n rest\n tap \"Retry\"");
    see("Olives");
    EXPECT_FALSE(shows("New message"));
    // The check for the first letter has emptied the record, so this counts the orders for
    // "Olives" alone.
    EXPECT_EQ(std::ranges::count(takeCalls(), "ApiMessages.create"), 1);
}

// There are two letters with the same subject. The second hasn't arrived yet when the first is answered.
TEST_F(MailStory, ALetterIsNotTakenForTheOneBefore) {
    enter("two-towns", R"({"worlds": {"de1": {"players": {"945": {"name": "Hektor"}}}}})");
    tap("#message");
    const auto write = [&](const std::string& text) {
        play("tap #ICON_NEW_MESSAGE\n tap \"Recipient\"\n type \"Hekt\"\n tap \"Hektor\"\n tap \"Subject\"");
        play("type \"Olives\"\n tap \"Enter the text here\"\n type " + Script::quoted(text));
    };
    write("Do you have any?");
    tap("Send");
    see("Olives");
    const int before = rows();
    write("How many?");
    // The second letter is lost on its way to the server, so the only "Olives" there is the first
    // one.
    fail("ApiMessages.create", practice::Fault::Lose);
    tap("Send");
    see("Retry");
    practice::Caller hektor(servers(), settings.language);
    hektor.enterAs(945);
    // The answer brings the first letter to the top with a new time and the same subject. If the
    // game went by the subject or by the change alone, it would take this for the second letter
    // and drop that one.
    answerNewest(hektor, "Always.");
    play("tap \"Retry\"\n rest\n try tap \"Send\"\n rest");
    // One row more excludes both a dropped letter and a doubled one. The text below tells that it
    // is the right one.
    EXPECT_EQ(rows(), before + 1);
    EXPECT_EQ(textOfNewest(hektor), "How many?");
}

TEST_F(MailStory, ANewLetterAppearsInTheOpenListAndInTheOpenMail) {
    enter("empire");
    tap("#message");
    see("High walls");
    const int before = rows();
    practice::Caller hektor(servers(), settings.language);
    hektor.enterAs(playerCalled("Hektor"));
    hektor.ask("ApiMessages.create",
               {{"recipients", "Leonidas; "}, {"subject", "A truce"}, {"message", "Until winter."}, {"captcha", ""}});
    // The game looks for news once a minute, and 61 seconds are sure to include one look.
    pass(61);
    see("A truce");
    EXPECT_EQ(rows(), before + 1);
    EXPECT_FALSE(script().player.isKeptWaiting());

    tap("A truce");
    see("Until winter.");
    // The open mail's first attempt to read the answer fails. The 121 seconds leave time for a
    // second look, which must try again without being told.
    fail("ApiMessages.get", practice::Fault::Cut);
    answerNewest(hektor, "Or until spring?");
    pass(121);
    see("Or until spring?");

    back();
    fail("ApiMessages.get", practice::Fault::Delay, 5000);
    tap("A truce");
    pass(1);
    answerNewest(hektor, "Or for ever?");  // the delayed answer doesn't have this letter yet
    get<RemoteNotificationModel>().triggerManualNotificationDataUpdate();
    // Covers the 5 seconds of the delay and then a full minute, in which the mail must be read
    // again. The look just triggered came while the first answer was still on its way.
    pass(66);
    see("Or for ever?");
    takeCalls();
    pass(180);
    // Once all is shown, three minutes without a new letter must not cause further reading of the
    // mail.
    EXPECT_THAT(takeCalls(), testing::Not(testing::Contains("ApiMessages.get")));

    back();
    tap("Edit");
    answerNewest(hektor, "Well?");
    pass(61);
    // Reading the list anew would end the choice, so the new letter has to wait.
    EXPECT_TRUE(find<KorvaEditBar>()->get_isInEditMode());  // the player is still choosing letters
}

TEST_F(MailStory, ALetterThatNobodyHasReadIsNeitherDeletedNorHidden) {
    constexpr const char* UNDONE = "This has changed in the meantime.";
    enter("two-towns", R"({"worlds": {"de1": {"players": {"945": {"name": "Hektor"}}}}})");
    practice::Caller hektor(servers(), settings.language);
    hektor.enterAs(945);
    // The two seconds give the new post a later time than what the player has seen. Otherwise the
    // game could not tell them apart.
    const auto answer = [&](const char* text) {
        pass(2);
        answerNewest(hektor, text);
    };
    // Looks at the whole list: one conversation left, the right one, and still unread.
    const auto isNew = [&] { return rows() == 1 && row(0)->subject == "Fleets" && row(0)->status == "new"; };
    writeToHim(hektor, "Olives");
    pass(2);
    writeToHim(hektor, "Fleets");
    tap("#message");
    play("rest\n tap \"Edit\"\n tap #ICON_TOGGLE_ON\n tap #ICON_DELETE");
    see("Are you sure");
    // The post arrives while the question is open. The order was given for the state the player
    // saw, so it applies to "Olives" and leaves out "Fleets".
    answer("Forty biremes sail for Sparta tonight.");
    play("tap \"OK\"\n rest");
    EXPECT_TRUE(isNew()) << "only the other one is deleted";

    play("tap \"Edit\"\n tap #ICON_TOGGLE_ON");
    // The same for marking as read: the post comes after the choice and before the order, so
    // nothing is marked and the player is told why.
    answer("They are at sea.");
    tap("#ICON_MARK_AS_READ_MESSAGE");
    see(UNDONE);
    rest();
    EXPECT_TRUE(isNew());
    EXPECT_EQ(unread(), 1);

    back();
    play("tap #message\n tap \"Fleets\"\n until \"They are at sea.\"\n tap \"Delete\"");
    answer("They have landed.");
    pass(61);
    // The open question refers to what stands on the screen, so the news wait until it is
    // answered.
    EXPECT_FALSE(shows("They have landed."));
    tap("OK");
    see(UNDONE);
    see("They have landed.");

    // The deletion is carried out and its answer is lost. Hektor's next post then brings the
    // conversation back, and Retry must show it instead of deleting it unseen.
    fail("ApiMessages.delete", practice::Fault::Cut);
    play("rest\n tap \"Delete\"\n tap \"OK\"\n until \"Retry\"");
    answer("They are at the gates.");
    // With everything read, the same order goes through at last.
    play("tap \"Retry\"\n until \"They are at the gates.\"\n rest\n tap \"Delete\"\n tap \"OK\"");
    see("There are currently no messages.");
}

TEST_F(MailStory, AnotherTryOfALostOrderSparesALetterThatHasComeSince) {
    enter("two-towns", R"({"worlds": {"de1": {"players": {"945": {"name": "Hektor"}}}}})");
    practice::Caller hektor(servers(), settings.language);
    hektor.enterAs(945);
    for (const char* subject : {"Olives", "Fleets"}) {
        writeToHim(hektor, subject);
        pass(2);
    }
    tap("#message");
    // Two orders with two faults make four rounds. After Cut the order has already been carried
    // out, after Lose it hasn't, and in both cases the newly answered letter must stay unread.
    for (const auto& [call, order] : {std::pair{"markManyAsRead", "tap #ICON_MARK_AS_READ_MESSAGE"},
                                      std::pair{"delete", "tap #ICON_DELETE\n tap \"OK\""}})
        for (const auto kind : {practice::Fault::Cut, practice::Fault::Lose}) {
            SCOPED_TRACE(call);
            rest();
            fail(std::string("ApiMessages.") + call, kind);
            play(std::string("tap \"Edit\"\n tap #ICON_TOGGLE_ON\n ") + order + "\n until \"Retry\"");
            pass(2);
            answerNewest(hektor, "They sail tonight.");
            tap("Retry");
            see("Your last order may have been carried out.");
            rest();
            EXPECT_EQ(row(0)->status, "new");
            EXPECT_EQ(unread(), 1);
            // Opens the list afresh, so that the next round starts without a choice or a notice
            // from this one.
            back();
            tap("#message");
        }
}

TEST_F(MailStory, WhatComesDisturbsNothing) {
    enter("mail");
    const auto lookForNews = [&] {
        get<RemoteNotificationModel>().triggerManualNotificationDataUpdate();
        pass(1);
    };
    practice::Caller hektor(servers(), settings.language);
    // Ids belong to their practice world: Hektor is 804 in this one and 945 in "two-towns".
    hektor.enterAs(804);
    const auto write = [&](const char* subject) { writeToHim(hektor, subject); };
    tap("#message");
    loadAll();
    play("wheel 320,600 20\n rest");
    auto* const list = find<PagedList>();
    const int before = rows();
    // Looks for the first row that isn't cut off at the upper edge. Rows out of sight may not
    // exist, so rowAt can be null. A result above 5 proves that the list has really been scrolled.
    int seen = 0;
    while (!list->rowAt(seen) || list->rowAt(seen)->boundsIn(list).y < 0) ++seen;
    ASSERT_GT(seen, 5);
    const double place = list->rowAt(seen)->boundsIn(list).y;
    write("A truce");
    lookForNews();
    rest();
    EXPECT_EQ(row(0)->subject, "A truce");
    EXPECT_EQ(rows(), before + 1);
    // The new letter shifts the numbers by one, so the row that was at seen is now at seen + 1 and
    // must be at the same height.
    EXPECT_EQ(list->rowAt(seen + 1)->boundsIn(list).y, place) << "the list does not move under the reader";

    // The list is asked for now and answered 3 seconds later, when the player is already choosing.
    // The answer must wait: "A truce" remains the first row and row 7 remains selected.
    fail("ApiMessages.getList", practice::Fault::Delay, 3000);
    write("Olives");
    lookForNews();
    tap("Edit");
    row(7)->selected = true;
    pass(5);
    EXPECT_TRUE(row(7)->selected) << "the selection stays";
    EXPECT_EQ(row(0)->subject, "A truce");
    find<KorvaEditBar>()->raise(KorvaEditBar::TRIGGERED, 3);
    tap("OK");
    rest();
    EXPECT_EQ(row(0)->subject, "Olives");
    // "A truce" and "Olives" have come and the selected letter is deleted: before + 2 - 1.
    EXPECT_EQ(rows(), before + 1);

    fail("ApiMessages.getList", practice::Fault::Cut);
    write("Wine");
    lookForNews();
    pass(5);
    // Nobody asked for this reading, so its failure must not open a notice.
    EXPECT_FALSE(shows("Would you like to try again?"));
    EXPECT_EQ(rows(), before + 2) << "the lost list is read again";
    write("Bread");
    lookForNews();
    EXPECT_EQ(rows(), before + 3);

    // At 25 seconds a page, three pages take 75 seconds, so the next look for news falls into the
    // loading. It must not start the loading over and over.
    servers().add({.kind = practice::Fault::Delay, .times = 10, .milliseconds = 25'000, .call = "ApiMessages.getList"});
    write("Figs");
    lookForNews();
    pass(180);  // loading three pages takes longer than a minute
    EXPECT_EQ(rows(), before + 4);
    servers().clearFaults();
    takeCalls();
    pass(180);
    // When the list is up to date, the regular looks must not read it again.
    EXPECT_THAT(takeCalls(), testing::Not(testing::Contains("ApiMessages.getList")));
    for (const char* subject : {"Salt", "Honey", "Oil"}) write(subject);
    lookForNews();
    rest();
    // Three letters that come together cost one reading of the three loaded pages, so 3 calls and
    // not 9.
    EXPECT_THAT(takeCalls(), testing::Contains("ApiMessages.getList").Times(3)) << "once for each page";

    back();
    play("tap #message\n rest\n tap \"Edit\"\n tap #ICON_TOGGLE_ON\n tap #ICON_DELETE\n tap \"OK\"\n rest");
    EXPECT_GT(rows(), 2) << "the next letters take the place of the deleted ones";
}

TEST_F(MailStory, RetryBringsWhatWasLost) {
    enter("mail");
    tap("#message");
    play("rest\n wheel 320,600 -90\n rest");
    const int before = rows(), newest = row(0)->id;
    practice::Caller hektor(servers(), settings.language), phone(servers(), settings.language);
    hektor.enterAs(804);
    fail("ApiMessages.getList", practice::Fault::Cut);
    tap("More...");
    // The letter shifts all the others by one place while the notice about the next page is open.
    // Retry must still bring that page.
    writeToHim(hektor, "A truce");
    pass(61);
    tap("Retry");
    rest();
    EXPECT_GT(rows(), before);

    phone.enterAs(get<PlayerModel>().playerId);
    // The player's other device deletes the first letter, while the game still shows it and will
    // include it in its order.
    EXPECT_EQ(phone.ask("ApiMessages.delete", {{"message_ids", {newest}}}).at("status"), "ok");
    fail("ApiMessages.markManyAsRead", practice::Fault::Refuse);
    // the first two calls look for new letters before and after the order
    servers().add({.kind = practice::Fault::Cut, .call = "ApiMessages.getList", .every = 3});
    play("tap \"Edit\"\n tap #ICON_TOGGLE_ON\n tap #ICON_MARK_AS_READ_MESSAGE");
    tap("Retry");  // after the refusal the list is read again, and that fails
    rest();
    // The list that Retry brings comes from the server, so the letter deleted elsewhere is gone.
    EXPECT_NE(row(0)->id, newest);
}

TEST_F(MailStory, ALetterThatAnotherDeviceHasDeletedLeadsToTheList) {
    enter("mail");
    tap("#message");
    practice::Caller phone(servers(), settings.language);
    phone.enterAs(get<PlayerModel>().playerId);
    // In the first round the letter is deleted before it is opened, in the second while the player
    // is writing a reply to it. Both must end in the list and without the letter.
    for (const bool isAnswering : {false, true}) {
        const Ref<ConversationHeader> letter = answerable(0);
        if (isAnswering) play("tap " + Script::quoted(letter->senderName) + "\n tap \"Reply\"\n rest");
        EXPECT_EQ(phone.ask("ApiMessages.delete", {{"message_ids", {letter->id}}}).at("status"), "ok");
        tap(isAnswering ? "#OverlayFrame.back" : letter->senderName);
        see("This conversation no longer exists.");
        rest();
        EXPECT_NE(answerable(0)->id, letter->id);
        pass(10);
    }
}

TEST_F(MailStory, AFullBox) {
    enter("mail");
    tap("#message");
    const Ref<ConversationHeader> mine = answerable(3);
    // The letter opened first is answered after 6 seconds, when another one is already open. By
    // the end of the 8 seconds below the late answer has come and must not have replaced it.
    fail("ApiMessages.get", practice::Fault::Delay, 6000);
    tap("Look at this");
    pass(1);
    back();
    tap(mine->senderName);
    see(mine->senderName);
    pass(8);
    EXPECT_FALSE(shows("They never saw me coming"));
    tap("Reply");
    writeInto("Enter the text here", "All is well.");
    tap("Send");
    see("All is well.");
    practice::Caller partner(servers(), settings.language);
    partner.enterAs(playerCalled(mine->senderName));
    EXPECT_THAT(textOfNewest(partner), testing::HasSubstr("All is well."));

    back();
    rest();
    // An answer makes the conversation the newest, so it moves to the top.
    EXPECT_EQ(row(0)->id, mine->id);
    EXPECT_EQ(row(0)->status, ConversationHeader::STATUS_ANSWERED);
    tap("#ICON_NEW_MESSAGE");
    see("Recipient");  // an empty field, not the last partner
    type("Hekt");      // the rest works without mouse or finger
    see("Hektor");
    // The return key leads from the recipient to the subject and from there to the text.
    for (const char* text : {"A meeting", "At noon."}) {
        key("return");
        type(text);
    }
    EXPECT_TRUE(shows("Hektor") && shows("A meeting") && shows("At noon."));
    play("tap \"Cancel\"\n tap \"OK\"");
    rest();
    loadAll();
    EXPECT_EQ(rows(), 60);
    // Opening a letter and coming back must keep both the pages loaded and the place in the list,
    // so that the player can read on.
    const double end = find<PagedList>()->get_verticalScrollPosition();
    play("tap 320,600\n rest\n back\n rest");
    EXPECT_EQ(rows(), 60);
    EXPECT_EQ(find<PagedList>()->get_verticalScrollPosition(), end);
    EXPECT_GT(unread(), 0);
    tap("Edit");
    tap("#ICON_TOGGLE_ON");
    tap("#ICON_MARK_AS_READ_MESSAGE");
    rest();
    // Marking as read must not overwrite the status of a letter that has been answered, though all
    // of them were selected.
    EXPECT_EQ(row(0)->status, ConversationHeader::STATUS_ANSWERED);
    EXPECT_EQ(unread(), 0);

    // The last of the 60 letters. After three deletions it must be the last of 57, at place 56,
    // which shows that no letter was skipped or doubled between the pages.
    const int oldest = row(59)->id;
    tap("Edit");
    for (int i = 0; i < 3; ++i) row(i)->selected = true;
    tap("#ICON_DELETE");
    tap("OK");
    rest();
    loadAll();
    EXPECT_EQ(rows(), 57);
    EXPECT_EQ(row(56)->id, oldest);

    // Scrolls to the top and a little down again, then opens a letter there and deletes it from
    // within. That leaves 57 - 1 letters.
    play("wheel 320,600 60\n rest\n wheel 320,600 -3\n rest\n tap 320,600\n tap #ICON_DELETE\n tap \"OK\"\n rest");
    EXPECT_GT(find<PagedList>()->get_verticalScrollPosition(), 0) << "the list does not jump to the top";
    loadAll();
    EXPECT_EQ(rows(), 56);

    // Place 55 is the last of the 56, so this works because a player wrote that letter. With one
    // from the game itself, answerable() would run past the end.
    const Ref<ConversationHeader> forwarded = answerable(55);
    tap(forwarded->senderName);
    tap("Forward");
    writeInto("Recipient", "hektor");
    writeInto("Enter the text here", "Read this:");
    tap("Send");
    rest();
    practice::Caller hektor(servers(), settings.language);
    hektor.enterAs(804);
    // The player's own words come first, and the forwarded letter follows with the name of its
    // sender.
    EXPECT_THAT(textOfNewest(hektor),
                testing::AllOf(testing::StartsWith("Read this:"), testing::HasSubstr(forwarded->senderName + ", ")));
}

TEST_F(MailStory, WhatWasOfTodayHasItsDateAfterMidnight) {
    enter("mail");
    practice::Caller hektor(servers(), settings.language);
    hektor.enterAs(804);
    writeToHim(hektor, "Late news");
    tap("#message");
    see("Late news");
    EXPECT_TRUE(shows("Today at"));
    tap("Edit");
    row(1)->selected = true;
    takeCalls();
    // An hour takes the clock past midnight. The labels must change by themselves, without reading
    // the list again and without losing the selection.
    pass(3600);  // it was late
    EXPECT_TRUE(shows("On 14/11/2023") && !shows("Today at"));
    EXPECT_TRUE(row(1)->selected);
    EXPECT_THAT(takeCalls(), testing::Not(testing::Contains("ApiMessages.getList")));
}

TEST_F(MailStory, LinksAndInvitations) {
    enter("mail");
    inWorld([](practice::World& world) {
        for (auto& [id, mail] : world.table("conversations")) {
            if (practice::text(mail, "subject") != "Look at this") continue;
            // The 200 line breaks must not push the other rows or the buttons out of reach, for
            // the steps below still tap them.
            mail["subject"] = "Look at this" + std::string(200, '\n') + "!";
            practice::Record& post = practice::list(mail, "posts")[0].as_object();
            post["text"] = practice::text(post, "text") + " [invitation]1[/invitation]";
        }
    });
    tap("#message");
    tap("Look at this");
    see("[invitation]1");  // players can't write panels: they are only for the game's letters
    fail("ApiReports.getPublished", practice::Fault::Truncated);
    tap("Show report");
    tap("Cancel");
    tap("Retry");  // the button in the pop-up
    see("Troop report");
    back();
    see("They never saw me coming");
    fail("ApiConquest.getSharedConquestByPublicId", practice::Fault::Cut);
    tap("Show conquest");
    tap("Retry");
    see("Siege ends:");
    back();
    see("They never saw me coming");
    back();

    tap("Your application to");
    see("You have applied");
    // The application vanishes on the server while its panel is open. Withdrawing it then must
    // leave the panel usable, so that the player can go back.
    inWorld([](practice::World& world) { world.table("alliance_applications").clear(); });
    tap("#end");
    pass(3);
    see("You have applied");
    back();
    tap("invites you");
    see("invites you to join");
    tap("#accept");
    see("Look at this");
    EXPECT_TRUE(get<AllianceModel>().get_isInAlliance());
    tap("invites you");
    see("invites you to join");
    // The player has joined the alliance by now, so the invitation can still be read but no longer
    // accepted or declined.
    EXPECT_EQ(find<DealButtons>(), nullptr);
}

}  // namespace
}  // namespace korvadia
