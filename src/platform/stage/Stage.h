#pragma once

#include <memory>
#include <span>
#include <string>
#include <vector>

#include "core/Signal.h"
#include "stage/Animation.h"
#include "stage/Color.h"
#include "stage/Container.h"

namespace korvadia {

enum class TouchPhase;
struct Touch;
class ViewLife;
class Window;

// The root of the display tree, and what moves and draws it. A frame in which nothing changed is not drawn.
class Stage : public Container {
public:
    // The signal of each tick. The stage doesn't tick while nobody listens and nothing moves on the clock.
    class FrameSignal : public Signal<double> {
    public:
        explicit FrameSignal(Stage& stage) : _stage(stage) {}
        template <class T, class Handler>
        void add(T* listener, Handler handler) {
            Signal::add(listener, std::move(handler));
            heard();
        }
        template <class T, class Handler>
        void addOnce(T* listener, Handler handler) {
            Signal::addOnce(listener, std::move(handler));
            heard();
        }

    private:
        void heard();
        Stage& _stage;
    };

    explicit Stage(Window& window);
    ~Stage() override;
    static Stage& current();
    static Stage* latest();  // null: there is no stage

    double get_stageWidth() const;
    double get_stageHeight() const;
    // The stage's size in pixels, and the rectangle of the window in which it is shown.
    void setSize(double width, double height, const Rect& viewport);

    Rect get_windowArea() const;            // the whole window in the stage's coordinates; all of it takes touches
    double get_contentScale() const;        // pixels of the window to one of the stage
    Rect inWindow(const Rect& area) const;  // in pixels of the window
    Point fromWindow(Point at) const;

    // Ticks a second: many while something brisk runs on the clock, else few.
    static constexpr int CALM_RATE = 12, BRISK_RATE = 60;
    int get_frameRate() const;
    void set_background(Color color);
    // Shows a view above everything, without making it a part of the stage. It takes no touches.
    void set_cover(Ref<DisplayObject> cover);
    DisplayObject* get_cover() const;

    AnimationClock& clock();
    // While the stage is stopped, its animation clock stands still, and only an exposed window is drawn again.
    void start();
    void stop();
    bool isRunning() const;

    // Each frame in this order: the animation clock, `onFrame`, `validate`, drawing.
    FrameSignal onFrame{*this};  // at every tick, with the seconds since the last one
    Signal<> validate;           // controls bring themselves up to date
    Signal<> resized;            // the stage or its window area
    Signal<> contextCreated;     // the GPU had lost everything, and the stage's pictures are back

    // Tells `life` of each view that enters or leaves the stage; several are told in the order of adding.
    void addLife(ViewLife* life);
    void removeLife(ViewLife* life);

    // Has `validate` run soon, without waiting for the next tick. Draws only if something has changed.
    void requestFrame();
    // Advances the stage by so many seconds and draws if something has changed. The loop does this by itself; tests and
    // tools may do it, too.
    void step(double seconds);
    void savePicture(const std::string& path);
    Color pixelAt(int x, int y);                      // a pixel of the window, drawn anew
    std::vector<Color> readPixels();                  // all pixels, row by row from the top
    std::vector<Color> readPixels(const Rect& area);  // the pixels of this part of the stage; only the part is drawn
    // Frames are counted as usual, but drawn only when their pixels are read: tools get on much faster.
    void set_paintsOnDemand(bool onDemand);
    int get_drawnFrames() const;
    int get_drawCalls() const;  // of the last drawn frame

    // What a finger does, at a place of the stage. The window reports fingers, and so do tests.
    struct Finger {
        int id;
        TouchPhase phase;
        Point position;
    };
    void touch(std::span<const Finger> fingers, double time, bool shift = false, bool control = false);
    void touch(int id, TouchPhase phase, Point position, double time);

    std::span<const Touch> touches() const;  // the fingers that are down
    // Another page has opened. For half a second, the place of the last touch takes no touches: a second tap there
    // would be meant for the page before.
    void pageTurned();

    Rect localBounds() const override;
    DisplayObject* hitTest(Point local, bool forTouch = true) override;

private:
    friend class Container;
    friend class DisplayObject;
    friend class Painter;
    static void eachLife(void (ViewLife::*tell)(EventSource&), DisplayObject& view);
    void enter(DisplayObject& view);
    void leave(DisplayObject& view, bool dispose);
    void tellLeaving(DisplayObject& view);
    static void collect(DisplayObject& view, std::vector<Ref<DisplayObject>>& all);
    void noteChange(DisplayObject* inside);  // outdates the pictures that `inside` and its parents keep

    struct State;
    std::unique_ptr<State> _state;
};

}  // namespace korvadia
