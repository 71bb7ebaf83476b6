/*
 * Plays the attack and support tabs of another town's page, from choosing units to the movement
 * that results in the practice world. A test enters a world, opens the target, sets amounts
 * through the tiles and their footer, sends, and compares the screen with the sent request and the
 * stored movements. The active town is where the units come from, so a change of it concerns the
 * choice, a pending answer and an open confirmation alike. Because the tab is longer than the
 * view, the helpers scroll before they tap. Times are read from the screen before sending, as
 * sending clears the choice.
 */
#include "TownDetailTest.h"
#include "controls/TextInput.h"
#include "foundation/dates/DateUtils.h"
#include "messages/SoundNames.h"
#include "models/cities/MovementModels.h"
#include "models/heroes/StaticHeroesModel.h"
#include "models/olympus/OlympusStatusModel.h"
#include "models/player/PlayerSettingsModel.h"
#include "models/quests/QuestModel.h"
#include "models/quests/TutorialQuest.h"
#include "models/units/DataUnits.h"
#include "practice/Town.h"
#include "screens/cities/AttackScreen.h"
#include "screens/cities/SupportScreen.h"
#include "server/FeatureModel.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/buttons/ButtonWithLabelCropper.h"
#include "ui/choices/SelectAllUnitsCheckbox.h"
#include "ui/scroll/ContentScrollContainer.h"
#include "widgets/amounts/AmountFooter.h"
#include "widgets/heroes/HeroSelector.h"
#include "widgets/heroes/InjuryOverlay.h"

namespace korvadia {
namespace {

using practice::Record;
using testing::Contains;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;

class Attack : public TownDetailTest {
protected:
    // Has to match the id of Pylos in enterRaid(), which the rows of AttackTime also give as their
    // target over the sea.
    static constexpr int VICTIM = 811;
    // The call that fills the tab. The tests delay, cut or refuse it, and count it to see that the
    // tab is not read too often.
    static constexpr const char* READ = "ApiTownInfo.getDetailedAttackInfoWithResearches";

