/*
 * Checks who may read and write in an alliance's forums, how threads are sorted into pages, how
 * unread posts are counted and how typed marks turn into links. Three players share one set of
 * servers, each with a session of their own, so what one writes can be looked at through the eyes
 * of another. Writing goes through order(), which gives the text of the refusal, or nothing on
 * success. Reading a thread has an effect of its own, as it lowers the number of unread posts, so
 * the order of the calls matters. The last test walks through the forums of a separate, larger
 * world.
 */
#include "practice/Practice.h"

namespace korvadia::practice {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Nestor has founded Delphi, and Hektor is a plain member. Kirke leads the partner alliance Samos.
class ForumRules : public Practice {
protected:
    // These must match the keys under "forums" in the world below.
    static constexpr Id agora = 901, council = 902;

    ForumRules() {
        // Agora is shared with Samos, which hasn't acknowledged it yet, and Council is hidden.
        // Hektor has no rights at all, so he shows what a plain member may do, while Nestor stands
        // for the moderators.
        servers.load(R"({"worlds": {"de1": {
            "players": {
                "801": {"name": "Nestor", "alliance_id": 1, "alliance_rights": ["founder", "internal_forum"]},
                "802": {"name": "Hektor", "alliance_id": 1},
                "803": {"name": "Kirke", "alliance_id": 2, "alliance_rights": ["leader", "forum_mod"]}
            },
            "towns": {"811": {"name": "Pylos", "player_id": 801}, "812": {"name": "Troy", "player_id": 802},
                      "813": {"name": "Aiaia", "player_id": 803}},
            "alliances": {"1": {"name": "Delphi"}, "2": {"name": "Samos"}},
            "pacts": {"821": {"alliance_id": 1, "invitee_id": 2}},
            "forums": {"901": {"alliance_id": 1, "name": "Agora", "shared_with": [2]},
                       "902": {"alliance_id": 1, "name": "Council", "hidden": true}}}}})");
        // The players can enter only now that the world with their ids is loaded.
        nestor.enterAs(801);
        hektor.enterAs(802);
        kirke.enterAs(803);
    }
    // Runs after each test, but looks only at the servers of the fixture. A test that sets up its
    // own has to check them itself.
    void TearDown() override { EXPECT_THAT(servers.complaints(), IsEmpty()); }

    // The text of the refusal; empty: the order was carried out.
    static std::string order(Caller& caller, const std::string& call, Record params, Id forum = agora) {
        // The parameters are a copy, so the forum can be added without changing the caller's
        // record.
        params["forum_id"] = forum;
        const Record answer = caller.ask(call, params);
        return text(answer, "status") == "ok" ? "" : text(answer, "error_message");
    }
    static std::string start(Caller& caller, const char* name, const std::string& text, Id forum = agora,
                             bool isImportant = false) {
        return order(
            caller, "ApiMobileForumThread.create",
            {{"post_text", text}, {"thread_name", name}, {"thread_important", isImportant}, {"poll_options", false}},
            forum);
    }
    static std::string answer(Caller& caller, Id thread, const char* text) {
        return order(caller, "ApiMobileForumPost.save", {{"thread_id", thread}, {"post_text", text}});
    }
    // The same call as for a new answer: the post_id alone makes it a change of an existing post.
    static std::string change(Caller& caller, Id thread, Id post, const char* text) {
        return order(caller, "ApiMobileForumPost.save",
                     {{"thread_id", thread}, {"post_text", text}, {"post_id", post}});
    }
    static std::string remove(Caller& caller, Id thread, Id post) {
        return order(caller, "ApiMobileForumPost.delete", {{"thread_id", thread}, {"post_id", post}});
    }

    // The page is a json::value and not an int, so that a test can also send the largest and
    // smallest 64-bit numbers.
    static Record threads(Caller& caller, json::value page = 1) {
        return result(caller.ask("ApiMobileForum.get", {{"forum_id", agora}, {"page", page}}));
    }
    // Opening a page also marks posts as read for this player, so a call that only looks something
    // up can change the badge.
    static Record posts(Caller& caller, Id thread, int page = 1) {
        return result(
            caller.ask("ApiMobileForumThread.get", {{"forum_id", agora}, {"thread_id", thread}, {"page", page}}));
    }
    static std::vector<std::string> texts(Record answer, const char* rows, const char* key) {
        std::vector<std::string> all;
        for (const json::value& row : list(answer, rows)) all.push_back(text(row.as_object(), key));
        return all;
    }
    static Id idIn(Record answer, const char* rows, const char* key, std::size_t number = 0) {
        // The number counts from 0, and at() throws when there is no such row, so a missing thread
        // or post ends the test instead of giving a wrong id.
        return whole(list(answer, rows).at(number).as_object(), key);
    }
    // Takes the first row of the first page. That is the newest thread only while the forum has no
    // important one, as those stand above the others.
    static Id newestThread(Caller& caller) { return idIn(threads(caller), "threads", "thread_id"); }
    static std::vector<std::string> forums(Caller& caller, const char* kind = "forums") {
        return texts(result(caller.ask("ApiMobileForum.getOverview")), kind, "forum_name");
    }
    // The number of unread posts in the next answer; -1: the answer doesn't report it.
    static std::int64_t badge(Caller& caller) {
        return whole(record(caller.ask("ApiNotifications.mobileDummyFetch"), "PlayerReportStatus"),
                     "count_new_alliance_post", -1);
    }
    void edit(Id thread, const char* key, json::value value) {
        // Writes into the stored thread without asking for any rights. An unknown id changes
        // nothing and isn't reported.
        servers.visit("de1", [&](World& world) {
            for (json::value& row : list(*world.find("forums", agora), "threads"))
                if (whole(row.as_object(), "id") == thread) row.as_object()[key] = value;
        });
    }

    // Compared word for word with the answers, so a new wording on the server has to be repeated
    // here.
    static constexpr const char *noAccess = "You have no access to this sub-forum.", *closed = "This thread is closed.",
                                *notYours = "You may only change your own posts.";
    Caller nestor{servers}, hektor{servers}, kirke{servers};
};

