/*
 * Covers the ways into an alliance: a list of proposals, an application with a message, and the
 * founding of a new alliance. From the list, a tap on a row opens the alliance's profile, while
 * its button joins an open alliance at once or else leads to the application screen, which
 * receives the alliance as a property. The application's mediator keeps an unsent text as a draft
 * for each alliance and drops it once the sending has succeeded. The screens only raise events;
 * the calls to the models are made by the mediators.
 */
#include "core/Mediator.h"
#include "messages/ViewStates.h"
#include "models/alliance/AllianceConstants.h"
#include "models/alliance/AllianceFinderModel.h"
#include "models/alliance/AllianceModel.h"
#include "models/alliance/AllianceSignalMaps.h"
#include "models/links/ViewstateNavigator.h"
#include "models/player/Drafts.h"
#include "screens/alliance/AllianceMediator.h"
#include "screens/alliance/AllianceScreens.h"
#include "screens/alliance/NameForm.h"
#include "ui/captions/TitleWithLine.h"
#include "ui/editbars/EditBar.h"
#include "widgets/holder/ListScreen.h"
#include "widgets/holder/ScreenWithFoot.h"
#include "widgets/towns/PlaceRow.h"

namespace korvadia {

using Ids = AllianceScreens;

// An alliance that the player can join at once, or apply to.
class AllianceFinderItemRenderer : public PlaceRow<AllianceFinderVO> {
public:
    // Raised by the button alone. A tap on the row is a separate event, TAPPED, so that looking at
    // an alliance and entering it stay apart.
    static constexpr EventId<Ref<AllianceFinderVO>> CHOSEN{"allianceChosen"};  // bubbles

    AllianceFinderItemRenderer() {
        _enter->set_minWidth(scaled(KorvaButton::SHORT_WIDTH));
        // The item is fetched at the press and not captured, because the row may be showing
        // another proposal by then.
        _enter->on(TRIGGERED, this, [this] { bubble(CHOSEN, get_item()); });
    }

private:
    // Sets all parts for either case, including the button's name and state, so nothing is left
    // over from a proposal shown before.
    void show(const AllianceFinderVO& proposal) override {
        const AllianceBaseVO& alliance = *proposal.allianceBaseVo;
        const bool isOpen = alliance.recruitmentState == AllianceConstants::RECRUITMENT_STATE_OPEN;
        _name->set_text(alliance.allianceName);
        _rank->set_number(alliance.allianceRank);
        _members->set_number(alliance.allianceMemberCount);
        _points->set_number(alliance.requiredPointsToJoin);
        // The same condition marks the points as lacking and disables the button below, so the
        // player can see why the alliance is out of reach.
        _points->set_isLacking(!proposal.isEligibleForThisAlliance);
        _enter->set_name(isOpen ? "join" : "apply");
        _enter->set_label(isOpen ? _gettext("Join") : _gettext("Apply"));
        _enter->set_isEnabled(proposal.isEligibleForThisAlliance);
    }

    // The order of these members is the order of the figures on screen.
    Figure* _rank = _figures->add<Figure>("city_info_rank");
    Figure* _members = _figures->add<Figure>("city_info_player");
    Figure* _points = _figures->add<Figure>("filter_points_icon");
    KorvaButton* _enter = _body->add<KorvaButton>("", KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
};

class AllianceFinderScreen : public ListScreen<> {
public:
    AllianceFinderScreen() {
        _head->set_layout(column({.gap = scaled(20), .padding = {scaled(10), scaled(30)}, .across = Align::stretch}));
        _head->add<Label>(_gettext("Particularly when you first start, it's advisable to join an existing alliance. A "
                                   "list of nearby alliances follows:"),
                          "BEIGE_TEXT MULTILINE ALIGN_CENTER");
        _head->add<SectionHeading>(_gettext("Alliances near you"));
        _list->set_rowClass<AllianceFinderItemRenderer>();
        _list->set_emptyText(
            _gettext("There are currently no suitable alliances in your area. Please try again later."),
            "LIGHT_RED_TEXT MULTILINE ALIGN_CENTER");
    }
    void show(const std::vector<Ref<AllianceFinderVO>>& proposals) { _list->refresh(proposals); }
};

class AllianceFinderScreenMediator : public AllianceMediator<AllianceFinderScreen> {
    void onRegister() override {
        _signals->add(AllianceFinderSignalMap::ON_GET_ALLIANCE_PROPOSALS, this,
                      [this](const std::vector<Ref<AllianceFinderVO>>& proposals) { _view->show(proposals); });
        _view->on(AllianceFinderItemRenderer::TAPPED, this, [this](Ref<AllianceFinderVO> proposal) {
            _navigator->openAllianceProfileScreen(proposal->allianceBaseVo->allianceId);
        });
        // Uses the same test as the row does for its label, so "Join" really joins and "Apply"
        // opens the application. The key "allianceVo" must match the one that setProperty of the
        // application screen looks for.
        _view->on(AllianceFinderItemRenderer::CHOSEN, this, [this](Ref<AllianceFinderVO> proposal) {
            const auto& alliance = proposal->allianceBaseVo;
            if (alliance->recruitmentState == AllianceConstants::RECRUITMENT_STATE_OPEN)
                _alliance->joinAlliance(alliance->allianceId);
            else
                _view->onChangeScreenSignal.dispatch(Ids::APPLICATION, {{"allianceVo", alliance}});
        });
        AllianceMediator::onRegister();
    }
    void request() override { _finder->getAllianceProposals(); }

