/*
 * Keeps title, layout and main button in step with the site's data. refreshData swaps the layout
 * only if another one fits, then refreshes it, and during that the layout calls back into
 * offerAction to set the button.
 */
#include "widgets/wonders/WonderSiteScreen.h"

#include "models/world/DataWonders.h"
#include "widgets/amounts/AmountFooter.h"

namespace korvadia {

WonderSiteScreen::WonderSiteScreen() { setShown(*_ribbon, false); }  // until something can be done

void WonderSiteScreen::refreshData() {
    const Ref<Wonder> wonder = get_wonderData()->wonder;
    const auto known = wonder ? DataWonders::getById(wonder->type) : nullptr;
    set_titleText(known ? known->name : _gettext("Construction site"));
    const auto fitting = WonderLayoutHelper::layoutFor(*this, _layout.get());
    if (fitting != _layout) {
        // The footer may be open for a tile of the former layout, so it closes before that layout
        // is removed.
        _footer->hide();
        if (_layout) _layout->removeFromParent(true);
        _layout = fitting;
        _parts->addChild(fitting);
    }
    const std::string before = _bottomButton->get_label();
    _layout->refresh();
    // Compared after the whole refresh, as the layout first empties the label and then sets it
    // again.
    if (_bottomButton->get_label() == before) return;
    _bottomButton->set_touchable(false);  // for a moment, as a finger may still aim at the former action
    _settling.start(500);
}

void WonderSiteScreen::offerAction(const std::string& label, const std::string& obstacle, Callable<> action) {
    setShown(*_ribbon, !label.empty());
    _bottomButton->set_label(label);
    set_obstacle(obstacle);
    _action = std::move(action);
}

void WonderSiteScreen::offerAmount(AmountSelection& tile, int most) {
    chooseAmount(tile, tile.get_imageTextureId(), most);
}

}  // namespace korvadia
