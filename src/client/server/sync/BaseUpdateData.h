#pragma once

namespace korvadia {

// What a change has touched: the record, and by bits which of its properties. Each model names its own bits.
struct BaseUpdateData {
    static constexpr int FLAG_ALL_UPDATED = -1;  // the record is gone

    bool isUpdatedElement(int id) const { return id == elementId; }

    int elementId = 0;
    int updatedProperties = 0;
};

}  // namespace korvadia
