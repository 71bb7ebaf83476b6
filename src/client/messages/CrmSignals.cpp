/*
 * Registers the signals for going to the map or a town, opening the quest list, and entering or
 * leaving certain buildings and the inventory. They carry no data: the class alone tells the
 * moment.
 */
#include "messages/CrmSignals.h"

#include "foundation/Wiring.h"

namespace korvadia {

void wireCrmSignals(Wiring& wiring) {
    wiring.signal<NavigatingToMapSignal>();
    wiring.signal<NavigatingToTownSignal>();
    wiring.signal<QuestListScreenOpenedSignal>();
    wiring.signal<EnterSenateSignal>();
    wiring.signal<LeaveSenateSignal>();
    wiring.signal<EnterBarracksSignal>();
    wiring.signal<LeaveBarracksSignal>();
    wiring.signal<EnterDocksSignal>();
    wiring.signal<LeaveDocksSignal>();
    wiring.signal<EnterAcademySignal>();
    wiring.signal<LeaveAcademySignal>();
    wiring.signal<EnterInventorySignal>();
    wiring.signal<LeaveInventorySignal>();
}

}  // namespace korvadia
