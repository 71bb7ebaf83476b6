#pragma once

#include "models/temple/TempleData.h"
#include "screens/temple/GodDisplay.h"
#include "widgets/holder/BaseScreen.h"

namespace korvadia {

class GodSelection;
class KorvaScrollContainer;

// A strip with all gods of the world, and below it the selected god. Views that still show the right thing are kept.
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
    std::vector<Ref<God>> _gods;  // in the strip's order
    bool _hasTemple = true;
    // whether the selection was made elsewhere than in the strip, which then scrolls to it
    bool _isSelectionNew = false;

    KorvaScrollContainer* _strip;
    DisplayObject* _line;
    Label* _noGods;
    std::vector<GodSelection*> _selections;
    GodDisplay* _display = nullptr;
};

}  // namespace korvadia
