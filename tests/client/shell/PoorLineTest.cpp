/*
 * Plays through messages, the forum and the alliance while answers get lost, and checks that an
 * order still takes effect once and that the pages agree with the result. The steps go through
 * insist(), which taps Retry as a player would, and those that change something go through
 * order(), which also cuts the answer to that very call and counts how often it was made. The
 * second test is about layers: a dialog and a waiting page can lie on each other in either order,
 * and input belongs to the upper one.
 */
#include "messages/DialogData.h"
#include "messages/LoadingUISignal.h"
#include "messages/NavigationObject.h"
#include "messages/ShowDialogSignal.h"
#include "messages/ViewStates.h"
#include "models/alliance/AllianceModel.h"
#include "models/player/PlayerModel.h"
#include "practice/features/alliance/Alliances.h"
#include "support/GameTest.h"
#include "ui/forms/FormStageText.h"

namespace korvadia {
namespace {

// A connection that loses every third answer, and the first answer to each order. The player repeats whatever fails.
class OnAPoorLine : public GameTest {
protected:
    // Plays one line at a time, because Retry may appear after any of them and the next line needs
    // the page that this one leads to. A failed line is not played again; Retry repeats the
    // request. The limit of 20 ends the loop if the line never recovers.
    void insist(const std::string& steps) {
        std::istringstream lines(steps);
        for (std::string line; std::getline(lines, line);) {
            play(line + "\n rest");
            for (int tries = 0; shows("Retry") && tries < 20; ++tries) play("tap \"Retry\"\n rest");
        }
    }
    // The first takeCalls() drops earlier calls, so the count covers these steps alone. A count of
    // 1 despite the cut answer means that the repetition did not carry out the order twice. In the
    // end no wait may be left on the screen.
    void order(const std::string& call, const std::string& steps) {
        servers().add({.kind = practice::Fault::Cut, .call = call});
        takeCalls();
        insist(steps);
        EXPECT_EQ(std::ranges::count(takeCalls(), call), 1) << call;
        EXPECT_FALSE(script().player.isKeptWaiting()) << call;
    }
    // The work's result leaves the world through a captured local variable, so inWorld() must have
    // run it before it returns.
    std::size_t count(const std::function<std::size_t(practice::World&)>& work) {
        std::size_t counted = 0;
        inWorld([&](practice::World& world) { counted = work(world); });
        return counted;
    }
};

TEST_F(OnAPoorLine, EachOrderHappensOnceAndNoPageContradictsIt) {
    enter("empire");
    rest();
    const auto letters = [&] { return count([](auto& world) { return world.table("conversations").size(); }); };
    const practice::Id alliance = get<AllianceModel>().get_allianceId();
    const auto members = [&] {
        return count([&](auto& world) { return practice::membersOf(world, alliance).size(); });
    };
    const std::size_t lettersBefore = letters(), membersBefore = members();
    // Begins only after the login and the first counts, so the test starts from a complete game. A
    // thousand cuts outlast the test.
    servers().add({.kind = practice::Fault::Cut, .times = 1000, .every = 3});

    insist("tap #message\n tap #ICON_NEW_MESSAGE\n tap \"Recipient\"\n type \"Kynis\"\n tap \"Kyniska\"");
    insist("tap \"Subject\"\n type \"A truce\"\n tap \"Enter the text here\"\n type \"Until spring?\"");
    order("ApiMessages.create", "tap \"Send\"");
    // Asks the world's own table, since a letter sent twice need not be noticed on the page.
    EXPECT_EQ(letters(), lettersBefore + 1);
    insist("tap \"A truce\"\n tap \"Reply\"\n tap \"Enter the text here\"\n type \"Or longer?\"");
    order("ApiMessages.answerMessage", "tap \"Send\"");
    see("Or longer?");
    order("ApiMessages.delete", "tap \"Delete\"\n tap \"OK\"");
    EXPECT_FALSE(shows("A truce"));

    insist("open AllianceForumOverviewScreen\n tap \"The agora\"\n tap \"New thread\"");
    insist("tap \"Title\"\n type \"Olives\"\n tap \"Enter the text here\"\n type \"Who has some?\"");
    order("ApiMobileForumThread.create", "tap \"Save\"");
    insist("tap \"Olives\"\n tap #ICON_REPLY_FORUM\n tap \"Enter the text here\"\n type \"Nobody?\"");
    order("ApiMobileForumPost.save", "tap \"Save\"");
    see("Nobody?");
    // Control+a selects the old text, so the typing replaces it instead of adding to it.
    insist("tap #Post.edit\n tap \"Nobody?\"\n key control+a\n type \"Nobody yet?\"");
    order("ApiMobileForumPost.save", "tap \"Save\"");
    see("Nobody yet?");
    order("ApiMobileForumPost.delete", "tap #Post.delete\n tap \"OK\"");
    EXPECT_FALSE(shows("Nobody yet?"));
    order("ApiMobileForumPost.delete", "tap #Post.delete\n tap \"OK\"");  // deletes the last post, and so the thread
    // The page must show neither the thread nor a complaint that it is gone, which a repeated
    // deletion could bring up.
    EXPECT_FALSE(shows("Olives") || shows("This thread no longer exists."));

    insist("open OverviewMemberScreen\n tap #member.4\n tap #editBar.2\n tap #editBar.0");
    order("ApiAlliance.kickPlayer", "tap \"OK\"");
    seeNo("Authorizations");
    EXPECT_EQ(members(), membersBefore - 1);

    // Sets the state for all alliances directly in the world, so that the player can apply after
    // leaving, whichever alliance is tapped.
    inWorld([](practice::World& world) {
        for (auto& [id, row] : world.table("alliances")) row["recruitment_state"] = "application";
    });
    insist(
        "open UIMapView\n open AllianceSettingsScreen\n wheel 320,600 -60\n tap \"Leave alliance\"\n tap \"OK\"\n tap "
        "#apply");
    insist("tap #message\n type \"Take me!\"");
    const auto applications = [&] {
        return count([](auto& world) { return world.table("alliance_applications").size(); });
    };
    const std::size_t applicationsBefore = applications();
    order("ApiAllianceFinder.sendApplication", "tap #editBar.0");
    EXPECT_EQ(applications(), applicationsBefore + 1);
    EXPECT_FALSE(shows("Take me!"));
}

TEST_F(OnAPoorLine, ADialogThatOpensWhileAPageWaitsIsAnsweredBeforeThat) {
    enter("empire");
    rest();
    // Holds the list back for 20 seconds, so the page is still waiting while both dialogs come and
    // go.
    servers().add({.kind = practice::Fault::Delay, .milliseconds = 20'000, .call = "ApiMessages.getList"});
    game().inTurn([&] { get<NavigationSignal>().to(ViewStates::MESSAGES); });
    pass(2);
    bool isAnswered = false;
    const Callable<> answer(this, [&] { isAnswered = true; });
    game().inTurn([&] { get<ShowDialogSignal>().dispatch(make<DialogData>("A herald", "He is waiting.", answer)); });
    pass(1);
    tap("OK");
    EXPECT_TRUE(isAnswered);
    // The answer to the dialog must not end the wait of the page below it.
    EXPECT_TRUE(get<LoadingUISignal>().get_isShown());
    game().inTurn([&] { get<ShowDialogSignal>().dispatch(make<DialogData>("A herald", "He is back.")); });
    see("He is back.");
    back();
    EXPECT_FALSE(shows("He is back."));
    EXPECT_TRUE(get<LoadingUISignal>().get_isShown()) << "the key goes to what lies on top";
    // The page gets its contents in the end, so the dialogs did not disturb the request.
    see("High walls");

    rest();
    game().inTurn([&] { get<ShowDialogSignal>().dispatch(make<DialogData>("A herald", "He has gone.")); });
    see("He has gone.");
    // The reverse order: here the wait starts when the dialog is already open. show() returns the
    // function that ends the wait, and the test has to call it, as no answer from a server will.
    const Callable<> end = get<LoadingUISignal>().show(0);
    play("back");
    end();
    EXPECT_TRUE(shows("He has gone."))
        << "the wait began after the dialog and lies above it, so the key does not close the dialog";
}

}  // namespace
}  // namespace korvadia
