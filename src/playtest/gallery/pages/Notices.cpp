/*
 * Turns every known notice into a button that lays the notice over the stage.
 */
#include "playtest/gallery/Notices.h"
#include "playtest/gallery/GalleryPage.h"
#include "stage/Stage.h"

namespace korvadia {

void showNotices(GalleryPage& page) {
    auto* buttons = page.part("", column({.gap = scaled(12), .across = Align::center}));
    for (auto& notice : Notice::all()) {
        auto* button = buttons->add<KorvaButton>(notice.name, KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
        button->set_width(scaled(KorvaButton::BIG_WIDTH));
        // The button keeps a reference to the notice, so the collection behind `Notice::all()`
        // must outlive the button.
        button->on(TRIGGERED, button, [&notice] { Stage::current().add<NoticeLayer>(notice); });
    }
}

}  // namespace korvadia
