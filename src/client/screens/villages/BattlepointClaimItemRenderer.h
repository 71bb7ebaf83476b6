#pragma once

#include "ui/Kit.h"
#include "ui/lists/AbstractItemRenderer.h"

namespace korvadia {

class KorvaButtonWithDisabledStateTouchHandler;

// What a village offers, and whether the active town can have it now.
struct ClaimDataWithLockedState : Counted {
    int id = 0;  // its number, from 1 on
    std::string textureId;
    int amount = 0;
    bool isOfEachResource = false;
    int cooldownInSec = 0;
    std::string claimButtonLabel;
    std::string requirementText;  // stands in place of the button while the option is locked
    bool isOnCooldown = false;

    bool get_isLocked() const { return !requirementText.empty(); }
};

// An option: picture, what it brings, how long the village then rests, and the button.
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
