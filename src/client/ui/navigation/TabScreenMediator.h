#pragma once

#include "core/Mediator.h"

namespace korvadia {

class OverlayFrameScreenTitleUpdatedSignal;
class OverlayFrameSignalMap;
class TabScreen;

// Ties a tab screen to the overlay frame: its title, its offset and the town selector.
class TabScreenMediator : public Mediator {
public:
    void onRegister() override;

protected:
    TabScreen& get_tabScreen() const;

    Inject<OverlayFrameSignalMap> _frame;

private:
    Inject<OverlayFrameScreenTitleUpdatedSignal> _titleUpdated;
};

}  // namespace korvadia
