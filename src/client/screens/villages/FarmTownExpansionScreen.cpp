/*
 * Lets the player pick amounts of three resources and send them to a village, whose progress to
 * the next level is shown above. The mediator loads the village and the screen fits the picked
 * amounts to its limits. The button writes them into the same record and hands it back through
 * sendSignal. After a success the mediator clears the amounts and loads the village again; amounts
 * not yet sent are kept when the screen closes and restored when it opens.
 */
#include "messages/ViewStates.h"
#include "models/player/KeptChoices.h"
#include "models/villages/FarmTownModel.h"
#include "screens/villages/FarmTownScreen.h"
#include "ui/bars/ProgressBarWithText.h"
#include "ui/captions/LevelBar.h"
#include "ui/captions/TitleWithLine.h"
#include "widgets/amounts/AmountFooter.h"

namespace korvadia {

// Sends resources of the active town to a village, which raise its level.
class FarmTownExpansionScreen : public FarmTownScreen {
public:
    // Both the length of the level bar and the level from which nothing more can be sent.
    static constexpr int LEVELS = 6;

    FarmTownExpansionScreen()
        : FarmTownScreen(_gettext("Send resources"),
                         _gettext("Your farming village is not on the same island as your active city.")) {
        auto* const village = _parts->add<LayoutGroup>(row({.gap = scaled(16), .across = Align::center}));
        village->add<ImageWithBorder>("village_icon")->set_gap(5);
        _description = village->add<Label>("", "CALIBRI BEIGE_TEXT MULTILINE");
        _description->anchor().percentWidth(100);

        auto* const level = _parts->add<LayoutGroup>(row({.along = Align::end}));
        _levelBar = level->add<LevelBar>();
        _levelBar->set_levels(LEVELS);
        _levelBar->set_text(_gettext("Current level:"));
        _levelBar->set_gap(scaled(10));

        _progress = _parts->add<LayoutGroup>(column({.gap = scaled(12), .across = Align::stretch}));
        _progressTitle = _progress->add<SectionHeading>();
        _progressBar = _progress->add<ProgressBarWithText>("expansion-progress-bar");
        _progressBar->set_touchable(false);

        auto* const tiles = _parts->add<LayoutGroup>(row({.gap = scaled(60), .along = Align::center}));
        _wood = addAmount(*tiles, Resource::WOOD, _gettext("Wood"), &FarmTownExpansion::maxWoodAmount);
        _stone = addAmount(*tiles, Resource::STONE, _gettext("Rock"), &FarmTownExpansion::maxStoneAmount);
        _iron = addAmount(*tiles, Resource::IRON, _gettext("Silver"), &FarmTownExpansion::maxIronAmount);
        _footer->set_steps(500);
    }

    // Runs after a successful gift and when the active town changes, as the amounts were picked
    // for the stock and limits of before. The footer lets go of its tile first.
    void clearChoice() override {
        _footer->set_selection(nullptr);
        set_choice({});
    }
    ResourcesVo get_choice() const { return ResourcesVo(_wood->get_value(), _stone->get_value(), _iron->get_value()); }
    // Finds the amount by the name of the tile, so addAmount() has to name each tile after its
    // resource.
    void set_choice(const ResourcesVo& goods) {
        for (auto* tile : {_wood, _stone, _iron}) tile->set_value(goods.getResourceAmount(tile->get_name()));
    }

    Signal<Ref<FarmTownExpansion>> sendSignal;

private:
    // `most` points to the field with the limit, not to its value. The limit is read from the
    // current village at each tap, so a reload needs no new handler. While there are no data a tap
    // does nothing.
    AmountSelection* addAmount(LayoutGroup& tiles, std::string_view resource, std::string title,
                               int FarmTownExpansion::* most) {
        auto* const tile = tiles.add<AmountSelection>("icon_" + std::string(resource));
        tile->set_name(std::string(resource));
        tile->set_title(std::move(title));
        tile->on(TRIGGERED, this, [=, this] {
            if (const auto village = _data.object<FarmTownExpansion>())
                chooseAmount(*tile, tile->get_imageTextureId(), (*village).*most);
        });
        return tile;
    }

