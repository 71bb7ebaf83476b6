/*
 * Lists the city skins and passes the player's choice on. The mediator gets the skins from the
 * model, the list makes a row of each, and the row turns the skin's state into picture, lock and
 * button. A tap comes back through the list and `skinChosen` to the mediator, which checks the id
 * before it announces and activates the skin. Each update of the model fills the list again.
 */
#include "screens/map/PlayerCitySkinScreen.h"

#include "assets/TextureIdDictionary.h"
#include "messages/ViewStates.h"
#include "models/map/MapSignals.h"
#include "ui/BaseMediator.h"
#include "ui/Kit.h"
#include "ui/WidgetTools.h"
#include "ui/lists/AbstractItemRenderer.h"
#include "ui/lists/BaseList.h"

namespace korvadia {

// The constructor builds the parts, and `show` fills in what depends on the skin. `show` sets each
// of these parts in both directions, such as the lock to visible or hidden, so nothing of an
// earlier skin remains in the row.
class CitySkinItemRenderer : public AbstractItemRenderer<PlayerCitySkinVO> {
public:
    CitySkinItemRenderer() : AbstractItemRenderer(column(scaled(10))) {
        auto* const parts = add<LayoutGroup>(row({.gap = scaled(10), .along = Align::center, .across = Align::end}));
        parts->anchor().percentWidth(100);
        add<AssetLoadedScale3Image>("subscreen_h_line")->anchor().percentWidth(100);

        auto* const frame = parts->add<LayoutGroup>(make<AnchorLayout>());
        frame->set_touchable(false);
        // Ground, picture and lock lie on top of one another, so the overlap is intended here.
        frame->allow(Flaw::overlap);
        const auto* const ground = frame->add<AssetLoadedImage>("city_skin_bg");
        _picture = frame->add<AssetLoadedImage>("city_skin_default");
        _lock = frame->add<AssetLoadedImage>("city_skin_lock");
        _lock->place(scaled(2), scaled(2));
        // The lock leaves a border of the ground free on each side: with a ground 100 wide and a
        // border of 2, it is 100 - 2 * 2 = 96 wide.
        _lock->resize(ground->get_width() - 2 * scaled(2), ground->get_height() - 2 * scaled(2));

        auto* const choice = parts->add<LayoutGroup>(column({.gap = scaled(50), .across = Align::center}));
        choice->anchor().percentWidth(100);
        _title = choice->add<Label>("", "TRAJAN SINGLELINE YELLOW_TEXT");
        _button = choice->add<KorvaButton>("", KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
        _button->anchor().percentWidth(100);
        _button->on(TRIGGERED, this, &CitySkinItemRenderer::onButtonTriggeredHandler);
    }

private:
    // A skin with an id that is not listed still gets its row, under the title "Unknown".
    static std::string titleOf(std::string_view id) {
        using Skins = PlayerCitySkinsEnum;
        if (id == Skins::DEFAULT) return _gettext("Default");
        if (id == Skins::DOMINATION) return _gettext("Domination");
        if (id == Skins::OLYMPUS) return _gettext("Olympus");
        if (id == Skins::TEN_ANNIVERSARY) return _gettext("Ten Years Loyalty");
        return id == Skins::WORLD_WONDERS ? _gettext("World Wonders") : _gettext("Unknown");
    }

    void show(const PlayerCitySkinVO& skin) override {
        const std::string picture = "city_skin_" + skin.id;
        // A skin without a picture of its own shows the default one, so a new id does not leave
        // the frame empty.
        showPicture(*_picture, TextureIdDictionary::knows(picture) ? picture : "city_skin_default");
        _lock->set_visible(!skin.available && !skin.selected);
        _title->set_text(titleOf(skin.id));
        // Being selected counts before being available: a skin that is active but not available
        // reads "Active" and shows no lock.
        _button->set_label(skin.selected    ? _gettext("Active")
                           : skin.available ? _gettext("Select")
                                            : _gettext("Locked"));
        // Only a skin that is available and not yet active can be chosen.
        _button->set_isEnabled(skin.available && !skin.selected);
    }

    AssetLoadedImage *_picture, *_lock;
    Label* _title;
    KorvaButton* _button;
};

// The base class is constructed before `_list`, so its content container can already take the
// list.
PlayerCitySkinScreen::PlayerCitySkinScreen() : _list(_contentContainer->add<BaseList>()) {
    _list->set_rowClass<CitySkinItemRenderer>();
    _list->set_layout(column({.gap = scaled(10), .padding = {scaled(20), 0, 0, 0}, .across = Align::stretch}));
    _list->on(CitySkinItemRenderer::TAPPED, this,
              [this](Ref<PlayerCitySkinVO> skin) { skinChosen.dispatch(skin->id); });
}

void PlayerCitySkinScreen::set_skins(const std::vector<Ref<PlayerCitySkinVO>>& skins) { _list->refresh(skins); }

void PlayerCitySkinScreen::refreshLayout() {
    // The base class lays itself out first. Then the list fills the visible area and is centred
    // across the screen's full width.
    BaseScreen::refreshLayout();
    _list->resize(_visibleRect.width, _visibleRect.height);
    _list->set_x(centredIn(get_width(), _visibleRect.width));
}

class PlayerCitySkinScreenMediator : public BaseMediator<PlayerCitySkinScreen> {
    void onRegister() override {
        _skins->get_updateSignal().add(this, &PlayerCitySkinScreenMediator::showSkins);
        _view->skinChosen.add(this, &PlayerCitySkinScreenMediator::choose);
        // The signal reports later updates only, so the first filling has to be asked for.
        showSkins();
    }

    void showSkins() { _view->set_skins(_skins->getDataForView()); }

    void choose(const std::string& id) {
        // The rows may be older than the model's state, so the model is asked again before
        // anything changes.
        if (!_skins->isSkinAvailable(id)) return;
        // Announces the skin before activating it. The map keeps the id from this signal, so it
        // can show the new look without waiting for the model.
        _skinChanged->dispatch(id);
        _skins->activate(id);
    }

    Inject<PlayerCitySkinChangedSignal> _skinChanged;
    Inject<PlayerCitySkins> _skins;
};

void wirePlayerCitySkinScreen(Wiring& wiring) {
    wiring.holderScreen<PlayerCitySkinScreen, PlayerCitySkinScreenMediator>(ViewStates::CITY_DETAIL, "citySkin");
}

}  // namespace korvadia
