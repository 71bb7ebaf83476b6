#pragma once

#include "ui/Kit.h"

namespace korvadia {

// The icons above the columns of a list of offers.
class OfferListHeader : public LayoutGroup {
public:
    struct Column {
        const char* icon;  // null: the column has no icon
        double percentWidth;
    };

    explicit OfferListHeader(const std::vector<Column>& columns) : LayoutGroup(rowLayout()) {
        set_background(ground("quest_bg_tasks"));
        for (const auto& [icon, percentWidth] : columns) {
            auto* const cell = add<LayoutGroup>(row({.along = Align::center, .across = Align::center}));
            cell->anchor().percentWidth(percentWidth);
            if (icon) cell->add<AssetLoadedImage>(icon);
        }
    }

    static Ref<LinearLayout> rowLayout() {
        return row({.gap = scaled(8), .padding = {scaled(8), scaled(12)}, .across = Align::center});
    }
};

}  // namespace korvadia
