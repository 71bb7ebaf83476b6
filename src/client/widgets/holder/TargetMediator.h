#pragma once

#include "models/map/TargetElementVO.h"
#include "widgets/holder/ReadingMediator.h"

namespace korvadia {

// The mediator of a screen about a target on the map.
template <class View>
class TargetMediator : public ReadingMediator<BaseMediator<View>> {
protected:
    Ref<TargetElementVO> get_target() const {
        auto target = this->_view->get_deeplinkData().template object<TargetElementVO>();
        return target ? target : make<TargetElementVO>();
    }
    virtual int get_targetId() const { return get_target()->id; }
};

}  // namespace korvadia
