/*
 * Drives the ranking lists and the profiles of players through taps, searches and server faults,
 * and checks the rows, the scroll position and the calls that were sent. The helpers read the rows
 * from the data provider of the PagedList, so a test can also check rows that are scrolled out of
 * sight. A fault has to be added before the tap that makes the call it names. One test needs no
 * game and builds RankVO objects straight from JSON.
 */
#include "../cities/TownDetailTest.h"
#include "controls/TextInput.h"
#include "messages/ErrorSignals.h"
#include "models/links/ViewstateNavigator.h"
#include "models/mail/MessagesModel.h"
#include "models/player/PlayerProfileModel.h"
#include "models/player/PlayerRankingModel.h"
#include "server/Session.h"
#include "ui/editbars/EditBar.h"
#include "ui/forms/FormStageText.h"
#include "ui/lists/PagedList.h"
#include "ui/text/Label.h"

namespace korvadia {
namespace {

using practice::Fault;

class RankingStory : public TownDetailTest {
protected:
    // OWLS is the id of an alliance, the other two are ids of players; they go to different
    // methods of the navigator.
    enum { DIOTIMA = 946, OWLS = 951, MEMBER = 2004 };

    // Waits after the tap, so that the next line can read the result. Where a test needs the state
    // in between, it uses tap() alone.
    void go(const std::string& text) {
        tap(text);
        rest();
    }
    // Keeps only the items that are a RankVO, so an index in this result can differ from the index
    // in the data provider.
    std::vector<Ref<RankVO>> rows() {
        std::vector<Ref<RankVO>> all;
        const auto& items = find<PagedList>()->get_dataProvider();
        for (int i = 0; i < items->get_length(); ++i)
            if (const auto row = as<RankVO>(items->peekItemAt(i))) all.push_back(row);
        return all;
    }
    // The selected row is the player's own, or that of the player's alliance in a ranking of
    // alliances. Null means that none of the loaded rows is selected.
    Ref<RankVO> own() {
        for (const auto& row : rows())
            if (row->selected) return row;
        return nullptr;
    }
    // A page that was loaded twice or left out breaks the sequence, as when rank 60 is followed by
    // 31 or by 91. The loop starts at 1 because each row is compared with the one before it.
    void expectNoGaps(std::size_t count) {
        const auto all = rows();
        EXPECT_EQ(all.size(), count);
        for (std::size_t i = 1; i < all.size(); ++i) EXPECT_EQ(all[i]->rank, all[i - 1]->rank + 1);
    }
    void toEnd(bool isTop) {
        auto* const list = find<PagedList>();
        list->scrollToIndex(isTop ? 0 : list->get_dataProvider()->get_length() - 1, 0);
        rest();
    }
    // Field 0 isn't tapped, since it has the focus as soon as the search opens. The other numbers
    // count the text inputs as tapField() finds them.
    void search(int field, const std::string& text) {
        go("#editBar.0");
        if (field != 0) tapField(field);  // the first has the focus
        type(text);
        go("Search");
    }
    void tapField(int field) {
        std::vector<TextInput*> fields;
        const Sight sight = script().player.look();
        for (const auto& thing : sight.get_things())
            if (auto* const input = thing.as<TextInput>()) fields.push_back(input);
        // at() throws for a number that is too high, so a missing field ends the test instead of
        // leading to a tap elsewhere.
        tap(fields.at(field));
    }
    void scrollDown() { play("wheel 320,600 -60\n rest"); }
    // Leaves the editor open with the new text. A test then saves with #editBar.0 or discards with
    // #editBar.1.
    void edit(const std::string& text) {
        go("#editBar.1");
        tap(find<FormStageText>());
        find<FormStageText>()->set_text(text);
    }
    // Opens the editor to read its text, so it must be called while the editor is closed: in an
    // open one the same button throws the draft away. Afterwards the editor is open.
    std::string draft() {
        go("#editBar.1");
        return find<FormStageText>()->get_text();
    }
};

TEST_F(RankingStory, TheListOpensAtThePlayersRank) {
    enter("classic");
    const int rank = get<PlayerRankingModel>().get_playerRank();
    go("#RankHeaderButton");
    see(std::to_string(rank) + ".");
    EXPECT_EQ(own()->rank, rank);
    checkPicture();

    const int first = rows().front()->rank;
    // A whole page of 30 ranks has to lie above the first row. If the list starts at 101, More...
    // has to add 71 to 100, and the 60 rows then run from 71 to 130.
    ASSERT_GT(first, 30);
    toEnd(true);
    // Only the first request is cut. After Cancel the list must still offer More..., and the
    // second tap loads the page.
    servers().add({.kind = Fault::Cut, .call = "ApiRanking.getGlobalRank"});
    tap("More...");
    go("Cancel");
    go("More...");
    // The new rows come in above the old ones, so a position of 0 would mean that the list has
    // jumped to its new top. The value is kept to check that a visit to a profile doesn't change
    // it.
    const double place = find<PagedList>()->get_verticalScrollPosition();
    EXPECT_GT(place, 0);
    play("tap 320,600\n rest");  // opens a player's profile
    EXPECT_FALSE(shows("More..."));
    back();
    rest();
    EXPECT_EQ(find<PagedList>()->get_verticalScrollPosition(), place);
    EXPECT_EQ(rows().front()->rank, first - 30);
    expectNoGaps(60);

    const std::string name = rows()[10]->playerName;
    // The name lacks its last letter, so the search has to find a player by a part of the name. It
    // answers with a page of 30 successive ranks, not with a list of hits.
    search(0, name.substr(0, name.size() - 1));
    see(name);
    expectNoGaps(30);
    toEnd(false);
    go("More...");
    expectNoGaps(60);
    search(0, "Nobody at all");
    see("Your search was unsuccessful.");
    checkPicture();
    EXPECT_TRUE(rows().empty());
    search(1, "x1");  // a rank has no letters
    see("1.");

    // The following pages must be of the ocean that the search named.
    switchTab("PlayersOceanScreen");
    search(1, "1");
    // Opens a second ranking from a player's profile and returns. The first list must still know
    // its own ocean afterwards.
    play("tap 320,600\n rest\n tap #rank\n rest\n back\n rest\n back\n rest");
    toEnd(false);
    // The result is dropped on purpose: this clears the record, so that at(0) below is the request
    // made by More...
    sent("");
    go("More...");
    EXPECT_EQ(sent("getSeaPlayerRank").at(0)["sea_id"].integer(), get<PlayerRankingModel>().get_seaId());
    EXPECT_GT(rows().size(), 30u);
    expectNoGaps(rows().size());
    switchTab("OceanAlliancesRankingScreen");
    sent("");
    search(1, "1");
    EXPECT_FALSE(sent("getSeaAllianceRank").at(0)["use_between_in_query"])
        << "the flag is only for further pages of the list";

    // The player taps faster than the answers come.
    servers().add({.kind = Fault::Delay, .milliseconds = 3000, .call = "ApiRanking.getSeaPlayerRank"});
    servers().add({.kind = Fault::Delay, .milliseconds = 1000, .call = "ApiRanking.getKillPlayerRank"});
    const auto pages = Ranking::all();
    for (const Ranking& ranking : pages)
        game().inTurn([&] { find<BaseScreenHolder>()->onChangeScreen(std::string(ranking.screenId)); });
    pass(5);
    rest();
    EXPECT_FALSE(script().player.isKeptWaiting());
    for (const Ranking& ranking : pages) {
        switchTab(std::string(ranking.screenId));
        SCOPED_TRACE(ranking.screenId);
        // The playerId is 0 in the rows of alliances, so this notices when a late answer has put
        // its rows into a page of the other kind.
        EXPECT_EQ(rows().front()->playerId != 0, ranking.get_isOfPlayers());
        EXPECT_FALSE(script().player.isKeptWaiting());
        checkPicture();
    }
    // The loop has ended on the last ranking of Ranking::all(), whose rows carry wonders.
    EXPECT_EQ(rows().front()->rank, 1);
    EXPECT_NE(rows().front()->get_highestWonder(), nullptr);
}

TEST_F(RankingStory, AfterAnotherTryAListOpensAtTheSamePlace) {
    enter("classic");
    open("PlayerRankingScreen");
    // The place after an undisturbed opening is the measure for the one after a cut and a Retry.
    const double place = find<PagedList>()->get_verticalScrollPosition();
    back();
    servers().add({.kind = Fault::Cut, .call = "ApiRanking.getGlobalRank"});
    for (const char* next : {"#RankHeaderButton", "Retry"}) go(next);
    // If the place were 0, the next check would also pass for a list that never scrolled to the
    // player.
    EXPECT_GT(place, 0);
    EXPECT_EQ(find<PagedList>()->get_verticalScrollPosition(), place);
}

TEST_F(RankingStory, AListFindsARankThatTheClientWasNotTold) {
    enter("classic");
    open("PlayersOceanRankingScreen");
    ASSERT_TRUE(own());
    // A first rank above 1 shows that the list went to the player's row and didn't just open at
    // its top.
    EXPECT_GT(rows().front()->rank, 1);
    switchTab("AlliancesRankingScreen");
    EXPECT_FALSE(own());
}

TEST_F(RankingStory, AnOceanIsThatOfTheTownAndThePlayersAllianceIsLit) {
    enter("empire");
    open("PlayersOceanRankingScreen");
    const int rank = own()->rank;
    // The list stays open while the town changes, and has to load the ocean of the new town by
    // itself.
    play("town 2\n rest");
    EXPECT_NE(own()->rank, rank);
    switchTab("AlliancesRankingScreen");
    EXPECT_EQ(own()->allianceName, "League of Delos");
}

TEST_F(RankingStory, WithoutAnOceanASearchIsForAllPlayers) {
    enter("empire");
    open("PlayersOceanRankingScreen");
    go("#editBar.0");
    // The backspace empties the field of the ocean, and the letters typed next are rejected, so
    // the search is sent without an ocean.
    tapField(2);
    key("backspace");
    type("an ocean");  // the field takes only numbers
    tapField(0);
    type("diotima");
    go("Search");
    see("Diotima");
    toEnd(false);
    sent("");
    go("More...");
    // The further page has to come from the same ranking of all players as the search result, and
    // with a single request.
    EXPECT_EQ(sent("getGlobalRank").size(), 1u);
    expectNoGaps(rows().size());
}

TEST(RankVO, ATownsAverageIsRoundedUpAndAWonderRowIsCounted) {
    const auto row = [](const char* json, Ranking::Kind kind) {
        return RankVO(JsonValue::parse(json).view(), kind, 31);
    };
    // 100 points in 7 villages are 14.28 each, rounded up to 15. Without a number of villages the
    // average is -1, so nothing is divided by a missing value.
    EXPECT_EQ(row(R"({"rank":4,"id":7,"points":100,"villages":7})", Ranking::PLAYERS).averagePoints, 15);
    EXPECT_EQ(row(R"({"rank":4,"id":7,"points":100})", Ranking::PLAYERS).averagePoints, -1);
    const RankVO wonders = row(R"({"alliance":{"alliance_id":3,"name":"Delos"},
        "wonders":[{"wonder_type":"unknown","expansion_stage":2},{"wonder_type":"new","expansion_stage":5}]})",
                               Ranking::WONDERS);
    // The JSON has no rank, so the row takes the number given to the constructor. Of the two
    // wonders the one at stage 5 beats the one at stage 2.
    EXPECT_EQ(wonders.rank, 31);
    EXPECT_EQ(wonders.get_highestWonder()->worldWonderName, "new");
}

