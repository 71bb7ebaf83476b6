#pragma once

#include "models/inventory/IStashable.h"
#include "ui/Kit.h"

namespace korvadia {

// A prize: its picture in a slot, and beside that its name and description.
class PowerIconInSlotWithText : public LayoutGroup {
public:
    PowerIconInSlotWithText();

    void setPower(const IStashable& item);  // shows the item's picture only
    void setTitle(std::string text) { _title->set_text(std::move(text)); }
    void setDescription(std::string text) { _description->set_text(std::move(text)); }

private:
    AssetLoadedImage* _icon;
    Label *_title, *_description;
};

}  // namespace korvadia
