/*
 * Shows the threads of one sub-forum, opens the one that is tapped, and offers to start a new
 * thread or to mark all as read. A navigation gives the mediator the sub-forum, for which read
 * makes a page loader whose collection the list shows. Reading again makes a new loader, but
 * passes on how many threads were known and restores the scroll position. Marking goes to the
 * server first; the threads on hand change when its success is reported.
 */
#include "core/Injector.h"
#include "messages/ErrorSignals.h"
#include "models/forum/AllianceForumModel.h"
#include "models/forum/AllianceForumNavigation.h"
#include "models/forum/AllianceForumPageLoader.h"
#include "models/player/ConfirmationPrompts.h"
#include "screens/forum/AllianceForumItemRenderers.h"
#include "ui/SetTitleEvent.h"
#include "ui/editbars/CaptionBar.h"
#include "ui/lists/BaseList.h"
#include "ui/navigation/BaseOverlayFrameScreen.h"
#include "ui/navigation/OverlayFrameSignalMap.h"

namespace korvadia {

class AllianceSubForumScreen : public BaseOverlayFrameScreen {
public:
    static constexpr EventId<> MARK_THREADS_AS_READ{"AllianceForumEventConstants.MARK_THREADS_AS_READ"};
    static constexpr EventId<> OPEN_NEW_THREAD_SCREEN{"AllianceForumEventConstants.OPEN_NEW_THREAD_SCREEN"};

    AllianceSubForumScreen() : BaseOverlayFrameScreen(make<AnchorLayout>()) {
        _list->set_rowClass<AllianceForumThreadRenderer>();
        _list->set_isSelectable(false);
        _list->set_emptyText(_gettext("There are currently no threads."));
        auto* const bar = add<CaptionBar>();
        bar->addButton("ICON_MARK_THREAD_AS_READ", _gettext("Mark as read"), MARK_THREADS_AS_READ);
        bar->addButton("ICON_NEW_THREAD", _gettext("New thread"), OPEN_NEW_THREAD_SCREEN);
        auto* const shadow = add<AssetLoadedImage>("forum_bar_shadow");
        // The shadow lies over the lower edge of the list. It must let touches through, or it
        // would catch taps meant for the rows beneath it.
        shadow->set_touchable(false);

        bar->anchor().sides(scaled(10)).bottom(scaled(10));
        // Shadow and list both end at the bar's upper edge, so they follow if the bar's height
        // changes.
        shadow->anchor().sides(scaled(10)).bottom(0, bar);
        _list->anchor().top(0).sides(0).bottom(0, bar);
    }

    void set_forumData(const AllianceForumDetailData& forum) { bubble(SetTitleEvent::SET_TITLE, forum.title); }
    void set_dataProvider(const Ref<ListCollection>& threads) { _list->set_dataProvider(threads); }
    // Takes the position before the change and sets it afterwards, since a new data provider may
    // move the list. It is a distance, not a thread: if new threads have come in above, other rows
    // stand there. The change must leave the list about as long as it was, or the position can't
    // be reached.
    void keepPlace(const std::function<void()>& change) {
        const double place = _list->get_verticalScrollPosition();
        change();
        _list->set_verticalScrollPosition(place);
    }

    void showFailure() {
        // Goes through all indexes, but only rows of the thread type can show the failure. The
        // cast gives null for the others and for a null row.
        for (int index = 0; index < _list->get_dataProvider()->get_length(); ++index)
            if (auto* const row = dynamic_cast<AllianceForumThreadRenderer*>(_list->rowAt(index))) row->showFailure();
    }

