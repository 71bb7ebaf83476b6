/*
 * Plays the settings, account and support pages with taps, typed text and server faults. A test
 * opens a page, queues faults by the name of a call, makes a change and then checks the ticks, the
 * model or the calls. Faults for the same call are used up in the order they were queued, so the
 * first change can be answered after the second. After "lose" the server still has the old value,
 * after "cut" it already has the new one. Waiting times are chosen to look between two answers, so
 * the numbers in pass() depend on the delays before them.
 */
#include <set>

#include "client/islandmap/MapTest.h"
#include "device/DeviceProfile.h"
#include "device/PaymentExtension.h"
#include "device/Window.h"
#include "device/scripted/ScriptedWebView.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "messages/OpenSupportSignal.h"
#include "messages/SoundSignal.h"
#include "messages/ViewStates.h"
#include "models/player/PlayerSettingsModel.h"
#include "ui/buttons/KorvaButton.h"
#include "ui/choices/NumberField.h"
#include "ui/forms/FormCheck.h"
#include "ui/forms/FormStageText.h"
#include "ui/sliders/ExtendedSlider.h"

namespace korvadia {

namespace {

class SettingsStory : public MapTest {
protected:
    // Starts from the menu of the settings each time, so it works from whichever page a test is
    // on.
    void openPage(const std::string& entry) {
        open("PlayerSettingsHolder");
        rest();
        choose(entry);
    }
    // Chooses an entry of a menu, and scrolls to it if necessary.
    void choose(const std::string& entry) {
        if (!shows(entry)) play("wheel 320,600 -20\n rest");
        tap(entry);
        rest();
    }
    // The pointers lead into the page as it is now. Tests call this again after a change of page
    // instead of keeping the result.
    template <class View>
    std::vector<View*> all() {  // from the top of the page
        std::vector<View*> found;
        const Sight look = script().player.look();
        for (const auto& thing : look.get_things())
            if (auto* view = thing.as<View>()) found.push_back(view);
        return found;
    }
    // An id that isn't on the page fails the test, so that a wrong id can't pass for a setting
    // that is switched off.
    bool isTicked(std::string_view id) {
        for (const auto* check : all<FormCheck>())
            if (check->id == id) return check->get_isSelected();
        ADD_FAILURE() << "no " << id;
        return false;
    }
    // Taking the calls also empties the record. The result therefore counts from the last
    // takeCalls() or timesCalled(), and a second question right after the first finds nothing,
    // whatever name it asks for.
    int timesCalled(const std::string& name) {
        const auto calls = takeCalls();
        return int(std::ranges::count(calls, name));
    }
    bool isKeptWaiting() { return script().player.isKeptWaiting(); }
};

// The player's choices

TEST_F(SettingsStory, VolumesAreStillThereAtTheNextLogin) {
    enter();
    open("MainMenuScreen");
    choose("Settings");
    choose("Sound");
    const auto volumes = [&] {
        const auto sliders = all<ExtendedSlider>();
        return std::pair(sliders.at(0)->get_slider()->get_value(), sliders.at(1)->get_slider()->get_value());
    };
    EXPECT_EQ(volumes(), std::pair(35., 50.));
    const Rect minus = all<ExtendedSlider>().at(0)->boundsIn(nullptr);
    // The tap hits the minus at the left end of the first slider. Six taps of one step each make
    // 35 - 6 = 29, and the second slider must stay at 50.
    for (int i = 0; i < 6; ++i) tap(Point{minus.x + scaled(30), minus.center().y});
    EXPECT_EQ(volumes(), std::pair(29., 50.));
    play("logout");
    enter();
    openPage("Sound");
    EXPECT_EQ(volumes(), std::pair(29., 50.));

    // The rectangle was measured before the logout and still fits, because the page is laid out
    // the same way.
    tap(Point{minus.x + scaled(30), minus.center().y});
    play("background");  // from now on a phone's system may end the game
    // After reset() the value has to come from the device, so it must have been stored when the
    // game went to the background. The slider counts to 100 and the model to 1: 29 - 1 = 28 is
    // kept as 0.28.
    auto& onDevice = get<PlayerSettingsModel>();
    onDevice.reset();
    EXPECT_DOUBLE_EQ(onDevice.get_playerSettings().musicVolume, 0.28);
}

TEST_F(SettingsStory, TheFilledPartOfASliderHasNoSeam) {
    // The screen has to be set before enter().
    settings.width = 720, settings.height = 1280, settings.dpi = 320;
    enter();
    openPage("Sound");
    const Slider& slider = *all<ExtendedSlider>().at(0)->get_slider();
    const Rect track = slider.boundsIn(nullptr);
    std::set<Color> colors;
    // Goes pixel by pixel along the middle of the track, from a little inside its left end up to
    // the thumb. A seam would add a second colour. If the loop never ran, the set would be empty
    // and the check for 1 would fail too.
    for (double x = track.x + scaled(16); x < slider.get_thumb()->boundsIn(nullptr).x; ++x)
        colors.insert(stage().pixelAt(int(x), int(track.center().y)));
    EXPECT_EQ(colors.size(), 1);
}

TEST_F(SettingsStory, EffectsClickWhenTheyAreSwitchedOnAndWhenTheFingerLifts) {
    enter();
    openPage("Sound");
    int clicks = 0;
    get<SoundSignal>().add(this, [&](const SoundVO& sound) { clicks += sound.name == SoundNames::CLICK; });
    // Sets the counter back first, so that the result belongs to this one action.
    const auto clicksOf = [&](const std::function<void()>& action) {
        clicks = 0;
        action();
        return clicks;
    };
    const Slider& effects = *all<ExtendedSlider>().at(1)->get_slider();
    const Rect track = effects.boundsIn(nullptr);
    // The finger starts at the middle of the track and moves 80 to the right. The value changes on
    // the way, but only the end of the drag may click.
    const auto drag = [&] { script().player.drag(track.center(), track.center() + Point{80, 0}); };
    EXPECT_EQ(clicksOf(drag), 1);
    // Shows that the drag really moved the thumb, so that the single click isn't that of a mere
    // tap.
    EXPECT_GT(effects.get_value(), 60);
    tap("Turn on sound effects");
    EXPECT_FALSE(get<PlayerSettingsModel>().get_playerSettings().soundsEnabled);
    // The same label switches the effects on again, and this tap must already be heard.
    EXPECT_EQ(clicksOf([&] { tap("Turn on sound effects"); }), 1);
}

TEST_F(SettingsStory, TheMapShowsNoSmokeIfThePlayerWantsNone) {
    enterMap();
    // Without this, the last check would also pass on a map that never had any smoke.
    ASSERT_TRUE(withPicture("town_smoke"));
    openPage("Map settings");
    tap("Display attacks as smoke");
    open("UIMapView");
    rest();
    EXPECT_FALSE(withPicture("town_smoke"));
}

TEST_F(SettingsStory, AGoldQuestionThatIsSwitchedOffIsNotAskedAndALostChangeChangesNothing) {
    enter("grown", R"({"worlds": {"de1": {"instant_buy": false}}})");
    openPage("Premium use");
    tap("Halve construction times of buildings");
    rest();
    EXPECT_FALSE(isTicked("building_build_time"));

    // A lost change leaves the box ticked after Cancel, since the server never took it. After a
    // cut the server has the change, so the box must end up unticked although the player saw an
    // error and cancelled.
    for (const auto& [fault, label, type, isAskedLater] :
         {std::tuple("lose", "Halve recruitment times", "unit_build_time", true),
          {"cut", "Halve research time ", "research_build_time", false}}) {
        play(std::string("fault ") + fault + " ApiPlayerHint.setHidden");
        tap(label);
        see("Retry");
        tap("Cancel");
        rest();
        EXPECT_FALSE(isKeptWaiting());
        EXPECT_EQ(isTicked(type), isAskedLater) << fault;
    }

    // The settings are read again after the failure, and that answer takes 3 seconds. It can still
    // hold the old value, so it must not tick the box once the retry has succeeded. pass(5) lets
    // it arrive.
    play("fault lose ApiPlayerHint.setHidden\n fault delay 3000 ApiPlayerHints.read");
    tap("Halve recruitment times");
    see("Retry");
    tap("Retry");  // overtakes the new reading of the settings
    pass(5);
    EXPECT_FALSE(isTicked("unit_build_time"));
    // Ticks the box again, which the check in the barracks below relies on.
    tap("Halve recruitment times");
    rest();

    // Only the first of the two changes meets the delay. Its answer comes after 3 seconds, when
    // the second has long been answered, and must not untick the box.
    play("fault delay 3000 ApiPlayerHint.setHidden");
    tap("Build at reduced costs");
    tap("Build at reduced costs");  // the player changes the setting back, and that answer arrives first
    pass(5);
    EXPECT_TRUE(isTicked("building_build_cost_reduction"));
    play("fault delay 2000 ApiPlayerHint.setHidden\n fault cut ApiPlayerHint.setHidden");
    tap("Build at reduced costs");
    tap("Build at reduced costs");
    see("Retry"), tap("Retry"), pass(5);
    EXPECT_FALSE(isTicked("building_build_cost_reduction")) << "the first change was sent again";

    open("BuildingOrderQueueOverlayScreen");
    // Empties the record, so that only the purchase below is counted.
    takeCalls();
    tap("#OrderRow.gold");
    rest();
    // The question about construction times was switched off at the start, so the tap buys at
    // once. The one about recruitment was switched on again, so the barracks ask first and send
    // nothing yet.
    EXPECT_EQ(timesCalled("ApiBuildingMain.finishForGold"), 1);
    open("BarracksOrderQueueScreen");
    tap("#OrderRow.gold");
    see("Do not show this window anymore");
    EXPECT_EQ(timesCalled("ApiUnitOrders.finishForGoldAndReturnOrders"), 0);
}

TEST_F(SettingsStory, WhatIsRefusedIsShownAsItWas) {
    enter();
    openPage("Notifications");
    tap("Arrival of your own support");
    play("fault refuse ApiPlayer.saveSettingsForMobile");
    choose("Save");
    rest();
    EXPECT_TRUE(isTicked("report_arriving_support"));
    // After the refusal the page equals what the server has, so there is nothing to save.
    EXPECT_FALSE(find<KorvaButton>()->get_isEnabled());
    tap("Arrival of your own support");
    choose("Save");
    rest();
    back();
    choose("Notifications");
    EXPECT_FALSE(isTicked("report_arriving_support"));

    tap("Arrival of your own support");
    // The save is answered after 2 seconds, when another page is open, and the push settings are
    // read after 4. pass(3) looks before that reading, when only the settings stored on the device
    // are known, and pass(2) brings the time to 5 seconds.
    play("fault delay 2000 ApiPlayer.saveSettingsForMobile\n fault delay 4000 ApiPushNotifications.getSettings");
    choose("Save");
    back();
    choose("Push notifications");
    pass(3);
    EXPECT_FALSE(shows("New message received"));  // the settings stored on the device don't have this one
    pass(2);
    EXPECT_TRUE(isTicked("new_message"));
    // Push settings have no Save: each tap is sent by itself, and a refusal has to put the tick
    // back.
    play("fault refuse ApiPushNotifications.changeSetting");
    tap("Attacks");
    rest();
    EXPECT_TRUE(isTicked("incoming_attack"));
}

TEST_F(SettingsStory, AChangeWhoseAnswerIsLostIsShownAsTheServerHasIt) {
    enter();
    open("PlayerSettingsHolder");
    // Runs one setting through three outcomes: lost and given up, cut and given up, lost and sent
    // again. Only the first leaves the server with the old value.
    const auto tryOut = [&](const char* page, const char* label, const char* setting, const std::string& call,
                            const std::string& read) {
        choose(page);
        play("wheel 320,600 -20\n rest");
        for (const auto& [fault, answer, isChanged] :
             {std::tuple("lose", "Cancel", false), {"cut", "Cancel", true}, {"lose", "Retry", true}}) {
            // The rounds change the same setting one after another, so each is compared with its
            // own start and not with a fixed value.
            const bool before = isTicked(setting);
            play("fault " + (fault + (" " + call)));
            tap(label);
            // The page of notifications collects changes until Save, while the page of push
            // notifications sends each tap at once.
            if (shows("Save")) tap("Save");
            // After Cancel the page has to learn the server's value by reading it again. The delay
            // makes this reading late, and pass(5) waits for it.
            play("fault delay 3000 " + read);
            see("Retry");
            tap(answer);
            pass(5);
            EXPECT_EQ(isTicked(setting) != before, isChanged) << call << ": " << fault << ", " << answer;
        }
        back();
    };
    tryOut("Notifications", "Block alliance invitations", "notification_block_invitation",
           "ApiPlayer.saveSettingsForMobile", "ApiPlayer.getSettingsForMobile");
    tryOut("Push notifications", "New message received", "new_message", "ApiPushNotifications.changeSetting",
           "ApiPushNotifications.getSettings");

    // Clears delays that no reading has used up, which would otherwise hit the calls below.
    play("fault none");
    choose("Notifications");
    play("wheel 320,600 -20\n rest");
    play("fault lose ApiPlayer.saveSettingsForMobile\n fault delay 3000 ApiPlayer.getSettingsForMobile");
    tap("Trade"), tap("Save"), see("Retry"), tap("Cancel");
    // The reading that follows Cancel arrives after about 3 seconds and still has the old value of
    // this setting, while the save is answered only after 6. pass(4) looks between the two, when
    // the new tick must stand. The next pass(4) makes 8 seconds, so the save is done as well.
    play("fault delay 6000 ApiPlayer.saveSettingsForMobile");
    tap("Arrival of your own support"), tap("Save"), pass(4);
    EXPECT_FALSE(isTicked("report_arriving_support")) << "the settings were read before this change";
    pass(4), back();

    choose("Push notifications");
    // The same race on the page that sends each tap at once: the reading comes after 3 seconds,
    // the answer to the later change after 6.
    play("fault lose ApiPushNotifications.changeSetting\n fault delay 3000 ApiPushNotifications.getSettings");
    tap("Attacks"), see("Retry"), tap("Cancel");
    play("fault delay 6000 ApiPushNotifications.changeSetting");
    tap("Research completed"), pass(4);
    EXPECT_FALSE(isTicked("research_completed")) << "the settings were read before this change";
    pass(4);

    play("fault delay 2000 ApiPushNotifications.changeSetting\n fault cut ApiPushNotifications.changeSetting");
    tap("Attacks"), tap("Attacks");  // back, before the first answer is lost
    see("Retry"), tap("Retry"), pass(5);
    EXPECT_FALSE(isTicked("incoming_attack")) << "the first change was sent again";
}

TEST_F(SettingsStory, ADelayIsSentOnceAndSoIsACutOffThatIsGivenUp) {
    enter();
    openPage("Push notifications");
    const std::string change = "ApiPushNotifications.changeSetting";
    const auto number = [&](int place) { return all<NumberField>().at(place)->get_number(); };
    const auto scrollDown = [&] { play("wheel 320,600 -20\n rest"); };
    scrollDown();
    // The calls made while the page opened must not be counted.
    takeCalls();
    tap("#minutes");
    type("25");
    key("return");
    rest();
    EXPECT_EQ(timesCalled(change), 1);
    // The field takes 25 but limits it to 10. One call was sent for the entry, not one for each
    // digit.
    EXPECT_EQ(number(0), 10);
    const Point thumb = all<ExtendedSlider>().at(0)->get_slider()->get_thumb()->boundsIn(nullptr).center();
    // The drag passes many values, but only the one under the lifted finger may be sent.
    script().player.drag(thumb, thumb - Point{150, 0});
    rest();
    EXPECT_EQ(timesCalled(change), 1);
    EXPECT_LT(number(0), 10);

    const std::string cutOff = "Don't notify me of attacks";
    tap(cutOff);
    scrollDown();
    tap("#points");
    type("500");
    key("return");
    rest();
    // Ticking the box and entering the number make one call together.
    EXPECT_EQ(timesCalled(change), 1);
    tap("#points");
    type("700");
    // The 700 isn't confirmed, and the tap on the box gives the cut-off up. One call has to cover
    // both, instead of first sending a number that is dropped right away.
    tap(cutOff);
    rest();
    EXPECT_EQ(timesCalled(change), 1);
    EXPECT_FALSE(isTicked("push_notification_point_cutoff"));

    tap("#minutes");
    type("7");
    // Leaving the page without the return key must still send the number, and the page shows it
    // when it is opened again.
    back();
    rest();
    EXPECT_EQ(timesCalled(change), 1);
    choose("Push notifications");
    EXPECT_EQ(number(0), 7);
    scrollDown();
    tap("#minutes");
    type("4");
    // A tap on another setting ends the typing. Both changes go out close together, and neither
    // may undo the other.
    tap("Research completed");
    rest();
    EXPECT_EQ(number(0), 4);
    EXPECT_FALSE(isTicked("research_completed") || isKeptWaiting());
}

TEST_F(SettingsStory, AnAnswerTakesBackNoLaterChange) {
    enter();
    openPage("Notifications");
    tap("Arrival of your own support");
    // The answer to the first change comes after 2 seconds, when the player has already changed a
    // second setting.
    play("fault delay 2000 ApiPlayer.saveSettingsForMobile");
    choose("Save");
    const bool wasBlocked = isTicked("notification_block_invitation");
    tap("Block alliance invitations");
    pass(3);
    EXPECT_NE(isTicked("notification_block_invitation"), wasBlocked);
    // The second change isn't saved yet, so the button must stay enabled although the save has
    // just succeeded.
    EXPECT_TRUE(find<KorvaButton>()->get_isEnabled());
    EXPECT_FALSE(isTicked("report_arriving_support"));

    back();
    choose("Push notifications");
    play("wheel 320,600 -20\n rest");
    // The first tap is answered after 1 second, the second after 3. pass(1.5) looks when only the
    // first answer is there: it must not bring back the old value of the second setting. pass(3)
    // makes 4.5 seconds, after both answers, and the ticked cut-off must have survived them too.
    play("fault delay 1000 ApiPushNotifications.changeSetting\n fault delay 3000 ApiPushNotifications.changeSetting");
    tap("New island quest");
    tap("New message received");
    tap("Don't notify me of attacks");
    pass(1.5);
    EXPECT_FALSE(isTicked("island_quest_emerged") || isTicked("new_message"));
    pass(3);
    EXPECT_FALSE(isTicked("island_quest_emerged") || isTicked("new_message"));
    EXPECT_TRUE(isTicked("push_notification_point_cutoff"));
    play("wheel 320,600 -20\n rest\n fault delay 2000 ApiPushNotifications.changeSetting");
    tap("New message received");
    tap("#points");
    type("500");
    // The answer to the other setting arrives after 2 seconds, while the number is typed but not
    // confirmed. It must not replace the 500 in the field, which the return key then stores.
    pass(3);
    key("return");
    rest();
    EXPECT_EQ(get<PlayerSettingsModel>().get_playerSettings().get_pushNotificationPointsCutoff(), 500);

    const auto minutes = [&] {
        return get<PlayerSettingsModel>().get_playerSettings().get_pushNotificationMinuteDelay();
    };
    const int before = minutes();
    const Rect slider = all<ExtendedSlider>().at(0)->boundsIn(nullptr);
    play("fault delay 2000 ApiPushNotifications.changeSetting");
    // One step up, answered after 2 seconds, then one step down, answered earlier. If the late
    // answer counted, the value would stay one step too high.
    tap(Point{slider.right() - scaled(30), slider.center().y});
    tap(Point{slider.x + scaled(30), slider.center().y});  // the player changes the value back
    pass(3);
    EXPECT_EQ(minutes(), before);
}

TEST_F(SettingsStory, PromptsAndGoldQuestionsFollowTheRunningEvent) {
    // A negative starts_in and a positive ends_in make both events run at the entry. The prompt
    // and the gold question checked below belong to them.
    enter("{}", R"({"worlds": {"de1": {"benefits": {
        "1": {"benefit_type": "largeicon", "starts_in": -60, "ends_in": 600, "params": {"type": "missions", "skin": "m"}},
        "2": {"benefit_type": "largeicon", "starts_in": -60, "ends_in": 600,
              "params": {"type": "korvathlon", "skin": "korvathlon_worldcup"}}}}}})");
    openPage("Confirmation prompts");
    tap("Display information when units are found");
    EXPECT_FALSE(get<PlayerSettingsModel>().get_confirmationPromptSettings().isShowingSearchForMissionsPrompt);
    back();
    choose("Premium use");
    EXPECT_TRUE(isTicked("korvathlon_buy_slot"));
}

