/*
 * Shows text fields with a banner, ribbons in three colours and titled boxes. Each group repeats
 * one widget with the same content and changes a single thing: the error text, the ribbon's
 * texture or the title.
 */
#include "playtest/gallery/GalleryPage.h"
#include "widgets/boxes/BannerBox.h"
#include "widgets/boxes/BanneredTextInputUi.h"
#include "widgets/boxes/BoxContainer.h"

namespace korvadia {

void showBanners(GalleryPage& page) {
    // Shared by the labels in the ribbons and in the boxes, whose sentences are long enough to
    // need several lines.
    constexpr const char* style = "CALIBRI MULTILINE NO_GLOW ALIGN_CENTER";
    auto* fields = page.part("Text fields");
    for (const std::string error : {"", "Der Name deiner Stadt darf höchstens 20 Zeichen lang sein."}) {
        auto* field = fields->add<BanneredTextInputUi>();
        field->set_bannerText("Benenne deine Stadt");
        field->get_textInput().set_iconTextureName("ringmenu_icon_city");
        field->set_errorText(error);
    }

    auto* banners = page.part("Ribbons");
    for (const char* ribbon : {"units_banner_blue", "units_banner_purple", "units_banner_red"}) {
        auto* box = banners->add<BannerBox>(ribbon);
        box->set_title("Tyches Segen");
        // The label takes the full width of its box, which gives the text a width to wrap at.
        box->add<Label>("Diese Stadt kann nicht erobert werden, wie oft sie auch angegriffen wird.", style)
            ->anchor()
            .percentWidth(100);
    }

    auto* boxes = page.part("Titled boxes");
    for (const bool hasTitle : {true, false}) {
        auto* box = boxes->add<BoxContainer>();
        hasTitle ? box->setTitle("Fähigkeiten") : box->hideTitle();
        box->addToContentContainer(make<Label>("Du kannst den Altar der Tyche in eine andere Stadt verlegen.", style))
            ->anchor()
            .percentWidth(100);
        // Unlike the label above, the button gets no percentage width.
        box->addToContentContainer(
            make<KorvaButton>("Stadt wechseln", KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON));
    }
}

}  // namespace korvadia
