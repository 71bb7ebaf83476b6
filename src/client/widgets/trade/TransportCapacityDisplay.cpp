/*
 * Feeds the bar with the used and available room, and swaps the second fill's skin when the load
 * starts or stops exceeding the room.
 */
#include "widgets/trade/TransportCapacityDisplay.h"

namespace korvadia {

void TransportCapacityDisplay::draw() {
    if (isInvalid(DATA) && get_stage()) updateBar();  // not before the theme has set the second fill
    LayoutGroup::draw();
}

void TransportCapacityDisplay::updateBar() {
    const bool isOverloaded = _used > _available;
    // The optional starts empty, which equals neither true nor false, so the first update sets a
    // skin too.
    if (std::exchange(_isShownOverloaded, isOverloaded) != isOverloaded)
        _bar->set_secondFillSkin(make<AssetLoadedScale9Image>(isOverloaded ? "farmtown_progressbar_fill_red"
                                                                           : "farmtown_progressbar_fill_green"));
    _bar->set_maximum(_max);
    _bar->set_value(_used);
    _bar->set_isSecondFillShowingNegativeProgress(isOverloaded);
    // With 120 used of 100, the second fill is the excess of 20; with 60 used, it is the whole
    // 100.
    _bar->set_secondFillValue(isOverloaded ? static_cast<double>(_used) - _available : _available);
    _bar->set_text(std::to_string(_used) + " / " + std::to_string(_available));
}

}  // namespace korvadia
