/*
 * Answers how high a row is and where it begins, without an entry for each row. `_seen` is sorted
 * by index and carries running sums, so a binary search finds the answer; each change must renew
 * the sums from its place on.
 */
#include "controls/RowSizes.h"

#include <algorithm>

namespace korvadia {

void RowSizes::set_typical(double size) {
    if (_typical == size) return;
    _typical = size;
    _seen.clear();
}

// Gives the number of stored rows before this index, which is also where its own entry is or would
// go.
int RowSizes::place(int index) const {
    const auto isBefore = [](const Seen& seen, int index) { return seen.index < index; };
    return static_cast<int>(std::lower_bound(_seen.begin(), _seen.end(), index, isBefore) - _seen.begin());
}

void RowSizes::sumFrom(int place) {
    double sum = place ? _seen[place - 1].sum : 0;
    for (std::size_t i = place; i < _seen.size(); ++i) _seen[i].sum = sum += _seen[i].size;
}

void RowSizes::set(int index, double size) {
    const int at = place(index);
    const bool isKnown = at < static_cast<int>(_seen.size()) && _seen[at].index == index;
    if (size == (isKnown ? _seen[at].size : _typical)) return;
    if (isKnown)
        _seen[at].size = size;
    else
        _seen.insert(_seen.begin() + at, {index, size, 0});
    sumFrom(at);
}

void RowSizes::splice(int index, int removed, int added) {
    const int from = place(index);
    _seen.erase(_seen.begin() + from, _seen.begin() + place(index + removed));
    // Rows behind the change move along; added ones count as typical until `set` is called for
    // them.
    for (std::size_t i = from; i < _seen.size(); ++i) _seen[i].index += added - removed;
    sumFrom(from);
}

double RowSizes::before(int index) const {
    const int seen = place(index);
    // Stored rows count by their sum, the others as typical. With a typical height of 50 and only
    // row 2 stored, at 80, row 4 begins at 80 + (4 - 1) * 50 = 230.
    return (seen ? _seen[seen - 1].sum : 0) + (index - seen) * _typical;
}

double RowSizes::of(int index) const {
    const int at = place(index);
    return at < static_cast<int>(_seen.size()) && _seen[at].index == index ? _seen[at].size : _typical;
}

}  // namespace korvadia
