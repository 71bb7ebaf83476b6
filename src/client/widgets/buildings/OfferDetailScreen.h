#pragma once

#include "ui/Kit.h"
#include "ui/buttons/ActionRibbon.h"
#include "widgets/holder/ScreenWithFoot.h"

namespace korvadia {

class ImageWithBorder;

// Shows an offer of a building: its picture and description, a column of parts that scrolls, and below them the button
// that orders it.
class OfferDetailScreen : public ScreenWithFoot<ActionRibbon, BaseDetailScreen> {
protected:
    OfferDetailScreen();

    void showOffer(const std::string& name, const std::string& textureId, const std::string& description);
    void set_hasButton(bool hasButton);
    void refreshLayout() override;

    LayoutGroup* const _parts;
    ImageWithBorder* _picture;
    KorvaButton* _actionButton;

private:
    TextRenderer* _description;
};

}  // namespace korvadia