TEST_F(ForumRules, APlayerSeesOnlyThePermittedForums) {
    EXPECT_THAT(forums(nestor), ElementsAre("Agora", "Council"));
    EXPECT_THAT(forums(hektor), ElementsAre("Agora"));
    EXPECT_THAT(forums(kirke), ElementsAre("General"));  // each alliance begins with this forum
    // A shared forum is listed even before it is acknowledged, but writing in it has to wait for
    // that.
    EXPECT_THAT(forums(kirke, "shared_forums"), ElementsAre("Agora"));

    EXPECT_EQ(start(nestor, "War", "Now", council), "");
    EXPECT_EQ(start(hektor, "War", "Now", council), noAccess);
    EXPECT_EQ(start(kirke, "Peace", "Now"), noAccess);  // her alliance hasn't acknowledged the shared forum yet
    // The loaded forum has no such list, so this also creates it. The 2 is the id of Samos.
    servers.visit("de1", [](World& world) { list(*world.find("forums", agora), "acknowledged_by").push_back(2); });
    EXPECT_EQ(start(kirke, "Peace", "Now"), "");
    // Her forum_mod right comes from her own alliance and doesn't make her a moderator in the
    // forum of another.
    EXPECT_FALSE(flag(threads(kirke), "is_admin_or_moderator"));
    // Only the thread of Kirke counts. The one in the Council is hidden from Hektor and must not
    // show in his number either.
    EXPECT_EQ(badge(hektor), 1);

    // Takes away both ways in: the pact that let Kirke share the forum, and Hektor's membership.
    // Her alliance's acknowledgement remains but is no longer enough.
    servers.visit("de1", [](World& world) {
        world.table("pacts").clear();
        (*world.find("players", 802))["alliance_id"] = 0;
    });
    EXPECT_EQ(start(kirke, "War", "Now"), noAccess);
    // It is 0 and not -1, because the number has changed from 1 and so is reported again.
    EXPECT_EQ(badge(hektor), 0);
    EXPECT_EQ(start(hektor, "Hello?", "Let me in!"), noAccess);
    EXPECT_EQ(order(hektor, "ApiMobileForum.get", {{"page", 1}}), noAccess);
    EXPECT_EQ(order(hektor, "ApiMobileForumThreads.markAllAsRead", {}), noAccess);
}

