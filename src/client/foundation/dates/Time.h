#pragma once

namespace korvadia {

// A duration, split.
class Time {
public:
    explicit Time(double seconds);  // at most 2147483647 of them: a server may name any

    int get_days() const { return _days; }
    int get_hours() const { return _hours; }
    int get_minutes() const { return _minutes; }
    int get_seconds() const { return _seconds; }

private:
    int _days;
    int _hours;
    int _minutes;
    int _seconds;
};

}  // namespace korvadia
