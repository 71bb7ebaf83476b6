#pragma once

#include <set>

#include "screens/activities/CommandListScreen.h"

namespace korvadia {

// The commands of all towns, below filters for their types. Without the curator it says what the curator would do.
class CommandOverviewScreen : public CommandListScreen {
public:
    void set_isRevoltWorld(bool isRevoltWorld) { _isRevoltWorld = isRevoltWorld; }  // set it before the first commands
    void set_commands(IngameCommands commands);
    void showDescription();

private:
    void addFilters();
    void onFilteredTypesChanged(const std::string& type);
    void refreshList();

    IngameCommands _commands;  // all commands, also those that the filters hide
    std::set<std::string> _filteredCommandTypes;
    LayoutGroup* _filters = nullptr;
    bool _isRevoltWorld = false;
};

}  // namespace korvadia
