#pragma once

#include <string_view>

#include "core/Ref.h"
#include "core/Signal.h"

namespace korvadia {

struct DialogData;

// Asks for a dialog. Only one dialog is open at a time: a request meanwhile is dropped, with its callbacks.
class ShowDialogSignal : public Signal<Ref<DialogData>> {};

// Closes the open dialog without an answer.
class HideDialogSignal : public Signal<> {};

// The player's answer to a dialog.
class DialogRespondSignal : public Signal<std::string_view, Ref<DialogData>> {
public:
    static constexpr std::string_view CONFIRM =
        "com.dravenholt.korvadia.signal.notifications.DialogRespondSignalMap.CONFIRM";
    static constexpr std::string_view CANCEL =
        "com.dravenholt.korvadia.signal.notifications.DialogRespondSignalMap.CANCEL";
};

}  // namespace korvadia
