/*
 * Shows a picture of Olympus above two buttons, one that opens the map at its place and one that
 * opens the rules. A helper makes both buttons and gives them bubbling events, which the mediator
 * hears on the screen and turns into navigation. When setData runs, the row of buttons is shown or
 * hidden by whether the portals are active. The page table supplies the texts for the stages.
 */
#include "messages/ViewStates.h"
#include "models/links/ViewstateNavigator.h"
#include "screens/olympus/BaseOlympusTabMediator.h"
#include "ui/WidgetTools.h"
#include "ui/scroll/KorvaScrollContainer.h"
#include "widgets/boxes/BannerBox.h"

namespace korvadia {

// Olympus itself, and a button that leads to its place on the map.
class OlympusMainTempleScreen : public BaseOlympusTabScreen {
public:
    static constexpr EventId<> JUMP_OLYMPUS{"JUMP_OLYMPUS"}, INFO_TRIGGERED{"INFO_TRIGGERED"};  // these events bubble

    OlympusMainTempleScreen() {
        auto* const parts = addScroller();
        auto* const box = parts->add<BannerBox>("units_banner_purple");
        box->setPadding(0, 0, 0, 0);
        _picture = box->add<AssetLoadedImage>("olympus_preview");

        _buttons = parts->add<LayoutGroup>(row({.gap = scaled(10),
                                                .padding = {scaled(10), scaled(60)},
                                                .along = Align::center,
                                                .across = Align::stretch}));
        _buttons->set_background(make<AssetLoadedScale3Image>("bg_ratio"));
        addButton("", JUMP_OLYMPUS)->set_icon(make<AssetLoadedImage>("jump_to_city_button"));
        addButton(_gettext("Rules"), INFO_TRIGGERED);
    }

    void setButtonsVisible(bool areVisible) { setShown(*_buttons, areVisible); }

private:
    KorvaButton* addButton(std::string label, EventId<> event) {
        auto* const button = _buttons->add<KorvaButton>(std::move(label), KorvaButton::STYLE_NAME_LIST_PURPLE_BUTTON);
        // Two buttons share the row, so each takes half; a third would call for other shares.
        button->anchor().percentWidth(50);
        // The event's name also names the button, so even the one that has an icon but no label
        // can be told apart.
        button->set_name(std::string(event.name));
        button->set_customTriggered(event);
        return button;
    }

    // The picture's width depends on the screen's, so it is fitted again with the layout. If
    // scaled left its number as it is, a screen 720 wide would give the picture 640.
    void refreshLayout() override { fitPicture(*_picture, get_width() - scaled(80)); }

    AssetLoadedImage* _picture;
    LayoutGroup* _buttons;
};

constexpr std::string_view NOT_YET = _id("Olympus will spawn when the gods deem you worthy.");
// The first two stages share a text, as nothing changes for Olympus until the large temples
// appear. The text of OLYMPUS_STAGE has a slot, %1s, for the number of days; it is not filled
// here, so keep it when you change the wording.
constexpr OlympusStagePage MAIN_PAGES[]{
    {OlympusStatusModel::PRE_TEMPLE_STAGE, OlympusStagePage::NO_BOX, _id("Olympus"), NOT_YET},
    {OlympusStatusModel::SMALL_TEMPLE_STAGE, OlympusStagePage::NO_BOX, _id("Olympus"), NOT_YET},
    {OlympusStatusModel::LARGE_TEMPLE_STAGE, OlympusStagePage::CAPTURES, _id("Olympus"),
     _id("Olympus will spawn after all the Large temples are captured, choose wisely and prepare.")},
    {OlympusStatusModel::OLYMPUS_STAGE, OlympusStagePage::COUNTDOWN, _id("Olympus"),
     _id("Capture and hold Olympus for %1s days to ascend and win this world. Olympus will change locations when the "
         "timer reaches zero.")},
    {OlympusStatusModel::POST_TEMPLE_STAGE, OlympusStagePage::NO_BOX, _id("Olympus")},
};

class OlympusMainTempleScreenMediator : public BaseOlympusTabMediator {
public:
    OlympusMainTempleScreenMediator() : BaseOlympusTabMediator(MAIN_PAGES) {}

private:
    void onRegister() override {
        BaseOlympusTabMediator::onRegister();
        _view->on(OlympusMainTempleScreen::JUMP_OLYMPUS, this, [this] {
            // The place is looked up at the tap, not on registration, because Olympus moves during
            // the contest. While there is no Olympus, the tap does nothing.
            if (const auto olympus = _temples->getOlympus()) _navigator->openMap(olympus->coords);
        });
        _view->on(OlympusMainTempleScreen::INFO_TRIGGERED, this, [this] {
            _navigation->to(ViewStates::OLYMPUS_RULES_INFO_SCREEN,
                            make<NavigationChain>(ViewStates::OLYMPUS_TAB_SCREEN));
        });
    }
    void setData() override {
        BaseOlympusTabMediator::setData();
        // This hides the whole row, the rules button included; the info tab has its own button for
        // the rules.
        _view->setButtonsVisible(_status->arePortalsActive());
    }

    Inject<OlympusMainTempleScreen> _view;
    // This one opens screens by their view state, while _navigator below opens the map at given
    // coordinates.
    Inject<NavigationSignal> _navigation;
    Inject<ViewstateNavigator> _navigator;
};

void wireOlympusMainTempleScreen(Wiring& wiring) {
    wiring.screen<OlympusMainTempleScreen, OlympusMainTempleScreenMediator>(ViewStates::OLYMPUS_TAB_SCREEN /
                                                                            "OlympusMainTempleScreen");
}

}  // namespace korvadia
