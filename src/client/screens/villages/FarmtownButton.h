#pragma once

#include "models/villages/FarmingInfoVo.h"
#include "ui/Kit.h"

namespace korvadia {

// An option to claim or loot: the gain, the time that the village then rests, and the cost in mood. The owner sets the
// width.
class FarmtownButton : public Button {
public:
    FarmtownButton();

    const Ref<Loot>& get_lootData() const { return _loot; }
    void set_lootData(Ref<Loot> loot);
    void set_isActive(bool isActive);  // false: the button is dimmed and disabled

private:
    Ref<Loot> _loot;
    AssetLoadedImage* _picture;
    Label *_amount, *_time, *_mood;
};

}  // namespace korvadia
