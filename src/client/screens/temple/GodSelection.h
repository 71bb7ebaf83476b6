#pragma once

#include "controls/Tap.h"
#include "models/gods/God.h"
#include "ui/Kit.h"

namespace korvadia {

// A button with a god's head and name.
class GodSelection : public LayoutGroup {
public:
    static constexpr EventId<std::string> SELECTED{"korvadia.mvcs.view.subscreens.temple.screens.godSelection"};

    explicit GodSelection(Ref<God> god);

    const Ref<God>& get_god() const { return _god; }
    void showWhole();
    void showHead(double width);  // hides the name, and scales the head to this width
    void showSelector(bool isShown) { _selector->set_visible(isShown); }
    void showWorshipGlow(bool isShown) { _glow->set_visible(isShown); }

private:
    void show(double scale, bool isNamed);
    void onTouch(const Touches& touches);
    void touchTaken(int touchId) override { _tap.forget(touchId); }

    Ref<God> _god;
    LayoutGroup* _medallion;
    DisplayObject *_glow, *_selector;
    Label* _name;
    Tap _tap{*this};
};

}  // namespace korvadia
