/*
 * Declares the row that shows a celebration, the snapshot of the town that it is drawn from, and
 * the helper for figures with an icon that it shares with the culture screen.
 */
#pragma once

#include "models/agora/Celebrations.h"
#include "ui/Kit.h"

namespace korvadia {

class IconWithText;
class ProgressBarWithText;

// One celebration: its price, and whether the active town can start it.
class CelebrationListItemRenderer : public LayoutGroup {
public:
    static constexpr EventId<Ref<CelebrationData>> START_CELEBRATION{"startCelebration"};  // bubbles

    // All that a row must know about the town at one moment. It is filled by position, so a new or
    // moved field also affects the place that creates it.
    struct TownState {
        Ref<ResourcesVo> resources;  // including the player's gold and battle points
        std::vector<Ref<Celebration>> runningCelebrations;
        int academyLevel = 0;
        bool hasTheater = false;
        int serverTimeInSec = 0;
    };

    explicit CelebrationListItemRenderer(Ref<CelebrationData> celebration);
    void showState(const TownState& town);

private:
    struct Price {
        IconWithText* display;
        int amount;
        // Reads from the town's resources the amount to compare with the price.
        int (*held)(const ResourcesVo&);
    };

    void addPrices(LayoutGroup& line);
    std::string missingRequirements(const TownState& town) const;

    // Fixed for the life of the row: another celebration, or newer data for the same one, needs a
    // new row.
    const Ref<CelebrationData> _celebration;
    std::vector<Price> _prices;
    AssetLoadedImage* _chains;
    KorvaButton* _organize;
    Label* _missing;
    ProgressBarWithText* _running;
};

IconWithText* addFigure(LayoutGroup& line, const std::string& icon, std::string text);

}  // namespace korvadia
