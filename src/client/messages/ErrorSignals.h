#pragma once

#include <exception>
#include <string_view>

#include "core/Ref.h"
#include "core/Signal.h"
#include "messages/AError.h"

namespace korvadia {

// Shows an error to the player: `errorSignal->dispatch(make<ReloginUserError>())`.
class ErrorSignal : public Signal<Ref<AError>> {};
// The player has pressed a button of the notice; carries the button's target.
class ErrorNotificationRespondSignal : public Signal<std::string_view> {};
class HideErrorSignal : public Signal<> {};
// Only a new start of the app can mend this.
class CriticalErrorSignal : public Signal<const std::exception&> {};

// An order has failed, or was stopped as its subject had changed, and the news have come since; or the player has
// pressed a page's "Retry". Screens that ask the server for data of their own ask again, and keep what was chosen.
class ReadAgainSignal : public Signal<> {};

// The server has refused a call for the active town, as the player has lost that town, and has named another, whose id
// the signal carries. The player has read the notice.
class TownLostSignal : public Signal<int> {};

}  // namespace korvadia
