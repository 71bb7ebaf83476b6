#pragma once

#include <string_view>

#include "core/Ref.h"

namespace korvadia {

class ResourceItem;
class ResourcesLabel;
class Theme;

struct ResourcesLabelInitializer {
    static void setup(Theme& theme);
    static void initialize(ResourcesLabel& label);
    static Ref<ResourceItem> createResourcesByType(std::string_view token);  // null: no item has this token
};

}  // namespace korvadia
