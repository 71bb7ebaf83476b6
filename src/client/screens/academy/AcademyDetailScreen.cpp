/*
 * Shows one research of the academy and lets the player start it or, once it is researched, reset
 * it for a culture point. The research, the order count and the AcademyData arrive as named
 * properties; the mediator later renews the data and the count and supplies the academy level.
 * refreshData chooses between a price layout and a reset layout by isResearched, and the same flag
 * decides which event the button bubbles. The mediator turns that event into a request to the
 * model and closes the overlays when the model's signal map reports that it has started.
 */
#include "foundation/dates/DateUtils.h"
#include "messages/ErrorSignals.h"
#include "messages/ViewStates.h"
#include "models/buildings/DataBuildings.h"
#include "screens/academy/ActiveAcademy.h"
#include "ui/BaseMediator.h"
#include "ui/WidgetTools.h"
#include "widgets/buildings/OfferDetailScreen.h"
#include "widgets/resources/ResourcesWithAvailabilityHighlightUi.h"

namespace korvadia {

// One research, with a button to start it or to take it back. The screen's data are the AcademyData.
class AcademyDetailScreen : public OfferDetailScreen {
public:
    // These events bubble, with the research's id.
    static constexpr EventId<const std::string&> START_RESEARCH{"startResearch"}, REVERT_RESEARCH{"revertResearch"};

    AcademyDetailScreen() {
        _price = addSection();
        _price->add<Label>(_gettext("Research costs:"), "TRAJAN ALIGN_CENTER BEIGE_TEXT");
        _costs = _price->add<ResourcesWithAvailabilityHighlightUi>("research-resources");
        _costs->set_height(scaled(116));

        _reset = addSection();
        _resetText = _reset->add<Label>("", "MULTILINE ALIGN_CENTER BEIGE_TEXT");
        auto* refund =
            _reset->add<LayoutGroup>(row({.gap = scaled(8), .along = Align::center, .across = Align::center}));
        _reimbursement = refund->add<Label>("", "TRAJAN YELLOW_TEXT");
        refund->add<AssetLoadedImage>("subscreen_resource_researchpoints_icon");

        _missing = addSection()->add<Label>("", "MULTILINE ALIGN_CENTER BOLD LIGHT_RED_TEXT");
        // The handler reads _research at the moment of the tap, so this one registration serves
        // both layouts and whichever research is shown by then.
        _actionButton->on(TRIGGERED, this, [this] {
            bubble(_research->isResearched ? REVERT_RESEARCH : START_RESEARCH, _research->type);
        });
    }

    void set_selectedResearch(Ref<Research> research) { change(_research, std::move(research)); }
    void set_numberOfOrders(int number) { change(_numberOfOrders, number); }
    void set_currentAcademyLevel(int level) { change(_academyLevel, level); }

    // The first setter whose name matches takes the value and the || stops there; other names go
    // on to the base class. The academy level has no name here, because the mediator sets it
    // directly.
    void setProperty(std::string_view name, const Value& value) override {
        if (!value.to("selectedResearch", name, this, &AcademyDetailScreen::set_selectedResearch) &&
            !value.to("numberOfOrders", name, this, &AcademyDetailScreen::set_numberOfOrders))
            OfferDetailScreen::setProperty(name, value);
    }

private:
    LayoutGroup* addSection() {
        return _parts->add<LayoutGroup>(
            column({.gap = scaled(14), .padding = {scaled(24), 0, 0, 0}, .across = Align::stretch}));
    }

    // Needs both the AcademyData and _research to be set, as both are dereferenced at once. The
    // two sections are switched as opposites, so price and reset are not visible together.
    void refreshData() override {
        const AcademyData& data = *_data.object<AcademyData>();
        showOffer(_research->name, _research->textureId, _research->description);
        set_hasButton(true);
        setShown(*_price, !_research->isResearched);
        setShown(*_reset, _research->isResearched);
        if (_research->isResearched)
            showReset(data.culturePoints);
        else
            showPrice(data);
    }

    // A reset takes one culture point, so the warning and the button hang on the same test: with 0
    // points the warning appears and the button is disabled, with 1 or more the text is empty and
    // the button works.
    void showReset(int culturePoints) {
        _resetText->set_text(
            _gettext("You can reset this research for one culture point.") + "\n" +
            _gettext("You can get culture points at the agora.") + "\n" +
            _ngettext("You currently have %s culture point.", "You currently have %s culture points.", culturePoints));
        _reimbursement->set_text(_gettext("Reimbursement: %1s", _research->resources->researchPoints));
        _missing->set_text(culturePoints > 0 ? "" : _gettext("Insufficient culture points available."));
        _actionButton->set_label(_gettext("Reset"));
        _actionButton->set_isEnabled(culturePoints > 0);
    }

