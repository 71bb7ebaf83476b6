/*
 * Holds the looks for the player's towns as a collection of records, each with a text id and flags
 * for being available and selected. The collection goes by the key "player_city_skins", has its
 * own handling of updates and deletions, and gets a signal injected for a change of the look.
 */
#pragma once

#include <string>
#include <vector>

#include "server/sync/BaseUpdatableCollection.h"

namespace korvadia {

class PlayerCitySkinChangedSignal;

struct PlayerCitySkinsEnum {
    static constexpr std::string_view DEFAULT = "default", DOMINATION = "domination", OLYMPUS = "olympus",
                                      TEN_ANNIVERSARY = "ten_anniversary", WORLD_WONDERS = "world_wonders";
};

struct PlayerCitySkinVO : Counted {
    static Ref<PlayerCitySkinVO> parse(Json raw);

    std::string id;
    // Both flags stay false until something sets them.
    bool available = false;
    bool selected = false;
};

// The looks that the player's towns can have on the map.
class PlayerCitySkins : public BaseUpdatableCollection<PlayerCitySkinVO> {
public:
    void update(Json record) override;
    void deleteModel(Json deletion) override;

    bool isSkinAvailable(std::string_view id) const;  // the player can choose this look
    std::string get_activeSkinId() const;
    std::vector<Ref<PlayerCitySkinVO>> getDataForView() const;
    void activate(const std::string& skinId);

private:
    std::string_view getInitialKey() const override { return "player_city_skins"; }
    void announceActiveSkin();

    Inject<PlayerCitySkinChangedSignal> _skinChanged;
};

}  // namespace korvadia
