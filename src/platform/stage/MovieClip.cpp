/*
 * Turns elapsed time into the picture that an image shows. The clock drives a small motion object,
 * which passes each step on to its clip. The clip adds the step to its time, derives the frame
 * number from that and sets the texture. Adding, removing or choosing a frame ends in the same
 * call, so the number and the texture stay in step.
 */
#include "stage/MovieClip.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace korvadia {

// The object that a clock holds. It may outlive the clip.
class MovieClip::Motion : public Animated {
public:
    explicit Motion(MovieClip* clip) : clip(clip) {}
    void advance(double seconds) override {
        // The counted reference keeps the clip alive until the step is done, even if a listener to
        // COMPLETE lets go of the last other one.
        if (const Ref<MovieClip> kept = clip) kept->advance(seconds);
    }
    bool isFinished() const override { return !clip; }
    const void* target() const override { return clip ? AnimationClock::identity(clip) : nullptr; }

    MovieClip* clip;
};

MovieClip::MovieClip(std::vector<Ref<Texture>> frames, double framesPerSecond)
    : Image(frames.empty() ? nullptr : frames.front()),
      _frames(std::move(frames)),
      _motion(make<Motion>(this)),
      _framesPerSecond(framesPerSecond) {
    if (_frames.empty()) throw std::invalid_argument("A movie clip needs a frame");
}

MovieClip::~MovieClip() { static_cast<Motion&>(*_motion).clip = nullptr; }

void MovieClip::addFrameAt(int index, Ref<Texture> frame) {
    _frames.insert(_frames.begin() + std::clamp(index, 0, get_numFrames()), std::move(frame));
    // The number stays, but its place now holds another picture.
    if (index <= _current) show(_current);
}

void MovieClip::removeFrameAt(int index) {
    if (_frames.size() == 1) throw std::logic_error("A movie clip can't lose its last frame");
    _frames.erase(_frames.begin() + std::clamp(index, 0, get_numFrames() - 1));
    show(std::min(_current, get_numFrames() - 1));
}

void MovieClip::set_currentFrame(int frame) {
    show(std::clamp(frame, 0, get_numFrames() - 1));
    _time = _current / _framesPerSecond;
}

void MovieClip::play() {
    if (!_loop && _time * _framesPerSecond >= get_numFrames()) _time = 0;
    _isPlaying = true;
}

void MovieClip::stop() {
    _isPlaying = false;
    set_currentFrame(0);
}

void MovieClip::advance(double seconds) {
    if (!_isPlaying) return;
    const double total = get_numFrames() / _framesPerSecond;
    _time += seconds;
    const bool isOver = _time >= total;
    if (isOver && _loop) _time = std::fmod(_time, total);
    if (isOver && !_loop) _isPlaying = false;
    // At 12 frames a second, 0.3 s gives 3.6: a clip of three frames that doesn't loop stays on
    // frame 2. The tiny addend makes up for rounding when a time set as frame / rate is multiplied
    // back.
    show(std::min(int(_time * _framesPerSecond + 1e-9), get_numFrames() - 1));
    if (isOver) raise(COMPLETE);
}

void MovieClip::show(int frame) {
    _current = frame;
    set_texture(_frames[frame]);
}

}  // namespace korvadia
