/*
 * Adds up the room of the chosen ships and the need of the chosen units, and shows both on a bar.
 * `show` works everything out afresh from the list it gets and keeps nothing between calls. The
 * bar's enabled state serves as the flag for "the load fits", which `LoadBar` turns into a fill
 * colour.
 */
#include "widgets/units/TransportLoad.h"

#include "models/units/DataUnits.h"
#include "ui/bars/ProgressBarWithText.h"
#include "ui/captions/ImageWithText.h"

namespace korvadia {

namespace {

// Red while the load is larger than the room.
struct LoadBar : ProgressBarWithText {
    using ProgressBarWithText::ProgressBarWithText;
    void refreshData() override {
        auto& fill = dynamic_cast<AssetLoadedScale9Image&>(*get_fill());
        fill.set_textureName(get_isEnabled() ? "progressbar_fill_orange" : "progressbar_fill_red");
    }
};

}  // namespace

TransportLoad::TransportLoad(bool mayMarch)
    : LayoutGroup(column({.gap = scaled(12), .across = Align::stretch})), _mayMarch(mayMarch) {
    set_touchable(false);
    _bar = add<LoadBar>("barracks-progress-bar-name");
    _boats = add<LayoutGroup>(column({.gap = scaled(12), .across = Align::stretch}));
    if (mayMarch) _boats->add<AssetLoadedScale3Image>("subscreen_h_line");
    auto* const counters = _boats->add<LayoutGroup>(row({.gap = scaled(80), .along = Align::center}));
    _smallBoats = counters->add<ImageWithText>("transporter_small", "0", TextFormatPool::getDefaultText());
    _bigBoats = counters->add<ImageWithText>("transporter_large", "0", TextFormatPool::getDefaultText());
    for (auto* counter : {_smallBoats, _bigBoats}) counter->set_gap(scaled(10));
}

void TransportLoad::show(const std::vector<Ref<AUnitVo>>& chosen, int bonusOfEachBoat) {
    // Room of a single boat, bonus included; null or a unit that is no transport gives 0.
    const auto roomOf = [=](const Ref<AUnitVo>& unit) {
        return unit && unit->get_isTransport() ? double(as<UnitNavalVo>(unit)->capacity) + bonusOfEachBoat : 0;
    };
    double room = 0, load = 0;
    bool isMarch = _mayMarch;
    for (const auto& unit : chosen) {
        // Three boats of 26 with a bonus of 4 add 90. The list must hold no null, as `unit` is
        // dereferenced here.
        room += roomOf(unit) * unit->count;
        // A naval unit of whatever kind rules out the march, even one that carries nothing.
        if (as<UnitNavalVo>(unit)) isMarch = false;
        load += unit->get_requiredCapacity();
    }
    // The maximum stays at 1 or more when no ship is chosen, and the value is capped at it; the
    // text below still tells the real numbers.
    _bar->set_maximum(std::max(1.0, room));
    _bar->set_value(isMarch ? 0 : std::min(load, std::max(1.0, room)));
    _bar->set_alpha(isMarch ? 0.5 : 1);
    _bar->set_isEnabled(load <= room);
    _bar->set_text(_gettext("Capacity: %1s/%2s", boundedInt(load), boundedInt(room)));

    const auto boatsNeeded = [&](std::string_view boat) {
        // Counts boats for the whole load, not just for what the chosen ships lack. A negative
        // bonus cannot push the divisor below 0.
        return std::to_string(divideUp(load, std::max(0.0, roomOf(DataUnits::getUnitByID(boat)))));
    };
    setShown(*_boats, !isMarch);
    _smallBoats->set_text(boatsNeeded(DataUnits::SMALL_TRANSPORTER));
    _bigBoats->set_text(boatsNeeded(DataUnits::BIG_TRANSPORTER));
}

}  // namespace korvadia
