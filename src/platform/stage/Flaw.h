#pragma once

namespace korvadia {

// Flaws that the checks of pictures find, unless a view allows them: `shadow->allow(Flaw::overlap)`.
enum class Flaw : unsigned char {
    none = 0,
    overlap = 1,       // letters lie on those of another text
    cut = 2,           // cut by the window's edge or a clip
    cropped = 4,       // a text of the game, not of a player, was cut off
    rawText = 8,       // a text shows placeholders, markup, "nan" or "null", as players may write them
    unreachable = 16,  // a button that can't be hit in its middle
    longWait = 32,     // the loading indicator without a request
    faint = 64,        // letters below a contrast of 4.5 to 1: what is switched off may fade
};

constexpr Flaw operator|(Flaw a, Flaw b) { return Flaw(unsigned(a) | unsigned(b)); }
constexpr bool operator&(Flaw a, Flaw b) { return unsigned(a) & unsigned(b); }

}  // namespace korvadia
