#pragma once

#include "core/Command.h"
#include "core/Inject.h"
#include "core/Ref.h"

namespace korvadia {

class ChangeActiveTownSignal;
class CommandsMenuBubbleModel;
class JumpToCoordinatesSignal;
class NavigationSignal;
class ReLoginSignal;
class TownModel;
struct TownVo;

class ChangeActiveTownCommand : public Command {
public:
    void execute(const Ref<TownVo>& target);

private:
    Inject<TownModel> _towns;
};

class SetActiveTownCommand : public Command {
public:
    void execute(const Ref<TownVo>& target);

private:
    Inject<TownModel> _towns;
    Inject<NavigationSignal> _navigate;
};

class SetActiveTownAndGotoOverviewCommand : public Command {
public:
    void execute(const Ref<TownVo>& target);

private:
    Inject<TownModel> _towns;
    Inject<NavigationSignal> _navigate;
};

// Goes on with another town when the active one was lost. If the client doesn't know the town that the server names,
// its data are outdated, and it logs in again.
class LeaveLostTownCommand : public Command {
public:
    void execute(int namedTownId);

private:
    Inject<ChangeActiveTownSignal> _changeActiveTown;
    Inject<ReLoginSignal> _reLogin;
    Inject<TownModel> _towns;
};

class JumpToActiveCityCommand : public Command {
public:
    void execute();

private:
    Inject<TownModel> _towns;
    Inject<JumpToCoordinatesSignal> _jump;
};

// Loads the running commands of the new active town.
class OnActiveTownChangedCommand : public Command {
public:
    void execute();

private:
    Inject<CommandsMenuBubbleModel> _commandsMenuBubble;
};

}  // namespace korvadia
