/*
 * Shows a command as two link headers with an arrow header between them, once on a dark ground and
 * once on paper. Both parts are built by the same function and differ in styles, icon and paddings
 * alone.
 */
#include "playtest/gallery/GalleryPage.h"
#include "widgets/links/ArrowHeader.h"
#include "widgets/links/LinkHeader.h"

namespace korvadia {

namespace {

void addParty(LayoutGroup& part, const char* style, const char* picture, const std::string& town) {
    auto* header = part.add<LinkHeader>(style);
    header->set_imageTextureId(picture);
    header->set_firstGap(scaled(14));
    header->set_linkItemProperties([](LinkItem& item) {
        item.setPaddings({scaled(10), 0});
        item.set_firstGap(scaled(10));
        item.set_secondGap(scaled(8));
    });
    // Town and player carry an event, an id and an icon. The last entry has an empty event, id 0
    // and both flags off, which shows a player without an alliance as plain text.
    header->set_linkHeaderVOList(
        {make<LinkHeaderVO>(LinkHeaderVO::TOWN_TRIGGERED, 1, "Stadt:", town, true, true, "message_city"),
         make<LinkHeaderVO>(LinkHeaderVO::PLAYER_TRIGGERED, 2, "Spieler:", "Leonidas", true, true, "message_player"),
         make<LinkHeaderVO>("", 0, "Ohne Allianz", "", false, false)});
}

void addCommand(LayoutGroup& part, const char* linkStyle, const char* arrowStyle, const char* icon, Insets paddings) {
    addParty(part, linkStyle, "headerbutton_god_zeus", "Olympia & Phaleron");
    auto* arrow = part.add<ArrowHeader>(arrowStyle);
    arrow->set_iconTextureId(icon);
    arrow->setPaddings(paddings);
    // The second party has no picture and a very long town name, to show how the header copes with
    // both.
    addParty(part, linkStyle, "", "Thessaloniki-Nordwestbefestigung am oberen Ende der Insel");
}

}  // namespace

void showLinks(GalleryPage& page) {
    addCommand(*page.darkPart("On a dark ground"), LinkItem::DARK_STYLE, ArrowHeader::STYLE_GRADIENT_LINES,
               "icon_report_fight_small", scaled(20));
    addCommand(*page.part("On paper"), LinkItem::PAPER_STYLE, ArrowHeader::STYLE_REPORT_SCREEN,
               "icon_report_conquered_town", {0, scaled(20), scaled(60), scaled(20)});
}

}  // namespace korvadia
