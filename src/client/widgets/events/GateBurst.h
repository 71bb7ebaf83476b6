#pragma once

#include "core/Callable.h"
#include "stage/Container.h"

namespace korvadia {

// Light that breaks out of the gate, round the view's origin. At its brightest it hides everything below. If the view
// is removed before its end, it calls nobody.
class GateBurst : public Container {
public:
    static constexpr double PEAK = 0.3, END = 0.4;  // seconds

    GateBurst(double scale, Callable<> atPeak, Callable<> atEnd);

private:
    void shine(const char* picture, double start, double scale);

    const Callable<> _atPeak, _atEnd;
};

}  // namespace korvadia
