/*
 * Shows the player's own profile and lets its text be edited in place. A label and an input field
 * share one spot in the column, and the edit mode of the foot bar decides which of them is seen.
 * Editing starts with a fresh read of the profile through the mediator, unless an unsaved text is
 * still held, in which case that text is opened at once. A confirmed text goes to the profile
 * model and stays in `_written` until the signal of the changed text arrives. The mediator also
 * keeps an unfinished text as a draft when the screen is removed.
 */
#include "messages/ViewStates.h"
#include "models/player/Drafts.h"
#include "models/player/PlayerModel.h"
#include "screens/profile/ProfileScreen.h"
#include "ui/editbars/EditBar.h"
#include "ui/forms/FormStageText.h"
#include "widgets/holder/BaseScreenHolder.h"
#include "widgets/holder/ScreenWithFoot.h"
#include "widgets/links/LinkItem.h"

namespace korvadia {

class PlayerOwnProfileHolder : public BaseScreenHolder {
    void preinitialize() override {
        _headerTitle = _gettext("Your profile");
        addScreenWithoutTabbarButton("PlayerOwnProfileInfoScreen");
    }
};

// The player's own profile, with a text for other players, which can be edited here.
class PlayerOwnProfileInfoScreen : public ScreenWithFoot<EditBar, ProfileScreen> {
public:
    static constexpr EventId<const std::string&> PROFILE_TEXT_CHANGED{"PlayerProfileEventMap.PROFILE_TEXT_CHANGED"};
    static constexpr EventId<> SWITCH_TO_TOWN_LIST{"PlayerProfileEventMap.SWITCH_TO_TOWN_LIST"},
        EDIT{"PlayerOwnProfileInfoScreen.EDIT"};

    PlayerOwnProfileInfoScreen() {
        addText();
        // Added directly after the label, so that both have the same place in the column.
        // `showMode` shows only one of them at a time.
        _input = _parts->add<FormStageText>("", true);
        _input->set_name("profileText");
        _input->set_type(FormStageText::TYPE_TEXT_AUTO_CAPITALIZE_SENTENCE);
        _input->autoCorrect = false;
        addRank();
        addAllianceAndCities(_gettext("You are not in an alliance"));
        addLink(*_towns, "settlement_info_button_icon", _gettext("City list"),
                {this, [this] { raise(SWITCH_TO_TOWN_LIST); }})
            ->set_name("towns");

        _foot->offerEditing({_gettext("OK")}, {EditBar::ACCEPT_ICON});
        // Disabled until `refreshData` has a profile, because `edit` reads the raw text from it.
        _foot->set_isEnabled(false);
        _foot->on(EditBar::TRIGGERED, this, &PlayerOwnProfileInfoScreen::onEditBar);
        showMode();
    }

    // While editing, the draft is what stands in the field, otherwise the confirmed but unsaved
    // text. It is empty if there is neither.
    Drafts::Texts get_draft() const {
        if (_foot->get_editMode()) return {_input->get_text()};
        return _written ? Drafts::Texts{*_written} : Drafts::Texts();
    }
    // A restored draft only fills `_written` and doesn't open the field. The next tap on edit
    // finds it there and skips the read from the server.
    void set_draft(const Drafts::Texts& draft) {
        if (!draft.empty()) _written = draft.front();
    }
    // Fills the field before showing it. An unsaved text wins over the profile's. Without one, the
    // screen's data must hold a profile.
    void edit() {
        _input->set_text(_written ? *_written : _data.object<PlayerProfileData>()->rawProfileText);
        _foot->set_editMode(true);
        showMode();
    }
    // Shows the new text, as the server has saved it.
    void acceptText() {
        if (!_profile || !_written) return;
        // The exchange empties `_written` as it hands the text over, so the saved text no longer
        // counts as a draft.
        _profile->set_profileText(*std::exchange(_written, {}));
        set_data(_profile);
    }

private:
    static constexpr int OK = 0;

