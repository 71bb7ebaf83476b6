/*
 * Credits a purchase by comparing the present values with those from before the order. remember()
 * has to run before the order can change anything, or the part already reported can't be told.
 * book() then adds only what is missing; without a matching order it changes no value and
 * registers for the server's news.
 */
#include "models/store/PurchaseBooking.h"

#include <algorithm>

#include "models/player/PlayerModel.h"
#include "models/premium/PlayerLedgerModel.h"
#include "models/premium/PremiumFeaturesModel.h"
#include "models/store/CrmIconModel.h"
#include "models/store/ProductsModel.h"
#include "server/sync/NotificationPollingService.h"

namespace korvadia {

int PurchaseBooking::advisorEndOf(const GoldProduct& product) const {
    const auto* const advisor = dynamic_cast<const FeatureProduct*>(&product);
    return advisor ? _advisors->getEndTimeFor(advisor->feature) : 0;
}

void PurchaseBooking::remember(const GoldProduct& ordered) {
    _order = {ordered.externalProductId, _ledger->get_gold(), advisorEndOf(ordered)};
}

void PurchaseBooking::book(const GoldProduct& bought) {
    const auto* const advisor = dynamic_cast<const FeatureProduct*>(&bought);
    if (!_order || _order->productId != bought.externalProductId)
        return _polling->registerForNotification(advisor ? "PremiumFeatures" : "PlayerLedger");
    // An unchanged end means that the server hasn't reported the extension yet; any other end
    // counts as reported.
    if (!advisor)
        addGold(bought.productAmount);
    else if (_order->advisorEnd == advisorEndOf(bought))
        _advisors->extendAdvisorUnsynchronized(advisor->feature, advisor->duration);
}

void PurchaseBooking::addGold(int amount) {
    const auto offer = _offers->getBonus();
    const double bought = double(amount) + (offer ? offer->bonusOn(amount) : 0);
    // Say 50 gold before the order and 1200 bought with the bonus. With 50 now, 1200 are missing;
    // with 1250 now, none. If 30 were spent meanwhile, come is -30, and the clamp keeps missing at
    // 1200. Doubles avoid integer overflow.
    const double come = double(_ledger->get_gold()) - _order->gold;
    const double missing = std::clamp(bought - come, 0.0, bought);
    _player->hasSuccessfullyPurchasedGold = true;
    if (missing > 0) _ledger->set_gold(boundedInt(_ledger->get_gold() + missing));
}

}  // namespace korvadia
