#pragma once

#include "playtest/gallery/GalleryPage.h"

namespace korvadia {

// Shows one page of the gallery under its name: controls in every state.
class GalleryScreen : public LayoutGroup {
public:
    explicit GalleryScreen(Injector& injector);
    void show(const GalleryPage::Entry& page);  // call it when the screen is on the stage, as some pages need the theme

private:
    Label* _title;
    GalleryPage* _page;
};

}  // namespace korvadia
