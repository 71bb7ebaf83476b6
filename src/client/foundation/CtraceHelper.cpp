#include "foundation/CtraceHelper.h"

#include <cstdio>

namespace korvadia {

void CtraceHelper::addTrace(std::string_view line) {
    if (!line.empty()) std::fprintf(stderr, "%.*s\n", static_cast<int>(line.size()), line.data());
}

}  // namespace korvadia
