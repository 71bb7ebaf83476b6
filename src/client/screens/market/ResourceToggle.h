#pragma once

#include "controls/ToggleButton.h"
#include "models/trade/FilterData.h"
#include "ui/Kit.h"

namespace korvadia {

// A button that selects a resource or a group of them. While it is locked, a tap only raises TRIGGERED_LOCKED.
class ResourceToggle : public ToggleButton {
public:
    static constexpr EventId<> TRIGGERED_LOCKED{"TRIGGERED_LOCKED"};  // bubbles

    explicit ResourceToggle(std::string_view resource) : resourceType(resource) {
        set_name(resourceType);
        set_minWidth(scaled(110));
        set_minHeight(scaled(72));
    }

    bool get_isLocked() const { return _isLocked; }
    void set_isLocked(bool isLocked) {
        _isLocked = isLocked;
        set_alpha(isLocked ? 0.35 : 1);
    }

    const std::string resourceType;

protected:
    void initialize() override {
        ToggleButton::initialize();
        set_skin(ground("BACKGROUND_RESOURCE_BUTTON", "BORDER_GOLD_THIN"));
        set_skin(ButtonState::selected, ground("BACKGROUND_BLUE", "BORDER_GOLD_BROAD"));
        set_icon(make<AssetLoadedImage>(FilterData::smallIconOf(resourceType)));
    }
    void tapped() override {
        if (_isLocked) return bubble(TRIGGERED_LOCKED);
        ToggleButton::tapped();
    }

private:
    bool _isLocked = false;
};

}  // namespace korvadia
