/*
 * Registers the signals and models for gold and advisors, and decides how data reaches them.
 * Models with a receiver key get their part of the initial data, while those in the
 * UpdatableModelHolder are registered by a name for updates. A failed purchase is tied to a fetch.
 */
#include "foundation/Wiring.h"

#include "models/premium/DataAdvisor.h"
#include "models/premium/InstantBuyModel.h"
#include "models/premium/PlayerLedgerModel.h"
#include "models/premium/PremiumFeatureSignalMap.h"
#include "models/premium/PremiumFeaturesModel.h"
#include "models/premium/PremiumModel.h"
#include "models/premium/PremiumRequestSignals.h"
#include "server/api/ApiCommands.h"
#include "server/sync/InitialDataReceivers.h"
#include "server/sync/UpdatableModelHolder.h"

namespace korvadia {

namespace {

// DataAdvisor takes its data through a static function, so this listener gives it an initialize
// and a reset, and it can be wired like the models. A reset passes empty data on.
struct StaticAdvisors : Listener {
    void initialize(Json initialData) { DataAdvisor::setInitialData(initialData["data_premium_features"]); }
    void reset() { initialize({}); }
};

}  // namespace

void wirePremium(Wiring& wiring) {
    wiring.signal<PlayerLedgerUpdateSignal>();
    wiring.signal<PremiumFeatureSignalMap>();
    wiring.signal<PremiumFeatureUpdateSignal>();
    wiring.signal<PremiumRequestCancelledSignal>();
    wiring.signal<PremiumRequestSentSignal>();

    // Fetches the news, as a failure brings none: perhaps only an answer was lost, or the work that the gold was for
    // has ended.
    wiring.command<PremiumRequestFailedSignal, DoDummyFetchCommand>();

    wiring.model<InstantBuyModel>();
    wiring.model<PlayerLedgerModel>();
    wiring.model<PremiumFeaturesModel>();
    wiring.model<PremiumModel>();
    wiring.model<StaticAdvisors>();

    // StaticAdvisors and PremiumModel both read the block "data_premium_features", but each has
    // its own receiver key.
    wiring.entry<InitialDataReceivers>([](InitialDataReceivers& receivers) {
        receivers.add<StaticAdvisors>(InitialDataReceivers::STATIC_DATA);
        receivers.add<InstantBuyModel>(InitialDataReceivers::INSTANT_BUY);
        receivers.add<PremiumModel>(InitialDataReceivers::PREMIUM);
    });
    // PremiumFeaturesModel takes its changes through update, so it is listed here and not among
    // the receivers above.
    wiring.entry<UpdatableModelHolder>([](UpdatableModelHolder& models) {
        models.add("PlayerLedger", classOf<PlayerLedgerModel>);
        models.add("PremiumFeatures", classOf<PremiumFeaturesModel>);
    });
}

}  // namespace korvadia
