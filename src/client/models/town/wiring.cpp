/*
 * Registers the town part of the client: its plain signals, the commands that answer signals, its
 * models, and TownModel's place among the models that the server can update. A new town signal,
 * command or model needs its line in wireTown() as well.
 */
#include "foundation/Wiring.h"

#include "messages/ErrorSignals.h"
#include "models/map/JumpToCoordinatesSignal.h"
#include "models/town/CheckResourceOverflow.h"
#include "models/town/OrderRules.h"
#include "models/town/ShowConquestDetailsSignal.h"
#include "models/town/TownCommands.h"
#include "models/town/TownModel.h"
#include "models/town/TownOverviewModel.h"
#include "server/sync/UpdatableModelHolder.h"

namespace korvadia {

void wireTown(Wiring& wiring) {
    wiring.signal<ShowConquestDetailsSignal>();
    wiring.signal<TownActivitiesSignal>();
    wiring.signal<TownOverviewActivationSignal>();
    wiring.signal<TownSignalMap>();
    wiring.signal<TownSortingChangedSignal>();

    // Each pair names the signal first and the command that it triggers second.
    wiring.command<ActiveTownChangedSignal, OnActiveTownChangedCommand>();
    wiring.command<ChangeActiveTownSignal, ChangeActiveTownCommand>();
    wiring.command<CheckResourceOverflowSignal, CheckResourceOverflowCommand>();
    wiring.command<JumpToActiveCitySignal, JumpToActiveCityCommand>();
    wiring.command<SetActiveTownAndGotoOverviewSignal, SetActiveTownAndGotoOverviewCommand>();
    wiring.command<SetActiveTownSignal, SetActiveTownCommand>();
    wiring.command<TownLostSignal, LeaveLostTownCommand>();

    wiring.model<OrderRules>();
    wiring.model<TownModel>();
    wiring.model<TownOverviewModel>();

    // Hands over the class under the key "Town", not a finished object, so no TownModel has to
    // exist yet at this point.
    wiring.entry<UpdatableModelHolder>([](UpdatableModelHolder& models) { models.add("Town", classOf<TownModel>); });
}

}  // namespace korvadia
