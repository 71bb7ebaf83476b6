/*
 * Shows the alliance's relations with other alliances, as an overview with four counts and as four
 * lists behind it. The overview loads the data into the model, and the lists first draw what the
 * model holds, then draw again with each piece of news. On the way to the screen, dealAbout turns
 * the different records into DealVo rows of one kind. Taps on a row or a submitted name come back
 * as events to PactsListMediator, which passes them to begin, accept or end, and the mediator of
 * each list decides which order that means.
 */
#include "core/Mediator.h"
#include "messages/DialogData.h"
#include "messages/ShowDialogSignal.h"
#include "messages/ViewStates.h"
#include "models/alliance/AlliancePactsModel.h"
#include "models/alliance/AllianceSignalMaps.h"
#include "models/links/ViewstateNavigator.h"
#include "screens/alliance/AllianceMediator.h"
#include "screens/alliance/AllianceScreens.h"
#include "screens/alliance/NameForm.h"
#include "ui/captions/TitleWithLine.h"
#include "widgets/alliance/DealRow.h"
#include "widgets/holder/BaseDetailScreen.h"
#include "widgets/holder/ListScreen.h"

namespace korvadia {

using Ids = AllianceScreens;
using PactSignals = AlliancePactsSignalMap;

// A row of the overview, which leads to one of the lists.
struct PactsMenuListItem : Counted {
    // The count becomes part of the title, so three pacts give "All pacts (3)". Within the
    // initialisers the plain name title means the parameter and not the member.
    PactsMenuListItem(const std::string& title, std::size_t count, const char* screenID, const char* iconTextureID)
        : title(title + " (" + std::to_string(count) + ")"), screenID(screenID), iconTextureID(iconTextureID) {}
    // Only the target page identifies a row. When a count goes from 3 to 4 the title differs, yet
    // it is still the same row.
    bool isSameAs(const PactsMenuListItem& other) const { return screenID == other.screenID; }

    std::string title, screenID, iconTextureID;
};

class PactsMenuListItemRenderer : public PlaceRow<PactsMenuListItem> {
public:
    PactsMenuListItemRenderer() {
        // Index 0 puts the icon in front of what the base row already has in its body, while the
        // arrow is appended behind it.
        _body->addChildAt(_icon, 0);
        _body->add<AssetLoadedImage>("arrow_detailview_right");
        setShown(*_figures, false);
    }

private:
    void show(const PactsMenuListItem& item) override {
        set_name(item.screenID);
        _name->set_text(item.title);
        showPicture(*_icon, item.iconTextureID);
    }

    const Ref<AssetLoadedImage> _icon = make<AssetLoadedImage>("");
};

class OverviewPactScreen : public ListScreen<> {
public:
    OverviewPactScreen() {
        _list->set_rowClass<PactsMenuListItemRenderer>();
        // No properties are sent along, because the list pages take their content from the model.
        _list->on(PactsMenuListItemRenderer::TAPPED, this,
                  [this](Ref<PactsMenuListItem> item) { onChangeScreenSignal.dispatch(item->screenID, {}); });
    }

    void show(const PactsCollection& pacts) {
        // All four rows are built each time, also those with a count of 0, so an empty list can
        // still be opened, for example to invite the first alliance.
        _list->refresh(std::vector{make<PactsMenuListItem>(_gettext("All pacts"), pacts.existingPacts.size(),
                                                           Ids::PACTS, "icon-alliance-pacts-pact"),
                                   make<PactsMenuListItem>(_gettext("Pact requests"), pacts.requestList.size(),
                                                           Ids::PACT_REQUESTS, "icon-alliance-pacts-request"),
                                   make<PactsMenuListItem>(_gettext("Pact invitations"), pacts.inviteeList.size(),
                                                           Ids::PACT_INVITATIONS, "icon-alliance-pacts-invite"),
                                   make<PactsMenuListItem>(_gettext("All enemies"), pacts.enemyList.size(),
                                                           Ids::ENEMIES, "icon-alliance-pacts-enemy")});
    }
};

class OverviewPactScreenMediator : public OwnAllianceMediator<OverviewPactScreen> {
    void onRegister() override {
        // The signal only says that the data is there. The counts are then taken from the model.
        _signals->add(PactSignals::ON_PACTS_DATA_LOADED, this, [this] { _view->show(_pacts->get_pacts()); });
        OwnAllianceMediator::onRegister();
    }
    void read() override { _pacts->loadPactsData(); }

    Inject<AlliancePactsModel> _pacts;
    Inject<PactSignals> _signals;
};

// Base of the lists of pacts, enemies and invitations. It may have a form to name another alliance, for players with
// the right to edit.
class PactsListScreen : public ListScreen<BaseDetailScreen> {
public:
    // The name is passed by reference, so a handler that wants to keep it beyond the call has to
    // copy it.
    static constexpr EventId<const std::string&> NAME_GIVEN{"allianceNameGiven"};

