/*
 * Builds three amount tiles that share one footer. Triggering a tile hands it to the footer, which
 * is centred on the stage and shown; the first tile also does this by itself 0.1 seconds after the
 * page is built.
 */
#include "playtest/gallery/GalleryPage.h"
#include "stage/Stage.h"
#include "widgets/amounts/AmountFooter.h"

namespace korvadia {

void showFooter(GalleryPage& page) {
    const auto footer = make<AmountFooter>();
    page.addRawChild(footer);
    footer->set_steps(100);
    // The tiles use the plain footer pointer long after this function ends, so the footer must
    // stay a child of the page.
    const auto open = [&page, footer = footer.get()](AmountSelection* tile) {
        static_cast<Control*>(page.get_parent())->validate();
        footer->set_x(page.toLocal({centredIn(Stage::current().get_stageWidth(), footer->get_width()), 0}).x);
        footer->set_selection(tile);
        footer->set_iconTextureId(tile->get_imageTextureId());
        footer->set_maxAmount(12500);
        footer->show();
    };

    auto* tiles = page.darkPart("Tiles", row({.gap = scaled(30), .along = Align::center}));
    for (const auto& [title, picture] :
         {std::pair{"Holz", "icon_wood"}, {"Stein", "icon_stone"}, {"Silbermünzen", "icon_iron"}}) {
        auto* tile = tiles->add<AmountSelection>(picture);
        tile->set_title(title);
        tile->set_amountText("12500");
        // The count already includes this tile, so the second one, "Stein", is disabled.
        tile->set_isEnabled(tiles->numChildren() != 2);
        tile->on(TRIGGERED, tile, [=] { open(tile); });
        if (tiles->numChildren() != 1) continue;
        tile->set_value(4200);
        Stage::current().clock().delay(0.1, {tile, [=] { open(tile); }});
    }
}

}  // namespace korvadia
