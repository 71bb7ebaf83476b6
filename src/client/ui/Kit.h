#pragma once

// The headers that nearly every screen and mediator needs. They are precompiled, so each addition makes every screen
// compile anew.

#include "assets/AssetLoadedImage.h"
#include "assets/AssetLoadedScale3Image.h"
#include "assets/AssetLoadedScale9Image.h"
#include "controls/AnchorLayout.h"
#include "controls/Events.h"
#include "controls/LayoutGroup.h"
#include "controls/LinearLayout.h"
#include "controls/Theme.h"
#include "controls/TileLayout.h"
#include "core/Number.h"
#include "foundation/Wiring.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "foundation/texts/Underscore.h"
#include "ui/buttons/KorvaButton.h"
#include "ui/frames/Scale9ImageWithFrame.h"
#include "ui/text/Label.h"