    Inject<AllianceFinderModel> _finder;
    Inject<AllianceFinderSignalMap> _signals;
    Inject<AllianceModel> _alliance;
    Inject<ViewstateNavigator> _navigator;
};

// The player's application to an alliance.
class AllianceFinderDetailScreen : public ScreenWithFoot<EditBar, BaseDetailScreen> {
public:
    static constexpr EventId<const AllianceApplicationVO&> SEND{"allianceFinder.sendAllianceApplication"};
    static constexpr EventId<const AllianceBaseVO&> BEGINS{
        "applicationBegins"};  // the application is now to this alliance, in place of another

    AllianceFinderDetailScreen() {
        set_titleText(_gettext("Application"));
        _contentContainer->set_layout(
            column({.gap = scaled(24), .padding = {scaled(20), scaled(30)}, .across = Align::stretch}));
        // Adds a heading and returns the group below it, so that the caller can put the matching
        // widget there.
        const auto addPart = [this](std::string heading) {
            auto* const part =
                _contentContainer->add<LayoutGroup>(column({.gap = scaled(6), .across = Align::stretch}));
            part->add<Label>(std::move(heading), "TRAJAN YELLOW_TEXT");
            return part;
        };
        _name = addPart(_gettext("Alliance"))->add<Label>("", "BEIGE_TEXT MULTILINE");
        _subject = addPart(_gettext("Subject"))->add<Label>("", "BEIGE_TEXT MULTILINE");
        _message = addPart(_gettext("Message"))->add<FormStageText>("", true);
        _message->set_name("message");
        _message->set_type(FormStageText::TYPE_TEXT_AUTO_CAPITALIZE_SENTENCE);
        _message->autoCorrect = true;
        _message->set_numberOfLines(8);
        _message->required = true;
        // The message is the only part that the player can edit, so it is the only one in the form
        // that is checked before sending.
        _form.add(_message);

        _foot->set_otherButtonTitles({_gettext("Send")});
        _foot->set_otherButtonTextures({EditBar::SEND_MESSAGE_ICON});
        _foot->on(EditBar::TRIGGERED, this, [this] {
            // Nothing is raised while no alliance is known or as long as the form's check fails.
            if (_alliance && _form.check())
                raise(SEND, AllianceApplicationVO{_alliance->allianceId, _message->get_text()});
        });
    }

    // The alliance arrives as a property under this name and becomes the screen's data; all other
    // properties are left to the base class.
    void setProperty(std::string_view name, const Value& value) override {
        if (name == "allianceVo")
            set_data(value);
        else
            BaseDetailScreen::setProperty(name, value);
    }

