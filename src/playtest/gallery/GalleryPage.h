#pragma once

#include <span>

#include "controls/ScrollContainer.h"
#include "ui/Kit.h"

namespace korvadia {

// A page of the gallery, which scrolls and has parts with a headline each. The build finds every function in `pages/`
// that is named and written like this:
//     void showSliders(GalleryPage& page) { page.part("Plain", column(scaled(10)))->add<Slider>(); }
class GalleryPage : public ScrollContainer {
public:
    static constexpr const char* TITLE = "TRAJAN HEADER_TEXT YELLOW_TEXT MEDIUM_GLOW";
    static constexpr const char* HEADLINE = "TRAJAN MEDIUM_TEXT BROWN_TEXT";

    struct Entry {
        const char* name;
        void (*fill)(GalleryPage&);
    };
    static std::span<const Entry> all();

    explicit GalleryPage(Injector& injector);

    // `part` is on paper, `darkPart` on the dark ground of brown pages. Without a layout the items stand in a column,
    // and are as wide as the part.
    LayoutGroup* part(const std::string& headline, Ref<Layout> layout = {});
    LayoutGroup* darkPart(const std::string& headline, Ref<Layout> layout = {});

    Injector& injector;

private:
    void addHeadline(const std::string& headline);
};

}  // namespace korvadia
