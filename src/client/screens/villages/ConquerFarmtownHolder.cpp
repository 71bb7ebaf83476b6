/*
 * Sets up the tabbed window for taking a village, with a tab of information and a tab for the
 * attack, and supplies the first of them itself. The info mediator asks the model for the data of
 * its target id; the answer comes back through ON_CONQUER_DATA, which sets the window's title and
 * then fills the screen. The same ConquestSummary is also used by the attack tab, so a change to
 * it shows in both.
 */
#include "screens/villages/ConquerFarmtownHolder.h"

#include "messages/ViewStates.h"
#include "screens/villages/ConquerFarmtownScreen.h"
#include "ui/WidgetTools.h"
#include "ui/guidance/TutorialUiRegistry.h"

namespace korvadia {

// The obstacles to conquering the village.
class ConquerFarmtownInfoScreen : public BaseScreen {
public:
    static constexpr const char* SCREEN_ID = "conquer_info";

    ConquerFarmtownInfoScreen() : _summary(_contentContainer->add<ConquestSummary>()) {
        _contentContainer->set_layout(column({.padding = {scaled(20), scaled(30)}, .across = Align::stretch}));
        // Hidden until the first data arrive, because the description is still empty and the bar
        // has no values.
        setShown(*_summary, false);
    }

private:
    void refreshData() override {
        _summary->show(*_data.object<FarmTownConquerData>());
        setShown(*_summary, true);
    }

    ConquestSummary* _summary;
};

class ConquerFarmtownInfoMediator : public TargetMediator<ConquerFarmtownInfoScreen> {
    void onRegister() override {
        _signals->add(FarmTownsSignalMap::ON_CONQUER_DATA, this, [this](const Ref<FarmTownConquerData>& village) {
            // Replaces the general title from the holder's preinitialize as soon as the village's
            // name is known.
            _view->onChangeHeaderTitleSignal.dispatch(village->targetName);
            show(village);
        });
        TargetMediator::onRegister();
    }
    void request() override { _conquests->updateData(get_targetId()); }

    Inject<ConquerModel> _conquests;
    Inject<FarmTownsSignalMap> _signals;
};

void ConquerFarmtownHolder::preinitialize() {
    _headerTitle = _gettext("Farming villages");
    // The ids must be the ones under which the screens are wired to ViewStates::CONQUER_FARMTOWN,
    // here and in wireConquerFarmtownScreen.
    addTabbarScreen(ConquerFarmtownInfoScreen::SCREEN_ID, _gettext("Info"));
    addTabbarScreen(ConquerFarmtownScreen::SCREEN_ID, _gettext("verb|Attack"));
}

void ConquerFarmtownHolder::initialize() {
    BaseScreenHolder::initialize();
    registerForGuidance(*this, GuideViewNames::CONQUER_FARMTOWN_HOLDER);
}

void wireConquerFarmtownHolder(Wiring& wiring) {
    wiring.holder<ConquerFarmtownHolder>(ViewStates::CONQUER_FARMTOWN);
    wiring.holderScreen<ConquerFarmtownInfoScreen, ConquerFarmtownInfoMediator>(ViewStates::CONQUER_FARMTOWN,
                                                                                ConquerFarmtownInfoScreen::SCREEN_ID);
}

}  // namespace korvadia
