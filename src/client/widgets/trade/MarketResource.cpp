#include "widgets/trade/MarketResource.h"

namespace korvadia {

static constexpr int ICON = 52;

MarketResource::MarketResource()
    : LayoutGroup(row({.gap = scaled(8), .padding = scaled(10), .along = Align::center, .across = Align::center})) {
    set_background(ground("quest_bg_tasks"));
    _icon = add<AssetLoadedImage>("");
    _label = add<Label>("0", "BOLD LARGE_TEXT");
}

void MarketResource::set_resourceType(const std::string& type) {
    if (std::exchange(_resourceType, type) == type) return;
    _icon->set_textureName(type.empty() ? "" : "subscreen_resource_" + type + "_icon");
    _icon->resize(scaled(ICON), scaled(ICON));
}

void MarketResource::set_amount(int amount) {
    _amount = amount;
    _label->set_text(std::to_string(amount));
}

}  // namespace korvadia
