#pragma once

#include "models/gods/God.h"
#include "ui/Kit.h"

namespace korvadia {

class FavorFuryBox;
class GodPortrait;

// What the town can do with the displayed god: it worships this god, no god, or another god.
enum class GodDisplayStatus { ACTIVE, WORSHIP, CHANGE };

// A god with portrait, favor and fury, and the buttons to worship the god and to read more.
class GodDisplay : public LayoutGroup {
public:
    static constexpr EventId<Ref<God>> WORSHIP{"korvadia.mvcs.view.subscreens.temple.screens.godDisplay.worship"};
    static constexpr EventId<Ref<God>> INFO{"korvadia.mvcs.view.subscreens.temple.screens.godDisplay.info"};

    GodDisplay(Ref<God> god, GodDisplayStatus status);

    bool shows(const Ref<God>& god, GodDisplayStatus status) const { return god == _god && status == _status; }
    void update();              // updates favor and fury
    void fitInto(double room);  // only the portrait shrinks

private:
    void addButton(LayoutGroup& line, const char* name, const std::string& label, const char* style,
                   EventId<Ref<God>> event);

    Ref<God> _god;
    GodDisplayStatus _status;
    GodPortrait* _portrait;
    FavorFuryBox* _box;
};

}  // namespace korvadia