// The account

TEST_F(SettingsStory, AGuestHasOnlyAVacationToTake) {
    enter();
    open("PlayerSettingsHolder");
    // Scrolls down first, since shows() must not miss an entry only because it lies below the
    // screen.
    play("rest\n wheel 320,600 -20\n rest");
    see("Vacation mode");
    EXPECT_FALSE(shows("Email address") || shows("Delete account") || shows("Restart"));
}

TEST_F(SettingsStory, AnAddressIsValidatedAndChanged) {
    enter("accounts");
    openPage("Email validation");
    tap("Resend email");
    see("Your activation code is");
    std::string code;
    for (const auto& text : texts())
        if (const auto at = text.find("code is "); at != text.npos) code = text.substr(at + 8, 6);
    tap("#code");
    type("000");
    tap("Confirm");
    see("This code is wrong");
    EXPECT_EQ(all<FormStageText>().at(0)->get_text(), "000");
    tap("#code");
    // The wrong code is still in the field, so it is selected and typed over. Otherwise the new
    // one would be added to it.
    key("control+a");
    type(code);
    tap("Confirm");
    see("Account settings");
    rest();
    EXPECT_FALSE(shows("Email validation"));

    choose("Email address");
    see("leonidas@sparta.example");
    tap("#email");
    type("king@sparta.example");
    tap("#password");
    type("guess");
    tap("Confirm changes");
    see("This is not your password.");
    EXPECT_FALSE(isKeptWaiting());
    // A wrong password must not cost the player the address that was typed, so only the password
    // is entered again below.
    EXPECT_EQ(all<FormStageText>().at(0)->get_text(), "king@sparta.example");
    tap("#password");
    key("control+a");
    type("molon labe");
    tap("Confirm changes");
    see("A confirmation email has been sent.");
    see("king@sparta.example");
    EXPECT_FALSE(shows("New email address"));
}

