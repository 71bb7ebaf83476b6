#pragma once

#include "ui/Kit.h"
#include "ui/lists/AbstractItemRenderer.h"

namespace korvadia {

class KorvaButtonWithDisabledStateTouchHandler;

// An option of a village, and whether the active town can claim it now.
struct ClaimDataWithLockedState : Counted {
    int id = 0;  // the option's number, from 1 on
    std::string textureId;
    int amount = 0;
    bool isOfEachResource = false;
    int cooldownInSec = 0;
    std::string claimButtonLabel;
    std::string requirementText;  // replaces the button while the option is locked
    bool isOnCooldown = false;

    bool get_isLocked() const { return !requirementText.empty(); }
};

// A row for one option: picture, gain, the time that the village then rests, and the button.
class BattlepointClaimItemRenderer : public AbstractItemRenderer<ClaimDataWithLockedState> {
public:
    static constexpr EventId<int> CLAIM{"claim"};  // bubbles, with the option's number

    BattlepointClaimItemRenderer();

private:
    void show(const ClaimDataWithLockedState& option) override;

    AssetLoadedImage* _picture;
    LayoutGroup* _resources;
    Label *_amount, *_cooldown, *_requirement;
    KorvaButtonWithDisabledStateTouchHandler* _claim;
};

}  // namespace korvadia
