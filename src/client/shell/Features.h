#pragma once

namespace korvadia {

class Context;

// Wires all features of the game. The build writes this function.
void wireFeatures(Context& context);

}  // namespace korvadia
