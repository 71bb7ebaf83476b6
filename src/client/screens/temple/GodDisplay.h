#pragma once

#include "models/gods/God.h"
#include "ui/Kit.h"

namespace korvadia {

class FavorFuryBox;
class GodPortrait;

// Whom the town worships: this god, nobody, or another.
enum class GodDisplayStatus { ACTIVE, WORSHIP, CHANGE };

// A god, the player's standing with him, and what can be done about it.
class GodDisplay : public LayoutGroup {
public:
    static constexpr EventId<Ref<God>> WORSHIP{"korvadia.mvcs.view.subscreens.temple.screens.godDisplay.worship"};
    static constexpr EventId<Ref<God>> INFO{"korvadia.mvcs.view.subscreens.temple.screens.godDisplay.info"};

    GodDisplay(Ref<God> god, GodDisplayStatus status);

    bool shows(const Ref<God>& god, GodDisplayStatus status) const { return god == _god && status == _status; }
    void update();              // his favor and fury
    void fitInto(double room);  // the portrait gives way

private:
    void addButton(LayoutGroup& line, const char* name, const std::string& label, const char* style,
                   EventId<Ref<God>> event);

    Ref<God> _god;
    GodDisplayStatus _status;
    GodPortrait* _portrait;
    FavorFuryBox* _box;
};

}  // namespace korvadia
