/*
 * Text functions over UTF-8 bytes whose lengths and positions count UTF-16 code units, so an emoji
 * of four bytes counts as 2. nextCharacter() does the decoding and toBytes() turns unit positions
 * into byte positions; the functions for length, parts, case and trimming rest on them. Searching
 * and replacing compare plain bytes. The base64 pair at the end treats its input or output as raw
 * bytes.
 */
#include "core/Text.h"

#include <unicode/uchar.h>
#include <unicode/utf8.h>

#include <algorithm>

namespace korvadia {

namespace {

// Reads the character at the byte position and moves it on. A broken byte counts as one character.
int nextCharacter(std::string_view text, std::size_t& at) {
    // No character is longer than four bytes.
    const auto left = text.substr(at, 4);
    int length = 0;
    int character = 0;
    U8_NEXT_OR_FFFD(left.data(), length, static_cast<int>(left.size()), character);
    at += length;
    return character;
}

// Turns a position in code units into one in bytes. If it lies within a character, the result is the character's begin,
// and `units` keeps the rest.
std::size_t toBytes(std::string_view text, std::size_t& units) {
    std::size_t at = 0;
    while (units > 0 && at < text.size()) {
        const std::size_t start = at;
        const std::size_t size = U16_LENGTH(nextCharacter(text, at));
        // For position 2 in an "a" followed by an emoji, the "a" uses 1 unit and the emoji needs
        // 2: the result is byte 1, and `units` stays 1.
        if (size > units) return start;
        units -= size;
    }
    return at;
}

template <class Change>
std::string changeCharacters(std::string_view text, Change change) {
    std::string changed;
    // Just a first guess: a changed character may need more bytes, and a broken byte becomes
    // U+FFFD, which takes three.
    changed.reserve(text.size());
    for (std::size_t at = 0; at < text.size();) {
        const int character = change(nextCharacter(text, at));
        char bytes[4];
        int length = 0;
        U8_APPEND_UNSAFE(bytes, length, character);
        changed.append(bytes, length);
    }
    return changed;
}

constexpr std::string_view base64Digits = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

}  // namespace

std::size_t textLength(std::string_view text) {
    std::size_t units = 0;
    for (std::size_t at = 0; at < text.size();) units += U16_LENGTH(nextCharacter(text, at));
    return units;
}

std::string textPart(std::string_view text, std::size_t from, std::size_t length) {
    text.remove_prefix(toBytes(text, from));
    if (from > 0 && !text.empty()) {  // begins in the middle of a character
        std::size_t after = 0;
        nextCharacter(text, after);
        text.remove_prefix(after);
        // The skipped half counts as part of the length: 2 units from the middle of an emoji
        // before "bc" give "b".
        if (length > 0) --length;
    }
    // An end within a character leaves that whole character out.
    return std::string(text.substr(0, toBytes(text, length)));
}

std::size_t textPosition(std::string_view text, std::string_view searched, std::size_t from) {
    // The search is in bytes; the place found is counted back into units.
    const auto at = text.find(searched, toBytes(text, from));
    return at == text.npos ? notFound : textLength(text.substr(0, at));
}

void dropBrokenEnd(std::string& text) {
    // An incomplete character at the end lies within the last four bytes, so the rest needn't be
    // read.
    int length = static_cast<int>(std::min<std::size_t>(text.size(), 4));
    const std::size_t before = text.size() - length;
    const auto* const end = reinterpret_cast<const unsigned char*>(text.data()) + before;
    U8_TRUNCATE_IF_INCOMPLETE(end, 0, length);
    text.resize(before + length);
}

int compareTexts(std::string_view a, std::string_view b) {
    const auto [inA, inB] = std::mismatch(a.begin(), a.end(), b.begin(), b.end());
    // One text begins with the other: the shorter comes first, and equal texts give 1 - 1 = 0.
    if (inA == a.end() || inB == b.end()) return static_cast<int>(inB == b.end()) - static_cast<int>(inA == a.end());
    // Bytes are in the order of code units, except that U+E000 to U+FFFF come after the surrogates.
    const auto rank = [](unsigned char byte) { return byte == 0xEE || byte == 0xEF ? byte + 0x10 : byte; };
    // 0xEF becomes 0xFF and so comes after 0xF0 to 0xF4, with which the characters beyond U+FFFF
    // begin.
    return rank(*inA) - rank(*inB);
}

// Maps one character to one, so a letter whose other case needs two stays as it is.
std::string lowerCase(std::string_view text) { return changeCharacters(text, u_tolower); }
std::string upperCase(std::string_view text) { return changeCharacters(text, u_toupper); }

std::string trimmed(std::string_view text) {
    // `at` is a copy, so testing doesn't move the caller's position.
    const auto isSpace = [&](std::size_t at) { return u_isUWhiteSpace(nextCharacter(text, at)) != 0; };
    std::size_t start = 0;
    while (start < text.size() && isSpace(start)) nextCharacter(text, start);
    std::size_t end = start;
    for (std::size_t at = start; at < text.size();) {
        const bool space = isSpace(at);
        nextCharacter(text, at);
        // Ends up after the last character that isn't a space, so spaces between words stay.
        if (!space) end = at;
    }
    return std::string(text.substr(start, end - start));
}

std::string replaceAll(std::string_view text, std::string_view searched, std::string_view replacement) {
    std::string replaced;
    std::size_t from = 0;
    // An empty searched text would match without moving on, so the text is returned unchanged.
    while (!searched.empty()) {
        const auto at = text.find(searched, from);
        if (at == text.npos) break;
        replaced.append(text, from, at - from).append(replacement);
        // The replacement isn't searched again: "aa" to "b" turns "aaa" into "ba".
        from = at + searched.size();
    }
    return replaced.append(text.substr(from));
}

std::string inOneLine(std::string text) {
    for (const char* lineBreak : {"\n", "\r", "\u2028", "\u2029"}) text = replaceAll(text, lineBreak, " ");
    return text;
}

std::string withoutQueries(std::string_view text) {
    std::string kept;
    for (;;) {
        const auto protocol = text.find("://");
        if (protocol == text.npos) return kept.append(text);
        const auto start = protocol + 3;
        // Without an end character the length reaches past the text, and substr() cuts it there.
        const auto address = text.substr(start, text.find_first_of(" \"'<>\n", start) - start);
        const auto shown = address.substr(0, address.find('?'));
        // Drops a user part before the host. An "@" after the first slash stays, and without one
        // npos + 1 is 0, which keeps everything.
        const auto host = shown.substr(0, shown.find('/')).rfind('@') + 1;
        kept.append(text.substr(0, start)).append(shown.substr(host));
        text.remove_prefix(start + address.size());
    }
}

std::string toBase64(std::string_view bytes) {
    std::string text;
    text.reserve((bytes.size() + 2) / 3 * 4);
    for (std::size_t at = 0; at < bytes.size(); at += 3) {
        const auto group = bytes.substr(at, 3);
        unsigned bits = 0;
        for (std::size_t i = 0; i < 3; ++i)
            bits = bits << 8 | (i < group.size() ? static_cast<unsigned char>(group[i]) : 0);
        // A group of n bytes fills n + 1 digits, and "=" the rest: the single byte "M" (0x4D)
        // gives 19 and 16, so "TQ==".
        for (std::size_t i = 0; i < 4; ++i) text += i <= group.size() ? base64Digits[bits >> (18 - 6 * i) & 63] : '=';
    }
    return text;
}

std::string fromBase64(std::string_view text) {
    std::string bytes;
    unsigned bits = 0;
    int waiting = 0;
    for (const char c : text) {
        const auto digit = base64Digits.find(c);
        // Stops at the first other character, be it the padding or a line break.
        if (digit == base64Digits.npos) break;
        bits = bits << 6 | static_cast<unsigned>(digit);
        waiting += 6;
        if (waiting < 8) continue;
        waiting -= 8;
        // The cast keeps the low 8 bits; bits of earlier bytes above them don't matter. "TQ" gives
        // 12 bits, and without the last 4 they are 0x4D again.
        bytes += static_cast<char>(bits >> waiting);
    }
    return bytes;
}

}  // namespace korvadia
