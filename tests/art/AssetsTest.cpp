/*
 * Checks the built pictures of each density class. Before each test, `SetUp` reads the atlases of
 * the class and of the map; `read` checks how the pictures lie on their page and gathers them in
 * `regions`. The tests then hold the metadata and the download list against these regions and the
 * files on disk. One more test, without the fixture, looks into the credits.
 */
#include <gtest/gtest.h>

#include <boost/json.hpp>
#include <filesystem>
#include <fstream>
#include <map>
#include <pugixml.hpp>
#include <set>
#include <vector>

#include "stage/Atf.h"

namespace korvadia {
namespace {

namespace fs = std::filesystem;

const fs::path assets = KORVADIA_SOURCE "/build/assets";

std::string contents(const fs::path& file) {
    std::string bytes(fs::file_size(file), '\0');
    // The text already has the size of the file, so one read fills it. `file_size` throws if the
    // file doesn't exist.
    std::ifstream(file, std::ios::binary).read(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    return bytes;
}

struct Region {
    // The name of the XML file, by which the clip test tells atlases apart.
    std::string atlas;
    int width = 0, height = 0;  // the size of the whole picture
};

// The pictures that the client finds for a density class, including the map's.
class DensityClass : public testing::TestWithParam<const char*> {
protected:
    void SetUp() override {
        // A fatal failure here or in `read` keeps the test's body from running, so the tests can
        // rely on regions that were read.
        ASSERT_TRUE(fs::exists(assets / "image")) << "build the target art first";
        for (const char* folder : {GetParam(), "map"})
            for (const auto& entry : fs::directory_iterator(assets / "image" / folder)) {
                if (entry.path().extension() == ".xml") read(entry.path());
                if (entry.path().extension() == ".json") metadata = boost::json::parse(contents(entry.path()));
            }
    }

    void read(const fs::path& file) {
        const fs::path shipped = fs::path(file).replace_extension(".atf");
        // This size holds for a page that isn't shipped as .atf: its texture only has to exist as
        // a .gz among the downloads and isn't opened.
        int pageWidth = 4096, pageHeight = 4096;
        if (fs::exists(shipped)) {
            const std::string bytes = contents(shipped);
            const AtfTexture page = readAtf({reinterpret_cast<const std::uint8_t*>(bytes.data()), bytes.size()});
            // A shipped page must carry both formats; if either is empty, this fails.
            EXPECT_FALSE(page.s3tc.empty() || page.etc2.empty()) << shipped;
            pageWidth = page.width, pageHeight = page.height;
        } else {
            const fs::path fetched = assets / "download/android" / GetParam() / (shipped.filename().string() + ".gz");
            EXPECT_TRUE(fs::exists(fetched)) << file << " has no texture";
        }
        pugi::xml_document document;
        ASSERT_TRUE(document.load_file(file.c_str()));
        // A page of 4096 x 4096 has 1024 columns and 1'048'576 blocks.
        const int columns = pageWidth / 4;
        // which blocks of 4 x 4 pixels are taken, as no two pictures may share one
        std::vector<bool> taken(columns * pageHeight / 4);
        for (const auto& part : document.first_child().children("SubTexture")) {
            auto number = [&](const char* name) { return part.attribute(name).as_int(); };
            const std::string name = part.attribute("name").value();
            const int x = number("x"), y = number("y"), w = number("width"), h = number("height");
            // Besides the alignment, this keeps the block numbers below within `taken`, so it has
            // to end the reading instead of going on.
            ASSERT_TRUE(x % 4 == 0 && y % 4 == 0 && w > 0 && h > 0 && x + w <= pageWidth && y + h <= pageHeight)
                << name;
            bool isFree = true;
            // Blocks covered only in part count as taken: y = 8 and h = 6 take the rows 2 and 3.
            // The loops don't stop at the first clash, so all blocks get marked and a picture is
            // reported once.
            for (int v = y / 4; v * 4 < y + h; ++v)
                for (int u = x / 4; u * 4 < x + w; ++u) {
                    isFree &= !taken[v * columns + u];
                    taken[v * columns + u] = true;
                }
            EXPECT_TRUE(isFree) << name << " lies on another picture";
            // Without a frame size, the picture's size on the page is that of the whole picture.
            const Region region{file.filename(), part.attribute("frameWidth").as_int(w),
                                part.attribute("frameHeight").as_int(h)};
            // Names must be unique across all atlases of the class and the map together, as
            // `emplace` refuses a second one.
            EXPECT_TRUE(regions.emplace(name, region).second) << name << " is there twice";
        }
    }

    std::map<std::string, Region> regions;
    boost::json::value metadata;
};

TEST_P(DensityClass, StretchedPicturesHaveAMiddle) {
    for (const auto& [name, value] : metadata.at("scale9Images").as_object()) {
        auto number = [&](const char* key) { return value.at(key).to_number<int>(); };
        // A name that is in no atlas gets an empty region of width 0 here, so the expectations
        // below fail for it.
        const Region& region = regions[name];
        // Something must remain on both sides of the middle. In a width of 30, x = 10 with a width
        // of 10 passes, as 20 < 30, but a width of 20 leaves no right edge.
        EXPECT_TRUE(number("rectX") > 0 && number("rectWidth") > 0 &&
                    number("rectX") + number("rectWidth") < region.width)
            << name;
        EXPECT_TRUE(number("rectY") > 0 && number("rectHeight") > 0 &&
                    number("rectY") + number("rectHeight") < region.height)
            << name;
    }
    for (const auto& [name, value] : metadata.at("scale3Images").as_object()) {
        // The third part is what the first two leave of the width, and it must not be empty.
        const int first = value.at("firstRegionSize").to_number<int>(),
                  second = value.at("secondRegionSize").to_number<int>();
        EXPECT_TRUE(first > 0 && second > 0 && first + second < regions[name].width) << name;
    }
}

TEST_P(DensityClass, ClipsKeepTheirFramesTogether) {
    std::map<std::string, std::set<std::string>> atlases;
    for (const auto& [name, region] : regions)
        for (const auto& prefix : metadata.at("movieclips").as_array())
            if (name.starts_with(std::string_view(prefix.as_string()))) {
                atlases[std::string(prefix.as_string())].insert(region.atlas);
                // After the prefix only digits may follow: for "walk", "walk12" is a frame and
                // "walk_a" fails.
                EXPECT_EQ(name.find_first_not_of("0123456789", prefix.as_string().size()), name.npos)
                    << name << " is no frame";
            }
    // A prefix without any picture never gets an entry in `atlases`, so the sizes differ.
    EXPECT_EQ(atlases.size(), metadata.at("movieclips").as_array().size());
    for (const auto& [clip, files] : atlases) EXPECT_EQ(files.size(), 1u) << clip;
}

TEST_P(DensityClass, ListsWhatIsFetched) {
    const auto list = boost::json::parse(contents(assets / "resource_files" / (GetParam() + std::string(".json"))));
    for (const auto& file : list.at("files").as_array()) {
        // Only the file name of the listed path counts here; the folder is always that of the
        // class's downloads.
        const fs::path path(std::string_view(file.at("relative_path").as_string()));
        const fs::path served = assets / "download/android" / GetParam() / path.filename();
        ASSERT_TRUE(fs::exists(served)) << path;
        EXPECT_EQ(file.at("size").to_number<std::uintmax_t>(), fs::file_size(served)) << path;
        EXPECT_TRUE(file.at("url").as_string().ends_with(path.filename().string()));
    }
    // The list must be empty for HDPI, and must not be for the other classes.
    EXPECT_EQ(list.at("files").as_array().empty(), GetParam() == std::string("HDPI"));
}

TEST(Credits, NameTheSilhouettesThatAreUsed) {
    const std::string credits = contents(assets / "licences/CREDITS.md");
    // If the phrase is missing, `substr` throws and the test fails. The space and the comma in the
    // searches below make sure that a whole name is matched, not part of a longer one.
    const std::string used = credits.substr(credits.find("these silhouettes:"));
    EXPECT_NE(used.find(" greek-temple,"), used.npos);
    EXPECT_EQ(used.find(" 3d-glasses,"), used.npos);
}

// The class becomes part of each test's name, in place of a number.
INSTANTIATE_TEST_SUITE_P(All, DensityClass, testing::Values("HDPI", "MDPI", "LDPI"),
                         [](const auto& tested) { return std::string(tested.param); });

}  // namespace
}  // namespace korvadia
