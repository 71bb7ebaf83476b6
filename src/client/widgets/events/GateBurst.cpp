/*
 * Two glows swell and brighten until PEAK, then shrink and fade until END, while two delays on the
 * same clock tell the owner of both moments.
 */
#include "widgets/events/GateBurst.h"

#include "assets/AssetLoadedImage.h"
#include "stage/Stage.h"
#include "stage/Tween.h"

namespace korvadia {

GateBurst::GateBurst(double scale, Callable<> atPeak, Callable<> atEnd)
    : _atPeak(std::move(atPeak)), _atEnd(std::move(atEnd)) {
    set_touchable(false);
    shine("glow_big", 0, scale);
    // This glow starts 0.1 s later but peaks together with the first, so it grows in 0.2 s instead
    // of 0.3 s.
    shine("glow_horizontal", 0.1, scale);
    Stage::current().clock().delay(PEAK, {this, [this] { _atPeak(); }});
    Stage::current().clock().delay(END, {this, [this] { _atEnd(); }});
}

void GateBurst::shine(const char* picture, double start, double scale) {
    auto* const glow = add<AssetLoadedImage>(picture);
    const Rect size = glow->localBounds();
    glow->set_pivot(size.width / 2, size.height / 2);
    // Read before the scale is set to 0, as it is the size to which the glow must grow.
    const double full = glow->get_scaleX() * scale;
    glow->set_scale(0);
    glow->set_alpha(0);
    const auto timeline = make<Timeline>();
    const auto turn = [&](double from, double to, double goal) {
        const auto tween = make<Tween>(glow, to - from);
        tween->fade(goal)->scale(goal * full);
        timeline->insert(from, tween);
    };
    turn(start, PEAK, 1);
    turn(PEAK, END, 0);
    Stage::current().clock().add(timeline);
}

}  // namespace korvadia
