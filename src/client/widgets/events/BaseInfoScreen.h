#pragma once

#include "controls/ScreenNavigator.h"
#include "messages/NavigationObject.h"
#include "ui/navigation/NavigableViews.h"

namespace korvadia {

class SwipeablePageContainer;

// Opens the help of an event at this page, from 0.
struct InfoPageNavigationTarget : NavigationTarget {
    explicit InfoPageNavigationTarget(int pageNumber = 0) : pageNumber(pageNumber) {}
    int pageNumber;
};

// The help of an event, in the pop-up frame: pages to swipe, each with a picture above its text. The mediator adds the
// pages, and gives the frame a title by SetTitleEvent.
class BaseInfoScreen : public Screen, public INavigationScreen {
public:
    BaseInfoScreen();

    // The picture stands in the middle of its box, is reduced if it doesn't fit, and takes no touches. A scene fills
    // the box, and is cut if it is larger.
    void addPage(std::string description, Ref<Container> picture, bool isScene = false);
    void navigate(const Ref<NavigationChain>& chain) override;

protected:
    void draw() override;

private:
    SwipeablePageContainer* _swipeablePageContainer;
    int _pageCount = 0;
    int _pageNumber = 0;  // the page to open as soon as it has been added
};

}  // namespace korvadia
