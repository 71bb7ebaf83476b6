/*
 * Checks how bytes become pixels and how an address becomes a picture. The decoder gets PNG, WebP
 * and JPEG data directly, whole or cut in half, and data that is no usable picture. The loader
 * fetches from a local server, and its two listeners write into one list, so a single comparison
 * covers the kind, number and order of the answers.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <webp/encode.h>

#include "core/Text.h"
#include "device/CurlHttp.h"
#include "device/Fixture.h"
#include "device/PictureLoader.h"
#include "device/Server.h"

namespace korvadia {

using httplib::Request;
using httplib::Response;
using testing::ElementsAre;

namespace {

// A picture of two pixels, half-transparent red and green, and the same with a claimed size of 60,000 x 60,000.
const std::string PNG =
    fromBase64("iVBORw0KGgoAAAANSUhEUgAAAAIAAAABCAYAAAD0In+KAAAAEUlEQVR42mP4z8DQwPCf4T8ADn0DfpcZDN4AAAAASUVORK5CYII=");
const std::string HUGE_PNG =
    fromBase64("iVBORw0KGgoAAAANSUhEUgAA6mAAAOpgCAYAAACA0nVCAAAAEUlEQVR42mP4z8DQwPCf4T8ADn0DfpcZDN4AAAAASUVORK5CYII=");

std::string asWebP() {
    // Red with alpha 128 and green with alpha 255, not yet multiplied. Lossless encoding keeps
    // these values exact, and the stride of 8 is two pixels of four bytes.
    const std::uint8_t pixels[]{255, 0, 0, 128, 0, 255, 0, 255};
    std::uint8_t* bytes = nullptr;
    const std::size_t size = WebPEncodeLosslessRGBA(pixels, 2, 1, 8, &bytes);
    const std::string file(reinterpret_cast<const char*>(bytes), size);
    // The encoder allocated this buffer, so it goes back to the WebP library once the string holds
    // a copy.
    WebPFree(bytes);
    return file;
}

struct LoadersTest : testing::Test, Listener {
    test::Machine machine;
    test::Server server;
    Sleeper sleeper{machine.loop};
    CurlHttp http{machine.loop, sleeper};
    std::vector<std::string> heard;

    void onPicture(Picture& picture) { heard.push_back(std::to_string(picture.width) + " wide"); }
    void onNoPicture(const std::string& cause) { heard.push_back(cause); }
};

}  // namespace

TEST(PictureTest, DecodesPixelsMultipliedByTheirAlpha) {
    for (const auto& file : {PNG, asWebP()}) {
        const Picture picture = decodePicture(file);
        EXPECT_EQ(picture.width, 2);
        EXPECT_EQ(picture.height, 1);
        // Red becomes 255 * 128 / 255 = 128, while the opaque green stays at 255.
        EXPECT_THAT(picture.pixels, ElementsAre(128, 0, 0, 128, 0, 255, 0, 255));
        // Half a file must give no picture at all, not one with its lower part missing.
        EXPECT_TRUE(decodePicture(file.substr(0, file.size() / 2)).isEmpty());
    }
    const test::Folder folder;
    const DesktopFiles samples(KORVADIA_SOURCE "/tests/fuzz/picture", folder.path);
    const std::string jpeg = samples.read({File::Application, "small.jpg"});
    EXPECT_EQ(decodePicture(jpeg).width, 17);
    // JPEG has no transparency, so the fourth byte of a pixel has to be filled with 255.
    EXPECT_EQ(decodePicture(jpeg).pixels.at(3), 255);
    EXPECT_TRUE(decodePicture(jpeg.substr(0, jpeg.size() / 2)).isEmpty());
    // The claimed size would need 60,000 * 60,000 * 4 bytes, about 14.4 GB. Like text and empty
    // input, it must end in an empty picture and not in an exception.
    for (const auto& file : {HUGE_PNG, std::string("<html>"), std::string()})
        EXPECT_TRUE(decodePicture(file).isEmpty());
}

TEST(PictureTest, SixteenBitsWithoutAGammaAreAsBrightAsEight) {
    const std::string file =
        fromBase64("iVBORw0KGgoAAAANSUhEUgAAAAEAAAABEAIAAADA54+dAAAAD0lEQVR4nGNwcGhoOHAAAAiHAwGzcb3TAAAAAElFTkSuQmCC");
    // Some decoders, such as libpng's simplified reader, take such samples for linear light and
    // brighten them. 0x40 would then come out as about 0x89.
    EXPECT_THAT(decodePicture(file).pixels, ElementsAre(0x40, 0x80, 0xc0, 255));
}

TEST_F(LoadersTest, APictureComesOnceOrFails) {
    server->Get("/flag.png", [](const Request&, Response& response) { response.set_content(PNG, "image/png"); });
    // The header claims a PNG, so the loader can refuse this page only by looking at its bytes.
    server->Get("/page", [](const Request&, Response& response) { response.set_content("<html>", "image/png"); });
    PictureLoader loader({this, &LoadersTest::onPicture}, {this, &LoadersTest::onNoPicture});
    for (const char* path : {"/flag.png", "/page", "/missing"}) {
        loader.load(server.url(path));
        // Each answer arrives before the next load begins, which makes the order of the list
        // certain.
        machine.loop.settle();
    }
    EXPECT_THAT(heard, ElementsAre("2 wide", "This is no picture", "HTTP status 404"));

    loader.load(server.url("/flag.png"));
    loader.cancel();
    machine.loop.settle();
    // After cancel() neither listener is called, so the count stays at the three earlier answers.
    EXPECT_EQ(heard.size(), 3);
}

}  // namespace korvadia
