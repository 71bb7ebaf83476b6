/*
 * Keeps the letters between players and from the game, and answers the calls to list, read, write,
 * forward and delete them. Two players share one record per conversation, and Side shows it from
 * the view of either by choosing between the plain keys and those with "partner_". Calls reach
 * conversations through mailOf, which leaves out what the player has deleted. New letters go
 * through write and append, which mark them as new for the other side; letters from the game come
 * in through sendMail.
 */
#include "practice/features/mail/Mail.h"

#include <algorithm>
#include <ranges>

#include "core/Text.h"
#include "practice/Codes.h"
#include "practice/Feature.h"
#include "practice/Player.h"
#include "practice/Sayings.h"
#include "practice/features/alliance/Recruitment.h"
#include "practice/features/reports/Reports.h"

namespace korvadia::practice {

namespace {

// Shown as the sender's name where the partner is 0.
constexpr const char* game = "Korvadia";

// A conversation as one of its two players sees it.
struct Side {
    // Not owned: it points into the world's table, so a Side must not be used after its
    // conversation is erased.
    Record* conversation;
    bool isPartners;

    // Creates the key if it is missing, so it is meant for writing; the methods below read without
    // adding anything. It can be const because the Side itself stays the same.
    json::value& operator[](std::string_view key) const {
        return (*conversation)[(isPartners ? "partner_" : "") + std::string(key)];
    }
    Side other() const { return {conversation, !isPartners}; }
    Id player() const { return whole(*conversation, isPartners ? "partner_id" : "player_id"); }
    std::string status() const { return text(*conversation, isPartners ? "partner_status" : "status", "new"); }
    bool isDeleted() const { return flag(*conversation, isPartners ? "partner_is_deleted" : "is_deleted"); }

