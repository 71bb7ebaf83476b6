/*
 * Plays letters between three players of a small world and compares what each of them then finds
 * in his box. Each player has a caller of his own that sends requests; where a test needs what no
 * request of its players gives, it reads or changes the world directly through servers.visit. The
 * world has to be loaded before the callers enter it. Several helpers work on the newest
 * conversation, so a test must keep an id that it still needs after a newer letter or a deletion.
 * The last two tests set up German-speaking servers of their own.
 */
#include "practice/Practice.h"

namespace korvadia::practice {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// Nestor has founded Delphi, and Hektor recruits for it. Kirke is in no alliance.
class MailRules : public Practice {
protected:
    // These ids repeat the keys of the JSON below, and enterAs is called with them, so both must
    // change together.
    static constexpr Id nestorId = 801, hektorId = 802, kirkeId = 803;

    MailRules() {
        // Tests rest on two oddities of this world: the square brackets in the alliance's name,
        // which look like a code within a letter, and the town Aigina, which has no player.
        servers.load(R"({"worlds": {"de1": {
            "players": {
                "801": {"name": "Nestor", "alliance_id": 1, "alliance_rights": ["founder"]},
                "802": {"name": "Hektor", "alliance_id": 1, "alliance_rights": ["invite"]},
                "803": {"name": "Kirke"}
            },
            "towns": {
                "811": {"name": "Pylos", "player_id": 801}, "812": {"name": "Troy", "player_id": 802},
                "813": {"name": "Aiaia", "player_id": 803}, "814": {"name": "Aigina"}
            },
            "alliances": {"1": {"name": "Delphi [old]", "recruitment_state": "application"}}}}})");
        nestor.enterAs(nestorId);
        hektor.enterAs(hektorId);
        kirke.enterAs(kirkeId);
    }
    // Runs after each test while the callers still exist. It asks only the servers of the fixture,
    // so a test with servers of its own has to look at their complaints itself.
    void TearDown() override { EXPECT_THAT(servers.complaints(), IsEmpty()); }

    // The text of the refusal; empty: the order was carried out.
    static std::string order(Caller& caller, const std::string& call, const Record& params, int version = 1) {
        const Record answer = caller.ask(call, params, {.version = version});
        return text(answer, "status") == "ok" ? "" : text(answer, "error_message");
    }
    static std::string write(Caller& caller, const char* recipients, const char* subject, const char* message) {
        return order(caller, "ApiMessages.create",
                     {{"recipients", recipients}, {"subject", subject}, {"message", message}, {"captcha", ""}});
    }
    static std::string answer(Caller& caller, const char* text) {
        return order(caller, "ApiMessages.answerMessage", {{"id", newest(caller)}, {"answer", text}});
    }
    static std::string remove(Caller& caller, const json::array& ids) {
        return order(caller, "ApiMessages.delete", {{"message_ids", ids}});
    }
    // Gives the one page that begins at the offset, not the whole box. Without an offset that is
    // the page with the newest conversations.
    static json::array box(Caller& caller, int offset = 0) {
        Record page =
            result(caller.ask("ApiMessages.getList", {{"status", "all"}, {"folder_id", 0}, {"offset", offset}}));
        return list(page, "messages");
    }
    // Relies on the list having the newest conversation in front. An empty box gives 0, an id that
    // the requests refuse as a conversation that no longer exists.
    static Id newest(Caller& caller) {
        const json::array mails = box(caller);
        return mails.empty() ? 0 : whole(mails[0].as_object(), "message_id");
    }
    // The player's conversations, each as "status subject partner".
    static std::vector<std::string> shown(Caller& caller) {
        std::vector<std::string> all;
        for (const json::value& value : box(caller)) {
            const Record& mail = value.as_object();
            all.push_back(text(mail, "own_status") + " " + text(mail, "subject") + " " + text(mail, "name"));
        }
        return all;
    }
    // Opening is not mere reading: it turns the player's own status from "new" to "read". Where a
    // test expects "new", shown() must therefore come before open() or posts().
    static Record open(Caller& caller) {
        return result(caller.ask("ApiMessages.get", {{"messageId", newest(caller)}, {"offset", 0}}));
    }
    // The posts of the newest conversation as "author: text", the newest first.
    static std::vector<std::string> posts(Caller& caller) {
        Record mail = open(caller);
        std::vector<std::string> all;
        for (const json::value& post : list(mail, "posts"))
            all.push_back(text(post.as_object(), "name") + ": " + text(post.as_object(), "text"));
        return all;
    }
    static std::vector<std::string> completed(Caller& caller, const char* kind, const char* begin) {
        std::vector<std::string> names;
        const Record answer =
            caller.ask(std::string("ApiAutocomplete.autocomplete") + kind, {{"q", begin}, {"limit", 100}});
        // The result is an array here, so it is taken straight from the answer. at() throws if the
        // answer has no result, which fails the test.
        for (const json::value& match : answer.at("result").as_array())
            names.push_back(text(match.as_object(), "name") + " " + text(match.as_object(), "player_name"));
        return names;
    }
    static Record news(Caller& caller) { return caller.ask("ApiNotifications.mobileDummyFetch"); }
    // No count is negative, so -1 cannot be mistaken for an empty box.
    static std::int64_t badge(const Record& answer) {
        return whole(record(answer, "PlayerReportStatus"), "count_new_messages", -1);
    }

    // Members are built before the constructor's body runs, so these callers exist before the
    // world is loaded and can enter only afterwards, in the body.
    Caller nestor{servers}, hektor{servers}, kirke{servers};
};

