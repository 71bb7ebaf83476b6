#pragma once

#include "models/mines/ResourceBuildingsModel.h"
#include "ui/Kit.h"

namespace korvadia {

class List;

// The yield of a resource building, level by level, below headers that stay in place.
class ScrollableTable : public LayoutGroup {
public:
    explicit ScrollableTable(const std::array<std::string, 3>& headerValues);

    // Scrolls to the current level, unless it was the current one before.
    void show(const std::vector<Ref<ResourceBuildingSingleLevelVo>>& levels, int maxLevel);

protected:
    void draw() override;

private:
    List* _rows;
    int _maxLevel = -1, _currentRow = -1;
    std::optional<int> _rowToShow;
};

}  // namespace korvadia
