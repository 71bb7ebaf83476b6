/*
 * Claims for several towns in one go, with one time for villages without a certain research and
 * one for those with it. The mediator offers the times, asks for a preview of the selected towns
 * and joins the answer with the town data it was opened with. The screen keeps these records and
 * writes the chosen times into them, so another time only redraws the rows and needs no new
 * request. The button sends one claim for all selected towns and leaves the screen.
 */
#include "controls/ToggleButton.h"
#include "messages/ViewStates.h"
#include "models/academy/DataResearches.h"
#include "models/academy/Research.h"
#include "models/activities/HymnWatch.h"
#include "models/buildings/DataBuildings.h"
#include "models/gods/Power.h"
#include "models/premium/CaptainWatch.h"
#include "models/premium/PremiumModel.h"
#include "models/villages/FarmTownModel.h"
#include "models/villages/StaticFarmtownDataModel.h"
#include "screens/villages/FarmAssistantClaimUI.h"
#include "ui/BaseMediator.h"
#include "ui/WaitingMediator.h"
#include "ui/captions/TitleWithLine.h"
#include "widgets/holder/ListWithFoot.h"
#include "widgets/holder/SingleScreenHolder.h"
#include "widgets/towns/PlaceRow.h"

namespace korvadia {

// The yield of a town's villages for the chosen time.
class FarmAssistantCityClaimItemRenderer : public PlaceRow<FarmAssistantFarmtownResourcesVO> {
    // The same amount is shown for each resource, but each is checked against its own stock. With
    // a cap of 15000, a stock of 14000 and an amount of 2000 are marked (16000 > 15000), while an
    // amount of 1000 just fits and isn't. Without a city the name is empty and nothing is marked.
    void show(const FarmAssistantFarmtownResourcesVO& town) override {
        const auto& city = town.city_info;
        _name->set_text(city ? city->name : "");
        const int amount = town.getAmount();
        for (std::size_t i = 0; i < std::size(Resource::ALL); ++i) {
            const double stock = city ? city->resources->getResourceAmount(Resource::ALL[i]) : 0;
            _amounts->show(i, amount, city && stock + amount > city->resourceCap);
        }
    }

    ResourceFigures* _amounts = _figures->add<ResourceFigures>();
};

// Claims from the villages of several islands at once. On each island one town collects.
class FarmAssistantMultiLootScreen : public ListWithFoot<LayoutGroup, BaseSingleScreen> {
public:
    static constexpr EventId<> COLLECT{"COLLECT"};
    using Towns = std::vector<Ref<FarmAssistantFarmtownResourcesVO>>;

    FarmAssistantMultiLootScreen() : ListWithFoot(column({.gap = scaled(8), .across = Align::stretch})) {
        _list->set_rowClass<FarmAssistantCityClaimItemRenderer>();
        _head->set_layout(column({.gap = scaled(10), .padding = {scaled(16), scaled(30)}, .across = Align::stretch}));
        for (const auto& text :
             {_gettext("Select the time frames below and press \"Collect All\"."),
              _gettext("The captain will attempt to collect resources from all farming villages on the islands you "
                       "chose.")})
            _head->add<Label>(text, "BEIGE_TEXT MULTILINE ALIGN_CENTER");

        const auto booty = DataResearches::getById(Research::BOOTY);
        const std::string research = booty ? booty->name : "";
        _times = addTimes(_gettext("Without the research \"%1s\"", research));
        _timesWithBooty = addTimes(_gettext("With the research \"%1s\"", research));
        auto* const ribbon = _foot->add<ActionRibbon>(_gettext("Collect All"));
        ribbon->set_height(scaled(100));
        ribbon->button->set_name("collect");
        ribbon->button->on(TRIGGERED, this, [this] { raise(COLLECT); });
    }

    void set_claimData(const DataFarmtowns::Options& options, const DataFarmtowns::Options& withBooty) {
        _times->set_claimData(options);
        _timesWithBooty->set_claimData(withBooty);
    }

    // The times go into the new records before the list gets them, as getAmount() takes no
    // argument and a row has no other way to learn the choice.
    void updateFarmtownData(Towns towns) {
        _towns = std::move(towns);
        showTimes();
        _list->refresh(_towns);
    }