TEST_F(RankingStory, ANeighbour) {
    enter("empire");
    open("RankingHolder");
    search(0, "diotima");
    go("Diotima");
    const auto& towns = find<BaseList>()->get_dataProvider();
    ASSERT_EQ(towns->get_length(), 5);
    int reserved = 0;
    // Adds 1 for each town that has a reservation.
    for (int i = 0; i < 5; ++i) reserved += as<CityInfoVo>(towns->peekItemAt(i))->reservationData.has_value();
    EXPECT_EQ(reserved, 1);
    checkPicture();

    scrollDown();
    go("Stymphalos");
    go("Order of the Owl");
    switchTab("AllianceMemberListScreen");
    go("Philomena of Halikarnassos");
    go("City list");
    see("Nisyros");
    checkPicture();
    go("Nisyros");
    // Each back() undoes one step of the walk above, so the texts come in reverse order: the
    // member's city list, the member's profile, the member list with Diotima, the town, and at
    // last Diotima's profile.
    back();
    see("Nisyros");
    back();
    see("Six cities, and still no place to sit down.");
    back();
    see("Diotima");
    back();
    see("Stymphalos");
    back();
    see("Think first.");

    go("#write");
    EXPECT_EQ(get<MessagesModel>().get_selectedMessageVO()->senderName, "Diotima");
    back();
    see("Think first.");
    takeCalls();
    go("#invite");
    EXPECT_THAT(takeCalls(), testing::Contains("ApiAlliance.invitePlayer"));
    see("Your invitation has been sent.");
    EXPECT_FALSE(script().player.isKeptWaiting());
    // The cut hits the request that #rank makes. Cancel leaves a page that offers Retry, and the
    // list loaded then must still be the one around Diotima.
    servers().add({.kind = Fault::Cut, .call = "ApiRanking.getGlobalRank"});
    for (const char* next : {"#rank", "Cancel", "Retry"}) go(next);
    const auto found = rows();
    EXPECT_TRUE(std::ranges::any_of(found, [](auto& row) { return row->playerName == "Diotima"; }));
    back();
    back();
    open("RankingHolder");
    // Opened anew, the list must be back at the player's own rank and not at the neighbour's.
    EXPECT_TRUE(own());
    game().inTurn([&] { get<ViewstateNavigator>().openAllianceProfileScreen(OWLS); });
    rest();
    go("#rank");
    const auto alliances = rows();
    EXPECT_TRUE(std::ranges::any_of(alliances, [](auto& row) { return row->allianceId == OWLS; }));

    game().inTurn([&] { get<ViewstateNavigator>().openPlayerProfileScreen(MEMBER); });
    see("League of Delos");
    EXPECT_FALSE(shows("Send alliance invitation"));

    back();
    game().inTurn([&] { get<ViewstateNavigator>().openPlayerProfileScreen(DIOTIMA); });
    see("Think first.");
    rest();
    bool hasPicture = false;
    // Runs while the signal is dispatched, so it sees the profile as the listeners get it. A look
    // after rest() would miss a picture that was gone only for a moment.
    const auto look = [&](const Ref<PlayerProfileData>& profile) { hasPicture = bool(profile->profileImageTexture); };
    get<PlayerProfileSignalMap>().add(PlayerProfileSignalMap::ON_PROFILE_DATA, this, look);
    get<ReadAgainSignal>().dispatch();
    rest();
    EXPECT_TRUE(hasPicture) << "the picture stays while it is fetched once more";
    get<PlayerProfileSignalMap>().add(PlayerProfileSignalMap::ON_PROFILE_ADDITION, this, look);
    open("PlayerOwnProfileHolder");
    rest();
    EXPECT_TRUE(hasPicture) << "the player's own picture comes after the profile";
}

