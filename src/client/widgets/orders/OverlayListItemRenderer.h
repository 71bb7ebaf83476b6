#pragma once

#include "widgets/orders/OrderRow.h"

namespace korvadia {

class ImageWithBorder;
class ProgressBarWithText;

// The row of a queue in the overlay frame: with a bar while the order runs, with a clock while it waits.
class OverlayListItemRenderer : public OrderRow {
public:
    explicit OverlayListItemRenderer(bool isInstantBuyActive);

    void set_isActivePremiumButtonVisible(bool isVisible) { change(_isHalvingOffered, isVisible); }
    void set_progressBarStyleName(const std::string& styleName);

protected:
    void show(const BaseOrderQueueItem& order) override;
    virtual std::string titleOf(const BaseOrderQueueItem& order) const { return order.itemType; }
    void updateLayout() override;

    LayoutGroup* _orderImageBg;
    ImageWithBorder* _orderImage;

private:
    void addDetails(LayoutGroup& details);
    void addButtons(LayoutGroup& buttons);
    void showTime();
    void setButtonStatesAccordingToFeatureStates();

    std::string _progressBarStyleName = "NewUiProgressBarBlue";
    bool _isHalvingOffered = true;

    Label* _orderTitleTextRenderer;
    LayoutGroup *_time, *_clock;
    ProgressBarWithText* _buildProgress = nullptr;
    Label *_orderDurationTextRenderer, *_additionalHintTextRenderer, *_premiumButtonSubtitle;
    KorvaButton *_cancelButton, *_activePremiumButton, *_freeInstantBuyButton;
};

using BaseOverlayListItemRenderer = OverlayListItemRenderer;  // the same row for plain and grouped lists

// A recruitment.
class TroopsGroupedListItemRenderer : public OverlayListItemRenderer {
public:
    using OverlayListItemRenderer::OverlayListItemRenderer;

private:
    std::string titleOf(const BaseOrderQueueItem& order) const override;
};

}  // namespace korvadia
