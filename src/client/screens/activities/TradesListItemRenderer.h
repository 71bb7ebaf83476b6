/*
 * Declares the list row of a trade, which follows the heartbeat and reports a cancellation by a
 * bubbling event. The variant with gold differs only in the style it passes for the resources.
 */
#pragma once

#include "models/trade/Trade.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/Kit.h"
#include "ui/lists/AbstractItemRenderer.h"

namespace korvadia {

class ConstructionTime;
class ImageWithBorder;
class ResourcesUi;

// Goods on their way, in a list: when they arrive, from or to where, and how much of each resource.
class TradesListItemRenderer : public BaseSingleSelectItemRenderer<Trade>, public IHeartbeatClient {
public:
    static constexpr EventId<Ref<Trade>> CANCEL{"CancelTrade"};  // bubbles

    explicit TradesListItemRenderer(std::string resourcesStyle = "default-simple-resources-icons-left");
    void onHeartbeat(double serverTimeMs) override;

private:
    void show(const Trade& trade) override;
    void showTime(const Trade& trade);
    void updateLayout() override;
    double getDefaultHeight() const override { return scaled(124); }
    // The row itself does nothing when tapped; the cancel button has its own handler.
    bool takesTaps() const override { return false; }

    // Members are initialized in the order of their declaration, whatever the constructor's list
    // says. This is therefore also the order in which the parts are added to the row, so moving a
    // line here changes it.
    AssetLoadedImage* _arrow = add<AssetLoadedImage>("arrow_outgoing");
    ImageWithBorder* _icon;
    ConstructionTime* _countdown;
    Label* _townName = add<Label>("", "TRAJAN YELLOW_TEXT");
    ResourcesUi* _amounts;
    Button* _cancelButton = add<Button>("cancel-button");
    AssetLoadedScale3Image* _line = add<AssetLoadedScale3Image>("subscreen_h_line");
    // Written by show() and read by updateLayout(), which picks the arrow's side by it.
    bool _comesIn = false;
    // Kept from the last heartbeat, so that a newly shown trade gets its countdown without waiting
    // for the next one.
    int _currentServerTimeInSec = 0;
};

struct TradesListItemRendererWithGold : TradesListItemRenderer {
    TradesListItemRendererWithGold() : TradesListItemRenderer("default-simple-resources-icons-left-with-gold") {}
};

}  // namespace korvadia
