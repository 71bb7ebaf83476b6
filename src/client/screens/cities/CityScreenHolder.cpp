#include "core/Mediator.h"
#include "messages/ViewStates.h"
#include "models/map/TargetElementVO.h"
#include "models/town/TownModel.h"
#include "server/FeatureModel.h"
#include "ui/Kit.h"
#include "ui/navigation/NotBuildYetContent.h"
#include "widgets/holder/BaseScreenHolder.h"

namespace korvadia {

// The window with all that can be done to one town. Its tabs find the town in the navigation's `TargetElementVO`.
class CityScreenHolder : public BaseScreenHolder {
public:
    bool citySkinsFeatureEnabled = false;

    // Shows this town, the active one, unless the navigation names another.
    void showTownUnlessNamed(int townId) {
        if (_navVO->viewstateId == ViewStates::ACTIVE_CITY_DETAIL || !_navVO->deeplinkData.object<TargetElementVO>())
            _navVO->deeplinkData = make<TargetElementVO>(townId);
    }

private:
    void preinitialize() override {
        _headerTitle = _gettext("Cities");
        addTab("info", _gettext("Info"));
        addTab("attack", _gettext("verb|Attack"));
        addTab("support", _gettext("verb|Support"));
        addTab("sendResources", _gettext("verb|Trade"));
        addTab("spy", _gettext("Espionage"));
        addTab("castSpell", _gettext("Cast spells"));
        if (citySkinsFeatureEnabled) addTab("citySkin", _gettext("City Skins"));
        if (!_navigator->hasScreen(_navVO->get_topmostViewstackItem())) _navVO->resetViewStack();
    }

    void addTab(const std::string& id, std::string label) {
        addTabbarScreen(id, std::move(label),
                        NotBuildYetContent::unlessThereIs({ScreenRow::HOLDER_SCREEN, id, ViewStates::CITY_DETAIL}));
    }
};

class ActiveCityScreenHolder : public CityScreenHolder {};

template <class Holder>
class CityScreenHolderMediator : public Mediator {
    void preRegister() override {
        _holder->citySkinsFeatureEnabled = _features->isCitySkinsEnabled;
        _holder->showTownUnlessNamed(_towns->get_activeTownId());
    }

    // Closes if the town is lost, as whatever the player then sent there would help the enemy.
    void onRegister() override {
        _towns->removeTownSignal.add(this, [this](const Ref<TownVo>& lost) {
            const auto target = _holder->get_deeplinkData().template object<TargetElementVO>();
            if (lost && target && lost->id == target->id) _navigation->to(ViewStates::CLOSE_ALL_OVERLAYS);
        });
    }

    Inject<Holder> _holder;
    Inject<FeatureModel> _features;
    Inject<NavigationSignal> _navigation;
    Inject<TownModel> _towns;
};

void wireCityScreenHolder(Wiring& wiring) {
    wiring.holder<CityScreenHolder, CityScreenHolderMediator<CityScreenHolder>>(ViewStates::CITY_DETAIL);
    wiring.holder<ActiveCityScreenHolder, CityScreenHolderMediator<ActiveCityScreenHolder>>(
        ViewStates::ACTIVE_CITY_DETAIL);
}

}  // namespace korvadia
