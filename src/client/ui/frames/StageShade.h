#pragma once

#include "stage/Image.h"

namespace korvadia {

// Dims all that lies below it in the whole window, and takes its touches. Its parent stands at the stage's origin.
class StageShade : public Quad {
public:
    explicit StageShade(double alpha, bool stillsAll = true);  // false: it stays when it is hidden

    // What moves by itself below such a shade should rest. The stage raises MOVED when one has come or gone.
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
