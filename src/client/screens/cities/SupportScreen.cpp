/*
 * Sends chosen units to support a town, or through a portal to Olympus. The screen adds a label
 * and a launch event to the unit selection; the mediator catches that event and passes the units
 * to the model with the target's id.
 */
#include "screens/cities/SupportScreen.h"

#include "messages/ViewStates.h"
#include "screens/cities/UnitSelectionMediator.h"

namespace korvadia {

void SupportScreen::initializeComponents() {
    _bottomButton->set_label(isPortalSupport() ? _gettext("Support Olympus") : _gettext("verb|Support"));
}

void SupportScreen::onBottomButtonTriggered() { bubble(SUPPORT_LAUNCHED, SendUnitsVo(get_choice())); }

class SupportScreenMediator : public UnitSelectionMediator<SupportScreen> {
public:
    // The base class listens to these two signals: the first brings the data, the second also
    // clears the choice.
    SupportScreenMediator()
        : UnitSelectionMediator(CityDetailSignalMap::CITY_SUPPORT_DATA, CityDetailSignalMap::CITY_SUPPORT_COMPLETE) {}

private:
    void onRegister() override {
        _view->on(SupportScreen::SUPPORT_LAUNCHED, this,
                  [this](const SendUnitsVo& support) { _support->supportCity(get_targetId(), support); });
        UnitSelectionMediator::onRegister();
    }
    void fetch(int targetId) override { _support->fetchSupportData(targetId); }

    Inject<SupportTownModel> _support;
};

void wireSupportScreen(Wiring& wiring) {
    wiring.holderScreen<SupportScreen, SupportScreenMediator>(ViewStates::CITY_DETAIL, "support");
}

}  // namespace korvadia
