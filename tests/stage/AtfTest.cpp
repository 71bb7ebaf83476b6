/*
 * Checks that writeAtf and readAtf agree, and that readAtf holds up against broken input. The
 * fixture writes one good file of 16 x 8 with two block families; the tests read it back, cut it
 * short at each length or change single bytes. A texture that was read holds views into the file's
 * bytes, not copies, so the file must outlive it.
 */
#include "stage/Atf.h"

#include <gtest/gtest.h>

#include <numeric>
#include <stdexcept>

namespace korvadia {
namespace {

struct AtfFile : testing::Test {
    std::vector<std::uint8_t> s3tc = blocks(1), etc2 = blocks(7);
    std::vector<std::uint8_t> file = writeAtf({16, 8, s3tc, etc2});

    static std::vector<std::uint8_t> blocks(std::uint8_t first) {
        // 16 * 8 = 128 bytes, one per pixel. The values run from 1 to 128 for s3tc and from 7 to
        // 134 for etc2, so swapped families would be noticed.
        std::vector<std::uint8_t> all(16 * 8);
        std::iota(all.begin(), all.end(), first);
        return all;
    }
    static std::vector<std::uint8_t> copy(std::span<const std::uint8_t> bytes) { return {bytes.begin(), bytes.end()}; }
};

TEST_F(AtfFile, KeepsEachFamilysBlocks) {
    const AtfTexture texture = readAtf(file);
    EXPECT_EQ(texture.width, 16);
    EXPECT_EQ(texture.height, 8);
    EXPECT_EQ(copy(texture.s3tc), s3tc);
    EXPECT_EQ(copy(texture.etc2), etc2);
}

TEST_F(AtfFile, MayLeaveOutAFamily) {
    const auto small = writeAtf({16, 8, {}, etc2});
    EXPECT_TRUE(readAtf(small).s3tc.empty());
    EXPECT_EQ(copy(readAtf(small).etc2), etc2);
    EXPECT_THROW(readAtf(writeAtf({16, 8, {}, {}})), std::runtime_error);
}

TEST_F(AtfFile, RefusesEveryCutFile) {
    for (std::size_t length = 0; length < file.size(); ++length) {
        const std::vector<std::uint8_t> cut(file.begin(),
                                            // in a heap block of its own, so that the sanitizer notices reads beyond it
                                            file.begin() + length);
        EXPECT_THROW(readAtf(cut), std::runtime_error) << length;
    }
}

// Whatever value a byte of the headers has, the blocks must lie inside the file.
TEST_F(AtfFile, SurvivesDamagedHeaders) {
    // Each of the first 32 bytes takes all 256 values, one byte at a time. Refusing the file is as
    // good as reading it; only a view outside the file fails.
    for (std::size_t at = 0; at < 32; ++at)
        for (int value = 0; value < 256; ++value) {
            auto damaged = file;
            damaged[at] = std::uint8_t(value);
            try {
                for (auto part : {readAtf(damaged).s3tc, readAtf(damaged).etc2}) {
                    // An absent family has no place in the file to compare.
                    if (part.empty()) continue;
                    EXPECT_GE(part.data(), damaged.data());
                    EXPECT_LE(part.data() + part.size(), damaged.data() + damaged.size());
                }
            } catch (const std::runtime_error&) {
            }
        }
}

TEST_F(AtfFile, RefusesWhatCannotBeWritten) {
    // 12 is no power of two, and 12 x 8 would take 96 bytes instead of 128. Below, 32 x 8 would
    // need 256.
    EXPECT_THROW(writeAtf({12, 8, s3tc, etc2}), std::runtime_error);
    EXPECT_THROW(writeAtf({32, 8, s3tc, etc2}), std::runtime_error);
}

}  // namespace
}  // namespace korvadia
