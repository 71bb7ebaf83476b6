/*
 * Packs and unpacks gzip data in memory through zlib. Unpacking starts with a buffer of the size
 * that the data claim and doubles it up to the caller's limit, so a false claim costs neither much
 * memory nor the result.
 */
#include "core/Gzip.h"

#include <zlib.h>

#include <algorithm>
#include <memory>

namespace korvadia {

// A gzip header takes 10 bytes and the trailer 8. The minimum also lets `toldSize` read four bytes
// from the end.
bool isGzip(std::string_view bytes) { return bytes.size() >= 18 && bytes.starts_with("\x1F\x8B"); }

// The size of the unpacked data, which the packed data tell in their last four bytes. No data can be packed tighter
// than 1 to 1032, so a larger size isn't believed.
static std::size_t toldSize(std::string_view packed) {
    constexpr std::size_t tightest = 1032;
    std::size_t size = 0;
    // The lowest byte comes first, so reading backwards starts with the highest: 10 27 00 00 gives
    // 0x2710, which is 10000.
    for (std::size_t i = 1; i <= 4; ++i) size = size << 8 | static_cast<unsigned char>(packed[packed.size() - i]);
    return std::min(size, tightest * packed.size());
}

std::string unpack(std::string bytes, std::size_t most) {
    if (!isGzip(bytes)) return bytes;
    z_stream stream{};
    constexpr int gzipOnly = 16 + MAX_WBITS;
    if (inflateInit2(&stream, gzipOnly) != Z_OK) throw GzipError("No memory to unpack in");
    // Frees zlib's state on each way out, the throws included.
    const std::unique_ptr<z_stream, int (*)(z_stream*)> ending(&stream, inflateEnd);
    stream.next_in = reinterpret_cast<Bytef*>(bytes.data());
    stream.avail_in = static_cast<uInt>(bytes.size());

    // The spare byte keeps the buffer from being empty when the told size is 0, as doubling 0
    // would never grow it.
    std::string unpacked(std::min(most, toldSize(bytes) + 1), '\0');
    while (true) {
        // Set anew in each round, because `resize` may have moved the buffer.
        stream.next_out = reinterpret_cast<Bytef*>(unpacked.data()) + stream.total_out;
        stream.avail_out = static_cast<uInt>(unpacked.size() - stream.total_out);
        const int result = inflate(&stream, Z_NO_FLUSH);
        if (result == Z_STREAM_END) break;
        if (result != Z_OK && result != Z_BUF_ERROR) throw GzipError("The gzip data are damaged");
        // Room is left but the end wasn't reached, so the input has run out.
        if (stream.avail_out > 0) throw GzipError("The gzip data are cut off");
        if (unpacked.size() == most) throw GzipError("The gzip data are too large");
        unpacked.resize(std::min(most, 2 * unpacked.size()));
    }
    unpacked.resize(stream.total_out);
    return unpacked;
}

std::string pack(std::string_view bytes) {
    z_stream stream{};
    constexpr int gzip = 16 + MAX_WBITS, usualMemory = 8;
    if (deflateInit2(&stream, Z_BEST_SPEED, Z_DEFLATED, gzip, usualMemory, Z_DEFAULT_STRATEGY) != Z_OK)
        throw GzipError("No memory to pack in");
    // With room for the worst case, a single `deflate` call finishes the stream.
    std::string packed(deflateBound(&stream, static_cast<uLong>(bytes.size())), '\0');
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(bytes.data()));
    stream.avail_in = static_cast<uInt>(bytes.size());
    stream.next_out = reinterpret_cast<Bytef*>(packed.data());
    stream.avail_out = static_cast<uInt>(packed.size());
    deflate(&stream, Z_FINISH);
    packed.resize(stream.total_out);
    deflateEnd(&stream);
    return packed;
}

}  // namespace korvadia
