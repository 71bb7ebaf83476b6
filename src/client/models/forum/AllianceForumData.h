#pragma once

#include <string>
#include <vector>

#include "core/JsonValue.h"
#include "stage/Markup.h"
#include "ui/lists/ListItems.h"

namespace korvadia {

// Base of the forum's records: the sub-forum they belong to, and the parameters that name them in a call.
struct AllianceForumBaseData : ILoadingData {
    virtual JsonValue toApiParams() const;
    void update(Json, const IPage&) override {}

    int forumId = 0;
    std::string title;
    bool isRead = false;
    int elementCount = 0;  // threads of a sub-forum, posts of a thread
};

struct AllianceForumDetailData : AllianceForumBaseData {
    bool isSameAs(const AllianceForumDetailData& other) const { return forumId == other.forumId; }

    std::string forumDescription;
    std::string ownerAllianceName;                 // empty if the name isn't known
    std::vector<std::string> sharedAllianceNames;  // without the player's own alliance
    bool isOwnAlliance = false;
    bool isHidden = false;
    int sortIndex = 0;
};

// A new thread, with its first post.
struct AllianceForumCreateThreadData : AllianceForumBaseData {
    JsonValue toApiParams() const override;

    std::string message;
    bool isImportant = false;
};

struct AllianceForumThreadBaseData : AllianceForumBaseData {
    JsonValue toApiParams() const override;

    int threadId = 0;
};

struct AllianceForumThreadDetailData : AllianceForumThreadBaseData {
    void update(Json thread, const IPage& page) override;
    bool isSameAs(const AllianceForumThreadDetailData& other) const {
        return isLoading ? this == &other : threadId == other.threadId;
    }

    std::string originalPosterName, lastPosterName;
    int originalPostedAtInSeconds = 0, lastPostedAtInSeconds = 0;
    bool isClosed = false, isImportant = false, isPoll = false;
    bool isAdminOrModerator = false;  // the player's role in this sub-forum
};

struct AllianceForumThreadReplyData : AllianceForumThreadBaseData {
    JsonValue toApiParams() const override;

    std::string message;  // with its formatting codes
};

struct AllianceForumPostEditData : AllianceForumThreadReplyData {
    JsonValue toApiParams() const override;

    int postId = 0;
    int page = 1;  // the page of the thread on which the post was read
};

// A part of a post. Long posts are split into several.
struct AllianceForumSubText : Counted {
    Markup text;
    bool isLoading = false;
};

struct AllianceForumPostDetailData : AllianceForumPostEditData {
    AllianceForumPostDetailData();
    JsonValue toDeletePostApiParams() const;
    void update(Json post, const IPage& page) override;
    bool isSameAs(const AllianceForumPostDetailData& other) const {
        return isLoading ? this == &other : postId == other.postId;
    }

    std::string playerName, lastEditedByPlayerName;
    double postedAt = 0, lastEditedAt = 0;  // in seconds
    bool isEdited = false;
    bool isEditAllowed = false, isDeleteAllowed = false;
    std::vector<Ref<AllianceForumSubText>> subTexts;  // while the post is loading: a single part that says so
};

}  // namespace korvadia