TEST_F(SettingsStory, AVacationKeepsThePlayerAwayForTwoDays) {
    enter("accounts", R"({"worlds": {"de2": {"players": {"1001": {"gold": 199}}},
                                     "de1": {"players": {"1001": {"gold": 199}}}}})");
    const auto buyTwo = [&] {
        const Rect slider = all<ExtendedSlider>().at(0)->boundsIn(nullptr);
        // Each tap on the plus at the right end adds a day, from 0 to 2.
        for (int i = 0; i < 2; ++i) tap(Point{slider.right() - scaled(30), slider.center().y});
        tap("#buy");
    };
    openPage("Vacation mode");
    buyTwo();
    see("Do you want to buy 2 vacation days for 100 gold?");
    play("fault cut ApiPlayer.buyVacationDays");
    tap("OK");
    see("Retry");
    tap("Retry");
    rest();
    EXPECT_EQ(timesCalled("ApiPlayer.buyVacationDays"), 1);
    // 7 and not 9: the purchase that was cut and its repetition may count only once.
    see("7");  // 5 old days and 2 new ones
    buyTwo();
    // 199 - 100 leaves 99 gold, one less than two more days cost.
    see("Replenish gold supply");
    tap("Cancel");
    rest();

    play("wheel 320,600 30\n rest");
    tap("Activate vacation mode");
    see("Vacation mode has been activated and starts");
    play("logout\n rest");
    // One second more than an hour, after which the vacation has begun.
    pass(3601);
    tap("Sparta");
    see("You're currently on vacation.");
    EXPECT_FALSE(shows("Play now"));
    tap("Log out");
    play("background");
    // The two days pass in the background, so the game has to notice on its return that the player
    // may play again.
    pass(48 * 3600);
    play("foreground\n rest");
    tap("Sparta");
    tap("Play now");
    rest();
    openPage("Vacation mode");
    see("Available vacation days:");
    play("wheel 320,600 -30\n rest");
    see("3 days");
}

