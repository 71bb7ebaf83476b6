#pragma once

#include "core/Timer.h"
#include "models/town/OrderRules.h"
#include "ui/Kit.h"
#include "ui/guidance/GuideProperties.h"

namespace korvadia {

class ImageWithBorder;
class ProgressBarWithText;

// The progress bar of an order, over the building that carries it out. If that building is selected, a button offers to
// finish the order at once.
class TownOverviewItemProgressBar : public Control, public IGuidable {
public:
    static constexpr EventId<> INSTANT_BUY_EVENT{"INSTANT_BUY_EVENT"};
    static constexpr EventId<> ORDER_DATA_UPDATED_EVENT{"ORDER_DATA_UPDATED_EVENT"};
    static constexpr EventId<Ref<IOrder>> COMPLETE{"complete"};  // bubbles at every heartbeat after the order's end

    explicit TownOverviewItemProgressBar(Ref<IOrder> order);

    const Ref<IOrder>& get_order() const { return _order; }
    void set_order(Ref<IOrder> order);  // takes a newer record of the same order
    const OrderState& get_state() const { return _state; }
    void set_state(const OrderState& state);
    void set_isInstantBuyVisible(bool isVisible) { change(_isInstantBuyVisible, isVisible); }
    bool get_isInstantBuyButtonShown() const { return _isInstantBuyVisible && _state.price; }
    void moveTo(double x, double y);
    DisplayObject* hitTest(Point local, bool forTouch = true) override;

    std::optional<Rect> get_highlightRectangle() const override;  // only while the order can be finished for free
    std::string_view get_arrowDirection() const override { return GuideProperties::TOP; }

    // where the middle of a bar without a button belongs; the layer may move the bar below another one
    Point wantedPlace;

protected:
    void draw() override;

private:
    KorvaButton* addBuyButton(const char* style);
    void refreshButtons();
    void placeParts();
    void letSecondTapThrough();

    Ref<IOrder> _order;
    OrderState _state;
    bool _isInstantBuyVisible = false, _isInstantBuyLayoutActive = false;

    LayoutGroup* _tile = add<LayoutGroup>(make<AnchorLayout>());
    ImageWithBorder* _icon;
    Label* _number;
    ProgressBarWithText* _progress;
    Container* _buttons = add<Container>();
    KorvaButton* _gold = addBuyButton(KorvaButton::STYLE_NAME_LIST_SCREEN_GOLD_BUTTON);
    KorvaButton* _free = addBuyButton(KorvaButton::STYLE_NAME_LIST_INSTANT_BUY_FREE_BUTTON);
    Timer _secondTap{this, [this] { _buttons->set_touchable(true); }};
    Timer _settling{this, [] {}};
};

// Holds the bars of all buildings. A bar that would hide another one moves below it.
class TownProgressLayer : public LayoutGroup {
protected:
    void draw() override;
};

}  // namespace korvadia
