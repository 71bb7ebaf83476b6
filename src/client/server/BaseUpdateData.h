#pragma once

namespace korvadia {

// One record has changed.
struct BaseUpdateData {
    bool isUpdatedElement(int id) const { return id == elementId; }

    int elementId = 0;
    int updatedProperties = 0;  // bits; each model has its own
};

}  // namespace korvadia
