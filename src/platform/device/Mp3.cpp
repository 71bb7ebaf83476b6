/*
 * Decodes an MP3 that is held whole in memory, by giving mpg123 a reader over the string in place
 * of a file. The constructor fixes the output format, opens the stream and scans it for its
 * length; after that, read() hands out samples from the decoder's position and rewind() moves that
 * position back to the start. unpack() does the whole run at once.
 */
#include "device/Mp3.h"

#include <mpg123.h>

#include <algorithm>
#include <cstring>
#include <stdexcept>

namespace korvadia {

Mp3::Mp3(std::string bytes) : _bytes(std::move(bytes)), _decoder(mpg123_new(nullptr, nullptr), mpg123_delete) {
    struct Reader {
        static ssize_t read(void* mp3, void* out, std::size_t size) {
            auto& self = *static_cast<Mp3*>(mp3);
            // At the end of the string this leaves 0, which mpg123 takes for the end of the file.
            size = std::min(size, self._bytes.size() - self._at);
            std::memcpy(out, self._bytes.data() + self._at, size);
            self._at += size;
            return static_cast<ssize_t>(size);
        }
        static off_t seek(void* mp3, off_t offset, int from) {
            auto& self = *static_cast<Mp3*>(mp3);
            const auto end = static_cast<off_t>(self._bytes.size());
            const off_t at = offset + (from == SEEK_SET ? 0 : from == SEEK_CUR ? static_cast<off_t>(self._at) : end);
            if (at < 0 || at > end) return -1;
            self._at = static_cast<std::size_t>(at);
            return at;
        }
    };
    auto* const decoder = _decoder.get();
    if (!decoder) throw std::runtime_error("There is no MP3 decoder");
    mpg123_param(decoder, MPG123_ADD_FLAGS, MPG123_QUIET | MPG123_FORCE_STEREO | MPG123_GAPLESS, 0);
    mpg123_param(decoder, MPG123_FORCE_RATE, RATE, 0);
    // Clears the decoder's list of formats, so that the one added next is the only one it can
    // give.
    mpg123_format_none(decoder);
    mpg123_format(decoder, RATE, MPG123_STEREO, MPG123_ENC_SIGNED_16);
    mpg123_replace_reader_handle(decoder, Reader::read, Reader::seek, nullptr);
    // The decoder keeps `this` for its reader, so the object must stay at its address.
    if (mpg123_open_handle(decoder, this) != MPG123_OK || mpg123_scan(decoder) != MPG123_OK ||
        mpg123_length(decoder) <= 0)
        throw std::runtime_error("This is no MP3");
    _length = 1000.0 * static_cast<double>(mpg123_length(decoder)) / RATE;
}

Mp3::~Mp3() = default;

std::size_t Mp3::read(std::span<std::int16_t> samples) {
    std::size_t filled = 0;
    while (filled < samples.size()) {
        std::size_t bytes = 0;
        const auto rest = samples.subspan(filled);
        const int result =
            mpg123_read(_decoder.get(), reinterpret_cast<unsigned char*>(rest.data()), rest.size_bytes(), &bytes);
        // Counted before the result is looked at, as the last samples may come together with the
        // end.
        filled += bytes / sizeof(std::int16_t);
        if (result != MPG123_OK && result != MPG123_NEW_FORMAT) break;
    }
    return filled;
}

void Mp3::rewind() { mpg123_seek(_decoder.get(), 0, SEEK_SET); }

std::vector<std::int16_t> Mp3::unpack(std::string bytes) {
    Mp3 mp3(std::move(bytes));
    // Room for one second more than the length: 2000 ms give 2 * (88200 + 44100) = 264600 samples,
    // later cut to what was read.
    std::vector<std::int16_t> samples(2 * (static_cast<std::size_t>(mp3.length() / 1000 * RATE) + RATE));
    samples.resize(mp3.read(samples));
    samples.shrink_to_fit();
    return samples;
}

}  // namespace korvadia
