#pragma once

#include "ui/buttons/ActionRibbon.h"
#include "widgets/holder/ScreenWithFoot.h"

namespace korvadia {

class AmountFooter;
class AmountSelection;
class WayLine;

// A column of parts that scrolls, and below it a ribbon with the screen's main button, which is disabled at first.
template <class Base>
class ActionScreenOf : public ScreenWithFoot<LayoutGroup, Base>, public IBackStepper {
public:
    bool stepBack() override;  // closes `_footer` if it is open
    void set_navVo(Ref<NavigationVO> navVo) override;
    // Shows the reason in place of the parts and the foot. An empty reason only brings back the foot: the subclass
    // shows the parts with its next data.
    void showInstead(const std::string& reason);

protected:
    explicit ActionScreenOf(std::string buttonLabel = {});

    virtual void onBottomButtonTriggered() {}
    // Disables the button while there is an obstacle. A line above it shows the obstacle, or otherwise the warning.
    void set_obstacle(const std::string& obstacle, const std::string& warning = {});
    // Shows `_footer` for this tile. Its CHANGE comes with every new amount.
    void chooseAmount(AmountSelection& tile, std::string iconTextureId, int maxAmount);

    void refreshLayout() override;

    LayoutGroup* const _parts;
    WayLine* const _way;
    LayoutGroup* const _bottom;  // the screen's foot: a line of text, the ribbon, and parts of subclasses
    ActionRibbon* _ribbon;
    Button* _bottomButton;
    AmountFooter* const _footer;

private:
    LayoutGroup* const _notice;  // above the ribbon
    Label *const _line, *const _reason;
};

using ActionScreen = ActionScreenOf<BaseScreen>;
using ActionDetailScreen = ActionScreenOf<BaseDetailScreen>;

}  // namespace korvadia
