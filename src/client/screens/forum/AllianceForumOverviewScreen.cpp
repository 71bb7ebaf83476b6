/*
 * Shows the sub-forums of the alliance forum and leads to the one that is tapped. The mediator
 * asks the model for the overview, the answer arrives through a signal, and the screen refreshes
 * its list with it. A tap on a row takes the opposite way: it reaches the mediator as an event and
 * leaves as a navigation chain, made from the tapped forum and the screen's own chain.
 */
#include "messages/ViewStates.h"
#include "models/forum/AllianceForumModel.h"
#include "models/forum/AllianceForumNavigation.h"
#include "screens/forum/AllianceForumItemRenderers.h"
#include "ui/Kit.h"
#include "ui/lists/BaseList.h"
#include "ui/navigation/BaseOverlayFrameScreen.h"
#include "widgets/holder/ReadingMediator.h"

namespace korvadia {

class AllianceForumOverviewScreen : public BaseOverlayFrameScreen {
public:
    AllianceForumOverviewScreen() : BaseOverlayFrameScreen(make<AnchorLayout>()) {
        set_title(_gettext("Alliance Forum"));
        _list->anchor().fill();
        _list->set_rowClass<AllianceForumOverviewItemRenderer>();
        // Rows report a tap through their TAPPED event, so the list needs no selection.
        _list->set_isSelectable(false);
        _list->set_emptyText(_gettext("There are currently no sub-forums."));
    }

    void set_subForumData(const std::vector<Ref<AllianceForumDetailData>>& forums) { _list->refresh(forums); }

private:
    BaseList* _list = add<BaseList>();
};

class AllianceForumOverviewScreenMediator : public ReadingMediator<Mediator> {
    void onRegister() override {
        _view->on(AllianceForumOverviewItemRenderer::TAPPED, this, [this](const Ref<AllianceForumDetailData>& forum) {
            _navigate->dispatch(
                AllianceForumNavigationFactory::createForumNavigationChain(forum, _view->get_navigationChain()));
        });
        _overview->add(
            this, [this](const std::vector<Ref<AllianceForumDetailData>>& forums) { _view->set_subForumData(forums); });
        // Comes after the handlers are connected, so that the answer to a request started there
        // already has a listener.
        ReadingMediator::onRegister();
    }
    void request() override { _forum->getOverview(); }
    // The request for the overview takes no town, so a change of town calls for nothing new.
    void onActiveTownChanged() override {}

    Inject<AllianceForumModel> _forum;
    Inject<AllianceForumOverviewScreen> _view;
    Inject<AllianceForumOverviewSignal> _overview;
    Inject<NavigationSignal> _navigate;
};

void wireAllianceForumOverviewScreen(Wiring& wiring) {
    wiring.screen<AllianceForumOverviewScreen, AllianceForumOverviewScreenMediator>(ViewStates::ALLIANCE_FORUM);
}

}  // namespace korvadia
