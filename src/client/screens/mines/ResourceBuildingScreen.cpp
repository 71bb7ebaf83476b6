#include <cmath>

#include "messages/ViewStates.h"
#include "models/buildings/BuildingStaticData.h"
#include "models/mines/ResourceBuildingsModel.h"
#include "models/premium/DataAdvisor.h"
#include "ui/WidgetTools.h"
#include "ui/layouts/FlexibleGrid.h"
#include "widgets/buildings/BuildingScreen.h"

namespace korvadia {

namespace {

constexpr BuildingView MINES[] = {
    {"lumber", ViewStates::BUILDING_LUMBER, "lumberScreen"},
    {"stoner", ViewStates::BUILDING_QUARRY, "quarryScreen"},
    {"ironer", ViewStates::BUILDING_MINE, "mineScreen"},
};

}  // namespace

// What timber camp, quarry or silver mine yields at each level.
class ResourceBuildingScreen : public BuildingScreen {
    void initializeComponents() override {
        _buildingId = BuildingView::buildingOf(MINES, _navVO->viewstateId);
        BuildingScreen::initializeComponents();
        addPictureAndDescription();
        _table = _parts->add<LayoutGroup>()->add<FlexibleGrid>(3, 1);
        addPromotionFrame(DataAdvisor::TYPE_TRADER);
    }

    void refreshData() override {
        const auto answer = _data.object<ResourceBuildingVO>();
        if (!showParts(answer->currentLevel > 0)) return;
        _table->reset(3, static_cast<int>(answer->productions.size()) + 1);
        int line = 0;
        const auto addLine = [&](std::initializer_list<std::string> texts, const PooledTextFormat& format) {
            int column = 0;
            for (const auto& text : texts) _table->setElementAt(glowText(format, text), column++, line);
            ++line;
        };
        addLine({_gettext("Level"), _gettext("Yield"), _gettext("with merchant")},
                TextFormatPool::getCalibriDefaultText());
        for (const auto& level : answer->productions) {
            const std::string last = level->level == building().maxLevel ? " " + _gettext("(max.)") : "";
            const Color color = level->isSelected ? TextFormatPool::WHITE : TextFormatPool::YELLOW;
            addLine({std::to_string(level->level) + last, level->production, level->premiumProduction},
                    TextFormatPool::getDefaultText(TextAlign::left, color));
        }
    }

    void refreshLayout() override {
        BuildingScreen::refreshLayout();
        _table->global().set_cellWidth(std::trunc(_visibleRect.width / 3)).set_alignment(ALIGN_TOP_CENTER);
        _table->atRow(0).setPadding(PADDING_BOTTOM, 10);
    }

    FlexibleGrid* _table = nullptr;
};

class ResourceBuildingMediator : public ReadingMediator<BaseMediator<ResourceBuildingScreen>> {
    void onRegister() override {
        _answers->add(this, [this](Ref<ResourceBuildingVO> answer) { show(answer); });
        ReadingMediator::onRegister();
    }
    void request() override { _mines->getResourceBuildingData(_view->get_buildingId()); }

    Inject<ResourceBuildingSignal> _answers;
    Inject<ResourceBuildingsModel> _mines;
};

void wireResourceBuildingScreens(Wiring& wiring) {
    for (const auto& mine : MINES)
        SingleScreenHolder::enter<ResourceBuildingScreen, ResourceBuildingMediator>(wiring, mine.viewstateId,
                                                                                    mine.screenId);
}

}  // namespace korvadia
