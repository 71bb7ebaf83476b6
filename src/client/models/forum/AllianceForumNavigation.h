/*
 * Provides the targets that tell a forum screen which record to show, and a factory for the chains
 * that lead there. Each public method of the factory passes a screen's name, a field of a target
 * type and the record to the private chain(), which builds the target and links the way back.
 * Screens that need the same kind of record share a target type, so the name alone tells a
 * sub-forum from the form for a new thread, or a thread from the reply form.
 */
#pragma once

#include "messages/NavigationObject.h"
#include "messages/ViewStates.h"
#include "models/forum/AllianceForumData.h"

namespace korvadia {

// These name the record that a screen of the forum shows. Without a target the screen opens empty.
struct AllianceForumNavigationTarget : NavigationTarget {
    // Starts with an empty record rather than a null Ref, so a target made without data can still
    // be read.
    Ref<AllianceForumDetailData> allianceForumData = make<AllianceForumDetailData>();
};

struct AllianceForumThreadNavigationTarget : NavigationTarget {
    Ref<AllianceForumThreadDetailData> allianceForumThreadData = make<AllianceForumThreadDetailData>();
    int selectedIndex = -1;  // the post at which the list begins, also when the player comes back
};

struct AllianceForumPostNavigationTarget : NavigationTarget {
    Ref<AllianceForumPostDetailData> forumPostData = make<AllianceForumPostDetailData>();
};

// Makes the chains between the forum's screens. "Back" leads to the screen that the player came from.
struct AllianceForumNavigationFactory {
    using Chain = Ref<NavigationChain>;
    static constexpr std::string_view FORUM = "AllianceSubForumScreen", THREAD = "AllianceForumThreadScreen",
                                      CREATE_THREAD = "AllianceForumCreateThreadScreen",
                                      REPLY = "AllianceForumPostReplyScreen", EDIT_POST = "AllianceForumPostEditScreen";

    static Chain createForumNavigationChain(const Ref<AllianceForumDetailData>& forum, const Chain& back) {
        return chain(FORUM, &AllianceForumNavigationTarget::allianceForumData, forum, back);
    }
    static Chain createThreadNavigationChain(const Ref<AllianceForumThreadDetailData>& thread, const Chain& back) {
        return chain(THREAD, &AllianceForumThreadNavigationTarget::allianceForumThreadData, thread, back);
    }
    static Chain createNewThreadNavigationChain(const Ref<AllianceForumDetailData>& forum, const Chain& back) {
        return chain(CREATE_THREAD, &AllianceForumNavigationTarget::allianceForumData, forum, back);
    }
    static Chain createForumReplyNavigationChain(const Ref<AllianceForumThreadDetailData>& thread, const Chain& back) {
        return chain(REPLY, &AllianceForumThreadNavigationTarget::allianceForumThreadData, thread, back);
    }
    static Chain createEditForumPostNavigationChain(const Ref<AllianceForumPostDetailData>& post, const Chain& back) {
        return chain(EDIT_POST, &AllianceForumPostNavigationTarget::forumPostData, post, back);
    }

private:
    // The pointer to member ties Target to Data, so a record that doesn't fit the target's field
    // fails to compile.
    template <class Target, class Data>
    static Chain chain(std::string_view screen, Ref<Data> Target::* field, const Ref<Data>& data, const Chain& back) {
        // Each call makes a new target, so a thread opened through the factory starts with a
        // selectedIndex of -1, whatever an earlier target held. The record itself is shared
        // through its Ref.
        const auto target = make<Target>();
        (*target).*field = data;
        const auto way = make<NavigationChain>(ViewStates::OVERLAY_FRAME / screen, target);
        // Keeps the whole chain of the previous screen, including that chain's own way back, so
        // several steps back are possible.
        way->backNavigationObject = back;
        return way;
    }
};

}  // namespace korvadia
