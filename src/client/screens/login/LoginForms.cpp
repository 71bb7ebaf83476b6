/*
 * Builds the start, login, world and deleted account forms from shared helpers for layout, titles
 * and buttons. Each form keeps its constructor's data and creates its controls in initialize.
 * Player input leaves a form as a bubbling event, so the forms know nothing of what happens next.
 * The login form also keeps its button in step with its two fields, and the world list draws its
 * entries with WorldRow.
 */
#include "screens/login/LoginForms.h"

#include "assets/AssetLoadedImage.h"
#include "controls/List.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "foundation/texts/StringCropper.h"
#include "foundation/texts/Underscore.h"
#include "stage/Stage.h"
#include "ui/buttons/KorvaButton.h"
#include "ui/forms/FormStageText.h"
#include "ui/forms/KorvaFormTheme.h"
#include "ui/frames/Scale9ImageWithFrame.h"
#include "ui/text/Label.h"
#include "ui/text/TitleWithOrnamentalLine.h"

namespace korvadia {

namespace {

constexpr const char* MAIN_ACTION = KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON;
constexpr const char* OTHER_ACTION = "BACKGROUND_BROWN BORDER_GOLD_THIN TEXT_COLOR_YELLOW";
constexpr const char* FORM_TEXT = "CALIBRI MULTILINE ALIGN_CENTER NO_GLOW";

// Everything as wide as the paper, one below the other.
Ref<LinearLayout> formLayout(double gap = 18) {
    return column({.gap = scaled(gap), .padding = {scaled(34), 0, scaled(30), 0}, .across = Align::stretch});
}

void addTitle(LayoutGroup& form, const std::string& text) {
    auto* const title = form.add<TitleWithOrnamentalLine>("HEADER_TEXT TRAJAN BROWN_TEXT");
    title->set_text(text);
    title->set_gap(scaled(6));
}

Button* addMainButton(LayoutGroup& form, const std::string& label, const char* styleName) {
    auto* const button = form.add<KorvaButton>(label, styleName);
    button->set_height(scaled(76));
    return button;
}

// The last line catches the rest: a type that matches none of the three names gets the wonder
// icon.
const char* iconOf(const std::string& worldType) {
    if (worldType == "type_casual_world") return "type_casual_world_icon";
    if (worldType == "end_game_type_domination") return "type_domination_icon";
    return worldType == "end_game_type_olympus" ? "type_temple_hunt_icon" : "type_wonder_icon";
}

// A world's name, what it is, and whether the player has been there.
class WorldRow : public TapRow {
public:
    using TapRow::TapRow;

protected:
    // Creates the parts empty. Their texts, icon and places depend on the world and are set in
    // draw.
    void initialize() override {
        _frame = add(ground("light_bg", "frame_brown_flat"));
        _icon = add<AssetLoadedImage>("");
        _name = add<Label>("", "TRAJAN LARGE_TEXT BROWN_TEXT NO_GLOW");
        _state = add<Label>("", "CALIBRI SIZE_20_TEXT DARK_GRAY_TEXT NO_GLOW");
    }
    void draw() override {
        const auto* const world = item<World>();
        // A row without a world has nothing to draw and keeps what it showed before.
        if (!world) return;
        _icon->set_textureName(iconOf(world->type));
        // The size is taken anew after the texture has changed, and the scale is set before the
        // icon's height is used for centring below.
        _icon->readjustSize();
        _icon->set_scale(KorvaDeviceCapabilities::upscaling);
        _name->set_text(world->name);
        // Playing there comes before the recommendation: a world with both marks shows the rank.
        _state->set_text(world->isPlayingOn      ? _gettext("You play here. Rank: %1s", world->rank)
                         : world->isMarkedAsBest ? _gettext("Recommended for you")
                                                 : _gettext("Start a new town"));
        const double height = scaled(92);
        // The row takes its width from outside but sets its own height. The frame and the cropping
        // below read the width that results.
        resize(get_givenWidth(), height);
        _frame->resize(get_width(), height);
        _frame->set_alpha(isPressed() ? 0.6 : 1);
        // Centres the icon on whole pixels: for a row of 92 and an icon of 61 the offset 15.5
        // becomes 15.
        _icon->place(scaled(18), std::trunc((height - _icon->get_height()) / 2));
        const double x = scaled(100);
        _name->place(x, scaled(12));
        _state->place(x, scaled(52));
        // The name may use what is left after the text's start and a margin of 18. Unscaled, a row
        // of 500 leaves 500 - 100 - 18 = 382. The font size is not reduced.
        StringCropper::crop(*_name, get_width() - x - scaled(18), {.maxFontSizeReduction = 0});
    }

private:
    DisplayObject* _frame = nullptr;
    AssetLoadedImage* _icon = nullptr;
    Label* _name = nullptr;
    Label* _state = nullptr;
};

}  // namespace

StartForm::StartForm(bool hasGuest) : LayoutGroup(formLayout()), _hasGuest(hasGuest) {}

void StartForm::initialize() {
    addTitle(*this, _gettext("Welcome to Korvadia"));
    add<Label>(_gettext("Found a town, win the favour of the gods and rule the islands."), FORM_TEXT);
    // A guest who exists already changes only the label. The button sends PLAY in both cases.
    addMainButton(*this, _hasGuest ? _gettext("Continue as guest") : _gettext("Play as guest"), MAIN_ACTION)
        ->on(TRIGGERED, this, &StartForm::play);
    addMainButton(*this, _gettext("Log in"), OTHER_ACTION)->on(TRIGGERED, this, &StartForm::login);
}

LoginForm::LoginForm(std::string playerName) : LayoutGroup(formLayout()), _playerName(std::move(playerName)) {}

void LoginForm::initialize() {
    addTitle(*this, _gettext("Log in"));
    _name = addField("icon_player_login", _gettext("Player name"));
    _name->set_text(_playerName);
    // Enter moves from the name to the password, and from there it submits.
    _name->on(TextInput::ENTER, this, &LoginForm::enterPassword);
    _password = addField("pw_icon", _gettext("Password"));
    _password->set_displayAsPassword(true);
    _password->returnKeyLabel = TextInput::ReturnKey::done;
    _password->on(TextInput::ENTER, this, &LoginForm::submit);
    _button = addMainButton(*this, _gettext("Log in"), MAIN_ACTION);
    _button->on(TRIGGERED, this, &LoginForm::submit);
    // Sets the button's first state. Even with a name given, the password is still empty, so the
    // button starts disabled.
    refreshButton();
}

// Puts an icon and a field on one line. The field starts at 62, to the right of the icon, and
// fills the rest of the width.
FormStageText* LoginForm::addField(const char* icon, const std::string& prompt) {
    auto* const line = add<LayoutGroup>(make<AnchorLayout>());
    auto* const sign = line->add<AssetLoadedImage>(icon);
    auto* const field = line->add<FormStageText>(KorvaFormTheme::TEXTINPUT_SLIM_BLACK_PAPER_STYLE);
    sign->anchor().left(scaled(6)).centerY();
    field->anchor().left(scaled(62)).right(0).top(0);
    field->set_height(scaled(64));
    field->set_prompt(prompt);
    field->on(CHANGE, this, &LoginForm::refreshButton);
    return field;
}

void LoginForm::refreshButton() {
    // The button is created last. Until then this test keeps a change in the name field from
    // reading a password field that doesn't exist yet.
    if (_button) _button->set_isEnabled(!_name->get_text().empty() && !_password->get_text().empty());
}

void LoginForm::enterPassword() { _password->assignFocus(); }

void LoginForm::submit() {
    // Enter in the password field comes here without the button, so the rule that both fields are
    // filled is checked through the button's state.
    if (!_button->get_isEnabled()) return;
    _password->clearFocus();
    bubble(SUBMIT, _name->get_text(), _password->get_text());
}

WorldListForm::WorldListForm(std::vector<Ref<World>> worlds)
    : LayoutGroup(formLayout(12)), _worlds(std::move(worlds)) {}

void WorldListForm::initialize() {
    addTitle(*this, _gettext("Choose your world"));
    auto* const list = add<List>();
    list->set_rowClass<WorldRow>();
    list->set_layout(column({.gap = scaled(10), .across = Align::stretch}));
    // The list takes at most 45 percent of the stage's height, such as 450 of 1000. The value is
    // read once, when the form is initialized.
    list->set_maxHeight(std::trunc(Stage::current().get_stageHeight() * 0.45));
    list->show(_worlds);
    list->on(TRIGGERED, this, &WorldListForm::onWorldTriggered);
}

AccountDeletedForm::AccountDeletedForm(std::string playerName)
    : LayoutGroup(formLayout()), _playerName(std::move(playerName)) {}

void AccountDeletedForm::initialize() {
    addTitle(*this, _gettext("Account deleted"));
    // The name is filled into the translated sentence, so each language can place it where it
    // fits.
    add<Label>(_gettext("The account %1s is going to be deleted. Do you want it back?", _playerName), FORM_TEXT);
    addMainButton(*this, _gettext("Restore account"), MAIN_ACTION)->on(TRIGGERED, this, &AccountDeletedForm::restore);
}

}  // namespace korvadia
