#pragma once

#include "controls/ScrollBar.h"
#include "controls/ViewPort.h"
#include "stage/Tween.h"

namespace korvadia {

class Touches;
struct Touch;
struct Wheel;

// Shows a part of something larger, which the player drags, throws or turns with the wheel. Durations are in seconds.
class Scroller : public Control {
public:
    // The events come in this order: BEGIN_INTERACTION, SCROLL_START, SCROLL, END_INTERACTION, SCROLL_COMPLETE. Each
    // start is followed by one complete, after the throw, and when no finger holds the content any more.
    static constexpr EventId<> SCROLL_START{"scrollStart"};
    static constexpr EventId<> SCROLL{"scroll"};  // after every change of position
    static constexpr EventId<> SCROLL_COMPLETE{"scrollComplete"};
    // bubbles: the scroller's size, or how far it can scroll, may have changed
    static constexpr EventId<> MEASURED{"measured"};

    enum class Policy { automatic, on, off };  // automatic: scrolls if there is more than fits
    enum class Bars { floating, fixed, none };

    explicit Scroller(std::string styleName = {});
    ~Scroller() override;

    void set_viewPort(Ref<DisplayObject> viewPort);
    void contentResized();  // for a content that is no control: it can't tell this by itself
    DisplayObject* get_viewPort() const { return _viewPort.get(); }
    // Lies above the view port and does not scroll.
    void addRawChild(Ref<DisplayObject> child);

    // Stored as given, and limited in the next pass.
    double get_horizontalScrollPosition() const { return _across.position; }
    void set_horizontalScrollPosition(double position) { setPosition(_across, position); }
    double get_verticalScrollPosition() const { return _down.position; }
    void set_verticalScrollPosition(double position) { setPosition(_down, position); }
    double get_maxHorizontalScrollPosition() const { return _across.most; }
    double get_maxVerticalScrollPosition() const { return _down.most; }

    // NOT_SET leaves a direction as it is. `seconds`: 0 jumps, empty takes the usual time. The position is kept within
    // the content.
    void scrollToPosition(double horizontal, double vertical, std::optional<double> seconds = {});
    void scrollToPageIndex(int horizontal, int vertical, std::optional<double> seconds = {});
    void stopScrolling();
    bool isScrolling() const { return _isScrolling; }

    void set_horizontalScrollPolicy(Policy policy) { setPolicy(_across, policy); }
    void set_verticalScrollPolicy(Policy policy) { setPolicy(_down, policy); }
    Policy get_horizontalScrollPolicy() const { return _across.policy; }
    Policy get_verticalScrollPolicy() const { return _down.policy; }
    void set_scrollBars(Bars bars) { change(_bars, bars, STYLES); }
    void set_clipsContent(bool clips) { change(_clipsContent, clips, STYLES); }
    void set_padding(const Insets& padding) { change(_padding, padding, SIZE); }
    const Insets& get_padding() const { return _padding; }
    // Inside, the padding scrolls with the content, which is then seen up to the edges.
    void set_isPaddingInside(bool isInside) { change(_isPaddingInside, isInside, SIZE); }
    void set_snapsToPixels(bool snaps) { _snapsToPixels = snaps; }
    void set_maxThrowSpeed(double pixelsPerMs) { _maxThrowSpeed = pixelsPerMs; }

    // Has the scroller stop at whole pages, each as large as the view. A throw leads one page further if it is at least
    // as fast as the least velocity below.
    void set_snapsToPages(bool snaps) { change(_snapsToPages, snaps, SIZE); }
    double get_pageWidth() const { return _across.view; }
    int get_horizontalPageIndex() const { return _across.pageIndex; }
    void set_pageThrowDuration(double seconds) { _pageThrowDuration = seconds; }
    void set_minPageThrowVelocity(double inchesPerSecond) { _minPageThrowVelocity = inchesPerSecond; }

    void touchTaken(int touchId) override;

protected:
    void initialize() override;
    void draw() override;
    void onLeaveStage() override;
    virtual void onTouch(const Touches& touches);
    virtual void onWheel(const Wheel& wheel, Event& event);

    // Moves the position and a scroll under way, when rows above the view turn out to be of another size: what is seen
    // stays in place.
    void shiftContent(double across, double down);
    Rect get_view() const;

private:
    // One direction.
    struct Axis {
        double position = 0, most = 0;
        double view = 0;  // what is seen of the content
        Policy policy = Policy::automatic;
        int pageIndex = 0;
        Ref<ScrollBar> bar;

        bool isDragged = false;
        double touch = 0;          // where the finger was when the drag began
        double touchPosition = 0;  // and the position then
        double speed = 0;          // of the finger, in pixels a ms

        enum { RESTS, GLIDES, SPRINGS } motion = RESTS;
        double from = 0, to = 0, time = 0, duration = 0;  // of a glide, in ms
        Ease ease = nullptr;
        double bound = 0, away = 0, awaySpeed = 0;  // the state at the beginning of a spring's movement

        bool isOutside() const { return position < 0 || position > most; }
        double limited(double at) const { return std::max(0.0, std::min(most, at)); }
        int lastPage() const;
        int nearestPage(double at) const;
        bool keepWithin();
        bool canScroll() const { return policy == Policy::on || (policy == Policy::automatic && most > 0); }
    };
    class Movement;
    class Opening;
    struct Sample {
        double time;
        Point at;
    };

    void setPosition(Axis& axis, double position);
    void setPolicy(Axis& axis, Policy policy);
    void moved();
    ViewPort::Fit fitFor(const Axis& axis, const ViewPort& viewPort) const;
    double snapped(double at) const { return _snapsToPixels ? std::round(at) : at; }
    void placeContent();
    void measure();
    void refreshBars();
    void layoutBars();
    void fadeBars(double alpha);

    void catchTouch(const Touch& touch);
    void drag(const Touch& touch);
    void letGo();
    void throwAxis(Axis& axis);
    void settle(Axis& axis, double speed);
    void glide(Axis& axis, double to, double seconds, Ease ease);
    void start();
    void completeIfAtRest();
    void advance(double ms);
    bool advance(Axis& axis, double ms);
    bool isMoving() const { return _across.motion != Axis::RESTS || _down.motion != Axis::RESTS; }
    double coordinate(const Axis& axis, Point at) const { return &axis == &_across ? at.x : at.y; }

    Axis _across, _down;
    Container* _window;
    Ref<DisplayObject> _viewPort;
    Ref<Movement> _movement;
    Insets _padding;
    Bars _bars = Bars::floating;
    double _maxThrowSpeed = 6;
    double _pageThrowDuration = 0.5, _minPageThrowVelocity = 5;
    int _touchId = -1;
    std::vector<Sample> _samples;
    bool _isScrolling = false, _isMeasuring = false;
    bool _clipsContent = true, _snapsToPixels = true, _snapsToPages = false, _isPaddingInside = false;
};

}  // namespace korvadia
