/*
 * Keeps one table of blend modes for the whole program, looked up by exact name and made at first
 * use.
 */
#include "stage/BlendMode.h"

#include <GLES3/gl3.h>

#include <deque>

namespace korvadia {

namespace {

// A deque doesn't move its elements when one is added at the end, so pointers that were handed out
// stay good.
std::deque<BlendMode>& blendModes() {
    static std::deque<BlendMode> all{
        {"normal", GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA},
        {"none", GL_ONE, GL_ZERO},
        {"add", GL_SRC_ALPHA, GL_ONE},
        {"multiply", GL_DST_COLOR, GL_ONE_MINUS_SRC_ALPHA},
        {"screen", GL_SRC_ALPHA, GL_ONE_MINUS_SRC_COLOR},
        {"erase", GL_ZERO, GL_ONE_MINUS_SRC_ALPHA},
        {"mask", GL_ZERO, GL_SRC_ALPHA},
        {"maskinverted", GL_ZERO, GL_ONE_MINUS_SRC_ALPHA},
    };
    return all;
}

}  // namespace

const BlendMode* BlendMode::named(std::string_view name) {
    for (auto& mode : blendModes())
        if (mode.name == name) return &mode;
    return nullptr;
}

const BlendMode* BlendMode::add(std::string name, unsigned source, unsigned destination) {
    for (auto& mode : blendModes())
        if (mode.name == name) {
            // Changed in place, so whoever holds this mode's pointer sees the new factors.
            mode.source = source;
            mode.destination = destination;
            return &mode;
        }
    return &blendModes().emplace_back(BlendMode{std::move(name), source, destination});
}

}  // namespace korvadia
