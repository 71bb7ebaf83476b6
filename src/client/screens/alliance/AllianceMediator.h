#pragma once

#include "widgets/holder/TargetMediator.h"

namespace korvadia {

// Of a page about alliances. Another town changes nothing there.
template <class View>
class AllianceMediator : public TargetMediator<View> {
protected:
    void onActiveTownChanged() override {}
};

}  // namespace korvadia
