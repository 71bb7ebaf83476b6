/*
 * Shows an item on a plate with icon, name and effects, and adds a population line if the item
 * stands for a unit. The widgets are created with the members and refilled by set_powerData(),
 * except for that line, which is made anew each time.
 */
#include "widgets/powers/PowerInfoDisplay.h"

#include "models/inventory/InventoryItems.h"
#include "models/units/UnitsHelper.h"

namespace korvadia {

PowerInfoDisplay::PowerInfoDisplay() : LayoutGroup(make<AnchorLayout>()) {
    const auto plate = make<AssetLoadedScale9Image>("bg_resources");
    plate->set_isTiled(true);
    set_background(plate);
    _icon->anchor().left(scaled(40)).centerY();
    _texts->anchor().top(0).right(0).left(0, _icon);
}

void PowerInfoDisplay::set_powerData(const Ref<IStashable>& item) {
    // A null item keeps the previous contents, unlike in the icon, which empties itself.
    if (!item) return;
    _icon->set_powerData(item);
    _title->set_text(item->get_name());
    _description->set_markup(item->get_effects());
    if (_population) std::exchange(_population, nullptr)->removeFromParent(true);

    const auto kept = as<PowerInventoryItem>(item);
    const auto unit = UnitsHelper::getAnyUnitAsAUnitVo(kept ? kept->get_unitPowerSubType() : "");
    if (!unit) return;
    // Multiplied as a double, so that a large amount cannot overflow an int before boundedInt()
    // gets it. A population of 4 and an amount of 25 read "100 (4)".
    const int all = boundedInt(1.0 * unit->population * item->get_wholeAmount());
    _population = _texts->add<ImageWithText>(
        "main_resource_population_icon", std::to_string(all) + " (" + std::to_string(unit->population) + ")",
        TextFormatPool::getCalibriDefaultText(TextAlign::left, TextFormatPool::BLACK));
    _population->set_touchable(false);
}

}  // namespace korvadia
