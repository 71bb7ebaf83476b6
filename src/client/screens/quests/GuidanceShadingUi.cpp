/*
 * Covers the window with four dark sides round a hole, and fills the hole with an image that
 * brightens its edge. updateShading works out the hole from the guide's target, cuts it to the
 * window and fits the five parts to it; the image also decides whether touches in the hole pass
 * through.
 */
#include "screens/quests/GuidanceShadingUi.h"

#include "stage/Stage.h"
#include "ui/Kit.h"

namespace korvadia {

GuidanceShadingUi::GuidanceShadingUi() : _top(addSide()), _left(addSide()), _right(addSide()), _bottom(addSide()) {
    _inner = add<AssetLoadedScale9Image>("tutorial_gradient");
    set_isAppInteractionEnabled(true);
}

Quad* GuidanceShadingUi::addSide() {
    auto* const side = add<Quad>(1, 1, 0x000000);
    side->set_alpha(ALPHA);
    return side;
}

void GuidanceShadingUi::set_isAppInteractionEnabled(bool isEnabled) { _inner->set_touchable(!isEnabled); }

void GuidanceShadingUi::updateShading(const GuideProperties& properties) {
    const Rect window = Stage::current().get_windowArea();
    const bool hasHole = properties.arrowDir != GuideProperties::NONE;
    // Without a target the hole is empty and lies in the window's corner, so the bottom side alone
    // covers the window.
    const Rect wanted = hasHole ? properties.target->grownBy(scaled(25)) : Rect(window.x, window.y, 0, 0);
    const double left = std::trunc(wanted.x), top = std::trunc(wanted.y);
    _hole = Rect(left, top, std::trunc(wanted.width), std::trunc(wanted.height)).intersected(window);

    const auto fit = [](DisplayObject& part, double x, double y, double right, double bottom) {
        part.set_visible(right > x && bottom > y);
        if (!part.get_visible()) return;
        part.place(x, y);
        part.resize(right - x, bottom - y);
    };
    fit(*_inner, _hole.x, _hole.y, _hole.right(), _hole.bottom());
    // While the image has to stop touches it stays visible, even for HIDDEN.
    if (properties.arrowDir == GuideProperties::HIDDEN && !_inner->get_touchable()) _inner->set_visible(false);
    fit(*_top, window.x, window.y, window.right(), _hole.y);
    fit(*_left, window.x, _hole.y, _hole.x, _hole.bottom());
    fit(*_right, _hole.right(), _hole.y, window.right(), _hole.bottom());
    fit(*_bottom, window.x, _hole.bottom(), window.right(), window.bottom());
}

}  // namespace korvadia
