#pragma once

#include "models/map/PlayerCitySkins.h"
#include "widgets/holder/BaseScreen.h"

namespace korvadia {

class BaseList;

// Lets the player choose the look of all own towns.
class PlayerCitySkinScreen : public BaseScreen {
public:
    static constexpr std::string_view SCREEN_ID = "PlayerCitySkinsScreen";

    PlayerCitySkinScreen();
    void set_skins(const std::vector<Ref<PlayerCitySkinVO>>& skins);

    Signal<const std::string&> skinChosen;

private:
    void refreshLayout() override;

    BaseList* const _list;
};

}  // namespace korvadia
