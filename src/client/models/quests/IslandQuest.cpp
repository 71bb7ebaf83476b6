/*
 * Joins the sides of an island quest into one row of the list. Title, id, type and read mark come
 * from the first side, while island, coordinates and status take the second into account.
 */
#include "models/quests/IslandQuest.h"

#include <algorithm>

#include "models/quests/DataIslandQuest.h"

namespace korvadia {

const IslandQuestProgressable& IslandQuest::first() const {
    // Stands in for a side when there is none. Its island -1 differs from its active island 0, so
    // an empty quest isn't enabled.
    static const auto none = [] {
        IslandQuestProgressable side;
        side.id = side.islandId = -1;
        return side;
    }();
    return _sides.empty() ? none : *_sides.front();
}

void IslandQuest::addProgressable(Ref<IslandQuestProgressable> side) {
    // A replaced side keeps its place, so the quest's id, which is that of the first side, stays
    // the same.
    const auto known = std::ranges::find(_sides, side->id, [](const auto& one) { return one->id; });
    (known == _sides.end() ? _sides.emplace_back() : *known) = std::move(side);
}

void IslandQuest::setCurrentlyActiveIslandId(int islandId) {
    for (const auto& side : _sides) side->currentlyActiveIslandId = islandId;
}

std::vector<int> IslandQuest::get_idList() const {
    std::vector<int> ids;
    for (const auto& side : _sides) ids.push_back(side->id);
    return ids;
}

int IslandQuest::get_islandId() const { return second().islandId > 0 ? second().islandId : first().islandId; }

std::optional<Point> IslandQuest::get_coordinates() const {
    return first().coordinates ? first().coordinates : second().coordinates;
}

std::string IslandQuest::getStatus() const {
    using namespace QuestState;
    if (_sides.size() == 1) return first().state;
    // The first state of this list that either side has wins: running and aborted give running.
    // With two sides, aborted is the result only if both are.
    for (const auto state : {VIABLE, RUNNING, SATISFIED, CLOSED})
        if (first().state == state || second().state == state) return std::string(state);
    return std::string(first().state == ABORTED && second().state == ABORTED ? ABORTED : "");
}

std::string IslandQuest::getImageTextureId() const {
    return _sides.empty() ? "" : std::string(LIST_ICON_PREFIX) + get_islandQuestType();
}

std::string IslandQuest::getDescription() const { return DataIslandQuest::getDescriptionById(get_islandQuestType()); }

}  // namespace korvadia
