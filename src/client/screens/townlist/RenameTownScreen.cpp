/*
 * Offers one text input for a town's new name and hands the text to the town model. The button and
 * the Enter key both lead to sendName, whose signal makes the mediator note the text in a draft
 * and request the renaming. A refusal appears at the input, and success closes the overlays if the
 * text is still the one that was sent.
 */
#include "core/Mediator.h"
#include "messages/ViewStates.h"
#include "models/player/Drafts.h"
#include "models/town/TownModel.h"
#include "ui/Kit.h"
#include "ui/navigation/ScrollableOverlayFrameScreen.h"
#include "widgets/boxes/BanneredTextInputUi.h"

namespace korvadia {

// Renames the active town. The name is sent as it was typed, and the server judges it.
class RenameTownScreen : public ScrollableOverlayFrameScreen {
public:
    RenameTownScreen() {
        set_title(_gettext("Rename city"));
        _scrollContainer->set_layout(column(
            {.gap = scaled(20), .padding = {scaled(20), scaled(10), scaled(15), scaled(10)}, .across = Align::center}));
        _input->anchor().percentWidth(100);
        _input->set_bannerText(_gettext("Name your city"));
        _input->get_textInput().set_iconTextureName("ringmenu_icon_city");

        auto* const rename = _scrollContainer->add<KorvaButton>(
            _gettext("Rename"),
            std::string(KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON) + " HIGHLIGHT_ANIMATION_WIPE");
        rename->set_name("rename");
        rename->set_minWidth(scaled(KorvaButton::DEFAULT_WIDTH));
        rename->on(TRIGGERED, this, &RenameTownScreen::sendName);
        _input->get_textInput().on(TextInput::ENTER, this, &RenameTownScreen::sendName);
    }

    std::string get_newTownName() const { return _input->get_textInputValue(); }
    void set_errorMessage(const std::string& text) { _input->set_errorText(text); }

    Signal<> setNameSignal;

private:
    // The old refusal is removed before the new request, so it doesn't seem to belong to the name
    // just sent.
    void sendName() {
        set_errorMessage("");
        setNameSignal.dispatch();
    }

    // Built before the constructor's body runs, which already uses it. _scrollContainer comes from
    // the base class and so exists by then.
    BanneredTextInputUi* _input = _scrollContainer->add<BanneredTextInputUi>();
};

class RenameTownScreenMediator : public Mediator {
    void onRegister() override {
        // Closes if the town is lost: another town becomes the active one, and would get the name.
        _towns->removeTownSignal.add(this, [this, id = _towns->get_activeTownId()](const Ref<TownVo>& lost) {
            if (lost && lost->id == id) _navigation->to(ViewStates::CLOSE_ALL_OVERLAYS);
        });
        _view->setNameSignal.add(this, [this] {
            // Noted before the request, so that the answer finds the sent name to compare with.
            _name.send({_view->get_newTownName()});
            _towns->setTownNameForActiveTown(_view->get_newTownName());
        });
        _signals->add(TownSignalMap::SET_TOWN_NAME_SUCCESS, this, [this] {
            // If the player has typed on since sending, the texts differ and the screen stays open
            // with the newer text.
            if (_name.isSent({_view->get_newTownName()})) _navigation->to(ViewStates::CLOSE_ALL_OVERLAYS);
        });
        _signals->add(TownSignalMap::SET_TOWN_NAME_FAILED, this,
                      [this](const std::string& refusal) { _view->set_errorMessage(refusal); });
    }

    Draft _name;
    Inject<RenameTownScreen> _view;
    Inject<NavigationSignal> _navigation;
    Inject<TownModel> _towns;
    Inject<TownSignalMap> _signals;
};

void wireRenameTownScreen(Wiring& wiring) {
    wiring.screen<RenameTownScreen, RenameTownScreenMediator>(ViewStates::RENAME_TOWN_SCREEN);
}

}  // namespace korvadia