    int get_selectedTime() const { return _times->get_selectedTime(); }
    int get_selectedTimeWithBooty() const { return _timesWithBooty->get_selectedTime(); }

private:
    void initializeComponents() override { onChangeHeaderTitleSignal.dispatch(_gettext("Farming villages")); }

    // Both choices share one handler, because showTimes() reads the two of them anew whichever has
    // changed.
    ClaimTimes* addTimes(const std::string& title) {
        _foot->add<SectionHeading>(title);
        auto* const times = _foot->add<ClaimTimes>();
        times->on(ClaimTimes::SELECTION_CHANGED, this, &FarmAssistantMultiLootScreen::showTimes);
        return times;
    }

    void showTimes() {
        // The order of the pair matters: first the time without the research, then the one with
        // it. A choice without options counts as 0.
        for (const auto& town : _towns) town->selected_times = {get_selectedTime(), get_selectedTimeWithBooty()};
        _list->updateListElements();
    }

    Towns _towns;
    ClaimTimes *_times, *_timesWithBooty;
};

class FarmAssistantMultiLootScreenMediator : public WaitingMediator<BaseMediator<FarmAssistantMultiLootScreen>> {
    void onRegister() override {
        WaitingMediator::onRegister();
        const auto storage = DataBuildings::getById("storage");
        // Several towns share these options, so they follow the highest level that a storage can
        // have and not the level in one town. If the building is unknown, level 0 is asked for.
        const int options = _rules->getNumberOfUnlockedResourceOptions(storage ? storage->maxLevel : 0);
        _view->set_claimData(_rules->getFarmAssistantCompliantClaimValues(options, false, {}),
                             _rules->getFarmAssistantCompliantClaimValues(options, true, {}));
        _selection = _view->get_deeplinkData().object<FarmAssistantSelectionVo>();
        // Without a selection nothing below is connected and nothing is requested. The other
        // methods rely on this, as they use _selection without a check.
        if (!_selection) return;
        _previews->add(this, &FarmAssistantMultiLootScreenMediator::onPreview);
        _view->on(FarmAssistantMultiLootScreen::COLLECT, this, &FarmAssistantMultiLootScreenMediator::collect);
        _hymns.start([this] { readQuietly(); });
        _captain.start(
            [this] { _navigation->to(ViewStates::BACK, std::string(ViewStates::PREMIUM_FARMASSISTANT_MULTILOOT)); });
        waitFor([this] { _premium->getFarmTownsFromMultipleTowns(get_townIds()); });
    }

    std::vector<int> get_townIds() const {
        std::vector<int> ids;
        for (const auto& city : _selection->cities) ids.push_back(city->townId);
        return ids;
    }

    // The preview knows a town only by its id; name, stock and cap come from the selection. The
    // records are shared, so setting city_info here is enough for the rows to find it. A town that
    // isn't in the selection keeps the city_info it came with.
    void onPreview(const FarmAssistantMultiLootScreen::Towns& towns) {
        for (const auto& town : towns)
            for (const auto& city : _selection->cities)
                if (city->townId == town->town_id) town->city_info = city;
        _view->updateFarmtownData(towns);
    }

    // The times are read from the view before the navigation leaves it. A town whose row is marked
    // as too full is sent like the others.
    void collect() {
        const auto claim = make<FarmAssistantClaimDataVo>();
        claim->towns = get_townIds();
        claim->timeOptionBase = _view->get_selectedTime();
        claim->timeOptionBooty = _view->get_selectedTimeWithBooty();
        _farmTowns->massClaimMultipleTowns(claim);
        _navigation->to(ViewStates::BACK);
    }

    Ref<FarmAssistantSelectionVo> _selection;
    CaptainWatch _captain;
    HymnWatch _hymns;
    Inject<FarmAssistantFarmtownResourcesUpdateSignal> _previews;
    Inject<FarmTownModel> _farmTowns;
    Inject<NavigationSignal> _navigation;
    Inject<PremiumModel> _premium;
    Inject<StaticFarmtownDataModel> _rules;
};

void wireFarmAssistantMultiLootScreen(Wiring& wiring) {
    SingleScreenHolder::enter<FarmAssistantMultiLootScreen, FarmAssistantMultiLootScreenMediator>(
        wiring, ViewStates::PREMIUM_FARMASSISTANT_MULTILOOT, "FarmAssistantMutiLootScreen");
}

}  // namespace korvadia