TEST_F(SettingsStory, TheChosenDaysAreThereAgainAfterALookAtTheGoldShop) {
    enter("accounts");
    openPage("Vacation mode");
    const Rect slider = all<ExtendedSlider>().at(0)->boundsIn(nullptr);
    for (int i = 0; i < 2; ++i) tap(Point{slider.right() - scaled(30), slider.center().y});
    // Leaves the page for another view. The slider found after back() has to show the 2 days
    // again.
    get<NavigationSignal>().to(ViewStates::BUY_GOLD_VIEW);
    rest();
    back();
    see("Buy vacation days");
    EXPECT_EQ(all<ExtendedSlider>().at(0)->get_slider()->get_value(), 2);
}

TEST_F(SettingsStory, ADeletionCanBeWithdrawnAtTheLogin) {
    enter("accounts");
    openPage("Delete account");
    tap("#password");
    type("molon labe");
    tap(find<KorvaButton>());
    see("Olympia");
    tap("At your login you can still cancel");
    rest();
    tap("Sparta");
    see("You confirmed the deletion of this account");
    // The withdrawal is answered after 3 seconds. pass(1) looks before that, when the player must
    // see that the game is waiting. Afterwards the login has to go on without another tap.
    play("fault delay 3000 ApiMasterGameBridge.rejectDeleteRequestFromMaster");
    tap("Play now");
    pass(1);
    EXPECT_TRUE(script().player.isKeptWaiting());
    ASSERT_TRUE(script().player.await([&] { return script().player.isInWorld(); }));
}