    // The player's town Sparta, and on the next island a town with 20 swordsmen, no wall, no ships and a full
    // warehouse.
    void enterRaid(const std::string& units, const std::string& changes = {}) {
        // The units are spliced into the JSON as bare members, such as "sword": 40, without braces
        // around them. The changes are a complete JSON document of their own and are passed on
        // separately.
        enterWorld(R"({
            "newcomer": {"advisors": {"curator": {"ends_in": 864000}}, "towns": [{"name": "Sparta", "island_id": 1, "place": 5,
                "buildings": {"farm": 30, "storage": 20}, "units": {)" +
                       units + R"(}}]},
            "worlds": {"de1": {"players": {"801": {"name": "Nestor"}}, "other_towns": {"811": {
                "name": "Pylos", "player_id": 801, "points": 3000, "island_id": 2, "place": 6, "buildings": {"wall": 0, "storage": 10},
                "units": {"sword": 20}, "resources": {"wood": 99999, "stone": 99999, "iron": 99999}}}}}})",
                   changes);
    }

    // Searches depth first, beginning with the outer view itself, and returns the first view of
    // the type that fits, or null. Without a condition the type alone decides. Hidden views are
    // found as well.
    template <class View>
    View* firstIn(DisplayObject& outer, const std::function<bool(View&)>& fits = {}) {
        if (auto* const view = dynamic_cast<View*>(&outer); view && (!fits || fits(*view))) return view;
        for (DisplayObject* child : childrenOf(outer))
            if (View* const view = firstIn<View>(*child, fits)) return view;
        return nullptr;
    }
    UnitSelectionScreen& screen() { return *find<UnitSelectionScreen>(); }
    // Looks for the tile by the unit id in its payload. The unit must be on the screen, since the
    // result is dereferenced, as in the other helpers that return a reference.
    AmountSelection& tile(const std::string& id) {
        return *firstIn<AmountSelection>(screen(), [&](auto& one) { return as<AUnitVo>(one.get_payload())->id == id; });
    }
    // The number of units at hand, while get_value() of the same tile is the number chosen.
    int total(const std::string& id) { return as<AUnitVo>(tile(id).get_payload())->total; }
    Button& sendButton() {
        // Found by its name and not by its label, because the label differs between tabs, such as
        // "Attack Olympus" on a portal.
        return *firstIn<ButtonWithLabelCropper>(screen(), [](auto& one) { return one.get_name() == "action"; });
    }

    void scrollTo(DisplayObject& view) {
        auto& content = screen().get_contentContainer();
        // The distance from the top of the content, less a margin of 40. With the content at 200
        // on the stage, the view at 500 and a scroll position of 100, the new position is 100 +
        // 260 = 360. The clamp keeps it within the list, so a view near the end stays lower down.
        const double below = view.boundsIn(nullptr).y - content.toStage({}).y - 40;
        content.set_verticalScrollPosition(
            std::clamp(content.get_verticalScrollPosition() + below, 0.0, content.get_maxVerticalScrollPosition()));
        rest();
    }
    void reachAndTap(DisplayObject& view) {
        scrollTo(view);
        tap(&view);
        rest();
    }
    // Confirms the footer without typing, which takes all units of the kind. The ASSERT leaves
    // just this helper when no footer opens; the test itself goes on.
    void choose(const std::string& id) {
        reachAndTap(tile(id));
        ASSERT_TRUE(find<AmountFooter>());
        tap(firstIn<Button>(*find<AmountFooter>(), [](auto& one) { return one.hasStyle("button-confirm"); }));
        rest();
    }
    void tickHero() { reachAndTap(*firstIn<SelectAllUnitsCheckbox>(*firstIn<HeroSelector>(screen()))); }
    void tapOption(const std::string& name) {
        scrollTo(*firstIn<Label>(screen(), [&](auto& one) { return one.get_text() == name; }));
        tap(name);
        rest();
    }
    void send() {
        tap(&sendButton());
        rest();
    }
    bool hasText(const std::string& text) {  // also finds texts that are scrolled out of view
        // Compares the whole text, unlike shows(), and climbs to the root, since a view can be
        // visible in itself and yet stand in a hidden parent.
        return firstIn<TextRenderer>(screen(), [&](auto& one) {
            for (DisplayObject* view = &one; view; view = view->get_parent())
                if (!view->get_visible()) return false;
            return one.get_text() == text;
        });
    }

    std::vector<Record> movements() {
        std::vector<Record> all;
        inWorld([&](practice::World& world) {
            // The records are copied, so they can be used after inWorld() has returned, but they
            // do not follow later changes. Each look at a movement's state has to fetch them
            // again.
            for (const auto& [id, movement] : world.table("movements")) all.push_back(movement);
        });
        return all;
    }
    static int wayOf(const Record& movement) {
        return int(practice::whole(movement, "arrival_at") - practice::whole(movement, "started_at"));
    }
    // Takes a moment on the practice world's clock, which has to lie ahead, and passes the
    // difference.
    void passUntil(practice::Seconds moment) {
        practice::Seconds now = 0;
        inWorld([&](practice::World& world) { now = world.now(); });
        pass(double(moment - now));
    }
};

TEST_F(Attack, ARaidOverTheSea) {
    enterRaid(R"("sword": 40, "big_transporter": 2)");
    openFromRing(VICTIM, "Attack");
    see("Sparta → Pylos");
    EXPECT_FALSE(sendButton().get_isEnabled());
    tap(&tile("sword"));
    rest();
    EXPECT_TRUE(TextInput::get_focused()) << "the player can type the amount at once";
    // The first step back closes the footer and leaves the town's page open.
    back();
    rest();
    EXPECT_FALSE(find<AmountFooter>());
    see("Sparta → Pylos");
    tile("sword").set_value(0);
    choose("sword");
    // Forty swordsmen need 40 berths, and no ship is chosen yet. The booty of about 400 comes to
    // 10 for each of them.
    see("Capacity: 40/0");
    EXPECT_TRUE(hasText("~ 400"));
    for (const char* unoffered : {"Attack type", "Strategies", "Cast spells"})
        EXPECT_FALSE(hasText(unoffered)) << unoffered;
    // The client does not hold the order back for want of ships. The servers refuse it, so one
    // request is sent, no movement arises, and the choice stays for the next try.
    send();
    EXPECT_THAT(sent("sendUnits"), SizeIs(1));
    EXPECT_THAT(movements(), IsEmpty());
    EXPECT_EQ(tile("sword").get_value(), 40);
    EXPECT_FALSE(isWaiting);

    pass(10);  // until the notice of the refusal no longer covers the tiles
    choose("big_transporter");
    see("Capacity: 40/40");
    const auto shown = texts();
    const auto capacity = std::ranges::find(shown, "Capacity: 40/40");
    EXPECT_THAT(std::vector(capacity + 1, capacity + 3), testing::ElementsAre("4", "2"));
    // Kept for later, since the choice is empty after sending and the movement's times are checked
    // against this value.
    const int way = screen().get_longestDuration();
    EXPECT_TRUE(hasText("~ " + DateUtils::getDuration(way * 1000.0)));
    shot("attack-raid");
    game().takeSounds();
    send();
    EXPECT_THAT(game().takeSounds(), Contains(HasSubstr(SoundNames::ATTACK_CITY_FARMTOWN_NAVAL)));
    EXPECT_EQ(std::pair(total("sword"), total("big_transporter")), std::pair(0, 0));
    EXPECT_FALSE(sendButton().get_isEnabled());
    EXPECT_EQ(DataUnits::getGroundUnits().at("sword")->count, 0) << "the shared records are left alone";

    const auto battle = practice::whole(movements().at(0), "started_at") + way;
    // Looks one second before the battle and then exactly at it, so a way that is off by a second
    // either way fails.
    passUntil(battle - 1);
    EXPECT_FALSE(practice::flag(movements().at(0), "returning"));
    pass(1);
    ASSERT_TRUE(practice::flag(movements().at(0), "returning"));

    // The town's stocks are empty, and it has no time to produce, so everything that it has after the return is booty.
    passUntil(battle + way - 1);
    const int home = get<TownModel>().get_activeTownId();
    inWorld([&](practice::World& world) {
        Record& town = *world.find("towns", home);
        // Brings the stocks up to the present before they are emptied. Otherwise the production
        // since the last count could be added afterwards and be taken for booty.
        practice::countResources(world, town);
        town["resources"] = {{"wood", 0}, {"stone", 0}, {"iron", 0}};
    });
    pass(1);
    switchTab("info");
    play("wheel 320,600 -30");
    see("Sparta attacks Pylos");
    const auto stock = get<TownModel>().get_activeTown()->resources;
    // Thirty of the 40 swordsmen come back, as checked below. At 10 each they carry 300, split
    // evenly into 100 of each resource.
    EXPECT_EQ(std::tuple(stock->get_wood(), stock->get_stone(), stock->get_iron()), std::tuple(100, 100, 100));
    switchTab("attack");
    EXPECT_EQ(std::pair(total("sword"), total("big_transporter")), std::pair(30, 2));
}

// One row of AttackTime: the name becomes part of the test's name, units and changes go to
// enterRaid(), and target is a town id.
struct Voyage {
    const char *name, *units, *changes;
    bool withHero;
    int target;
};
class AttackTime : public Attack, public testing::WithParamInterface<Voyage> {};

TEST_P(AttackTime, IsTheOneThatWasShown) {
    enterRaid(GetParam().units, GetParam().changes);
    openTown(GetParam().target, "attack");
    tap("#selectAll");
    // The duration without the hero. Ticking him must change it, in either direction, as he speeds
    // some troops up and holds the riders back.
    const int alone = screen().get_longestDuration();
    if (GetParam().withHero) {
        tickHero();
        EXPECT_NE(screen().get_longestDuration(), alone);
    }
    const int shown = screen().get_longestDuration();
    send();
    ASSERT_THAT(movements(), SizeIs(1));
    // Compares the way that was shown before sending with the difference between arrival and start
    // in the stored movement.
    EXPECT_EQ(wayOf(movements()[0]), shown);
}

constexpr const char *FLEET = R"("hoplite": 20, "big_transporter": 1, "bireme": 1)",
                     *SIRENS = R"("hoplite": 20, "big_transporter": 1, "siren": 7)",
                     *FAST = R"({"worlds": {"de1": {"speed": 20}}})",
                     *ATALANTA = R"({"records": {"heroes": [{"type": "atalanta", "level": 1, "home_town": 0}]}})";
// The generator's names have to be unique and consist of letters and digits, as GoogleTest
// demands. Target 811 lies over the sea and needs ships or flying units; 2003 is reached over
// land.
INSTANTIATE_TEST_SUITE_P(, AttackTime,
                         testing::Values(Voyage{"Sirens", SIRENS, "", false, 811},
                                         Voyage{"SixtySirens", R"("siren": 60)", "", false, 811},
                                         Voyage{"Speed20", FLEET, FAST, false, 811},
                                         Voyage{"SirensAtSpeed20", SIRENS, FAST, false, 811},
                                         Voyage{"AtalantaAtSea", FLEET, ATALANTA, true, 811},
                                         Voyage{"AtalantaWithSirens", SIRENS, ATALANTA, true, 811},
                                         Voyage{"AtalantaOnLand", R"("catapult": 1)", ATALANTA, true, 2003},
                                         Voyage{"AtalantaHoldsRidersBack", R"("rider": 5)", ATALANTA, true, 2003}),
                         [](auto& row) { return row.param.name; });

// The player sends only half of the troops, so a repeated order could send the others, too.
TEST_F(Attack, MarchesOnceOrThePlayerIsToldHoweverOftenTheNewsAreLostToo) {
    enterRaid(R"("sword": 40, "rider": 5)");
    openTown(2003, "attack");
    reachAndTap(tile("sword"));
    // Sets 10 of the 40 swordsmen in the footer without touching the tile; the next line passes
    // the amount on to the tile and closes the footer.
    find<AmountFooter>()->setCurrentValueNoAmountSelectionUpdate(10);
    game().inTurn([&] { find<AmountFooter>()->updateAmountSelection(), find<AmountFooter>()->hide(); });
    rest();
    for (const auto fault : {practice::Fault::Lose, practice::Fault::Cut}) {
        servers().add({.kind = fault, .call = "ApiTownInfo.sendUnits"});
        // With the order's own failure these three cuts make four failures in a row, hence the
        // four taps on "Retry" below.
        servers().add({.kind = practice::Fault::Cut, .times = 3, .call = "ApiNotifications.mobileDummyFetch"});
        send();
        for (int time = 0; time < 4; ++time) {
            see("Retry");
            EXPECT_FALSE(isWaiting);
            tap("Retry");
            rest();
        }
        // In the round with Lose no movement has come about, and the choice of 10 is still there
        // to be sent again. In the round with Cut the order was carried out, so the loop ends
        // before these checks.
        if (fault == practice::Fault::Cut) break;
        see("Your last order may have been carried out.");
        EXPECT_THAT(movements(), SizeIs(0));
        EXPECT_EQ(tile("sword").get_value(), 10);
    }
    EXPECT_THAT(movements(), SizeIs(1));
    // Ten of 40 are gone. An order carried out twice would leave 20.
    EXPECT_EQ(total("sword"), 30);
    EXPECT_FALSE(isWaiting);
}

TEST_F(Attack, TakesHeroTypeStrategiesAndSpellAlong) {
    enterWorld("war", R"({"favor": {"athena": 0}})");
    openTown(ENEMY, "attack");
    tickHero();
    EXPECT_TRUE(sendButton().get_isEnabled()) << "the hero may go alone";
    EXPECT_EQ(tile("sword").get_value(), 0);
    choose("colonize_ship");
    const int heroBooty = get<StaticHeroesModel>().getAvailableHeroByType("atalanta")->bootyCapacity;
    // The colonize ship adds nothing to the booty, so the figure shown has to be the hero's
    // capacity alone.
    EXPECT_TRUE(heroBooty > 0 && hasText("~ " + std::to_string(heroBooty)));
    EXPECT_TRUE(hasText("100%"));
    // "Land Strategy" stands in the list twice on purpose: the second tap takes it off again, so
    // the request below must name just the naval strategy.
    for (const char* option : {"Conquest", "Great Naval Strategy", "Land Strategy", "Land Strategy", "Heroic Strength"})
        tapOption(option);
    EXPECT_FALSE(sendButton().get_isEnabled()) << "Athena's favor is short";
    see("Not enough favor");
    // Choosing another spell replaces the one that lacks favor, and this makes the order possible
    // again.
    tapOption("Fair Wind");
    send();

    const JsonValue request = sent("sendUnits").at(0);
    EXPECT_EQ(request["params"].write(), R"({"colonize_ship":1,"heroes":"atalanta"})");
    EXPECT_EQ(request["sending_type"].text(), "attack_takeover");
    EXPECT_EQ(request["attacking_strategies"].write(), R"(["regular","naval_battle_strategy_epic"])");
    EXPECT_EQ(request["power_id"].text(), "fair_wind");
    // The id in the request is the town that sends, not the target.
    EXPECT_EQ(request["id"].integer(), get<TownModel>().get_activeTownId());
    EXPECT_EQ(total("colonize_ship"), 0);
    EXPECT_TRUE(hasText("This hero is already attacking."));
}

TEST_F(Attack, OverLandInAWorldWithoutMoraleAndHeroes) {
    enterRaid(R"("sword": 40)");
    // The features are turned off before the tab opens, so it is built without these parts.
    get<FeatureModel>().isMoraleEnabled = get<FeatureModel>().isHeroesEnabled = false;
    openTown(2003, "attack");
    choose("sword");
    EXPECT_TRUE(hasText("Maximum booty"));
    EXPECT_FALSE(hasText("Morale"));
    EXPECT_FALSE(hasText("Select hero"));
    send();
    EXPECT_THAT(game().takeSounds(), Contains(HasSubstr(SoundNames::ATTACK_CITY_FARMTOWN_GROUND)));
}

TEST_F(Attack, OnAnAllyIsConfirmedFirst) {
    enterWorld("war");
    openTown(ALLY, "attack");
    choose("bireme");
    send();
    see("Attack on an alliance member");
    // Going back from the question must count as a refusal: nothing is sent, and the units stay
    // chosen for the next try.
    back();
    EXPECT_THAT(sent("sendUnits"), IsEmpty());
    send();
    tap("OK");
    rest();
    EXPECT_EQ(total("bireme"), 0);

    pass(10);
    choose("big_transporter");
    send();
    // Drops the earlier calls, so that the check after the change of town sees just what happens
    // from here on.
    takeCalls();
    see("Attack on an alliance member");
    play("town 1");
    seeNo("Attack on an alliance member");
    rest();
    EXPECT_THAT(sent("sendUnits"), IsEmpty()) << "the units were chosen in another town";
    play("town 0\n rest");

    get<PlayerSettingsModel>().saveConfirmationPromptsSetting(
        ConfirmationPromptsSettingsData::ATTACK_ON_ALLIANCE_MEMBER, false);
    choose("attack_ship");
    send();
    EXPECT_EQ(total("attack_ship"), 0);
}

TEST_F(Attack, TellsOfEveryNightThatItWouldArriveIn) {
    enterWorld("war");
    const auto night = make<AttackData>();
    night->parseMetaData(JsonValue::parse(R"({"night_starts_at_hour": 22, "night_duration": 8})"));
    // Gives an hour on the server's clock as milliseconds since 1970, on day 20000. The difference
    // to UTC is taken off here because the clock adds it.
    const auto at = [](double hour) { return (20000 * 24 + hour) * 3600e3 - DateUtils::diffLocalServerToUTC; };
    for (const auto& [hour, isNight] :
         {std::pair{21.99, false}, {22, true}, {2, true}, {5.99, true}, {6, false}, {50, true}})
        EXPECT_EQ(night->isNightAt(at(hour)), isNight) << hour;

    const std::string notice = "Night bonus is active - defender's strength is doubled";
    const double hour = (get<HeartbeatModel>().get_currentServertime() + DateUtils::diffLocalServerToUTC) / 3600e3;
    // Rounding down puts the start between one and two hours ahead. At 13.4 it is 15, so the night
    // has not begun, but a slow ship arrives in it.
    inWorld([&](practice::World& world) { world.settings()["night_starts_at_hour"] = (int(hour) + 2) % 24; });
    openTown(ENEMY, "attack");
    EXPECT_FALSE(hasText(notice));
    choose("colonize_ship");
    see(notice);  // the notice must be visible, above the button
    // The first tap chooses all units, the second none. Without a choice there is no arrival to
    // judge, and the notice goes.
    tap("#selectAll"), tap("#selectAll");
    EXPECT_FALSE(hasText(notice));
    // By now the night itself has begun, so the notice stands although nothing is chosen.
    pass(2 * 3600);
    EXPECT_TRUE(hasText(notice));
}

TEST_F(Attack, LateAnswersAreNotTakenForAnotherTownOrTarget) {
    enterWorld("war");
    const auto delay = [&](const char* method) {
        servers().add(
            {.kind = practice::Fault::Delay, .milliseconds = 3000, .call = std::string("ApiTownInfo.") + method});
    };
    delay("getDetailedAttackInfoWithResearches");
    goToTown(ENEMY, "attack");
    pass(1);
    play("town 1");
    pass(5);
    // The first town's answer was due after three seconds, when the second town was already
    // active. The 90 swordsmen are the second town's and must not be overwritten.
    EXPECT_EQ(total("sword"), 90);

    choose("big_transporter");
    delay("sendUnits");
    // Taps the button without resting, so that the town changes while the order is still on its
    // way.
    tap(&sendButton());
    play("town 0");
    pass(5);
    EXPECT_EQ(total("big_transporter"), 22);

    delay("getDetailedAttackInfoWithResearches");
    goToTown(STRANGER, "support");
    pass(1);
    EXPECT_TRUE(isWaiting);
    game().inTurn([&] { find<BaseScreenHolder>()->onChangeScreen("citySkin"); });
    // Only about 1.1 of the three seconds have passed, so it is leaving the page that ends the
    // waiting, and not the answer.
    pass(0.1);
    EXPECT_FALSE(isWaiting);
}

TEST_F(Attack, KeepsNothingOfTheLastTownWhenTheNextCannotBeRead) {
    enterWorld("war");
    openTown(ENEMY, "attack");
    // Leaves the footer open, which has to close together with the old town's tiles when the next
    // town fails to load.
    reachAndTap(tile("sword"));
    servers().add({.kind = practice::Fault::Cut, .call = READ});
    play("town 1");
    see("Retry");
    EXPECT_FALSE(hasText("Select all units"));
    EXPECT_FALSE(sendButton().get_isEnabled());
    rest();
    EXPECT_FALSE(find<AmountFooter>());
    tap("Retry");
    rest();
    EXPECT_EQ(total("sword"), 90);
    choose("sword");
    EXPECT_TRUE(sendButton().get_isEnabled());
}

TEST_F(Attack, OffersAHeroOnceHeIsCuredAndLeadsToTheHeroesWithoutOne) {
    enterWorld("war", R"({"records": {"heroes": [{"cured_in": 60}]}})");
    openTown(ENEMY, "attack");
    EXPECT_TRUE(hasText("This hero is wounded and cannot attack."));
    reachAndTap(tile("sword"));
    type("4");
    // The hero is cured during this minute, while the footer is open with a half-typed amount.
    for (int step = 0; step < 6; ++step) pass(10);
    type("5");
    key("return");
    rest();
    EXPECT_EQ(tile("sword").get_value(), 45) << "the tab is read anew when the amount is set, and keeps it";

    servers().add({.kind = practice::Fault::Delay, .milliseconds = 2000, .call = READ});
    // Midnight makes the tab read again. The answer takes two seconds and comes between the two
    // digits, within the three seconds that pass.
    game().inTurn([&] { get<LocalMidnightSignal>().dispatch(); });
    reachAndTap(tile("sword"));
    type("6");
    pass(3);
    type("7");
    key("return");
    rest();
    EXPECT_EQ(tile("sword").get_value(), 67) << "the answer waits, too";
    tickHero();
    EXPECT_TRUE(sendButton().get_isEnabled());

    play("town 1\n rest");
    EXPECT_FALSE(sendButton().get_isEnabled());
    // The second town has no hero to offer. The selector then has a button in place of the
    // checkbox, and it asks for the heroes' page.
    reachAndTap(*firstIn<ButtonWithLabelCropper>(*firstIn<HeroSelector>(screen())));
    EXPECT_EQ(asked->get_viewstateId(), ViewStates::HEROES);
}

TEST_F(Attack, TakesAHeroAsSoonAsHeHasArrived) {
    enterWorld("war", R"({"records": {"heroes": [{"town_arrival_in": 90}], "movements": [], "takeovers": []}})");
    openTown(ENEMY, "attack");
    choose("sword");
    EXPECT_TRUE(hasText("This hero has been assigned and is still traveling."));
    pass(95);
    rest();
    // The tab has been read anew for the arrival, and the swordsmen chosen before must still be
    // chosen.
    EXPECT_EQ(tile("sword").get_value(), total("sword"));
    tickHero();
    send();
    EXPECT_EQ(sent("sendUnits").at(0)["params"]["heroes"].text(), "atalanta");
}

TEST_F(Attack, KeepsWhatIsChosenWhileThePlayerLooksElsewhere) {
    // The two towns have different numbers of swordsmen, so an amount of 50 or 60 tells which town
    // it belongs to.
    enterWorld("war", R"({"towns": [{"units": {"sword": 50}}, {"units": {"sword": 60}}]})");
    openFromRing(STRANGER, "Attack");
    choose("sword");
    tapOption("Conquest");
    tapOption("Fair Wind");
    tickHero();
    tap("Reserved for");
    rest();
    EXPECT_FALSE(find<AttackScreen>());
    back();
    // The choice is checked as a whole, since going back has to restore units, attack type, hero
    // and spell together.
    const AttackVo attack = find<AttackScreen>()->get_choice();
    EXPECT_EQ(attack.units, (UnitCounts{{"sword", 50}}));
    EXPECT_EQ(std::tuple(attack.type, attack.heroType, attack.powerId),
              std::tuple("attack_takeover", "atalanta", "fair_wind"));
    EXPECT_TRUE(sendButton().get_isEnabled());

    play("town 1\n rest");
    EXPECT_EQ(tile("sword").get_value(), 0) << "the chosen units were another town's";
    choose("sword");
    reachAndTap(*firstIn<ButtonWithLabelCropper>(*firstIn<HeroSelector>(screen())));
    back();
    EXPECT_EQ(tile("sword").get_value(), 60);
    switchTab("info");
    switchTab("attack");
    EXPECT_EQ(tile("sword").get_value(), 60);
    switchTab("info");
    // The town changes while another tab is open, so the attack tab has to notice it when it is
    // shown again.
    play("town 0");
    switchTab("attack");
    EXPECT_EQ(tile("sword").get_value(), 0) << "they were another town's, though the player has changed it elsewhere";
}

TEST_F(Attack, SaysWhyNobodyCanMarch) {
    enterWorld("war", R"({"worlds": {"de1": {"other_towns": {"815": {"protection_ends_in": 400}}}}})");
    openFromRing(PROTECTED, "Attack");
    see("This city is under protection.");
    EXPECT_FALSE(shows("Select all units"));
    checkPicture();
    switchTab("support");
    see("Select units");
    switchTab("attack");
    // The protection ends after 400 seconds. The open tab has to become usable by itself, without
    // being opened again.
    pass(400);
    see("Select units");

    openTown(get<TownModel>().get_activeTownId(), "info");
    for (const char* tab : {"attack", "support", "sendResources", "spy"}) {
        switchTab(tab);
        EXPECT_TRUE(shows("A city cannot be its own target.")) << tab;
    }
    // The spy tab is still open. With the other town active, the page's town is no longer its own
    // target, so the tab gives its next reason, the lack of silver.
    play("town 1");
    see("You need at least 1,000 silver coins");
    switchTab("attack");
    see("Select units");
    tap("#selectAll");
    seeNo("Select units");
}

TEST_F(Attack, StaysUsableWhenTheSameTownCannotBeReadAgain) {
    enterWorld("war");
    openTown(ENEMY, "attack");
    choose("sword");
    servers().add({.kind = practice::Fault::Refuse, .call = READ});
    game().inTurn([&] { screen().bubble(InjuryOverlay::INJURY_CURED); });
    rest();
    // One read from opening the tab and one from the cured hero. The second was refused, and the
    // first one's units must remain usable.
    EXPECT_THAT(sent(READ), SizeIs(2));
    EXPECT_TRUE(sendButton().get_isEnabled());
}

TEST_F(Attack, SupportUsesTheBerthsAndStaysOnItsTab) {
    enterRaid(R"("sword": 52, "griffin": 1, "big_transporter": 2, "bireme": 1)");
    // With this research the two transporters carry 52, where they carry 40 in ARaidOverTheSea.
    // Exactly all 52 swordsmen fit.
    inWorld([&](practice::World& world) {
        (*world.find("towns", get<TownModel>().get_activeTownId()))["researches"] = {{"berth", true}};
    });
    openFromRing(VICTIM, "Support");
    tap("#selectAll");
    see("Capacity: 52/52");
    takeCalls();
    send();
    ASSERT_THAT(movements(), SizeIs(1));
    EXPECT_EQ(practice::text(movements()[0], "type"), "support");
    EXPECT_EQ(total("sword"), 0);
    EXPECT_FALSE(tile("sword").get_touchable());
    EXPECT_THAT(takeCalls(), testing::Not(Contains(READ))) << "the order's answer tells who has left";

    recruit("sword", 7);
    EXPECT_EQ(total("sword"), 7);
    // Seven recruits cause a single read, and the tab must not ask once for each soldier.
    EXPECT_THAT(takeCalls(), Contains(READ).Times(1)) << "however many soldiers the news tell of";
    choose("sword");
    recruit("sword", 3);
    EXPECT_EQ(total("sword"), 10);
    // All seven were chosen. When three more arrive, the total grows to 10, but the amount is not
    // raised to match.
    EXPECT_EQ(tile("sword").get_value(), 7) << "the choice stays";
}

TEST_F(Attack, TakesTheSoldiersOfARewardThatIsCollectedOverIt) {
    enterWorld("empire",
               R"({"records": {"quests": [{"quest": "RecruitSwordsmanQuest", "state": "satisfied", "read": true}]}})");
    openTown(965, "attack");
    // Opens the quest over the attack tab, which stays in place beneath it and has to take in the
    // five new swordsmen.
    game().inTurn([&] {
        get<NavigationSignal>().to(ViewStates::QUEST_SCREEN,
                                   get<QuestModel>().getQuestByProgressableId("RecruitSwordsmanQuest"));
    });
    see("Collect reward");
    const int before = total("sword");
    tap("Collect reward");
    seeNo("Collect reward");
    pass(5);
    EXPECT_EQ(total("sword"), before + 5);
}

class PortalHolder : public BaseScreenHolder {
    void preinitialize() override {
        // The tab ids matter beyond navigation: the order carries the id as its sending_type, as
        // the test below checks.
        addTabbarScreen("portal_attack_olympus", "Portal attack", Factory<DisplayObject>::of<AttackScreen>());
        addTabbarScreen("portal_support_olympus", "Portal support", Factory<DisplayObject>::of<SupportScreen>());
    }
};

// The practice world has no temples to attack yet, so a town stands in for one, and refuses.
TEST_F(Attack, ThroughAPortalTakesItsTimeToo) {
    // Has to be set before the world is entered, so that "portal" is known as a page when the
    // client is wired.
    settings.wire = [](Wiring& wiring) { wiring.holder<PortalHolder>("portal"); };
    enterWorld("empire");
    get<OlympusStatusModel>().portalTravelTimeInSeconds = 7200;
    openTown(2003, "attack");
    choose("rider");
    // The time without a portal is measured from the same town to the same target, so the two
    // hours of the portal are the sole difference.
    const int direct = screen().get_longestDuration();

    game().inTurn([&] { get<NavigationSignal>().to("portal", make<TargetElementVO>(2003)); });
    for (const auto& [tab, label] :
         {std::pair{"portal_attack_olympus", "Attack Olympus"}, {"portal_support_olympus", "Support Olympus"}}) {
        // Gives the notice of the last round's refusal time to go before the next tab is used.
        pass(10);
        switchTab(tab);
        choose("rider");
        EXPECT_EQ(screen().get_longestDuration(), direct + 7200);
        servers().add({.kind = practice::Fault::Refuse, .call = "ApiTownInfo.sendUnits"});
        tap(label);
        rest();
        EXPECT_EQ(sent("sendUnits").at(0)["sending_type"].text(), tab);
    }
    const auto& model = get<AttackTownModel>();
    // Town or temple is decided by the id alone: 901 leads to the temples' interface, where 2003
    // above was handled as a town.
    EXPECT_EQ(model.getApiNameForTownOrTemple(901), "ApiTempleInfo");
    EXPECT_EQ(model.getApiVersionForTownOrTempleForAttackInfo(901), 1);
}

}  // namespace
}  // namespace korvadia
