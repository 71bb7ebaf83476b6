#pragma once

#include "models/units/Units.h"
#include "ui/Kit.h"

namespace korvadia {

// A unit's picture, with how many there are. A hero has no number.
class UnitImage : public LayoutGroup {
public:
    explicit UnitImage(Ref<AUnitVo> unit = {});

    const Ref<AUnitVo>& get_unitData() const { return _unit; }
    void set_unitData(Ref<AUnitVo> unit);
    void hideAmount() { _amount->get_parent()->set_visible(false); }

private:
    Ref<AUnitVo> _unit;
    AssetLoadedImage* _picture = add<AssetLoadedImage>("");
    Label* _amount = add<Label>("", "BOLD WHITE_TEXT LARGE_GLOW BLACK_GLOW");
};

}  // namespace korvadia
