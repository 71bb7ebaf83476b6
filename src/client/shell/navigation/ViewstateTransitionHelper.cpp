/*
 * Animates views with tweens on the stage's clock and calls back when they end. Each animation
 * gets its tween from transitionOf, which first cancels the view's earlier ones, and hands it to
 * playTransition, which either queues it or jumps to its end.
 */
#include "shell/navigation/ViewstateTransitionHelper.h"

#include "stage/Stage.h"
#include "stage/Tween.h"

namespace korvadia {

namespace {

Ref<Tween> transitionOf(DisplayObject& view) {
    ViewstateTransitionHelper::cancel(view);
    Stage::current().pageTurned();
    return make<Tween>(&view, ViewstateTransitionHelper::duration, ease::cubicOut);
}

void playTransition(const Ref<Tween>& tween, Callable<> done) {
    if (Stage::current().isRunning()) {
        tween->onComplete = std::move(done);
        return Stage::current().clock().add(tween);
    }
    // Here done runs before the caller gets control back, so callers must have their own state
    // ready before they start an animation.
    tween->seek(ViewstateTransitionHelper::duration);
    done();
}

}  // namespace

void ViewstateTransitionHelper::cancel(DisplayObject& view) { Stage::current().clock().removeAll(&view); }

void ViewstateTransitionHelper::animateIn(DisplayObject& view, Callable<> done) {
    view.place(0, 0);
    view.set_alpha(0);
    playTransition(transitionOf(view)->fade(1), std::move(done));
}

void ViewstateTransitionHelper::animateOut(DisplayObject& view, Callable<> done) {
    playTransition(transitionOf(view)->fade(0), std::move(done));
}

void ViewstateTransitionHelper::animatePopUpIn(DisplayObject& view, Callable<> done) {
    // Half size at a quarter of the width and height keeps the view centred: one that is 400 wide
    // covers 100 to 300, around 200.
    view.place(view.get_width() / 4, view.get_height() / 4);
    view.set_scale(0.5);
    playTransition(transitionOf(view)->fade(1)->scale(1)->move(0, 0), std::move(done));
}

void ViewstateTransitionHelper::animatePopUpOut(DisplayObject& view, Callable<> done) {
    playTransition(transitionOf(view)->fade(0)->scale(0.5)->move(view.get_width() / 4, view.get_height() / 4),
                   std::move(done));
}

}  // namespace korvadia
