/*
 * Walks through screens at which campaigns may show an offer, answers the pop-up and compares the
 * calls that this caused. seeOffer and seeNoOffer wait for the pop-up to come or go, and takeNews
 * boils the server's record down to short strings. Since takeNews empties that record, each
 * expected list holds just what happened since the last call, and an extra takeNews before a step
 * serves to forget what came earlier.
 */
#include "messages/CrmSignals.h"
#include "messages/DialogData.h"
#include "messages/ShowDialogSignal.h"
#include "messages/ViewStates.h"
#include "models/campaigns/CrmCampaign.h"
#include "practice/servers/Faults.h"
#include "support/GameTest.h"
#include "widgets/popups/PopUpScreen.h"

namespace korvadia {
namespace {

using practice::Fault;
using testing::ElementsAre, testing::IsEmpty;

class Offers : public GameTest {
protected:
    // The default argument is evaluated where the method is called, so a failure names the line of
    // the test and not this one.
    void seeOffer(Line line = Line::current()) {
        EXPECT_TRUE(script().player.await([&] { return find<PopUpScreen>(); })) << line.line();
        rest();
    }
    // Waits until no pop-up is there, then rests and looks again, because an offer that arrives
    // late would slip past the first look. It also demands that nothing keeps the player waiting.
    void seeNoOffer(Line line = Line::current()) {
        EXPECT_TRUE(script().player.await([&] { return !find<PopUpScreen>(); })) << line.line();
        rest();
        EXPECT_FALSE(find<PopUpScreen>()) << line.line();
        EXPECT_FALSE(script().player.isKeptWaiting()) << line.line();
    }
    // The calls about offers that the servers have received, in short: "accept 3", "open at enter_docks".
    std::vector<std::string> takeNews() {
        std::vector<std::string> news;
        for (const auto& call : servers().takeCalls()) {
            // The dot matters: "ApiCrmCampaigns.read" does not begin with "ApiCrm." and so does
            // not count as an answer. The prefix has seven characters, so substr(7) turns
            // "ApiCrm.accept" into "accept".
            const bool isAnswer = call.name.starts_with("ApiCrm.");
            // Other calls count only if their raw parameters mention crm-response, which is tested
            // before the costlier parsing.
            if (!isAnswer && call.params.find("crm-response") == std::string::npos) continue;
            const auto params = JsonValue::parse(call.params);
            const Json shown = params["data"];
            news.push_back(isAnswer ? call.name.substr(7) + " " + params["target_id"].text()
                                    : shown["action"].text() + " at " + shown["content_display_point"].text());
        }
        return news;
    }
    void leaveTo(const NavigationPath& path) { get<NavigationSignal>().to(path), rest(); }
    void leave() { leaveTo(ViewStates::CITY); }
};

TEST_F(Offers, LeadToWhatThePlayerTakesAndNeverComeAgain) {
    enter("offers");
    // While another screen or dialog is open, entering the academy must bring no offer and send
    // nothing. Nor may the offer be made up for once that screen closes.
    get<NavigationSignal>().to(ViewStates::RATE_APP_SCREEN), see("Do you like Korvadia?"), rest();
    get<EnterAcademySignal>().dispatch(), pass(3);
    EXPECT_THAT(takeNews(), IsEmpty());
    tap("No thanks"), seeNoOffer();
    get<ShowDialogSignal>().dispatch(make<DialogData>("Halve the time", "For 25 gold?"));
    get<EnterAcademySignal>().dispatch(), pass(3);
    tap("Cancel"), seeNoOffer();
    EXPECT_THAT(takeNews(), IsEmpty());
    open("AcademyScreen"), seeOffer();
    // Drops the news of the opening, so the list below starts with "allow".
    takeNews();
    tap("#offer"), seeNoOffer();
    see("Inventory");
    EXPECT_THAT(takeNews(), ElementsAre("allow at enter_academy", "accept 1"));

    open("BarracksUnitsScreen"), seeNoOffer();
    leave(), seeOffer();
    tap("#close"), seeNoOffer();
    EXPECT_THAT(takeNews(), ElementsAre("open at leave_barracks", "dismiss at leave_barracks", "reject 2"));
    EXPECT_FALSE(shows("BUY GOLD"));
    // Offer 2 was rejected above, so even after a new login leaving the barracks must not bring it
    // back.
    play("logout"), enter();
    open("BarracksUnitsScreen"), leave(), seeNoOffer();

    open("HarbourUnitsScreen"), seeOffer();
    // The acceptance fails and the player declines to repeat it. The offer stays open and can be
    // tapped again, which is why "allow" and "accept 3" each appear twice.
    servers().add({.kind = Fault::Cut, .call = "ApiCrm.accept"});
    tap("#offer"), see("Would you like to try again?"), tap("Cancel");
    seeOffer();
    EXPECT_FALSE(script().player.isKeptWaiting());
    tap("#offer"), seeNoOffer();
    see("BUY GOLD");
    EXPECT_THAT(takeNews(), ElementsAre("open at enter_docks", "allow at enter_docks", "accept 3",
                                        "allow at enter_docks", "accept 3"));

    open("QuestsListScreen"), seeOffer();
    // Offer 6 is accepted as soon as it opens, so the tap afterwards sends only "allow" and no
    // second acceptance.
    EXPECT_THAT(takeNews(), ElementsAre("open at enter_questlog", "accept 6"));
    tap("#offer"), seeNoOffer();
    see("Inventory");
    EXPECT_THAT(takeNews(), ElementsAre("allow at enter_questlog"));

    std::string opened;
    game().device.window.addressOpened.add(this, [&](const std::string& url) { opened = url; });
    open("SenateTechTreeScreen"), seeOffer();
    tap("#offer"), seeNoOffer();
    EXPECT_EQ(opened, "https://korvadia.example/festival");
    EXPECT_FALSE(shows("Inventory"));
}

TEST_F(Offers, LeaveNoTraceWhenTheyCannotBeShownOrAreOver) {
    enter("offers", R"({"worlds": {"de1": {"campaigns": {"1": null, "3": null, "4": null}}}})");
    // The file that the offer needs cannot be loaded, so leaving the senate shows nothing. The
    // same step further down does bring the offer, so the failure has not used it up.
    servers().add({.kind = Fault::Cut, .call = "file"});
    open("SenateTechTreeScreen"), leave(), seeNoOffer();
    open("HarbourUnitsScreen"), leave(), seeNoOffer();  // this offer is over
    open("InventoryScreen"), leave(), seeNoOffer();     // these offers are for tablets only, or haven't begun
    takeNews();

    open("SenateTechTreeScreen"), leave(), seeOffer();
    // The campaign ends while its offer is on the screen. The acceptance is sent and fails with a
    // notice, the offer stays until it is closed, and the closing sends "dismiss" but no "reject
    // 5".
    inWorld([](practice::World& world) { world.find("campaigns", 5)->insert_or_assign("end_at", world.now()); });
    tap("#offer"), see("This offer is over."), seeNo("This offer is over."), seeOffer();
    tap("#close"), seeNoOffer();
    EXPECT_THAT(takeNews(),
                ElementsAre("open at leave_senate", "allow at leave_senate", "accept 5", "dismiss at leave_senate"));

    // This offer is built by hand around an empty campaign that the servers do not know, with a
    // picture much taller than wide. The first tap on the close button brings the server's
    // complaint, and the second must still get the player out.
    const auto high = make<CrmOffer>(make<CrmCampaign>(), Callable<Ref<Texture>>());
    high->picture = Texture::solid(0xffffff, 1, 100, 400);
    get<NavigationSignal>().to(ViewStates::CRM_INTERSTITIAL_POP_UP, high), seeOffer();
    play("tap #close"), see("This offer does not exist."), seeNo("This offer does not exist.");
    play("tap #close"), seeNoOffer();
}

TEST_F(Offers, ComeLateOnlyToWhoeverIsStillThere) {
    enter("offers");
    // The file takes 3 seconds, and after 1 second the player must still be free to act. The first
    // run leaves the academy in that gap and must see no offer, the second stays and gets it.
    const auto hang = [this] {
        play("fault delay 3000 file");
        get<NavigationSignal>().to(ViewStates::BUILDING_ACADEMY);
        pass(1);
        EXPECT_FALSE(script().player.isKeptWaiting());
    };
    hang();
    play("back");
    pass(5);
    seeNoOffer();
    hang();
    // Awaits the pop-up directly, because seeOffer would rest first and miss the moment in which
    // it is there but does not take taps yet.
    ASSERT_TRUE(script().player.await([this] { return find<PopUpScreen>(); }));
    EXPECT_FALSE(Sight::isTaken(stage().hitTest(stage().localBounds().center())))
        << "the new pop-up ignores taps that were meant for the academy";
    seeOffer();
}

TEST_F(Offers, DoNotDisturbWhoeverIsGuidedOrGreeted) {
    // The campaign began 60 seconds ago and lasts a day, and "anytime" suits each screen. So the
    // silence in the steps below is owed to the guide and the greeting, not to a lack of offers.
    enter("quick", R"({"any_world": {"campaigns": {
        "1": {"content_display_points": ["login", "anytime"], "start_in": -60, "end_in": 86400}}}})");
    play("follow\n follow\n follow");
    EXPECT_THAT(takeNews(), IsEmpty());
    leaveGuide();

    play("logout");
    inWorld([](practice::World& world) {
        // Unread quests make the game greet the player with one after the next login.
        for (auto& [id, quest] : world.table("quests")) quest["read"] = false;
    });
    enter();
    tap("#questButton"), see("Your task"), rest();
    tap("#close"), seeNoOffer();
    EXPECT_THAT(takeNews(), IsEmpty());
    play("tap #DailyLoginBonusIcon\n rest");
    EXPECT_THAT(takeNews(), IsEmpty());
    // The first plain change of screen brings the offer, and it counts as "anytime", since the
    // occasion of the login has passed.
    leaveTo(ViewStates::MAP), seeOffer();
    tap("#close"), seeNoOffer();
    EXPECT_THAT(takeNews(), ElementsAre("open at anytime", "dismiss at anytime", "reject 1"));
}

}  // namespace
}  // namespace korvadia
