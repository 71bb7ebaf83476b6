#pragma once

#include "stage/Container.h"

namespace korvadia {

// Turns its contents around the vertical axis through its pivot. From behind, the contents are mirrored.
class TurningContainer : public Container {
public:
    double get_rotationY() const { return _rotationY; }
    void set_rotationY(double radians);  // kept between -π and π
    bool showsBack() const;

private:
    double _rotationY = 0;
};

}  // namespace korvadia
