/*
 * Lists pending invitations and applications, once from the player's side and once from the
 * alliance's. Both pages share one screen, which turns the recruitment records into deals, sorts
 * them into two groups and marks those that wait for an answer from this side. The mediators show
 * the model's list again after each successful change and translate taps on a row into calls on
 * their model. What ending a deal means depends on that mark: an offer is rejected, an own request
 * withdrawn.
 */
#include "messages/ViewStates.h"
#include "models/alliance/AllianceFinderModel.h"
#include "models/alliance/AllianceModel.h"
#include "models/alliance/AllianceSignalMaps.h"
#include "models/links/ViewstateNavigator.h"
#include "screens/alliance/AllianceMediator.h"
#include "screens/alliance/AllianceScreens.h"
#include "screens/alliance/NameForm.h"
#include "ui/NewsWatch.h"
#include "ui/lists/BaseGroupedList.h"
#include "widgets/alliance/DealRow.h"
#include "widgets/holder/ListScreen.h"

namespace korvadia {

using Ids = AllianceScreens;

// The invitations and applications of a player or an alliance.
class RecruitmentScreen : public ListScreen<BaseScreen, BaseGroupedList> {
public:
    // The last row of a group needs a factory of its own, since it is a DealRow without the
    // dividing line.
    RecruitmentScreen() {
        using RowKind = GroupedList::RowKind;
        _list->set_rowClass<BaseGroupHeaderOrFooterRenderer>(RowKind::header);
        _list->set_rowClass<DealRow>();
        _list->set_rowFactory(RowKind::lastItem, Factory<ItemRenderer>([] {
                                  auto last = make<DealRow>();
                                  last->set_showsLine(false);
                                  return last;
                              }));
    }

    // `isPlayersSide`: the list belongs to the player, not to an alliance.
    void show(const RecruitmentData::List& recruitments, bool isPlayersSide) {
        std::vector<Ref<DealVo>> invitations, applications;
        for (const auto& entry : recruitments) {
            // A deal names the other party: the alliance when the player looks at the list, the
            // player when an alliance does. The mediators rely on this when they open a profile by
            // `otherId`.
            const auto deal =
                make<DealVo>(entry, entry->id, isPlayersSide ? entry->allianceId : entry->playerId,
                             isPlayersSide ? entry->allianceName : entry->playerName, entry->updatedAtInSec);
            // True if the other side has made the move and this side has to answer. For the player
            // an invitation gives false != true, so it is an offer, and the player's own
            // application gives true != true, so it isn't. For the alliance both results turn
            // round.
            deal->isOffer = entry->isApplication != isPlayersSide;
            (entry->isApplication ? applications : invitations).push_back(deal);
        }
        std::vector<Ref<ItemGroup>> groups;
        // A group without deals is left out, so no title stands alone. If both are empty, the list
        // has no groups at all.
        const auto addGroup = [&](std::string title, const auto& deals) {
            if (!deals.empty()) groups.push_back(make<ItemGroup>(make<GroupTitleVo>(std::move(title)), deals));
        };
        addGroup(_gettext("Most recent invitations"), invitations);
        addGroup(_gettext("Most recent applications"), applications);
        // The position is read before the new collection goes in and set again afterwards, so that
        // a refresh doesn't move the list under the player's finger.
        const double place = _list->get_verticalScrollPosition();
        _list->set_dataProvider(make<GroupedCollection>(groups));
        _list->set_verticalScrollPosition(place);
    }
};

class PlayerRecruitmentScreen : public RecruitmentScreen {
public:
    PlayerRecruitmentScreen() { _list->set_emptyText(_gettext("You have no pending invitations or applications.")); }
};

class PlayerRecruitmentScreenMediator : public AllianceMediator<PlayerRecruitmentScreen> {
    using Signals = AllianceFinderSignalMap;

