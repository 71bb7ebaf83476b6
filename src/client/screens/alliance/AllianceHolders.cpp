/*
 * Runs two alternative alliance windows, one for members and one for players without an alliance,
 * and swaps them when membership changes. In preRegister each mediator copies rights or feature
 * switches from the models into public flags of its window, and preinitialize picks the tabs from
 * those flags, so the copy has to come first. Later the mediators listen for answers and news
 * about the alliance. Most of these lead to ALLIANCE_SWITCH, either straight away or after a
 * comparison of the player's membership with the kind of window that is open.
 */
#include "core/Mediator.h"
#include "messages/ErrorSignals.h"
#include "messages/ViewStates.h"
#include "models/alliance/AllianceModel.h"
#include "models/alliance/AllianceSignalMaps.h"
#include "screens/alliance/AllianceScreens.h"
#include "server/FeatureModel.h"
#include "ui/Kit.h"
#include "widgets/header/ScreenHeader.h"
#include "widgets/holder/BaseScreenHolder.h"

namespace korvadia {

using Ids = AllianceScreens;

// The window of the player's alliance. Its tabs are chosen when it opens, and stay while it is open.
class AllianceHolder : public BaseScreenHolder {
public:
    bool canInvite = false, isWondersEnabled = false;

    // Every page, also a detail page, lets the player change the active town.
    void onChangeScreen(const std::string& screenId, const Properties& properties = {}) override {
        // The base call comes first, so that the false set below has the last word on the header,
        // whatever the base did to it.
        BaseScreenHolder::onChangeScreen(screenId, properties);
        _header->setDetailScreenMode(false);
    }

private:
    void preinitialize() override {
        _headerTitle = _gettext("Alliance");
        addTabbarScreen(Ids::OVERVIEW, _gettext("Overview"));
        addDetailScreen(Ids::EVENTS, Ids::OVERVIEW);
        addTabbarScreen(Ids::MEMBERS, _gettext("Members"));
        addDetailScreen(Ids::MEMBER, Ids::MEMBERS);
        if (canInvite) addTabbarScreen(Ids::RECRUITMENT, _gettext("Recruitment"));
        addTabbarScreen(Ids::SETTINGS, _gettext("Properties"));
        addTabbarScreen(Ids::PACT_OVERVIEW, _gettext("Pacts"));
        // The four lists have no tabs of their own and belong to the Pacts tab, whose overview
        // leads to them.
        for (const char* const list : {Ids::PACTS, Ids::ENEMIES, Ids::PACT_INVITATIONS, Ids::PACT_REQUESTS})
            addDetailScreen(list, Ids::PACT_OVERVIEW);
        // Whatever is added after this return exists only with wonders enabled, so a tab that does
        // not depend on them belongs above it.
        if (!isWondersEnabled) return;
        addTabbarScreen(Ids::WONDERS, _gettext("World Wonders"));
        addDetailScreen(Ids::WONDER, Ids::WONDERS);
    }
};

// The alliance window for a player without an alliance.
class AllianceFinderHolder : public BaseScreenHolder {
public:
    bool isAllianceFinderEnabled = false;

private:
    void preinitialize() override {
        _headerTitle = _gettext("Alliance");
        // The application page hangs on the finder tab, so the two are added or left out together.
        if (isAllianceFinderEnabled) {
            addTabbarScreen(Ids::FINDER, _gettext("Join alliance"));
            addDetailScreen(Ids::APPLICATION, Ids::FINDER);
        }
        addTabbarScreen(Ids::OWN_RECRUITMENT, _gettext("Recruitment"));
        addTabbarScreen(Ids::FOUNDATION, _gettext("Found alliance"));
    }
};

// Opens the other window when the player has joined or left an alliance. It also checks that after any failed order, as
// the news that follow may tell of it.
template <class Holder, bool isForMembers>
class AllianceWindowMediator : public Mediator {
protected:
    void onRegister() override { _readAgain->add(this, &AllianceWindowMediator::checkMembership); }
    void checkMembership() {
        // The window stays when both sides agree. In the members' window isForMembers is true, so
        // a player who is no longer in an alliance gives false != true and the window is changed.
        // In the finder it is the other way round.
        if (_alliance->get_isInAlliance() != isForMembers) openFittingWindow();
    }
    void openFittingWindow() { _navigate->to(ViewStates::ALLIANCE_SWITCH); }

    Inject<AllianceModel> _alliance;
    Inject<AllianceSignalMap> _signals;
    Inject<FeatureModel> _features;
    Inject<Holder> _view;
    Inject<NavigationSignal> _navigate;

private:
    Inject<ReadAgainSignal> _readAgain;
};

class AllianceHolderMediator : public AllianceWindowMediator<AllianceHolder, true> {
    void preRegister() override {
        _view->canInvite = _alliance->get_rights().invite;
        _view->isWondersEnabled = _features->isWondersEnabled;
    }
    void onRegister() override {
        // The page of the kicked member may still be open, so the window goes back to the list.
        _signals->add(AllianceSignalMap::ON_KICK_PLAYER_SUCCESS, this, [this] { _view->onChangeScreen(Ids::MEMBERS); });
        // The inherited method is protected, so C++ lets its address be taken here only through
        // the name of the derived class.
        _signals->add(AllianceSignalMap::ON_LEAVE_ALLIANCE_SUCCESS, this, &AllianceHolderMediator::openFittingWindow);
        _signals->add(AllianceSignalMap::ON_DISSOLVE_ALLIANCE_SUCCESS, this,
                      &AllianceHolderMediator::openFittingWindow);
        // This override replaces the one of the base, which connects the membership check to the
        // read-again signal. Without this call the check after a failed order would be lost.
        AllianceWindowMediator::onRegister();
    }
};

class AllianceFinderHolderMediator : public AllianceWindowMediator<AllianceFinderHolder, false> {
    void preRegister() override { _view->isAllianceFinderEnabled = _features->isAllianceFinderEnabled; }
    void onRegister() override {
        _allianceChanged->add(this, &AllianceFinderHolderMediator::checkMembership);  // by a leader, or by the player
        _signals->add(AllianceSignalMap::ON_CREATE_ALLIANCE_SUCCESS, this,
                      &AllianceFinderHolderMediator::openFittingWindow);
        // An accepted invitation leaves no doubt about the fitting window, so this goes to the
        // members' window directly and not through ALLIANCE_SWITCH.
        _invitations->add(AllianceFinderSignalMap::ON_ACCEPT_INVITATION_SUCCESS, this,
                          [this] { _navigate->to(ViewStates::ALLIANCE); });
        AllianceWindowMediator::onRegister();
    }

    Inject<UpdateAllianceInformationSignal> _allianceChanged;
    Inject<AllianceFinderSignalMap> _invitations;
};

void wireAllianceHolders(Wiring& wiring) {
    wiring.holder<AllianceHolder, AllianceHolderMediator>(ViewStates::ALLIANCE);
    wiring.holder<AllianceFinderHolder, AllianceFinderHolderMediator>(ViewStates::ALLIANCE_FINDER);
}

}  // namespace korvadia
