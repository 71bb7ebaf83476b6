#pragma once

#include "core/Command.h"
#include "core/Inject.h"

namespace korvadia {

class NowOrNeverSignal;

// The player has taken his daily gift.
class DailyLoginGiftCompleteSignal : public Signal<> {};

// Asks the player to rate the game, once he has played for half an hour.
class RateAppCommand : public Command {
public:
    void execute();

private:
    bool isItTime() const;

    Inject<NowOrNeverSignal> _show;
};

}  // namespace korvadia
