#pragma once

#include "widgets/events/TownFigure.h"

namespace korvadia {

struct SpawnSkin;

// The gate that six stones close.
class SpawnPortalUi : public TownFigure {
public:
    SpawnPortalUi() { set_name("gate"); }
    void set_skin(const SpawnSkin& skin) { _skin = &skin; }  // set it before the gate is shown

protected:
    void appear() override;
    void leave() override;

private:
    const SpawnSkin* _skin = nullptr;
};

}  // namespace korvadia
