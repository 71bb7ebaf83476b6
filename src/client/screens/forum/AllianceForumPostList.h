#pragma once

#include <optional>

#include "models/forum/AllianceForumData.h"
#include "ui/lists/BaseGroupedList.h"
#include "ui/scroll/ILeadsItself.h"

namespace korvadia {

class PageLoader;

// The posts of a thread. Each post is a group: its author, the pieces of its text, and the buttons to edit and delete
// it. While pages arrive, the visible posts keep their place. If the list was sent to a post or to the end, it stays
// there until the player scrolls.
class AllianceForumPostList : public BaseGroupedList, public ILeadsItself {
public:
    static constexpr EventId<const std::string&> TEXT_LINK_TRIGGERED{"onTextLinkTriggered"};  // these events bubble
    static constexpr EventId<Ref<AllianceForumPostDetailData>> EDIT_POST{
        "AllianceForumEventConstants.THREAD_OPEN_EDIT_SCREEN"};
    static constexpr EventId<Ref<AllianceForumPostDetailData>> DELETE_POST{
        "AllianceForumEventConstants.THREAD_DELETE_POST"};

    AllianceForumPostList();

    void showPosts(PageLoader& posts);
    void removePost(const AllianceForumPostDetailData& post);

    int get_firstPostInView();  // -1: there is none
    void beginAt(int post);
    void goToBeginning();
    void goToEnd();

protected:
    void onWheel(const Wheel& wheel, Event& event) override;

private:
    struct Spot {
        int post, piece;  // piece -1 is the post's header
        double place;     // the distance from the view's top
    };
    static constexpr int END = -2, NOWHERE = -1;

    void glideTo(double end);
    void note();
    void keep();
    void settle();

    Ref<ListCollection> _posts;
    int _ledTo = NOWHERE;
    std::optional<Spot> _seen;
};

}  // namespace korvadia