    // Marks the loaded threads. The server sends all others as read from now on.
    void markAllAsRead() {
        const auto threads = _list->get_dataProvider();
        // There are no threads before the first read, hence the test for null. Peeking leaves
        // pages that aren't loaded alone, where getItemAt would request them.
        for (int index = 0; threads && index < threads->get_length(); ++index)
            as<AllianceForumThreadDetailData>(threads->peekItemAt(index))->isRead = true;
        // The flags were changed in the data directly, and the collection doesn't report that, so
        // the rows have to be told to show them.
        _list->updateListElements();
    }

private:
    // Created before the constructor's body runs, so the list is added first, and the bar and its
    // shadow come to lie over it.
    BaseList* _list = add<BaseList>();
};

class AllianceSubForumScreenMediator : public Mediator {
    using Screen = AllianceSubForumScreen;
    using Ways = AllianceForumNavigationFactory;

    void onRegister() override {
        _view->on(Screen::NAVIGATE, this, [this](const Ref<NavigationChain>& chain) {
            _subForum = chain->targetAs<AllianceForumNavigationTarget>()->allianceForumData;
            _view->set_forumData(*_subForum);
            // Nothing is known about the threads yet, so the count is just 1. Reading again passes
            // the real length instead.
            read(1);
        });
        _view->on(AllianceForumThreadRenderer::TAPPED, this, [this](const Ref<AllianceForumThreadDetailData>& thread) {
            _navigate->dispatch(Ways::createThreadNavigationChain(thread, _view->get_navigationChain()));
        });
        _view->on(Screen::OPEN_NEW_THREAD_SCREEN, this, [this] {
            _navigate->dispatch(Ways::createNewThreadNavigationChain(_subForum, _view->get_navigationChain()));
        });
        _view->on(Screen::MARK_THREADS_AS_READ, this, &AllianceSubForumScreenMediator::askToMark);
        _forum->markAllThreadsAsReadSuccessSignal.add(this, [this] {
            // What the loader has fetched still says unread, so it is told that this is out of
            // date. The threads on hand are then corrected in place, without another read.
            _threads->outdatePage();
            _view->markAllAsRead();
        });
        _readAgain->add(this, [this] {
            // A loader exists only after a navigation, so the test also ensures that _subForum is
            // set. The length is taken from the old collection before read replaces it; with 40
            // known threads the new loader is given 40, which lets the old scroll position be
            // restored.
            if (_threads) _view->keepPlace([this] { read(_threads->get_dataProvider()->get_length()); });
        });
    }

    void read(int knownThreads) {
        // Without an id there is nothing to read, and the list keeps what it has.
        if (_subForum->forumId == 0) return;
        _threads = createAllianceForumPageLoader(*_injector, _subForum, knownThreads);
        // Both listeners are connected before the list gets the collection, because showing it may
        // request a page, and that request may fail or be refused.
        _threads->pageFailed.add(this, [this] { _view->showFailure(); });
        _threads->pageRefused.add(this, [this] { _frame->dispatch(OverlayFrameSignalMap::NAVIGATE_BACK); });
        _view->set_dataProvider(_threads->get_dataProvider());
    }

    // The request covers the whole sub-forum, not just the loaded threads. Nothing changes on the
    // screen until the success signal arrives.
    void askToMark() {
        _prompts->ask(ConfirmationPromptsSettingsData::MARK_THREAD_AS_READ, _gettext("Mark all threads as read"),
                      _gettext("Do you really want to mark all threads in this sub-forum as read?"),
                      {this, [this] { _forum->markAllThreadsAsRead(*_subForum); }});
    }

    Ref<AllianceForumDetailData> _subForum;
    Ref<PageLoader> _threads;
    Inject<AllianceForumModel> _forum;
    Inject<AllianceSubForumScreen> _view;
    Inject<Injector> _injector;
    Inject<NavigationSignal> _navigate;
    Inject<OverlayFrameSignalMap> _frame;
    Inject<ConfirmationPrompts> _prompts;
    Inject<ReadAgainSignal> _readAgain;
};

void wireAllianceSubForumScreen(Wiring& wiring) {
    wiring.screen<AllianceSubForumScreen, AllianceSubForumScreenMediator>(ViewStates::OVERLAY_FRAME /
                                                                          AllianceForumNavigationFactory::FORUM);
}

}  // namespace korvadia
