#pragma once

#include "ui/Kit.h"

namespace korvadia {

// A section whose content opens and closes below its title.
class Fold : public LayoutGroup {
public:
    static constexpr EventId<> TITLE_TAPPED{"foldTitleTapped"};
    static constexpr double SECONDS = 0.3;

    Fold(const std::string& title, Ref<Control> content);

    void set_isOpen(bool isOpen);  // slides if the fold is already on the stage
    double get_openness() const;   // from 0 to 1
    void set_openness(double openness);

private:
    class Title;
    class Room;

    Title* _title;
    Room* _room;
};

}  // namespace korvadia
