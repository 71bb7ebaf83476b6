#pragma once

#include <span>

#include "stage/Container.h"

namespace korvadia {

// What the game shows over its screens: dialogs, errors and messages, each with short and with long German texts.
struct Notice {
    const char* name;
    Ref<DisplayObject> (*make)();

    static std::span<const Notice> all();
};

// Shows a notice over everything else, until the player taps beside it.
class NoticeLayer : public Container {
public:
    explicit NoticeLayer(const Notice& notice);

private:
    void onTouch(const Touches& touches);
    DisplayObject* _shade;
};

}  // namespace korvadia