    void show(const std::vector<Ref<DealVo>>& deals, bool hasEditRights) {
        // Set on each refresh, so the form follows a change of the player's rights with the next
        // redraw. In lists that do not call addForm the group is empty.
        setShown(*_form, hasEditRights);
        _list->refresh(deals);
    }

protected:
    explicit PactsListScreen(std::string title) {
        isReopened = true;
        set_titleText(std::move(title));
        _list->set_rowClass<DealRow>();
    }
    // Meant for the constructors of derived screens. The heading over the list sits in the same
    // group as the form and so disappears with it for players without the right to edit.
    void addForm(std::string buttonLabel, std::string listTitle) {
        _form->add<NameForm>(_gettext("Alliance name"), std::move(buttonLabel))
            ->on(NameForm::SUBMITTED, this, [this](const std::string& name) { raise(NAME_GIVEN, name); });
        _form->add<SectionHeading>(std::move(listTitle));
    }

private:
    // Created before the constructor body runs, so derived constructors can add to it.
    LayoutGroup* const _form = _head->add<LayoutGroup>(column({.across = Align::stretch}));
};

struct AllPactsScreen : PactsListScreen {
    AllPactsScreen() : PactsListScreen(_gettext("All pacts")) {}
};
struct PactRequestScreen : PactsListScreen {
    PactRequestScreen() : PactsListScreen(_gettext("Pact requests")) {}
};
struct PactInvitationStartScreen : PactsListScreen {
    PactInvitationStartScreen() : PactsListScreen(_gettext("own ones|Pact requests")) {
        addForm(_gettext("Invite"), _gettext("Invitations"));
    }
};
struct EnemyStartScreen : PactsListScreen {
    EnemyStartScreen() : PactsListScreen(_gettext("Enemies")) { addForm(_gettext("Add"), _gettext("Enemies")); }
};

// A pact has two partners, and ownId serves to pick the other one. The overloads share one
// signature pattern, so that showDeals can call dealAbout for whatever record type its list holds.
Ref<DealVo> dealAbout(const Ref<Pact>& pact, int ownId) {
    return make<DealVo>(pact, pact->id, pact->partnerIdOf(ownId), pact->partnerNameOf(ownId), pact->creationDate);
}
// The record names only the enemy, so the own id is not needed. The parameter is there to match
// the other overloads.
Ref<DealVo> dealAbout(const Ref<PactEnemy>& enemy, int) {
    return make<DealVo>(enemy, enemy->id, enemy->enemyId, enemy->enemyName, enemy->isMarkedAsEnemySinceTimeInSec);
}
Ref<DealVo> dealAbout(const Ref<PendingPact>& pact, int ownId) {
    // An offer is a pact to which the own alliance was invited. With ownId 7, inviter 3 and
    // invitee 7, isOffer is true and the row names alliance 3. With inviter 7 and invitee 3 it is
    // false, and the row names alliance 3 again.
    const bool isOffer = pact->inviteeId == ownId;
    auto deal = make<DealVo>(pact, pact->id, isOffer ? pact->inviterId : pact->inviteeId,
                             isOffer ? pact->inviterName : pact->inviteeName, pact->creationDate);
    deal->isOffer = isOffer;
    return deal;
}

// The mediator of a PactsListScreen. It shows what the model has held since the overview, with every change, and reads
// the list again only after a failed order.
template <class View, auto list>
class PactsListMediator : public OwnAllianceMediator<View> {
protected:
    void onRegister() override {
        // Each of these events can change one of the lists or a count of rights, and all are
        // answered by a full redraw from the model, so no list needs to know which events concern
        // it.
        for (const auto& news :
             {PactSignals::ON_PACTS_DATA_LOADED, PactSignals::ON_INVITED_TO_PACT, PactSignals::ON_PACT_INVITE_ACCEPTED,
              PactSignals::ON_PACT_INVITE_CANCELLED, PactSignals::ON_PACT_CANCELLED, PactSignals::ON_ENMITY_STARTED,
              PactSignals::ON_ENMITY_ENDED})
            _signals->add(news, this, &PactsListMediator::showDeals);
        // The row shows a DealVo, but the orders below need the original record, which each deal
        // carries along as a Counted.
        this->_view->on(DealRow::TAPPED, this,
                        [this](Ref<DealVo> deal) { _navigator->openAllianceProfileScreen(deal->otherId); });
        this->_view->on(DealRow::ACCEPTED, this, [this](Ref<DealVo> deal) { accept(deal->record); });
        this->_view->on(DealRow::ENDED, this, [this](Ref<DealVo> deal) { end(deal->record); });
        this->_view->on(PactsListScreen::NAME_GIVEN, this, [this](const std::string& name) { begin(name); });
        OwnAllianceMediator<View>::onRegister();
    }
    // std::exchange returns the old value and sets the flag. The first call thus gets false and
    // draws from the model without a request. Later calls get true and load the data, and the
    // drawing then follows from ON_PACTS_DATA_LOADED.
    void read() override { std::exchange(_isShown, true) ? _pacts->loadPactsData() : showDeals(); }

