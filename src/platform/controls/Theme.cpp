#include "controls/Theme.h"

#include <algorithm>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "core/Complaint.h"
#include "stage/Stage.h"

namespace korvadia {

namespace {

unsigned themesMade = 0;

}  // namespace

struct Theme::Rows {
    struct Look {
        std::string name;
        Call call;
        void (*look)();
    };
    std::unordered_map<std::type_index, std::vector<Look>> byClass;
    std::vector<Look> forAll;

    const Look* find(const Control& control) const {
        const auto rows = byClass.find(typeid(control));
        if (rows == byClass.end()) return nullptr;
        // The first token decides; of names that begin there, the longest.
        const Look* best = nullptr;
        std::size_t bestAt = std::string::npos;
        for (auto& look : rows->second) {
            const std::size_t at = look.name.empty() ? std::string::npos : control.findStyle(look.name);
            const bool isBetter = !best || at < bestAt || (at == bestAt && look.name.size() > best->name.size());
            if ((at != std::string::npos || look.name.empty()) && isBetter) best = &look, bestAt = at;
        }
        return best;
    }
};

Theme::Theme(DisplayObject& root) : _rows(std::make_unique<Rows>()), _root(&root), _bit(1u << (themesMade++ % 32)) {
    Stage::current().addLife(this);
}

Theme::~Theme() {
    if (auto* stage = Stage::latest()) stage->removeLife(this);
}

void Theme::set(const std::type_info& type, std::string styleName, Call call, void (*look)()) {
    auto& rows = _rows->byClass[type];
    std::erase_if(rows, [&](auto& row) { return row.name == styleName; });
    rows.push_back({std::move(styleName), call, look});
}

void Theme::setForAll(Call call, void (*look)()) { _rows->forAll.push_back({{}, call, look}); }

void Theme::entering(EventSource& view) {
    auto* const control = dynamic_cast<Control*>(&view);
    if (!control || control->_themes & _bit) return;
    auto* const root = dynamic_cast<Container*>(_root.get());
    if (!root || !root->contains(control)) return;

    if (Critic::current && !control->_themes) Critic::current->styleIsDue(view, control->get_styleName());
    control->_themes |= _bit;
    for (auto& row : _rows->forAll) row.call(*control, row.look);
    if (auto* row = _rows->find(*control)) row->call(*control, row->look);
    if (control->isInitialized()) control->invalidate();
}

}  // namespace korvadia
