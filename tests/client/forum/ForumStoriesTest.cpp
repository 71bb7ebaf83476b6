/*
 * Plays the alliance forum from the list of sub-forums down to single posts: reading, writing,
 * editing, deleting and losing access. The ForumStory helpers reach into the lists' data providers
 * to count and compare entries, while taps and texts go through the screen as a player would use
 * it. The helpers for threads need an open sub-forum and those for posts an open thread, because
 * they use the list that find() returns without a check. Faults are set just before the step they
 * should hit, and the recorded calls are emptied each time they are taken.
 */
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "models/alliance/AllianceModel.h"
#include "models/player/PlayerModel.h"
#include "models/player/PlayerSettingsModel.h"
#include "models/reports/ReportStatusModel.h"
#include "practice/features/alliance/Alliances.h"
#include "practice/servers/Caller.h"
#include "screens/forum/AllianceForumPostList.h"
#include "server/sync/RemoteNotificationModel.h"
#include "support/GameTest.h"
#include "ui/buttons/KorvaButton.h"
#include "ui/forms/FormStageText.h"
#include "ui/lists/BaseList.h"

namespace korvadia {
namespace {

using Post = AllianceForumPostDetailData;
using Thread = AllianceForumThreadDetailData;

class ForumStory : public GameTest {
protected:
    // This is the client's own count, so it lags behind the server until the game has fetched the
    // news.
    int newPosts() { return get<ReportStatusModel>().get_reportStatusData().numberOfNewForumPosts; }
    // Starts from a screen that shows the menu button and goes the player's way, so that back()
    // later leads through the same pages.
    void enterForum(const std::string& subForum) {
        tap("Menu");
        tap("Alliance forum");
        tap(subForum);
        rest();
    }
    // Taking the calls empties the record: a second question about the same time would get 0, even
    // for another call.
    int callsOf(const std::string& call) { return static_cast<int>(std::ranges::count(takeCalls(), call)); }
    void fail(const std::string& call, practice::Fault::Kind kind) { servers().add({.kind = kind, .call = call}); }
    void change(const std::function<void(practice::World&, practice::Record& player)>& work) {
        const int id = get<PlayerModel>().playerId;
        // The player's record must exist, as the result of find() is used at once.
        inWorld([&](practice::World& world) { work(world, *world.find("players", id)); });
        // The work is done on the server only. The fetch and the second after it bring it to the
        // client before the test goes on.
        get<RemoteNotificationModel>().triggerManualNotificationDataUpdate();
        pass(1);
    }
    void write(const std::string& prompt, const std::string& text) {
        // The prompt is the text shown in the empty field; tapping it puts the cursor there.
        tap(prompt);
        type(text);
    }

    std::vector<Ref<Thread>> threads() {
        std::vector<Ref<Thread>> threads;
        const auto all = find<BaseList>()->get_dataProvider();
        // Entries whose page hasn't arrived yet are in the list too, marked by isLoading.
        for (int index = 0; index < all->get_length(); ++index) threads.push_back(as<Thread>(all->peekItemAt(index)));
        return threads;
    }
    void scrollThreadsTo(int index) {
        find<BaseList>()->scrollToIndex(index, 0);
        rest();
    }

