#pragma once

#include "controls/ItemRenderer.h"

namespace korvadia {

// A row for items of one class. It is a layout group, and shows one item after another:
//     class TownRow : public Row<TownVo> {
//         void show(const TownVo& town) override { _name->set_text(town.name); }
//         Label* _name = add<Label>();
//     };
//     list->on(TownRow::TAPPED, this, [this](Ref<TownVo> town) { … });
template <class T>
class Row : public TapRow {
    static constexpr std::string_view tapName() { return __PRETTY_FUNCTION__; }  // another one for each T

public:
    static constexpr EventId<Ref<T>> TAPPED{tapName()};  // bubbles

    using TapRow::TapRow;

    Ref<T> get_item() const { return item<T>(); }

protected:
    virtual void show(const T& item) = 0;

    void draw() override {
        if (const auto shown = isInvalid(DATA) ? get_item() : nullptr) {
            const While placing(_isPlacing);
            show(*shown);
        }
        if (isInvalid(DATA | LAYOUT | SIZE)) placeChildren();
    }
    void tapped() override {
        const Ref<T> shown = get_item();
        TapRow::tapped();
        if (shown) bubble(TAPPED, shown);
    }
};

}  // namespace korvadia
