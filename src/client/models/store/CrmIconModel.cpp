/*
 * Keeps the bonus offers that still run: the minute signal removes the ended ones, and listeners
 * are told only if something was removed.
 */
#include "models/store/CrmIconModel.h"

#include "models/player/PlayerModel.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"

namespace korvadia {

Ref<OneTimeBonus> OneTimeBonus::parse(Json raw) {
    auto offer = make<OneTimeBonus>();
    // Turns seconds into milliseconds: 1000 becomes 1000000. Without a value the end is 0, so the
    // offer counts as long over.
    offer->endsAtMs = raw["ends_at"].number(0) * 1000;
    offer->bonus = raw["bonus"].integer();
    return offer;
}

void CrmIconModel::postConstruct() { _minute->add(this, &CrmIconModel::onMinute); }

void CrmIconModel::onMinute(double serverTimeMs) {
    const auto hasEnded = [=](const auto& entry) {
        return static_cast<const OneTimeBonus&>(*entry.second).endsAtMs < serverTimeMs;
    };
    if (std::erase_if(_data, hasEnded) > 0) _updateSignal.dispatch();
}

Ref<OneTimeBonus> CrmIconModel::getBonus() const {
    if (_player->hasSuccessfullyPurchasedGold) return nullptr;
    const double now = _heartbeat->get_currentServertime();
    // An offer can end between two minute signals and still be in the records, so its end is
    // checked here again.
    for (OneTimeBonus& offer : records())
        if (offer.endsAtMs >= now) return &offer;
    return nullptr;
}

}  // namespace korvadia
