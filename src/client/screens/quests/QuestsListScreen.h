#pragma once

#include "models/quests/IslandQuest.h"
#include "models/quests/TutorialQuest.h"
#include "ui/guidance/GuideProperties.h"
#include "ui/navigation/BaseOverlayFrameScreen.h"

namespace korvadia {

class BaseGroupedList;

// The list of the player's quests: first the tutorial quests, then the island quests.
class QuestsListScreen : public BaseOverlayFrameScreen, public IGuidable {
public:
    QuestsListScreen();

    void set_tutorialQuestData(std::vector<Ref<TutorialQuest>> quests);
    void set_islandQuestData(std::vector<Ref<IslandQuest>> quests);  // the order doesn't matter
    void refreshListDisplay();                                       // call it when the listed records have changed

    // The place of the first quest.
    std::optional<Rect> get_highlightRectangle() const override;
    std::string_view get_arrowDirection() const override { return GuideProperties::BOTTOM; }

    Signal<Ref<TutorialQuest>> onTutorialQuestItemClickedSignal;
    Signal<Ref<IslandQuest>> switchToIslandQuestScreenSignal;

protected:
    void refreshData() override;
    void refreshLayout() override;
    void draw() override;

private:
    static constexpr int FIRST_ITEM_REGULAR_HEIGHT = 159;

    std::vector<Ref<TutorialQuest>> _tutorialQuests;
    std::vector<Ref<IslandQuest>> _islandQuests;
    BaseGroupedList* _list;
};

}  // namespace korvadia
