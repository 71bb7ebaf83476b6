/*
 * Gives controls their looks as they are about to enter the display tree. Rows of look functions
 * are kept by class, and for a control's exact type the list of classes that concern it is worked
 * out once and then reused. A theme registers with the stage while it lives, and marks a control
 * with its own bit so as not to style it twice.
 */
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
    struct OfClass {
        Class of;
        std::vector<Look> looks, forAll;

        // The control's first style token decides. Of several names that begin with it the longest that fits counts.
        const Look* find(const Control& control) const {
            const Look* best = nullptr;
            std::size_t bestAt = std::string::npos;
            for (auto& look : looks) {
                // A row without a name counts as npos, the largest position, so a name that fits
                // beats it in whatever order the two were added.
                const std::size_t at = look.name.empty() ? std::string::npos : control.findStyle(look.name);
                const bool isBetter = !best || at < bestAt || (at == bestAt && look.name.size() > best->name.size());
                if ((at != std::string::npos || look.name.empty()) && isBetter) best = &look, bestAt = at;
            }
            return best;
        }
    };
    using Lineage = std::vector<const OfClass*>;  // the control's class and its bases, as far as they have rows

    OfClass& of(const Class& type) {
        const auto [rows, isNew] = byClass.try_emplace(*type.type, OfClass{type});
        // A new class may belong in lists already worked out, so they are all made again. More
        // rows for a known class need no such step, as the lists point to its entry, which the map
        // never moves.
        if (isNew) lineages.clear();
        return rows->second;
    }
    const Lineage& lineageOf(const Control& control) {
        const auto [known, isNew] = lineages.try_emplace(typeid(control));
        Lineage& lineage = known->second;
        if (!isNew) return lineage;
        for (auto& [type, rows] : byClass)
            if (rows.of.has(control)) lineage.push_back(&rows);
        // The nearest class comes first and its bases follow. A class also catches its own
        // pointer, so without `a != b` an element would sort before itself.
        std::ranges::sort(lineage, [](auto* a, auto* b) { return a != b && b->of.isBaseOf(a->of); });
        return lineage;
    }

    std::unordered_map<std::type_index, OfClass> byClass;
    std::unordered_map<std::type_index, Lineage> lineages;
};

Theme::Theme(DisplayObject& root) : _rows(std::make_unique<Rows>()), _root(&root), _bit(1u << (themesMade++ % 32)) {
    Stage::current().addLife(this);
}

Theme::~Theme() {
    if (auto* stage = Stage::latest()) stage->removeLife(this);
}

void Theme::set(const Class& of, std::string styleName, Call call, void (*look)()) {
    auto& rows = _rows->of(of).looks;
    // A later row for the same class and name replaces the earlier one, while rows for all add up.
    std::erase_if(rows, [&](auto& row) { return row.name == styleName; });
    rows.push_back({std::move(styleName), call, look});
}

void Theme::setForAll(const Class& of, Call call, void (*look)()) { _rows->of(of).forAll.push_back({{}, call, look}); }

void Theme::entering(EventSource& view) {
    auto* const control = dynamic_cast<Control*>(&view);
    if (!control || control->_themes & _bit) return;
    auto* const root = dynamic_cast<Container*>(_root.get());
    // This comes before the mark is set, so a control that enters elsewhere first can still get
    // its look below the root later.
    if (!root || !root->contains(control)) return;

    if (Critic::current && !control->_themes) Critic::current->styleIsDue(view, control->get_styleName());
    control->_themes |= _bit;
    const auto& lineage = _rows->lineageOf(*control);
    // Runs from the furthest base to the nearest class, so that the more special look has the last
    // word.
    for (auto rows = lineage.rbegin(); rows != lineage.rend(); ++rows)
        for (auto& row : (*rows)->forAll) row.call(*control, row.look);
    for (auto* rows : lineage) {
        auto* const row = rows->find(*control);
        if (row) row->call(*control, row->look);
        // A class whose rows all fail to fit passes the search on to its base, unless it has rows
        // for all.
        if (row || !rows->forAll.empty()) break;
    }
    if (control->isInitialized()) control->invalidate();
}

}  // namespace korvadia
