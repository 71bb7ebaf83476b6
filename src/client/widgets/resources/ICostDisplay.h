#pragma once

#include "core/Ref.h"

namespace korvadia {

struct ResourcesVo;

// Shows a cost, red where the player can't pay it. Its mediator tells it what he has, whenever that changes.
class ICostDisplay {
public:
    virtual ~ICostDisplay() = default;
    virtual void set_availableResources(Ref<ResourcesVo> resources) = 0;
};

}  // namespace korvadia
