/*
 * Stacks three resource bars and spreads a data holder's values over them by resource type. The
 * bars are created by one constructor template, with the plain or the storage class, and are then
 * found by their type string. The storage variant fills the amounts through the base and adds the
 * safe amount, the time and the countdown.
 */
#include "widgets/resourcebars/TripleResourceBar.h"

#include <stdexcept>

#include "models/warehouse/BuildingStorageVO.h"
#include "ui/Kit.h"

namespace korvadia {

// A constructor template can't be given its argument explicitly, so an empty tag object carries
// the bar's class. The type strings are the keys for lookups; the captions are only shown.
template <class Bar>
TripleResourceBar::TripleResourceBar(std::type_identity<Bar>)
    : _resourceBars{add<Bar>("wood", "wood_90x90", _gettext("Wood"), "wood-progress-bar", 0x6E4D24),
                    add<Bar>("stone", "stone_90x90", _gettext("Rock"), "stone-progress-bar", 0x5A593A),
                    add<Bar>("iron", "iron_90x90", _gettext("Silver"), "iron-progress-bar", 0x5A5752)} {
    set_gap(0);
}

TripleResourceBar::TripleResourceBar() : TripleResourceBar(std::type_identity<ResourceBar>()) {}

void TripleResourceBar::set_gap(int aboveFirstRow) {
    Insets padding;
    // Only the space above the first row changes; the rows themselves follow each other without a
    // gap.
    padding.top = aboveFirstRow;
    set_layout(column({.padding = padding, .across = Align::stretch}));
}

ResourceBar& TripleResourceBar::getResourceBar(std::string_view resourceType) const {
    for (auto* bar : _resourceBars)
        if (bar->get_resourceType() == resourceType) return *bar;
    throw std::invalid_argument("resource bar for type " + std::string(resourceType) + " not found");
}

void TripleResourceBar::set_data(const IResource& holder) {
    for (auto* bar : _resourceBars) {
        const auto& type = bar->get_resourceType();
        bar->set_currentAmount(holder.getCurrentValue(type));
        bar->set_maximumAmount(holder.getMaxValue(type));
        // A holder that knows no offset leaves the one set before.
        bar->set_offset(holder.getOffset(type).value_or(bar->get_offset()));
    }
}

TripleStorageResourceBar::TripleStorageResourceBar(bool countdownFinal)
    : TripleResourceBar(std::type_identity<StorageResourceBar>()), _countdownFinal(countdownFinal) {}

// Hides the base's set_data and is not virtual: a call through a TripleResourceBar reference sets
// only the amounts.
void TripleStorageResourceBar::set_data(const IStorageResource& holder) {
    TripleResourceBar::set_data(holder);
    for (const auto* bar : _resourceBars) {
        const auto& type = bar->get_resourceType();
        // There is one safe amount for all three resources.
        setSafeValue(holder.getCurrentSafeValue(), type);
        setTimestamp(holder.getTimestamp(type), type);
        // With final countdowns, only the first data, or the next after allowCountdownUpdate, set
        // them.
        if (!_hasCountdowns || !_countdownFinal) setCountdown(holder.getCountdown(type), type);
    }
    // Set after the loop, so that all three bars get their countdown from the same data.
    _hasCountdowns = true;
}

}  // namespace korvadia
