#pragma once

#include "ui/Kit.h"
#include "widgets/holder/BaseDetailScreen.h"

namespace korvadia {

class ActionRibbon;
class ImageWithBorder;

// Shows something that a building offers: its picture and description, a column of parts that scrolls, and below them
// the button that orders it.
class OfferDetailScreen : public BaseDetailScreen {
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
    ActionRibbon* _footer;
};

}  // namespace korvadia
