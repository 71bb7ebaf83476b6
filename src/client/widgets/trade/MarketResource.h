#pragma once

#include "ui/Kit.h"

namespace korvadia {

// An amount of a resource, or of gold, on a piece of paper.
class MarketResource : public LayoutGroup {
public:
    explicit MarketResource(bool isInList = false);  // smaller in a list, to leave room for five digits

    void show(const std::string& type, int amount) {
        set_resourceType(type);
        set_amount(amount);
    }
    const std::string& get_resourceType() const { return _resourceType; }
    void set_resourceType(const std::string& type);
    int get_amount() const { return _amount; }
    void set_amount(int amount);

private:
    const int _iconSize;
    std::string _resourceType;
    int _amount = 0;
    AssetLoadedImage* _icon;
    Label* _label;
};

}  // namespace korvadia
