#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <vector>

struct mpg123_handle_struct;

namespace korvadia {

// Unpacks an MP3 piece by piece into stereo samples, left and right in turn.
class Mp3 {
public:
    static constexpr int RATE = 44100;

    explicit Mp3(std::string bytes);  // throws a std::runtime_error if the bytes are no MP3
    ~Mp3();
    Mp3(const Mp3&) = delete;

    std::size_t read(std::span<std::int16_t> samples);  // gives how many samples it has read; 0 at the end
    void rewind();
    double length() const { return _length; }  // in ms

    static std::vector<std::int16_t> unpack(std::string bytes);

private:
    const std::string _bytes;
    std::size_t _at = 0;
    std::unique_ptr<mpg123_handle_struct, void (*)(mpg123_handle_struct*)> _decoder;
    double _length = 0;
};

}  // namespace korvadia
