#pragma once

#include "models/quests/IslandQuest.h"
#include "screens/islandquests/ProgressableManager.h"
#include "ui/captions/TitleWithLine.h"
#include "widgets/holder/BaseScreen.h"

namespace korvadia {

class IslandQuestRotationItem;
class SnapShelf;

// An island quest: its story and its two sides, or the offer to exchange it for another quest.
class IslandQuestScreen : public BaseSingleScreen {
public:
    static constexpr const char* SCREEN_ID = "IslandQuestScreen";
    // These events bubble.
    static constexpr EventId<int> SELECT_CITY{"SELECT_CITY"};  // a town on this island
    static constexpr EventId<Ref<IslandQuestProgressable>> ROTATE_ISLANDQUEST{"ROTATE_ISLANDQUEST"};

    IslandQuestScreen();

    void set_islandQuestData(const Ref<IslandQuest>& quest) { set_data(quest); }
    void set_rotationCosts(int gold) { change(_rotationCosts, gold); }
    void set_activeIslandId(int islandId) { change(_activeIslandId, islandId); }
    void set_activePowers(std::vector<Ref<Power>> powers) { change(_activePowers, std::move(powers)); }
    void set_areThereMoreTownsOnCurrentIsland(bool areThere) { change(_areThereMoreTowns, areThere); }

    // the side to which the player has turned
    bool get_choice() const { return _manager->isEvilShown(); }
    void set_choice(bool isEvil) { _manager->turnTo(isEvil); }

private:
    void addRotation();
    void refreshData() override;
    void fillShelf(const IslandQuest& quest);
    void refreshMode();

    int _rotationCosts = 0, _activeIslandId = 0;
    std::vector<Ref<Power>> _activePowers;
    bool _areThereMoreTowns = false;

    LayoutGroup* _parts;
    TitleWithLine* _title;
    SnapShelf* _shelf;
    Ref<IslandQuestRotationItem> _questItem, _rotationItem;
    Label* _description;
    LayoutGroup *_rotation, *_decision;
    Label* _rotationTitle;
    Button *_rotate, *_selectCity;
    Label* _hint;
    SectionHeading* _decisionTitle;
    ProgressableManager* _manager;
};

}  // namespace korvadia