    // The base class goes first: it enables the button, which a complete village then disables
    // again below.
    void refreshData() override {
        FarmTownScreen::refreshData();
        const FarmTownExpansion& village = *_data.object<FarmTownExpansion>();
        const bool isComplete = village.get_level() >= LEVELS;
        const int given = village.currentTownResources, needed = village.resourcesNeededForNextStage;
        _levelBar->set_level(village.get_level());
        _description->set_text(
            isComplete ? _gettext("The farming village has been upgraded to its maximum level.")
                       : _gettext("Every player on the island can send resources to help with the upgrade. The higher "
                                  "the upgrade level, the higher the contributed resources can be."));
        _progressTitle->set_text(_gettext("Resources needed for level %1s", _levelBar->get_nextLevel()));
        // Keeps the range of the bar above zero if nothing is needed. The text still shows the
        // real number.
        _progressBar->set_maximum(std::max(1, needed));
        _progressBar->set_value(given);
        _progressBar->set_text(std::to_string(given) + "/" + std::to_string(needed));
        setShown(*_progress, !isComplete);
        for (auto* tile : {_wood, _stone, _iron}) tile->set_isEnabled(!isComplete);
        _bottomButton->set_isEnabled(!isComplete);
        // The limits may have changed since the amounts were picked, or the amounts were restored
        // before the limits were known. With a new limit of 500, 800 becomes 500 and 300 stays.
        _wood->set_value(std::min(_wood->get_value(), village.maxWoodAmount));
        _stone->set_value(std::min(_stone->get_value(), village.maxStoneAmount));
        _iron->set_value(std::min(_iron->get_value(), village.maxIronAmount));
    }

    // The amounts travel inside the village record itself. After dropData() there is none, and
    // nothing is sent.
    void onBottomButtonTriggered() override {
        const auto village = _data.object<FarmTownExpansion>();
        if (!village) return;
        village->currentlySelectedAmountWood = _wood->get_value();
        village->currentlySelectedAmountStone = _stone->get_value();
        village->currentlySelectedAmountIron = _iron->get_value();
        sendSignal.dispatch(village);
    }

    Label* _description;
    LevelBar* _levelBar;
    LayoutGroup* _progress;
    SectionHeading* _progressTitle;
    ProgressBarWithText* _progressBar;
    AmountSelection *_wood, *_stone, *_iron;
};

class FarmTownExpansionScreenMediator : public FarmTownMediator<FarmTownExpansionScreen> {
    // Restores the amounts and connects all handlers before the base class registers, so that no
    // answer can arrive unheard.
    void onRegister() override {
        _choices->restore(*_view, get_targetId());
        _signals->add(FarmTownsSignalMap::ON_UPDATE_EXPANSION_DATA, this,
                      [this](const Ref<FarmTownExpansion>& village) { show(village->farmTownName, village); });
        // Cleared before the reload, so the amounts just sent aren't offered a second time.
        _signals->add(FarmTownsSignalMap::ON_EXPAND_SUCCESS, this, [this] {
            _view->clearChoice();
            reload();
        });
        _view->sendSignal.add(this, [this](const Ref<FarmTownExpansion>& gift) { _farmTowns->expand(gift); });
        FarmTownMediator::onRegister();
    }
    void onDispose() override { _choices->keep(*_view); }
    // request() calls this only if the active town is on the island of the village.
    void load() override { _farmTowns->getFarmTownData(get_target()); }

    Inject<KeptChoices> _choices;
    Inject<FarmTownModel> _farmTowns;
    Inject<FarmTownsSignalMap> _signals;
};

void wireFarmTownExpansionScreen(Wiring& wiring) {
    wiring.holderScreen<FarmTownExpansionScreen, FarmTownExpansionScreenMediator>(ViewStates::FARMTOWN, "expansion");
}

}  // namespace korvadia
