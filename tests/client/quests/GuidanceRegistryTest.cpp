/*
 * Checks that the registry of views for the guide hands out the view registered last under a name,
 * and forgets it once it leaves the stage or is destroyed.
 */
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
    auto* const screen = show<LayoutGroup>();
    auto *const older = screen->add<LayoutGroup>(), *const newer = screen->add<LayoutGroup>();
    for (auto* const view : {older, newer, newer}) registerForGuidance(*view, name);
    EXPECT_EQ(registry.getComponentByName(name), newer);
    // The older view has lost the name already, so its leaving must not take the newer one's entry
    // along.
    older->removeFromParent();
    EXPECT_EQ(registry.getComponentByName(name), newer);
    // Keeps the view alive, so the entry must go because the view left the stage and not because
    // it was destroyed.
    const Ref<LayoutGroup> kept(newer);
    newer->removeFromParent();
    EXPECT_EQ(registry.getComponentByName(name), nullptr);

    // The registered view is a temporary that ends with this statement, so the registry must not
    // keep a pointer to it.
    screen->bubble(TutorialGuidanceEventMap::REGISTER_UI,
                   RegisterTutorialDisplayObjectData(*make<LayoutGroup>(), name));
    EXPECT_EQ(registry.getComponentByName(name), nullptr);
}

}  // namespace

}  // namespace korvadia
