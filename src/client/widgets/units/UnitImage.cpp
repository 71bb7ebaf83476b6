/*
 * Lays the number of units on a shaded plate in the lower right corner of their picture.
 */
#include "widgets/units/UnitImage.h"

#include "stage/Image.h"
#include "ui/WidgetTools.h"

namespace korvadia {

UnitImage::UnitImage(Ref<AUnitVo> unit) : LayoutGroup(make<AnchorLayout>()) {
    _picture->anchor().fill();
    auto* const plate = add<LayoutGroup>(make<AnchorLayout>());
    plate->set_background(make<Quad>(1, 1, TextFormatPool::SHADE));
    plate->anchor().right(0).bottom(0);
    plate->addChild(Ref<Label>(_amount));
    _amount->anchor().sides(scaled(2));
    // Comes last, as it hides the parent of the number: that must be the plate by now, not this
    // whole group.
    set_unitData(std::move(unit));
}

void UnitImage::set_unitData(Ref<AUnitVo> unit) {
    _unit = std::move(unit);
    showPicture(*_picture, _unit ? _unit->textureId : "");
    _amount->set_text(std::to_string(_unit ? _unit->total : 0));
    // Decided anew for each unit, so hideAmount holds only until the next call.
    _amount->get_parent()->set_visible(!as<UnitHeroVo>(_unit));
    invalidate(LAYOUT);
}

}  // namespace korvadia
