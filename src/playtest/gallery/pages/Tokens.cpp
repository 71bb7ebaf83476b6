/*
 * Fills a gallery page with buttons that differ in their style tokens, so that the look of each
 * token can be compared with its neighbours. showTokens adds one part after another through
 * addTokens, which joins the tokens shared by a part with the entry on show. The part whose icons
 * change at a tap goes one step further: it takes the group that addTokens returns and gives its
 * buttons a listener.
 */
#include "playtest/gallery/GalleryPage.h"

namespace korvadia {

namespace {

using TokenList = std::initializer_list<const char*>;

// Adds a button for each token. `beside` are the other tokens that a button needs to show its token.
LayoutGroup* addTokens(GalleryPage& page, const char* headline, const std::string& beside, TokenList tokens,
                       const char* label = "") {
    auto* buttons = page.part(headline, flow({.gap = scaled(12), .align = Align::center}));
    // An entry may hold several tokens and still makes one button: "ICON_PLAY ICON_POSITION_LEFT"
    // stays together. With an empty `beside` the style begins with a space, as in " BUTTON_CLOSE".
    for (const char* token : tokens) buttons->add<KorvaButton>(label, beside + " " + token);
    return buttons;
}

}  // namespace

void showTokens(GalleryPage& page) {
    // Shared by several parts; the actions append to it, which gives "BACKGROUND_BLUE
    // BORDER_GOLD_THIN IS_SQUARE ICON_GOLD" for their first button.
    const std::string blue = "BACKGROUND_BLUE BORDER_GOLD_THIN";
    // Here the border stays while the background changes, and the next part does the reverse.
    addTokens(page, "Backgrounds", "BORDER_GOLD_THIN",
              {"BACKGROUND_BLUE", "BACKGROUND_POSITIVE_BLUE", "BACKGROUND_VIOLET", "BACKGROUND_RED", "BACKGROUND_GOLD",
               "BACKGROUND_BROWN", "BACKGROUND_GREEN", "BACKGROUND_PURPLE", "BACKGROUND_POSITIVE_PURPLE",
               "BACKGROUND_BLUE_PATTERNED", "BACKGROUND_MAIN_MENU_BROWN", "BACKGROUND_RESOURCE_BUTTON"},
              "Sparta");
    addTokens(page, "Borders", "BACKGROUND_BLUE",
              {"BORDER_GOLD_THIN", "BORDER_GOLD_BROAD", "BORDER_WHITE_ORNAMENT", "BORDER_ORNAMENTAL_BUTTON"}, "Argos");
    addTokens(page, "Letters and more", blue,
              {"TEXT_COLOR_YELLOW", "TEXT_COLOR_WHITE", "TEXT_HEADER_RESOURCE", "REDUCED_PADDING", "SYMBOL_PLUS",
               "HIGHLIGHT_ANIMATION_WIPE", "ICON_PLAY ICON_POSITION_LEFT", "ICON_PLAY ICON_POSITION_RIGHT",
               "ICON_PLAY ICON_POSITION_TOP"},
              "Tegea");
    addTokens(
        page, "Whole buttons", "",
        {"BUTTON_CLOSE", "BUTTON_LOGOUT", "BUTTON_INFO", "BUTTON_REVOLVE", "BUTTON_SCROLL_UP", "BUTTON_SCROLL_DOWN"});
    addTokens(page, "Worlds", "",
              {"TYPE_CASUAL_WORLD", "END_GAME_TYPE_DOMINATION", "END_GAME_TYPE_OLYMPUS", "END_GAME_TYPE_WORLD_WONDER"});
    addTokens(page, "Actions", blue + " IS_SQUARE",
              {"ICON_GOLD",
               "ICON_HEADER_GOLD",
               "ICON_CHECKMARK",
               "ICON_X",
               "ICON_PLAY",
               "ICON_NEW_MESSAGE",
               "ICON_MARK_AS_READ_MESSAGE",
               "ICON_TURN_EDIT_OFF",
               "ICON_PLUS",
               "ICON_TOGGLE_ON",
               "ICON_MINUS",
               "ICON_MARK_THREAD_AS_READ",
               "ICON_NEW_THREAD",
               "ICON_EDIT",
               "ICON_REPLY_FORUM",
               "ICON_PUBLISH_REPORT",
               "ICON_PLAYER_BB_CODE",
               "ICON_CITY_BB_CODE",
               "ICON_TEMPLE_BB_CODE",
               "ICON_ALLIANCE_BB_CODE",
               "ICON_DELETE",
               "ICON_FORWARD",
               "ICON_REPLY",
               "ICON_LINK_BB_CODE"});
    // Each entry names two icons, the second one with the prefix SECONDARY_STATE_, so both states
    // of a button come from one style.
    auto* twoStates =
        addTokens(page, "A second icon at a tap", blue + " IS_SQUARE",
                  {"ICON_TOGGLE_ON SECONDARY_STATE_ICON_TOGGLE_OFF", "ICON_PLUS SECONDARY_STATE_ICON_MINUS"});
    for (int i = 0; i < twoStates->numChildren(); ++i) {
        // The cast is unchecked and holds because addTokens puts nothing but KorvaButtons into the
        // group.
        auto* button = static_cast<KorvaButton*>(twoStates->childAt(i));
        // Captures the pointer by value, as the variable is gone when the tap comes. Each tap
        // flips the state, so a second one brings the first icon back.
        button->on(TRIGGERED, button, [button] { button->set_isInSecondaryState(!button->get_isInSecondaryState()); });
    }
    addTokens(
        page, "Main menu", "BACKGROUND_MAIN_MENU_BROWN BORDER_GOLD_THIN REDUCED_PADDING",
        {"ICON_ADVISOR", "ICON_ALLIANCE", "ICON_DOMINATION", "ICON_OLYMPUS", "ICON_WORLD_WONDER", "ICON_ALLIANCE_FORUM",
         "ICON_INVENTORY", "ICON_LOGOUT", "ICON_SUPPORT", "ICON_PRIVACY", "ICON_WIKI", "ICON_FORUM", "ICON_OVERVIEW",
         "ICON_PREMIUM", "ICON_PROFILE", "ICON_RANKING", "ICON_SETTINGS", "ICON_MESSAGES", "ICON_REPORTS"});
    addTokens(page, "Tabs", "TAB_BUTTON", {"TAB_BUTTON_HORIZONTAL", "TAB_BUTTON_VERTICAL"}, "Delos");
}

}  // namespace korvadia
