/*
 * Shows the daily gifts as a row of cards and takes the player through claiming one. The mediator
 * prepares today's options, then has the screen draw them. A tap leads to the resource check and
 * the claim, or opens the mystery box, whose content is offered in a dialog. The answer to the
 * claim starts the flight of the gift to the header, and the end of that flight closes the screen.
 * The members _flights, _isOffering and _isClaimed carry the state between these steps, since each
 * is answered by a signal.
 */
#include <algorithm>

#include "messages/ErrorSignals.h"
#include "messages/ShowDialogSignal.h"
#include "messages/SoundSignal.h"
#include "messages/ToastNotificationSignal.h"
#include "messages/ViewStates.h"
#include "models/gifts/LoginBonusFacade.h"
#include "models/quests/QuestSignals.h"
#include "models/rating/RateAppCommand.h"
#include "models/town/CheckResourceOverflow.h"
#include "models/town/TownModel.h"
#include "models/town/TownSignals.h"
#include "screens/gifts/GiftCard.h"
#include "ui/buttons/KorvaPageIndicator.h"
#include "ui/navigation/BaseOverlayFrameScreen.h"
#include "ui/navigation/OverlayFrameSignalMap.h"
#include "ui/scroll/SwipeablePageContainer.h"
#include "widgets/rewards/RewardDialog.h"
#include "widgets/rewards/RewardTweenFactory.h"

namespace korvadia {

// The days of the ladder as cards to swipe.
class GiftsScreen : public BaseOverlayFrameScreen {
public:
    GiftsScreen()
        : BaseOverlayFrameScreen(column({.gap = scaled(12),
                                         .padding = {scaled(16), scaled(16), scaled(10), scaled(16)},
                                         .across = Align::stretch})) {
        set_title(_gettext("Daily Reward"));
        _pager->anchor().percentHeight(100);
        _pager->set_clipsContent(true);
    }

    void set_description(std::string text) { _description->set_text(std::move(text)); }

    // If the number of days is the same, the cards keep their place and side.
    void showDays(const std::vector<Ref<Gift>>& gifts, int today, bool isTaken, bool isBoxOpen) {
        if (gifts.size() != _cards.size()) {
            _pager->clearPages();
            _cards.clear();
            for (std::size_t i = 0; i < gifts.size(); ++i) _pager->addPage(_cards.emplace_back(make<GiftCard>()));
            // No day has this index, so the new value below counts as a change and the pager
            // scrolls to today's card among the new ones.
            _today = -1;
        }
        for (int day = 0; day < std::ssize(gifts); ++day)
            _cards[day]->show(*gifts[day],
                              day < today + isTaken ? GiftCard::Day::over
                              : day > today         ? GiftCard::Day::coming
                                                    : GiftCard::Day::today,
                              isBoxOpen);
        // Scrolling hangs on a change of the day. A refresh on the same day leaves the player on
        // the card they have swiped to.
        change(_today, today, DATA);
    }

private:
    void refreshData() override {
        // With no gifts at all, today is still 0, but there is no page to scroll to.
        if (!_cards.empty()) _pager->scrollToPage(_today);
    }

    Label* _description = add<Label>("", "MULTILINE ALIGN_CENTER");
    AssetLoadedScale3Image* _line = add<AssetLoadedScale3Image>("subscreen_h_line");
    SwipeablePageContainer* _pager = add<SwipeablePageContainer>(KorvaPageIndicator::OVERLAY_STYLE);
    std::vector<Ref<GiftCard>> _cards;
    int _today = -1;
};

class GiftsScreenMediator : public Mediator {
    using Self = GiftsScreenMediator;
    using Flights = std::vector<RewardAnimationInitialData>;

    void onRegister() override {
        _view->on(GiftCard::OPTION_SELECTED, this, &Self::onSelected);
        _activeTownChanged->add(this, &Self::onTownChanged);
        _gifts->get_updateSignal().add(this, &Self::onUpdated);
        _gifts->get_claimGiftResponseSignal().add(this, &Self::onClaimResponse);
        _gifts->get_openMysteryGiftResponseSignal().add(this, &Self::offer);
        _quests->add(QuestSignalMap::QUEST_REWARD_TWEEN_FINISHED, this, [this](RewardStarter starter) {
            // Other rewards report the end of their flight through the same signal and must not
            // close this screen.
            if (starter == RewardStarter::DAILY_GIFT) finish();
        });
        _readAgain->add(this, [this] { _gifts->read(); });
        _frame->showTownSelector();
        _frame->dispatch(OverlayFrameSignalMap::SET_PAPER_HEIGHT, scaled(740));
        // Draws what is already known, so the screen isn't blank until the answer to the read
        // below comes in.
        refresh();
        _gifts->read();  // the player may have taken the gift on another device
    }
    void onRemove() override {
        stopListening();
        // If the screen goes away between a claim and its answer, the gift will not fly. This
        // tells the header, which claim had locked.
        forgetFlights();
    }

