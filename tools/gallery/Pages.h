#pragma once

#include "controls/ScreenNavigator.h"
#include "controls/ToggleButton.h"

namespace korvadia {

// The whole window: a paper with the page on show, and a tab for each page.
class GalleryScreen : public LayoutGroup {
public:
    GalleryScreen() : LayoutGroup(make<AnchorLayout>()) {}

    static int countPages();
    bool scrollDown();  // false: all of the page is in view
    bool goBack();      // to the first page; false: it is there
    void showPage(int index) { _tabs->set_selectedIndex(index); }

protected:
    void initialize() override;

private:
    void onTab();
    void onTransition(DisplayObject* from, DisplayObject* to, Callable<> done);

    TextRenderer* _title;
    ScreenNavigator* _pages;
    Ref<ToggleGroup> _tabs = make<ToggleGroup>();
    int _shown = 0;
};

}  // namespace korvadia
