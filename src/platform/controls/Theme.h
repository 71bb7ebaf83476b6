#pragma once

#include <memory>
#include <string>
#include <typeinfo>

#include "controls/Control.h"
#include "core/ViewLife.h"

namespace korvadia {

// Gives each control below a root its look, once, when it first enters the tree:
//     theme.set<Button>("cancel-button", [](Button& button) { button.set_skin(make<Scale9Image>(red)); });
// The row is chosen by the control's exact class and the first of its style names that has one; else the row of the
// class without a name. Rows for a class with its subclasses run before.
class Theme : public ViewLife {
public:
    explicit Theme(DisplayObject& root);
    ~Theme() override;

    template <class T>
    void set(std::string styleName, std::type_identity_t<void (*)(T&)> look) {
        set(typeid(T), std::move(styleName), call<T>, reinterpret_cast<void (*)()>(look));
    }
    template <class T>
    void set(std::type_identity_t<void (*)(T&)> look) {
        set<T>({}, look);
    }
    template <class T>
    void setForAll(std::type_identity_t<void (*)(T&)> look) {
        setForAll(callIfOne<T>, reinterpret_cast<void (*)()>(look));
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
    template <class T>
    static void callIfOne(Control& control, void (*look)()) {
        if (auto* one = dynamic_cast<T*>(&control)) reinterpret_cast<void (*)(T&)>(look)(*one);
    }
    void set(const std::type_info& type, std::string styleName, Call call, void (*look)());
    void setForAll(Call call, void (*look)());

    struct Rows;
    std::unique_ptr<Rows> _rows;
    WeakView _root;
    unsigned _bit;  // of this theme in a control's memory
};

}  // namespace korvadia