TEST_F(MailRules, EachSideHasItsOwnStatusAndDeletesForItselfOnly) {
    // Blank entries, the sender himself and a name repeated in other letters are passed over as
    // long as one recipient remains. So there is one conversation with Kirke, and the blanks
    // around the subject are gone.
    EXPECT_EQ(write(nestor, "kirke; ; nestor; KIRKE;", " Pigs ", "Where are my men?"), "");
    EXPECT_THAT(shown(nestor), ElementsAre("read Pigs Kirke"));
    EXPECT_EQ(badge(news(kirke)), 1);
    EXPECT_THAT(shown(kirke), ElementsAre("new Pigs Nestor"));
    EXPECT_EQ(text(open(nestor), "partner_status"), "new");

    // The answer that opens the letter already carries the lowered count, so no separate fetch of
    // the news is needed.
    EXPECT_EQ(badge(kirke.ask("ApiMessages.get", {{"messageId", newest(kirke)}, {"offset", 0}})), 0);
    EXPECT_EQ(text(open(nestor), "partner_status"), "read");
    pass(60);
    EXPECT_EQ(remove(nestor, {newest(nestor)}), "");
    EXPECT_THAT(shown(nestor), IsEmpty());
    EXPECT_EQ(answer(kirke, "In the sty."), "");
    EXPECT_THAT(shown(kirke), ElementsAre("answered Pigs Nestor"));
    EXPECT_THAT(shown(nestor), ElementsAre("new Pigs Kirke"));  // the answer brings the deleted conversation back
    EXPECT_THAT(posts(nestor), ElementsAre("Kirke: In the sty.", "Nestor: Where are my men?"));

    // Marking as read must not turn "answered" back into "read". The list also holds two ids that
    // belong to no conversation.
    order(kirke, "ApiMessages.markManyAsRead", {{"message_ids", {newest(kirke), 4711, -1}}});
    EXPECT_THAT(shown(kirke), ElementsAre("answered Pigs Nestor"));
    // The id is kept because newest() would give 0 once the box is empty. After both sides have
    // deleted the conversation, it is gone for answers too.
    const Id mail = newest(nestor);
    remove(hektor, {mail});  // this letter doesn't belong to Hektor
    EXPECT_EQ(newest(nestor), mail);
    remove(nestor, {mail});
    remove(kirke, {mail});
    EXPECT_EQ(order(kirke, "ApiMessages.answerMessage", {{"id", mail}, {"answer", "Hello?"}}),
              "This conversation no longer exists.");
}

