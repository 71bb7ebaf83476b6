/*
 * Shows one thread and lets the player reply, edit or delete posts, follow links and jump to
 * either end. A navigation gives the mediator its target; read then makes a page loader for that
 * thread and hands it to the post list. Later signals work on this loader, or have read replace it
 * while the target stays. Before the player leaves to edit a post or follow a link, the mediator
 * writes the post's index into the target, so that a later visit with this target begins there.
 */
#include "core/Injector.h"
#include "messages/ErrorSignals.h"
#include "messages/MoreIsUnreadSignal.h"
#include "models/forum/AllianceForumModel.h"
#include "models/forum/AllianceForumNavigation.h"
#include "models/forum/AllianceForumPageLoader.h"
#include "models/links/HtmlTextLinkHelper.h"
#include "models/player/ConfirmationPrompts.h"
#include "screens/forum/AllianceForumPostList.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/SetTitleEvent.h"
#include "ui/WidgetTools.h"
#include "ui/editbars/CaptionBar.h"
#include "ui/navigation/BaseOverlayFrameScreen.h"
#include "ui/navigation/OverlayFrameSignalMap.h"

namespace korvadia {

class AllianceForumThreadScreen : public BaseOverlayFrameScreen {
public:
    static constexpr EventId<> OPEN_REPLY_SCREEN{"AllianceForumEventConstants.THREAD_OPEN_REPLY_SCREEN"};

    AllianceForumThreadScreen()
        : BaseOverlayFrameScreen(column({.gap = scaled(10), .padding = scaled(10), .across = Align::stretch})) {
        _surveyHint->set_touchable(false);
        _surveyHint->set_background(ground("quest_bg_tasks"));
        _surveyHint->add<Label>(_gettext("Surveys are not available on mobile yet."),
                                "MULTILINE ALIGN_CENTER RED_TEXT");
        setShown(*_surveyHint, false);
        auto* const body = add<LayoutGroup>(make<AnchorLayout>());
        body->anchor().percentHeight(100);
        body->set_background(ground("quest_bg_tasks"));
        // Has to be set before the scroll buttons are made, as addScrollButton registers it as
        // their listener. The buttons are added to the same body after it, so they lie over the
        // list.
        _posts = body->add<AllianceForumPostList>();
        _posts->anchor().top(scaled(4)).sides(scaled(4)).bottom(scaled(4));
        _up = addScrollButton(*body, "BUTTON_SCROLL_UP", &AllianceForumPostList::goToBeginning);
        _up->anchor().top(0).right(scaled(10));
        _down = addScrollButton(*body, "BUTTON_SCROLL_DOWN", &AllianceForumPostList::goToEnd);
        _down->anchor().bottom(scaled(10)).right(scaled(10));
        auto* const bar = add<CaptionBar>();
        _reply = bar->addButton("ICON_REPLY_FORUM", _gettext("Reply"), OPEN_REPLY_SCREEN);
        // The fading depends on the position and on the maximum position. The first changes with
        // scrolling, the second when the rows are measured, so both events are needed.
        for (const auto& event : {Scroller::SCROLL, Scroller::MEASURED})
            _posts->on(event, this, &AllianceForumThreadScreen::fadeScrollButtons);
    }

    void set_threadData(const AllianceForumThreadDetailData& thread) {
        setShown(*_surveyHint, thread.isPoll);
        // A closed thread can still be answered by an admin or a moderator.
        _reply->set_isEnabled(!thread.isClosed || thread.isAdminOrModerator);
        bubble(SetTitleEvent::SET_TITLE, thread.title);
    }
    AllianceForumPostList& get_posts() { return *_posts; }

private:
    KorvaButton* addScrollButton(LayoutGroup& body, const char* picture, void (AllianceForumPostList::*scroll)()) {
        auto* const button = body.add<KorvaButton>("", picture);
        button->set_name(picture);
        button->on(TRIGGERED, _posts, scroll);
        return button;
    }

    // Hides the buttons to the beginning and to the end near these places. In a thread that hardly scrolls neither is
    // shown.
    void fadeScrollButtons() {
        const double step = scaled(20), at = _posts->get_verticalScrollPosition();
        const double end = _posts->get_maxVerticalScrollPosition();
        // With a step of 20 the upper button is hidden up to position 20, half visible at 30 and
        // full from 40 on.
        fade(*_up, (at - step) / step);
        // With an end of 1000 the lower button is full up to 980, half visible at 990 and gone at
        // 1000. Without the test for a short way, an end of 15 would show it at 0.75 although
        // there is hardly anything to scroll.
        fade(*_down, end < step ? 0 : (end - at) / step);
    }
    static void fade(DisplayObject& button, double alpha) {
        // The value may lie outside 0 to 1. With a step of 20, position 0 gives the upper button
        // -1, which hides it, and position 200 gives 9, which is clamped to 1.
        button.set_visible(alpha > 0);
        button.set_alpha(std::clamp(alpha, 0.0, 1.0));
    }

    LayoutGroup* _surveyHint = add<LayoutGroup>(column({.padding = scaled(10), .across = Align::stretch}));
    AllianceForumPostList* _posts;
    KorvaButton *_reply, *_up, *_down;
};

class AllianceForumThreadScreenMediator : public Mediator {
    using Post = Ref<AllianceForumPostDetailData>;
    using Ways = AllianceForumNavigationFactory;

