#pragma once

#include "models/account/World.h"
#include "ui/Kit.h"

namespace korvadia {

class BaseGroupedList;

// The worlds that the player can enter. Worlds where the player has a town come first.
class WorldListUi : public LayoutGroup {
public:
    // These events bubble.
    static constexpr EventId<Ref<World>> PLAYED_WORLD_SELECTED{"PLAYED_WORLD_SELECTED"};
    static constexpr EventId<Ref<World>> AVAILABLE_WORLD_SELECTED{"AVAILABLE_WORLD_SELECTED"};
    static constexpr EventId<Ref<World>> SHOW_WORLD_SETTINGS_DATA{"SHOW_WORLD_SETTINGS_DATA"};

    WorldListUi();

    void set_playedWorlds(const WorldListModel::Worlds& worlds);  // also shows the worlds that the player may join

private:
    BaseGroupedList* _list;
    Label* _noWorlds;
};

}  // namespace korvadia
