#pragma once

#include "models/town/ResourcesVo.h"
#include "widgets/amounts/AmountSelection.h"

namespace korvadia {

// A tile each for wood, stone and silver, named as the server names them.
class ResourceAmounts : public LayoutGroup {
public:
    ResourceAmounts();

    ResourcesVo get_resources() const;  // the chosen amounts
    void set_resources(const ResourcesVo& amounts);
    void limit(std::string_view resource, int most);  // limits the chosen amount of this resource

private:
    AmountSelection* addAmount(std::string_view resource, std::string title);

    AmountSelection* const _tiles[3];
};

}  // namespace korvadia
