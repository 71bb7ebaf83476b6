#pragma once

#include "stage/Image.h"

namespace korvadia {

// Dims all that lies below it and takes its touches, also when the window becomes larger.
class StageShade : public Quad {
public:
    explicit StageShade(double alpha);

private:
    void fit();
};

}  // namespace korvadia
