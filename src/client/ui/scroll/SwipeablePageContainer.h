#pragma once

#include "controls/LayoutGroup.h"

namespace korvadia {

class KorvaPageIndicator;
class ScrollContainer;

// Pages that the player swipes, each as wide as the container, with a dot for each. It raises Scroller::SCROLL while
// they move.
class SwipeablePageContainer : public LayoutGroup {
public:
    // The player has tapped the dot of this page; bubbles.
    static constexpr EventId<int> SWIPEABLE_PAGE_INDICATOR_CHANGED{"SWIPEABLE_PAGE_INDICATOR_CHANGED"};

    explicit SwipeablePageContainer(std::string pageIndicatorStyleName = {});

    void addPage(Ref<DisplayObject> page);
    void clearPages();  // and disposes the pages
    DisplayObject* getPageAtIndex(int index) const;
    void scrollToPage(int index);
    double get_relativePageIndex() const;  // 1.5: halfway between the second page and the third

    // True: the pages are as high as the container. False: they keep their heights, and the container is as high as the
    // highest page.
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
