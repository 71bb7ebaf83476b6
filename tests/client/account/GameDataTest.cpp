/*
 * Checks how a world's initial data is loaded and where a finished login leads. The fixture
 * gathers what six signals tell in one vector, so a test sees their order as well as their
 * presence. Its constructor enters a world whose login names town 5; a test then starts a load or
 * a login, answers the request by hand and takes the list. Taking empties it, so an expectation
 * covers just the time since the one before.
 */
#include "foundation/device/DeviceStorageHelper.h"
#include "messages/ViewStates.h"
#include "models/account/GameDataInitializer.h"
#include "models/account/LoginCompletion.h"
#include "models/account/WorldLoginSequencer.h"
#include "support/ToldWorld.h"

namespace korvadia {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class GameData : public ToldWorld {
protected:
    struct Sequence : Listener {
        void succeed() { told.push_back("success"); }
        void fail() { told.push_back("fail"); }
        void hearToast(const std::string& text) { told.push_back(text); }
        void hearInitialized() { told.push_back("initialized"); }
        void hearComplete() { told.push_back("complete"); }
        void navigate(const Ref<INavigationObject>& place) { told.push_back(place->get_viewstateId()); }
        std::vector<std::string> told;
    };
    GameData() {
        initializer->successSignal.add(&sequence, &Sequence::succeed);
        initializer->failSignal.add(&sequence, &Sequence::fail);
        get<GameDataInitializedSignal>().add(&sequence, &Sequence::hearInitialized);
        get<NavigationSignal>().add(&sequence, &Sequence::navigate);
        get<PostLoginCompleteSignal>().add(&sequence, &Sequence::hearComplete);
        get<ToastNotificationSignal>().add(&sequence, &Sequence::hearToast);
        get<WorldLoginModel>().enter("https://de1.example", "s3cret", 5);
    }
    std::vector<std::string> takeTold() { return std::exchange(sequence.told, {}); }
    // The town that a request names.
    static std::string townOf(const HttpRequest& request) {
        // The 8 is the length of "town_id=", so the value begins right after it. If no & follows,
        // find gives npos, the count becomes huge and substr stops at the end of the text. The
        // parameter itself has to be present.
        const std::size_t at = request.url.find("town_id=") + 8;
        return request.url.substr(at, request.url.find('&', at) - at);
    }

    std::unique_ptr<GameDataInitializer> initializer = context.injector.make<GameDataInitializer>();
    Sequence sequence;
};

TEST_F(GameData, FillTheModelsAndThenGoOn) {
    initializer->loadWorldData();
    EXPECT_EQ(townOf(http.request()), "5");
    answer(R"({"towns":{"4":{"id":4},"5":{"id":5}}})");
    EXPECT_EQ(get<TownModel>().get_activeTownId(), 5);
    EXPECT_THAT(takeTold(), ElementsAre("initialized", "success"));
}

TEST_F(GameData, TheDevicesTownWinsWhileItIsThePlayers) {
    // Town 4 is in the answer and replaces the 5 of the login; 77 and 0 are not, so the 5 stays.
    const std::pair<int, int> cases[] = {{4, 4}, {77, 5}, {0, 5}};
    for (const auto& [stored, active] : cases) {
        DeviceStorageHelper::set_currentTownId(stored);
        get<WorldLoginModel>().enter("https://de1.example", "s3cret", 5);
        initializer->loadWorldData();
        answer(R"({"towns":{"4":{"id":4},"5":{"id":5}}})");
        EXPECT_EQ(get<TownModel>().get_activeTownId(), active) << stored;
        leave();
    }
}

TEST_F(GameData, AnotherTownIsTriedOnce) {
    // The error_message is JSON inside a JSON string, hence the escaped quotes; it proposes town
    // 9.
    const char* const lost = R"({"status":"invalid_town","error_message":"{\"kdSwitchtown\":\"9\"}"})";
    initializer->loadWorldData();
    http.answer({200, lost, ""});
    EXPECT_THAT(takeTold(), IsEmpty());
    EXPECT_EQ(townOf(http.request()), "9");
    // The second refusal proposes town 9 again. It has to end in a failure with no request left
    // open, or a server that goes on refusing would be asked forever.
    http.answer({200, lost, ""});
    EXPECT_THAT(takeTold(), ElementsAre("fail"));
    EXPECT_THAT(http.open, IsEmpty());
}

TEST_F(GameData, AFailureIsTold) {
    initializer->loadWorldData();
    http.answer({0, "", "No route"});
    EXPECT_THAT(takeTold(), ElementsAre("Error loading world. Please try again.", "fail"));
    initializer->loadWorldData();
    refuse("The world is full");
    EXPECT_THAT(takeTold(), testing::Contains("The world is full"));
    initializer->loadWorldData();
    // A null answer holds no result: the load fails, but without a toast.
    answer("null");
    EXPECT_THAT(takeTold(), ElementsAre("fail"));
}

// The view after the login, and whether the app's version fits the world.
TEST_F(GameData, ALoginEndsInTheTownOrOnTheMap) {
    const std::string welcome(ViewStates::QUEST_WELCOME_INTERSTITIAL);
    // A running tutorial quest leads to the town, and its welcome view follows unless the quest
    // has been read. Without quests the map comes. The branch 2.93.9 doesn't fit: the map is
    // shown, but the login doesn't complete and a dialog opens.
    const struct {
        const char *quests, *version;
        std::vector<std::string> told;
    } cases[] = {
        {R"({"progressable_id":"StartTutorialQuest","state":"running"})",
         "2.94.0",
         {"main.TownOverview", welcome, "complete"}},
        {R"({"progressable_id":"StartTutorialQuest","state":"running","read":true})",
         "2.94.0",
         {"main.TownOverview", "complete"}},
        {"", "master", {"main.UIMapView", "complete"}},
        {"", "2.93.9", {"main.UIMapView"}},
    };
    for (const auto& [quests, version, told] : cases) {
        ear.dialog = nullptr;
        enter(R"({"progressables":[)" + std::string(quests) + R"(],"version":{"branch":")" + version + "\"}}");
        get<LoginCompleteSignal>().dispatch();
        EXPECT_EQ(takeTold(), told) << version;
        // The row with the unfitting version is the one with a single entry, so the size tells
        // where a dialog is expected.
        EXPECT_EQ(ear.dialog != nullptr, told.size() == 1) << version;
        leave();
    }
    get<HeartbeatModel>().stopHeartbeat();
}

}  // namespace
}  // namespace korvadia
