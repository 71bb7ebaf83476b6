#pragma once

#include "controls/Control.h"

namespace korvadia {

// A strip of two ends and a repeated middle; by default the ribbon behind a screen's main button. A horizontal strip
// has whole tiles only, and so may be narrower than its set width.
class Scale3TiledImageContainer : public Control {
public:
    enum Direction { DIRECTION_HORIZONTAL, DIRECTION_VERTICAL };

    explicit Scale3TiledImageContainer(const std::string& leftImage = "banderole_left_image",
                                       const std::string& tiledImage = "banderole_tiled_image",
                                       const std::string& rightImage = "banderole_right_image",
                                       Direction direction = DIRECTION_HORIZONTAL);

    void set_width(double width) override;
    int get_leftImageHeight() const { return static_cast<int>(_leftImage->get_height()); }

protected:
    void draw() override;

private:
    DisplayObject *_leftImage, *_tiledImage, *_rightImage;
    Point _tile;
    Direction _direction;
};

}  // namespace korvadia
