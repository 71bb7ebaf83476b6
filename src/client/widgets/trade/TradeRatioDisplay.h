#pragma once

#include "ui/Kit.h"

namespace korvadia {

// "2.5 : 1" on a band. With a limit, a ratio beyond it is red.
class TradeRatioDisplay : public LayoutGroup {
public:
    // whether the ratio has become valid or invalid
    static constexpr EventId<bool> VALID_TRADE_RATIO{"VALID_TRADE_RATIO"};
    static constexpr double SMALLEST_VALUE_TO_ROUND_TO = 0.01;

    explicit TradeRatioDisplay(bool showArrows = false, bool showRatioText = true);

    void set_maxValidRatioFactor(double limit) { _limit = limit; }
    bool get_isInInvalidRange() const { return _isInvalid; }
    void setTradeRatio(double left, double right = 1);
    void setTradeRatioNotAvailable();  // counts as valid, and tells nobody

protected:
    void draw() override;

private:
    std::string textOf(double value) const;

    Label* _ratio;
    double _limit = NOT_SET;
    bool _isInvalid = false;
};

}  // namespace korvadia
