/*
 * Reads arbitrary markup and checks that its runs cover the text without gaps.
 */
#include <cstdint>
#include <cstdlib>

#include "stage/Markup.h"

using namespace korvadia;

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    const Ref<const TextFormat> format = make<TextFormat>();
    const auto [text, runs] = readMarkup({reinterpret_cast<const char*>(data), size}, format);
    int end = -1;
    for (auto& run : runs) {
        // Written with a negation so that a size of NaN aborts too.
        if (run.end <= end || !(run.format->size >= 1)) std::abort();
        end = run.end;
    }
    // Even an empty text needs a run, ending at 0.
    if (end != static_cast<int>(text.size())) std::abort();
    return 0;
}
