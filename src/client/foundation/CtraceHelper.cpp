/*
 * Writes lines to the standard error stream, and builds the line for a failure from its subject
 * and its cause.
 */
#include "foundation/CtraceHelper.h"

#include <cstdio>

#include "core/Text.h"
#include "foundation/texts/StringUtils.h"

namespace korvadia {

void CtraceHelper::addTrace(std::string_view line) {
    // A string_view need not end with a zero, so its length is passed along.
    if (!line.empty()) std::fprintf(stderr, "%.*s\n", static_cast<int>(line.size()), line.data());
}

std::string CtraceHelper::addFailure(std::string_view what, std::string_view cause) {
    constexpr std::size_t longest = 200;
    // Only the cause is cut, after its queries are gone; the subject stays whole.
    const std::string line =
        inOneLine(withoutQueries(what) + ": " + StringUtils::truncate(withoutQueries(cause), longest));
    addTrace(line);
    return line;
}

}  // namespace korvadia
