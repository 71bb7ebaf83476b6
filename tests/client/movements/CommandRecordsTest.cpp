/*
 * Checks how the client turns records of commands into IngameCommandData and how the command list
 * keeps in step with the server. The first tests parse JSON directly and compare fields or a
 * one-line summary of each command. The later ones play the server: they push a CommandsMenuBubble
 * record or answer a call, let time pass where it matters, and look at what was heard and which
 * calls went out. Taking what was heard or called also empties it, so an expectation covers only
 * the stretch since the one before.
 */
#include "models/activities/ActivitiesCommandsModel.h"
#include "models/activities/ActivitiesSignalMap.h"
#include "models/activities/AttackNotificationSignals.h"
#include "models/activities/CommandFactory.h"
#include "models/activities/CommandsMenuBubbleModel.h"
#include "models/conquest/ConquestData.h"
#include "models/conquest/ConquestPageLoader.h"
#include "models/town/TownModel.h"
#include "support/ToldWorld.h"

namespace korvadia {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class ToldCommands : public ToldWorld, public Listener {
protected:
    // Three kinds of news go into one list, so a test also checks their order: "list" for an
    // updated list, "!" for the alarm, and the bare id for a completed command.
    ToldCommands() {
        enter(R"({"feature_flags":{},"towns":{"1":{"id":1},"2":{"id":2}},"ground_units_map":["sword","slinger"]})", 1);
        auto& signals = get<ActivitiesSignalMap>();
        signals.add(signals.ON_TOWN_ACTIVITIES_MOVEMENTS_UPDATED, this, [this] { heard.push_back("list"); });
        signals.add(signals.ON_COMMAND_COMPLETED, this, [this](const std::string& id) { heard.push_back(id); });
        get<AttackNotificationSignals>().add(AttackNotificationSignals::SHOW, this, [this] { heard.push_back("!"); });
    }

    // The parser takes a list, hence the brackets. The moment is in milliseconds and lies inside
    // second 100, so a revolt that starts at 100 has begun and one that starts at 101 has not.
    static Ref<IngameCommandData> parsed(const std::string& json) {
        return IngameCommandData::parseList(JsonValue::parse("[" + json + "]"), 100'900).front();
    }
    // A record of commands. Each is so many seconds away, and has that number as its id.
    static std::string bubble(std::initializer_list<int> seconds, int attacks = 0) {
        // The total is independent of the list: bubble({600}, 2) lists one attack but claims two,
        // so the second must be aimed at another town.
        std::string all;
        for (const int second : seconds)
            all += (all.empty() ? "" : ",") + JsonValue::object()
                                                  .set("command_id", second)
                                                  .set("arrival_at", NOW + second)
                                                  .set("incoming_attack", attacks > 0)
                                                  .view()
                                                  .write();
        return R"({"synced":true,"incoming_attacks_total":)" + std::to_string(attacks) + R"(,"unit_movements":[)" +
               all + "]}";
    }
    CommandsMenuBubbleModel& model() { return get<CommandsMenuBubbleModel>(); }
    std::vector<std::string> takeHeard() { return std::exchange(heard, {}); }

    std::vector<std::string> heard;
};

// Flags appear only when set. A missing town name leaves two spaces, as in "4 running_takeover 500
// detail".
std::string summaryOf(const IngameCommandData& c) {
    return c.id + " " + c.commandType + " " + std::to_string(toInt(c.finishAt)) + " " + c.destinationTownName +
           (c.isIncoming ? " in" : "") + (c.isCancelable ? " cancel" : "") +
           (c.get_hasDetailScreen() ? " detail" : "") + (c.canFetchAdditionalData ? " fetch" : "");
}

// The town's own name, or that of a farm town, wins over destination_town_name. The prefix
// attack_takeover_ is cut off the id, while espionage_ stays, because cancelling needs it later.
TEST_F(ToldCommands, ARecordOfTheOverviewSaysWhatKindItIs) {
    // For a revolt the type depends on the clock: before started_at it is arising and counts down
    // to that (101), afterwards it is running and counts down to finished_at (900). The last
    // record has the command_type "command" and keeps its plain type and its arrival.
    const std::pair<const char*, const char*> cases[]{
        {R"({"id":1,"type":"support","arrival_at":500,"town":{"name":"A"},"destination_town_name":"B","cmd_return":1})",
         "1 support 500 A in detail fetch"},
        {R"({"id":"espionage_2","type":"attack_spy","destination_town_name":"B","cancelable":true})",
         "espionage_2 attack_spy 0 B cancel detail"},
        {R"({"id":3,"type":"farm_attack","farm_town_name":"C","destination_town_name":"B"})",
         "3 farm_attack 0 C detail fetch"},
        {R"({"id":"attack_takeover_4","command_type":"attack_takeover","arrival_at":500})",
         "4 running_takeover 500  detail"},
        {R"({"id":5,"type":"revolt","started_at":101,"finished_at":900})", "5 arising_revolt 101  fetch"},
        {R"({"id":6,"type":"revolt","started_at":100,"finished_at":900})", "6 running_revolt 900  fetch"},
        {R"({"id":7,"type":"revolt","command_type":"command","arrival_at":500})", "7 revolt 500  detail fetch"}};
    for (const auto& [json, summary] : cases) EXPECT_EQ(summaryOf(*parsed(json)), summary);
}

TEST_F(ToldCommands, ARecordFindsItsUnitsBootyAndLinks) {
    const auto full = parsed(R"({"id":9,"slinger":3,"sword":2,"archer":0,"booty_id":5,"booty_wood":7,"booty_favor":12,
        "townurl_base64_origin":"<a href=\"#\">A</a>","is_quest":true,"cap_of_invisibility_effective_until":50})");
    // Two units remain of the three named, in the order of ground_units_map and not of the record:
    // sword comes first although slinger was written first.
    ASSERT_EQ(full->units->size(), 2u);
    EXPECT_EQ(full->units->front()->id, "sword");
    EXPECT_EQ(full->units->back()->total, 3);
    EXPECT_EQ(full->bootyResources->get_wood(), 7);
    EXPECT_EQ(full->bootyResources->favor, 12);
    // An end can be opened only if its text holds a link; the plain "A" further down does not
    // count.
    EXPECT_TRUE(full->isOriginOpenable);
    EXPECT_FALSE(full->isDestinationOpenable);
    // NaN stands for no such time and equals nothing, itself included, so it has to be tested with
    // isnan. The copy has none although the record gave 50.
    EXPECT_TRUE(std::isnan(full->clone()->capOfInvisibilityEffectiveUntilInSeconds));

