/*
 * Shows how much of a wound's healing time is left as a tint that covers the lower part of an
 * area. The setters and heartbeats all end in refreshShare(), which reduces them to a percentage,
 * and drawing turns that into the tint's place and height. One subclass fills its own rectangle,
 * the other cuts the tint to the shape of a picture.
 */
#include "widgets/heroes/InjuryOverlay.h"

#include <algorithm>

#include "stage/PixelMaskDisplayObject.h"

namespace korvadia {

namespace {

constexpr int WOUNDED_ICON_INSET = 15;

}  // namespace

BaseInjuryOverlay::BaseInjuryOverlay() {
    set_touchable(false);
    _tint->set_alpha(0.3);
    _icon->place(scaled(WOUNDED_ICON_INSET), scaled(WOUNDED_ICON_INSET));
}

void BaseInjuryOverlay::set_curedAt(int seconds) {
    _curedAt = seconds;
    refreshShare();
}

void BaseInjuryOverlay::set_duration(int seconds) {
    _duration = seconds;
    refreshShare();
}

void BaseInjuryOverlay::onHeartbeat(double serverTimeMs) {
    // Heartbeats come in milliseconds, while the time of the cure is in seconds.
    _now = cutFraction(serverTimeMs / 1000);
    refreshShare();
}

// With 30 seconds left of 120, the share is 30 * 100 / 120 = 25. It is capped at 100 if more time
// is left than the full duration, and is 0 after the cure or without a duration, which also avoids
// a division by zero.
void BaseInjuryOverlay::refreshShare() {
    const bool isCuring = _curedAt > _now && _duration > 0;
    change(_share, isCuring ? toInt(std::min(100.0, (_curedAt - _now) * 100 / _duration)) : 0);
}

void BaseInjuryOverlay::placeTint(double width, double height) {
    // A share of 25 on a height of 80 puts the top at 80 * 75 / 100 = 60, so the tint fills the
    // lowest 20.
    const int top = toInt(height * (100 - _share) / 100);
    _tint->set_visible(_share > 0);
    _tint->set_y(top);
    _tint->resize(width, height - top);
}

InjuryOverlay::InjuryOverlay() {
    add(_tint);
    add(_icon);
}

void InjuryOverlay::onHeartbeat(double serverTimeMs) {
    // Read before the base class moves _now. The event bubbles only on the beat that crosses the
    // time of the cure, not on later ones.
    const bool wasCuring = _now < _curedAt;
    BaseInjuryOverlay::onHeartbeat(serverTimeMs);
    if (wasCuring && _now >= _curedAt) bubble(INJURY_CURED);
}

MaskedInjuryOverlay::MaskedInjuryOverlay(std::string_view iconPlacement)
    : _isIconLeftTop(iconPlacement == WOUNDED_ICON_LEFT_TOP), _masked(add<PixelMaskDisplayObject>(-1, false)) {
    // Only the tint goes into the masked container. The icon is added beside it and so isn't cut
    // to the picture's shape.
    _masked->add(_tint);
    _masked->set_visible(false);
    add(_icon);
}

// Copies the picture, as a mask is drawn at its own place, which differs from that of the owner's picture.
void MaskedInjuryOverlay::set_objectToPlaceOverlayOn(const AssetLoadedImage& picture) {
    // The same texture at the same size keeps the present copy, so repeated calls don't load or
    // draw anew.
    if (_mask && _mask->get_textureName() == picture.get_textureName() && _mask->get_width() == picture.get_width() &&
        _mask->get_height() == picture.get_height())
        return;
    _mask = make<AssetLoadedImage>(picture.get_textureName());
    _mask->resize(picture.get_width(), picture.get_height());
    _mask->loadingChangedSignal.add(this, &MaskedInjuryOverlay::onMaskChanged);
    onMaskChanged();
}

void MaskedInjuryOverlay::draw() {
    const double width = _mask ? _mask->get_width() : 0, height = _mask ? _mask->get_height() : 0;
    // A mask without a size hides the tint's container. onMaskChanged() asks for another draw when
    // the loading state changes.
    _masked->set_visible(width > 0 && height > 0);
    if (!_masked->get_visible()) return;
    placeTint(width, height);
    _masked->place(_offset.x, _offset.y);
    _masked->set_mask(_mask);
    // An icon at the left top keeps the place from the base constructor. Otherwise, at scale 1, a
    // width of 200 and an icon 30 wide give 200 - 30 - 15 = 155 from the offset.
    if (!_isIconLeftTop)
        _icon->place(_offset.x + toInt(width - _icon->get_width()) - scaled(WOUNDED_ICON_INSET),
                     _offset.y + toInt((height - _icon->get_height()) / 2));
    takeSize(_offset.x + width, _offset.y + height);
}

}  // namespace korvadia
