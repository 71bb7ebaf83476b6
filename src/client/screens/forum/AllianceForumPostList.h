#pragma once

#include <optional>

#include "models/forum/AllianceForumData.h"
#include "ui/lists/BaseGroupedList.h"
#include "ui/scroll/ILeadsItself.h"

namespace korvadia {

class PageLoader;

// The posts of a thread, each a group: its author, the pieces of its text, and what can be done with it. While pages
// come, what is seen stays where it is; or what the list was led to, until the player scrolls on.
class AllianceForumPostList : public BaseGroupedList, public ILeadsItself {
public:
    static constexpr EventId<const std::string&> TEXT_LINK_TRIGGERED{"onTextLinkTriggered"};  // these bubble
    static constexpr EventId<Ref<AllianceForumPostDetailData>> EDIT_POST{
        "AllianceForumEventConstants.THREAD_OPEN_EDIT_SCREEN"};
    static constexpr EventId<Ref<AllianceForumPostDetailData>> DELETE_POST{
        "AllianceForumEventConstants.THREAD_DELETE_POST"};

    AllianceForumPostList();

    void showPosts(PageLoader& posts);
    void removePost(const AllianceForumPostDetailData& post);

    int get_firstPostInView();  // -1: none
    void beginAt(int post);
    void goToBeginning();
    void goToEnd();

protected:
    void onWheel(const Wheel& wheel, Event& event) override;

private:
    struct Spot {
        int post, piece;  // -1: its header
        double place;     // in the view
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