TEST_F(ForumRules, ThreadsComeInPagesTheImportantOnesFirst) {
    start(nestor, "Rules", "Be kind.", agora, true);
    for (int i = 1; i <= 41; ++i) {
        // Gives each thread a time of its own, since threads from the same second would have no
        // clear order.
        pass(60);
        start(nestor, std::to_string(i).c_str(), "…");
    }
    // 42 threads fill pages of 20, 20 and 2. The third page holds "2" and "1", so row 1 is the
    // oldest thread.
    const Id first = idIn(threads(nestor, 3), "threads", "thread_id", 1);
    pass(60);
    // An answer moves its thread up, but not past the important one. "1" leaves the third page,
    // and "3" slips down from the second to take its place beside "2".
    answer(hektor, first, "So old, and so true.");
    std::vector<std::string> names = texts(threads(nestor), "threads", "thread_name");
    EXPECT_EQ(names.size(), 20u);
    names.resize(3);
    EXPECT_THAT(names, ElementsAre("Rules", "1", "41"));
    EXPECT_THAT(texts(threads(nestor, 3), "threads", "thread_name"), ElementsAre("3", "2"));
    // Page numbers outside the range must still get an ordinary answer. At the two extremes,
    // multiplying by the length of a page would overflow.
    for (const json::value& page : {json::value(0), json::value(INT64_MIN), json::value(INT64_MAX)}) {
        Record answer = threads(nestor, page);
        EXPECT_EQ(whole(part(answer, "pager"), "total"), 42);
    }
}

TEST_F(ForumRules, WhatIsReadIsNotNewAnyMore) {
    start(nestor, "Ships", "One");
    const Id ships = newestThread(nestor);
    for (int i = 0; i < 11; ++i) answer(nestor, ships, "More");
    // The opening post and 11 answers make 12. A player's own posts don't count as unread for
    // them, which is why Nestor has only the one by Hektor below.
    EXPECT_EQ(badge(hektor), 12);
    start(hektor, "Walls", "Higher");
    EXPECT_EQ(badge(nestor), 1);
    posts(hektor, ships, 2);
    EXPECT_EQ(badge(hektor), -1);  // the last answer has reported the number already
    // The answer that shows the thread carries the new number too. With both pages opened it is 0.
    const Record status =
        hektor.ask("ApiMobileForumThread.get", {{"forum_id", agora}, {"thread_id", ships}, {"page", 1}});
    EXPECT_EQ(whole(record(status, "PlayerReportStatus"), "count_new_alliance_post", -1), 0);
    EXPECT_EQ(order(nestor, "ApiMobileForumThreads.markAllAsRead", {}), "");
    Record all = threads(nestor);
    for (const json::value& thread : list(all, "threads")) EXPECT_TRUE(flag(thread.as_object(), "is_read"));
    answer(hektor, ships, "Enough!");
    EXPECT_EQ(badge(nestor), 1);
    // Thirteen posts at 10 a page put the newest in row 2 of the second page. Nestor hasn't read
    // it, so deleting it must also take it off his number.
    remove(hektor, ships, idIn(posts(hektor, ships, 2), "posts", "post_id", 2));
    EXPECT_EQ(badge(nestor), 0);
}

