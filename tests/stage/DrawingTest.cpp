#include "stage/StageFixture.h"

namespace korvadia {
namespace {

struct Drawing : StageFixture {};

TEST_F(Drawing, ShowsColoursAndPictures) {
    stage.set_background(0x204060);
    auto* quad = stage.add<Quad>(20, 10, 0xff0000);
    quad->place(10, 10);
    std::vector<std::uint8_t> pixels;
    for (int i = 0; i < 16; ++i)
        for (int v : {i * 16, 255 - i * 16, 0, 255}) pixels.push_back(v);
    auto* image = stage.add<Image>(Texture::fromPixels(4, 4, pixels));
    image->place(40, 40);
    image->set_scale(4);
    EXPECT_EQ(pixel(0, 0), 0x204060u);
    EXPECT_EQ(pixel(10, 10), 0xff0000u);
    EXPECT_EQ(pixel(29, 19), 0xff0000u);
    EXPECT_EQ(pixel(30, 20), 0x204060u);
}

}  // namespace
}  // namespace korvadia