// Support

TEST_F(SettingsStory, TheSupportOpensWhatWasAskedForLast) {
    enter();
    // Records the addresses that are shown, so it has to exist before the support is opened.
    ScriptedWebView webView;
    open("MainMenuScreen");
    choose("Support");
    ASSERT_EQ(webView.urls.size(), 1u);
    EXPECT_TRUE(webView.urls[0].ends_with("/support"));
    takeCalls();
    pass(3600);  // a day begins while he writes there
    EXPECT_THAT(takeCalls(), testing::Not(testing::Contains("ApiSupportTool.createSupportLink")));
    back();
    see("Main menu");

    const auto askFor = [&](int id) {
        const auto ticket = make<SupportTicketData>();
        ticket->set_ticketType(SupportTicketData::EXISTING_TYPE);
        ticket->ticketId = id;
        game().inTurn([&] { get<OpenSupportSignal>().dispatch(ticket); });
    };
    // The delay holds back the answer for ticket 47 until that for 48 is there. The late one must
    // not replace the page that the player asked for last.
    play("fault delay 3000 ApiSupportTool.createSupportLink");
    askFor(47);
    askFor(48);
    pass(5);
    EXPECT_TRUE(webView.urls.back().ends_with("ticket_id=48"));

    play("fault spoil 2 ApiSupportTool.createSupportLink");  // the answer has no address
    askFor(49);
    rest();
    // Without an address in the answer, the page falls back to one that names no ticket.
    EXPECT_TRUE(webView.urls.back().ends_with("/login/to/game/korva/market/en"));

    play("fault refuse ApiSupportTool.createSupportLink");
    back();
    askFor(49);
    rest();
    EXPECT_FALSE(isKeptWaiting());
    // A refusal must not leave the page of an earlier request in view.
    EXPECT_EQ(webView.urls.back(), "about:blank");

    play("fault cut ApiSupportTool.createSupportLink");
    askFor(50);
    see("Retry");
    EXPECT_FALSE(webView.isAttached());  // the web page would cover the notice
    tap("Retry");
    rest();
    EXPECT_TRUE(webView.isAttached());
    EXPECT_TRUE(webView.urls.back().ends_with("ticket_id=50"));
    back();
    EXPECT_FALSE(shows("Support"));
}

