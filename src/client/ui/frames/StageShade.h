#pragma once

#include "stage/Image.h"

namespace korvadia {

// Dims all that lies below it in the whole window, and takes its touches. Its parent stands at the stage's origin.
class StageShade : public Quad {
public:
    explicit StageShade(double alpha);

protected:
    void onEnterStage() override;
    void onLeaveStage() override;

private:
    void fit();
};

}  // namespace korvadia
