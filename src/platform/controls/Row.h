#pragma once

#include "controls/ItemRenderer.h"
#include "controls/ListCollection.h"

namespace korvadia {

// An event name for each class of items.
template <class T>
constexpr std::string_view tapOf() {
    return __PRETTY_FUNCTION__;
}

// A row for items of one class. It is a layout group, and shows one item after another:
//     class TownRow : public Row<TownVo> {
//         void show(const TownVo& town) override { _name->set_text(town.name); }
//         Label* _name = add<Label>();
//     };
//     list->on(TownRow::TAPPED, this, [this](Ref<TownVo> town) { … });
template <class T, class Base = TapRow>
class Row : public Base {
public:
    static constexpr EventId<Ref<T>> TAPPED{tapOf<T>()};  // bubbles

    using Base::Base;

    Ref<T> get_item() const { return this->template item<T>(); }
    bool isAbout(const Counted* item) const override {
        const auto *const shown = this->template item<T>(), *const other = dynamic_cast<const T*>(item);
        return shown && other ? isSameThing(*shown, *other) : Base::isAbout(item);
    }

protected:
    virtual void show(const T& item) = 0;

    void showItem() override {
        if (const Ref<T> shown = get_item()) show(*shown);
    }
    void tapped() override {
        const Ref<T> shown = get_item();
        Base::tapped();
        if (shown) this->bubble(TAPPED, shown);
    }
};

}  // namespace korvadia
