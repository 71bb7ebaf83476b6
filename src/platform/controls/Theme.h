#pragma once

#include <memory>
#include <string>
#include <typeinfo>

#include "controls/Control.h"
#include "core/ViewLife.h"

namespace korvadia {

// Gives each control below a root its look, once, when it first enters the tree:
//     theme.set<Button>("cancel-button", [](Button& button) { button.set_skin(make<Scale9Image>(red)); });
// The row is chosen by the control's class and the first of its style names that has one; else the row of the class
// without a name; else the same is asked of its base. Rows `setForAll`, for a class with its subclasses, run before.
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
        // Only a `catch` tells whether one class derives from another without an object of it.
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
    unsigned _bit;  // of this theme in a control's memory
};

}  // namespace korvadia
