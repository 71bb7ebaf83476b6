#include "models/happenings/CollectedItems.h"

#include <algorithm>

#include "core/Number.h"
#include "models/happenings/DataHappeningsFactory.h"

namespace korvadia {

using Events = DataHappeningsFactory;

void CollectedItemsModel::reset() {
    _mapPieces = make<CollectedItems>(Events::LARGE_ICON_BENEFIT_TYPE_GRID);
    _coins = make<CollectedItems>(Events::LARGE_ICON_BENEFIT_TYPE_ROTA);
    _units = make<CollectedItems>(Events::LARGE_ICON_BENEFIT_TYPE_MISSIONS);
    _updateCounter = 0;
}

void CollectedItemsModel::update(Json record) {
    constexpr int UPDATES_OF_UNITS = 5;
    if (!record.has("id")) return;
    const std::string item = record["item_id"].text();
    const auto& found = item == "grid" ? _mapPieces : item == "rota_tyche_coins" ? _coins : _units;
    const int kind = found == _units && !item.empty() ? item.back() - '0' : 1;
    const int amount = record["delta"].integer();
    found->amounts[kind] = amount;
    ++_updateCounter;
    if (amount <= 0 || (found == _units && _updateCounter < UPDATES_OF_UNITS)) return;
    _updateCounter = 0;
    _itemsCollected->dispatch(found);
}

void CollectedIngredientsModel::update(Json record) {
    constexpr std::string_view INGREDIENT = "ingredient";
    const auto found = make<CollectedItems>(Events::LARGE_ICON_BENEFIT_TYPE_CRAFTING);
    for (const auto& [key, amount] : record["ingredients"].members())
        if (key.starts_with(INGREDIENT))
            found->amounts[toInt(std::string_view(key).substr(INGREDIENT.size()))] = amount.integer();
    if (std::ranges::any_of(found->amounts, [](const auto& kind) { return kind.second > 0; }))
        _itemsCollected->dispatch(found);
}

}  // namespace korvadia
