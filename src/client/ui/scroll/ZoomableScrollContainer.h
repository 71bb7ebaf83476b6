#pragma once

#include <array>

#include "controls/Scroller.h"
#include "core/Timer.h"

namespace korvadia {

// Shows a content of a fixed size that the player pans, throws and zooms: the town, the map. When the container gets
// another size, the middle stays in place. Points of the content are those at zoom 1.
class ZoomableScrollContainer : public Scroller {
public:
    enum Position { POSITION_CENTER, POSITION_TOP_LEFT };

    // The content's scale and place are the container's from now on.
    ZoomableScrollContainer(Ref<DisplayObject> viewport, int scrollWidth, int scrollHeight, int visibleWidth,
                            int visibleHeight);

    // New limits count from the next zoom on.
    double get_minZoom() const { return _minZoom; }
    void set_minZoom(double zoom);
    void set_maxZoom(double zoom) { _maxZoom = zoom; }
    // Has an effect only before the container is first drawn or moved.
    void set_startZoom(double zoom) { _startZoom = zoom; }
    void set_startPosition(Point centre) { _startPosition = centre; }

    double get_currentZoom() const { return _zoom; }
    Point get_currentScrollPosition() const;  // the content's point at the top left corner
    Point contentAt(Point local) const;
    bool isCentredOn(Point content) const;  // or as near to it as the content's edges allow

    // onScrollCompleteSignal follows at the end of the animation, or at once if nothing has to move; not after a jump.
    void moveTargetPointToPosition(double x, double y, Position position = POSITION_CENTER, bool animate = true);
    // Zooms so that the content under this point of the container stays there.
    void setFixedZoomAroundPoint(double zoom, Point zoomPoint);
    void multiplyZoomFactorAroundPoint(double factor, Point zoomPoint);

    void dispose() override;

    Signal<Point, double, bool, Point>
        onChange;  // position, zoom, whether the player is zooming, the way since the last
    Signal<> onScrollStartSignal, onScrollCompleteSignal;
    Signal<> onZoomCompleteSignal;  // a pinch has ended, or the wheel rests

protected:
    void draw() override;
    void onLeaveStage() override;
    void onTouch(const Touches& touches) override;
    void onWheel(const Wheel& wheel, Event& event) override;

private:
    struct Finger {
        int id;
        Point at;
    };
    using Pinch = std::array<Finger, 2>;

    void begin();
    Point get_scrolled() const { return {get_horizontalScrollPosition(), get_verticalScrollPosition()}; }
    Point scrolledFor(Point content, Point local) const;
    void put(Point content, Point local, double zoom, bool isZooming = false);
    double limited(double zoom) const { return std::min(std::max(zoom, _minZoom), _maxZoom); }
    void report(bool isZooming);
    void beginPinch(const Touches& touches);
    void followPinch(const Touches& touches);
    void endPinch(const Touch* remaining, double time);

    Ref<DisplayObject> _viewport;
    Point _size, _visible;
    double _zoom = 1, _minZoom = 0.35, _maxZoom = 1.75, _startZoom = 1;
    std::optional<Point> _startPosition;
    std::optional<Pinch> _pinch;
    Point _reported;
    bool _isPutting = false;
    Timer _wheelRest{this, [this] { onZoomCompleteSignal.dispatch(); }};
};

}  // namespace korvadia