    void onRegister() override {
        // These signals only say that something has changed. The list itself is read from the
        // model each time.
        for (const auto& news : {Signals::ON_RECRUITMENT_DATA, Signals::ON_REJECT_INVITATION_SUCCESS,
                                 Signals::ON_APPLICATION_WITHDRAW_SUCCESS})
            _signals->add(news, this, [this] { _view->show(_finder->get_recruitments(), true); });
        _view->on(DealRow::TAPPED, this,
                  [this](Ref<DealVo> deal) { _navigator->openAllianceProfileScreen(deal->otherId); });
        _view->on(DealRow::ACCEPTED, this, [this](Ref<DealVo> deal) { _finder->acceptInvitation(deal->id); });
        // One event serves both kinds of deal: an invitation is rejected, the player's own
        // application withdrawn.
        _view->on(DealRow::ENDED, this, [this](Ref<DealVo> deal) {
            deal->isOffer ? _finder->rejectInvitation(deal->id) : _finder->withdrawApplication(deal->id);
        });
        // An invitation always comes with a letter, so new letters have the list read again.
        _news.start([this] { return hasAnswer(); }, [this] { request(); });
        AllianceMediator::onRegister();
    }
    void request() override { _finder->getRecruitmentData(); }

    // Started in onRegister with a test for an earlier answer and with the request to repeat.
    NewsWatch _news;
    Inject<AllianceFinderModel> _finder;
    Inject<Signals> _signals;
    Inject<ViewstateNavigator> _navigator;
};

class AllianceRecruitmentScreen : public RecruitmentScreen {
public:
    // Stands in the head of the page and is public, so that the mediator can listen for submitted
    // names.
    NameForm* const form = _head->add<NameForm>(_gettext("Player name"), _gettext("Invite"));
};

// The mirror image of the player's mediator: here an application is the offer that can be accepted
// or rejected, and an invitation is the alliance's own request.
class AllianceRecruitmentScreenMediator : public OwnAllianceMediator<AllianceRecruitmentScreen> {
    using Signals = AllianceSignalMap;

    void onRegister() override {
        for (const auto& news :
             {Signals::ON_RECRUITMENT_DATA, Signals::ON_PLAYER_INVITE_SUCCESS,
              Signals::ON_WITHDRAW_PLAYER_INVITE_SUCCESS, Signals::ON_REJECT_PLAYER_APPLICATION_SUCCESS,
              Signals::ON_ACCEPT_PLAYER_APPLICATION_SUCCESS})
            _signals->add(news, this, [this] { _view->show(_alliance->get_recruitments(), false); });
        _view->form->on(NameForm::SUBMITTED, this, [this](const std::string& name) { _alliance->invitePlayer(name); });
        _view->on(DealRow::TAPPED, this,
                  [this](Ref<DealVo> deal) { _navigator->openPlayerProfileScreen(deal->otherId); });
        _view->on(DealRow::ACCEPTED, this, [this](Ref<DealVo> deal) { _alliance->acceptPlayerApplication(deal->id); });
        _view->on(DealRow::ENDED, this, [this](Ref<DealVo> deal) {
            deal->isOffer ? _alliance->rejectPlayerApplication(deal->id)
                          : _alliance->withdrawPlayerInvitation(deal->id);
        });
        // An application always comes with a letter, so new letters have the list read again.
        _news.start([this] { return hasAnswer(); }, [this] { read(); });
        OwnAllianceMediator::onRegister();
    }
    // Called by the news watch too, so it must be fit to run repeatedly.
    void read() override { _alliance->getRecruitmentData(); }

    NewsWatch _news;
    Inject<Signals> _signals;
    Inject<ViewstateNavigator> _navigator;
};

// The player's list belongs to the window for finding an alliance, the other one to the window of
// the player's own alliance.
void wireAllianceRecruitmentScreens(Wiring& wiring) {
    wiring.holderScreen<PlayerRecruitmentScreen, PlayerRecruitmentScreenMediator>(ViewStates::ALLIANCE_FINDER,
                                                                                  Ids::OWN_RECRUITMENT);
    wiring.holderScreen<AllianceRecruitmentScreen, AllianceRecruitmentScreenMediator>(ViewStates::ALLIANCE,
                                                                                      Ids::RECRUITMENT);
}

}  // namespace korvadia
