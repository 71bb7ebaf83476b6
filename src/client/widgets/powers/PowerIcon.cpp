#include "widgets/powers/PowerIcon.h"

#include "models/inventory/InventoryItems.h"

namespace korvadia {

namespace {

constexpr int LAST_NUMERAL = 10;
constexpr const char* NUMBER_STYLE = "WHITE_TEXT BOLD SMALL_TEXT BLACK_GLOW LARGE_GLOW";

std::string markOf(const Ref<IStashable>& item) {
    if (item->get_level() > LAST_NUMERAL) return "";
    if (item->get_level() > 0) return "inventory_numeral_" + std::to_string(item->get_level());
    const auto power = powerOf(item);
    return power && power->isUpgradable ? "inventory_upgradable" : "";
}

}  // namespace

void PowerIcon::set_powerData(const Ref<IStashable>& item) {
    removeChildren(true);
    if (!item) return;
    add<AssetLoadedImage>(item->get_textureId())->anchor().top(0).left(0);
    if (const std::string mark = markOf(item); !mark.empty()) add<AssetLoadedImage>(mark)->anchor().bottom(0).left(0);
    if (const int level = item->get_level(); level > LAST_NUMERAL)
        add<Label>(std::to_string(level), NUMBER_STYLE)->anchor().left(scaled(8)).bottom(scaled(2));
    if (const int amount = item->get_wholeAmount(); amount > 0)
        add<Label>(std::to_string(amount), NUMBER_STYLE)->anchor().right(scaled(8)).bottom(scaled(2));
}

}  // namespace korvadia
