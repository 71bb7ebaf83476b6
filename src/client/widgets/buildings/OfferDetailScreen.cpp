/*
 * Builds the common frame of an offer's details and leaves the offer itself to derived screens.
 * The constructor creates the head with picture and description and hides everything until
 * showOffer has filled it. Further parts go into _parts below that head, and set_hasButton decides
 * about the foot.
 */
#include "widgets/buildings/OfferDetailScreen.h"

#include "ui/WidgetTools.h"
#include "ui/captions/ImageWithBorder.h"

namespace korvadia {

OfferDetailScreen::OfferDetailScreen()
    : _parts(_contentContainer->add<LayoutGroup>(column({.gap = scaled(10),
                                                         .padding = {scaled(14), scaled(30), scaled(10), scaled(30)},
                                                         .across = Align::stretch}))) {
    auto* head = _parts->add<LayoutGroup>(row({.gap = scaled(20), .across = Align::center}));
    _picture = head->add<ImageWithBorder>();
    _description = head->add(glowText(TextFormatPool::getCalibriDefaultText()));
    _description->set_wordWrap(true);
    _description->anchor().percentWidth(100);

    _foot->set_height(scaled(112));
    _actionButton = _foot->button;
    _parts->set_visible(false);
    _foot->set_visible(false);
}

void OfferDetailScreen::showOffer(const std::string& name, const std::string& textureId,
                                  const std::string& description) {
    set_titleText(name);
    _picture->set_imageTextureId(textureId);
    _description->set_text(description);
    _parts->set_visible(true);
}

// The gradient goes with the foot, so both have to be switched together here.
void OfferDetailScreen::set_hasButton(bool hasButton) {
    _foot->set_visible(hasButton);
    _contentContainer->set_showBottomGradient(hasButton);
}

// The column does not take its width from the container by itself, so it is copied after the base
// has laid the container out.
void OfferDetailScreen::refreshLayout() {
    ScreenWithFoot::refreshLayout();
    _parts->set_width(_contentContainer->get_width());
}

}  // namespace korvadia
