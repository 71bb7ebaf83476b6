/*
 * Reads a binary MO catalogue into a map from message id to translated forms, plus the plural rule
 * from its header. MOFile settles the byte order first, and then all numbers and texts are read
 * through its bounds checks. The catalogue holds copies, so the bytes may go once parsing is done.
 */
#include "foundation/texts/MOParser.h"

#include <cstdint>
#include <stdexcept>

namespace korvadia {

namespace {

class MOFile {
public:
    explicit MOFile(std::string_view bytes) : _bytes(bytes) {
        // This first read is little-endian, as _isBigEndian is still false; a big-endian file
        // shows the magic number with its bytes reversed.
        const auto magic = word(0);
        _isBigEndian = magic == 0xDE120495;
        if (!_isBigEndian && magic != 0x950412DE) throw std::runtime_error("The magic number is invalid.");
    }

    std::uint32_t word(std::uint64_t at) const {
        if (at + 4 > _bytes.size()) throw std::runtime_error("The MO file ends too early.");
        std::uint32_t value = 0;
        for (int i = 0; i < 4; ++i)
            value |= std::uint32_t(static_cast<unsigned char>(_bytes[at + i])) << 8 * (_isBigEndian ? 3 - i : i);
        return value;
    }
    // The i-th text of a table of lengths and offsets.
    std::string_view text(std::uint32_t table, std::uint32_t i) const {
        // Each entry is two words, 8 bytes. The sums are made in 64 bits, so large values can't
        // wrap past the bounds checks.
        const auto entry = table + std::uint64_t(i) * 8;
        const std::uint64_t length = word(entry);
        const std::uint64_t offset = word(entry + 4);
        if (offset + length > _bytes.size()) throw std::runtime_error("The MO file ends too early.");
        return _bytes.substr(offset, length);
    }

private:
    std::string_view _bytes;
    bool _isBigEndian = false;
};

// Keeps empty parts, and gives one part when there is no separator, so the result is never empty.
std::vector<std::string> split(std::string_view text, char separator) {
    std::vector<std::string> parts;
    for (;;) {
        const auto end = text.find(separator);
        parts.emplace_back(text.substr(0, end));
        if (end == text.npos) return parts;
        text.remove_prefix(end + 1);
    }
}

std::string pluralFormsOf(std::string_view header) {
    std::string found;
    for (const auto& line : split(header.substr(0, header.find('\0')), '\n')) {
        if (line.find("Plural-Forms") == line.npos) continue;
        // without a colon this is the line's second character, as `npos` wraps around
        const auto value = line.find(':') + 2;
        found = value < line.size() ? line.substr(value) : "";
    }
    return found;
}

}  // namespace

Catalog MOParser::parse(std::string_view bytes) {
    const MOFile file(bytes);
    if (static_cast<std::int32_t>(file.word(4)) > 0)
        throw std::runtime_error("Unknown or unsupported MO file format revision.");
    const auto count = file.word(8);
    // Read as signed, a count with its top bit set is refused along with zero.
    if (static_cast<std::int32_t>(count) <= 0) throw std::runtime_error("The MO file has no translations.");
    const auto ids = file.word(12);
    const auto translations = file.word(16);

    Catalog catalog;
    for (std::uint32_t i = 0; i < count; ++i) {
        // A plural entry's id is the singular, a null character and the plural; only the singular
        // becomes the key.
        const auto id = file.text(ids, i);
        catalog.strings.insert_or_assign(std::string(id.substr(0, id.find('\0'))),
                                         split(file.text(translations, i), '\0'));
    }
    // The header is the translation of the empty id, which sorts first in an MO file.
    catalog.pluralForms = pluralFormsOf(file.text(translations, 0));
    return catalog;
}

}  // namespace korvadia
