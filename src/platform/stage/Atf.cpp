/*
 * Turns the bytes of a texture file into sizes and block spans, and back. Reading goes through a
 * cursor that checks each step against what is left, and writing lays out the same fields in the
 * same order, so a change to one side needs the same change on the other. Input that doesn't fit
 * ends in an exception. No blocks are copied while reading, so the file's bytes must outlive the
 * texture.
 */
#include "stage/Atf.h"

#include <algorithm>
#include <bit>
#include <stdexcept>

namespace korvadia {

namespace {

// "ATF", four bytes that mark the long form of the header, the version and the length of the rest; then the format,
// both sizes as powers of two, the number of mip levels, and the blocks of each family behind their length.
constexpr std::uint8_t atfMark[] = {'A', 'T', 'F', 0, 0, 0, 0xFF, 3};
constexpr std::uint8_t atfCompressedWithAlpha = 5;
constexpr int atfLargestPower = 13;
enum AtfFamily { atfS3tc, atfPvrtc, atfEtc1, atfEtc2, atfFamilies };

class AtfReader {
public:
    explicit AtfReader(std::span<const std::uint8_t> left) : _left(left) {}

    // The check comes first, as first() and subspan() are undefined for a count beyond the span.
    std::span<const std::uint8_t> take(std::size_t count) {
        if (count > _left.size()) throw std::runtime_error("Texture file ends too early");
        const auto taken = _left.first(count);
        _left = _left.subspan(count);
        return taken;
    }
    std::uint8_t byte() { return take(1)[0]; }
    std::uint32_t length() {
        const auto b = take(4);
        return std::uint32_t(b[0]) << 24 | std::uint32_t(b[1]) << 16 | std::uint32_t(b[2]) << 8 | b[3];
    }

private:
    std::span<const std::uint8_t> _left;
};

// The highest byte goes first, as length() reads it: 300 becomes 0, 0, 1, 44.
void appendLength(std::vector<std::uint8_t>& out, std::size_t length) {
    for (int shift = 24; shift >= 0; shift -= 8) out.push_back(std::uint8_t(length >> shift));
}

// Powers from 2 to 13 pass, which gives sides from 4, one whole block, to 8192.
int sizeFromPower(int power) {
    if (power < 2 || power > atfLargestPower) throw std::runtime_error("Texture file of an unsupported size");
    return 1 << power;
}

// 16 bytes for 4 x 4 texels make one byte per texel, so 256 x 128 needs exactly 32768 bytes. An
// empty family passes.
void checkBlocks(const AtfTexture& texture, std::span<const std::uint8_t> blocks) {
    if (!blocks.empty() && blocks.size() != std::size_t(texture.width) * texture.height)
        throw std::runtime_error("Texture file whose blocks don't fit its size");
}

}  // namespace

AtfTexture readAtf(std::span<const std::uint8_t> file) {
    AtfReader reader(file);
    if (!std::ranges::equal(reader.take(std::size(atfMark)), atfMark)) throw std::runtime_error("Not a texture file");
    // The second reader ends where the header says, so a family can't reach into bytes behind the
    // body.
    AtfReader body(reader.take(reader.length()));
    if (body.byte() != atfCompressedWithAlpha) throw std::runtime_error("Texture file of an unsupported format");

    AtfTexture texture;
    texture.width = sizeFromPower(body.byte());
    texture.height = sizeFromPower(body.byte());
    if (body.byte() != 1) throw std::runtime_error("Texture file with mip levels");
    std::span<const std::uint8_t> blocks[atfFamilies];
    // Families that are not used must be read too, as each length tells where the next family
    // starts.
    for (auto& family : blocks) family = body.take(body.length());
    texture.s3tc = blocks[atfS3tc];
    texture.etc2 = blocks[atfEtc2];
    checkBlocks(texture, texture.s3tc);
    checkBlocks(texture, texture.etc2);
    if (texture.s3tc.empty() && texture.etc2.empty()) throw std::runtime_error("Texture file without a known picture");
    return texture;
}

std::vector<std::uint8_t> writeAtf(const AtfTexture& texture) {
    for (int size : {texture.width, texture.height})
        if (size < 4 || !std::has_single_bit(unsigned(size))) throw std::runtime_error("Textures need powers of two");
    checkBlocks(texture, texture.s3tc);
    checkBlocks(texture, texture.etc2);

    std::vector<std::uint8_t> out(std::begin(atfMark), std::end(atfMark));
    // Format, two powers and the level count take a byte each, and the four lengths 4 bytes each:
    // 20 bytes before any blocks.
    const std::size_t body = 4 + 4 * atfFamilies + texture.s3tc.size() + texture.etc2.size();
    out.reserve(out.size() + 4 + body);
    appendLength(out, body);
    out.push_back(atfCompressedWithAlpha);
    for (int size : {texture.width, texture.height}) out.push_back(std::uint8_t(std::countr_zero(unsigned(size))));
    out.push_back(1);
    // The order is that of AtfFamily; the two in the middle are written as a zero length.
    for (auto blocks : {texture.s3tc, {}, {}, texture.etc2}) {
        appendLength(out, blocks.size());
        out.insert(out.end(), blocks.begin(), blocks.end());
    }
    return out;
}

}  // namespace korvadia
