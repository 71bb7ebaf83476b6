#pragma once

#include "core/Ref.h"

namespace korvadia {

struct ResourcesVo;

// Shows a cost, in red if the player can't pay it. The mediator tells it the player's stocks whenever they change.
class ICostDisplay {
public:
    virtual ~ICostDisplay() = default;
    virtual void set_availableResources(Ref<ResourcesVo> resources) = 0;
};

}  // namespace korvadia
