#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/Ref.h"
#include "core/TypeKey.h"

namespace korvadia {

class DisplayObject;

// What a feature's wiring says of a screen.
struct ScreenRow {
    template <class View>
    static ScreenRow of(std::string_view id) {
        return {std::string(id), typeName<View>(), []() -> Ref<DisplayObject> { return korvadia::make<View>(); }};
    }

    std::string id;
    std::string_view name;  // of its class
    Ref<DisplayObject> (*make)();
};

// The screens of all features.
class ScreenTable {
public:
    void add(ScreenRow row);  // an id that is taken already throws
    const ScreenRow* find(std::string_view id) const;
    const std::vector<ScreenRow>& get_rows() const { return _rows; }

private:
    std::vector<ScreenRow> _rows;
};

}  // namespace korvadia