    // Empty by default, since only some lists have a form or offers to accept. Ending is possible
    // in each list, so end has no default and must be written for a new one.
    virtual void begin(const std::string&) {}
    virtual void accept(const Ref<Counted>&) {}
    virtual void end(const Ref<Counted>& record) = 0;
    void ask(std::string headline, std::string question, Callable<> onConfirmed) {
        _showDialog->dispatch(make<DialogData>(std::move(headline), std::move(question), std::move(onConfirmed)));
    }

    Inject<AlliancePactsModel> _pacts;

private:
    void showDeals() {
        std::vector<Ref<DealVo>> deals;
        // The template argument list is a pointer to a member of PactsCollection. It selects the
        // vector, and the type of its records selects the overload of dealAbout at compile time.
        for (const auto& record : _pacts->get_pacts().*list) {
            deals.push_back(dealAbout(record, _pacts->get_allianceId()));
            // The right to edit belongs to the player and not to a deal, so all rows get the same
            // value.
            deals.back()->canSettle = _pacts->get_hasEditRights();
        }
        this->_view->show(deals, _pacts->get_hasEditRights());
    }

    bool _isShown = false;
    Inject<PactSignals> _signals;
    Inject<ShowDialogSignal> _showDialog;
    Inject<ViewstateNavigator> _navigator;
};

// The list and the cast belong together: existingPacts holds Pact records, so end casts back to
// Pact. Whoever changes one has to change the other.
class AllPactsScreenMediator : public PactsListMediator<AllPactsScreen, &PactsCollection::existingPacts> {
    void end(const Ref<Counted>& pact) override {
        // The callback keeps its own reference to the pact, so the record outlives a redraw of the
        // list while the question is open.
        ask(_gettext("Dissolve pact"), _gettext("Are you sure you want to dissolve this pact?"),
            {this, [=, this] { _pacts->cancelPact(as<Pact>(pact)); }});
    }
};

// Both answers to a request are sent at once, without the question that comes before dissolving a
// pact or a feud.
class PactRequestScreenMediator : public PactsListMediator<PactRequestScreen, &PactsCollection::requestList> {
    void accept(const Ref<Counted>& pact) override { _pacts->acceptPactInvitation(as<PendingPact>(pact)); }
    void end(const Ref<Counted>& pact) override { _pacts->cancelPactInvitation(as<PendingPact>(pact)); }
};

class PactInvitationStartScreenMediator
    : public PactsListMediator<PactInvitationStartScreen, &PactsCollection::inviteeList> {
    // The player types a name, so the order goes out with the name and not with an id.
    void begin(const std::string& allianceName) override { _pacts->inviteToPact(allianceName); }
    // The same order as for turning down a request, as both lists hold PendingPact records.
    void end(const Ref<Counted>& pact) override { _pacts->cancelPactInvitation(as<PendingPact>(pact)); }
};

class EnemyStartScreenMediator : public PactsListMediator<EnemyStartScreen, &PactsCollection::enemyList> {
    void begin(const std::string& allianceName) override { _pacts->startEnmity(allianceName); }
    // Asks first, like the end of a pact, and casts to PactEnemy because that is what enemyList
    // holds.
    void end(const Ref<Counted>& enemy) override {
        ask(_gettext("Dissolve the feud"), _gettext("Are you sure you want to dissolve this feud?"),
            {this, [=, this] { _pacts->endEnmity(as<PactEnemy>(enemy)); }});
    }
};

// The ids of the four lists must be the ones that OverviewPactScreen gives its rows, because a tap
// sends the id on unchanged. AllianceHolder lists the same ids under its Pacts tab.
void wireAlliancePactScreens(Wiring& wiring) {
    wiring.holderScreen<OverviewPactScreen, OverviewPactScreenMediator>(ViewStates::ALLIANCE, Ids::PACT_OVERVIEW);
    wiring.holderScreen<AllPactsScreen, AllPactsScreenMediator>(ViewStates::ALLIANCE, Ids::PACTS);
    wiring.holderScreen<PactRequestScreen, PactRequestScreenMediator>(ViewStates::ALLIANCE, Ids::PACT_REQUESTS);
    wiring.holderScreen<PactInvitationStartScreen, PactInvitationStartScreenMediator>(ViewStates::ALLIANCE,
                                                                                      Ids::PACT_INVITATIONS);
    wiring.holderScreen<EnemyStartScreen, EnemyStartScreenMediator>(ViewStates::ALLIANCE, Ids::ENEMIES);
}

}  // namespace korvadia
