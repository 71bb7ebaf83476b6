#pragma once

#include <cmath>
#include <deque>
#include <numbers>

namespace korvadia {

// The speed at which a finger turns the wheel, in radians a second, clockwise. The latest movements count most.
class SwipeSpeed {
public:
    void begin(double angle) {
        *this = {};
        _angle = _sampledAngle = angle;
    }
    void moveTo(double angle) { _angle = angle; }

    void sample(double seconds) {  // call it in each frame, with the frame's length
        if (seconds <= 0) return;
        _earlier.push_back(_latest);
        if (_earlier.size() > std::size(WEIGHTS)) _earlier.pop_front();
        // At one point of the circle the angle jumps by a whole turn.
        _latest = std::remainder(_angle - _sampledAngle, 2 * std::numbers::pi) / seconds;
        _sampledAngle = _angle;
    }

    double get_average() const {
        double sum = LATEST_WEIGHT * _latest, weights = LATEST_WEIGHT;
        for (std::size_t i = 0; i < _earlier.size(); ++i) {
            sum += WEIGHTS[i] * _earlier[i];
            weights += WEIGHTS[i];
        }
        return sum / weights;
    }

private:
    static constexpr double WEIGHTS[] = {1, 1.33, 1.66, 2}, LATEST_WEIGHT = 2.33;

    double _angle = 0, _sampledAngle = 0, _latest = 0;
    std::deque<double> _earlier;
};

}  // namespace korvadia
