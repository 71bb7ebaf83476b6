/*
 * Shows the properties of the player's alliance and lets members with the right to do so edit
 * them. The screen keeps the saved record apart from the fields: edits are collected into a copy,
 * which the mediator sends to the model, and the fields return to reading mode once the save is
 * confirmed. Unfinished work survives in two ways, as a draft of the profile text and as an edit
 * of all fields together with the record it started from. Both have to reach the screen before the
 * record does, because new data decides whether editing goes on. While the player edits, the
 * mediator puts off reading the settings again.
 */
#include <algorithm>

#include "controls/ToggleButton.h"
#include "messages/DialogData.h"
#include "messages/ShowDialogSignal.h"
#include "messages/ViewStates.h"
#include "models/alliance/AllianceConstants.h"
#include "models/alliance/AllianceModel.h"
#include "models/alliance/AllianceSignalMaps.h"
#include "models/player/Drafts.h"
#include "models/player/KeptChoices.h"
#include "screens/alliance/AllianceMediator.h"
#include "screens/alliance/AllianceScreens.h"
#include "screens/alliance/Emblem.h"
#include "ui/captions/TitleWithLine.h"
#include "ui/choices/NumberField.h"
#include "ui/editbars/EditBar.h"
#include "ui/forms/FormCheck.h"
#include "ui/forms/FormStageText.h"
#include "ui/richtext/BBCodeTransformHelper.h"
#include "widgets/holder/ScreenWithFoot.h"

namespace korvadia {

using Ids = AllianceScreens;

// Whom the alliance accepts: one of three rules, and the points that a new member needs.
class AllianceStateUi : public LayoutGroup {
public:
    // The radios are added in the order of STATES, so the group's selected index is also the index
    // into that array.
    AllianceStateUi() : LayoutGroup(column({.gap = scaled(16), .across = Align::stretch})) {
        for (const auto state : STATES) {
            auto* const radio = add<Radio>(_group, AllianceConstants::getAllianceStateText(state), "light-radio");
            radio->set_name(std::string(state));
            _radios.push_back(radio);
        }
        auto* const points = add<LayoutGroup>(row({.gap = scaled(18), .across = Align::center}));
        points->add<Label>(_gettext("Points required:"), "YELLOW_TEXT");
        _points = points->add<NumberField>();
        _points->set_name("requiredPoints");
    }

    // An unknown state selects the last entry, the closed one. Open gives index 0, application 1,
    // and closed or anything unknown 2.
    void set_recruitmentState(std::string_view state) {
        const auto* const known = std::ranges::find(STATES, state);
        _group->set_selectedIndex(
            static_cast<int>((known == std::end(STATES) ? std::end(STATES) - 1 : known) - STATES));
    }
    // Needs a selected radio, since the index goes into the array unchecked.
    std::string get_selectedState() const { return std::string(STATES[_group->get_selectedIndex()]); }
    void set_requiredPoints(int points) { _points->set_number(points); }
    int get_requiredPoints() const { return _points->get_number(); }
    void set_isInEditMode(bool isEditing) {
        for (auto* const radio : _radios) radio->set_isEnabled(isEditing);
        _points->set_isEnabled(isEditing);
    }

private:
    // Reordering changes which rule stands for an unknown state, as the last entry is the
    // fallback.
    static constexpr std::string_view STATES[] = {AllianceConstants::RECRUITMENT_STATE_OPEN,
                                                  AllianceConstants::RECRUITMENT_STATE_APPLICATION,
                                                  AllianceConstants::RECRUITMENT_STATE_CLOSED};

    Ref<ToggleGroup> _group = make<ToggleGroup>();
    std::vector<Radio*> _radios;
    NumberField* _points;
};

// A text that turns into a field in the edit mode.
class EditableText : public LayoutGroup {
public:
    // The label is made by its initialiser before the body adds the field. Exactly one of the two
    // is visible, at first the label.
    EditableText(const char* name, bool isMultiline) : LayoutGroup(column({.across = Align::stretch})) {
        input = add<FormStageText>("", isMultiline);
        input->set_name(name);
        set_isInEditMode(false);
    }

    // The field gets the raw text with its markup, so that saving doesn't lose it, while the label
    // gets the version for reading.
    void set_text(const std::string& text) {
        input->set_text(text);
        _text->set_text(BBCodeTransformHelper::cleanProfileText(text));
    }
    void set_isInEditMode(bool isEditing) {
        setShown(*input, isEditing);
        setShown(*_text, !isEditing);
    }

