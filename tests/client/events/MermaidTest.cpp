/*
 * Plays the mermaid's visit: she welcomes the player once, gives her gift, disappears and returns
 * with another after midnight. Her figure in town follows the visibility in MermaidModel, but with
 * a delay, so the tests distinguish short waits of 0.2 seconds from the 3 that let her leave.
 * Changes on the server reach the game through fetchNews(), while the last test updates the model
 * directly to get the timing exact.
 */
#include "models/happenings/MermaidModel.h"
#include "models/quests/QuestSignals.h"
#include "models/town/TownModel.h"
#include "practice/Town.h"
#include "server/sync/RemoteNotificationModel.h"
#include "support/GameTest.h"
#include "widgets/events/MermaidMapAnimationUi.h"

namespace korvadia {
namespace {

struct MermaidStory : GameTest {
    bool isInTown() {
        const auto* const mermaid = find<MermaidMapAnimationUi>();
        return mermaid && mermaid->get_isSeen();
    }
    void tapMermaid() {
        // She has to be dragged into reach before the tap, and the greeting shows that her window
        // has opened.
        play("drag 400,600 300,300\n rest");
        tap(find<MermaidMapAnimationUi>());
        see("smiles at you");
    }
    void fetchNews() {
        get<RemoteNotificationModel>().triggerManualNotificationDataUpdate();
        pass(2);
    }
};

TEST_F(MermaidStory, TheMermaidGivesOnceADayAndWarnsOfWhatIsLost) {
    // Without the benefits and event 2 no other event opens a window over hers.
    enter("events", R"({"worlds": {"de1": {"benefits": null, "events": {"2": null}}}})");
    see("Have you heard the singing");
    back();
    open("TownOverview");
    // Switching the view loads the town anew, which must not bring the welcome a second time.
    for (const char* view : {"Map", "City"}) tap(view), pass(2);
    EXPECT_FALSE(shows("Have you heard the singing"));
    EXPECT_TRUE(isInTown());

    inWorld([](practice::World& world) {
        for (auto& [id, town] : world.table("towns")) {
            practice::receive(world, town, {90000, 90000, 90000});
            // The stores are full and then 100 wood is taken out: there is room for part of the
            // gift, so accepting it must warn first.
            practice::pay(world, town, {100, 0, 0});
            // The client has to be told of the new stores, or it would not know that the gift goes
            // to waste.
            practice::tellTown(world, town);
        }
    });
    fetchNews();
    tapMermaid();
    shot("mermaid-gift");
    tap("Accept gift");
    see("Waste resources?");
    tap("No");
    rest();
    EXPECT_TRUE(shows("smiles at you"));

    play("fault cut ApiRewardItem.execute");
    tap("Accept gift");
    tap("Yes");
    see("Retry");
    tap("Retry");
    pass(3);
    EXPECT_FALSE(shows("smiles at you")) << "all overlays have closed";
    EXPECT_FALSE(isInTown());
    EXPECT_EQ(std::ranges::count(takeCalls(), "ApiRewardItem.execute"), 1);
    const TownVo& town = *get<TownModel>().get_activeTown();
    // Only the missing 100 wood fits in; the rest of the gift is cut off at the storage limit.
    EXPECT_EQ(town.resources->get_wood(), town.storage);

    pass(2.5 * 3600);  // until after midnight
    fetchNews();
    EXPECT_TRUE(isInTown()) << "with another gift";
    EXPECT_FALSE(shows("Have you heard the singing"));
}

TEST_F(MermaidStory, ATakenGiftIsGoneThoughTheNewsDoNotTellOfIt) {
    enter("events", R"({"worlds": {"de1": {"benefits": null, "events": {"2": null}}}})");
    see("Have you heard the singing");
    back();
    open("TownOverview");
    // The server keeps back the mermaid's record, so the client has to let her go on the success
    // of the call alone.
    servers().add({.kind = practice::Fault::Withhold, .record = "Mermaid"});
    tapMermaid();
    tap("Accept gift");
    pass(3);
    EXPECT_FALSE(shows("smiles at you"));
    EXPECT_FALSE(isInTown());
}

TEST_F(MermaidStory, TheMermaidStaysIfSheIsBackAtOnceAndLeavesBeforeThePlayersEyes) {
    enter("events", R"({"worlds": {"de1": {"benefits": null, "events": {"2": null}}}})");
    see("Have you heard the singing");
    back();
    open("TownOverview");
    // The wait is shorter than her leaving takes, so two tells in a row meet her while she is
    // still there.
    const auto tell = [this](const char* record) {
        game().inTurn([&] { get<MermaidModel>().update(JsonValue::parse(record)); });
        pass(0.2);
    };
    tell(R"({"visible": false})");
    tell(R"({"visible": true})");
    // another reward, or an answer that has brought the next gift
    game().inTurn([&] { get<RewardsSignalMap>().dispatch(RewardsSignalMap::ON_USE_REWARD_SUCCESS); });
    pass(3);
    EXPECT_TRUE(isInTown());

    tell(R"({"visible": false})");
    // Another screen hides the town while she is due to leave, so her going waits for the player:
    // she is still there right after the return and gone 3 seconds later.
    open("StorageScreen");
    pass(3);
    play("back");
    EXPECT_TRUE(isInTown());
    pass(3);
    EXPECT_FALSE(isInTown());
}

}  // namespace
}  // namespace korvadia