    void onTownChanged() {
        // After a claim the cards stay as they are until the screen closes.
        if (!_isClaimed) refresh();
    }
    void refresh() {
        const auto& ladder = _gifts->get_giftsList();
        const int today = get_today();
        // An empty ladder has no element for today, although get_today returns 0. The options are
        // prepared before the cards are drawn, because the cards read their state and type.
        if (!ladder.empty())
            for (const auto& option : ladder[today]->options) prepare(*option);
        _view->showDays(ladder, today, !_gifts->get_isGiftAvailable(), _gifts->get_isOpen());
        _view->set_description(_gifts->get_descriptionText());
    }

    int get_today() const {
        // With 7 days, a level of 9 gives index 6. The size is cast before 1 is subtracted, as an
        // unsigned 0 would wrap around, and the inner max keeps the upper bound from falling below
        // the lower one, which std::clamp doesn't allow.
        return std::clamp(_gifts->get_currentLevel(), 0, std::max(0, int(_gifts->get_giftsList().size()) - 1));
    }

    void prepare(GiftOption& option) {
        const bool isOpen = _gifts->get_isOpen();
        // Sets the type anew each time, as the same day can come again with an unopened box.
        if (option.optionType == GiftOption::MYSTERY || option.optionType == GiftOption::POWER) {
            // An open box whose reward isn't known yet stays a mystery box. So the type POWER
            // always comes with a powerReward here.
            option.powerReward = isOpen ? _gifts->get_currentReward() : nullptr;
            option.optionType = option.powerReward ? GiftOption::POWER : GiftOption::MYSTERY;
        }
        const bool isFavor = option.optionType == GiftOption::FAVOR;
        // Once the box is open, favor and resources are no longer on offer, while gold and the
        // content of the box stay choosable. Favor also needs a god in the active town. If today's
        // gift is gone, INACTIVE outweighs all of this.
        const bool isDisabled = isFavor ? isOpen || !hasGod() : isOpen && option.optionType == GiftOption::RESOURCE;
        option.state = !_gifts->get_isGiftAvailable() ? GiftOption::INACTIVE
                       : isDisabled                   ? GiftOption::ACTIVE_DISABLED
                                                      : GiftOption::ACTIVE_CHOOSABLE;
    }
    bool hasGod() { return _towns->get_hasTowns() && !_towns->get_activeTown()->godType.empty(); }

    // The choice. After a gift has been claimed, taps do nothing.
    void onSelected(const Ref<GiftOption>& option, Point icon) {
        if (_isClaimed) return;
        // The content of an open box is offered again on each tap, for instance after the dialog
        // was closed. A closed box is only opened here; its content arrives through the response
        // signal, which calls offer.
        if (option->powerReward) return offer(option->powerReward);
        if (option->optionType == GiftOption::MYSTERY) return _gifts->openBox();
        _overflow->dispatch(
            make<CheckResourceOverflowData>(option->returnAsResource(), Callable<>(this, &Self::claim, option, icon)));
    }

    static Flights flightsOf(std::string_view type, Point from) {
        using Tween = RewardTweenFactory;
        if (type == GiftOption::FAVOR) return {{Tween::REWARD_TWEEN_FAVOR, from, ""}};
        if (type == GiftOption::GOLD) return {{Tween::REWARD_TWEEN_GOLD, from, ""}};
        // An empty list is still a value for _flights, so onClaimResponse passes it to the
        // animation and doesn't finish at once.
        if (type != GiftOption::RESOURCE) return {};
        return {{Tween::REWARD_RESOURCE_TWEEN_IRON, from, ""},
                {Tween::REWARD_RESOURCE_TWEEN_STONE, from, ""},
                {Tween::REWARD_RESOURCE_TWEEN_WOOD, from, ""}};
    }

