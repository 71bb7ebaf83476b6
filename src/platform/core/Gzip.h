#pragma once

#include <stdexcept>
#include <string>
#include <string_view>

namespace korvadia {

struct GzipError : std::runtime_error {
    using runtime_error::runtime_error;
};

// The most bytes that an answer or a file of the map may have, packed or unpacked.
constexpr std::size_t LARGEST_ANSWER = 32 << 20;

// Whether the bytes are gzip data: at least 18 that begin with 1F 8B.
bool isGzip(std::string_view bytes);
// Unpacks gzip data and leaves other bytes as they are. Data that would take more than `most` bytes are refused.
std::string unpack(std::string bytes, std::size_t most = 256 << 20);

std::string pack(std::string_view bytes);  // as gzip data, quickly rather than tightly

}  // namespace korvadia