TEST_F(ForumRules, OnlyModeratorsChangeWhatOthersWrote) {
    start(nestor, "Ships", "One");
    const Id thread = newestThread(nestor);
    answer(hektor, thread, "Two");
    // The first post is by Nestor and the second by Hektor.
    const Id his = idIn(posts(nestor, thread), "posts", "post_id"),
             own = idIn(posts(nestor, thread), "posts", "post_id", 1);
    EXPECT_EQ(change(hektor, thread, his, "None"), notYours);
    EXPECT_EQ(remove(hektor, thread, his), notYours);
    EXPECT_EQ(change(hektor, thread, own, "Three"), "");
    // A text of nothing but spaces and line breaks counts as empty, just like the title below.
    EXPECT_EQ(change(hektor, thread, own, " \n"), "Your post needs a text.");
    EXPECT_EQ(answer(hektor, thread, ""), "Your post needs a text.");
    EXPECT_EQ(start(hektor, " ", "Text"), "Your thread needs a title.");

    // Closing stops Hektor from answering, changing and deleting, even with his own post. Nestor
    // can still do all of it, as the following lines show.
    edit(thread, "closed", true);
    EXPECT_EQ(answer(hektor, thread, "Four"), closed);
    EXPECT_EQ(change(hektor, thread, own, "Four"), closed);
    EXPECT_EQ(remove(hektor, thread, own), closed);
    EXPECT_EQ(answer(nestor, thread, "Silence!"), "");
    EXPECT_EQ(change(nestor, thread, own, "Nothing"), "");
    EXPECT_THAT(texts(posts(hektor, thread), "posts", "post_text"), ElementsAre("One", "Nothing", "Silence!"));
    Record all = posts(hektor, thread);
    // The change is noted under the player who made it, here Nestor, although the post is by
    // Hektor.
    EXPECT_EQ(whole(list(all, "posts").at(1).as_object(), "last_edit_player_id"), 801);

    const Id last = idIn(posts(nestor, thread), "posts", "post_id", 2);
    // A thread lives only as long as it has posts: with the third deletion it vanishes from the
    // list, and an answer to it is refused.
    for (const Id post : {his, own, last}) EXPECT_EQ(remove(nestor, thread, post), "");
    EXPECT_THAT(texts(threads(nestor), "threads", "thread_name"), IsEmpty());
    EXPECT_EQ(answer(nestor, thread, "Hello?"), "This thread no longer exists.");
}

TEST_F(ForumRules, TextsBecomeMarkupWithPresentNames) {
    servers.visit("de1", [](World& world) {
        world.add("temples", {{"id", 831}, {"god", "hera"}});
        world.add("reports", {{"player_id", 801}, {"subject", "Pylos attacks Troy"}, {"public_id", "r1"}});
        // With the latest possible end this siege can't finish during the test, so its link has
        // something to show.
        world.add("takeovers", {{"id", 5},
                                {"type", "attack_takeover"},
                                {"target_town_id", 812},
                                {"public_id", "c1"},
                                {"started_at", INT64_MAX},
                                {"finished_at", INT64_MAX}});
    });
    // The first six marks name things that exist, two of them in small letters to see the spelling
    // corrected. The last four match nothing.
    const std::string typed =
        "<b> & \"so\"\n[player]hektor[/player] [ally]samos[/ally] [town]812[/town] [temple]831[/temple] "
        "[report]r1[/report] [conquest]c1[/conquest] [player]Zeus[/player] [town]4711[/town] [report]r2[/report] "
        "[conquest]c2[/conquest]";
    start(nestor, "Links", typed + "\r\nEnd");
    // Renamed after the post was written: names must be looked up when the post is read, or the
    // old ones would show. The <i> checks that names are escaped as well as typed text.
    servers.visit("de1", [](World& world) {
        (*world.find("towns", 812))["name"] = "Ilion <i>";
        (*world.find("alliances", 2))["name"] = "Naxos";
    });
    const Record thread = posts(hektor, newestThread(hektor));
    // The text for editing keeps its marks, its plain characters and its line breaks, and only the
    // names of players and alliances are brought up to date.
    EXPECT_THAT(texts(thread, "posts", "post_text"),
                ElementsAre("<b> & \"so\"\n[player]Hektor[/player] [ally]Naxos[/ally] [town]812[/town] "
                            "[temple]831[/temple] [report]r1[/report] [conquest]c1[/conquest] [player]Zeus[/player] "
                            "[town]4711[/town] [report]r2[/report] [conquest]c2[/conquest]\r\nEnd"));
    // The text for display is escaped, and \r\n becomes \n. An unknown player or town leaves its
    // mark as typed, while an unknown report or siege is replaced by a sentence.
    EXPECT_THAT(
        texts(thread, "posts", "post_text_parsed"),
        ElementsAre("&lt;b&gt; &amp; &quot;so&quot;\n"
                    "<a href=\"de.dravenholt.korvadia.view.player_profile,802\">Hektor</a> "
                    "<a href=\"de.dravenholt.korvadia.view.allianceProfile,2\">Naxos</a> "
                    "<a href=\"de.dravenholt.korvadia.view.citydetail,812\">Ilion &lt;i&gt;</a> "
                    "<a href=\"temple_screen,831\">Temple of Hera</a> "
                    "<a href=\"report_overlay,r1\">Pylos attacks Troy</a> "
                    "<a href=\"conquest_overlay,c1\">Conquest of Ilion &lt;i&gt;</a> [player]Zeus[/player] "
                    "[town]4711[/town] (This report is no longer shown.) (This siege is no longer shown.)\nEnd"));
}

