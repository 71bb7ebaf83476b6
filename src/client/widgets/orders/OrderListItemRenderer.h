#pragma once

#include "widgets/orders/OrderRow.h"

namespace korvadia {

class ConstructionTime;
class ImageWithBorder;
class ProgressBarWithText;

// The row of a queue in a holder's tab.
class OrderListItemRenderer : public OrderRow {
public:
    explicit OrderListItemRenderer(bool isInstantBuyActive);

protected:
    void show(const BaseOrderQueueItem& order) override;
    virtual void adjustOrderSpecificData() {}  // called at the end of `show`
    void updateLayout() override;

    ImageWithBorder* _orderImage;
    AssetLoadedImage* _tearDownIcon;
    Label* _orderTitleTextRenderer;
    Button* _activePremiumButton;

private:
    void addParts(LayoutGroup& details);
    void showButtons();

    ConstructionTime* _constructionTime;
    ProgressBarWithText* _buildProgress;
    Label* _instantBuyNotPossibleTextRenderer;
    Button *_cancelButton, *_freeInstantBuyButton;
    Label* _instantBuySubtitle;
};

// A construction: its picture shows from which level to which.
class BuildingOrderListItemRenderer : public OrderListItemRenderer {
public:
    using OrderListItemRenderer::OrderListItemRenderer;

private:
    void adjustOrderSpecificData() override;
};

}  // namespace korvadia
