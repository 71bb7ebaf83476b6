#pragma once

#include "models/premium/DataAdvisor.h"
#include "ui/frames/RevolvableCard.h"

namespace korvadia {

class AdvisorBackSide;
class AdvisorFrontSide;

// The front shows an advisor and the price, the back what the advisor does.
class AdvisorCard : public RevolvableCard {
public:
    // Both events bubble.
    static constexpr EventId<Ref<AdvisorData>> EXTEND_BUTTON_TRIGGERED{"AdvisorEventMap.Extend_Button_Triggered"};
    static constexpr EventId<std::string> CHECKBOX_TRIGGERED{"AdvisorEventMap.CheckBox_Triggered"};

    explicit AdvisorCard(std::string catchPhrase);

    void show(const Ref<AdvisorData>& advisor);  // the card keeps the side that is turned up

private:
    AdvisorFrontSide* _frontSide;
    AdvisorBackSide* _backSide;
};

}  // namespace korvadia
