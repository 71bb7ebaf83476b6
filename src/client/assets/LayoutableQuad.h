#pragma once

#include "stage/Image.h"

namespace korvadia {

// Any view takes part in layouts.
using LayoutableQuad = Quad;

}  // namespace korvadia
