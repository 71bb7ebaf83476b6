/*
 * Builds the dialog for a reward and carries out the player's choice. The dialog stacks title,
 * icon, description and the buttons that the reward permits, and the mediator listens for their
 * events. Using the reward closes the dialog and hands over to the callback in the dialog data.
 * Storing or discarding calls the facade and leaves the dialog open; the response then starts the
 * flight from the icon. The three choices share one flag, so that a second choice is ignored while
 * a claim runs or after it has succeeded.
 */
#include "widgets/rewards/RewardDialog.h"

#include "models/gifts/LoginBonusFacade.h"
#include "ui/Kit.h"
#include "ui/WidgetTools.h"
#include "ui/dialogs/LayoutableDialogMediator.h"
#include "ui/scroll/KorvaScrollContainer.h"
#include "ui/text/TitleWithOrnamentalLine.h"
#include "widgets/powers/PowerIcon.h"
#include "widgets/rewards/RewardTweenFactory.h"

namespace korvadia {

Ref<LayoutableDialog> RewardDialogData::createDialog() const { return make<RewardDialog>(); }

// Gives a default point as long as createComponents has not yet made the icon.
Point RewardDialog::get_iconCenterPointGlobal() const { return _icon ? _icon->toStage({}) : Point(); }

void RewardDialog::createComponents() {
    LayoutableDialog::createComponents();
    const RewardData& reward = get_rewardData();
    const double gap = scaled(20);
    auto* const parts = add<LayoutGroup>(column({.gap = gap, .across = Align::center}));
    parts->anchor().fill(gap);

    auto* const title = parts->add<TitleWithOrnamentalLine>("TRAJAN HEADER_TEXT");
    title->set_text(reward.item->get_name());
    parts->addChild(_body);
    _icon = addCentred<PowerIcon>(*_body);
    _icon->set_powerData(reward.item);
    _body->add<Label>("", "ALIGN_CENTER MULTILINE")->set_markup(reward.item->get_descriptionAndEffects());
    for (Control* wide : std::initializer_list<Control*>{title, _body.get()}) wide->anchor().percentWidth(100);

    const auto addButton = [&](std::string label, EventId<> event,
                               const char* style = KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON) {
        auto* const button = parts->add<KorvaButton>(std::move(label), style);
        button->set_width(scaled(KorvaButton::BIG_WIDTH));
        button->set_customTriggered(event);
    };
    addButton(_gettext("Use reward"), USE);
    if (reward.isStashable) addButton(_gettext("Store"), STASH);
    if (reward.isTrashable) addButton(_gettext("Discard"), TRASH, KorvaButton::STYLE_NAME_LIST_RED_STANDARD_BUTTON);
}

class RewardDialogMediator : public LayoutableDialogMediator {
    void onRegister() override {
        LayoutableDialogMediator::onRegister();
        _view->on(RewardDialog::USE, this, &RewardDialogMediator::onUse);
        listenTo(RewardDialog::STASH, &LoginBonusFacade::stashMysteryBoxReward);
        listenTo(RewardDialog::TRASH, &LoginBonusFacade::trashMysteryBoxReward);
        _gifts->get_claimGiftResponseSignal().add(this, &RewardDialogMediator::onResponse);
    }
    void onRemove() override { dialog().getDialogData().onGone(); }

    void onUse() {
        if (_isClaiming) return;
        // The callback is copied and the icon's place read before closing, since neither may be
        // available from the dialog afterwards.
        const auto use = dialog().getDialogData().use;
        const Point icon = dialog().get_iconCenterPointGlobal();
        close();
        use(icon);
    }
    void listenTo(EventId<> choice, void (LoginBonusFacade::*claim)()) {
        _view->on(choice, this, [this, claim] {
            // The exchange sets the flag and tests its former value in one step: the first tap
            // finds false and claims, a second finds true and is dropped.
            if (std::exchange(_isClaiming, true)) return;
            ((*_gifts).*claim)();
        });
    }

    // A failed claim clears the flag, so the player can choose again. After a success it stays
    // set, which keeps the buttons without effect while the dialog is still open.
    void onResponse(bool isClaimed) {
        _isClaiming = isClaimed;
        if (isClaimed)
            _animation->dispatch({{RewardTweenFactory::REWARD_TWEEN_POWER, dialog().get_iconCenterPointGlobal(),
                                   dialog().get_rewardData().item->get_textureId()}},
                                 RewardStarter::DAILY_GIFT);
    }

    // The cast holds because wireRewardDialog ties this mediator to RewardDialog.
    RewardDialog& dialog() { return static_cast<RewardDialog&>(*_view); }

    bool _isClaiming = false;  // also true after the reward has been claimed
    Inject<AnimationSignal> _animation;
    Inject<LoginBonusFacade> _gifts;
};

void wireRewardDialog(Wiring& wiring) { wiring.mediator<RewardDialog, RewardDialogMediator, LayoutableDialog>(); }

}  // namespace korvadia