TEST_F(SettingsStory, ATicketAboutAFailedPurchaseNamesIt) {
    enter();
    ScriptedWebView webView;
    const auto ticket = make<SupportTicketData>();
    ticket->set_ticketType(SupportTicketData::PREMIUM_TYPE);
    const auto purchase = make<Purchase>();
    purchase->productId = "gold_200";
    ticket->extractAdditionalDataFromPurchase(*purchase);
    // Empties the record, so that the text collected below holds only what the ticket sends.
    servers().takeCalls();
    game().inTurn([&] { get<OpenSupportSignal>().dispatch(ticket); });
    rest();
    EXPECT_NE(webView.urls.at(0).find("ticket_id="), std::string::npos);
    std::string sent;
    // Joins the names and parameters of all calls, so the check doesn't depend on which of them
    // carries the product.
    for (const auto& call : servers().takeCalls()) sent += call.name + call.params;
    EXPECT_THAT(sent, testing::HasSubstr(R"("productId":"gold_200")"));
    back();
}

TEST_F(SettingsStory, AnOldSystemShowsThePortalInTheBrowser) {
    settings.poseAs("ios");
    enter();
    DeviceProfile::current().hardware->sdkVersion = "8.4";
    std::string opened;
    // Catches the address that goes to the system's browser. There is no ScriptedWebView here,
    // because the page isn't shown inside the game.
    game().device.window.addressOpened.add(this, [&](const std::string& url) { opened = url; });
    open("MainMenuScreen");
    choose("Support");
    see("You will be forwarded to your browser.");
    tap("OK");
    EXPECT_TRUE(opened.ends_with("/support")) << opened;
}

}  // namespace

}  // namespace korvadia
