/*
 * Turns the forum's records into parameters for the server's calls, and fills threads and posts
 * from the rows of a loaded page. Each toApiParams() below the base extends that of its parent
 * class, so forum_id is in all of them, and thread_id in those that concern an existing thread.
 * The update() methods take from the page what they don't read from the row: the sub-forum's ID,
 * the players' names and the player's role.
 */
#include "models/forum/AllianceForumData.h"

#include "core/Text.h"
#include "foundation/texts/Underscore.h"
#include "messages/TextLink.h"
#include "models/forum/AllianceForumPageLoader.h"

namespace korvadia {

JsonValue AllianceForumBaseData::toApiParams() const { return JsonValue::object().set("forum_id", forumId); }

JsonValue AllianceForumCreateThreadData::toApiParams() const {
    return AllianceForumBaseData::toApiParams()
        .set("post_text", message)
        .set("thread_name", title)
        .set("thread_important", isImportant)
        .set("poll_options", false);
}

JsonValue AllianceForumThreadBaseData::toApiParams() const {
    return AllianceForumBaseData::toApiParams().set("thread_id", threadId);
}

JsonValue AllianceForumThreadReplyData::toApiParams() const {
    return AllianceForumThreadBaseData::toApiParams().set("post_text", message);
}

// An edit sends the same parameters as a reply, plus the post_id that names the post to change.
JsonValue AllianceForumPostEditData::toApiParams() const {
    return AllianceForumThreadReplyData::toApiParams().set("post_id", postId);
}

void AllianceForumThreadDetailData::update(Json thread, const IPage& page) {
    // A page of another kind makes this cast throw std::bad_cast, before any field has changed.
    const auto& forum = dynamic_cast<const AllianceForumPage&>(page);
    forumId = forum.forumId;
    threadId = thread["thread_id"].integer();
    isRead = thread["is_read"].flag();
    isClosed = thread["thread_closed"].flag();
    isImportant = thread["thread_important"].flag();
    isPoll = thread["is_poll"].flag();
    // isPoll must be set before this line, as it decides whether the title gets the prefix.
    title = (isPoll ? _gettext("SURVEY:") + " " : "") + inOneLine(thread["thread_name"].text());
    elementCount = thread["thread_post_count"].integer();
    originalPosterName = forum.nameOf(thread["first_player_id"]);
    originalPostedAtInSeconds = thread["first_post_posted_at"].integer();
    lastPosterName = forum.nameOf(thread["last_player_id"]);
    lastPostedAtInSeconds = thread["last_post_posted_at"].integer();
    isAdminOrModerator = forum.isAdminOrModerator;
}

AllianceForumPostDetailData::AllianceForumPostDetailData() : subTexts{make<AllianceForumSubText>()} {
    subTexts.front()->isLoading = true;
}

// Calls the thread's version by name, because the virtual toApiParams() would also send the post's
// text.
JsonValue AllianceForumPostDetailData::toDeletePostApiParams() const {
    return AllianceForumThreadBaseData::toApiParams().set("post_id", postId);
}

void AllianceForumPostDetailData::update(Json post, const IPage& page) {
    const auto& thread = dynamic_cast<const AllianceForumThreadPage&>(page);
    forumId = thread.forumId;
    threadId = thread.threadId;
    postId = post["post_id"].integer();
    this->page = thread.number;
    message = post["post_text"].text();
    playerName = thread.nameOf(post["player_id"]);
    postedAt = post["post_posted_at"].number();
    isEdited = bool(post["last_edit_player_id"]);
    lastEditedByPlayerName = isEdited ? thread.nameOf(post["last_edit_player_id"]) : "";
    lastEditedAt = post["last_edit_time"].number();
    const bool isOwn = post["player_id"].integer() == thread.ownPlayerId;
    // In a closed thread the author loses both rights unless he is an admin or moderator, who may
    // change any post, closed thread or not.
    isEditAllowed = isDeleteAllowed = (isOwn && !thread.isThreadClosed) || thread.isAdminOrModerator;
    // Drops the loading part or the parts of an earlier update, which would otherwise stay in
    // front of the new ones.
    subTexts.clear();
    for (const Markup& piece : LongTextSplitter::split(TextLink::withLook(post["post_text_parsed"].text()))) {
        subTexts.push_back(make<AllianceForumSubText>());
        subTexts.back()->text = piece;
    }
}

}  // namespace korvadia
