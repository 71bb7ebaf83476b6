/*
 * Fills the member, pact and wonder lists of an alliance's profile, which all draw on one
 * AllianceProfileVO. A page picks its part of that record through a pointer to member and hands it
 * to its list, where each row shows one entry. A tapped row raises TAPPED with its entry, and the
 * page's mediator turns that into navigation: to a player's profile, to the map or to the profile
 * of a partner alliance. Only the pact page has to ask the model for data before it can move on.
 */
#include "core/Mediator.h"
#include "messages/ViewStates.h"
#include "models/alliance/AllianceModel.h"
#include "models/links/ViewstateNavigator.h"
#include "screens/alliance/AllianceScreens.h"
#include "screens/alliance/MemberFigures.h"
#include "server/api/Waiting.h"
#include "widgets/holder/ListScreen.h"

namespace korvadia {

using Ids = AllianceScreens;

// A list within an alliance's profile. `list` names the part of the record that the page shows.
template <auto list>
class AllianceProfileListScreen : public ListScreen<> {
private:
    // The pointer to member is a template argument of deduced type, so one class serves lists with
    // different kinds of entries. Without a profile the list keeps what it has.
    void refreshData() override {
        if (const auto profile = _data.template object<AllianceProfileVO>()) _list->refresh((*profile).*list);
    }
};

class AllianceProfileItemRenderer : public PlaceRow<MemberVO> {
public:
    AllianceProfileItemRenderer() {
        // A member's values stand among the texts as MemberFigures, so the row's own figures
        // column is hidden.
        setShown(*_figures, false);
        for (auto* const icon : {_founder, _leader}) icon->resize(scaled(44), scaled(44));
        // The member initialisers have run by now and have added both icons to the body, so the
        // arrow comes after them.
        _body->add<AssetLoadedImage>("arrow_detailview_right");
    }

private:
    void show(const MemberVO& member) override {
        _name->set_text(member.name);
        _values->show(member);
        // Both icons are set either way, so that a row shown again for another member doesn't keep
        // the icon of the previous one.
        setShown(*_founder, member.isFounder);
        setShown(*_leader, member.isLeader);
    }

    MemberFigures* _values = _texts->add<MemberFigures>();
    AssetLoadedImage* _founder = _body->add<AssetLoadedImage>("icon-alliance-right-founder");
    AssetLoadedImage* _leader = _body->add<AssetLoadedImage>("icon-alliance-right-leader");
};

class AllianceProfilePactItemRenderer : public PlaceRow<PactInfoVO> {
public:
    AllianceProfilePactItemRenderer() {
        setShown(*_figures, false);
        // Index 0 puts the pact icon ahead of everything the body already holds, while the arrow
        // is appended at the end.
        _body->addChildAt(make<AssetLoadedImage>("icon-alliance-pacts-pact"), 0);
        _body->add<AssetLoadedImage>("arrow_detailview_right");
    }

private:
    void show(const PactInfoVO& pact) override { _name->set_text(pact.pactAllianceName); }
};

class AllianceProfileWonderItemRenderer : public PlaceRow<Wonder> {
public:
    AllianceProfileWonderItemRenderer() { _body->add<AssetLoadedImage>("arrow_detailview_right"); }

private:
    void show(const Wonder& wonder) override {
        _name->set_text(wonder.translatedName);
        _stage->set_text(_gettext("Level %1s", wonder.expansionStage));
    }

    // The stage stands in the figures column, which this row leaves visible, unlike the member and
    // pact rows.
    Label* _stage = _figures->add<Label>("", "BEIGE_TEXT");
};

class AllianceMemberListScreen : public AllianceProfileListScreen<&AllianceProfileVO::members> {
public:
    AllianceMemberListScreen() { _list->set_rowClass<AllianceProfileItemRenderer>(); }
};
class AlliancePactListScreen : public AllianceProfileListScreen<&AllianceProfileVO::pacts> {
public:
    AlliancePactListScreen() {
        _list->set_rowClass<AllianceProfilePactItemRenderer>();
        _list->set_emptyText(_gettext("No current pacts!"));
    }
};
class AllianceProfileWonderListScreen : public AllianceProfileListScreen<&AllianceProfileVO::wonders> {
public:
    AllianceProfileWonderListScreen() {
        _list->set_rowClass<AllianceProfileWonderItemRenderer>();
        _list->set_emptyText(_gettext("No existing World Wonders!"));
    }
};

class AllianceMemberListScreenMediator : public Mediator {
    void onRegister() override {
        _view->on(AllianceProfileItemRenderer::TAPPED, this,
                  [this](Ref<MemberVO> member) { _navigator->openPlayerProfileScreen(member->player_id); });
    }

    Inject<AllianceMemberListScreen> _view;
    Inject<ViewstateNavigator> _navigator;
};

// A tap on a partner opens the partner's profile in place of this one.
class AlliancePactListScreenMediator : public Mediator {
    // The page changes only after the request reports that the profile was read; otherwise the
    // pact list stays. The new record reaches the pages through AllianceProfileHolder::updateData,
    // not through this callback. The inner lambda copies the pact reference, so the entry outlives
    // the tap.
    void onRegister() override {
        _view->on(AllianceProfilePactItemRenderer::TAPPED, this, [this](Ref<PactInfoVO> pact) {
            _waiting.ask([=, this] { _alliance->getAllianceProfile(pact->pactAllianceId); },
                         {this, [this](bool isRead) {
                              if (isRead) _view->onChangeScreenSignal.dispatch(Ids::PROFILE, {});
                          }});
        });
    }

    Inject<AllianceModel> _alliance;
    Inject<AlliancePactListScreen> _view;
    Waiting _waiting;
};

class AllianceProfileWonderListMediator : public Mediator {
    void onRegister() override {
        _view->on(AllianceProfileWonderItemRenderer::TAPPED, this,
                  [this](Ref<Wonder> wonder) { _navigator->openMap(*wonder->coords); });
    }

    Inject<AllianceProfileWonderListScreen> _view;
    Inject<ViewstateNavigator> _navigator;
};

// The page ids must match those that AllianceProfileHolder::preinitialize adds to the same window,
// or a tab would find no screen.
void wireAllianceProfileLists(Wiring& wiring) {
    constexpr auto PROFILE = ViewStates::ALLIANCE_PROFILE;
    wiring.holderScreen<AllianceMemberListScreen, AllianceMemberListScreenMediator>(PROFILE, Ids::PROFILE_MEMBERS);
    wiring.holderScreen<AlliancePactListScreen, AlliancePactListScreenMediator>(PROFILE, Ids::PROFILE_PACTS);
    wiring.holderScreen<AllianceProfileWonderListScreen, AllianceProfileWonderListMediator>(PROFILE, Ids::WONDERS);
}

}  // namespace korvadia
