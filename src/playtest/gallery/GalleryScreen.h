#pragma once

#include "playtest/gallery/GalleryPage.h"

namespace korvadia {

// Controls in every state: one page of the gallery under its name.
class GalleryScreen : public LayoutGroup {
public:
    explicit GalleryScreen(Injector& injector);
    void show(const GalleryPage::Entry& page);  // once it is on the stage: some pages ask the theme

private:
    Label* _title;
    GalleryPage* _page;
};

}  // namespace korvadia
