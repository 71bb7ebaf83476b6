/*
 * Keeps the spells in effect as one list per town, sorted by end time, and sells extensions of
 * them for gold. Server records pass through addPowerToDictionary(), which replaces an earlier
 * record of the same spell, and later changes are announced with POWER_ACTIVITIES_UPDATED. The
 * getters rely on the sorted lists. An extension goes from a dialog to a request and doesn't touch
 * the lists itself; they change when the server sends a new record.
 */
#include "models/activities/CastPowersModel.h"

#include <algorithm>

#include "foundation/texts/Underscore.h"
#include "messages/ShowDialogSignal.h"
#include "models/activities/ActivitiesSignalMap.h"
#include "models/gods/DataPowers.h"
#include "models/premium/PlayerLedgerModel.h"
#include "models/premium/PremiumModel.h"
#include "server/api/ApiRequest.h"
#include "ui/dialogs/PremiumDialogData.h"

namespace korvadia {

void CastPowersModel::initialize(Json initialData) {
    _currentlyActivePowers.clear();
    for (const Json record : initialData["casted_powers"].items()) addPowerToDictionary(record);
}

void CastPowersModel::update(Json record) {
    addPowerToDictionary(record);
    _activities->dispatch(ActivitiesSignalMap::POWER_ACTIVITIES_UPDATED);
}

void CastPowersModel::deleteModel(Json deletion) {
    remove(deletion["deleted_id"].integer());
    _activities->dispatch(ActivitiesSignalMap::POWER_ACTIVITIES_UPDATED);
}

void CastPowersModel::addPowerToDictionary(Json record) {
    const auto power = DataPowers::getNewInstance(record["power_id"].text(), record);
    if (!power) return;
    // Searches every town for the id, so a repeated record replaces its predecessor instead of
    // standing beside it. This comes after the null check: a record that yields no power leaves
    // the lists as they were.
    remove(power->id);
    auto& powers = _currentlyActivePowers[record["town_id"].integer()];
    // Inserting at the upper bound keeps the list sorted without a new sort: with ends 100 and
    // 300, a spell that ends at 200 goes between them. One with an equal end goes behind those
    // already there.
    powers.insert(std::ranges::upper_bound(powers, power, Power::comparePowersByEndTimeAscending), power);
}

void CastPowersModel::remove(int powerId) {
    for (auto& [town, powers] : _currentlyActivePowers)
        std::erase_if(powers, [&](const Ref<Power>& power) { return power->id == powerId; });
}

std::vector<Ref<Power>> CastPowersModel::getActivePowersForTown(int townId) const {
    const auto found = _currentlyActivePowers.find(townId);
    return found == _currentlyActivePowers.end() ? std::vector<Ref<Power>>() : found->second;
}

Ref<Power> CastPowersModel::getHymnToAphroditePowerForTown(int townId) const {
    Ref<Power> last;
    // The list runs from the earliest end to the latest, so the last match is the one that ends
    // last. Without a match the result is null.
    for (const auto& power : getActivePowersForTown(townId))
        if (power->powerType == DataPowers::HYMN_TO_APHRODITE) last = power;
    return last;
}

std::vector<Ref<Power>> CastPowersModel::getHymns() const {
    std::vector<Ref<Power>> hymns;
    for (const auto& [town, powers] : _currentlyActivePowers)
        for (const auto& power : powers)
            if (power->powerType == DataPowers::HYMN_TO_APHRODITE) hymns.push_back(power);
    return hymns;
}

void CastPowersModel::extendPower(const Ref<Power>& power) {
    const int price = _prices->extendPowerCost;
    const auto question =
        make<PremiumDialogData>("extend_power", _ngettext("Extend spell", "Extend spells", 1),
                                _ngettext("Extend the spell for %s gold?", "Extend the spell for %s gold?", price),
                                Callable<>(this, &CastPowersModel::extendPowerWithGoldConfirmed, power));
    question->goldAmount = price;
    question->isDue = [this, power] {  // false once the spell has ended or was extended
        return std::ranges::any_of(_currentlyActivePowers, [&](auto& town) {
            return std::ranges::any_of(town.second,
                                       [&](auto& now) { return now->id == power->id && now->endsAt == power->endsAt; });
        });
    };
    _showDialog->dispatch(question);
}

void CastPowersModel::extendPowerWithGoldConfirmed(Ref<Power> power) {
    // Here "power_id" is the type of the spell, as in the records that addPowerToDictionary()
    // reads, and not the numeric id of this one casting.
    give(ApiRequest("ApiPremium", "extendPowerWithGold")
             .with("power_id", power->powerType)
             .provenBy(_ledger->howOftenPaid(_prices->extendPowerCost)));
}

}  // namespace korvadia
