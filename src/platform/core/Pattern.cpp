/*
 * Compiles an expression with ICU once and runs it over UTF-8 text. matches() does the searching,
 * and replace() builds its result from the parts of the text that matches() returns. The search
 * position lies in the shared compiled expression, so although both are const, two threads must
 * not use one Pattern at the same time.
 */
#include "core/Pattern.h"

#include <unicode/uregex.h>

#include <stdexcept>

namespace korvadia {

struct Pattern::Compiled {
    ~Compiled() { uregex_close(expression); }
    URegularExpression* expression = nullptr;
};

Pattern::Pattern(std::string_view expression, bool ignoreCase) : _compiled(std::make_unique<Compiled>()) {
    UErrorCode error = U_ZERO_ERROR;
    UText source = UTEXT_INITIALIZER;
    utext_openUTF8(&source, expression.data(), static_cast<std::int64_t>(expression.size()), &error);
    _compiled->expression = uregex_openUText(&source, ignoreCase ? UREGEX_CASE_INSENSITIVE : 0, nullptr, &error);
    utext_close(&source);
    if (U_FAILURE(error)) throw std::invalid_argument("Not a pattern: " + std::string(expression));
    constexpr int milliseconds = 200;
    // A search that exceeds the limit sets an error, which ends the loop in matches(); the matches
    // found until then are returned.
    uregex_setTimeLimit(_compiled->expression, milliseconds, &error);
}

Pattern::~Pattern() = default;

std::vector<Pattern::Match> Pattern::matches(std::string_view text, std::size_t most) const {
    std::vector<Match> matches;
    URegularExpression* const expression = _compiled->expression;
    UErrorCode error = U_ZERO_ERROR;
    UText source = UTEXT_INITIALIZER;
    utext_openUTF8(&source, text.data(), static_cast<std::int64_t>(text.size()), &error);
    uregex_setUText(expression, &source, &error);
    const int groups = uregex_groupCount(expression, &error);
    while (matches.size() < most && uregex_findNext(expression, &error) && U_SUCCESS(error)) {
        Match& match = matches.emplace_back();
        for (int group = 0; group <= groups; ++group) {
            const auto start = uregex_start64(expression, group, &error);
            const auto end = uregex_end64(expression, group, &error);
            // The positions count bytes, as the text was opened as UTF-8. A group that took no
            // part in the match has start -1 and gives an empty part.
            match.push_back(start < 0 ? std::string_view() : text.substr(start, end - start));
        }
    }
    utext_close(&source);
    return matches;
}

std::string Pattern::replace(std::string_view text, std::string_view replacement, std::size_t most) const {
    std::string replaced;
    const char* rest = text.data();
    for (const auto& match : matches(text, most)) {
        // Copies what lies between the previous match and this one.
        replaced.append(rest, match[0].data());
        rest = match[0].data() + match[0].size();
        for (std::size_t i = 0; i < replacement.size(); ++i) {
            // "$1" gives 1. The -1 for other characters becomes the largest size_t, so the test
            // below fails and the character is copied as it is, like a "$" before a group that
            // doesn't exist.
            const std::size_t group =
                replacement[i] == '$' && i + 1 < replacement.size() ? replacement[i + 1] - '0' : -1;
            if (group >= match.size())
                replaced += replacement[i];
            else
                replaced += match[group], ++i;
        }
    }
    return replaced.append(rest, text.data() + text.size());
}

}  // namespace korvadia
