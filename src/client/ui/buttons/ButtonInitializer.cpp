/*
 * Turns style tokens into the skins, letters, icon and padding of buttons. A KorvaButton has the
 * tokens in its own style name; a plain button has a single name, for which a table gives the
 * tokens or the pictures. Both kinds of token buttons meet in KorvaButtonInitializer::apply(),
 * which reads one group of tokens after the other, so that a later group can override an earlier
 * one. The setup() methods register all this with the theme, and the functions do their work when
 * they are given a button.
 */
#include "ui/buttons/ButtonInitializer.h"

#include <algorithm>

#include "assets/AssetLoadedImage.h"
#include "assets/AssetLoadedScale3Image.h"
#include "controls/LayoutGroup.h"
#include "controls/Theme.h"
#include "controls/ToggleButton.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "ui/StyleTokens.h"
#include "ui/buttons/HighlightWipe.h"
#include "ui/buttons/KorvaButton.h"
#include "ui/frames/Scale9ImageWithFrame.h"
#include "ui/text/Label.h"

namespace korvadia {

namespace {

// Built from the tokens of KorvaButton.
struct NamedButtonLook {
    std::string_view styleName;
    const char* tokens;
};
constexpr NamedButtonLook FACES[]{
    {"button-confirm", "BACKGROUND_BLUE BORDER_GOLD_THIN ICON_CHECKMARK TEXT_COLOR_YELLOW"},
    {"cancel-button", "BACKGROUND_RED BORDER_GOLD_THIN ICON_X TEXT_COLOR_YELLOW"},
    {"subscreen-button-speed-up", KorvaButton::STYLE_NAME_LIST_SCREEN_GOLD_BUTTON},
    {"input-button", "BACKGROUND_RESOURCE_BUTTON BORDER_GOLD_THIN TEXT_COLOR_BLACK"},
    {"button-next-name", KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON},
    {"share-button", "BACKGROUND_BLUE BORDER_GOLD_THIN ICON_PUBLISH_REPORT ICON_POSITION_RIGHT TEXT_COLOR_YELLOW"},
    {"blueButtonWithIconRight", "BACKGROUND_BLUE BORDER_GOLD_THIN ICON_POSITION_RIGHT TEXT_COLOR_YELLOW"},
    {"redButtonWithIconRight", "BACKGROUND_RED BORDER_GOLD_THIN ICON_POSITION_RIGHT TEXT_COLOR_YELLOW"},
    {"hide_guides_button", "BACKGROUND_BROWN BORDER_GOLD_THIN ICON_X ICON_POSITION_RIGHT TEXT_COLOR_YELLOW"},
    {ButtonWithLabelCropper::DEFAULT_BLUE, KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON},
    {ButtonWithLabelCropper::DEFAULT_RED, KorvaButton::STYLE_NAME_LIST_RED_STANDARD_BUTTON},
    {ButtonWithLabelCropper::PREMIUM, KorvaButton::STYLE_NAME_LIST_SCREEN_GOLD_BUTTON},
};
// Letters alone, from the tokens of Label.
constexpr NamedButtonLook LETTERS[]{
    {"label_button", "TRAJAN YELLOW_TEXT MEDIUM_TEXT"},
    {"REDlabel_button", "TRAJAN RED_TEXT MEDIUM_TEXT"},
    {"Gold-calibi-label_button", "YELLOW_TEXT MEDIUM_TEXT"},
    {"button-label-loot", "TRAJAN YELLOW_TEXT"},
    {"button-label-demand", "TRAJAN RED_TEXT"},
    {"link-label", "TRAJAN BROWN_TEXT UNDERLINE"},
    {"calibri_link-label", "BROWN_TEXT UNDERLINE"},
};
struct PictureLook {
    std::string_view styleName;
    const char* up;
    const char* down;
};
constexpr PictureLook PICTURES[]{
    {"headerclosebutton", "header_button_close", ""}, {"headerbackbutton", "header_button_back", ""},
    {"headernextbutton", "arrow_blue", ""},           {"infobutton", "BUTTON_INFO", "BUTTON_INFO_down"},
    {"jumptocitybutton", "jump_to_city_button", ""},  {"rotationButton", "BUTTON_REVOLVE", "BUTTON_REVOLVE_down"},
};

// The control must have one of the names in the table, as there is no fallback row. This holds for
// the functions in setNamedLooks(), which are registered under just these names.
template <class Looks>
const auto& lookOf(const Control& control, const Looks& looks) {
    return *std::ranges::find_if(looks, [&](auto& look) { return control.hasStyle(look.styleName); });
}

// There is no skin here, so the states differ only in how strong the letters are: 0.6 when pressed
// and 0.4 when disabled.
void letterLook(Button& button) {
    button.set_labelFactory(DefaultInitializer::labelFactory(lookOf(button, LETTERS).tokens));
    button.set_labelAlpha(ButtonState::down, 0.6);
    button.set_labelAlpha(ButtonState::disabled, 0.4);
    // Letters alone would be a small target for a finger.
    button.set_minTouchSize(scaled(96), scaled(72));
}

// For buttons that are one picture, with no separate face and border. If the name for the pressed
// state is empty, no skin is set for that state.
void wholeLook(Button& button, const std::string& up, const std::string& down) {
    button.set_skin(make<AssetLoadedImage>(up));
    if (!down.empty()) button.set_skin(ButtonState::down, make<AssetLoadedImage>(down));
    button.set_minTouchSize(scaled(96), scaled(96));
}

void pictureLook(Button& button) {
    const auto& look = lookOf(button, PICTURES);
    wholeLook(button, look.up, look.down);
}

// Sends a plain button through the same steps as a KorvaButton, with the tokens of its row in
// place of its style name.
void faceLook(Button& button) { KorvaButtonInitializer::apply(StyleTokens(lookOf(button, FACES).tokens), button); }

void setNamedLooks(Theme& theme) {
    for (auto& look : FACES) theme.set<Button>(std::string(look.styleName), [](Button& button) { faceLook(button); });
    for (auto& look : LETTERS)
        theme.set<Button>(std::string(look.styleName), [](Button& button) { letterLook(button); });
    for (auto& look : PICTURES)
        theme.set<Button>(std::string(look.styleName), [](Button& button) { pictureLook(button); });
    theme.set<Button>("invisibleButton", [](Button&) {});
    // Only the pressed state gets a skin, so that the list row beneath shows until it is touched.
    theme.set<Button>("itemRendererHighlightButton", [](Button& button) {
        button.set_skin(ButtonState::down, make<AssetLoadedScale3Image>("list_gradient"));
    });
}

Ref<DisplayObject> withPlus(Ref<DisplayObject> face) {
    auto group = make<LayoutGroup>(make<AnchorLayout>());
    group->add(std::move(face))->anchor().fill();
    // The negative distances let the plus hang over the lower right corner by scaled(4).
    group->add<AssetLoadedImage>("SYMBOL_PLUS")->anchor().right(scaled(-4)).bottom(scaled(-4));
    return group;
}

Ref<DisplayObject> withWipe(Ref<DisplayObject> face) {
    auto group = make<LayoutGroup>(make<AnchorLayout>());
    group->add(std::move(face))->anchor().fill();
    // Is added after the face and so runs over it, but keeps scaled(6) away from the edges.
    group->add<HighlightWipe>()->anchor().fill(scaled(6));
    return group;
}

// Whether the face is light: the BLUE ones are painted in bright clay. Light letters can't be read there, so the
// letters are dark, whatever the tokens ask for.
bool hasLightFace(const StyleTokens& tokens) {
    const std::string face = tokens.startingWith("BACKGROUND_");
    // BLUE may stand anywhere in the name, so BACKGROUND_POSITIVE_BLUE counts as light as well.
    // The other two names have to match as a whole.
    return face.find("BLUE") != face.npos || face == "BACKGROUND_GOLD" || face == "BACKGROUND_RESOURCE_BUTTON";
}

void setFaces(Button& button, const std::string& background, const StyleTokens& tokens) {
    const std::string border = tokens.startingWith("BORDER_");
    // Builds a new face on each call, since each state needs its own display object. The border
    // and the plus are thus the same for the normal and the pressed state.
    const auto face = [&](const std::string& picture) {
        auto face = ground(picture, border);
        return tokens.has("SYMBOL_PLUS") ? withPlus(face) : face;
    };
    // Only the normal skin gets the wipe; a pressed or disabled button shows no animation.
    button.set_skin(tokens.has("HIGHLIGHT_ANIMATION_WIPE") ? withWipe(face(background)) : face(background));
    // Each background therefore needs a second texture with this ending, as BACKGROUND_RED needs
    // BACKGROUND_RED_down.
    button.set_skin(ButtonState::down, face(background + "_down"));
    const bool isLight = hasLightFace(tokens);
    // Depends only on whether the face is light, not on its colour, so that the letters chosen in
    // lettersFor() suit the disabled face too. It doesn't go through face() and so has no plus.
    auto disabled = ground(isLight ? "BACKGROUND_RESOURCE_BUTTON_down" : "BACKGROUND_LOCKED", border);
    if (isLight) disabled->set_alpha(0.55);  // a dark face stays opaque: on paper its light letters would be lost
    button.set_skin(ButtonState::disabled, disabled);
    button.set_minHeight(scaled(60));
    button.set_padding({scaled(6), scaled(20)});
    button.set_pressedOffset({0, scaled(2)});
}

// Returns string literals only, which matters because labelFactory() keeps the bare pointer.
const char* lettersFor(const StyleTokens& tokens) {
    // White is never asked for below, being what is left when nothing else applies, and yellow is
    // not reached if an earlier return is taken.
    StyleTokens::markRead("TEXT_COLOR_YELLOW TEXT_COLOR_WHITE");
    const bool isLight = hasLightFace(tokens);
    // The order of these tests sets the priority: header letters, then black, then the lightness
    // of the face, then yellow. So TEXT_COLOR_YELLOW gives black letters on BACKGROUND_BLUE, but
    // yellow ones on BACKGROUND_RED.
    if (tokens.has("TEXT_HEADER_RESOURCE"))
        return isLight ? "BLACK_TEXT MEDIUM_TEXT BOLD" : "WHITE_TEXT MEDIUM_TEXT BOLD";
    if (tokens.has("TEXT_COLOR_BLACK")) return "BLACK_TEXT";
    if (isLight) return "TRAJAN MEDIUM_TEXT BLACK_TEXT";
    return tokens.has("TEXT_COLOR_YELLOW") ? "TRAJAN MEDIUM_TEXT YELLOW_TEXT" : "TRAJAN MEDIUM_TEXT WHITE_TEXT";
}

std::string iconFor(const StyleTokens& tokens) {
    constexpr std::pair<const char*, const char*> WORLD_TYPES[]{
        {"TYPE_CASUAL_WORLD", "type_casual_world_icon"},
        {"END_GAME_TYPE_DOMINATION", "type_domination_icon"},
        {"END_GAME_TYPE_OLYMPUS", "type_temple_hunt_icon"},
        {"END_GAME_TYPE_WORLD_WONDER", "type_wonder_icon"},
    };
    // These tokens differ from the names of their textures and need the table. They come before an
    // ICON_ token, and the first match wins.
    for (const auto& [token, icon] : WORLD_TYPES)
        if (tokens.has(token)) return icon;
    // An ICON_ token is itself the name of the texture. Those with ICON_POSITION_ begin alike but
    // name a side, so they are left out.
    return tokens.startingWith("ICON_", "ICON_POSITION_");
}

void setIcon(Button& button, const StyleTokens& tokens) {
    using enum Button::IconSide;
    button.set_gap(scaled(10));
    // Right goes before top if both are there. Gap and side are set even when the tokens name no
    // icon, as for blueButtonWithIconRight, so that they hold for an icon that is set elsewhere.
    button.set_iconSide(tokens.has("ICON_POSITION_RIGHT") ? right : tokens.has("ICON_POSITION_TOP") ? top : left);
    const std::string icon = iconFor(tokens);
    if (!icon.empty()) button.set_icon(make<AssetLoadedImage>(icon));
}

void tabLook(Button& button, const std::string& tab) {
    button.set_skin(make<AssetLoadedScale9Image>(tab));
    // Here the texture ending in _down stands for the selected tab, not for the pressed one.
    button.set_skin(ButtonState::selected, make<AssetLoadedScale9Image>(tab + "_down"));
    button.set_padding({scaled(8), scaled(4)});
}

// Fixes the width at scaled(60), which is also the least height from setFaces(). The padding goes,
// as it would take scaled(20) from each side and leave only a third for the content.
void squareLook(Button& button) {
    const double side = scaled(60);
    button.set_minWidth(side);
    button.set_maxWidth(side);
    button.set_padding(0);
}

}  // namespace

Factory<TextRenderer> DefaultInitializer::labelFactory(const char* tokens) {
    // Captures the pointer and not the letters, so the tokens must live as long as the factory.
    // Literals and the tables above do.
    return [tokens] { return make<Label>("", tokens); };
}

Factory<TextRenderer> DefaultInitializer::defaultTextRendererFactory() {
    return Factory<TextRenderer>::of<GlowTextFieldTextRenderer>();
}

void ButtonInitializer::setup(Theme& theme) {
    setNamedLooks(theme);
    theme.set<ToggleButton>([](ToggleButton& button) {
        // A toggle button that already has a skin or an icon keeps its look.
        if (button.get_skin() || button.get_icon()) return;
        KorvaButtonInitializer::apply(StyleTokens(KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON), button);
        // The tokens used above bring no skin for the selected state, so it is added here.
        button.set_skin(ButtonState::selected, ground("BACKGROUND_POSITIVE_BLUE", "BORDER_GOLD_BROAD"));
    });
}

void KorvaButtonInitializer::setup(Theme& theme) { theme.set<KorvaButton>(initialize); }

void KorvaButtonInitializer::initialize(KorvaButton& button) {
    const StyleTokens tokens(button.get_styleName());
    apply(tokens, button);
    // the state may have been set before the button had icons
    const bool isSecondary = button.get_isInSecondaryState();
    button.set_isInSecondaryState(false);
    button.set_secondaryIconTextureName(tokens.startingWith("SECONDARY_STATE_"));
    button.set_isInSecondaryState(isSecondary);
}

void KorvaButtonInitializer::apply(const StyleTokens& tokens, Button& button) {
    // ICON_POSITION_LEFT is never asked for, since setIcon() takes the left when no other side is
    // named.
    StyleTokens::markRead("TEXT_COLOR_WHITE ICON_POSITION_LEFT TAB_BUTTON");
    button.set_labelFactory(DefaultInitializer::labelFactory(lettersFor(tokens)));
    button.set_labelAlpha(ButtonState::disabled, 0.5);
    setIcon(button, tokens);
    // The three kinds of skin are independent of each other; if a button has tokens for more than
    // one, the last of them sets the normal skin.
    if (const std::string face = tokens.startingWith("BACKGROUND_"); !face.empty()) setFaces(button, face, tokens);
    if (const std::string whole = tokens.startingWith("BUTTON_"); !whole.empty())
        wholeLook(button, whole, whole + "_down");
    // TAB_BUTTON_ doesn't begin with BUTTON_, so a tab is not taken for a whole picture in the
    // step before.
    if (const std::string tab = tokens.startingWith("TAB_BUTTON_"); !tab.empty()) tabLook(button, tab);
    // Has to follow the skins, which set a padding of their own. REDUCED_PADDING comes last and
    // wins over both: a square button with it ends with scaled(4) and scaled(8), not with 0.
    if (tokens.has("IS_SQUARE")) squareLook(button);
    if (tokens.has("REDUCED_PADDING")) button.set_padding({scaled(4), scaled(8)});
}

}  // namespace korvadia
