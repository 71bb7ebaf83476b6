#pragma once

#include "models/villages/FarmingInfoVo.h"
#include "ui/Kit.h"

namespace korvadia {

// One thing that the player can take from his village: what it brings, how long the village then rests, and what it
// costs in mood. Its owner gives it a width.
class FarmtownButton : public Button {
public:
    FarmtownButton();

    const Ref<Loot>& get_lootData() const { return _loot; }
    void set_lootData(Ref<Loot> loot);
    void set_isActive(bool isActive);  // else it is dimmed, and does nothing

private:
    Ref<Loot> _loot;
    AssetLoadedImage* _picture;
    Label *_amount, *_time, *_mood;
};

}  // namespace korvadia