    json::array& posts() const { return list(*conversation, "posts"); }
    // The flag is stored from the view of "player_id". For the partner it is turned round: a post
    // with "is_own" true gives true != true, so it is not the partner's.
    bool isOwn(const Record& post) const { return flag(post, "is_own") != isPartners; }
    // A key for sorting: the time of the last post, then the id to separate conversations of the
    // same second. It relies on posts being stored from old to new.
    std::pair<Seconds, Id> age() const {
        const Seconds updated = posts().empty() ? 0 : whole(posts().back().as_object(), "created_at");
        return {updated, whole(*conversation, "id")};
    }
};

// Looks at each conversation from both sides, as the player may have begun it or received it.
// Deleted sides are skipped here, so the calls built on this treat them as gone.
std::vector<Side> mailOf(World& world, Id player) {
    std::vector<Side> all;
    for (auto& [id, conversation] : world.table("conversations"))
        for (const bool isPartners : {false, true})
            if (const Side side{&conversation, isPartners}; side.player() == player && !side.isDeleted())
                all.push_back(side);
    return all;
}

bool isNewMail(const Side& side) { return side.status() == "new"; }

// Leaves "answered" alone, which would otherwise be lost when the letter is opened again.
void read(const Side& side) {
    if (isNewMail(side)) side["status"] = "read";
}

// Starts from the player's own mail rather than from the ids, so ids of foreign, deleted or
// unknown conversations are passed over in silence.
std::vector<Side> calledMails(const Visit& visit, const json::array& ids) {
    std::vector<Side> called;
    for (const Side& side : mailOf(visit.world, visit.playerId()))
        if (std::ranges::count(ids, json::value(whole(*side.conversation, "id")))) called.push_back(side);
    return called;
}

Side calledMail(const Visit& visit, std::string_view param) {
    const std::vector<Side> called = calledMails(visit, {visit.params.at(param)});
    if (called.empty()) throw Refusal("This conversation no longer exists.");
    return called.front();
}

// The game's letters have partner 0, and nobody would receive an answer.
Side answerable(const Visit& visit) {
    const Side side = calledMail(visit, "id");
    if (!side.other().player()) throw Refusal("Only letters of players can be answered or forwarded.");
    return side;
}

// Translates texts of the game into the world's language.
std::string prose(const Visit& visit, const std::string& english) {
    return visit.realm.spoken(visit.world.id(), english);
}

// Subjects of the game are stored in English and translated when shown; what players wrote stays
// in their words.
std::string subjectOf(const Visit& visit, const Side& side) {
    const std::string subject = text(*side.conversation, "subject");
    return side.other().player() ? subject : prose(visit, subject);
}

// Gives null for a player who is no longer in the world, which the formats of the answers allow
// for names.
json::value nameOf(World& world, Id player) {
    if (!player) return game;
    const Record* record = world.find("players", player);
    return record ? json::value(text(*record, "name")) : json::value();
}

// The panel at the end of a letter; empty: the matter is settled.
std::string panelOf(World& world, const Record& post) {
    const std::string panel = text(post, "panel");
    const Recruiting kind = panel.ends_with("invitation") ? Recruiting::Invitation : Recruiting::Application;
    const Id id = whole(post, "panel_id");
    // The invitation or application is looked up each time the letter is shown, so the panel
    // disappears once its record is gone. For "own_invitation" with id 7, the result is
    // "[own_invitation]7[/own_invitation]" on a line of its own. A post without a panel finds no
    // record and gets nothing.
    return world.find(tableOf(kind), id) ? "\n[" + panel + "]" + std::to_string(id) + "[/" + panel + "]" : "";
}

std::string textOf(const Visit& visit, const Record& post, bool isOfGame) {
    World& world = visit.world;
    if (!isOfGame) return withPresentNames(world, text(post, "text"));
    // The quote is a player's text, so it is added after the translation and not passed through
    // it.
    const std::string quote = text(post, "quote");
    return withPresentNames(world, prose(visit, text(post, "text"))) + (quote.empty() ? "" : "\n\n" + quote) +
           panelOf(world, post);
}

json::value listMail(const Visit& visit) {
    constexpr std::size_t pageSize = 25;
    std::vector<Side> all = mailOf(visit.world, visit.playerId());
    // Newest first. The whole list is sorted before the page is cut: with 60 conversations, offset
    // 50 gives the last 10, and an offset past the end gives an empty page.
    std::ranges::sort(all, std::greater(), &Side::age);
    json::array page;
    for (auto at = std::size_t(whole(visit.params, "offset")); at < all.size() && page.size() < pageSize; ++at) {
        const Id partner = all[at].other().player();
        page.push_back(Record{{"message_id", all[at].age().second},
                              {"updated_at", all[at].age().first},
                              {"subject", subjectOf(visit, all[at])},
                              {"own_status", all[at].status()},
                              {"partner_id", partner},
                              {"name", nameOf(visit.world, partner)}});
    }
    return {{"elements_total", all.size()}, {"elements_length", page.size()}, {"messages", page}};
}

json::value readMail(const Visit& visit) {
    const Side side = calledMail(visit, "messageId");
    const Id partner = side.other().player();
    json::array posts;
    // Stored from old to new, shown from new to old.
    for (const json::value& written : side.posts() | std::views::reverse) {
        const Record& post = written.as_object();
        // The poster is 0 just for posts from the game, and textOf takes that as the sign to
        // translate.
        const Id poster = side.isOwn(post) ? visit.playerId() : partner;
        posts.push_back(Record{{"name", nameOf(visit.world, poster)},
                               {"poster_id", poster},
                               {"text", textOf(visit, post, !poster)},
                               {"created_at", whole(post, "created_at")}});
    }
    // The status has to change before the player is told, since newMails counts by it.
    read(side);
    tellUnread(visit.world, visit.player);
    return {{"partner_status", side.other().status()},
            {"messageExtra", {{"subject", subjectOf(visit, side)}, {"partner_name", nameOf(visit.world, partner)}}},
            {"posts", posts}};
}

// Text of nothing but blanks counts as empty too.
void refuseBlank(const Visit& visit, std::string_view param, const char* refusal) {
    if (trimmed(text(visit.params, param)).empty()) throw Refusal(refusal);
}
constexpr const char* noText = "Your message needs a text.";

// Adds a post by the player of this side. The other side becomes new and is no longer deleted, so
// a conversation that the partner had thrown away comes back with the answer. The writer's own
// status is left to the caller.
void append(World& world, const Side& side, std::string_view text) {
    side.posts().push_back(Record{{"text", text}, {"is_own", !side.isPartners}, {"created_at", world.now()}});
    const Side other = side.other();
    other["status"] = "new";
    other["is_deleted"] = false;
    if (const Record* partner = world.find("players", other.player())) tellUnread(world, *partner);
}

// The recipients that the call names, without the caller, who may be among the leaders of an alliance that is written
// to.
std::vector<Id> recipientsOf(const Visit& visit) {
    constexpr std::size_t longestName = 60;
    std::vector<Id> recipients;
    bool isAmongThem = false;
    for (const auto piece : text(visit.params, "recipients") | std::views::split(';')) {
        const std::string name = trimmed(std::string(piece.begin(), piece.end()));
        // Skips the empty pieces that a doubled or final semicolon leaves.
        if (name.empty()) continue;
        const Record* player = playerNamed(visit.world, name);
        const std::string unknown = "There is no player called " + name + ".";
        // A name of 60 bytes or more is not repeated in the refusal.
        if (!player && name.size() < longestName) throw Refusal(unknown);
        if (!player) throw Refusal("There is no player of this name.");
        if (player == &visit.player)
            isAmongThem = true;
        else if (!std::ranges::count(recipients, whole(*player, "id")))
            recipients.push_back(whole(*player, "id"));
    }
    // The caller's own name is dropped if there are other recipients; it leads to a refusal just
    // when nobody else remains.
    if (recipients.empty())
        throw Refusal(isAmongThem ? "You cannot write to yourself." : "Your message needs a recipient.");
    return recipients;
}

void write(const Visit& visit, std::string_view subject, const std::string& text) {
    // The list is complete before the first letter is added, so one unknown name stops the whole
    // sending. Each recipient gets a separate conversation and can't see the others. The sender's
    // status is set to "read" because a missing one counts as "new".
    for (const Id recipient : recipientsOf(visit)) {
        Record& conversation = visit.world.add(
            "conversations",
            {{"player_id", visit.playerId()}, {"partner_id", recipient}, {"subject", subject}, {"status", "read"}});
        append(visit.world, {&conversation, false}, text);
    }
}

json::value createMail(const Visit& visit) {
    refuseBlank(visit, "subject", "Your message needs a subject.");
    refuseBlank(visit, "message", noText);
    write(visit, trimmed(text(visit.params, "subject")), withIds(visit.world, text(visit.params, "message")));
    return nullptr;
}

json::value answerMail(const Visit& visit) {
    const Side side = answerable(visit);
    refuseBlank(visit, "answer", noText);
    // A conversation can outlast its partner, so the player must be looked up even though the id
    // is not 0.
    if (!visit.world.find("players", side.other().player())) throw Refusal("This player has left the world.");
    append(visit.world, side, withIds(visit.world, text(visit.params, "answer")));
    // Set after append, which touches the status of the other side alone.
    side["status"] = "answered";
    tellUnread(visit.world, visit.player);
    return nullptr;
}

json::value forwardMail(const Visit& visit) {
    const Side side = answerable(visit);
    refuseBlank(visit, "text", noText);
    std::string all = withIds(visit.world, text(visit.params, "text"));
    // Puts the old posts below the new text, newest first, each headed by author and date. An
    // author who has left the world appears as "?". The result starts new conversations and leaves
    // the forwarded one unchanged.
    for (const json::value& written : side.posts() | std::views::reverse) {
        const Record& post = written.as_object();
        const json::value author = nameOf(visit.world, side.isOwn(post) ? side.player() : side.other().player());
        all += "\n\n" + (author.is_null() ? "?" : std::string(author.get_string())) + ", " +
               dateIn(visit.world, whole(post, "created_at")) + "\n" + text(post, "text");
    }
    write(visit, text(*side.conversation, "subject"), all);
    return nullptr;
}

json::value markMailAsRead(const Visit& visit) {
    std::ranges::for_each(calledMails(visit, visit.params.at("message_ids").as_array()), read);
    tellUnread(visit.world, visit.player);
    return nullptr;
}

// Hides the conversation from this player only. The record itself goes when the other side has
// deleted it too, or when the partner is the game and nobody else could read it.
json::value deleteMail(const Visit& visit) {
    for (const Side& side : calledMails(visit, visit.params.at("message_ids").as_array())) {
        side["is_deleted"] = true;
        if (!side.other().player() || side.other().isDeleted())
            visit.world.table("conversations").erase(side.age().second);
    }
    tellUnread(visit.world, visit.player);
    return nullptr;
}

const Call<Visit> mailCalls[] = {
    {"ApiMessages.getList", "status:text=all, folder_id:int=0, offset:int",
     "elements_total:int, elements_length:int, messages[](message_id:int, updated_at:int, subject:text, "
     "own_status:text=new|read|answered, partner_id:int, name:text|null)",
     listMail},
    {"ApiMessages.get", "messageId:int, offset:int=0",
     "partner_status:text=new|read|answered, messageExtra(subject:text, partner_name:text|null), "
     "posts[](name:text|null, poster_id:int, text:text, created_at:int)",
     readMail},
    {"ApiMessages.create", "recipients:text, subject:text, message:text, captcha:text=", "", createMail},
    {"ApiMessages.answerMessage", "id:int, answer:text", "", answerMail},
    {"ApiMessages.forward", "id:int, text:text, recipients:text", "", forwardMail},
    {"ApiMessages.markManyAsRead", "message_ids[]:int", "", markMailAsRead},
    {"ApiMessages.delete", "message_ids[]:int", "", deleteMail},
};

}  // namespace

// Leaves out "partner_id", "status" and "is_own": that makes the letter one from the game, unread
// and not the player's own. A time that the post brings along is kept.
void sendMail(World& world, Id player, std::string_view subject, Record post) {
    post.emplace("created_at", world.now());
    world.add("conversations", {{"player_id", player}, {"subject", subject}, {"posts", json::array{std::move(post)}}});
    if (const Record* record = world.find("players", player)) tellUnread(world, *record);
}

// Deleted conversations don't count, as mailOf has left them out.
std::int64_t newMails(World& world, Id player) { return std::ranges::count_if(mailOf(world, player), isNewMail); }

extern const Feature mailFeature{.calls = mailCalls};

}  // namespace korvadia::practice
