#pragma once

namespace korvadia {

// A duration, split.
class Time {
public:
    explicit Time(double seconds);  // bounded to 2147483647, as a server may send any number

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
