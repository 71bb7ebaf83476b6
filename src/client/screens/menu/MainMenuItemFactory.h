/*
 * Declares a main menu tile's data and the factory that builds and keeps the tiles for the current
 * world.
 */
#pragma once

#include <vector>

#include "core/Inject.h"
#include "messages/NavigationObject.h"

namespace korvadia {

class FeatureModel;
class GameWorldModel;

struct MainMenuItem : Counted {
    bool leadsTo(const NavigationPath& path) const;
    // Compares labels alone, so two tiles with equal translated labels would count as the same
    // one.
    bool isSameAs(const MainMenuItem& other) const { return label == other.label; }

    std::string label;
    std::string iconTextureId;
    Ref<INavigationObject> navigationTarget;
};

// The tiles of this world's main menu.
class MainMenuItemFactory : public Listener {
public:
    // The reference is to the factory's own list, which reset() empties.
    const std::vector<Ref<MainMenuItem>>& getMenuItems();
    void reset() { _items.clear(); }

private:
    void initializeMainMenuItems();
    void add(std::string label, const char* icon, Ref<INavigationObject> target);

    std::vector<Ref<MainMenuItem>> _items;
    Inject<FeatureModel> _features;
    Inject<GameWorldModel> _gameWorld;
};

}  // namespace korvadia
