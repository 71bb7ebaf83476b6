#pragma once

namespace korvadia {

// Which record has changed, and which of its properties, a bit for each. Every model defines its own bits.
struct BaseUpdateData {
    static constexpr int FLAG_ALL_UPDATED = -1;  // the record is gone

    bool isUpdatedElement(int id) const { return id == elementId; }

    int elementId = 0;
    int updatedProperties = 0;
};

}  // namespace korvadia