    // A running research keeps its price on view, but shows no obstacles and has a disabled
    // button.
    void showPrice(const AcademyData& data) {
        const bool isRunning = _research->isInResearch;
        _costs->set_labelStrings(_research->resources->getResourceLabels("research-resources"));
        _costs->set_time(DateUtils::convertSecondsToFormattedString(_research->researchTime));
        // obstacles() asks _costs whether the resources suffice, so the labels of this research
        // are set before this line.
        _missing->set_text(isRunning ? "" : obstacles(data));
        _actionButton->set_label(isRunning ? _gettext("Being researched") : _gettext("verb|Research"));
        _actionButton->set_isEnabled(!isRunning && _research->isResearchable);
    }

    // Collects the reasons against starting, one per line. They do not exclude each other: with
    // level 8 of a required 10 and 5 of 12 research points, both lines appear. The last reason
    // needs no line break because nothing follows it.
    std::string obstacles(const AcademyData& data) {
        std::string lines;
        if (data.isResearchQueueFull(_numberOfOrders)) lines += _gettext("The research queue is full.") + "\n";
        // A full queue is reported even for a researchable research, which is why that test stands
        // before this return; the remaining reasons apply to the others.
        if (_research->isResearchable) return lines;
        if (_research->requiredAcademyLevel > _academyLevel)
            lines += _gettext("Academy level %1s is required.", _research->requiredAcademyLevel) + "\n";
        if (_research->resources->researchPoints > data.availableResearchPoints)
            lines += _gettext("Insufficient research points available.") + "\n";
        if (!_costs->hasEnoughResources(Resource::ALL)) lines += _gettext("Insufficient resources available.");
        return lines;
    }

    Ref<Research> _research;
    // Both stay 0 until a property or the mediator sets them. The order count serves the test for
    // a full queue, the level the test for the required level.
    int _numberOfOrders = 0, _academyLevel = 0;

    LayoutGroup *_price, *_reset;
    ResourcesWithAvailabilityHighlightUi* _costs;
    Label *_resetText, *_reimbursement, *_missing;
};

class AcademyDetailScreenMediator : public BaseMediator<AcademyDetailScreen> {
    void onRegister() override {
        _view->on(AcademyDetailScreen::START_RESEARCH, this,
                  [this](const std::string& id) { _academy.model->requestResearch(id, true); });
        _view->on(AcademyDetailScreen::REVERT_RESEARCH, this,
                  [this](const std::string& id) { _academy.model->requestRevert(id, true); });
        for (const auto done : {AcademyAPISignalMap::RESEARCH_STARTED, AcademyAPISignalMap::RESEARCH_REVERT_STARTED})
            _academy.model->academySignalMap->add(done, this,
                                                  [this] { _navigation->to(ViewStates::CLOSE_ALL_OVERLAYS); });
        // Fresh data replaces the screen's data, while the selected research remains the one that
        // was handed over.
        _academy.model->academySignalMap->add(AcademyAPISignalMap::DATA_UPDATED, this,
                                              [this](Ref<AcademyData> data) { _view->update(data); });
        // showLevel looks up the active town itself, so it does not matter which town the update
        // was about.
        _academy.buildings->get_updateSignal().add(this, &AcademyDetailScreenMediator::showLevel);
        _academy.researchOrders->get_updateSignal().add(
            this, [this] { _view->set_numberOfOrders(static_cast<int>(_academy.orders().size())); });
        // The data on view was read for the previously active town, so a change of town leads back
        // to the list.
        _academy.townChanged->add(this, &AcademyDetailScreenMediator::showList);
        _readAgain->add(this, [this] { _academy.model->getAcademyData(); });
        // The signals above tell of later changes, so the present level is fetched once here.
        showLevel();
    }

    void showList() { _view->onChangeScreenSignal.dispatch(AcademyScreenIds::LIST, {}); }
    void showLevel() { _view->set_currentAcademyLevel(_academy.levelOf(DataBuildings::ACADEMY)); }

    ActiveAcademy _academy;
    Inject<NavigationSignal> _navigation;
    Inject<ReadAgainSignal> _readAgain;
};

void wireAcademyDetailScreen(Wiring& wiring) {
    wiring.holderScreen<AcademyDetailScreen, AcademyDetailScreenMediator>(ViewStates::BUILDING_ACADEMY,
                                                                          AcademyScreenIds::DETAIL);
}

}  // namespace korvadia
