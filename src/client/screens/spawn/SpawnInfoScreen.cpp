#include "core/Mediator.h"
#include "messages/ViewStates.h"
#include "models/happenings/SpawnHappeningModels.h"
#include "screens/spawn/SpawnMissionRenderer.h"
#include "stage/Image.h"
#include "ui/SetTitleEvent.h"
#include "ui/WidgetTools.h"
#include "widgets/events/BaseInfoScreen.h"
#include "widgets/events/SpawnSkin.h"

namespace korvadia {

namespace {

using Group = Ref<LayoutGroup>;

Group sideBySide(double gap) { return make<LayoutGroup>(row({.gap = scaled(gap), .across = Align::center})); }
Group stacked(double gap) { return make<LayoutGroup>(column({.gap = scaled(gap), .across = Align::center})); }

void addButton(LayoutGroup& group, std::string_view label, double width) {
    group.add<KorvaButton>(_gettext(label), KorvaButton::STYLE_NAME_LIST_VIOLET_STANDARD_BUTTON)
        ->set_width(scaled(width));
}

Group gate(const SpawnSkin& skin) {
    const auto picture = make<LayoutGroup>(make<AnchorLayout>());
    for (const char* part : {"background_top", "portal"})
        picture->add<AssetLoadedImage>(skin.picture(part))->anchor().center();
    return picture;
}

Group stones(const SpawnSkin& skin) {
    const auto picture = sideBySide(10);
    picture->add<AssetLoadedImage>("units_countdown_arrow");
    picture->add<AssetLoadedImage>(skin.picture("six_items"));
    return picture;
}

Group chancesAndReward(const SpawnSkin& skin) {
    const auto picture = stacked(50);
    const auto addLine = [&](std::string_view caption, const std::string& arrow) {
        const auto line = sideBySide(30);
        line->add<Label>(_gettext(caption), "BOLD MULTILINE ALIGN_RIGHT")->set_width(scaled(150));
        line->add<AssetLoadedImage>(arrow);
        picture->addChild(line);
    };
    addLine(skin.tutorialChances, skin.picture("arrow_chances"));
    addLine(skin.mission.rewardTitle, "arrow_resources");
    return picture;
}

Group mission(const SpawnSkin& skin) {
    const auto picture = make<SpawnMissionRenderer>();
    picture->set_skin(skin);
    picture->set_width(scaled(600));
    picture->set_mission(SpawnHappeningMissionsModel::getExampleMission());
    return picture;
}

Group claim(const SpawnSkin& skin) {
    const auto picture = stacked(20), reward = stacked(-15);
    const auto line = sideBySide(30);
    line->add<AssetLoadedImage>("units_result_arrow");
    reward->add<Label>(_gettext(skin.mission.rewardTitle), "BOLD MULTILINE");
    reward->add<AssetLoadedImage>(skin.picture("rewards"));
    line->addChild(reward);
    picture->addChild(line);
    picture->add<Quad>(scaled(500), 2, 0x9C6F2E)->set_alpha(0.8);
    addButton(*picture, skin.mission.claimButton, KorvaButton::DEFAULT_WIDTH);
    return picture;
}

Group closing(const SpawnSkin& skin) {
    const auto picture = stacked(-32);
    picture->add<AssetLoadedImage>(skin.picture("finish_portal"));
    picture->add<AssetLoadedImage>(skin.picture("chains"));
    const auto button = make<LayoutGroup>(make<AnchorLayout>());
    button->add<AssetLoadedScale3Image>(skin.picture("button_border"))->anchor().center();
    addButton(*button, skin.destroyButton, 303);
    button->childAt(1)->anchor().centerX().centerY(scaled(-4));
    picture->addChild(button);
    return picture;
}

constexpr Group (*PICTURES[])(const SpawnSkin&) = {gate, stones, chancesAndReward, mission, claim, closing};

}  // namespace

class SpawnInfoScreen : public BaseInfoScreen {};

class SpawnInfoScreenMediator : public Mediator {
    void onRegister() override {
        const auto& skin = SpawnSkin::of(_spawn->get_skin());
        _view->bubble(SetTitleEvent::SET_TITLE, _gettext(skin.tutorialTitle));
        for (std::size_t i = 0; i < skin.pages.size(); ++i) _view->addPage(_gettext(skin.pages[i]), PICTURES[i](skin));
    }

    Inject<SpawnHappeningGeneralModel> _spawn;
    Inject<SpawnInfoScreen> _view;
};

void wireSpawnInfoScreen(Wiring& wiring) {
    wiring.screen<SpawnInfoScreen, SpawnInfoScreenMediator>(ViewStates::SPAWN_INFO_POPUP);
}

}  // namespace korvadia
