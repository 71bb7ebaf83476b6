#pragma once

#include "models/temple/TempleData.h"
#include "screens/temple/GodDisplay.h"
#include "widgets/holder/BaseScreen.h"

namespace korvadia {

class GodSelection;
class KorvaScrollContainer;

// A strip of the world's gods, and below it the one that is selected. Its views stay while they show the right thing.
class TempleScreen : public BaseScreen {
public:
    static constexpr EventId<std::string> GOD_UI_SWITCHED{"GOD_UI_SWITCHED"};

    TempleScreen();

    void showTemple(const TempleData& temple);
    void tickFavor();
    void switchGod(const std::string& godType);

    Signal<Ref<God>> templeChangeGodSignal;

private:
    void listGods(const TempleData& temple);
    void spreadGods();
    void showSelectedGod();
    GodDisplayStatus getDisplayStatus(const God& god) const;
    void refreshLayout() override;
    void bringSelectedGodIntoView();

    Ref<God> _selectedGod, _worshippedGod;
    std::vector<Ref<God>> _gods;  // as they stand in the strip
    bool _hasTemple = true;
    bool _isSelectionNew = false;  // not made by a tap in the strip

    KorvaScrollContainer* _strip;
    DisplayObject* _line;
    Label* _noGods;
    std::vector<GodSelection*> _selections;
    GodDisplay* _display = nullptr;
};

}  // namespace korvadia