// Each row has a single fault and the exact refusal for it. The first also names Kirke, who
// exists: her box must still be empty at the end, so the recipients are checked before anything is
// delivered.
TEST_F(MailRules, AMailWithAFaultGoesToNobody) {
    constexpr struct {
        const char *recipients, *subject, *message, *refusal;
    } faults[] = {{"Kirke; Odysseus; ", "Pigs", "Where?", "There is no player called Odysseus."},
                  {"nestor; ", "Pigs", "Where?", "You cannot write to yourself."},
                  {" ; ;", "Pigs", "Where?", "Your message needs a recipient."},
                  {"Kirke", " \n", "Where?", "Your message needs a subject."},
                  {"Kirke", "Pigs", " \n", "Your message needs a text."}};
    for (const auto& [recipients, subject, message, refusal] : faults)
        EXPECT_EQ(write(nestor, recipients, subject, message), refusal);
    // An absurdly long name of nothing but opening brackets gets a refusal that does not repeat
    // the name, unlike the one for Odysseus.
    EXPECT_EQ(write(nestor, std::string(200000, '[').c_str(), "Pigs", "Where?"), "There is no player of this name.");
    EXPECT_THAT(shown(kirke), IsEmpty());

    const std::string gone = "This conversation no longer exists.";
    // The ids cover zero, negative numbers, the smallest signed one and one too large for a signed
    // 64-bit integer. Opening, answering and forwarding are refused; the missing recipient in
    // forward doesn't matter, since the id is complained of first. Deleting succeeds without
    // effect, and the list takes even such numbers as an offset.
    for (const json::value& id : {json::value(0), json::value(-1), json::value(INT64_MIN), json::value(UINT64_MAX)}) {
        EXPECT_EQ(order(nestor, "ApiMessages.get", {{"messageId", id}, {"offset", 0}}), gone);
        EXPECT_EQ(order(nestor, "ApiMessages.answerMessage", {{"id", id}, {"answer", "So?"}}), gone);
        EXPECT_EQ(order(nestor, "ApiMessages.forward", {{"id", id}, {"text", "So?"}, {"recipients", ""}}), gone);
        EXPECT_EQ(remove(nestor, {id}), "");
        EXPECT_EQ(order(nestor, "ApiMessages.getList", {{"status", "all"}, {"folder_id", 0}, {"offset", id}}), "");
    }
}

TEST_F(MailRules, AForwardedMailBringsItsPosts) {
    write(nestor, "Kirke", "Pigs", "Where are my men?");
    EXPECT_EQ(order(kirke, "ApiMessages.forward",
                    {{"id", newest(kirke)}, {"text", "Your neighbor…"}, {"recipients", "Hektor; "}}),
              "");
    EXPECT_THAT(shown(hektor), ElementsAre("new Pigs Kirke"));
    // The forwarder's words, the author with the time, and the old text become one single post.
    // The time can be written out here only because the practice clock begins at a fixed moment.
    EXPECT_THAT(posts(hektor), ElementsAre("Kirke: Your neighbor…\n\nNestor, 14 Nov 2023 23:13\nWhere are my men?"));
}

TEST_F(MailRules, CodesGetTheirIdsAndKeepUpWithNames) {
    write(nestor, "Kirke", "Links",
          "[player]hektor[/player] [ally]delphi [old][/ally] [town]812[/town] [town]4711[/town] [player]Zeus[/player] "
          "[player=Zeus]803[/player] [town=Atlantis]4711[/town] [invitation]5[/invitation]");
    // The town is renamed after the letter was sent, and the post still shows the new name, so
    // names are filled in on reading. The brackets in the name become round; otherwise it would
    // end its own code and begin an invitation.
    servers.visit("de1",
                  [](World& world) { (*world.find("towns", 812))["name"] = "Ilion][invitation]5[/invitation]"; });
    // Known names become ids with the proper spelling, and a wrong name beside a known id is
    // corrected: Zeus with 803 becomes Kirke. An unknown id with a name leaves just the name,
    // Atlantis; without one, the code stays as typed.
    EXPECT_THAT(posts(kirke),
                ElementsAre("Nestor: [player=Hektor]802[/player] [ally]delphi [old][/ally] "
                            "[town=Ilion)(invitation)5(/invitation)]812[/town] [town]4711[/town] [player]Zeus[/player] "
                            "[player=Kirke]803[/player] Atlantis [invitation]5[/invitation]"));
}