    // A booty_id of "0" means no booty, even with booty_wood beside it.
    const auto bare = parsed(R"({"booty_id":"0","booty_wood":7,"townurl_base64_origin":"A"})");
    EXPECT_FALSE(bare->bootyResources);
    EXPECT_FALSE(bare->isOriginOpenable);
    EXPECT_TRUE(std::isnan(bare->capOfInvisibilityEffectiveUntilInSeconds));
}

TEST_F(ToldCommands, AllKindsOfATownStandInOneListByArrival) {
    std::vector<std::string> listed;
    // Each kind keeps its id and its end under other keys, and a group may be an array or an
    // object. Colonization 5 arrives at 5 but is sorted under 50, when its founding ends; number 4
    // has a 0 there and so counts by its arrival at 20.
    for (const auto& command : CommandFactory::parseCommandList(JsonValue::parse(R"({
        "unit_movements":[
            {"command_id":1,"type":"attack","arrival_at":70,"cancelable":true,"town":{"name":"A"}},
            {"command_id":2,"type":"support","arrival_at":10,"cancelable":true,"incoming":true,"town":{"name":"B"}}],
        "spy_movements":{"x":{"spying_id":3,"arrival_at":60,"cancelable":true,"town_name":"C"}},
        "colonization_commands":[{"colonization_id":4,"arrival_at":20,"colonization_finished_at":0},
                                 {"colonization_id":5,"arrival_at":5,"colonization_finished_at":50}],
        "conqueror_units":[{"unit_id":6,"conquest_finished_at":30,"town_name":"D"}],
        "revolts":{"beyond":{"arising":[{"revolt_id":7,"started_at":40,"finished_at":99,"town_name":"E"}]},
                   "in_current_town":{"running":[{"revolt_id":8,"started_at":1,"finished_at":80,"town_name":"F"}]}}})")))
        listed.push_back(summaryOf(*command));
    // Support 2 was sent as cancelable but is incoming, so it loses the flag. Revolts count as
    // incoming only under in_current_town.
    EXPECT_THAT(listed, ElementsAre("2 support 10 B in detail fetch", "4 colonization 20 City foundation fetch",
                                    "6 running_takeover 30 D detail fetch", "7 arising_revolt 40 E fetch",
                                    "5 colonization 50 City foundation fetch", "3 attack_spy 60 C cancel",
                                    "1 attack 70 A cancel detail fetch", "8 running_revolt 80 F in fetch"));
}

TEST_F(ToldCommands, TheFirstArrivalIsToldAndAskedAboutButStaysListed) {
    change("CommandsMenuBubble", bubble({-1, 20, 10}, 2));
    EXPECT_THAT(takeHeard(), ElementsAre("!", "list"));
    // The arrival is told 1.5 seconds after it is due: 10 seconds plus 1500 ms makes 11'500, and
    // one millisecond earlier nothing may be heard.
    loop.advance(11'499);
    EXPECT_THAT(takeHeard(), IsEmpty());
    loop.advance(1);
    EXPECT_THAT(takeHeard(), ElementsAre("10"));
    EXPECT_THAT(takeCalls(), ElementsAre("ApiNotifications.mobileDummyFetch"));
    // Of -1, 20 and 10 two remain: the one already past was not taken in, while 10 has arrived but
    // waits for the server's word before it goes.
    EXPECT_EQ(model().get_activities()->commands.size(), 2u);
    answer("null");  // the answer with the news was lost
    // As the answer brought no new list, the question is repeated after a second.
    loop.advance(1000);
    EXPECT_THAT(takeCalls(), ElementsAre("ApiNotifications.mobileDummyFetch"));

    // The new list settles the matter, so the questions stop until the next arrival. That one, at
    // 20, falls after leave() and must no longer be told.
    change("CommandsMenuBubble", bubble({20}));
    loop.advance(5000);
    EXPECT_THAT(takeCalls(), IsEmpty());
    leave();
    loop.advance(60'000);
    EXPECT_THAT(takeHeard(), ElementsAre("list"));
    EXPECT_FALSE(model().get_activities());
    EXPECT_FALSE(model().getCommandsForTownById(1));
}

TEST_F(ToldCommands, AttacksOnOtherTownsAreAskedAboutUntilTheyAreOver) {
    // The total of 2 exceeds the one attack listed here, and no arrival time is known for the
    // other, so the client can only keep asking. The pause doubles each time.
    change("CommandsMenuBubble", bubble({600}, 2));
    for (const int pause : {1000, 2000, 4000}) {
        loop.advance(pause - 1);
        EXPECT_THAT(takeCalls(), IsEmpty());
        loop.advance(1);
        EXPECT_THAT(takeCalls(), ElementsAre("ApiNotifications.mobileDummyFetch"));
        answer("null");
    }
    // Now the total matches the list, and the listed attack is still far off, so there is nothing
    // left to ask.
    change("CommandsMenuBubble", bubble({600}, 1));
    loop.advance(60'000);
    EXPECT_THAT(takeCalls(), IsEmpty());
}

TEST_F(ToldCommands, AListThatIsOutOfStepIsAskedForAgainAfterGrowingPauses) {
    // Told three times at once, the client must still ask only one question.
    const auto tellOutOfStep = [this] {
        for (int time = 0; time < 3; ++time) change("CommandsMenuBubble", R"({"synced":false})");
    };
    const auto expectQuestions = [&] {
        for (const int pause : {1000, 2000, 4000}) {
            tellOutOfStep();
            loop.advance(pause - 1);
            EXPECT_THAT(takeCalls(), IsEmpty());
            loop.advance(1);
            EXPECT_THAT(takeCalls(), ElementsAre("ApiCommandsMenuBubble.forceUpdate"));
            answer("null");
        }
        // Leaves a question pending, so that whatever follows has to drop it.
        tellOutOfStep();
    };
    expectQuestions();
    // A list in step cancels the pending question and also sets the pause back; otherwise the next
    // round would not begin at 1000 again.
    change("CommandsMenuBubble", bubble({}));
    loop.advance(60'000);
    EXPECT_THAT(takeCalls(), IsEmpty());
    expectQuestions();
    // A change of town asks at once instead of waiting out the pause, and starts the pauses afresh
    // too.
    get<TownModel>().set_activeTown(get<TownModel>().getTownById(2));
    EXPECT_THAT(takeCalls(), ElementsAre("ApiCommandsMenuBubble.forceUpdate"));
    answer("null");
    expectQuestions();
    leave();
    loop.advance(60'000);
    EXPECT_THAT(takeCalls(), IsEmpty());
}

TEST_F(ToldCommands, AListBelongsToTheTownThatItsCallNamed) {
    model().forceUpdate();
    // The town changes while the call for town 1 is still open, so its answer arrives when town 2
    // is active.
    get<TownModel>().set_activeTown(get<TownModel>().getTownById(2));
    const auto notice = JsonValue::object()
                            .set("type", "backbone")
                            .set("subject", "CommandsMenuBubble")
                            .set("param_str", R"({"CommandsMenuBubble":)" + bubble({10}, 1) + "}");
    // The text is pasted into the answer as it stands, which is why it can end the null result and
    // add notifications beside it.
    answer(R"(null,"notifications":[)" + notice.view().write() + "]");
    EXPECT_THAT(takeHeard(), IsEmpty());
    // The list is filed under town 1, and nothing is announced, not even the attack in it, because
    // the active town has no list yet.
    ASSERT_TRUE(model().getCommandsForTownById(1));
    EXPECT_FALSE(model().getCommandsForTownById(2));
    EXPECT_FALSE(model().get_activities());
}

TEST_F(ToldCommands, DetailsComeInACopyAndASpyIsCancelledByItsNumber) {
    auto& commands = get<ActivitiesCommandsModel>();
    Ref<IngameCommandData> told;
    get<ActivitiesSignalMap>().add(ActivitiesSignalMap::ON_COMMAND_DETAILS_AVAILABLE, this,
                                   [&](Ref<IngameCommandData> command) { told = command; });
    const auto listed = parsed(R"({"id":4,"type":"support","cmd_return":true})");
    commands.getCommandDetails(listed);
    // A refusal ends this attempt without the call for the powers, and must not block the next
    // one.
    answer("false");
    commands.getCommandDetails(listed);
    answer(R"({"cancelable":true,"units":{"sword":5},"command":{"sender_name":"Ajax"}})");
    // The details are told only after this second answer. A power the client does not know is left
    // out.
    answer(R"({"powers_of_gods":{"unheard_of":{"favor":5}}})");
    ASSERT_TRUE(told);
    EXPECT_EQ(told->senderName, "Ajax");
    // The answer says cancelable, but the command is on its way back (cmd_return), which weighs
    // more.
    EXPECT_FALSE(told->isCancelable);
    EXPECT_THAT(told->availablePowers, IsEmpty());
    EXPECT_THAT(*listed->units, IsEmpty());

    // The type picks the call for spies, and the prefix is cut off: espionage_42 is sent as "42".
    commands.cancelCommand(parsed(R"({"id":"espionage_42","type":"attack_spy"})"));
    EXPECT_THAT(takeCalls(),
                ElementsAre(R"(ApiCommands.getCommandAsArray {"command_id":"4"})",
                            R"(ApiCommands.getCommandAsArray {"command_id":"4"})",
                            R"(ApiCommands.god {"command_id":"4"})", R"(ApiCommands.cancelEspionage {"id":"42"})"));
}

TEST_F(ToldCommands, PublishedConquestsComeInPagesOfTheFirstAnswersSize) {
    const auto loader = createPublishedConquestsPageLoader(context.injector);
    // The item is handed out before its data is there; the answer fills this same object, so a
    // view may hold on to it.
    const auto first = as<ConquestData>(loader->get_dataProvider()->getItemAt(0));
    answer(R"({"conquests":[{"public_id":"c1"}],"conquests_total":50,"conquests_length":20})");
    EXPECT_EQ(first->publicId, "c1");
    // With 20 to a page, item 45 lies on the third one, so the offset is 45 / 20 * 20 = 40. The
    // page between is not loaded.
    loader->get_dataProvider()->getItemAt(45);
    EXPECT_THAT(takeCalls(), ElementsAre(R"(ApiConquest.getSharedConquests {"offset":0})",
                                         R"(ApiConquest.getSharedConquests {"offset":40})"));
}

}  // namespace
}  // namespace korvadia
