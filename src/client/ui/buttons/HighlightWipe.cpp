/*
 * Draws a slanted band of light that runs across the control, clipped to its bounds. Entering the
 * stage puts a tween on the clock that moves the progress from 0 to 1, each change asks for a
 * redraw, and leaving the stage removes the tween.
 */
#include "ui/buttons/HighlightWipe.h"

#include "stage/Painter.h"
#include "stage/Stage.h"
#include "stage/Tween.h"

namespace korvadia {

void HighlightWipe::onEnterStage() {
    Control::onEnterStage();
    _progress = 0;
    auto crossing = make<Tween>(this, 1, ease::quadraticInOut);
    crossing->to(&HighlightWipe::get_progress, &HighlightWipe::set_progress, 1);
    crossing->delay = 0.5;
    crossing->repeatCount = 0;
    crossing->repeatDelay = 2.5;
    Stage::current().clock().add(crossing);
}

void HighlightWipe::onLeaveStage() {
    Stage::current().clock().removeAll(this);
    Control::onLeaveStage();
}

void HighlightWipe::set_progress(double progress) {
    if (std::exchange(_progress, progress) != progress && isVisibleOnStage()) changed();
}

void HighlightWipe::draw(Painter& painter) {
    if (_progress <= 0 || _progress >= 1) return;
    constexpr double SLANT = 0.5;
    constexpr float BRIGHTEST = 0.5;
    const double height = get_height(), half = 0.7 * height, reach = half + SLANT * height;
    // For a face of 200 by 100, half is 70 and reach 120, so the middle runs from -70 to 320.
    // There the slant moves the foot back by 50, and the band's left edge at the foot is just at
    // 200.
    const double middle = -half + _progress * (get_width() + half + reach);
    painter.cut(localBounds());
    painter.set_matrix(painter.matrix() * Matrix{1, 0, -SLANT, 1, middle, 0});
    painter.picture({.to = {-half, 0, half, height}, .alphas = {0, BRIGHTEST, 0, BRIGHTEST}});
    painter.picture({.to = {0, 0, half, height}, .alphas = {BRIGHTEST, 0, BRIGHTEST, 0}});
}

}  // namespace korvadia
