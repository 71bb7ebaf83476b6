#pragma once

#include <set>

#include "screens/activities/CommandListScreen.h"

namespace korvadia {

class RetryNote;

// The commands of all towns, below filters for their types. Without the curator it says what he would do.
class CommandOverviewScreen : public CommandListScreen {
public:
    CommandOverviewScreen();

    void set_isRevoltWorld(bool isRevoltWorld) { _isRevoltWorld = isRevoltWorld; }  // before the first commands
    void set_commands(IngameCommands commands);
    void showDescription();
    void offerRetry();  // while there are no commands to show

private:
    void addFilters();
    void onFilteredTypesChanged(const std::string& type);
    void refreshList();

    IngameCommands _commands;  // with those that are held back
    std::set<std::string> _filteredCommandTypes;
    RetryNote* _retry;
    LayoutGroup* _filters = nullptr;
    bool _isRevoltWorld = false;
};

}  // namespace korvadia
