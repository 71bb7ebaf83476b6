/*
 * Runs the window that shows an alliance's profile, with its main page and the page for the full
 * description. The holder's mediator requests the profile by the alliance id in the deeplink, and
 * the answer comes back as a signal that makes the holder pass one shared record to its pages. The
 * main page derives its texts, its warning and the choice of buttons from that record and reports
 * taps as events and signals. Its mediator turns them into calls on the alliance model, a question
 * to the player or a move to another window. The wonders flag has to be set before the holder
 * builds its tabs.
 */
#include "core/Mediator.h"
#include "foundation/texts/StringUtils.h"
#include "messages/DialogData.h"
#include "messages/ShowDialogSignal.h"
#include "messages/ViewStates.h"
#include "models/alliance/AllianceConstants.h"
#include "models/alliance/AllianceModel.h"
#include "models/alliance/AllianceSignalMaps.h"
#include "models/links/ViewstateNavigator.h"
#include "models/mail/MessagesModel.h"
#include "screens/alliance/AllianceMediator.h"
#include "screens/alliance/AllianceScreens.h"
#include "screens/alliance/Emblem.h"
#include "server/FeatureModel.h"
#include "ui/WidgetTools.h"
#include "ui/captions/TitleWithLine.h"
#include "widgets/holder/BaseDetailScreen.h"
#include "widgets/holder/BaseScreenHolder.h"
#include "widgets/links/LinkItem.h"

namespace korvadia {

using Ids = AllianceScreens;

// The profile of any alliance. Every page has the AllianceProfileVO as its data.
class AllianceProfileHolder : public BaseScreenHolder {
public:
    // Read once by preinitialize, which decides there whether to add the wonders tab. A later
    // change adds or removes nothing.
    bool isWondersEnabled = false;

    // Gives 0 when the window was opened without a deeplink. The mediator requests this id and
    // compares refusals with it.
    int get_selectedAllianceId() const { return get_deeplinkData().isNone() ? 0 : get_deeplinkData().as<int>(); }
    // Also gives the profile to pages that don't exist yet, so that they are filled before they slide in.
    void updateData(const Ref<AllianceProfileVO>& profile) {
        _navVO->deeplinkData = profile->allianceId;  // the way back leads to the alliance on show
        // The wonders page exists only if the feature is on, so each page is looked up before it
        // gets the profile.
        for (const char* const page : {Ids::PROFILE, Ids::APPLICATION, Ids::PROFILE_MEMBERS, Ids::PROFILE_PACTS,
                                       Ids::WONDERS, Ids::PROFILE_TEXT})
            if (_navigator->hasScreen(page)) _navigator->setScreenProperty(page, "data", profile);
        updateScreenData(profile);
    }

private:
    // The application and full text pages hang below the profile page as details and get no tab of
    // their own.
    void preinitialize() override {
        _headerTitle = _gettext("Alliance Profile");
        addTabbarScreen(Ids::PROFILE, _gettext("Alliance Profile"));
        addDetailScreen(Ids::APPLICATION, Ids::PROFILE);
        addTabbarScreen(Ids::PROFILE_MEMBERS, _gettext("Members"));
        addTabbarScreen(Ids::PROFILE_PACTS, _gettext("Pacts"));
        if (isWondersEnabled) addTabbarScreen(Ids::WONDERS, _gettext("World Wonders"));
        addDetailScreen(Ids::PROFILE_TEXT, Ids::PROFILE);
    }
};

class AllianceProfileHolderMediator : public AllianceMediator<AllianceProfileHolder> {
    // The flag is copied before the base class's part runs, so that the view has it when it builds
    // its tabs.
    void preRegister() override {
        _view->isWondersEnabled = _features->isWondersEnabled;
        AllianceMediator::preRegister();
    }
    // The handlers are added before the base class registers, so that they are in place for any
    // answer to what it starts.
    void onRegister() override {
        _signals->add(AllianceSignalMap::ON_GET_ALLIANCE_PROFILE_DATA_SUCCESS, this,
                      [this](const Ref<AllianceProfileVO>& profile) { _view->updateData(profile); });
        _signals->add(AllianceSignalMap::ON_PROFILE_REFUSED, this, &AllianceProfileHolderMediator::onRefused);
        _allianceChanged->add(this, &AllianceProfileHolderMediator::reload);
        AllianceMediator::onRegister();
    }
    void request() override { _alliance->getAllianceProfile(_view->get_selectedAllianceId()); }

