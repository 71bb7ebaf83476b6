#pragma once

#include "models/premium/DataAdvisor.h"
#include "ui/frames/RevolvableCard.h"

namespace korvadia {

class AdvisorBackSide;
class AdvisorFrontSide;

// In front who an advisor is and what he costs, behind what he does.
class AdvisorCard : public RevolvableCard {
public:
    // Both bubble.
    static constexpr EventId<Ref<AdvisorData>> EXTEND_BUTTON_TRIGGERED{"AdvisorEventMap.Extend_Button_Triggered"};
    static constexpr EventId<std::string> CHECKBOX_TRIGGERED{"AdvisorEventMap.CheckBox_Triggered"};

    explicit AdvisorCard(std::string catchPhrase);

    void show(const Ref<AdvisorData>& advisor);  // keeps the side that is turned up

private:
    AdvisorFrontSide* _frontSide;
    AdvisorBackSide* _backSide;
};

}  // namespace korvadia
