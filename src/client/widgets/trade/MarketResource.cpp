/*
 * Shows a resource's icon beside its amount, in one of two sizes fixed at construction. Type and
 * amount are stored next to what is shown, so the getters return the raw values.
 */
#include "widgets/trade/MarketResource.h"

namespace korvadia {

MarketResource::MarketResource(bool isInList)
    : LayoutGroup(row({.gap = scaled(isInList ? 4 : 8),
                       .padding = {scaled(10), scaled(isInList ? 4 : 10)},
                       .along = Align::center,
                       .across = Align::center})),
      _iconSize(isInList ? 36 : 52) {
    set_background(ground("quest_bg_tasks"));
    _icon = add<AssetLoadedImage>("");
    _label = add<Label>("0", isInList ? "BOLD SIZE_20_TEXT" : "BOLD LARGE_TEXT");
}

void MarketResource::set_resourceType(const std::string& type) {
    // Setting the type it already has leaves the icon alone.
    if (std::exchange(_resourceType, type) == type) return;
    _icon->set_textureName(type.empty() ? "" : "subscreen_resource_" + type + "_icon");
    // The size is set again after each change of texture, so that icons share one square.
    _icon->resize(scaled(_iconSize), scaled(_iconSize));
}

void MarketResource::set_amount(int amount) {
    _amount = amount;
    _label->set_text(std::to_string(amount));
}

}  // namespace korvadia
