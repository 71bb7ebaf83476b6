#pragma once

#include <exception>
#include <string_view>

#include "core/Ref.h"
#include "core/Signal.h"
#include "messages/AError.h"

namespace korvadia {

// Shows an error to the player: `errorSignal->dispatch(make<ReloginUserError>())`.
class ErrorSignal : public Signal<Ref<AError>> {};
// A button of the notice was pressed; carries its target.
class ErrorNotificationRespondSignal : public Signal<std::string_view> {};
class HideErrorSignal : public Signal<> {};
// The app can't go on.
class CriticalErrorSignal : public Signal<const std::exception&> {};

// An order has failed, and the models have caught up since. A screen that asks for its own data asks again, and leaves
// what the player has chosen.
class ReadAgainSignal : public Signal<> {};

// The server has refused to speak for the active town and named this one; the player has read it.
class TownLostSignal : public Signal<int> {};

}  // namespace korvadia
