#pragma once

#include "core/Signal.h"

namespace korvadia {

// The moments of play at which a campaign may show its offer.
class NavigatingToMapSignal : public Signal<> {};
class NavigatingToTownSignal : public Signal<> {};
class QuestListScreenOpenedSignal : public Signal<> {};
class EnterSenateSignal : public Signal<> {};
class LeaveSenateSignal : public Signal<> {};
class EnterBarracksSignal : public Signal<> {};
class LeaveBarracksSignal : public Signal<> {};
class EnterDocksSignal : public Signal<> {};
class LeaveDocksSignal : public Signal<> {};
class EnterAcademySignal : public Signal<> {};
class LeaveAcademySignal : public Signal<> {};
class EnterInventorySignal : public Signal<> {};
class LeaveInventorySignal : public Signal<> {};

}  // namespace korvadia