    FormStageText* input;

private:
    Label* _text = add<Label>("", "BEIGE_TEXT MULTILINE");
};

// The alliance's properties. Changes take effect when the server has saved them.
class AllianceSettingsScreen : public ScreenWithFoot<EditBar> {
public:
    static constexpr EventId<> ON_LEAVE_BUTTON_TRIGGERED{"ON_LEAVE_BUTTON_TRIGGERED"};
    static constexpr EventId<> ON_DISSOLVE_BUTTON_TRIGGERED{"ON_DISSOLVE_BUTTON_TRIGGERED"};
    static constexpr EventId<Ref<AllianceSettingsData>> ON_SAVE_BUTTON_TRIGGERED{"ON_SAVE_BUTTON_TRIGGERED"};
    static constexpr EventId<> EDIT_CANCELLED{"editCancelled"};

    AllianceSettingsScreen() {
        _contentContainer->set_layout(
            column({.gap = scaled(20), .padding = {scaled(20), scaled(30)}, .across = Align::stretch}));
        addHeading(_gettext("Alliance name"));
        _name = _contentContainer->add<EditableText>("allianceName", false);
        _name->input->set_maxChars(MOST_CHARACTERS_OF_A_NAME);
        _emblem = _contentContainer->add<LayoutGroup>(row({.along = Align::end}));
        // Stays hidden until set_emblem delivers a picture.
        setShown(*_emblem, false);
        addHeading(_gettext("Additional settings"));
        for (const auto& [flag, label] : SWITCHES) {
            auto* const check = _contentContainer->add<FormCheck>(_gettext(label), "");
            // The flag serves as the key into `furtherSettings`, both for filling the check and
            // for reading it back.
            check->id = flag;
            check->set_name(check->id);
            _switches.push_back(check);
        }
        _state = _contentContainer->add<AllianceStateUi>();
        addHeading(_gettext("Profile description"));
        _profile = _contentContainer->add<EditableText>("profile", true);
        _profile->input->set_numberOfLines(4);
        addHeading(_gettext("Leave/Delete"));
        addButton(_gettext("Leave alliance"), ON_LEAVE_BUTTON_TRIGGERED);
        _dissolve = addButton(_gettext("Dissolve alliance"), ON_DISSOLVE_BUTTON_TRIGGERED);
        setShown(*_dissolve, false);

        _foot->offerEditing({_gettext("OK")}, {EditBar::ACCEPT_ICON});
        // Nothing can be edited or dissolved until refreshData has seen the player's rights.
        _foot->set_visible(false);
        _foot->on(EditBar::TRIGGERED, this, [this](int button) {
            // OK only reports the edit. The page stays in the edit mode until the mediator hears
            // that the save has succeeded, so a failed save loses nothing.
            if (button == OK) return raise(ON_SAVE_BUTTON_TRIGGERED, get_edited());
            // Leaving the edit mode drops the draft and the left edit before showMode runs, which
            // would otherwise have them to fall back on the next time. On entering they are kept,
            // so that the player can go on with them.
            if (!get_isEditing()) _written.clear(), _left = {};
            showMode();
            // the player sees the text that would be saved
            if (!_written.empty()) _contentContainer->scrollToChild(*_profile);
            // Raised last, when the fields are back at the saved record, because the mediator may
            // answer with a reload.
            if (!get_isEditing()) raise(EDIT_CANCELLED);
        });
        showMode();
    }

