#pragma once

#include <string>
#include <typeinfo>
#include <vector>

#include "core/Ref.h"
#include "core/TypeKey.h"
#include "device/Latest.h"
#include "foundation/NavigationPath.h"

namespace korvadia {

class DisplayObject;

// Where an element of the HUD lies. Of one layer, later elements lie above earlier ones.
enum class HudPlace {
    // In the control layer, for as long as the application lives.
    COMMUNICATION_FRAME,
    HEADER,
    QUEST_ICON,
    DAILY_LOGIN_ICON,
    HAPPENING_ICON,
    CASH_OFFER_ICON,
    UPDATE_NOTIFICATION,
    // In layers of the root, for one world. An element that is an IMultiViewstateable hears of every change of view.
    MAIN_MENU,
    ATTACK_FRAME,
    ATTACK_ICON,
    CONQUEST_ICON,
    TUTORIAL_GUIDE,
    RING_MENU,
};

// What a feature's wiring says of a screen.
struct ScreenRow {
    enum Kind {
        MAIN_SCREEN,
        HOLDER,
        HOLDER_SCREEN,
        POP_UP_SCREEN,
        FRAME_CONTENT,
        POPUP_CONTENT,
        TAB_CONTENT,
        HUD_ELEMENT
    };

    // The holder or frame, and the id in it, by which the screen is found.
    struct Key {
        Key(const NavigationPath& path);
        Key(HudPlace place);
        Key(Kind kind, std::string_view id, std::string_view owner = {}) : kind(kind), id(id), owner(owner) {}
        bool operator==(const Key&) const = default;

        Kind kind;
        std::string id;
        std::string owner;  // the holder of a holder's screen, the tab screen of a tab
    };

    template <class View>
    static ScreenRow of(Key key, bool hasMediator) {
        const auto make = []() -> Ref<DisplayObject> { return korvadia::make<View>(); };
        constexpr bool isKept = requires { requires View::IS_KEPT_WITH_FRAME; };
        return {std::move(key), typeName<View>(), &typeid(View), make, hasMediator, isKept};
    }

    Key key;
    std::string_view name;  // the name of the screen's class
    const std::type_info* view;
    Ref<DisplayObject> (*make)();
    bool hasMediator;      // false: the screen needs none
    bool isKeptWithFrame;  // the screen is made once and kept until the frame closes
};

// The screens of all features.
class ScreenTable : public Latest<ScreenTable> {
public:
    void add(ScreenRow row);  // throws if the place is taken
    const ScreenRow* find(const ScreenRow::Key& key) const;
    const std::vector<ScreenRow>& get_rows() const { return _rows; }

private:
    std::vector<ScreenRow> _rows;
};

}  // namespace korvadia
