#pragma once

#include <string>

#include "stage/Markup.h"

namespace korvadia {

// Turns texts with codes, as players and the game write them ("[town=Sparta]12[/town]"), into markup. Marks in the
// markup keep room for icons, buttons and panels. Each mark is one character for private use, which is not drawn.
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

    // Replaces the codes by links, icons, buttons and panels. Some codes have an effect only in the game's own texts.
    static Markup transform(std::string_view text, bool isOfGame = false);
    // Removes the codes: each leaves its label or, without one, its value.
    static std::string cleanProfileText(std::string_view text);

    static std::string textureOf(Identifier icon);  // empty: the identifier is no icon

    // The markup that keeps room for an icon before the next word.
    static Markup icon(Identifier identifier);
    // The same for a block of about this many pixels, on a line of its own. The payload is the block's link target.
    static Markup block(Identifier identifier, std::string_view payload, double height);
};

}  // namespace korvadia