    // The alliance no longer exists, so the window closes. If only a partner's profile couldn't be opened, the present
    // one stays.
    void onRefused(int allianceId) {
        // With alliance 12 on show, a refusal for partner 30 changes nothing, while a refusal for
        // 12 leads back out of the window.
        if (allianceId == _view->get_selectedAllianceId())
            _navigation->to(ViewStates::BACK, std::string(ViewStates::ALLIANCE_PROFILE));
    }

    Inject<AllianceModel> _alliance;
    Inject<AllianceSignalMap> _signals;
    Inject<UpdateAllianceInformationSignal> _allianceChanged;
    Inject<FeatureModel> _features;
    Inject<NavigationSignal> _navigation;
};

// Builds all its widgets once in the constructor and afterwards only changes their contents and
// visibility. Tap handlers read `_profile` at the time of the tap, so they act on the alliance
// that was shown last, not on the one that was there when the button was made.
class AllianceProfileScreen : public BaseScreen {
public:
    // Both events carry the id of the alliance on show, so the mediator needn't look it up.
    static constexpr EventId<int> JOIN_BUTTON_PRESSED{"join_button_pressed"};
    static constexpr EventId<int> LEAVE_BUTTON_PRESSED{"leave_button_pressed"};

    AllianceProfileScreen() {
        _contentContainer->set_layout(column({.padding = {scaled(20), scaled(30)}, .across = Align::stretch}));
        // Hidden until refreshData gets the first profile. Until then the widgets are empty, and
        // the tap handlers would have no profile to read.
        _parts->set_visible(false);
        _name = _parts->add<Label>("", "TRAJAN YELLOW_TEXT HEADER_TEXT ALIGN_CENTER MULTILINE");
        _emblem = addCentred<Emblem>(*_parts);
        _description = addText("BEIGE_TEXT");
        _readAll = addButton("readAll", _gettext("Read full text"),
                             {this, [this] { onChangeScreenSignal.dispatch(Ids::PROFILE_TEXT, {}); }});
        _parts->add<SectionHeading>(_gettext("Rank"));
        _rank = _parts->add<LinkItem>();
        _rank->set_name("rank");
        _rank->set_iconTextureId("city_info_rank");
        _rank->set_firstGap(scaled(12));
        _rank->set_hasLine(false);
        // The rank itself is passed on, so that the ranking can open at this alliance's place.
        _rank->on(TRIGGERED, this, [this] { changeToAllianceRankScreenSignal.dispatch(_profile->allianceRank); });
        _parts->add<SectionHeading>(_gettext("Members"));
        _members = _parts->add<LinkItem>();
        _members->set_iconTextureId("city_info_player");
        _members->set_firstGap(scaled(12));
        _members->set_hasLine(false);
        _members->set_hasArrow(false);
        // The entry has the look of a link but only displays the count, hence no arrow and no
        // reaction to taps.
        _members->set_isEnabled(false);
        _parts->add<SectionHeading>(_gettext("Alliance status"));
        _status = addText("YELLOW_TEXT");
        _warning = addText("LIGHT_RED_TEXT");
        _leave = addButton("leave", _gettext("Leave"),
                           {this, [this] { raise(LEAVE_BUTTON_PRESSED, _profile->allianceId); }});
        _apply = addButton("apply", _gettext("Apply"),
                           {this, [this] { onChangeScreenSignal.dispatch(Ids::APPLICATION, {}); }});
        _join =
            addButton("join", _gettext("Join"), {this, [this] { raise(JOIN_BUTTON_PRESSED, _profile->allianceId); }});
        _toFounder =
            addButton("toFounder", _gettext("Message to the alliance founder"),
                      {this, [this] { sendMessageSignal.dispatch(getRankedMemberNames(&MemberVO::isFounder)); }});
        _toLeader =
            addButton("toLeader", _gettext("Message to leader"),
                      {this, [this] { sendMessageSignal.dispatch(getRankedMemberNames(&MemberVO::isLeader)); }});
    }

    Signal<const std::string&> sendMessageSignal;  // with the names of the recipients
    Signal<int> changeToAllianceRankScreenSignal;

private:
    static constexpr std::size_t MAX_ALLIANCE_DESC_LENGTH = 200;

