/*
 * Builds a flame from a still icon, a pulsing heat image and four rising sparks, and fades the
 * whole in and out. initialize() makes the images and starts the endless movements; show() and
 * hide() then play or halt these while fadeTo() changes the shell's alpha. show() needs
 * initialize() to have run, as it uses _heatTween. The clock holds the movements, so dispose()
 * takes them off.
 */
#include "ui/effects/AnimatedFlameShell.h"

#include <cmath>

#include "assets/AssetLoadedImage.h"
#include "stage/BlendMode.h"
#include "stage/Stage.h"
#include "stage/Tween.h"

namespace korvadia {

void AnimatedFlameShell::initialize() {
    _icon = add<AssetLoadedImage>("flameshell");
    _heat = add<AssetLoadedImage>("preloader_heat");
    _heat->set_blendMode(BlendMode::named("add"));
    set_alpha(0);
    set_visible(false);
    startParticles();
}

void AnimatedFlameShell::startParticles() {
    createParticle(0, 0, 2, 1);
    createParticle(55, 0.2, 2.5, 0.8);
    createParticle(30, 0.4, 1.9, 0.5);
    createParticle(40, 0.6, 3, 0.7);

    auto heat = make<Tween>(_heat, 1.0);
    heat->fade(0);
    heat->repeatCount = 0;
    heat->reverse = true;
    _heatTween = heat;
    Stage::current().clock().add(heat);
}

void AnimatedFlameShell::createParticle(double xOffset, double startDelay, double riseTime, double scale) {
    auto* const spark = add<AssetLoadedImage>("preloader_particle");
    // With an icon 200 wide and 200 high, an offset of 55 puts the spark at x 115, y 34.
    spark->place(_icon->get_width() / 2 + xOffset - 40, get_rim());
    spark->set_scale(spark->get_scaleX() * scale);
    spark->set_visible(false);
    Stage::current().clock().delay(
        startDelay, {this, &AnimatedFlameShell::createParticleTween, Ref<DisplayObject>(spark), riseTime});
}

void AnimatedFlameShell::createParticleTween(Ref<DisplayObject> spark, double riseTime) {
    spark->set_visible(true);
    auto rise = make<Tween>(spark.get(), riseTime);
    rise->move(spark->get_x(), spark->get_y() - 100);
    auto fade = make<Tween>(spark.get(), 0.5);
    fade->fade(0);
    auto timeline = make<Timeline>();
    timeline->insert(0, rise);
    // The fade ends together with the rise: if that takes 2 seconds, the fade begins at 1.5. A
    // riseTime below 0.5 would give a negative start.
    timeline->insert(riseTime - 0.5, fade);
    timeline->repeatCount = 0;
    _timelines.push_back(timeline);
    Stage::current().clock().add(timeline);
}

// The height of the bowl's opening, from which heat and sparks rise.
double AnimatedFlameShell::get_rim() const { return _icon->get_height() * 0.17; }

void AnimatedFlameShell::show() {
    set_visible(true);
    fadeTo(1);
    for (auto& timeline : _timelines) timeline->play();
    _heatTween->play();
}

void AnimatedFlameShell::hide() {
    if (!_heatTween) return;
    fadeTo(0, {this, &AnimatedFlameShell::disable});
    for (auto& timeline : _timelines) timeline->stop();
    _heatTween->pause();
}

// Movements without an end would stay on the clock.
void AnimatedFlameShell::dispose() {
    auto& clock = Stage::current().clock();
    for (auto& timeline : _timelines) clock.remove(timeline.get());
    if (_heatTween) clock.remove(_heatTween.get());
    _timelines.clear();
    Control::dispose();
}

void AnimatedFlameShell::fadeTo(double alpha, Callable<> done) {
    auto& clock = Stage::current().clock();
    // An earlier fade must go first; otherwise one from hide() could still run disable() and make
    // a shell invisible that is being shown again.
    clock.removeAll(this);
    auto tween = make<Tween>(this, 0.3, ease::cubicOut);
    tween->fade(alpha);
    tween->onComplete = std::move(done);
    clock.add(tween);
}

void AnimatedFlameShell::disable() {
    set_visible(false);
    invalidate(DATA);
}

void AnimatedFlameShell::draw() {
    _icon->set_visible(!_isShellHidden);
    // Seven tenths of the heat stand above the rim. The size taken below comes from the icon even
    // when that is hidden.
    _heat->place((_icon->get_width() - _heat->get_width()) / 2, get_rim() - _heat->get_height() * 0.7);
    takeSize(std::trunc(_icon->get_width()), std::trunc(_icon->get_height()));
}

}  // namespace korvadia
