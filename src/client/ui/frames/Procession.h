#pragma once

#include <string>

#include "controls/Control.h"

namespace korvadia {

class AssetLoadedImage;
class Quad;

// A row of figures at the foot of a screen: soldiers at the wall, farmers at the farm. Where the screen leaves room,
// the figures are clear: on clay or, on parchment, as if drawn in ink. Otherwise, and until the screen has been read,
// they are faint, and hidden on parchment. On a dark screen, palmettes fill the free room above the clay.
class Procession : public Control {
public:
    enum class Ground { GLAZE, PARCHMENT };

    Procession(std::string_view screenId, Ground ground, Control& screen);

    // Places the figures over the whole width of the area: at its lower edge, or above what stands there.
    void placeOn(const Rect& area);
    bool get_isClear() const { return _isClear; }

    static std::string of(std::string_view screenId);

protected:
    void draw() override;

private:
    void onUpdated(const Control& control);
    void onSettled();
    double highestFoot() const;
    struct Content {
        std::vector<Rect> boxes;
        double endOfLists = 0;  // the lowest edge of all lists and scroll areas
        bool isBlank = false;   // a page or list has not been read yet, or has a background of its own
    };
    void collect(const DisplayObject& view, Content& found) const;
    void collectPage(const DisplayObject& page, Content& found) const;
    struct Room {
        double top, bottom;
    };
    std::optional<Room> findRoom(const std::vector<Rect>& boxes) const;
    double findFoot(const Content& content) const;
    void showPalmettes(double room);

    const Ground _ground;
    Control& _screen;
    Rect _area;
    bool _isPageNew = false;
    bool _isClear = false;
    Quad* _clay;
    AssetLoadedImage* _figures;
    DisplayObject *_rim, *_palmettes, *_upperRim;
    const double _rowOfPalmettes;
};

}  // namespace korvadia
