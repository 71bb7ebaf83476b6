#include "foundation/ScreenTable.h"

#include <algorithm>
#include <stdexcept>

namespace korvadia {

void ScreenTable::add(ScreenRow row) {
    if (find(row.id)) throw std::logic_error("Two screens have the id " + row.id);
    _rows.push_back(std::move(row));
}

const ScreenRow* ScreenTable::find(std::string_view id) const {
    const auto found = std::find_if(_rows.begin(), _rows.end(), [&](auto& row) { return row.id == id; });
    return found == _rows.end() ? nullptr : &*found;
}

}  // namespace korvadia
