/*
 * Plays the login screens as a player would, by tapping, typing and pressing keys in a running
 * game, and checks what is seen, marked or focused and which calls reach the server. A test
 * usually begins with see, sets up trouble with play("fault ...") before the step that is to meet
 * it, and then goes on through the screens. The helpers of LoginScreens read the fields and texts
 * from top to bottom, so expected lists follow the page. takeCalls before a step drops the earlier
 * calls, so that the next one returns what that step has caused.
 */
#include "assets/AssetLoadedImage.h"
#include "controls/TextInput.h"
#include "device/Window.h"
#include "foundation/device/EncryptedLocalStoreService.h"
#include "foundation/device/FileHelper.h"
#include "messages/LogErrorSignals.h"
#include "messages/LogoutSignals.h"
#include "messages/ShowDialogSignal.h"
#include "messages/ToastNotificationSignal.h"
#include "models/account/CredentialManagers.h"
#include "models/account/GuestAccount.h"
#include "models/account/LoginFlow.h"
#include "models/account/LoginManager.h"
#include "screens/login/RegisterFrame.h"
#include "screens/login/WorldListUi.h"
#include "screens/login/WorldSettingsDialog.h"
#include "support/GameTest.h"
#include "ui/forms/FormStageText.h"

namespace korvadia {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

constexpr const char* LOGIN = "ApiMasterAuthentication.login";

class LoginScreens : public GameTest {
protected:
    // Tests that need another height, language or platform overwrite these settings before their
    // first step.
    LoginScreens() {
        settings.world = "accounts";
        settings.height = 1400;  // high enough for all worlds
    }

    // Sorted by height on the page, because typed() and marked() promise their callers an order
    // from the top. The pointers own nothing, so read them at once and look again after each step
    // that may change the page.
    std::vector<FormStageText*> fields() {
        std::vector<FormStageText*> all;
        const Sight sight = script().player.look();
        for (auto& thing : sight.get_things())
            if (auto* field = thing.as<FormStageText>()) all.push_back(field);
        std::ranges::sort(all, {}, [](auto* field) { return field->get_y(); });
        return all;
    }
    // On the login form, {"Leonidas", ""} therefore means that the name was kept and the password
    // emptied.
    std::vector<std::string> typed() {
        std::vector<std::string> all;
        for (auto* field : fields()) all.push_back(field->get_text());
        return all;
    }
    // A field counts as marked while its error skin hangs in the display tree; having a skin isn't
    // enough.
    std::vector<std::string> marked() {
        std::vector<std::string> names;
        for (auto* field : fields())
            if (field->get_errorSkin()->get_parent()) names.push_back(field->get_name());
        return names;
    }
    // Empty when no field has the focus, which is how the tests see that a dialog or a wait has
    // taken it away.
    std::string focused() { return TextInput::get_focused() ? TextInput::get_focused()->get_name() : ""; }
    // Those of the wanted texts that are visible, from the top.
    std::vector<std::string> inOrder(const std::vector<std::string>& wanted) {
        auto shown = script().visibleTexts();
        // Stable, so texts at the same height keep the order in which they were found.
        std::ranges::stable_sort(shown, {}, [](auto& text) { return text.place.y; });
        std::vector<std::string> found;
        for (auto& text : shown)
            if (std::ranges::count(wanted, text.text)) found.push_back(text.text);
        return found;
    }
    // Fails if a wanted text is missing, out of order or shown twice. With {"A", "B"} wanted and B
    // above A, inOrder gives {"B", "A"}. Other texts in between don't matter.
    void seeInOrder(const std::vector<std::string>& wanted) { EXPECT_EQ(inOrder(wanted), wanted); }