    void onRegister() override {
        _view->on(AllianceForumThreadScreen::NAVIGATE, this, [this](const Ref<NavigationChain>& chain) {
            // The target itself is kept, not just its thread, because the handlers below write
            // selectedIndex into it.
            _target = chain->targetAs<AllianceForumThreadNavigationTarget>();
            _view->set_threadData(*_target->allianceForumThreadData);
            read(_target->selectedIndex);
        });
        _view->on(AllianceForumThreadScreen::OPEN_REPLY_SCREEN, this, [this] {
            _navigate->dispatch(
                Ways::createForumReplyNavigationChain(_target->allianceForumThreadData, _view->get_navigationChain()));
        });
        _view->on(AllianceForumPostList::EDIT_POST, this, [this](const Post& post) {
            // Remembered before the edit screen opens, so that the thread can begin at this post
            // again.
            _target->selectedIndex = _posts->get_dataProvider()->getItemIndex(post.get());
            _navigate->dispatch(Ways::createEditForumPostNavigationChain(post, _view->get_navigationChain()));
        });
        _view->on(AllianceForumPostList::DELETE_POST, this, &AllianceForumThreadScreenMediator::askToDelete);
        _view->on(AllianceForumPostList::TEXT_LINK_TRIGGERED, this, [this](const std::string& action, Event& event) {
            // The event's target is the text row that sent it, and its group index is the index of
            // the post. The cast throws if anything but a row sends this event.
            _target->selectedIndex = dynamic_cast<ItemRenderer&>(*event.target).get_groupIndex();
            _links->performActionFrom(action, _view->get_navigationChain());
        });
        _forum->deleteSuccessSignal.add(this, &AllianceForumThreadScreenMediator::onDeleted);
        // These signals don't wait for a navigation, so they may come while there is no loader
        // yet.
        _moreIsUnread->add(this, [this] {
            if (_posts) _posts->lookForMore();
        });
        _minute->add(this, [this] {
            if (_posts) _posts->lookAgain();
        });
        // The post in view is looked up before read swaps the collection, and the new list begins
        // there, so the player stays at about the same post.
        _readAgain->add(this, [this] { read(_view->get_posts().get_firstPostInView()); });
        _midnight->add(this, [this] {  // the rows say "today" and "yesterday"
            if (!_posts) return;
            // Nothing is loaded anew. Updating an item makes its rows show the same data again,
            // and that works out the wording of the dates afresh.
            for (int post = 0; post < _posts->get_dataProvider()->get_length(); ++post)
                _posts->get_dataProvider()->updateItemAt(post);
        });
    }

    void read(int firstPost) {
        // Without an id there is nothing to load. On a first visit _posts then stays null, which
        // is why the signal handlers test it.
        if (_target->allianceForumThreadData->threadId == 0) return;
        _posts = createAllianceForumThreadPageLoader(*_injector, _target->allianceForumThreadData);
        // Connected before the posts are shown, because showing them may request a page, and a
        // refusal of it must lead back.
        _posts->pageRefused.add(this, &AllianceForumThreadScreenMediator::goBack);
        _view->get_posts().showPosts(*_posts);
        // A negative index, such as get_firstPostInView gives for a view without rows, sets no
        // lead.
        if (firstPost >= 0) _view->get_posts().beginAt(firstPost);
    }

    void goBack() { _frame->dispatch(OverlayFrameSignalMap::NAVIGATE_BACK); }

    // Nothing is deleted before the player agrees. The post stays in the list until the success
    // signal arrives, so a deletion that fails leaves the list as it was.
    void askToDelete(const Post& post) {
        _prompts->ask(ConfirmationPromptsSettingsData::DELETE_POST, _gettext("Delete post"),
                      _gettext("Do you really want to delete this post?"),
                      {this, [this, post] { _forum->deletePost(post); }});
    }

    // When the last post is deleted, the thread is gone, too.
    void onDeleted(const Post& post) {
        // On the server the posts behind the deleted one have moved up, so pages are cut
        // differently from now on. The loader has to know this before the removal, which moves the
        // list and so may ask for further posts.
        _posts->outdatePage();
        _view->get_posts().removePost(*post);
        if (_posts->get_dataProvider()->get_length() == 0) goBack();
    }

    // Set by NAVIGATE. The handlers for replying, editing and links use it without a test, so a
    // navigation has to come first.
    Ref<AllianceForumThreadNavigationTarget> _target;
    // Shares its collection with the post list, so a removal made through the list also shows in
    // the length that onDeleted reads.
    Ref<PageLoader> _posts;
    Inject<AllianceForumModel> _forum;
    Inject<AllianceForumThreadScreen> _view;
    Inject<HtmlTextLinkHelper> _links;
    Inject<Injector> _injector;
    Inject<HeartbeatByMinuteSignal> _minute;
    Inject<LocalMidnightSignal> _midnight;
    Inject<MoreIsUnreadSignal> _moreIsUnread;
    Inject<NavigationSignal> _navigate;
    Inject<OverlayFrameSignalMap> _frame;
    Inject<ConfirmationPrompts> _prompts;
    Inject<ReadAgainSignal> _readAgain;
};

void wireAllianceForumThreadScreen(Wiring& wiring) {
    wiring.screen<AllianceForumThreadScreen, AllianceForumThreadScreenMediator>(ViewStates::OVERLAY_FRAME /
                                                                                AllianceForumNavigationFactory::THREAD);
}

}  // namespace korvadia
