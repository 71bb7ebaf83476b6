/*
 * Draws a wheel whose glow turns over a still background. Each draw compares the wanted state with
 * the tween at hand, and starts or stops the turning only if they differ.
 */
#include "ui/notices/LoadingCircle.h"

#include <numbers>

#include "assets/AssetLoadedImage.h"
#include "stage/Stage.h"
#include "stage/Tween.h"

namespace korvadia {

LoadingCircle::LoadingCircle() = default;
LoadingCircle::~LoadingCircle() = default;

void LoadingCircle::initialize() {
    const auto addCentred = [&](const char* name) {
        auto* const image = add<AssetLoadedImage>(name);
        // With the pivot in the middle, the glow turns on the spot and both pictures can be placed
        // by their centres.
        image->set_pivot(image->get_texture()->get_width() / 2, image->get_texture()->get_height() / 2);
        return image;
    };
    _background = addCentred("loadingUi_background");
    _glow = addCentred("loadingUi_glow");
}

void LoadingCircle::draw() {
    takeSize(_background->get_width(), _background->get_height());
    for (auto* part : {_background, _glow}) part->place(get_width() / 2, get_height() / 2);
    if (!_isAnimating) return stopTurning();
    // A redraw must not start a second tween.
    if (_loadingTween) return;
    // Starting from zero makes the full turn end where it began, without a jump.
    _glow->set_rotation(0);
    auto turn = make<Tween>(_glow, 1.0);
    turn->to(&DisplayObject::get_rotation, &DisplayObject::set_rotation, 2 * std::numbers::pi);
    turn->repeatCount = 0;
    _loadingTween = turn;
    Stage::current().clock().add(turn);
}

void LoadingCircle::stopTurning() {
    if (const auto tween = std::exchange(_loadingTween, nullptr)) Stage::current().clock().remove(tween.get());
}

void LoadingCircle::dispose() {
    // The tween runs on the stage's clock, not in this control, so it has to be taken off there.
    stopTurning();
    Control::dispose();
}

}  // namespace korvadia