    bool get_isEditing() const { return _foot->get_editMode(); }
    // Outside the edit mode this returns the stored draft untouched, so a draft that hasn't been
    // shown yet isn't lost. While editing, only a text that differs from the saved one counts as a
    // draft.
    Drafts::Texts get_draft() const {
        if (!_settings || !get_isEditing()) return _written;
        const std::string& text = _profile->input->get_text();
        return text == _settings->profileText ? Drafts::Texts() : Drafts::Texts{text};
    }
    // Only stores the text. showMode puts it into the field when the player edits.
    void set_draft(const Drafts::Texts& profile) { _written = profile; }
    struct Edit {
        Ref<AllianceSettingsData> edited, read;  // `read`: what the player has edited
    };
    // Takes a fresh snapshot during an edit, together with the record it is based on. Otherwise it
    // hands back what was left earlier, which may be empty.
    Edit get_choice() const { return _settings && get_isEditing() ? Edit{get_edited(), _settings} : _left; }
    void set_choice(const Edit& left) { _left = left; }  // goes on with the next data
    // Starts from a copy of the saved record, so properties without a field on this page keep
    // their values and the record itself stays as it is. Needs the settings to be there.
    Ref<AllianceSettingsData> get_edited() const {
        const auto edited = make<AllianceSettingsData>(*_settings);
        edited->allianceName = _name->input->get_text();
        edited->profileText = _profile->input->get_text();
        edited->recruitmentState = _state->get_selectedState();
        edited->requiredPlayerPointsToJoin = _state->get_requiredPoints();
        for (auto* const check : _switches) edited->furtherSettings[check->id] = check->get_isSelected();
        return edited;
    }
    void set_emblem(const Ref<Texture>& emblem) {
        // Removes the former emblem first, so that a second picture replaces the first instead of
        // standing beside it.
        _emblem->removeChildren(true);
        _emblem->add<Emblem>()->set_texture(emblem);
        setShown(*_emblem, true);
    }

private:
    // OK is the index of the button in the list given to offerEditing.
    static constexpr int OK = 0, MOST_CHARACTERS_OF_A_NAME = 24;
    // The texts here are only keys; the constructor translates them when it makes the checks.
    static constexpr std::pair<std::string_view, std::string_view> SWITCHES[] = {
        {AllianceSettingsData::SHOW_CONTACT_BUTTONS_WRITE_FLAG, _id("Show contact buttons in the profile")},
        {AllianceSettingsData::SHOW_FOUNDER_ICON_FLAG, _id("Show founder symbol in the member list")},
        {AllianceSettingsData::SHOW_PACT_MEMBER_FLAG, _id("Show fellow pact members in the profile")},
        {AllianceSettingsData::SHOW_MEMBER_ONLINE_STATUS, _id("Show members online status")},
        {AllianceSettingsData::BLOCK_PACT_INVITATIONS_FLAG, _id("Block pact invitations")}};

    void addHeading(std::string text) { _contentContainer->add<SectionHeading>(std::move(text)); }
    DisplayObject* addButton(std::string label, EventId<> event) {
        auto* const line = _contentContainer->add<LayoutGroup>(row({.along = Align::center}));
        auto* const button = line->add<KorvaButton>(std::move(label), KorvaButton::STYLE_NAME_LIST_RED_STANDARD_BUTTON);
        button->set_minWidth(scaled(KorvaButton::BIG_WIDTH));
        button->on(TRIGGERED, this, [=, this] { raise(event); });
        // Returns the line and not the button, so that hiding the result takes the whole row out
        // of the column.
        return line;
    }

    void refreshData() override {
        _settings = _data.object<AllianceSettingsData>();
        if (!_settings) return;
        _foot->set_visible(_settings->hasRightsToEditProperties);
        setShown(*_dissolve, _settings->hasRightsToDeleteAlliance);
        // An edit left for alliance 12 must not be applied to alliance 15, for instance after the
        // player has changed alliances.
        if (_left.edited && _left.read->allianceId != _settings->allianceId) _left = {};
        // New data ends the edit mode unless an unfinished edit is waiting and the player still
        // has the right to edit. The mode is set before showMode, which reads it.
        _foot->set_editMode(_left.edited && _settings->hasRightsToEditProperties);
        showMode();
    }

    // Entering or leaving the edit mode resets all fields to the saved record, except for an edit that the player has
    // not ended.
    void showMode() {
        const bool isEditing = get_isEditing();
        _name->set_isInEditMode(isEditing);
        _profile->set_isInEditMode(isEditing);
        _state->set_isInEditMode(isEditing);
        for (auto* const check : _switches) check->set_isEnabled(isEditing);
        // The constructor calls this before any record exists. The fields are locked by then, and
        // there is nothing to fill in.
        if (!_settings) return;
        // Works on a copy, because the left edit is written over it and `_settings` must remain
        // the saved state to compare with.
        const auto shown = make<AllianceSettingsData>(*_settings);
        if (isEditing && _left.edited) {
            *shown = *_left.edited;
            // Receives both the record that the edit started from and the present one, since the
            // settings may have been saved by someone else in between.
            shown->rebase(*_left.read, *_settings);
        }
        _name->set_text(shown->allianceName);
        _profile->set_text(shown->profileText);
        // Has to follow set_text, which would overwrite the field. The draft thus takes precedence
        // over the profile text of a left edit, and the label keeps the other text.
        if (isEditing && !_written.empty()) _profile->input->set_text(_written.front());
        _state->set_recruitmentState(shown->recruitmentState);
        _state->set_requiredPoints(shown->requiredPlayerPointsToJoin);
        for (auto* const check : _switches) check->set_isSelected(shown->furtherSettings[check->id]);
    }

    Ref<AllianceSettingsData> _settings;
    // The unsaved profile text, and the edit that was left for another page. Both are empty once the player has saved
    // or cancelled.
    Drafts::Texts _written;
    Edit _left;
    EditableText *_name, *_profile;
    LayoutGroup* _emblem;
    std::vector<FormCheck*> _switches;
    AllianceStateUi* _state;
    DisplayObject* _dissolve;
};

class AllianceSettingsScreenMediator : public OwnAllianceMediator<AllianceSettingsScreen> {
    using Self = AllianceSettingsScreenMediator;
    using Signals = AllianceSignalMap;

