#pragma once

#include "controls/ScreenNavigator.h"
#include "messages/NavigationObject.h"
#include "ui/navigation/NavigableViews.h"

namespace korvadia {

class SwipeablePageContainer;

// The page of an event's help that is seen first, from 0.
struct InfoPageNavigationTarget : NavigationTarget {
    explicit InfoPageNavigationTarget(int pageNumber = 0) : pageNumber(pageNumber) {}
    int pageNumber;
};

// An event explains itself, in the pop-up frame: pages to swipe, each a picture above its text. Its mediator adds them,
// and gives the frame a title by SetTitleEvent.
class BaseInfoScreen : public Screen, public INavigationScreen {
public:
    BaseInfoScreen();

    // The picture stands in the middle of its box, smaller where it doesn't fit, and takes no touch. A scene fills the
    // box, and is cut where it is larger.
    void addPage(std::string description, Ref<Container> picture, bool isScene = false);
    void navigate(const Ref<NavigationChain>& chain) override;

protected:
    void draw() override;

private:
    SwipeablePageContainer* _swipeablePageContainer;
    int _pageCount = 0;
    int _pageNumber = 0;  // to go to as soon as it is there
};

}  // namespace korvadia
