#pragma once

#include <vector>

#include "stage/Animation.h"
#include "stage/Image.h"

namespace korvadia {

// Shows pictures one after another while it is on an animation clock:
//     stage.clock().add(clip->get_motion());
class MovieClip : public Image {
public:
    static constexpr EventId<> COMPLETE{"complete"};  // at the end of each run

    explicit MovieClip(std::vector<Ref<Texture>> frames, double framesPerSecond = 12);
    ~MovieClip() override;

    const Ref<Animated>& get_motion() const { return _motion; }

    void addFrame(Ref<Texture> frame) { addFrameAt(get_numFrames(), std::move(frame)); }
    void addFrameAt(int index, Ref<Texture> frame);
    void removeFrameAt(int index);  // a clip's only frame can't be removed
    int get_numFrames() const { return static_cast<int>(_frames.size()); }

    int get_currentFrame() const { return _current; }
    void set_currentFrame(int frame);
    double get_fps() const { return _framesPerSecond; }
    bool get_loop() const { return _loop; }
    void set_loop(bool loop) { _loop = loop; }

    void play();  // from the beginning, if the clip has ended
    void pause() { _isPlaying = false; }
    void stop();  // and back to the beginning
    bool isPlaying() const { return _isPlaying; }

private:
    class Motion;
    void advance(double seconds);
    void show(int frame);

    std::vector<Ref<Texture>> _frames;
    Ref<Animated> _motion;
    double _framesPerSecond;
    double _time = 0;
    int _current = 0;
    bool _loop = true;
    bool _isPlaying = true;
};

}  // namespace korvadia
