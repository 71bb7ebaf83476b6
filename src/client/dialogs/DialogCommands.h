#pragma once

#include "core/Command.h"
#include "core/Inject.h"

namespace korvadia {

class ViewstateManager;
struct DialogData;

// The player's answer to a dialog.
class DialogRespondSignal : public Signal<std::string_view, Ref<DialogData>> {
public:
    static constexpr std::string_view CONFIRM =
        "com.dravenholt.korvadia.signal.notifications.DialogRespondSignalMap.CONFIRM";
    static constexpr std::string_view CANCEL =
        "com.dravenholt.korvadia.signal.notifications.DialogRespondSignalMap.CANCEL";
};

class ShowDialogCommand : public Command {
public:
    void execute(Ref<DialogData> data);

private:
    Inject<ViewstateManager> _viewManager;
};

// The dialog is gone before its callback runs, which may ask for the next one.
class HandleDialogRespondCommand : public Command {
public:
    void execute(std::string_view type, Ref<DialogData> data);

private:
    Inject<ViewstateManager> _viewManager;
};

}  // namespace korvadia
