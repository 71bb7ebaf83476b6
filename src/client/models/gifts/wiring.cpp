/*
 * Registers the signal and the models of the daily gift, then enters them with the holders that
 * feed them. Initial data for the login bonus goes to the facade, while the ladder and the two
 * player models are entered by class.
 */
#include "foundation/Wiring.h"

#include "models/gifts/DailyLoginBonusAvailableSignal.h"
#include "models/gifts/LoginBonusFacade.h"
#include "server/sync/InitialDataReceivers.h"
#include "server/sync/StaticModelHolder.h"
#include "server/sync/UpdatableModelHolder.h"

namespace korvadia {

void wireGifts(Wiring& wiring) {
    wiring.signal<DailyLoginBonusAvailableSignal>();

    wiring.model<DailyLoginBonusModel>();
    wiring.model<GiftsModel>();
    wiring.model<LoginBonusFacade>();
    wiring.model<StaticDailyLoginBonusModel>();

    wiring.entry<InitialDataReceivers>(
        [](InitialDataReceivers& receivers) { receivers.add<LoginBonusFacade>(InitialDataReceivers::LOGIN_BONUS); });
    wiring.entry<StaticModelHolder>([](StaticModelHolder& models) { models.add(classOf<StaticDailyLoginBonusModel>); });
    wiring.entry<UpdatableModelHolder>([](UpdatableModelHolder& models) {
        models.add("DailyLoginBonus", classOf<DailyLoginBonusModel>);
        // The key "LoginBonus" leads to GiftsModel, not to the facade.
        models.add("LoginBonus", classOf<GiftsModel>);
    });
}

}  // namespace korvadia
