/*
 * Provides two detail screens for founding a city: one describes the island of the chosen place,
 * the other explains the steps in fixed texts. Only the first needs data. Its mediator requests
 * the island by the target's id, the answer comes through a signal, and the screen fills the parts
 * that its constructor has built. Both are registered as parts of the same holder, FOUND_CITY.
 */
#include "messages/ViewStates.h"
#include "models/map/IslandInfoModel.h"
#include "screens/founding/FoundCityScreen.h"
#include "ui/WidgetTools.h"
#include "widgets/holder/BaseDetailScreen.h"
#include "widgets/holder/TargetMediator.h"
#include "widgets/towns/IslandSummary.h"

namespace korvadia {

// The properties of the free place's island. The screen's data are the IslandInfoVo.
class IslandInformationDetailScreen : public BaseDetailScreen {
public:
    IslandInformationDetailScreen() {
        _contentContainer->set_layout(column({.padding = {0, scaled(30)}, .across = Align::stretch}));
        _contentContainer->set_showTopGradient(false);
        // The parts are built once, without content. They stay hidden until refreshData has an
        // island, or the player would see bare lines and empty texts.
        _parts->set_visible(false);
        // The parts stand below each other in the order in which they are added, so the summary is
        // framed by two lines.
        addLine();
        _summary = _parts->add<IslandSummary>();
        addLine();
        _size = addText(TextFormatPool::getHeadlineText(TextAlign::center));
        _villages = addText(TextFormatPool::getDefaultText(TextAlign::center));
        _description = addText(TextFormatPool::getCalibriDefaultText(TextAlign::center, TextFormatPool::BEIGE));
    }

private:
    void addLine() { _parts->add<AssetLoadedScale3Image>("subscreen_h_line")->anchor().percentWidth(66); }
    TextRenderer* addText(PooledTextFormat format) {
        auto* const text = _parts->add(glowText(std::move(format)));
        // Wrapping needs a width at which to break, and the full width set on the next line
        // provides it.
        text->set_wordWrap(true);
        text->anchor().percentWidth(100);
        return text;
    }

    void refreshData() override {
        // Expects an IslandInfoVo in _data, as the mediator's signal delivers it.
        const IslandInfoVo& island = *_data.object<IslandInfoVo>();
        // An island counts as large if it has any spots for farming villages. With 8 spots the
        // headline says large and the yellow line below names the 8; with 0 it says small, and the
        // line is red.
        const bool isLarge = island.farmtownSpots != 0;
        _parts->set_visible(true);
        _summary->show(island);
        _size->set_text(isLarge ? _gettext("Large Island:") : _gettext("Small Island:"));
        _villages->set_text(isLarge ? _gettext("%1s farming village spots", island.farmtownSpots)
                                    : _gettext("No farming villages"));
        // The colour is set each time, not just for small islands, since the screen may show a
        // large island after a small one.
        _villages->set_textFormat(
            TextFormatPool::getDefaultText(TextAlign::center, isLarge ? TextFormatPool::YELLOW : TextFormatPool::RED));
        _description->set_text(
            isLarge ? _gettext("This island has the same characteristics as the one you started in, it is the ideal "
                               "location for a new city.")
                    : _gettext("This island does not have farming villages, be aware that without supporting cities, "
                               "this city's progression might be slower."));
    }

    // Can use _contentContainer here because the base class is constructed before the members. The
    // constructor's body then finds _parts ready to be filled.
    LayoutGroup* _parts = _contentContainer->add<LayoutGroup>(column({.gap = scaled(24), .across = Align::center}));
    IslandSummary* _summary;
    TextRenderer *_size, *_villages, *_description;
};

class IslandInformationDetailScreenMediator : public TargetMediator<IslandInformationDetailScreen> {
    void onRegister() override {
        // Connected before the base class registers, so that the answer to a request started there
        // isn't missed.
        _islandData->add(this, [this](Ref<IslandInfoVo> island) { show(island); });
        TargetMediator::onRegister();
    }
    void request() override { _islands->getIslandInfoData(get_target()->islandId); }
    // Asks for the same island again; the answer takes the usual way through the signal and
    // refreshes all parts.
    void onActiveTownChanged() override { request(); }

    Inject<IslandInfoDataSignal> _islandData;
    Inject<IslandInfoModel> _islands;
};

// Explains the conditions and the steps of founding a town.
class ConqueringInformationDetailScreen : public BaseDetailScreen {
public:
    ConqueringInformationDetailScreen() {
        set_titleText(_gettext("Colonizing information"));
        _contentContainer->set_layout(column({.gap = scaled(30), .padding = scaled(30), .across = Align::stretch}));
        // The steps appear in the order of these calls, from building the ship to taking over the
        // city, so a new step belongs at its place in time.
        addStep("colony", _gettext("To found a city you need a colony ship. Research it in the academy, then build it "
                                   "in the harbour."));
        addStep("city_icon_large", _gettext("You also need a free city slot. Celebrations in the agora raise your "
                                            "cultural level, and each level gives you one more slot."));
        addStep("senate_icon_docks", _gettext("The colony ship sails to the island, and cannot be called back. Land "
                                              "units that escort it need room on transport boats."));
        addStep("senate_icon_main",
                _gettext("After the colonizing time the new city is yours. The colony ship is used up, and its escort "
                         "stays. If somebody has taken the place first, all sail home."));
    }

private:
    void addStep(const char* picture, std::string text) {
        auto* const step = _contentContainer->add<LayoutGroup>(row(scaled(24)));
        step->add<AssetLoadedImage>(picture);
        // The text takes the width that the picture leaves in the row and wraps within it.
        step->add<Label>(std::move(text), "BEIGE_TEXT MULTILINE")->anchor().percentWidth(100);
    }
};

void wireFoundCityDetailScreens(Wiring& wiring) {
    wiring.holderScreen<IslandInformationDetailScreen, IslandInformationDetailScreenMediator>(
        ViewStates::FOUND_CITY, FoundCityScreen::ISLAND_INFORMATION);
    // Needs no mediator, as the constructor already sets all the texts and nothing is requested.
    wiring.holderScreen<ConqueringInformationDetailScreen>(ViewStates::FOUND_CITY,
                                                           FoundCityScreen::COLONIZING_INFORMATION);
}

}  // namespace korvadia
