#pragma once

#include "controls/LayoutGroup.h"

namespace korvadia {

class KorvaPageIndicator;
class ScrollContainer;

// Pages as wide as itself, a swipe apart, with a dot for each. It tells Scroller::SCROLL while they move.
class SwipeablePageContainer : public LayoutGroup {
public:
    // Bubbles, when the player taps the dot of this page.
    static constexpr EventId<int> SWIPEABLE_PAGE_INDICATOR_CHANGED{"SWIPEABLE_PAGE_INDICATOR_CHANGED"};

    explicit SwipeablePageContainer(std::string pageIndicatorStyleName = {});

    void addPage(Ref<DisplayObject> page);
    void clearPages();  // and disposes them
    DisplayObject* getPageAtIndex(int index) const;
    void scrollToPage(int index);
    double get_relativePageIndex() const;  // 1.5: halfway between the second page and the third

    // Else they keep their own, and it is as high as the highest.
    void set_adjustPageHeightToContainerHeight(bool adjusts) { change(_adjustsPageHeight, adjusts, SIZE); }
    void set_clipsContent(bool clips);

protected:
    void draw() override;

private:
    void onScroll();
    void onDotTapped();

    ScrollContainer* _screenContainer;
    KorvaPageIndicator* _pageIndicator;
    bool _adjustsPageHeight = true;
};

}  // namespace korvadia
