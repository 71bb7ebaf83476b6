#pragma once

#include <memory>
#include <string>

#include "core/Signal.h"
#include "stage/Animation.h"
#include "stage/Color.h"
#include "stage/Container.h"

namespace korvadia {

class ViewLife;
class Window;

// The root of the display tree, and what moves and draws it. A frame in which nothing changed is not drawn.
class Stage : public Container {
public:
    explicit Stage(Window& window);
    ~Stage() override;
    static Stage& current();

    double get_stageWidth() const;
    double get_stageHeight() const;
    // The stage's size in pixels, and the rectangle of the window in which it is shown.
    void setSize(double width, double height, const Rect& viewport);

    int get_frameRate() const;
    void set_frameRate(int framesPerSecond);
    void set_background(Color color);

    AnimationClock& clock();
    // The engine's life. While it is stopped nothing is drawn and the animation clock stands still.
    void start();
    void stop();
    bool isRunning() const;

    // Each frame in this order: the animation clock, `onFrame`, `validate`, drawing.
    Signal<double> onFrame;  // seconds since the last one, at every tick of the frame rate
    Signal<> validate;       // controls bring themselves up to date
    Signal<> resized;
    Signal<> contextCreated;  // the GPU has lost everything, or is new

    // Follows the views that enter and leave, in the order of adding.
    void addLife(ViewLife* life);
    void removeLife(ViewLife* life);

    // Something looks different from now on.
    void requestFrame();
    // One step of this length, drawn if something changed. For tests and tools; the loop does it by itself.
    void step(double seconds);
    void savePicture(const std::string& path);
    int get_drawnFrames() const;
    int get_drawCalls() const;  // of the last drawn frame

    // Touches as the window reports them; tests play them too.
    void touch(int id, int phase, Point position, double time);

private:
    friend class Container;
    friend class DisplayObject;
    friend class Painter;
    struct State;
    std::unique_ptr<State> _state;
};

}  // namespace korvadia
