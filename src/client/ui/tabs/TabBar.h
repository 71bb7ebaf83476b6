#pragma once

#include "ui/buttons/KorvaPageIndicator.h"
#include "ui/tabs/BaseSnapToElementScroller.h"

namespace korvadia {

class TextRenderer;

struct TabBarData {
    std::string targetId;  // the id of the tab's screen
    std::string label;
};

class TabBarElement : public BaseSnapElement {
public:
    TabBarElement(TabBarData tab, int pageIndex);

    const TabBarData tab;
    const int pageIndex;

protected:
    void updateStyles() override;

private:
    TextRenderer* _textRenderer;
};

// The tabs of a holder. The tab in the middle is lit, and parts of its neighbours show that there is more.
class TabBar : public BaseSnapToElementScroller {
public:
    TabBar();

    void set_data(const std::vector<TabBarData>& tabs);
    bool setSelectedScreenID(std::string_view screenId);  // false: no tab shows this screen
    // so much of both ends is covered, and shows no label
    void set_coveredEnds(double width) { change(_coveredEnds, width, SIZE); }

protected:
    void draw() override;

private:
    void fadeCutLabels();

    Container* _opening;
    DisplayObject *_background, *_pointer;
    DisplayObject *_leftFade, *_rightFade;  // fade out labels that are cut off
    double _coveredEnds = 0;
};

// A mark for each tab, below the bar.
class PageIndicator : public KorvaPageIndicator {
public:
    PageIndicator();
};

}  // namespace korvadia
