#pragma once

#include "ui/navigation/BaseOverlayFrameScreen.h"
#include "ui/scroll/KorvaScrollContainer.h"

namespace korvadia {

// A screen of the overlay frame that scrolls as a whole. A subclass adds its parts to the container. Listeners to the
// screen's scroll events hear those of the container.
class ScrollableOverlayFrameScreen : public BaseOverlayFrameScreen {
public:
    ScrollableOverlayFrameScreen();

    KorvaScrollContainer& get_scrollContainer() const { return *_scrollContainer; }
    void set_isScrollingEnabled(bool isEnabled);

protected:
    void fitPaper();  // fits the paper to the container's parts, also when they change

    EventSource& sourceOf(std::string_view type) override;

    KorvaScrollContainer* const _scrollContainer;
};

}  // namespace korvadia
