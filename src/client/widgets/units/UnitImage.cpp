#include "widgets/units/UnitImage.h"

#include "ui/WidgetTools.h"

namespace korvadia {

UnitImage::UnitImage(Ref<AUnitVo> unit) : LayoutGroup(make<AnchorLayout>()) {
    _picture->anchor().fill();
    _amount->anchor().right(scaled(2)).bottom(0);
    set_unitData(std::move(unit));
}

void UnitImage::set_unitData(Ref<AUnitVo> unit) {
    _unit = std::move(unit);
    showPicture(*_picture, _unit ? _unit->textureId : "");
    _amount->set_text(std::to_string(_unit ? _unit->total : 0));
    _amount->set_visible(!as<UnitHeroVo>(_unit));
    invalidate(LAYOUT);
}

}  // namespace korvadia
