/*
 * Keeps the looks that the player can give to the towns, and tells the map which one is active.
 * Every update or deletion is stored first and announced afterwards, as the announcement reads the
 * active skin from the records. Activating a skin only sends the request and leaves the records
 * alone.
 */
#include "models/map/PlayerCitySkins.h"

#include "models/map/MapSignals.h"
#include "server/api/ApiRequest.h"

namespace korvadia {

Ref<PlayerCitySkinVO> PlayerCitySkinVO::parse(Json raw) {
    auto skin = make<PlayerCitySkinVO>();
    skin->id = raw["id"].text();
    skin->available = raw["available"].flag();
    skin->selected = raw["selected"].flag();
    return skin;
}

void PlayerCitySkins::update(Json record) {
    BaseUpdatableCollection::update(record);
    announceActiveSkin();
}

void PlayerCitySkins::deleteModel(Json deletion) {
    // If the selected skin is deleted, the announcement that follows carries the default one.
    BaseUpdatableCollection::deleteModel(deletion);
    announceActiveSkin();
}

bool PlayerCitySkins::isSkinAvailable(std::string_view id) const {
    const auto skin = get(id);
    // The selected skin doesn't count as available, since there is nothing left to activate. An
    // unknown id gives false.
    return skin && skin->available && !skin->selected;
}

std::string PlayerCitySkins::get_activeSkinId() const {
    for (const PlayerCitySkinVO& skin : records())
        if (skin.selected) return skin.id;
    return std::string(PlayerCitySkinsEnum::DEFAULT);
}

std::vector<Ref<PlayerCitySkinVO>> PlayerCitySkins::getDataForView() const {
    std::vector<Ref<PlayerCitySkinVO>> skins;
    // The list shares the records with the model and doesn't copy them.
    for (PlayerCitySkinVO& skin : records()) skins.push_back(&skin);
    return skins;
}

// The map shows the new skin before the server has answered, so a failure has to restore the old one.
void PlayerCitySkins::activate(const std::string& skinId) {
    give(ApiRequest("ApiPlayerCitySkins", "activate")
             .with("skin_id", skinId)
             .safeToRepeat()
             .onFailure(this, [this](AError& error) {
                 // The records still hold the old selection, so announcing it again puts the old
                 // skin back on the map.
                 announceActiveSkin();
                 onApiRequestFail(error);
             }));
}

void PlayerCitySkins::announceActiveSkin() { _skinChanged->dispatch(get_activeSkinId()); }

}  // namespace korvadia
