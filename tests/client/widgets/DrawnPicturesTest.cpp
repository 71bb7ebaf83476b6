/*
 * Shows a particle image and a drawn circle in turn and checks that each gives the same pixels
 * before and after a lost context.
 */
#include "client/ui/ThemeFixture.h"
#include "foundation/ImageUtils.h"
#include "stage/Bitmap.h"
#include "stage/Image.h"
#include "ui/particles/ParticleTextureFactory.h"

namespace korvadia {
namespace {

using DrawnPictures = ThemeFixture;

TEST_F(DrawnPictures, ComeBackAfterALostGpu) {
    const auto empty = stage.readPixels();
    const GradientStop green[]{{0x00ff00}};
    for (const auto& picture :
         {make<Image>(ParticleTextureFactory::makeTexture()), ContainerUtils::createCircleImage(20, 0, 90, green)}) {
        stage.addChild(picture);
        const auto shown = stage.readPixels();
        EXPECT_NE(shown, empty);
        window.loseContext();
        EXPECT_EQ(stage.readPixels(), shown);
        // `empty` was read once, before the loop, so the stage must be bare again for the next
        // picture.
        picture->removeFromParent();
    }
}

}  // namespace
}  // namespace korvadia
