#pragma once

#include "core/Command.h"
#include "core/Inject.h"

namespace korvadia {

class CheckedOrders;
class GoldQuestions;
class ViewstateManager;
struct DialogData;

class ShowDialogCommand : public Command {
public:
    void execute(Ref<DialogData> data);

private:
    Inject<GoldQuestions> _goldQuestions;
    Inject<ViewstateManager> _viewManager;
};

class HideDialogCommand : public Command {
public:
    void execute();

private:
    Inject<ViewstateManager> _viewManager;
};

// Closes the dialog before it runs the callback, which may ask for another dialog.
class HandleDialogRespondCommand : public Command {
public:
    void execute(std::string_view type, Ref<DialogData> data);

private:
    Inject<CheckedOrders> _checkedOrders;
    Inject<GoldQuestions> _goldQuestions;
    Inject<ViewstateManager> _viewManager;
};

}  // namespace korvadia
