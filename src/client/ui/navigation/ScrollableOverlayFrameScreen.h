#pragma once

#include "ui/navigation/BaseOverlayFrameScreen.h"
#include "ui/scroll/KorvaScrollContainer.h"

namespace korvadia {

// A screen of the overlay frame that scrolls as a whole. A subclass adds its parts to the container. Who listens here
// for the start or the end of a scroll hears the container.
class ScrollableOverlayFrameScreen : public BaseOverlayFrameScreen {
public:
    ScrollableOverlayFrameScreen();

    KorvaScrollContainer& get_scrollContainer() const { return *_scrollContainer; }
    void set_isScrollingEnabled(bool isEnabled);

protected:
    void fitPaper();  // to the container's parts, whenever they change

    EventSource& sourceOf(std::string_view type) override;

    KorvaScrollContainer* const _scrollContainer;
};

}  // namespace korvadia
