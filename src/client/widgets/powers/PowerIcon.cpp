/*
 * Shows the contents of an inventory slot by dropping its children and building picture, level and
 * counts anew at each call. The level mark is a static helper, so that other layout groups can
 * carry it too.
 */
#include "widgets/powers/PowerIcon.h"

#include "models/inventory/InventoryItems.h"

namespace korvadia {

namespace {

constexpr int LAST_NUMERAL = 10;
constexpr const char* NUMBER_STYLE = "WHITE_TEXT BOLD SMALL_TEXT BLACK_GLOW LARGE_GLOW";

}  // namespace

// Levels 1 to 10 have a picture, so 7 loads "inventory_numeral_7"; 11 is written as text. Zero and
// below add nothing.
void PowerIcon::addLevel(LayoutGroup& picture, int level) {
    if (level > LAST_NUMERAL)
        picture.add<Label>(std::to_string(level), NUMBER_STYLE)->anchor().left(scaled(8)).bottom(scaled(2));
    else if (level > 0)
        picture.add<AssetLoadedImage>("inventory_numeral_" + std::to_string(level))->anchor().bottom(0).left(0);
}

void PowerIcon::set_powerData(const Ref<IStashable>& item) {
    // Done before the null check, so that a null item leaves the slot empty.
    removeChildren(true);
    if (!item) return;
    add<AssetLoadedImage>(item->get_textureId())->anchor().top(0).left(0);
    addLevel(*this, item->get_level());
    // The mark shares its corner with the level and is therefore kept for items without one.
    if (const auto power = powerOf(item); item->get_level() <= 0 && power && power->isUpgradable)
        add<AssetLoadedImage>("inventory_upgradable")->anchor().bottom(0).left(0);
    if (const int amount = item->get_wholeAmount(); amount > 0)
        add<Label>(std::to_string(amount), NUMBER_STYLE)->anchor().right(scaled(8)).bottom(scaled(2));
    if (const auto stack = as<InventoryItem>(item); stack && stack->get_stackCount() > 1)
        add<Label>("×" + std::to_string(stack->get_stackCount()), NUMBER_STYLE)
            ->anchor()
            .right(scaled(8))
            .top(scaled(2));
}

}  // namespace korvadia