    void onRegister() override {
        _signals->add(Signals::ON_GET_SETTINGS_DATA_SUCCESS, this, &Self::showSettings);
        _signals->add(Signals::ON_UPDATE_ALLIANCE_SETTINGS_SUCCESS, this, [this] {
            // The player may have typed on while the save was under way. If the fields no longer
            // match what was sent, the edit goes on and the settings are read after it.
            _isReadLater = _view->get_isEditing() && !_edit.isSent(contentOf(*_view->get_edited()));
            if (_isReadLater) return;
            // Both are cleared before the settings are shown, as refreshData would otherwise take
            // the left edit for unfinished and stay in the edit mode.
            _view->set_draft({});
            _view->set_choice({});
            showSettings();
        });
        _signals->add(Signals::ON_ALLY_IMAGE_LOADED, this,
                      [this](const Ref<Texture>& emblem) { _view->set_emblem(emblem); });
        _view->on(AllianceSettingsScreen::ON_SAVE_BUTTON_TRIGGERED, this, [this](Ref<AllianceSettingsData> edited) {
            // Notes the content before the request goes out, so that the answer has something to
            // be compared with.
            _edit.send(contentOf(*edited));
            _alliance->updateAllianceSettings(edited);
        });
        _view->on(AllianceSettingsScreen::ON_LEAVE_BUTTON_TRIGGERED, this, [this] {
            ask(_gettext("Leave alliance"), _gettext("Are you sure you want to leave the alliance?"),
                {this, [this] { _alliance->leaveAlliance(); }});
        });
        _view->on(AllianceSettingsScreen::ON_DISSOLVE_BUTTON_TRIGGERED, this, [this] {
            ask(_gettext("Dissolve alliance"), _gettext("Are you sure you want to dissolve the alliance?"),
                {this, [this] { _alliance->dissolveAlliance(); }});
        });
        _view->on(AllianceSettingsScreen::EDIT_CANCELLED, this, [this] {
            // Makes up for a reading that was put off during the edit, and resets the flag so that
            // it happens once.
            if (std::exchange(_isReadLater, false)) reload();
        });
        // The alliance's id is part of the key, so drafts for different alliances don't mix. The
        // draft and the kept edit are handed over before the base class registers, ahead of the
        // first data.
        _view->set_draft(_draft.begin("profile of alliance " + std::to_string(_alliance->get_allianceId()),
                                      [this] { return _view->get_draft(); }));
        _choices->restore(*_view, 0, KeptChoices::ALL_TOWNS);
        OwnAllianceMediator::onRegister();
    }
    void onRemove() override {
        _draft.keep();
        OwnAllianceMediator::onRemove();
    }
    void onDispose() override { _choices->keep(*_view); }
    // Writes the settings as one text, so that a single comparison covers all that would be sent.
    static Draft::Texts contentOf(const AllianceSettingsData& settings) {
        return {settings.get_backendCompatibleData().view().write()};
    }

    void showSettings() { show(_alliance->get_allianceSettingsData()); }
    // New data would end the edit mode, so during an edit the reading is only noted. Otherwise the
    // note is cleared and the settings are requested.
    void read() override {
        _isReadLater = _view->get_isEditing();
        if (!_isReadLater) _alliance->getAllianceSettings();
    }

    // Asks about the alliance that the page shows.
    void ask(std::string headline, std::string text, Callable<> onConfirmed) {
        const auto question = make<DialogData>(std::move(headline), std::move(text), std::move(onConfirmed));
        // Keeps the record on show at the time of the question. Without one, or once the player's
        // alliance has a different id, the question is no longer due, since leaving and dissolving
        // take no id.
        question->isDue = [this, shown = _alliance->get_allianceSettingsData()] {
            return shown && shown->allianceId == _alliance->get_allianceId();
        };
        _showDialog->dispatch(question);
    }

    bool _isReadLater = false;  // whether to read the settings when the player leaves the edit mode
    // `_draft` keeps the profile text for later; `_edit` tells whether a field has changed since all were sent
    Draft _draft, _edit;
    Inject<KeptChoices> _choices;
    Inject<ShowDialogSignal> _showDialog;
    Inject<Signals> _signals;
};

void wireAllianceSettingsScreen(Wiring& wiring) {
    wiring.holderScreen<AllianceSettingsScreen, AllianceSettingsScreenMediator>(ViewStates::ALLIANCE, Ids::SETTINGS);
}

}  // namespace korvadia