    Label* addText(const std::string& color) { return _parts->add<Label>("", color + " ALIGN_CENTER MULTILINE"); }
    // The handler is copied into the listener, so the caller may pass a temporary. Buttons appear
    // in the order of these calls, because each one is appended to `_parts`.
    KorvaButton* addButton(const char* name, std::string label, Callable<> onTap) {
        auto* const button =
            _parts->add<KorvaButton>(std::move(label), KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
        button->set_name(name);
        button->on(TRIGGERED, this, [onTap] { onTap(); });
        return button;
    }

    // Called with new data, also when the profile of another alliance replaces the present one.
    // Every widget that depends on the record is therefore set again, including those that may
    // have to disappear.
    void refreshData() override {
        _profile = _data.object<AllianceProfileVO>();
        if (!_profile) return;
        _parts->set_visible(true);
        _name->set_text(_profile->allianceName);
        _emblem->set_texture(_profile->emblemTexture);
        showDescription(_profile->allianceProfileText);
        // The alliance's points, not its rank, choose between the singular and the plural form.
        _rank->set_valueText(
            _ngettext("%1s (%s point)", "%1s (%s points)", _profile->alliancePoints, _profile->allianceRank));
        _members->set_valueText(_gettext("%1s/%2s members", _profile->members.size(), _profile->memberLimit));
        _status->set_text(
            _gettext("Recruitment: %1s", AllianceConstants::getAllianceStateText(_profile->recruitmentState)) + "\n" +
            _gettext("Points required: %1s", _profile->requiredPointsToJoin));
        const std::string warning = getWarning();
        _warning->set_text(warning);
        // An empty label is hidden as well as cleared, so that it takes no part in the column.
        setShown(*_warning, !warning.empty());
        showButtons();
    }

    // The button for the full text appears only if truncating has changed something. A text of 120
    // characters stays whole and needs no button, whereas one of 350 is cut and gets it. Comparing
    // the two strings, not their lengths with the limit, keeps the button in step with whatever
    // truncate does. An empty text shows the placeholder without the button.
    void showDescription(const std::string& text) {
        const std::string shown = StringUtils::truncate(text, MAX_ALLIANCE_DESC_LENGTH);
        _description->set_text(text.empty() ? _gettext("No personal text entered") : shown);
        setShown(*_readAll, shown != text);
    }

    bool isState(std::string_view state) const { return _profile->recruitmentState == state; }
    // Exactly the required number is enough: with 500 required, 500 points pass and 499 don't.
    bool hasTooFewPoints() const { return _profile->requiredPointsToJoin > _profile->playerPoints; }

    // The first reason that applies wins, and an empty result means that there is none. Missing
    // points count only where the player could join or apply, so a closed alliance gets past both
    // of these checks. With 500 points required and 300 owned, an open alliance shows the demand
    // for 500 and, on a second line, the 300. A full alliance that is also closed is reported as
    // full.
    std::string getWarning() const {
        const auto lacking = [&](std::string need) {
            return need + "\n" + _gettext("You have %1s points right now.", _profile->playerPoints);
        };
        const int points = _profile->requiredPointsToJoin;
        if (hasTooFewPoints() && isState(AllianceConstants::RECRUITMENT_STATE_OPEN))
            return lacking(_gettext("You need at least %1s points to join this alliance.", points));
        if (hasTooFewPoints() && isState(AllianceConstants::RECRUITMENT_STATE_APPLICATION))
            return lacking(_gettext("You need at least %1s points to send an application to this alliance.", points));
        if (_profile->get_isFull()) return _gettext("This alliance is full.");
        if (isState(AllianceConstants::RECRUITMENT_STATE_CLOSED))
            return _gettext("Players can only join the alliance after being invited.");
        return {};
    }

    // A member sees the button for leaving and neither way in. For others the recruitment state
    // decides: applying and joining exclude each other, and a closed alliance offers neither. A
    // way in that is visible but disabled has its reason in the text from getWarning, which tests
    // the same points and the same limit, so the two must change together.
    void showButtons() {
        const bool isMember = _profile->isPlayerAllianceMember;
        setShown(*_leave, isMember);
        setShown(*_apply, !isMember && isState(AllianceConstants::RECRUITMENT_STATE_APPLICATION));
        setShown(*_join, !isMember && isState(AllianceConstants::RECRUITMENT_STATE_OPEN));
        for (auto* const enter : {_apply, _join}) enter->set_isEnabled(!hasTooFewPoints() && !_profile->get_isFull());
        // Writing to the founder or the leader depends on the profile's own flag and is open to
        // members and strangers alike.
        for (auto* const writeTo : {_toFounder, _toLeader}) setShown(*writeTo, _profile->showMessageButtons);
    }

    // Joins the names of all members whose flag is set, with a semicolon between them: leaders Ann
    // and Bo give "Ann;Bo", and no match gives an empty string. The result goes to
    // MessagesModel::startNew as the recipients.
    std::string getRankedMemberNames(bool MemberVO::* rank) const {
        std::string names;
        // The unary star binds more tightly than `.*`, so the condition reads the chosen flag of
        // the member behind the reference.
        for (const auto& member : _profile->members)
            if (*member.*rank) names += (names.empty() ? "" : ";") + member->name;
        return names;
    }

    Ref<AllianceProfileVO> _profile;
    // Created by its initialiser, before the constructor's body starts to fill it.
    LayoutGroup* _parts = _contentContainer->add<LayoutGroup>(column({.gap = scaled(20), .across = Align::stretch}));
    Label *_name, *_description, *_status, *_warning;
    Emblem* _emblem;
    LinkItem *_rank, *_members;
    KorvaButton *_readAll, *_leave, *_apply, *_join, *_toFounder, *_toLeader;
};

// Joining goes straight to the model, while leaving first needs the player's consent.
class AllianceProfileScreenMediator : public Mediator {
    void onRegister() override {
        _view->on(AllianceProfileScreen::JOIN_BUTTON_PRESSED, this, [this](int id) { _alliance->joinAlliance(id); });
        _view->on(AllianceProfileScreen::LEAVE_BUTTON_PRESSED, this, [this](int id) {
            const auto question =
                make<DialogData>(_gettext("Leave alliance"), _gettext("Are you sure you want to leave the alliance?"),
                                 Callable<>(this, [this] { _alliance->leaveAlliance(); }));
            // leaveAlliance takes no id and so concerns whichever alliance the player is in. The
            // question counts only as long as that is still the alliance it was asked about: asked
            // for 12, it is no longer due once the player's alliance id is anything else.
            question->isDue = [this, id] { return _alliance->get_allianceId() == id; };
            _showDialog->dispatch(question);
        });
        _view->changeToAllianceRankScreenSignal.add(
            this, [this](int rank) { _navigator->openRankingScreen("AlliancesRankingScreen", rank); });
        _view->sendMessageSignal.add(this, &AllianceProfileScreenMediator::writeTo);
    }

