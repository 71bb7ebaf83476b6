/*
 * Shows whether the active town has Tyche's blessing and lets the player move the blessing there.
 * The mediator asks the model to read the blessed town. When the loaded signal arrives or the
 * active town changes, it pushes the blessing, the blessed town's name and the cooldown into the
 * view. The button raises a bubbling event, which the mediator answers by handing the active town
 * to the model as the new blessed one. The view keeps no state besides its widgets, so the
 * mediator can call the setters again whenever the data changes.
 */
#include "foundation/dates/DateUtils.h"
#include "foundation/texts/StringHelper.h"
#include "messages/ViewStates.h"
#include "models/agora/AgoraSignalMap.h"
#include "models/agora/BlessedTownModel.h"
#include "models/town/TownModel.h"
#include "server/time/HeartbeatModel.h"
#include "ui/Kit.h"
#include "ui/WidgetTools.h"
#include "ui/navigation/ScrollableOverlayFrameScreen.h"
#include "ui/scroll/KorvaScrollContainer.h"
#include "widgets/boxes/BannerBox.h"
#include "widgets/boxes/BoxContainer.h"
#include "widgets/holder/ReadingMediator.h"

namespace korvadia {

class AgoraBlessedScreen : public ScrollableOverlayFrameScreen {
public:
    static constexpr EventId<> CHANGE_BLESSED_CITY{"ChangeBlessedCity"};  // bubbles

    AgoraBlessedScreen() {
        set_title(_gettext("Agora"));
        _scrollContainer->set_layout(
            column({.gap = scaled(16), .padding = {scaled(20), scaled(10)}, .across = Align::stretch}));
        auto* status = _scrollContainer->add<BannerBox>();
        status->setPadding(scaled(12), scaled(20), scaled(20), scaled(20));
        status->set_title(_gettext("Tyche's Blessing of protection"));
        _protection = addText(*status);
        _effect = status->add<AssetLoadedImage>("tyches_blessing_effect_inactive");
        addText(*status,
                _gettext("While blessed, no matter how many attacks this city receives, it will never be conquered."));

        auto* box = _scrollContainer->add<BoxContainer>();
        box->hideTitle();
        auto* city =
            box->addToContentContainer(make<LayoutGroup>(column({.gap = scaled(16), .across = Align::center})));
        city->anchor().percentWidth(100);
        addText(
            *city,
            _gettext(
                "You can move the altar of Tyche and its' priests to a different city and with that, her blessing."));
        _change = city->add<LayoutGroup>(column({.gap = scaled(16), .across = Align::center}));
        _change->anchor().percentWidth(100);
        _question = addText(*_change);
        _button = _change->add<KorvaButton>(_gettext("Change blessed city"),
                                            KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
        _button->anchor().percentWidth(100);
        _button->set_customTriggered(CHANGE_BLESSED_CITY);
        _changeAgain = addText(*_change);
        // Stays hidden until set_isBlessed has run, so the offer to move the blessing can't show
        // up before it is known whether this town already has it.
        setShown(*_change, false);
    }

    void set_isBlessed(bool isBlessed) {
        _effect->set_textureName(isBlessed ? "tyches_blessing_effect" : "tyches_blessing_effect_inactive");
        _protection->set_text(
            isBlessed ? _gettext("This city has the blessing of protection from Tyche, the goddess of luck.")
                      : _gettext("This city is not protected by Tyche's blessing of protection."));
        // Question, button and cooldown text are all children of _change, so they vanish together
        // in the blessed town, where there is nothing to move.
        setShown(*_change, !isBlessed);
    }

    void setBlessedCityName(const std::string& townName) {
        // toBold puts formatting into the name, so the label has to take the sentence as markup
        // and not as plain text.
        _question->set_markup(_markup("Do you want to change the blessing from %1s?", StringHelper::toBold(townName)));
        // With an empty name the sentence would have a gap in it. Only the question goes away
        // then; the button below it stays.
        setShown(*_question, !townName.empty());
    }

    // Call one of the next two functions: the blessing may be moved now, or only later.
    void setCooldownDuration(int days) {
        // This function and setCooldown both set the button and the text, so a later call of one
        // fully replaces what the other has shown.
        _button->set_isEnabled(true);
        _changeAgain->set_text(
            _gettext("After changing the blessed city you need to wait %1s days to be able to do it again.", days));
    }

    void setCooldown(double endsAt) {
        _button->set_isEnabled(false);
        _changeAgain->set_text(
            _gettext("%1s you can change the blessed city again.", DateUtils::getColloquialDate(endsAt, true)));
    }

private:
    static Label* addText(LayoutGroup& group, std::string text = {}) {
        auto* label = group.add<Label>(std::move(text), "MULTILINE ALIGN_CENTER NO_GLOW");
        label->anchor().percentWidth(100);
        return label;
    }

    AssetLoadedImage* _effect;
    LayoutGroup* _change;
    KorvaButton* _button;
    Label *_protection, *_question, *_changeAgain;
};

class AgoraBlessedScreenMediator : public ReadingMediator<Mediator> {
    // The listeners are added before the base class registers, so an answer that comes in during
    // that call is already heard.
    void onRegister() override {
        _signals->add(AgoraSignalMap::BLESSED_TOWN_LOADED, this, &AgoraBlessedScreenMediator::showBlessing);
        // The town id is read when the button is pressed, not when the listener is added, so the
        // blessing goes to the town that is active at that moment.
        _view->on(AgoraBlessedScreen::CHANGE_BLESSED_CITY, this,
                  [this] { _blessing->setBlessedTown(_towns->get_activeTownId()); });
        ReadingMediator::onRegister();
    }
    void request() override { _blessing->readBlessedTown(); }
    // No new request is needed here: another active town changes only the comparison with the
    // blessed town, and the model's data still holds.
    void onActiveTownChanged() override { showBlessing(); }

    void showBlessing() {
        _view->set_isBlessed(_blessing->isBlessedTown(_towns->get_activeTownId()));
        _view->setBlessedCityName(_blessing->townName);
        // Both values are server times in seconds. With an end at 1000, the button is locked at
        // 999 and enabled at 1000, because the end must lie strictly in the future to lock it.
        if (_blessing->cooldownEndsAt > _clock->get_currentServertimeInSec())
            _view->setCooldown(_blessing->cooldownEndsAt);
        else
            _view->setCooldownDuration(_blessing->cooldownDurationDays);
    }

    Inject<AgoraBlessedScreen> _view;
    Inject<AgoraSignalMap> _signals;
    Inject<BlessedTownModel> _blessing;
    Inject<HeartbeatModel> _clock;
    Inject<TownModel> _towns;
};

void wireAgoraBlessedScreen(Wiring& wiring) {
    // The name after the slash is the one that the agora's tab screen uses for its blessing tab,
    // so the two must be changed together.
    wiring.screen<AgoraBlessedScreen, AgoraBlessedScreenMediator>(ViewStates::AGORA_TAB_SCREEN / "AgoraBlessedScreen");
}

}  // namespace korvadia
