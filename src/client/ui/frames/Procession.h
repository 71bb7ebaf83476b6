#pragma once

#include <string>

#include "controls/Control.h"

namespace korvadia {

class AssetLoadedImage;
class Quad;

// Who passes by at the foot of a screen: soldiers at the wall, farmers at the farm. Where nothing of the screen reaches
// down to them they can be seen clearly, on clay or as if drawn in ink; else they are faint. On a dark screen,
// palmettes fill what is free above the clay.
class Procession : public Control {
public:
    enum class Ground { GLAZE, PARCHMENT };
    // Bubbles from a screen that has placed its content, with what is below that, in pixels.
    static constexpr EventId<double> FOOT_COVERED{"footCovered"};

    Procession(std::string_view screenId, Ground ground, Control& screen);

    // Over the whole width, at the lower edge or above what stands there.
    void placeOn(const Rect& area);
    bool get_isClear() const { return _isClear; }

    static std::string of(std::string_view screenId);

protected:
    void draw() override;

private:
    void lookAgain() { invalidate(LAYOUT); }
    double highestFoot() const;
    void collectContent(DisplayObject& view, std::vector<Rect>& found);
    struct Room {
        double top, bottom;
    };
    std::optional<Room> findRoom(const std::vector<Rect>& content) const;
    double findFoot(const std::vector<Rect>& content) const;
    void showPalmettes(double room);

    const Ground _ground;
    Control& _screen;
    Rect _area;
    double _foot = 0;
    bool _isClear = false;
    Quad* _clay;
    AssetLoadedImage* _figures;
    DisplayObject *_rim, *_palmettes, *_upperRim;
    const double _rowOfPalmettes;
};

}  // namespace korvadia
