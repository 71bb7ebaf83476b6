/*
 * Gathers the items found for each event until somebody takes them. Both models' updates end in
 * add, which sums amounts by event and kind; take then hands over an event's whole sum and forgets
 * it.
 */
#include "models/happenings/CollectedItems.h"

#include "core/Number.h"
#include "models/happenings/DataHappeningsFactory.h"

namespace korvadia {

using Events = DataHappeningsFactory;

void CollectedItemsModel::update(Json record) {
    if (!record.has("id")) return;
    const std::string item = record["item_id"].text();
    const int amount = record["delta"].integer();
    if (item == "grid") return add(Events::LARGE_ICON_BENEFIT_TYPE_GRID, 1, amount);
    if (item == "rota_tyche_coins") return add(Events::LARGE_ICON_BENEFIT_TYPE_ROTA, 1, amount);
    ++_updatesOfUnits;
    // The last character of the id gives the kind, so an id ending in "3" counts as kind 3; an
    // empty id counts as kind 1.
    add(Events::LARGE_ICON_BENEFIT_TYPE_MISSIONS, item.empty() ? 1 : item.back() - '0', amount);
}

void CollectedItemsModel::add(std::string_view eventType, int kind, int amount) {
    if (amount <= 0) return;
    // The map keeps only a view of the event type, so its text must outlive the entry.
    auto& items = _found[eventType];
    if (!items) items = make<CollectedItems>();
    // Added as double, because the sum of two ints could overflow before it is bounded.
    items->amounts[kind] = boundedInt(double(items->amounts[kind]) + amount);
}

Ref<CollectedItems> CollectedItemsModel::take(std::string_view eventType) {
    constexpr int ENOUGH_UPDATES_OF_UNITS = 5;
    const bool areUnits = eventType == Events::LARGE_ICON_BENEFIT_TYPE_MISSIONS;
    const auto found = _found.find(eventType);
    // Units are held back until the fifth update; until then they stay in the map and go on adding
    // up.
    if (found == _found.end() || (areUnits && _updatesOfUnits < ENOUGH_UPDATES_OF_UNITS)) return nullptr;
    if (areUnits) _updatesOfUnits = 0;
    return _found.extract(found).mapped();
}

void CollectedIngredientsModel::update(Json record) {
    constexpr std::string_view INGREDIENT = "ingredient";
    // "ingredient12" adds to kind 12; other keys are passed over.
    for (const auto& [key, amount] : record["ingredients"].members())
        if (key.starts_with(INGREDIENT))
            _items->add(Events::LARGE_ICON_BENEFIT_TYPE_CRAFTING,
                        toInt(std::string_view(key).substr(INGREDIENT.size())), amount.integer());
}

}  // namespace korvadia
