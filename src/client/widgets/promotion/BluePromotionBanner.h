#pragma once

#include "controls/Tap.h"
#include "messages/NavigationObject.h"
#include "models/premium/DataAdvisor.h"
#include "ui/Kit.h"

namespace korvadia {

// Advertises an advisor across the foot of a screen; a tap leads to him. The owner sets the width.
class BluePromotionBanner : public LayoutGroup {
public:
    static constexpr int MAX_FEATURE_ITEM_COUNT = 3;
    // carries the advisor's type
    static constexpr EventId<const std::string&> PROMOTION_BANNER_TOUCHED{"PROMOTION_BANNER_TOUCHED"};

    BluePromotionBanner();

    void set_advisorData(const StaticAdvisorData& advisor);
    void touchTaken(int touchId) override { _tap.forget(touchId); }

    Ref<NavigationChain> backNavigationTarget;  // where the advisors' screen leads back to

private:
    void onTouch(const Touches& touches);

    std::string _advisorType;
    Tap _tap{*this};

    AssetLoadedImage* _background = add<AssetLoadedImage>("promotion_banner_background");
    AssetLoadedImage* _picture = add<AssetLoadedImage>("promotion_banner_commander");
    LayoutGroup* _texts = add<LayoutGroup>(column({.along = Align::center, .across = Align::stretch}));
    Label* _title = _texts->add<Label>("", "TRAJAN YELLOW_TEXT MEDIUM_TEXT BLACK_GLOW MEDIUM_GLOW MULTILINE");
    LayoutGroup* _features = _texts->add<LayoutGroup>(column({.across = Align::stretch}));
};

}  // namespace korvadia
