/*
 * Looks up a row of the screen table by viewstate id or HUD place and lets that row make the view;
 * the methods differ in what they return without a row.
 */
#include "shell/navigation/ViewFactory.h"

#include "foundation/ScreenTable.h"
#include "widgets/holder/NotBuildYet.h"
#include "widgets/popups/PopUpScreen.h"

namespace korvadia {

Ref<DisplayObject> ViewFactory::createHolder(std::string_view viewstateId) {
    const auto* const row = ScreenTable::current().find({ScreenRow::HOLDER, viewstateId});
    if (row) return row->make();
    return make<NotBuildYetHolder>();
}

Ref<PopUpScreen> ViewFactory::createPopUpScreenView(const NavigationVO& navigation) {
    const auto* const row = ScreenTable::current().find({ScreenRow::POP_UP_SCREEN, navigation.viewstateId});
    if (!row) return nullptr;
    const auto screen = as<PopUpScreen>(row->make());
    // Null already tells the caller to go on as if the id were a holder's, so a row of the wrong
    // type has to fail in another way.
    if (!screen) throw NavigationError(std::string(row->name) + " is no pop-up screen");
    screen->set_navVo(navigation.clone());
    screen->set_data(navigation.deeplinkData);
    return screen;
}

Ref<DisplayObject> ViewFactory::createHudElement(HudPlace place) {
    const auto* const row = ScreenTable::current().find(place);
    if (!row) return nullptr;
    const auto element = row->make();
    element->set_name(std::string(row->name));
    return element;
}

}  // namespace korvadia
