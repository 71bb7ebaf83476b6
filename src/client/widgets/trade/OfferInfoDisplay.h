#pragma once

#include "ui/Kit.h"

namespace korvadia {

// The details of one of the player's own offers: in one column on a tall screen, otherwise in two.
class OfferInfoDisplay : public LayoutGroup {
public:
    OfferInfoDisplay();

    void set_creationDate(std::string text) { _values[0]->set_text(std::move(text)); }
    void set_townName(std::string text) { _values[1]->set_text(std::move(text)); }
    void set_maxDeliveryTime(std::string text) { _values[2]->set_text(std::move(text)); }
    void set_visibleFor(int index);

    static std::vector<std::string> visibilityTexts();

private:
    std::vector<Label*> _values;
};

}  // namespace korvadia