    std::string get_message() const { return _message->get_text(); }
    void set_message(const std::string& text) { _message->set_text(text); }
    // The text counts as a draft only if it differs from the message that came with the alliance.
    // If that was "Hello" and the field still says "Hello", the result is empty; with "Hello all"
    // it holds that one text.
    Drafts::Texts get_draft() const {  // empty: the player has changed nothing
        if (!_alliance || _message->get_text() == _alliance->applicationMessage) return {};
        return {_message->get_text()};
    }

private:
    // If the same alliance's profile is read again, the half-written text stays.
    void refreshData() override {
        const auto alliance = _data.object<AllianceBaseVO>();
        // Data that holds no alliance leaves the screen and the current application untouched.
        if (!alliance) return;
        // Must come before the assignment below: while the event is handled, _alliance is still
        // the former one, so get_draft compares the text with the message it belongs to. Going
        // from alliance 7 to 9 raises the event, reading 7 again doesn't.
        if (!_alliance || _alliance->allianceId != alliance->allianceId) raise(BEGINS, *alliance);
        // Also replaced when the id is the same, so that get_draft compares with the latest
        // message known for this alliance.
        _alliance = alliance;
        _name->set_text(alliance->allianceName);
        _subject->set_text(_gettext("to an alliance|Application") + " " + alliance->allianceName);
    }

    Ref<AllianceBaseVO> _alliance;
    Label *_name, *_subject;
    FormStageText* _message;
    FormGroup _form;
};

// Ties the message field to a draft, from the moment an application begins until it has been sent
// or the screen is removed.
class AllianceFinderDetailScreenMediator : public Mediator {
    void onRegister() override {
        _view->on(AllianceFinderDetailScreen::SEND, this, [this](const AllianceApplicationVO& application) {
            // The text is noted as sent before the request goes out, so that the success handler
            // has something to compare the field with.
            _draft.send({application.message});
            _finder->sendApplication(application.allianceId, application.message);
        });
        _view->on(AllianceFinderDetailScreen::BEGINS, this, [this](const AllianceBaseVO& alliance) {
            // The id in the key, as in "application 42", keeps the drafts for different alliances
            // apart. The callback lets the draft fetch the current text from the view when it
            // needs it.
            const auto draft = _draft.begin("application " + std::to_string(alliance.allianceId),
                                            [this] { return _view->get_draft(); });
            // A kept draft takes precedence over the message that came with the alliance. It has a
            // single text, as get_draft returns one at most.
            _view->set_message(draft.empty() ? alliance.applicationMessage : draft.front());
        });
        _signals->add(AllianceFinderSignalMap::ON_SEND_ALLIANCE_APPLICATION_SUCCESS, this, [this] {
            // If the text in the field isn't the one that was sent, for example because the player
            // went on writing, the screen stays open and the draft is kept.
            if (!_draft.isSent({_view->get_message()})) return;
            // Dropped before going back, because the removal of the screen calls keep, which
            // should no longer find the sent text.
            _draft.drop();
            _navigate->to(ViewStates::BACK);
        });
    }
    // Leaving the screen without a successful sending preserves the text for the next visit.
    void onRemove() override { _draft.keep(); }

    Draft _draft;
    Inject<AllianceFinderDetailScreen> _view;
    Inject<AllianceFinderModel> _finder;
    Inject<AllianceFinderSignalMap> _signals;
    Inject<NavigationSignal> _navigate;
};

class CreateAllianceScreen : public BaseScreen {
public:
    CreateAllianceScreen() { _contentContainer->set_layout(column({.across = Align::stretch})); }

    // Public so that the mediator can listen to the form directly. The pointer is const, so the
    // form stays the same for the life of the screen.
    NameForm* const form = _contentContainer->add<NameForm>(_gettext("Alliance name"), _gettext("Create"));
};

class CreateAllianceScreenMediator : public Mediator {
    void onRegister() override {
        _view->form->on(NameForm::SUBMITTED, this,
                        [this](const std::string& name) { _alliance->createAlliance(name); });
    }

    Inject<AllianceModel> _alliance;
    Inject<CreateAllianceScreen> _view;
};

void wireAllianceFinderScreens(Wiring& wiring) {
    wiring.holderScreen<AllianceFinderScreen, AllianceFinderScreenMediator>(ViewStates::ALLIANCE_FINDER, Ids::FINDER);
    wiring.holderScreen<CreateAllianceScreen, CreateAllianceScreenMediator>(ViewStates::ALLIANCE_FINDER,
                                                                            Ids::FOUNDATION);
    // An application can be opened from the finder and from an alliance's profile, so the same
    // pair of screen and mediator is wired into both windows.
    for (const auto window : {ViewStates::ALLIANCE_FINDER, ViewStates::ALLIANCE_PROFILE})
        wiring.holderScreen<AllianceFinderDetailScreen, AllianceFinderDetailScreenMediator>(window, Ids::APPLICATION);
}

}  // namespace korvadia