TEST_F(RankingStory, APlayerEditsTheProfilesText) {
    enter("two-towns");
    servers().add({.kind = Fault::Refuse, .call = "ApiPlayerProfile.getExtendedData"});
    open("PlayerOwnProfileHolder");
    EXPECT_FALSE(find<EditBar>());  // the player can't edit an unknown text
    pass(5);
    tap("Retry");
    see("No personal text entered");
    const std::string tooLong(1100, 'a'), words = "[b]Sparta[/b] for ever";
    edit(tooLong);
    go("#editBar.0");
    EXPECT_EQ(draft(), tooLong);
    back();
    open("PlayerOwnProfileHolder");
    EXPECT_EQ(draft(), tooLong);
    // Discards the draft. That the editor is empty afterwards shows that the text of 1100 letters
    // was kept as a draft but never saved.
    go("#editBar.1");
    EXPECT_EQ(draft(), "");

    find<FormStageText>()->set_text(words);
    servers().add({.kind = Fault::Cut, .call = "ApiPlayerProfile.edit"});
    tap("#editBar.0");
    go("Retry");
    EXPECT_EQ(draft(), words);
    go("#editBar.0");
    // The page shows the text without its tags, while the draft above still has them.
    see("Sparta for ever");
    checkPicture();

    edit("Nothing");
    go("#editBar.1");
    EXPECT_EQ(draft(), words);
    find<FormStageText>()->set_text("");
    go("#editBar.0");
    see("No personal text entered");

    edit("For my eyes alone");
    play("logout\n wait 10\n enter");
    open("PlayerOwnProfileHolder");
    EXPECT_EQ(draft(), "For my eyes alone");
    back();
    // Only the credentials change here, so the draft has to be bound to the player and not just to
    // the device.
    get<Session>().player = make<Credentials>();  // another player logs in
    open("PlayerOwnProfileHolder");
    EXPECT_EQ(draft(), "");
}

}  // namespace
}  // namespace korvadia