    AllianceForumPostList& posts() { return *find<AllianceForumPostList>(); }
    int countPosts() { return posts().get_dataProvider()->get_length(); }
    // Each post is a group in the list: the header holds its data, and its rows are the parts of
    // the text.
    Ref<Post> post(int index) { return as<Post>(posts().get_dataProvider()->getHeader(index)); }
    double topOf(int index) {  // the distance from the list's top
        // The row -1 stands for the group's header. If that row isn't built at present the result
        // is NAN, which equals nothing, so a comparison fails instead of passing by chance.
        auto* const header = posts().rowOfLocation(index, -1);
        return header ? header->toStage({}).y - posts().toStage({}).y : NAN;
    }
    DisplayObject* buttonOf(int index, const std::string& name) {  // null: the post has no such button
        // Moves to the post first, because the list may have no row object for a post that is out
        // of sight.
        posts().beginAt(index);
        rest();
        // The footer with the buttons follows the parts of the text: with 2 parts in rows 0 and 1
        // it is row 2.
        auto* const footer = posts().rowOfLocation(index, static_cast<int>(post(index)->subTexts.size()));
        auto* const button = footer->childNamed("Post." + name);
        return button->get_visible() ? button : nullptr;
    }
    bool canReply() {
        const Sight sight = script().player.look();
        for (const auto& thing : sight.get_things())
            if (thing.view->get_name() == "ICON_REPLY_FORUM") return thing.as<KorvaButton>()->get_isEnabled();
        return false;
    }
    void tapWithin(const std::string& word) { play("rest\n link " + Script::quoted(word)); }
};

TEST_F(ForumStory, ACallToArms) {
    enter("empire");
    // Kept for the end of the test, when reading the thread must have lowered the count.
    const int before = newPosts();
    EXPECT_GT(before, 3);
    open("AllianceForumOverviewScreen");
    std::vector<std::string> names;
    const auto subForums = find<BaseList>()->get_dataProvider();
    for (int index = 0; index < subForums->get_length(); ++index)
        names.push_back(as<AllianceForumDetailData>(subForums->peekItemAt(index))->title);
    EXPECT_THAT(names, testing::ElementsAre("The agora", "War council", "Songs and stories", "Brothers in arms"));
    back();
    // Leaves only the calls from here on, so the 3 expected below begin with the opening of the
    // sub-forum.
    takeCalls();
    enterForum("The agora");
    // The opening loads the first page, and each of the two jumps loads the one it lands on, which
    // makes 3 calls for 45 threads.
    scrollThreadsTo(25);
    scrollThreadsTo(44);
    EXPECT_EQ(callsOf("ApiMobileForum.get"), 3);
    EXPECT_THAT(threads(), testing::SizeIs(45));
    for (const auto& thread : threads()) EXPECT_FALSE(thread->isLoading);

    scrollThreadsTo(0);
    // After the failed call the player gives up once, and the page must then offer another try
    // instead of staying empty.
    fail("ApiMobileForumThread.get", practice::Fault::BadRequest);
    tap("The fleet sails");
    tap("Cancel");
    tap("Tap here to try again");
    see("The fleet gathers");
    EXPECT_FALSE(shows("#BUTTON_SCROLL_UP"));
    takeCalls();
    tap("#BUTTON_SCROLL_DOWN");
    // Waits in small steps, for at most 50 * 0.1 = 5 seconds, until the last post is there.
    for (int answers = 0; !shows("Good winds") && answers < 50; ++answers) pass(0.1);
    // The jump to the end must not load every page that lies between.
    EXPECT_LE(callsOf("ApiMobileForumThread.get"), 2);
    see("Good winds");

    tap("#ICON_REPLY_FORUM");
    write("Enter the text here", "Meet at tonight");
    // An empty selection after the 8 characters of "Meet at " puts the cursor before "tonight".
    // The link has to go in there and not at the end.
    find<FormStageText>()->selectRange(8, 8);
    tap("#Editor.link");
    tap("#Link.town");
    write("#Link.name", "Sparta");
    tap("Sparta (");
    see("Meet at [town]");
    EXPECT_TRUE(shows("[/town]tonight"));

    // A refusal may not cost the player the text, nor leave the waiting sign on the screen.
    fail("ApiMobileForumPost.save", practice::Fault::Refuse);
    tap("Save");
    pass(3);
    EXPECT_TRUE(shows("[/town]tonight"));
    EXPECT_FALSE(script().player.isKeptWaiting());
    // With a cut connection the text must survive as well, and the retry may save the post only
    // once.
    fail("ApiMobileForumPost.save", practice::Fault::Cut);
    takeCalls();
    tap("Save");
    see("Retry");
    EXPECT_TRUE(shows("[/town]tonight"));
    tap("Retry");
    see("The fleet gathers");
    rest();
    EXPECT_EQ(callsOf("ApiMobileForumPost.save"), 1);
    EXPECT_FALSE(script().player.isKeptWaiting());
    // The thread had 60 posts, and the new one is the 61st.
    EXPECT_EQ(countPosts(), 61);
    tap("#BUTTON_SCROLL_DOWN");
    see("Meet at");
    // The new post must not stand at the end twice, once from the answer and once from the
    // reloaded page.
    EXPECT_NE(post(59)->message, post(60)->message);
    tapWithin("Sparta");
    see("Points:");
    back();
    see("Meet at");  // back at the post that the player has left
    EXPECT_LT(newPosts(), before);
}

TEST_F(ForumStory, AnOpenThreadFollowsTheNews) {
    enum { NESTOR = 941 };
    enter("empire");
    enterForum("The agora");
    // Both are fetched before the thread opens, because threads() reads the list of the sub-forum.
    const auto thread = threads().at(3), another = threads().at(1);
    tap(thread->title);
    rest();
    const int before = countPosts();
    // Posts that arrive at the end may not move what the player is reading, so this place is
    // compared later.
    const double top = topOf(0);
    practice::Caller nestor(servers(), settings.language);
    nestor.enterAs(NESTOR);
    const auto answer = [&](const char* text) {
        nestor.ask("ApiMobileForumPost.save",
                   {{"forum_id", thread->forumId}, {"thread_id", thread->threadId}, {"post_text", text}});
        // Waits long enough for the game's regular fetch to notice the post by itself.
        pass(61);
    };
    // The first reload of the thread fails. It must do so quietly, and the next round has to make
    // up for it.
    fail("ApiMobileForumThread.get", practice::Fault::Cut);
    answer("I bring bread.");
    EXPECT_FALSE(shows("Would you like to try again?")) << "the player has not asked for this call";
    pass(60);
    EXPECT_EQ(countPosts(), before + 1);
    answer("I bring the wine.");
    EXPECT_EQ(countPosts(), before + 2);
    EXPECT_EQ(topOf(0), top);
    takeCalls();
    // In three minutes without news the open thread may not be asked for at all.
    pass(180);
    EXPECT_EQ(callsOf("ApiMobileForumThread.get"), 0);
    posts().goToEnd();
    see("I bring the wine.");
    EXPECT_TRUE(shows("Today at"));
    // The hour leads past midnight, so the date on the posts has to change without a reload.
    pass(3600);  // it was late
    EXPECT_FALSE(shows("Today at"));

    // The thread is erased directly in the table, so a post in another thread gives the news a
    // reason to have the forum looked at again.
    nestor.ask("ApiMobileForumPost.save",
               {{"forum_id", another->forumId}, {"thread_id", another->threadId}, {"post_text", "The feast is off."}});
    change([&](practice::World& world, practice::Record&) {
        auto& all = practice::list(*world.find("forums", thread->forumId), "threads");
        // The thread must be in the list: erase() may not be given the end that find_if returns
        // when nothing matches.
        all.erase(std::ranges::find_if(all, [&](const practice::json::value& one) {
            return practice::whole(one.as_object(), "id") == thread->threadId;
        }));
    });
    see("This thread no longer exists.");
    see("New thread");  // the sub-forum is open again
    EXPECT_FALSE(script().player.isKeptWaiting());
}

TEST_F(ForumStory, APlayerEditsAndDeletesPosts) {
    enter("empire");
    enterForum("The agora");
    tap("The fleet sails");
    rest();
    tap(buttonOf(14, "edit"));
    // Replaces the whole text, where typing would only add to the old one.
    find<FormStageText>()->set_text("Not this year.");
    tap("Save");
    see("Edited by");
    EXPECT_EQ(post(14)->message, "Not this year.");
    EXPECT_NEAR(topOf(14), 0, 1);  // the post's page arrived after the jump, and the post still stands at the top

    // The reference is kept so that the post now at 15 can be told from the deleted one.
    const Ref<Post> deleted = post(15);
    tap(buttonOf(15, "delete"));
    tap("Cancel");
    rest();
    EXPECT_EQ(countPosts(), 60);
    tap(buttonOf(15, "delete"));
    tap("OK");
    rest();
    EXPECT_EQ(countPosts(), 59);
    EXPECT_EQ(posts().get_dataProvider()->getLength(14), 1);
    EXPECT_NE(post(15), deleted);
    // With the prompt switched off the deletion happens on the first tap, without an OK.
    get<PlayerSettingsModel>().saveConfirmationPromptsSetting(ConfirmationPromptsSettingsData::DELETE_POST, false);
    tap(buttonOf(15, "delete"));
    rest();
    EXPECT_EQ(countPosts(), 58);

    back();
    tap("New thread");
    takeCalls();
    write("Title", "Victory!");
    // A title alone isn't enough: nothing may be sent until there is a text too.
    tap("Save");
    rest();
    EXPECT_EQ(callsOf("ApiMobileForumThread.create"), 0);
    write("Enter the text here", "We have won.");
    tap("Mark as important");
    fail("ApiMobileForumThread.create", practice::Fault::Cut);
    tap("Save");
    tap("Retry");
    see("The fleet sails");
    EXPECT_EQ(threads().front()->title, "Victory!");

    const auto areRead = [&] {
        // Threads that are still loading have no known state yet, so they don't count against the
        // result.
        return std::ranges::all_of(threads(), [](auto& one) { return one->isRead || one->isLoading; });
    };
    EXPECT_FALSE(areRead());
    back();
    // The answer comes 4 seconds late, which leaves time to mark all as read while the list is
    // still the old one.
    servers().add({.kind = practice::Fault::Delay, .milliseconds = 4000, .call = "ApiMobileForum.get"});
    tap("The agora");
    tap("#ICON_MARK_THREAD_AS_READ");  // the page still shows the old state
    tap("OK");
    see("Victory!");
    rest();
    takeCalls();
    EXPECT_TRUE(areRead());
    EXPECT_EQ(newPosts(), 0);
    // The last page is loaded only after the marking, so its threads must come as read from the
    // server.
    scrollThreadsTo(44);
    EXPECT_FALSE(threads().back()->isLoading);
    EXPECT_TRUE(areRead());

    scrollThreadsTo(0);
    tap("Victory!");
    rest();
    // The first post is the thread's only one, so deleting it deletes the thread.
    fail("ApiMobileForumPost.delete", practice::Fault::Cut);
    tap(buttonOf(0, "delete"));
    tap("Retry");
    see("The fleet sails");
    pass(1);
    // The player has deleted the thread on purpose and needn't be told that it is gone.
    EXPECT_FALSE(shows("This thread no longer exists."));
}

TEST_F(ForumStory, AMemberOnlySeesPermittedButtons) {
    enter("war");
    enterForum("The agora");
    tap("The rules of our alliance");
    rest();
    EXPECT_FALSE(canReply());
    // Without rights the member may edit none of the posts, whatever their position.
    for (int index = 0; index < countPosts(); ++index) EXPECT_FALSE(buttonOf(index, "edit"));
    const int last = countPosts() - 1;
    const Rect end = posts().rowOfLocation(last, int(post(last)->subTexts.size()))->boundsIn(&posts());
    // leaves hardly enough room for the post
    posts().anchor().bottom(scaled(4) + posts().get_height() - end.y - end.height + 2);
    rest();
    EXPECT_GT(posts().get_maxVerticalScrollPosition(), 0);
    EXPECT_FALSE(shows("#BUTTON_SCROLL_DOWN"));
    back();
    tap("Who stands by Sparta?");
    rest();
    EXPECT_TRUE(canReply());
    for (const char* name : {"edit", "delete"})
        for (int index = 0; index < 4; ++index) EXPECT_EQ(buttonOf(index, name) != nullptr, index % 2 == 0) << index;
    tap("Reply");
    write("Enter the text here", "Never again.");
    // The player gives up the retry after a lost call, and the editor must stay open with the
    // text.
    fail("ApiMobileForumPost.save", practice::Fault::Lose);
    tap("Save");
    tap("Cancel");
    rest();
    EXPECT_TRUE(shows("Never again."));  // the new post doesn't exist, although older posts by the player do
    tap("Cancel");

    // The right to moderate also covers posts by others. The thread is opened again below so that
    // its buttons follow the new right.
    change([](practice::World& world, practice::Record& player) {
        changeAlliance(world, player, practice::whole(player, "alliance_id"), {"forum_mod"});
    });
    back();
    tap("The rules of our alliance");
    rest();
    EXPECT_TRUE(buttonOf(0, "edit") && buttonOf(0, "delete") && buttonOf(1, "edit"));
    tap("#ICON_REPLY_FORUM");
    write("Enter the text here", "A new rule:");
    // Alliance 0 means none. The player loses it while the editor is open, so the save must be
    // refused and the text kept.
    change([](practice::World& world, practice::Record& player) { changeAlliance(world, player, 0); });
    tap("Save");
    see("You have no access");
    EXPECT_TRUE(shows("A new rule:"));
    play("tap \"Cancel\"\n tap \"OK\"");
    see("Alliance forum");  // the player may no longer see the thread and its sub-forum
    open("MainMenuScreen");
    // Taps the place and not the button, because the entry may no longer react. The main menu must
    // simply stay open.
    tap(script().player.look().texts("Alliance forum").at(0)->place.center());
    rest();
    see("Main menu");
}

}  // namespace
}  // namespace korvadia
