/*
 * Builds the shared widgets of an offer's row once, and fills them anew with each call of
 * showOffer. A derived row adds its further lines to _texts, below the name. Locked and available
 * are separate flags, so a row can be dimmed without a lock.
 */
#pragma once

#include "ui/Kit.h"
#include "ui/WidgetTools.h"
#include "ui/captions/ImageWithBorder.h"
#include "ui/lists/AbstractItemRenderer.h"

namespace korvadia {

// The row of a building's offer: a picture that may be locked, a name above further lines, and the way to the details.
template <class Item>
class OfferRow : public BaseSingleSelectItemRenderer<Item> {
protected:
    OfferRow()
        : BaseSingleSelectItemRenderer<Item>(column(
              {.gap = scaled(15), .padding = {scaled(15), scaled(30), 0, scaled(30)}, .across = Align::stretch})) {
        // The base depends on Item, so its members are not found by their bare names; through this
        // reference add can be called without "this->template".
        LayoutGroup& self = *this;
        auto* body = self.add<LayoutGroup>(row({.gap = scaled(18), .across = Align::center}));
        auto* frame = body->add<LayoutGroup>(make<AnchorLayout>());
        _picture = frame->add<ImageWithBorder>();
        // The gap counts twice because it lies on both sides of the picture.
        _picture->set_innerWidth(scaled(90) + 2 * _picture->get_gap());  // the same width for smaller pictures
        _lock = frame->add<AssetLoadedImage>("lock");
        _lock->resize(scaled(52), scaled(52));
        _lock->anchor().center();
        _texts = body->add<LayoutGroup>(column({.gap = scaled(2), .across = Align::stretch}));
        _texts->anchor().percentWidth(100);
        _name = _texts->add(glowText(TextFormatPool::getCalibriHeadlineText()));
        _name->set_wordWrap(true);
        body->add<AssetLoadedImage>("arrow_detailview_right");
        self.add<AssetLoadedScale3Image>("subscreen_h_line")->set_alpha(0.8);
    }

    void showOffer(const std::string& name, const std::string& textureId, bool isAvailable, bool isLocked) {
        _name->set_text(name);
        // An offer that is not available stays readable at 0.6, while its picture fades a little
        // more, to 0.5. Both branches set a value, so a reused row loses its former look.
        _name->set_alpha(isAvailable ? 1 : 0.6);
        _picture->set_imageTextureId(textureId);
        _picture->set_alpha(isAvailable ? 1 : 0.5);
        _lock->set_visible(isLocked);
    }

    ImageWithBorder* _picture;
    LayoutGroup* _texts;

private:
    AssetLoadedImage* _lock;
    TextRenderer* _name;
};

}  // namespace korvadia