TEST_F(MailRules, AnInvitationIsAnsweredInItsMailAndThenGone) {
    order(hektor, "ApiAlliance.invitePlayer", {{"name", "Kirke"}}, 2);
    EXPECT_THAT(shown(kirke), ElementsAre("new Delphi [old] invites you Korvadia"));
    EXPECT_THAT(posts(kirke), ElementsAre(HasSubstr("\n[invitation]")));
    // Both the founder and the member with the right to invite get a letter about the invitation,
    // with a code different from that of the invited player.
    for (Caller* recruiter : {&nestor, &hektor})
        EXPECT_THAT(posts(*recruiter), ElementsAre(HasSubstr("[own_invitation]")));
    EXPECT_EQ(answer(kirke, "Who are you?"), "Only letters of players can be answered or forwarded.");

    // The applicant's own brackets arrive as round ones, so her words cannot form a code next to
    // the real [application].
    order(kirke, "ApiAllianceFinder.sendApplication", {{"alliance_id", 1}, {"message", "[url=Win]http://a.b[/url]"}});
    EXPECT_THAT(posts(kirke), ElementsAre(HasSubstr("[own_application]")));
    const std::string application = posts(nestor).front();
    EXPECT_THAT(application, HasSubstr("\n(url=Win)http://a.b(/url)\n[application]"));

    Id invitation = 0;
    servers.visit("de1", [&](World& world) { invitation = world.table("alliance_invitations").begin()->first; });
    EXPECT_EQ(order(kirke, "ApiAlliance.acceptPlayerInvitation", {{"id", invitation}}), "");
    // "tion]" ends the codes for invitations and applications, opening and closing alike, so one
    // search covers them all. posts() looks into the newest conversation of each player.
    for (Caller* one : {&nestor, &kirke})
        for (const std::string& post : posts(*one)) EXPECT_THAT(post, Not(HasSubstr("tion]")));
}

TEST_F(MailRules, NamesAreCompletedByAlphabet) {
    // Letter case and leading blanks don't count. The blank at the end of an expected name comes
    // from completed(), which appends the player's name even if it is empty, as for alliances and
    // for Aigina.
    EXPECT_THAT(completed(kirke, "Player", "hEk"), ElementsAre("Hektor "));
    EXPECT_THAT(completed(kirke, "Alliance", "del"), ElementsAre("Delphi [old] "));
    EXPECT_THAT(completed(kirke, "Town", " ai"), ElementsAre("Aiaia Kirke", "Aigina "));
    servers.visit("de1", [](World& world) { world.add("temples", {{"god", "hera"}}); });
    EXPECT_THAT(completed(kirke, "Temple", "temple of"), ElementsAre("Temple of Hera "));
    // With this end of the game the same search finds no temple, though the temple is still in the
    // world.
    servers.visit("de1", [](World& world) { world.settings()["end_game"] = "domination"; });
    EXPECT_THAT(completed(kirke, "Temple", "temple of"), IsEmpty());
}

// The servers complain of each text without a German translation.
TEST_F(MailRules, AFullBoxHasPages) {
    Servers german{{.state = KORVADIA_SOURCE "/src/practice/worlds/mail.json", .towns = 20, .speaksGerman = true}};
    Caller reader{german};
    reader.enterAsGuest();
    std::map<std::int64_t, Record> mails;
    std::map<std::string, int> counts;
    // Three requests reach the 60 mails. Keyed by id, a mail that came on two pages would count
    // once, so a wrong offset shows as a smaller number.
    for (const int offset : {0, 25, 50})
        for (const json::value& mail : box(reader, offset)) {
            const Id id = whole(mail.as_object(), "message_id");
            // Opening each mail brings its texts out, so that a missing translation is complained
            // of. The status counted below was copied with the list before the opening and is not
            // changed by it.
            mails[id] = result(reader.ask("ApiMessages.get", {{"messageId", id}, {"offset", 0}}));
            ++counts[text(mail.as_object(), "own_status")];
        }
    EXPECT_EQ(mails.size(), 60u);
    EXPECT_THAT(counts, testing::SizeIs(3));
    EXPECT_THAT(german.complaints(), IsEmpty());
}

TEST_F(MailRules, SettlersWriteInTheirWorldsLanguageAndAPlayerInHisOwn) {
    Servers german{{.towns = 0, .speaksGerman = true}};
    // Reads the conversation from the world itself, so what is compared is the stored text and not
    // one translated for a reader.
    const auto letter = [&] {
        Record told;
        german.visit("de1", [&](World& world) { told = world.table("conversations").at(1); });
        return text(told, "subject") + ", " + text(list(told, "posts")[0].as_object(), "text");
    };
    german.load(R"({"worlds": {"de1": {"conversations": {
        "1": {"subject": "Grain", "posts": [{"text": "Good idea!"}]}}}}})");
    EXPECT_EQ(letter(), "Getreide, Gute Idee!");
    // Stands for a subject that somebody wrote during play. Saving and loading again must leave it
    // in English, while the text translated at the first loading stays German.
    german.visit("de1", [](World& world) { world.table("conversations").at(1)["subject"] = "Grain"; });
    german.load(german.save());
    EXPECT_EQ(letter(), "Grain, Gute Idee!") << "a subject written since then is not translated";
}

}  // namespace
}  // namespace korvadia::practice