    // The page may have been read again while the player was asked, so the gift is found by what it is. Stocks and gold
    // in the header don't change until the gift has flown there.
    void claim(const Ref<GiftOption>& option, Point icon) {
        const auto& ladder = _gifts->get_giftsList();
        const auto isChosen = [&](auto& one) {
            return one->optionType == option->optionType && one->optionValue == option->optionValue;
        };
        // The empty test has to come first, since get_today also returns 0 for an empty ladder.
        if (ladder.empty() || std::ranges::none_of(ladder[get_today()]->options, isChosen))
            return _toast->dispatch(_gettext("This has changed in the meantime. Nothing has been done."), true);
        // Flights and lock are set before the request goes out, so that the answer finds them
        // however soon it comes.
        _flights = flightsOf(option->optionType, icon);
        _quests->dispatch(QuestSignalMap::LOCK_RESOURCES_FOR_QUEST_ANIMATION);
        _gifts->claimGift(*ladder[get_today()], *option);
    }
    void forgetFlights() {
        // The exchange clears the member and tests its old value in one step, so a second call
        // sends nothing.
        if (std::exchange(_flights, {})) _quests->dispatch(QuestSignalMap::REWARD_STAYS);
    }

    // Shows what was in the mystery box, unless it has lapsed at midnight. Gold can't be kept for later.
    void offer(const Ref<StashablePower>& power) {
        if (!power || !_gifts->get_isOpen()) return;
        const std::string& type = power->power->powerType;
        const auto reward = make<RewardData>(power);
        reward->isStashable = reward->isTrashable = type != "instant_currency" && type != "instant_gold";
        const auto dialog = make<RewardDialogData>(reward);
        dialog->use = {this, &Self::use, power};
        // The day's id is copied now and compared later: as soon as the model has another gift id,
        // the dialog is no longer due.
        dialog->isDue = [&gifts = *_gifts, day = _gifts->get_giftId()] { return gifts.get_giftId() == day; };
        dialog->onGone = {this, [this] { _isOffering = false; }};
        // Set before the dialog is dispatched, so that onGone has the last word even if the dialog
        // is gone at once.
        _isOffering = true;
        _showDialog->dispatch(dialog);
    }

    void use(Point icon, Ref<StashablePower> power) {
        const auto claim = [this, icon, power] {
            // The flight is noted only when the resource check lets the claim through. If the
            // player cancels there, offer shows the same reward again, provided the box is still
            // open.
            _flights = Flights{{RewardTweenFactory::REWARD_TWEEN_POWER, icon, power->get_textureId()}};
            _gifts->useMysteryBoxReward();
        };
        const auto check = make<CheckResourceOverflowData>(power->power->get_resources(), Callable<>(this, claim));
        check->cancelCallback = {this, &Self::offer, power};
        _overflow->dispatch(check);
    }

    // After the claim

    void onClaimResponse(bool isClaimed) {
        _isClaimed = isClaimed;
        // A refused claim clears the flights and leaves _isClaimed false, so the player can choose
        // again.
        if (!isClaimed) return forgetFlights();
        _sound->dispatch({SoundNames::DAILY_REWARD});
        // With flights, the screen closes when their end is reported. Without them it closes right
        // away, unless the dialog is open, from which the gift is still to fly.
        if (const auto flights = std::exchange(_flights, {}))
            _animation->dispatch(*flights, RewardStarter::DAILY_GIFT);
        else if (!_isOffering)
            finish();
    }

    // If the answer to the claim was lost, only this update tells that the gift was taken.
    void onUpdated() {
        // After a confirmed claim the update must not close the screen, as that would cut off the
        // flight; the end of the animation does it.
        if (_isClaimed) return;
        if (!_gifts->get_isGiftAvailable()) return finish();
        refresh();
    }

    void finish() {
        _navigation->to(ViewStates::CLOSE_ALL_OVERLAYS);
        _complete->dispatch();
    }

    // No value means that no claim with a flight is under way, which differs from an empty list.
    std::optional<Flights> _flights;  // how the gift that is being claimed flies to the header
    bool _isOffering = false;         // whether the dialog is open; the gift then flies from there
    bool _isClaimed = false;
    Inject<GiftsScreen> _view;
    Inject<ActiveTownChangedSignal> _activeTownChanged;
    Inject<AnimationSignal> _animation;
    Inject<CheckResourceOverflowSignal> _overflow;
    Inject<DailyLoginGiftCompleteSignal> _complete;
    Inject<LoginBonusFacade> _gifts;
    Inject<NavigationSignal> _navigation;
    Inject<OverlayFrameSignalMap> _frame;
    Inject<QuestSignalMap> _quests;
    Inject<ReadAgainSignal> _readAgain;
    Inject<ShowDialogSignal> _showDialog;
    Inject<SoundSignal> _sound;
    Inject<ToastNotificationSignal> _toast;
    Inject<TownModel> _towns;
};

void wireGiftsScreen(Wiring& wiring) { wiring.screen<GiftsScreen, GiftsScreenMediator>(ViewStates::GIFTS); }

}  // namespace korvadia
