#pragma once

#include "ui/Kit.h"

namespace korvadia {

// A part of a page below its title, which opens and closes.
class Fold : public LayoutGroup {
public:
    static constexpr EventId<> TITLE_TAPPED{"foldTitleTapped"};
    static constexpr double SECONDS = 0.3;

    Fold(const std::string& title, Ref<Control> content);

    void set_isOpen(bool isOpen);  // slides once it is on the stage
    double get_openness() const;   // from 0 to 1
    void set_openness(double openness);

private:
    class Title;
    class Room;

    Title* _title;
    Room* _room;
};

}  // namespace korvadia
