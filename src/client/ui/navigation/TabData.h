/*
 * Holds the state of one tab, apart from the button that shows it. The setters go through
 * `change`, which signals listeners such as the tab bar, so they need not poll. Id and icons are
 * fixed for the tab's lifetime.
 */
#pragma once

#include <string>

#include "core/Signal.h"

namespace korvadia {

// One tab of a tab screen. The screen in it has a row of its own: `wiring.screen<…>(ViewStates::AGORA_TAB_SCREEN /
// id)`.
class TabData : public Counted {
public:
    TabData(std::string_view id, std::string label, std::string icon, std::string pressedIcon)
        : id(id),
          tabIconTextureId(std::move(icon)),
          tabIconPressedTextureId(std::move(pressedIcon)),
          _label(std::move(label)) {}
    // Derives the pressed icon from the usual one: "map" gives "map_pressed".
    TabData(std::string_view id, std::string label, const std::string& icon)
        : TabData(id, std::move(label), icon, icon + "_pressed") {}

    const std::string& get_label() const { return _label; }
    void set_label(std::string label) { change(_label, std::move(label)); }
    bool get_isEnabled() const { return _isEnabled; }
    void set_isEnabled(bool isEnabled) { change(_isEnabled, isEnabled); }
    int get_badgeAmount() const { return _badgeAmount; }
    void set_badgeAmount(int amount) { change(_badgeAmount, amount); }
    const std::string& get_guidanceIdentifier() const { return _guidanceIdentifier; }
    void set_guidanceIdentifier(std::string_view name) { change(_guidanceIdentifier, std::string(name)); }

    const std::string id, tabIconTextureId, tabIconPressedTextureId;
    Signal<> changed;

private:
    template <class T>
    void change(T& field, T value) {
        // An equal value signals nothing, so owners may set the same state repeatedly without
        // causing a redraw.
        if (field == value) return;
        field = std::move(value);
        // Sent after the field is stored, so that listeners read the new value. The signal does
        // not tell which field changed.
        changed.dispatch();
    }

    std::string _label, _guidanceIdentifier;
    int _badgeAmount = 0;
    bool _isEnabled = true;
};

}  // namespace korvadia