TEST_F(ForumRules, AWrittenForumIsFilledIn) {
    Servers german{{.state = KORVADIA_SOURCE "/src/practice/worlds/empire", .towns = 20, .speaksGerman = true}};
    // Connected to the German servers and not to those of the fixture, whose three players have no
    // part in this test.
    Caller reader{german};
    reader.enterAsGuest();
    const auto ask = [&](const std::string& call, const Record& params = {}) {
        return result(reader.ask(call, params));
    };
    Caller(german).enterAsGuest();  // a second member of the same alliance
    Record overview = ask("ApiMobileForum.getOverview");
    EXPECT_EQ(list(overview, "forums").size(), 3u);
    EXPECT_EQ(list(overview, "shared_forums").size(), 2u);
    Id longest = 0;
    std::size_t letters = 0;
    for (const char* kind : {"forums", "shared_forums"})
        for (const json::value& row : list(overview, kind)) {
            // Shared forums that aren't acknowledged yet can't be read, so they are skipped. A row
            // without this field counts as acknowledged.
            if (!whole(row.as_object(), "forum_acknowledged", 1)) continue;
            const Id forum = whole(row.as_object(), "forum_id");
            for (int page = 1; page <= 3; ++page) {
                Record threads = ask("ApiMobileForum.get", {{"forum_id", forum}, {"page", page}});
                for (const json::value& thread : list(threads, "threads")) {
                    const Id id = whole(thread.as_object(), "thread_id");
                    const Id count = whole(thread.as_object(), "thread_post_count");
                    longest = std::max(longest, count);
                    // Posts come 10 to a page, and the added page catches the rest: 25 posts need
                    // 3 pages. With 60 it asks for a seventh page, which lies past the end and
                    // must do no harm.
                    for (Id part = 1; part <= count / 10 + 1; ++part) {
                        Record posts =
                            ask("ApiMobileForumThread.get", {{"forum_id", forum}, {"thread_id", id}, {"page", part}});
                        for (const json::value& post : list(posts, "posts"))
                            letters = std::max(letters, text(post.as_object(), "post_text").size());
                    }
                }
            }
        }
    EXPECT_EQ(longest, 60);
    // Shows that a very long post arrives without being cut.
    EXPECT_GE(letters, 70000u);
    // Needed here because TearDown asks only the fixture's own servers.
    EXPECT_THAT(german.complaints(), IsEmpty());
}

}  // namespace
}  // namespace korvadia::practice
