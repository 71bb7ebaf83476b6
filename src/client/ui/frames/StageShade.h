#pragma once

#include "stage/Image.h"

namespace korvadia {

// Dims everything below it in the whole window, and takes its touches. Its parent must stand at the stage's origin.
class StageShade : public Quad {
public:
    explicit StageShade(double alpha, bool stillsAll = true);  // false: things below it may go on moving

    // Animations below such a shade should rest. The stage raises MOVED when a shade has appeared or gone.
    static constexpr EventId<> MOVED{"StageShade.MOVED"};
    static bool liesOver(const Stage& stage);

protected:
    void onEnterStage() override;
    void onLeaveStage() override;

private:
    void fit();
    void tellMoved();

    const bool _stillsAll;
};

}  // namespace korvadia