    // The message is started before the move, so that the compose window finds its recipients. The
    // profile window and its deeplink go along as the place the player came from.
    void writeTo(const std::string& names) {
        _messages->startNew(names);
        _navigate->to(ViewStates::COMPOSE_SCREEN,
                      make<NavigationVO>(ViewStates::ALLIANCE_PROFILE, _view->get_deeplinkData()));
    }

    Inject<AllianceModel> _alliance;
    Inject<AllianceProfileScreen> _view;
    Inject<MessagesModel> _messages;
    Inject<NavigationSignal> _navigate;
    Inject<ShowDialogSignal> _showDialog;
    Inject<ViewstateNavigator> _navigator;
};

// The whole text that an alliance has written about itself.
class AllianceProfileDetailScreen : public BaseDetailScreen {
public:
    AllianceProfileDetailScreen() {
        _contentContainer->set_layout(column({.padding = {scaled(20), scaled(30)}, .across = Align::stretch}));
    }

private:
    // Gets the same record as the main page, but shows the description uncut. Without a profile
    // the former title and text remain.
    void refreshData() override {
        const auto profile = _data.object<AllianceProfileVO>();
        if (!profile) return;
        set_titleText(profile->allianceName);
        _text->set_text(profile->allianceProfileText);
    }

    Label* _text = _contentContainer->add<Label>("", "BEIGE_TEXT MULTILINE");
};

// The full text page has no mediator, because it only displays what the holder gives it.
void wireAllianceProfileScreen(Wiring& wiring) {
    wiring.holder<AllianceProfileHolder, AllianceProfileHolderMediator>(ViewStates::ALLIANCE_PROFILE);
    wiring.holderScreen<AllianceProfileScreen, AllianceProfileScreenMediator>(ViewStates::ALLIANCE_PROFILE,
                                                                              Ids::PROFILE);
    wiring.holderScreen<AllianceProfileDetailScreen>(ViewStates::ALLIANCE_PROFILE, Ids::PROFILE_TEXT);
}

}  // namespace korvadia
