/*
 * Shows a deal in a row and turns taps on its buttons into bubbling events. The buttons know
 * nothing of the deal: they raise plain events, to which the row adds its current item.
 */
#include "widgets/alliance/DealRow.h"

#include "foundation/dates/DateUtils.h"

namespace korvadia {

DealButtons::DealButtons() : LayoutGroup(row({.gap = scaled(14), .across = Align::center})) {
    // Kept because set_isOffer() shows or hides it; the other button needs no handle.
    _accept = addButton("accept", "BACKGROUND_BLUE ICON_CHECKMARK", ACCEPT);
    addButton("end", "BACKGROUND_RED ICON_X", END);
}

KorvaButton* DealButtons::addButton(const char* name, const std::string& look, EventId<> event) {
    auto* const button = add<KorvaButton>("", look + " BORDER_GOLD_THIN IS_SQUARE");
    button->set_name(name);
    button->on(TRIGGERED, this, [=, this] { raise(event); });
    return button;
}

DealRow::DealRow() {
    _buttons->on(DealButtons::ACCEPT, this, [this] { bubble(ACCEPTED, get_item()); });
    _buttons->on(DealButtons::END, this, [this] { bubble(ENDED, get_item()); });
}

void DealRow::show(const DealVo& deal) {
    _name->set_text(deal.otherName);
    _date->set_text(deal.since ? DateUtils::getColloquialDate(deal.since) : "");
    // Without a known date the whole group goes, not just its text.
    setShown(*_figures, deal.since != 0);
    _buttons->set_isOffer(deal.isOffer);
    setShown(*_buttons, deal.canSettle);
}

}  // namespace korvadia