    // Selects the old content first, so that the new text replaces it instead of being added to
    // it.
    void fill(const std::string& field, const std::string& text) { tap("#" + field), key("control+a"), type(text); }
    // Waits on both sides of the tap, so that the next step finds the form and not the page before
    // it.
    void openForm() { see("Log in"), tap("Log in"), see("Forgot password?"); }
    // Needs the open form and doesn't wait for an answer, so each caller can look for its own
    // outcome, be it a world list, an error or a request still under way.
    void logIn(const std::string& name = "Leonidas", const std::string& password = "molon labe") {
        fill("playerName", name), fill("password", password), tap("#submit");
    }
    void registerAs(const std::string& name, const std::string& email) {
        fill("playerName", name), fill("email", email), fill("password", "long walls"), tap("Register");
    }
    // Gives "none" when the wait for a world fails, so a comparison with a world's id fails
    // readably instead of reading credentials that may not be there.
    std::string awaitWorld() {
        if (!script().player.await([&] { return script().player.isInWorld(); })) return "none";
        rest();
        return get<LoginManager>().get_currentCredentials()->worldId;
    }
    // Lets old messages go, so that a later see() can't be satisfied by one of them. Some tests
    // also use these eight seconds to let a delayed answer arrive.
    void outwaitToasts() { pass(8); }
};

TEST_F(LoginScreens, TheMarketBringsItsLanguageAndItsFlag) {
    // The first picture whose texture name begins with "flag_", or an empty string if none is in
    // sight.
    const auto flag = [&] {
        const Sight sight = script().player.look();
        for (auto& thing : sight.get_things())
            if (auto* image = thing.as<AssetLoadedImage>(); image && image->get_textureName().starts_with("flag_"))
                return std::string(image->get_textureName());
        return std::string();
    };
    see("New player");
    const std::string english = flag();
    tap("#markets"), see("Korvadia.en"), tap("Korvadia.de");
    see("Neuer Spieler"), see("Oder registrieren");
    EXPECT_EQ(flag(), "flag_de");
    // Forgets the request made when the list was first opened. The second opening must show the
    // markets without asking for them again.
    takeCalls();

    tap("#markets"), see("Land wählen"), tap("Korvadia.en"), see("Or register");
    EXPECT_EQ(flag(), english);
    EXPECT_THAT(takeCalls(), Not(Contains("ApiEnvironment.getMarketList")));
}

TEST_F(LoginScreens, TheCurrentMarketIsInViewAndTheOnlyOneWithoutAConnection) {
    settings.language = "us";
    // Too low for the whole list, so what is visible tells where it has been scrolled to.
    settings.height = 960;
    see("New player");
    // The cut hits one request. The first opening has to do without the server's list and lacks
    // Korvadia.tr; the second one gets it, and Korvadia.ar is then out of view.
    play("fault cut ApiEnvironment.getMarketList");
    tap("#markets"), see("Korvadia.us"), see("Korvadia.en"), checkPicture();
    EXPECT_FALSE(shows("Korvadia.tr"));
    back();
    tap("#markets"), see("Korvadia.tr"), see("Korvadia.us");
    EXPECT_FALSE(shows("Korvadia.ar"));
}

TEST_F(LoginScreens, APlayerRegistersAndIsLetInAtTheNextStart) {
    see("Or register"), tap("#register"), takeCalls();
    // An empty form is refused on the device: all three fields are marked and no call goes out.
    tap("Register");
    EXPECT_THAT(marked(), ElementsAre("playerName", "email", "password"));
    EXPECT_THAT(takeCalls(), IsEmpty());

    registerAs("Leonidas", "athens");
    see("This name is taken.");
    // Each error stands right below its own field. The ten dots are the password "long walls",
    // which stays unmarked.
    seeInOrder({"Leonidas", "This name is taken.", "athens", "This is no email address.", "••••••••••"});
    EXPECT_THAT(marked(), ElementsAre("playerName", "email"));

    // The blanks at the end must not become part of the name; the credentials are compared with
    // "Pericles" below.
    registerAs("Pericles ", "pericles@athens.example ");
    EXPECT_EQ(awaitWorld(), "en1");
    EXPECT_EQ(get<LoginManager>().get_currentCredentials()->playerName, "Pericles");
    game().restart();
    // Here the wait is meant to fail: for three seconds the start page must not offer a login, as
    // the stored one is already being used.
    EXPECT_FALSE(script().player.await([&] { return shows("Log in"); }, 3));
    EXPECT_EQ(awaitWorld(), "en1");
}

TEST_F(LoginScreens, AStoredLoginThatIsCutOffCanBeTriedAgainWithoutAPassword) {
    enter();
    const auto world = awaitWorld();
    // Starts the game with its stored login cut off, which leaves the player on the start page
    // with an error. The fault has to be set before the restart, since the login is sent during
    // the start.
    const auto startAnew = [&] {
        play("fault cut ApiMasterAuthentication.login");
        game().restart();
        see("Error logging in."), outwaitToasts();
    };
    startAnew(), tap("Log in");
    EXPECT_EQ(awaitWorld(), world);

    startAnew();
    // Now the second attempt fails too. The form opens with the stored name and no password, yet
    // the way back and another tap still use the stored login.
    play("fault cut ApiMasterAuthentication.login");
    tap("Log in"), see("Forgot password?");
    EXPECT_THAT(typed(), ElementsAre("Leonidas", ""));
    back(), see("Or register"), tap("Log in");
    EXPECT_EQ(awaitWorld(), world);

    // The login that follows the logout is cut, so the form comes first; after going back, the
    // stored login leads to the world list.
    play("fault cut ApiMasterAuthentication.login\n logout");
    see("Forgot password?"), back(), see("Or register"), tap("Log in"), see("Select world");

    tap("Sparta"), awaitWorld(), startAnew();
    // In another market the button leads to the form and not into the old world. It is tapped by
    // its name, as its label has changed with the language.
    tap("#markets"), see("Korvadia.de"), tap("Korvadia.de"), tap("#login"), see("Passwort vergessen?");
}

TEST_F(LoginScreens, AfterARegistrationWhoseAnswerIsLostHeLogsIn) {
    see("Or register"), tap("#register");
    // The request does its work and just the answer is lost: the same name and password are good
    // for a login afterwards.
    play("fault cut ApiMasterPlayerRegistration.registerAndLoginToBestWorld");
    registerAs("Pericles", "pericles@athens.example");
    see("Error logging in."), see("Forgot password?");
    EXPECT_THAT(typed(), ElementsAre("Pericles", ""));
    outwaitToasts();
    fill("password", "long walls"), tap("#submit"), see("Select world");
}

TEST_F(LoginScreens, ARegistrationThatCannotStartLeavesItsForm) {
    see("Or register"), tap("#register");
    // The check of the form is answered after 2 seconds, while the login started below takes 9. At
    // second 4 the check is done, but the registration can't begin beside the running login, and
    // the player must still be on its form.
    play("fault delay 2000 ApiMasterPlayerRegistration.validateIntent\n fault delay 9000 " + std::string(LOGIN));
    registerAs("Pericles", "pericles@athens.example");
    get<LoginManager>().login("Leonidas", "molon labe");
    pass(4);
    EXPECT_EQ(get<LoginFlow>().get_step(), LoginFlow::Step::registerForm);
}

TEST_F(LoginScreens, TheKeyboardLeadsToTheWorldsAndBackToTheEnd) {
    struct Witness : Listener {
        std::string log;
        bool hasQuit = false;
    } witness;
    // Collects every activity line, so that the end of the test can search them all for passwords.
    get<AppActivityLogSignal>().add(&witness, [&](const std::string& line) { witness.log += line; });
    game().device.window.closing.add(&witness, [&] { witness.hasQuit = true; });
    openForm();
    key("tab"), type("Leonidas"), key("tab"), type("wrong guess"), key("return");
    see("password is wrong");
    EXPECT_THAT(typed(), ElementsAre("Leonidas", ""));
    // Forward and back again, so the focus ends where it was, in the emptied password field.
    key("tab"), key("shift+tab");
    // The raw string hands the script a backslash and an n, which stand for a line break at the
    // end of the pasted text. The login must work in spite of it.
    play(R"(paste "molon labe\n")");
    key("return"), see("Select world"), outwaitToasts();
    seeInOrder({"Your worlds", "Sparta", "Olympia", "New worlds", "Argos", "Delphi", "Atlantis", "Delos", "Samos"});
    see("Alexandria"), see("Olympus · Recommended"), see("Last visit: "), see("World Wonders · Closed");

    tap("#info-Sparta"), see("World speed: 1.5"), see("Conquest: Revolt"), see("Resource production: +20%");
    back();
    EXPECT_FALSE(find<WorldSettingsDialog>());
    tap("Delphi");
    EXPECT_EQ(awaitWorld(), "en4");
    play("logout"), see("Select world");
    // The visit has moved Delphi from the new worlds to the top of the player's own.
    seeInOrder({"Your worlds", "Delphi", "Sparta", "Olympia", "New worlds"});

    key("back"), tap("Argos"), pass(1);  // meant for the page before
    EXPECT_TRUE(shows("Select world"));
    // Each step back leads one page up: from the list to the form, to the start page and to the
    // question about quitting. One more step closes that question without ending the game.
    back(), see("Forgot password?");
    back(), see("Or register");
    EXPECT_FALSE(shows("New player")) << "this device has been in a world";
    back(), see("Quit app");
    back(), seeNo("Quit app");
    // The name has to be there as proof that lines were recorded at all; without it, an empty log
    // would pass for one that keeps the passwords out.
    EXPECT_THAT(witness.log, AllOf(HasSubstr("Leonidas"), Not(HasSubstr("molon")), Not(HasSubstr("wrong guess"))));
    for (auto& report : servers().reports()) EXPECT_THAT(report, Not(HasSubstr("molon")));
    EXPECT_FALSE(witness.hasQuit);
    back(), tap("OK");
    EXPECT_TRUE(witness.hasQuit);
}

TEST_F(LoginScreens, ReturnSendsOnceAndNothingUnderTheIndicatorOrADialog) {
    openForm(), takeCalls();
    // Return with an empty password marks that field instead of sending the form.
    key("tab"), type("Leonidas"), key("return");
    EXPECT_THAT(marked(), ElementsAre("password"));
    // From the password, the last field, tab goes round to the name.
    key("tab"), type("molon labe"), key("tab");
    EXPECT_EQ(focused(), "playerName");
    key("back");
    EXPECT_THAT(typed(), ElementsAre("Leonidas", "molon labe"));

    // The dialog lies over a form that is filled in completely, so a return that got through would
    // send it. The empty list of calls below covers everything since the form was opened.
    get<ShowDialogSignal>().dispatch(make<DialogData>("Delphi", "What shall be?"));
    key("tab"), key("return");
    EXPECT_EQ(focused(), "");
    back();
    EXPECT_THAT(takeCalls(), IsEmpty());

    // Keeps the first login open for three seconds, so the second return and the tab fall into the
    // wait. One login may be sent, followed by the request for the worlds.
    play("fault delay 3000");
    key("return"), key("return"), key("tab");
    EXPECT_EQ(focused(), "");
    see("Select world");
    EXPECT_THAT(takeCalls(), ElementsAre(LOGIN, "ApiPlayer.getPlayedWorlds"));
}

TEST_F(LoginScreens, OnAPhoneOnlyTheButtonSends) {
    settings.poseAs("android");
    openForm(), takeCalls();
    // The form is complete, so nothing but the platform keeps the return key from sending it.
    fill("playerName", "Leonidas"), fill("password", "molon labe"), key("return"), pass(1);
    EXPECT_THAT(takeCalls(), IsEmpty());
}

TEST_F(LoginScreens, ANewPasswordIsToldForTheRightAddressOnly) {
    openForm(), tap("Forgot password?"), takeCalls();
    // The first tab enters the name and the second leaves it empty, which marks it. The address
    // has just got the focus and isn't marked yet.
    key("tab"), key("tab");
    EXPECT_THAT(marked(), ElementsAre("playerName"));
    // An address without a dot after the @ is refused on the device, before any call.
    fill("playerName", "Leonidas"), fill("email", "leonidas@sparta"), tap("Request");
    EXPECT_THAT(marked(), ElementsAre("email"));
    EXPECT_THAT(takeCalls(), IsEmpty());

    fill("email", "xerxes@persia.example"), tap("Request"), see("do not belong together"), outwaitToasts();
    play("fault cut");
    // The blanks at the end stay in the fields through both failures, as the check below shows,
    // but must not spoil the request that is finally answered.
    fill("playerName", "Leonidas "), fill("email", "leonidas@sparta.example "), tap("Request");
    see("check your internet connection"), outwaitToasts();
    play("fault maintenance"), tap("Request"), see("Game is being updated"), pass(25);
    EXPECT_THAT(typed(), ElementsAre("Leonidas ", "leonidas@sparta.example "));
    Listener ear;
    std::string told;
    // The new password is told in a message on the screen, so the test listens for its text to log
    // in with it.
    get<ToastNotificationSignal>().add(&ear, [&](const std::string& text) { told = text; });
    tap("Request"), see("Your new password is"), see("Forgot password?"), outwaitToasts();
    // The words before the password are 21 characters long, so it is read from position 21, eight
    // characters on. A shorter message would make substr throw.
    logIn("Leonidas", told.substr(std::string("Your new password is ").size(), 8)), see("Select world");
}

TEST_F(LoginScreens, ADeletedAccountIsRestored) {
    // The name looks like markup and must be shown as it was typed, here and in the form later.
    openForm(), logIn("<b>Ephialtes", "goat path");
    see("The account <b>Ephialtes has been marked");
    // After a refusal the button must still be there for a second try.
    play("fault refuse"), tap("Restore account"), outwaitToasts();
    tap("Restore account"), see("restoration has been requested"), see("It may take a few moments");
    EXPECT_FALSE(shows("Restore account"));
    shot("login-restored");
    back();
    EXPECT_THAT(typed(), ElementsAre("<b>Ephialtes", ""));
    // The restored account has no worlds of its own yet, so the list begins with the new ones.
    logIn("<b>Ephialtes", "goat path"), see("New worlds");
    EXPECT_FALSE(shows("Your worlds"));
}

TEST_F(LoginScreens, WhatKeepsAnAccountFromItsRestorationIsTold) {
    openForm(), logIn("<b>Ephialtes", "goat path"), see("Restore account");
    play("fault outdated"), tap("Restore account"), see("Update available"), tap("OK");
    play("fault maintenance"), tap("Restore account"), see("Game is being updated"), pass(25);
    // The first lost session is followed by a new login from the form. After the second one the
    // player stays on the page, and another tap has to be enough.
    play("fault lost-session"), tap("Restore account"), pass(2);
    back(), see("Forgot password?");
    logIn("<b>Ephialtes", "goat path"), see("Restore account");
    play("fault lost-session"), tap("Restore account"), pass(2);
    tap("Restore account"), see("restoration has been requested");
}

TEST_F(LoginScreens, AWorldListThatIsCutOffCanBeAskedForAgain) {
    enter();
    // One command a line: the fault comes before the logout, because the logout itself leads to
    // the request that is to be cut.
    play("fault cut ApiPlayer.getPlayedWorlds\n logout");
    see("Retry"), tap("Retry"), see("Select world");
    tap("#close"), openForm();
    play("fault cut ApiPlayer.getPlayedWorlds");
    // Stepping back must not close the question, or the player would be left without a list; Retry
    // is still there to be tapped.
    logIn(), see("Retry"), back(), tap("Retry"), see("Select world");
}

TEST_F(LoginScreens, AWorldListThatIsCutOffLeadsToTheFormAndKeepsTheStoredLogin) {
    enter();
    play("fault cut ApiPlayer.getPlayedWorlds\n logout");
    see("Retry"), tap("Cancel"), see("Forgot password?"), outwaitToasts();
    tap("#markets"), see("Korvadia.de"), tap("#close");
    // Giving up the list is no logout: the stored login has to survive the Cancel.
    EXPECT_TRUE(get<AutoLoginCredentialManager>().get_hasValidStoredCredentials());

    play("fault maintenance");
    // A different name than the stored one, so that the form shows which of the two it keeps after
    // the failure.
    logIn("Gorgo", "with it or on it"), see("Game is being updated"), pass(25);
    EXPECT_THAT(typed(), ElementsAre("Gorgo", "")) << "the stored player isn't logged in";
    logIn(), see("Select world");
}

TEST_F(LoginScreens, AfterAnAppealOnABadLineTheWorldsCanBeAskedForAgain) {
    openForm(), logIn(), see("Select world"), outwaitToasts();
    // Bans the player on the server after the list has come, so it is the tap on a world that
    // meets the refusal.
    inWorld([](practice::World& world) {
        (*world.find("players", 1001))["refusal"] =
            practice::Record{{"status", "banned"}, {"support_url", "https://help.example"}};
    });
    // The list on the screen is already loaded. The cut waits for the next request, the one made
    // after the appeal has been cancelled.
    play("fault cut ApiPlayer.getPlayedWorlds");
    tap("Olympia"), see("Your account is banned"), tap("Appeal");
    see("Forwarding"), pass(2), tap("Cancel");
    see("Retry"), tap("Retry"), see("Select world");
}

TEST_F(LoginScreens, TheGameCanEndOnTheWayIntoAWorld) {
    openForm(), logIn(), see("Select world");
    play("fault delay 3000");
    // One second into a delay of three, so the game ends while the entry is still under way.
    tap("Olympia"), pass(1);
    game().restart();
    see("Or register");
}

TEST_F(LoginScreens, ALogoutWhileItStandsBeginsAnew) {
    openForm(), logIn(), see("Select world");
    get<ReLoginSignal>().dispatch();
    see("Or register");
}

TEST_F(LoginScreens, ThePaperStaysOnTheStageWithAnyNumberOfErrors) {
    settings.height = 960;
    see("Or register"), tap("#register"), see("Email");
    RegisterIntentData intent;
    // Twelve errors for each of two fields on a low stage, far more than there is room for.
    intent.userNameErrors = intent.passwordErrors = std::vector<std::string>(12, "The oracle says no.");
    // Present but empty: a list without errors must not mark the field.
    intent.emailErrors.emplace();
    find<RegisterFrame>()->showErrors(intent);
    shot("login-errors");
    EXPECT_THAT(marked(), Not(Contains("email")));
    // However far the form grows, its top edge must stay below the top of the stage.
    EXPECT_GT(find<RegisterFrame>()->boundsIn(nullptr).y, 0);
}

TEST_F(LoginScreens, TheEdgeOfATallPhoneCutsNobody) {
    settings.height = 1500;
    see("Or register");
    // Kept in a variable, because the iterator found below points into its list.
    const Sight sight = script().player.look();
    const auto isSphinx = [](const auto& thing) {
        const auto* const picture = thing.template as<AssetLoadedImage>();
        return picture && picture->get_textureName() == "loadingscreen_sphinx";
    };
    const auto sphinx = std::ranges::find_if(sight.get_things(), isSphinx);
    // Stops the test here if the picture is missing, as the next line reads through the iterator.
    ASSERT_NE(sphinx, sight.get_things().end());
    EXPECT_LE(sphinx->view->boundsIn(nullptr).right(), stage().get_windowArea().right());
}

TEST_F(LoginScreens, TheBackKeyGivesUpARequest) {
    // The answer is held back for 3 seconds and the back key comes first. Half a second later the
    // player must be free to go on. The 8 seconds of outwaitToasts then let the late answer
    // arrive, and it must not move the player from the step reached meanwhile.
    const auto giveUp = [&](const std::function<void()>& ask, const std::function<void()>& goOn) {
        play("fault delay 3000");
        ask(), key("back"), pass(0.5);
        EXPECT_FALSE(script().player.isKeptWaiting());
        goOn();
        const auto step = get<LoginFlow>().get_step();
        outwaitToasts();
        EXPECT_EQ(get<LoginFlow>().get_step(), step);
    };
    openForm();
    // Each call ends on the page where the next one starts, so their order matters.
    giveUp([&] { logIn("Leonidas", "wrong guess"); }, [&] { see("Or register"); });
    giveUp([&] { tap("#markets"); }, [&] { tap("#register"); });
    giveUp([&] { registerAs("Pericles", "pericles@athens.example"); }, [&] { tap("#register"); });
    back(), openForm(), tap("Forgot password?");
    giveUp([&] { fill("playerName", "Leonidas"), fill("email", "leonidas@sparta.example"), tap("Request"); },
           [&] { tap("Forgot password?"); });
}

TEST_F(LoginScreens, TheLateWorldsOfOnePlayerAreNotShownToTheNext) {
    openForm();
    play("fault delay 8000 ApiPlayer.getPlayedWorlds");
    logIn(), pass(1), key("back"), openForm();
    int lists = 0;
    get<WorldListModel>().updateWorldsSignal.add(this, [&] { ++lists; });
    // The first answer is due 8 seconds after its request and the second after 12. The pass of 8
    // therefore covers the arrival of the first, which must not be announced as a list; 5 more
    // seconds bring the second.
    play("fault delay 12000 ApiPlayer.getPlayedWorlds");
    logIn(), pass(8);
    EXPECT_EQ(lists, 0);
    pass(5), see("Select world");
}

TEST_F(LoginScreens, TheLateAnswerToARestoreIsNotTakenForTheNextOne) {
    openForm(), logIn("<b>Ephialtes", "goat path"), see("Restore account");
    int answers = 0;
    get<AccountRestoredSignal>().add(this, [&] { ++answers; });
    play("fault delay 3000");
    // The answer comes after 3 of these 5 seconds, when the player has already left the page.
    tap("Restore account"), key("back"), pass(5);
    EXPECT_EQ(answers, 0);
}

TEST_F(LoginScreens, AHeldReturnSendsNothingMore) {
    openForm(), fill("playerName", "Leonidas"), fill("password", "molon labe"), takeCalls();
    // Goes straight to the window as a key that is already held, with a filled form behind it that
    // a fresh press would send.
    KeyEvent repeat{.code = Key::Return, .isDown = true, .isRepeated = true};
    game().device.window.keyDown.dispatch(repeat);
    pass(1);
    EXPECT_THAT(takeCalls(), IsEmpty());
}

TEST_F(LoginScreens, AGuestWhomTheServerRefusesMakesRoomForANewOne) {
    see("New player"), tap("New player"), awaitWorld();
    // A start without an answer must not cost the guest the account: Play is still offered and
    // leads back into the world.
    play("fault cut ApiMasterAuthentication.login");
    game().restart();
    // the player goes back from the login with another account
    see("Play"), outwaitToasts(), tap("Log in"), see("Forgot password?"), back();
    tap("Play"), awaitWorld();
    play("logout"), see("Log in");
    auto& guests = get<DirectPlayCredentialManager>();
    const auto guest = guests.get_storedCredentials();
    // Stored again below with a hash the server doesn't accept. Unlike a lost connection, this
    // refusal makes the start page offer a new player.
    guest->passwordHash = "forgotten";
    guests.storeCredentials(*guest);
    tap("Play"), see("New player"), outwaitToasts();
    tap("New player");
    EXPECT_EQ(awaitWorld(), "en1");
}

TEST_F(LoginScreens, AGuestWithAPasswordIsLedToIt) {
    see("New player"), tap("New player"), awaitWorld();
    const std::string name = get<LoginManager>().get_currentCredentials()->playerName;
    // The server sets the password at once but answers after 5 seconds, and the game restarts
    // after 1. The device is left with old credentials for a guest who now has a password.
    play("fault delay 5000 ApiPlayerGuest.setEmailAndPassword");
    get<SetGuestEmailPasswordSignal>().dispatch({"xenia@korinth.example", "long walls"});
    pass(1);
    game().restart();  // before the answer has come
    see("password is wrong"), see("Log in"), outwaitToasts();
    // Offering a new player here would hide an account that can still be reached with its
    // password. The form opens with the guest's name instead.
    EXPECT_FALSE(shows("New player"));
    tap("Log in"), see("Forgot password?");
    EXPECT_THAT(typed(), ElementsAre(name, ""));
    fill("password", "long walls"), tap("#submit"), see("Your worlds");
    tap("#close"), see("Play");

    auto& guests = get<DirectPlayCredentialManager>();
    const auto guest = guests.get_storedCredentials();
    // The same must hold when the stored hash goes stale later, after a successful login.
    guest->passwordHash = "replaced on another device";
    guests.storeCredentials(*guest);
    tap("Play"), see("password is wrong"), outwaitToasts();
    EXPECT_FALSE(shows("New player"));
    tap("Log in"), see("Forgot password?");
    EXPECT_THAT(typed(), ElementsAre(name, ""));
}

TEST_F(LoginScreens, TheLoginsOfAnEarlierVersionCount) {
    see("New player");
    // Both the removal and the file must come before the restart, as the next start is what has to
    // find them. It then greets the player as one who has logged in before.
    EncryptedLocalStoreService::removeItem("login_migration");
    const auto earlier = JsonValue::object().set("LOGIN", true);
    FileHelper::writeObjectToAMFFile(earlier.view(), "data/app_storage/appData.amf");
    game().restart();
    see("Or register");
    EXPECT_FALSE(shows("New player"));
}

TEST_F(LoginScreens, AWorldsMissingSettingsAreLeftOut) {
    see("New player");
    // "z" stands before "a" to show that the settings keep the order of the data. Values may be
    // numbers or texts, and a boost that is null is left out.
    const auto data = JsonValue::parse(R"({"name": "Atlantis", "type": "sunken",
        "game_config": {"z": {"name": "Depth", "value": 900}, "a": {"name": "Air", "value": "none"}},
        "world_boosts": {"a": null, "b": [{"title": "Fish", "adjustment": "+5%"}]}})");
    get<ShowDialogSignal>().dispatch(make<WorldSettingsDialogData>(World::parse(data.view())));
    see("- Depth: 900\n- Air: none"), see("World boosts:"), see("- Fish: +5%"), checkPicture();
    back();
    // Without any data the heading of the settings remains, but the one for the boosts must go.
    get<ShowDialogSignal>().dispatch(make<WorldSettingsDialogData>(World::parse(JsonValue::object().view())));
    see("World settings:"), seeNo("World boosts:");
    back();
    enter();
    show<WorldListUi>()->set_playedWorlds({});
    see("No worlds available.");
}

}  // namespace
}  // namespace korvadia
