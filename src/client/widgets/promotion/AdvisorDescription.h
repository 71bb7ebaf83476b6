#pragma once

#include "ui/Kit.h"

namespace korvadia {

// Stands in for an advisor's data while he is not hired: his name, what he would do, and his picture.
class AdvisorDescription : public LayoutGroup {
public:
    AdvisorDescription(std::string_view advisorType, const std::string& text);
};

}  // namespace korvadia
