#pragma once

#include <vector>

namespace korvadia {

// The heights of the rows of a long list. Only heights that differ from the typical one are stored, so memory and time
// depend on these, not on the length of the list.
class RowSizes {
public:
    void set_typical(double size);
    void set(int index, double size);
    void splice(int index, int removed, int added);

    double before(int index) const;  // the height of all rows before this one
    double of(int index) const;

private:
    struct Seen {
        int index;
        double size;
        double sum;  // the heights of this row and all stored ones before it, together
    };
    int place(int index) const;
    void sumFrom(int place);

    double _typical = 0;
    std::vector<Seen> _seen;  // by index
};

}  // namespace korvadia
