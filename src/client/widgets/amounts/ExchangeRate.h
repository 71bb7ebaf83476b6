#pragma once

#include "widgets/amounts/AmountSelection.h"

namespace korvadia {

class ResourceButton;

// Shows what the player pays beside what he gets, at a fixed ratio: so many of the right side for one of the left.
class ExchangeRate : public Control {
public:
    // All events bubble. This one: a tile was tapped; true: the tile of what the player gets.
    static constexpr EventId<bool> TRADE_SELECTION_TRIGGERED{"TRADE_SELECTION_TRIGGERED"};
    // The button in a tile's corner was tapped; carries the button's style name.
    static constexpr EventId<const std::string&> YOU_GET_RESOURCE_CHANGED{
        "LEFT_EXCHANGE_RATE_RESOURCE_BUTTON_TRIGGERED"};
    static constexpr EventId<const std::string&> YOU_PAY_RESOURCE_CHANGED{
        "RIGHT_EXCHANGE_RATE_RESOURCE_BUTTON_TRIGGERED"};
    enum Selection { YOU_PAY_SELECTION, YOU_GET_SELECTION };

    ExchangeRate();

    void set_youPayTitle(std::string title) { setTitle(_pay, std::move(title)); }
    void set_youGetTitle(std::string title) { setTitle(_get, std::move(title)); }
    void set_youPaySelectionTexture(const std::string& id) { setTexture(_pay, id); }
    void set_youGetSelectionTexture(const std::string& id) { setTexture(_get, id); }
    AmountSelection& get_youPayAmountSelection() const { return *_pay.tile; }
    AmountSelection& get_youGetAmountSelection() const { return *_get.tile; }
    std::string get_offerType() const;  // "wood" for the picture "wood_90x90"

    void set_fixedRatio(double ratio) { change(_fixedRatio, ratio); }
    void set_triggeredSelection(Selection side) { _triggeredSelection = side; }  // the side that the player sets
    void updateAmountAccordingToRatio();                                         // sets the other side's amount

    void set_isYouPayOnLeftSide(bool isLeft) { change(_isYouPayOnLeftSide, isLeft); }
    void set_showArrows(bool isShown) { change(_showArrows, isShown, STYLES); }  // hidden arrows keep their room
    void set_gap(int gap) { change(_gap, gap, STYLES); }  // at both sides of the arrows; may be negative

protected:
    void draw() override;

private:
    struct Side {
        AmountSelection* tile;
        TextRenderer* title;
        const char* buttonStyle;
        EventId<const std::string&> buttonEvent;
        ResourceButton* button = nullptr;
    };
    Side addSide(const std::string& title, const char* buttonStyle, EventId<const std::string&> buttonEvent);
    void setTitle(Side& side, std::string title);
    void setTexture(Side& side, const std::string& id);
    std::string ratioText() const;
    static void placeSide(Side& side, double x, double y);
    void placeRatio(double left, double right, double top);

    Side _pay = addSide(_gettext("Offer"), "offerButton", YOU_PAY_RESOURCE_CHANGED);
    Side _get = addSide(_gettext("noun|Demand"), "demandButton", YOU_GET_RESOURCE_CHANGED);
    DisplayObject* _arrows = add<AssetLoadedImage>("arrows_exchange_rate");
    TextRenderer* _ratio = add(glowText(TextFormatPool::getHeadlineText(TextAlign::center)));

    Selection _triggeredSelection = YOU_GET_SELECTION;
    double _fixedRatio = 0;
    int _gap = 0;
    bool _isYouPayOnLeftSide = false, _showArrows = true;
};

}  // namespace korvadia
