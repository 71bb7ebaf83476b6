/*
 * Holds the sides of one island quest and presents them as a single row. Sides are added one by
 * one, and the getters compute their answers from them at each call. The active island is set only
 * on the sides that are present, so it has to be set again after a side is added, unless that side
 * has merged it from its predecessor.
 */
#pragma once

#include "models/quests/IQuest.h"
#include "models/quests/IslandQuestProgressable.h"

namespace korvadia {

// An island quest with its one or two sides, in any order.
class IslandQuest : public IQuest {
public:
    static constexpr std::string_view SCREEN_ICON_PREFIX = "island_quest_screen_icon_",
                                      LIST_ICON_PREFIX = "island_quest_list_icon_";

    void addProgressable(Ref<IslandQuestProgressable> side);  // replaces a side with the same id
    const std::vector<Ref<IslandQuestProgressable>>& get_progressableList() const { return _sides; }
    void setCurrentlyActiveIslandId(int islandId);

    std::vector<int> get_idList() const;
    std::string get_islandQuestType() const { return first().get_islandQuestType(); }
    int get_islandId() const;
    std::optional<Point> get_coordinates() const;
    bool get_isViable() const { return getStatus() == QuestState::VIABLE; }
    bool get_isClosedOrAborted() const {
        return getStatus() == QuestState::CLOSED || getStatus() == QuestState::ABORTED;
    }

    // Looking at the first side is enough, because setCurrentlyActiveIslandId() gives all sides
    // the same active island.
    bool isEnabled() const override { return first().currentlyActiveIslandId == first().islandId; }
    bool get_isRead() const override { return first().isRead; }
    int get_id() const override { return first().id; }
    std::string getTitle() const override { return first().name; }
    std::string getStatus() const override;
    std::string getImageTextureId() const override;
    std::string getDescription() const override;

private:
    const IslandQuestProgressable& first() const;
    // Falls back to the first side, so that code which asks both works with one side or none.
    const IslandQuestProgressable& second() const { return _sides.size() > 1 ? *_sides[1] : first(); }

    std::vector<Ref<IslandQuestProgressable>> _sides;
};

}  // namespace korvadia
