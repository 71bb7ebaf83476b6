#pragma once

#include <memory>
#include <string>
#include <typeinfo>

#include "controls/Control.h"
#include "core/ViewLife.h"

namespace korvadia {

// Gives each control below a root its look, once, when the control first enters the display tree:
//     theme.set<Button>("cancel-button", [](Button& button) { button.set_skin(make<Scale9Image>(red)); });
// Each `set` is a row of a table. The theme takes the row for the control's class and one of its style names, in their
// order; else the class's row without a name; else it looks in the same way at the base class. Rows of `setForAll`
// count for a class with all subclasses, and run before that; a class that has some is the last one at which the theme
// looks.
class Theme : public ViewLife {
public:
    explicit Theme(DisplayObject& root);
    ~Theme() override;

    template <class T>
    void set(std::string styleName, std::type_identity_t<void (*)(T&)> look) {
        set(classOf<T>(), std::move(styleName), call<T>, reinterpret_cast<void (*)()>(look));
    }
    template <class T>
    void set(std::type_identity_t<void (*)(T&)> look) {
        set<T>({}, look);
    }
    template <class T>
    void setForAll(std::type_identity_t<void (*)(T&)> look) {
        setForAll(classOf<T>(), call<T>, reinterpret_cast<void (*)()>(look));
    }

    void entering(EventSource& view) override;
    void entered(EventSource&) override {}
    void disposing(EventSource&) override {}
    void left(EventSource&) override {}

private:
    using Call = void (*)(Control&, void (*look)());
    template <class T>
    static void call(Control& control, void (*look)()) {
        reinterpret_cast<void (*)(T&)>(look)(static_cast<T&>(control));
    }
    struct Class {
        const std::type_info* type;
        bool (*has)(const Control& control);
        // Throws a null pointer of this class. C++ tells only by a `catch` whether a class that is known by its
        // type_info derives from another.
        void (*throwPointer)();
        bool (*isBaseOf)(const Class& other);
    };
    template <class T>
    static Class classOf() {
        const auto isBaseOf = [](const Class& other) {
            try {
                other.throwPointer();
            } catch (const T*) {
                return true;
            } catch (...) {
            }
            return false;
        };
        return {&typeid(T), [](const Control& control) { return dynamic_cast<const T*>(&control) != nullptr; },
                [] { throw static_cast<const T*>(nullptr); }, isBaseOf};
    }
    void set(const Class& of, std::string styleName, Call call, void (*look)());
    void setForAll(const Class& of, Call call, void (*look)());

    struct Rows;
    std::unique_ptr<Rows> _rows;
    WeakView _root;
    unsigned _bit;  // marks this theme in Control::_themes
};

}  // namespace korvadia
