/*
 * Builds the box for one temple, a link header above a column of effect panels. The constructor
 * creates both parts once, and set_temple can then be called again and again, since it replaces
 * the header's data and builds the panels from nothing.
 */
#include "screens/olympus/TempleBox.h"

#include <algorithm>

#include "models/olympus/OlympusTemples.h"
#include "widgets/links/LinkHeader.h"

namespace korvadia {

TempleBox::TempleBox()
    : LayoutGroup(column({.gap = scaled(10), .padding = {scaled(25), scaled(8)}, .across = Align::stretch})) {
    set_background(ground("inner_ornament_bg"));
    _links = add<LinkHeader>(LinkItem::PAPER_STYLE);
    _links->set_imageBorderTextureId("");
    _links->set_firstGap(scaled(8));
    _links->set_linkItemProperties([](LinkItem& item) {
        item.setPaddings({scaled(15), 0});
        item.set_firstGap(scaled(10));
        item.set_secondGap(scaled(5));
    });
    _powers = add<LayoutGroup>(column({.gap = scaled(10), .across = Align::stretch}));
}

void TempleBox::set_temple(const TempleVO& temple, bool isTempleLinkActive) {
    // A temple without a god gets "headerbutton_god_blank", one with god "zeus" gets
    // "headerbutton_god_zeus".
    _links->set_imageTextureId("headerbutton_god_" + (temple.god.empty() ? "blank" : temple.god));
    _links->set_linkHeaderVOList(OlympusTemples::getTempleLinkData(temple, isTempleLinkActive));

    // Drops the panels of the temple shown before. The count at the end relies on this.
    _powers->removeChildren(true);
    const auto addPower = [this](const Markup& effect) {
        auto* const power =
            _powers->add<LayoutGroup>(column({.padding = {scaled(12), scaled(25)}, .across = Align::stretch}));
        power->set_background(ground("light_box_background"));
        power->add<Label>("", "ALIGN_CENTER MULTILINE SMALL_TEXT")->set_markup(effect);
    };
    // Keeps the portal from being named twice: if the powers already include the portal power, its
    // own text is enough, and the general line is left out.
    const auto told = std::ranges::count(temple.templePowers, TempleVO::PORTAL_POWER, &Power::powerType);
    for (const auto& power : temple.templePowers) addPower(power->get_effects());
    if (temple.isPortal && !told) addPower(_gettext("Portal to Olympus"));
    // True only for a temple that has no powers and is no portal, as either would have added a
    // panel.
    if (_powers->numChildren() == 0) addPower(_gettext("No effect"));
}

}  // namespace korvadia
