/*
 * Links a tab screen to the overlay frame. Changes of the title go from the screen to the frame,
 * requests to check the title go the other way, and the offset and the town selector are settled
 * once, on registration.
 */
#include "ui/navigation/TabScreenMediator.h"

#include "ui/navigation/OverlayFrameSignalMap.h"
#include "ui/navigation/TabScreen.h"

namespace korvadia {

TabScreen& TabScreenMediator::get_tabScreen() const { return static_cast<TabScreen&>(get_view()); }

void TabScreenMediator::onRegister() {
    TabScreen& screen = get_tabScreen();
    screen.on(TabScreen::TITLE_UPDATED, this, [this] { _frame->dispatch(OverlayFrameSignalMap::UPDATE_TITLE); });
    _titleUpdated->add(this, [&screen] { screen.updateTitleIfNeeded(); });
    // An offset of -1 means that the screen asked for none.
    if (screen.topOffset != -1) _frame->dispatch(OverlayFrameSignalMap::SET_TOP_OFFSET, screen.topOffset);
    if (screen.isTownChangePossible) _frame->dispatch(OverlayFrameSignalMap::ENABLE_HEADER_INTERACTION);
}

}  // namespace korvadia
