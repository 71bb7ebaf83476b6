#pragma once

#include "core/Ref.h"
#include "core/Signal.h"

namespace korvadia {

class CommandMap;

// What a signal sets off. Each dispatch makes a new command, fills the command's Inject fields and calls `execute` with
// as many of the signal's values as that takes. Then the command is gone, unless it has asked to stay.
class Command : public Counted, public Listener {
protected:
    // For a command that waits for an answer: it is kept until `leave()`, or for ever if a logout drops the answer.
    void stay();
    void leave();

private:
    friend class CommandMap;
    CommandMap* _map = nullptr;
};

}  // namespace korvadia
