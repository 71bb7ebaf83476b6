#pragma once

#include <vector>

namespace korvadia {

// The heights of a long list's rows, as far as they have been seen. The others count with the typical one, and so do
// those that have it: memory and time depend on the exceptions, not on the length.
class RowSizes {
public:
    void set_typical(double size);
    void set(int index, double size);
    void splice(int index, int removed, int added);

    double before(int index) const;  // of all rows before this one
    double of(int index) const;

private:
    struct Seen {
        int index;
        double size;
        double sum;  // with all that were seen before it
    };
    int place(int index) const;
    void sumFrom(int place);

    double _typical = 0;
    std::vector<Seen> _seen;  // by index
};

}  // namespace korvadia
