#pragma once

#include "controls/ScrollContainer.h"

namespace korvadia {

// The scroll area of a holder's screens, between two shades and two lines. The padding scrolls with the content.
// Without a layout the owner places the children, and calls `validate` after moving them.
class ContentScrollContainer : public ScrollContainer {
public:
    explicit ContentScrollContainer(Ref<Layout> layout = {});

    void set_showTopGradient(bool shows) { change(_showsTop, shows, STYLES); }  // with the line at this edge
    void set_showBottomGradient(bool shows) { change(_showsBottom, shows, STYLES); }
    void set_showJustBottomGradient(bool shows) { change(_showsJustBottom, shows, STYLES); }
    void set_showLeftGradient(bool shows) { _leftGradient->set_visible(shows); }
    void set_showRightGradient(bool shows) { _rightGradient->set_visible(shows); }
    void set_showVerticalGradients(bool shows);
    void set_showHorizontalGradients(bool shows);

    void clearContent(bool dispose = false) { removeChildren(dispose); }
    bool get_scrolls() const { return get_maxVerticalScrollPosition() > 0; }

    void scrollToVerticalPosition(double position) { scrollToPosition(NOT_SET, position); }
    // Scrolls nearly to the end. SCROLL_COMPLETE follows, at once if there is nothing to scroll.
    void scrollDownToTheMax(double seconds = 0);
    void scrollCompletlyDown();
    void resetVerticalScrollPosition() { set_verticalScrollPosition(0); }

    void validate() override;

protected:
    void draw() override;

private:
    DisplayObject* addOrnament(Ref<DisplayObject> ornament);
    void placeOrnaments();

    DisplayObject *_topGradient, *_bottomGradient, *_leftGradient, *_rightGradient, *_topLine, *_bottomLine;
    bool _showsTop = true, _showsBottom = true, _showsJustBottom = false;
};

}  // namespace korvadia
