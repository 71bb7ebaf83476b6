#pragma once

#include "ui/Kit.h"
#include "ui/navigation/ScrollableOverlayFrameScreen.h"

namespace korvadia {

// Base of the tabs of the domination window. The whole tab scrolls.
class BaseDominationTabScreen : public ScrollableOverlayFrameScreen {
protected:
    BaseDominationTabScreen() {
        set_title(_gettext("Domination"));
        _scrollContainer->set_layout(
            column({.gap = scaled(20), .padding = {scaled(30), scaled(20)}, .across = Align::stretch}));
    }
};

}  // namespace korvadia
