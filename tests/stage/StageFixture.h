#pragma once

#include <gtest/gtest.h>

#include "core/Loop.h"
#include "stage/Gpu.h"
#include "stage/Image.h"
#include "stage/Stage.h"
#include "stage/Touch.h"
#include "support/OffscreenWindow.h"

namespace korvadia {

// Draws like a GPU, or in the way for software renderers. Create it before the stage.
struct OnRenderer {
    explicit OnRenderer(bool isGpu) { Gpu::treatsAllAsGpus = isGpu; }
    ~OnRenderer() { Gpu::treatsAllAsGpus = false; }
};

// A small stage. The test steps its frames.
struct StageFixture : testing::Test {
    explicit StageFixture(int width = 100, int height = 80) : window(width, height) { loop.drive(0); }

    Color pixel(int x, int y) { return stage.pixelAt(x, y); }

    Loop loop;
    OffscreenWindow window;
    Stage stage{window};
};

}  // namespace korvadia
