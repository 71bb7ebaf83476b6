#include "support/GameTest.h"
#include "ui/Kit.h"
#include "ui/guidance/TutorialUiRegistry.h"

namespace korvadia {

namespace {

using GuidanceRegistry = GameTest;

TEST_F(GuidanceRegistry, HoldsAViewUntilItLeavesOrEnds) {
    constexpr auto name = GuideViewNames::SCREEN_CLOSE_BUTTON;
    enter();
    auto& registry = get<TutorialUiRegistry>();
    std::vector<DisplayObject*> announced;
    registry.on(TutorialUiRegistry::announcementOf(name), this,
                [&] { announced.push_back(registry.getComponentByName(name)); });
    auto* const screen = show<LayoutGroup>();
    auto *const older = screen->add<LayoutGroup>(), *const newer = screen->add<LayoutGroup>();
    for (auto* const view : {older, newer, newer}) registerForGuidance(*view, name);
    EXPECT_THAT(announced, testing::ElementsAre(older, newer, newer));

    older->removeFromParent();
    EXPECT_EQ(registry.getComponentByName(name), newer);
    const Ref<LayoutGroup> kept(newer);
    newer->removeFromParent();
    EXPECT_EQ(registry.getComponentByName(name), nullptr);

    screen->bubble(TutorialGuidanceEventMap::REGISTER_UI,
                   RegisterTutorialDisplayObjectData(*make<LayoutGroup>(), name));
    EXPECT_EQ(registry.getComponentByName(name), nullptr);
}

}  // namespace

}  // namespace korvadia
