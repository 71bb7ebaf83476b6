#pragma once

#include "controls/LayoutGroup.h"
#include "ui/lists/LoadingDirection.h"

namespace korvadia {

// "More...", where a paged list goes on. A tap tells TRIGGERED.
class LoadingDisplay : public LayoutGroup {
public:
    static constexpr int HEIGHT = 80;

    LoadingDisplay();

    void set_loadType(LoadingDirection direction);

protected:
    LoadingDisplay(Ref<DisplayObject> ground, const char* textStyle);

    DisplayObject* const _ground;

private:
    DisplayObject* _lineTop = nullptr;
    DisplayObject* _arrowUp = nullptr;
    DisplayObject* _arrowDown = nullptr;
};

// The same in a box of light paper.
class KorvaLoadingDisplay : public LoadingDisplay {
public:
    KorvaLoadingDisplay();
};

}  // namespace korvadia
