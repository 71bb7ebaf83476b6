#pragma once

#include "controls/Control.h"

namespace korvadia {

// The panel that slides up for an amount. While it is open, the page below keeps its data: see
// `WaitingMediator::readQuietly`.
class AmountPanel : public Control {
public:
    static constexpr EventId<> CLOSE{"footer closed"};  // bubbles
    static bool isAnyOpen() { return _open; }

protected:
    static inline const AmountPanel* _open = nullptr;
};

}  // namespace korvadia
