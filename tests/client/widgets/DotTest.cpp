/*
 * Checks that an image made from the particle texture factory changes the stage's pixels and comes
 * back identical after the window loses its graphics context.
 */
#include "client/ui/ThemeFixture.h"
#include "stage/Image.h"
#include "ui/particles/ParticleTextureFactory.h"

namespace korvadia {
namespace {

using Dot = ThemeFixture;

TEST_F(Dot, ComesBackAfterALostGpu) {
    const auto empty = stage.readPixels();
    stage.add<Image>(ParticleTextureFactory::makeTexture());
    const auto shown = stage.readPixels();
    EXPECT_NE(shown, empty);
    window.loseContext();
    EXPECT_EQ(stage.readPixels(), shown);
}

}  // namespace
}  // namespace korvadia
