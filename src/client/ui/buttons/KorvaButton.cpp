/*
 * Sends a tap out as the custom event if one is set, and otherwise as the base class does. It also
 * exchanges the textures of the up and down icons when the secondary state changes.
 */
#include "ui/buttons/KorvaButton.h"

#include <stdexcept>

#include "assets/AssetLoadedImage.h"

namespace korvadia {

void KorvaButton::trigger() {
    if (!_customTriggered) return ButtonWithLabelCropper::trigger();
    if (hasListener(TRIGGERED.name))
        throw std::logic_error("Attempted to dispatch custom button trigger " + std::string(_customTriggered->type) +
                               " while Event.TRIGGERED listener was active");
    _customTriggered->bubble(*this);
}

void KorvaButton::set_isInSecondaryState(bool isSecondary) {
    if (std::exchange(_isInSecondaryState, isSecondary) == isSecondary) return;
    showIcon(ButtonState::up, _iconNames);
    showIcon(ButtonState::down, _downIconNames);
}

void KorvaButton::showIcon(ButtonState state, IconNames& names) {
    auto* const icon = dynamic_cast<AssetLoadedImage*>(get_icon(state));
    const std::string& wanted = _isInSecondaryState ? names.secondary : names.primary;
    if (!icon || wanted.empty()) return;
    // Saved just before it is replaced, so that the way back finds it. Without a secondary name
    // the method has already returned, and primary stays as it was.
    if (_isInSecondaryState) names.primary = icon->get_textureName();
    icon->set_textureName(wanted);
    icon->readjustSize();
}

}  // namespace korvadia
