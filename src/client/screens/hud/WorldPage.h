#pragma once

#include <vector>

#include "controls/LayoutGroup.h"

namespace korvadia {

class Label;
class ScrollContainer;
struct TownVo;

// A town with what it holds.
class TownCard : public LayoutGroup {
public:
    explicit TownCard(Ref<TownVo> town);
    void refresh();

protected:
    void initialize() override;

private:
    Ref<TownVo> _town;
    std::vector<Label*> _amounts, _gains;
};

// The player's towns, with their stocks growing. It stands in until there are the town and the map.
class WorldPage : public LayoutGroup {
public:
    static constexpr EventId<> LEAVE{"WorldPage.leave"};

    WorldPage();
    void showTowns(const std::vector<Ref<TownVo>>& towns);
    void refreshStocks();

protected:
    void initialize() override;

private:
    void leave() { bubble(LEAVE); }

    ScrollContainer* _list = nullptr;
    std::vector<TownCard*> _cards;
};

}  // namespace korvadia
