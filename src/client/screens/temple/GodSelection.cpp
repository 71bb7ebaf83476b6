/*
 * Builds a god's medallion from three centered pictures with the name below, and bubbles the god's
 * type when it is tapped. Both public sizes go through show, which resizes the pictures together
 * so that they keep their proportions.
 */
#include "screens/temple/GodSelection.h"

#include "ui/WidgetTools.h"

namespace korvadia {

GodSelection::GodSelection(Ref<God> god)
    : LayoutGroup(column({.gap = scaled(-8), .across = Align::center})), _god(god) {
    set_name(god->type);
    on(TOUCH, this, &GodSelection::onTouch);
    _medallion = add<LayoutGroup>(make<AnchorLayout>());
    // The order is both the drawing order and the index: childAt(0), childAt(2) and the sides in
    // show rely on it.
    for (const auto& textureId : {std::string("god_worship_glow"), god->get_textureId(), std::string("god_selector")})
        _medallion->add<AssetLoadedImage>(textureId)->anchor().center();
    _glow = _medallion->childAt(0);
    _glow->set_name("glow");
    _selector = _medallion->childAt(2);
    _selector->set_name("selector");
    _name = add<Label>(god->name, "TRAJAN YELLOW_TEXT SMALL_TEXT");
    showWhole();
}

void GodSelection::showWhole() { show(1, true); }

void GodSelection::showHead(double width) { show(width / scaled(108), false); }

// A scale of 1 is the full size. For a head width of 54 at a display scale of 1, the scale is 54 /
// 108 = 0.5, and the pictures get sides of 66, 46 and 54.
void GodSelection::show(double scale, bool isNamed) {
    constexpr int sides[] = {132, 92, 108};
    for (int index = 0; const int side : sides) {
        auto* const picture = static_cast<AssetLoadedImage*>(_medallion->childAt(index++));
        picture->resize(std::trunc(scaled(side) * scale), std::trunc(scaled(side) * scale));
    }
    _medallion->resize(_glow->get_width(), _glow->get_height());
    setShown(*_name, isNamed);
    // Without the name, the width is that of the selector and not of the larger glow, so the glows
    // of neighbors may overlap and the heads fit the width asked for.
    set_width(isNamed ? NOT_SET : std::trunc(scaled(108) * scale));
}

void GodSelection::onTouch(const Touches& touches) {
    if (_tap.follow(touches)) bubble(SELECTED, _god->type);
}

}  // namespace korvadia
