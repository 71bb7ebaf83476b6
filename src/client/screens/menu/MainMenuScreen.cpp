/*
 * Shows the main menu as a grid of tiles. On registering, the mediator takes the tiles from the
 * factory and hands them to the screen's list, where MainMenuItemRenderer draws them and deals
 * with taps. Badges and locks are updated tile by tile, so this screen doesn't handle them.
 */
#include "messages/ViewStates.h"
#include "models/alliance/AllianceModel.h"
#include "screens/menu/MainMenuItemRenderer.h"
#include "server/sync/NotificationPollingService.h"
#include "ui/Kit.h"
#include "ui/lists/BaseList.h"
#include "ui/navigation/BaseOverlayFrameScreen.h"
#include "ui/navigation/OverlayFrameOffsets.h"
#include "ui/navigation/OverlayFrameSignalMap.h"

namespace korvadia {

class MainMenuScreen : public BaseOverlayFrameScreen {
public:
    MainMenuScreen() : BaseOverlayFrameScreen(make<AnchorLayout>()) {
        set_title(_gettext("Main menu"));
        _list->set_layout(tiles({.gap = scaled(5), .padding = {scaled(25), 0, scaled(10), 0}, .align = Align::center}));
        _list->set_rowClass<MainMenuItemRenderer>();
        _list->anchor().fill();
    }
    void addMenuPointData(const std::vector<Ref<MainMenuItem>>& items) { _list->show(items); }

private:
    // Added before the constructor's body runs, which sets its layout and row class.
    BaseList* _list = add<BaseList>();
};

class MainMenuScreenMediator : public Mediator {
    void onRegister() override {
        // The list is read once per registration; tiles rebuilt by the factory later on appear
        // when the screen is registered again.
        _view->addMenuPointData(_items->getMenuItems());
        _frame->dispatch(OverlayFrameSignalMap::SET_TOP_OFFSET, OverlayFrameOffsets::getTopOffsetDefault());
        if (_alliance->get_isInAlliance()) _fetch->dispatch();  // any answer brings the number of new forum posts
    }

    Inject<AllianceModel> _alliance;
    Inject<DoDummyFetchSignal> _fetch;
    Inject<MainMenuItemFactory> _items;
    Inject<MainMenuScreen> _view;
    Inject<OverlayFrameSignalMap> _frame;
};

void wireMainMenuScreen(Wiring& wiring) {
    // The screen's mediator gets the factory by injection, so it is wired here along with the
    // screen.
    wiring.service<MainMenuItemFactory>();
    wiring.screen<MainMenuScreen, MainMenuScreenMediator>(ViewStates::MAIN_MENU);
}

}  // namespace korvadia
