#pragma once

#include <gtest/gtest.h>

#include "core/Loop.h"
#include "stage/Image.h"
#include "stage/Stage.h"
#include "stage/Touch.h"
#include "support/OffscreenWindow.h"

namespace korvadia {

// A small stage whose frames are stepped by hand.
struct StageFixture : testing::Test {
    StageFixture() { loop.drive(0); }

    Color pixel(int x, int y) {
        stage.step(0);
        return stage.pixelAt(x, y);
    }

    Loop loop;
    OffscreenWindow window{100, 80};
    Stage stage{window};
};

}  // namespace korvadia
