#pragma once

#include "server/time/HeartbeatSignal.h"
#include "ui/Kit.h"

namespace korvadia {

class PixelMaskDisplayObject;

// Marks a wounded hero: an icon, and a red tint that sinks as he heals.
class BaseInjuryOverlay : public Control, public IHeartbeatClient {
public:
    void set_curedAt(int seconds);
    void onHeartbeat(double serverTimeMs) override;

protected:
    BaseInjuryOverlay();
    void set_duration(int seconds);
    void placeTint(double width, double height);

    int _curedAt = 0;
    double _now = NOT_SET;  // whole seconds
    Ref<Quad> _tint = make<Quad>(1, 1, 0xFF0000);
    Ref<AssetLoadedImage> _icon = make<AssetLoadedImage>("icon-wounded");

private:
    void refreshShare();

    int _duration = 0;
    int _share = 0;  // percent of the healing time that is left
};

// Covers a rectangle, whose size the owner sets.
class InjuryOverlay : public BaseInjuryOverlay {
public:
    static constexpr EventId<> INJURY_CURED{"InjuryCured"};  // bubbles

    InjuryOverlay();
    void set_cureDuration(int seconds) { set_duration(seconds); }
    void onHeartbeat(double serverTimeMs) override;

protected:
    void draw() override { placeTint(get_width(), get_height()); }
};

// Covers the opaque pixels of a picture.
class MaskedInjuryOverlay : public BaseInjuryOverlay {
public:
    static constexpr std::string_view WOUNDED_ICON_RIGHT_CENTERED = "rightCentered", WOUNDED_ICON_LEFT_TOP = "leftTop";

    explicit MaskedInjuryOverlay(std::string_view iconPlacement = WOUNDED_ICON_RIGHT_CENTERED);

    void set_objectToPlaceOverlayOn(const AssetLoadedImage& picture);  // takes the picture's present look and size
    // The picture's place, in this view's coordinates.
    void set_overlayOffsetHorizontal(int x) { change(_offset.x, x); }
    void set_overlayOffsetVertical(int y) { change(_offset.y, y); }
    void set_fullCureDuration(int seconds) { set_duration(seconds); }

protected:
    void draw() override;

private:
    void onMaskChanged() { invalidate(DATA); }

    const bool _isIconLeftTop;
    Point _offset;
    Ref<AssetLoadedImage> _mask;
    PixelMaskDisplayObject* _masked;
};

}  // namespace korvadia
