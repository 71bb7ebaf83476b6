#pragma once

#include "models/player/Ranking.h"
#include "ui/lists/AbstractItemRenderer.h"
#include "widgets/towns/PlaceRow.h"

namespace korvadia {

// A row with rank, name and points. Subclasses add texts below the name.
class BaseRankingItemRenderer : public BaseMultiSelectInfiniteItemRenderer<RankVO> {
public:
    BaseRankingItemRenderer();
    static Factory<ItemRenderer> of(Ranking::Kind kind);

protected:
    void draw() override;
    void show(const RankVO& entry) override;
    LayoutGroup* addLine();

    LayoutGroup* _texts;
    Figure* _points;

private:
    DisplayObject* _line = add<AssetLoadedScale3Image>("subscreen_h_line");
    Label* _name;
};

}  // namespace korvadia
