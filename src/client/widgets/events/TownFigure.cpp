/*
 * Keeps a figure in step with its event and with the covering of the town. follow() shows a due
 * figure at once, but removes one only after a delay, by leave(), which has to lead to end().
 */
#include "widgets/events/TownFigure.h"

#include "assets/AssetLoadedMovieclip.h"
#include "stage/Stage.h"

namespace korvadia {

static constexpr double REMOVE_TIMEOUT = 500;  // ms

void TownFigure::set_activationState(bool isDue) {
    _isDue = isDue;
    follow();
}

void TownFigure::activate() {
    _isCovered = false;
    // onLeaveDue() gives up while the town is covered, so the wait must start anew here.
    follow();
}

void TownFigure::follow() {
    if (_isDue) {
        _delay.stop();
        set_touchable(true);
        // A leaving figure still has its clip; appear() then replaces the picture of its leaving.
        if (!_clip || std::exchange(_isLeaving, false)) appear();
    } else if (_clip && !_isLeaving && !_isCovered && !_delay.isRunning()) {
        _delay.start(REMOVE_TIMEOUT);
    }
}

// Waits until the town is not covered, so that the player sees the figure leave.
void TownFigure::onLeaveDue() {
    if (_isCovered) return;
    _isLeaving = true;
    set_touchable(false);
    leave();
}

void TownFigure::end() {
    removeChildren(true);
    _clip = nullptr;
    _isLeaving = false;
}

void TownFigure::showClip(const std::string& textureName, double framesPerSecond, double scale, bool isLooping) {
    removeChildren(true);
    _clip = add<AssetLoadedMovieclip>(textureName, 0, framesPerSecond);
    _clip->set_scale(_clip->get_scaleX() * scale);
    _clip->set_loop(isLooping);
}

void TownFigure::stepClip(const Rect& seen) {
    if (!_clip || _clip->boundsIn(get_parent()).intersected(seen).isEmpty()) return;
    _step += _clip->get_fps() / Stage::CALM_RATE;
    if (_step < 1) return;
    // The rest is kept: a step of 1.2 changes the frame and leaves 0.2.
    _step -= 1;
    const int next = _clip->get_currentFrame() + 1;
    if (next < _clip->get_numFrames() || _clip->get_loop())
        _clip->set_currentFrame(next % _clip->get_numFrames());
    else
        end();
}

}  // namespace korvadia
