#pragma once

namespace korvadia {

class Context;

// Wires all features of the game.
void wireFeatures(Context& context);

}  // namespace korvadia
