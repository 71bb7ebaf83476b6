/*
 * Lets the player choose how much silver a spy gets and sends him to the target town. The
 * mediator's `fetch` asks for the spy data, which return through `_spyData` and reach
 * `refreshData`; that shows either the amount picker or the lack of silver. The view raises events
 * for sending and for storing more silver, and the mediator answers them with a request or with
 * navigation.
 */
#include "messages/ViewStates.h"
#include "models/cities/SpyScreenModel.h"
#include "models/player/KeptChoices.h"
#include "screens/cities/TownSendingMediator.h"
#include "ui/WidgetTools.h"
#include "ui/captions/IconWithText.h"
#include "ui/captions/ImageWithBorder.h"
#include "ui/captions/TitleWithLine.h"
#include "ui/times/DurationLabel.h"
#include "widgets/amounts/AmountPicker.h"
#include "widgets/holder/ActionScreen.h"

namespace korvadia {

// Sends a spy, who is paid with silver from the active town's cave.
class SpyScreen : public ActionScreen {
public:
    static constexpr EventId<int> SEND_SPY{"sendSpyEvent"};
    static constexpr EventId<> SWITCH_TO_HIDE{"switchToHideEvent"};

    SpyScreen() : ActionScreen(_gettext("Spy")) {
        // Hidden until the first data, as it isn't known before which of the two blocks applies.
        setShown(*_parts, false);
        addCentred<ImageWithBorder>(*_parts, "hide_spy");
        addChoice();
        addLack();
        addOffer();
    }

    // An empty value stands for no choice, unlike an amount of 0.
    std::optional<int> get_choice() const { return _amount->get_choice(); }
    void set_choice(std::optional<int> silver) { _amount->set_choice(silver); }

private:
    LayoutGroup* addBlock() { return _parts->add<LayoutGroup>(column({.gap = scaled(16), .across = Align::stretch})); }

    void addChoice() {
        _choice = addBlock();
        _amount = _choice->add<AmountPicker>();
        _travelTime = _choice->add<DurationLabel>(_gettext("Travel time"));
        _travelTime->set_lineVisibility(true);
    }
    void addLack() {
        _lack = addBlock();
        _silver = addCentred<IconWithText>(*_lack);
        _silver->set_iconTextureName("main_resource_iron_icon");
        _silver->set_textColor(TextFormatPool::RED);
    }
    void addOffer() {
        // This block isn't kept in a field because it is shown in both cases, with enough silver
        // and without.
        LayoutGroup& offer = *addBlock();
        offer.add<SectionHeading>(_gettext("Store more silver"));
        offer.add<Label>(_gettext("The more silver you have stored in the cave, the safer your city is from enemy "
                                  "spies and the more silver you can use for your own espionage."),
                         "BEIGE_TEXT MULTILINE ALIGN_CENTER");
        auto* const store =
            addCentred<KorvaButton>(offer, _gettext("Store silver"), KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
        store->set_width(scaled(KorvaButton::BIG_WIDTH));
        store->on(TRIGGERED, this, [this] { raise(SWITCH_TO_HIDE); });
    }

    void refreshData() override {
        const SpyDataVo& spy = *_data.object<SpyDataVo>();
        // The data decide whether the silver suffices; the screen doesn't compare amounts itself.
        // If the flag is set and 2500 are stored, the picker offers up to 2500. If it isn't and
        // 400 are stored, the choice is removed, the picker is hidden and 400 appears in red.
        const bool isEnough = spy.isIronAmountSufficientToSpy;
        _travelTime->set_duration(spy.durationToReachTargetTownInSec);
        isEnough ? _amount->offerUpTo(spy.amountOfStoredIronInHide) : _amount->set_choice({});
        _silver->set_text(std::to_string(spy.amountOfStoredIronInHide));
        setShown(*_parts, true);
        setShown(*_choice, isEnough);
        setShown(*_lack, !isEnough);
        // An empty obstacle means that the spy can be sent.
        set_obstacle(isEnough ? "" : _gettext("You need at least 1,000 silver coins in your cave to do espionage."));
        _ribbon->banderole->set_alpha(isEnough ? 1 : 0.4);
    }
    void onBottomButtonTriggered() override { raise(SEND_SPY, _amount->get_amount()); }

    LayoutGroup *_choice, *_lack;
    AmountPicker* _amount;
    DurationLabel* _travelTime;
    IconWithText* _silver;
};

class SpyScreenMediator : public TownSendingMediator<SpyScreen> {
    void onRegister() override {
        // The listener is in place before the base class registers, so an answer to a request from
        // there isn't missed.
        _spyData->add(this, [this](Ref<SpyDataVo> spy) { show(spy); });
        _choices->restore(*_view, get_targetId());
        _view->on(SpyScreen::SEND_SPY, this, [this](int silver) {
            // The windows close right after the request, without waiting for its result.
            _spies->sendSpy(get_targetId(), silver);
            _navigation->to(ViewStates::CLOSE_ALL_OVERLAYS);
        });
        _view->on(SpyScreen::SWITCH_TO_HIDE, this, [this] { _navigation->to(ViewStates::BUILDING_HIDE); });
        TownSendingMediator::onRegister();
    }
    void onDispose() override { _choices->keep(*_view); }
    // Called by the base class's `request`, and only if no obstacle such as the player's own
    // active town stands in the way.
    void fetch(int targetId) override { _spies->requestSpyData(targetId); }
    // The silver comes from the active town's cave, so an amount chosen for the former town no
    // longer applies. Reading anew also judges the obstacle again.
    void onActiveTownChanged() override {
        _view->set_choice({});
        readAnew();
    }

    Inject<KeptChoices> _choices;
    Inject<SpyScreenModel> _spies;
    Inject<SpyDataUpdateSignal> _spyData;
    Inject<NavigationSignal> _navigation;
};

// The id "spy" must equal that of the tab in `CityScreenHolder`.
void wireSpyScreen(Wiring& wiring) {
    wiring.holderScreen<SpyScreen, SpyScreenMediator>(ViewStates::CITY_DETAIL, "spy");
}

}  // namespace korvadia
