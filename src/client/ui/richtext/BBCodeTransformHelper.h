#pragma once

#include <string>

#include "stage/Markup.h"

namespace korvadia {

// Texts with codes, as players and the game write them: "[town=Sparta]12[/town]". They become markup, in which marks
// keep room for icons, buttons and panels. Each is one character for private use, which is not drawn and takes no room.
struct BBCodeTransformHelper {
    using Identifier = std::string_view;

    static constexpr Identifier CITY_ICON_IDENTIFIER = "\uE000";
    static constexpr Identifier PLAYER_ICON_IDENTIFIER = "\uE001";
    static constexpr Identifier ALLIANCE_ICON_IDENTIFIER = "\uE002";
    static constexpr Identifier INVALID_ALLIANCE_ICON_IDENTIFIER = "\uE003";
    static constexpr Identifier ISLAND_ICON_IDENTIFIER = "\uE004";
    static constexpr Identifier TEMPLE_ICON_IDENTIFIER = "\uE005";

    static constexpr Identifier REPORT_LINK_BUTTON_IDENTIFIER = "\uE010";
    static constexpr Identifier CONQUEST_LINK_BUTTON_IDENTIFIER = "\uE011";
    static constexpr Identifier KORVADIA_SCORE_IDENTIFIER = "\uE012";
    static constexpr Identifier APPLICATION_IDENTIFIER = "\uE013";
    static constexpr Identifier INVITATION_IDENTIFIER = "\uE014";
    static constexpr Identifier OWN_APPLICATION_IDENTIFIER = "\uE015";
    static constexpr Identifier OWN_INVITATION_IDENTIFIER = "\uE016";
    static constexpr Identifier VERTICAL_GAP_END_MARKER = "\uE01F";

    // Its codes become links, icons, buttons and panels. Some have an effect only in what the game itself has written.
    static Markup transform(std::string_view text, bool isOfGame = false);
    // Without codes: of each its label stays, or else its value.
    static std::string cleanProfileText(std::string_view text);

    static std::string textureOf(Identifier icon);  // empty: it is none

    // The markup that keeps room for an icon before the next word.
    static Markup icon(Identifier identifier);
    // And for a block of about this many pixels, which wants a line of its own. The payload is its link target.
    static Markup block(Identifier identifier, std::string_view payload, double height);
};

}  // namespace korvadia