    // Handles three cases: OK, a tap that has put the bar into edit mode, and a cancel, where the
    // bar has already left that mode.
    void onEditBar(int button) {
        if (button == OK) {
            _written = _input->get_text();
            _foot->set_editMode(false);
        } else if (_foot->get_editMode()) {
            // After a confirmed text that wasn't saved, or a restored draft, the player goes on
            // with that text instead of the profile's.
            if (_written) return edit();
            _foot->set_editMode(false);  // until the text has been read again: another device may have changed it
            return raise(EDIT);
        } else {
            _written.reset();
        }
        showMode();
        // Raised last, when the label is back. `_written` has a value here, as the OK branch has
        // just set it.
        if (button == OK) raise(PROFILE_TEXT_CHANGED, *_written);
    }

    void showMode() {
        setShown(*_input, _foot->get_editMode());
        setShown(*_text, !_foot->get_editMode());
        invalidate(SIZE);
    }

    void refreshData() override {
        ProfileScreen::refreshData();
        // Follows the base call, which sets `_profile`.
        _foot->set_isEnabled(bool(_profile));
    }

    void refreshLayout() override {
        ScreenWithFoot::refreshLayout();
        const double above = _parts->get_y() + _text->get_y();  // the field stands in the place of the text
        // The field fills the visible rest of the screen, less a margin of 20. With a scale of 1,
        // a visible height of 700 and 300 above it, it gets 380. With 550 above, only 130 would be
        // left, so it gets 200.
        _input->set_height(std::max<double>(scaled(LEAST_HEIGHT), _visibleRect.height - above - scaled(20)));
    }

    static constexpr int LEAST_HEIGHT = 200;

    FormStageText* _input;
    std::optional<std::string> _written;  // the edited text, until the server has saved it or the player cancels
};

class PlayerOwnProfileInfoScreenMediator : public ProfileMediator<PlayerOwnProfileInfoScreen> {
    void onRegister() override {
        _view->on(PlayerOwnProfileInfoScreen::PROFILE_TEXT_CHANGED, this,
                  [this](const std::string& text) { _profiles->setProfileText(text); });
        // The callback opens the field only once the profile has been read, so `edit` finds the
        // current raw text.
        _view->on(PlayerOwnProfileInfoScreen::EDIT, this,
                  [this] { _profiles->getOwnProfileData({this, [this] { _view->edit(); }}); });
        _view->on(PlayerOwnProfileInfoScreen::SWITCH_TO_TOWN_LIST, this,
                  [this] { _navigate->dispatch(NavigationVO::getNavVo(ViewStates::CITYLIST, "TownListScreen")); });
        _signals->add(PlayerProfileSignalMap::ON_PROFILE_TEXT_CHANGED, this, [this] {
            _view->acceptText();
            reload();
        });
        // The draft is set before the base class registers, so it is in place before any data that
        // registration may bring.
        _view->set_draft(_draft.begin("profile", [this] { return _view->get_draft(); }));
        ProfileMediator::onRegister();
    }
    void onRemove() override {
        // The draft's callback reads the text from `_view`, so the draft is kept before the base
        // class takes the mediator down.
        _draft.keep();
        ProfileMediator::onRemove();
    }
    int get_playerId() const override { return _player->playerId; }
    void request() override { _profiles->getOwnProfileData(); }

    Draft _draft;
    Inject<NavigationSignal> _navigate;
    Inject<PlayerModel> _player;
};

void wirePlayerOwnProfileInfoScreen(Wiring& wiring) {
    wiring.holder<PlayerOwnProfileHolder>(ViewStates::PLAYER_OWN_PROFILE);
    wiring.holderScreen<PlayerOwnProfileInfoScreen, PlayerOwnProfileInfoScreenMediator>(ViewStates::PLAYER_OWN_PROFILE,
                                                                                        "PlayerOwnProfileInfoScreen");
}

}  // namespace korvadia
