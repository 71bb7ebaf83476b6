
#include "foundation/dates/DateUtils.h"
#include "messages/ShowDialogSignal.h"
#include "messages/ViewStates.h"
#include "models/player/KeptChoices.h"
#include "screens/settings/SettingsPage.h"
#include "ui/WidgetTools.h"
#include "ui/dialogs/PremiumDialogData.h"
#include "widgets/amounts/AmountPicker.h"
#include "widgets/links/LinkHeader.h"

namespace korvadia {

namespace {

constexpr double SECONDS_PER_DAY = 86400;

}  // namespace

class VacationHistoryItem : public LayoutGroup {
public:
    explicit VacationHistoryItem(const VacationVo::Past& past)
        : LayoutGroup(row({.gap = scaled(10), .padding = {scaled(12), 0}})) {
        add<Label>(DateUtils::getLocalizedDate(past.startedAt) + " – " + DateUtils::getLocalizedDate(past.endedAt),
                   "BEIGE_TEXT")
            ->anchor()
            .percentWidth(100);
        const int days = divideUp(past.endedAt - past.startedAt, SECONDS_PER_DAY);
        add<Label>(_ngettext("%s day", "%s days", days), "YELLOW_TEXT");
    }
};

class PlayerSettingsVacationScreen : public SettingsPage {
public:
    static constexpr std::string_view SHOW_DETAIL_TRIGGERED = "SHOW_VACATION_DETAIL_TRIGGERED";

    PlayerSettingsVacationScreen() : SettingsPage(_gettext("Vacation Mode")) {
        isReopened = true;
        _facts = _contentContainer->add<LinkHeader>();
        _facts->set_linkItemProperties([](LinkItem& item) {
            item.setPaddings({scaled(10), 0});
            item.set_secondGap(scaled(8));
        });
        _facts->on(TRIGGERED, this, [this] { show(SettingsScreens::VACATION_DETAILS); });
        _begin = addGroup();
        addButton(_gettext("Activate vacation mode"), [this] { startVactionSignal.dispatch(); }, _begin);
        _status = addText();

        addHeading(_gettext("Buy vacation days"));
        _purchase = addGroup();
        _days = _purchase->add<AmountPicker>();
        _days->on(CHANGE, this, &PlayerSettingsVacationScreen::showCost);
        auto* const price =
            _purchase->add<LayoutGroup>(row({.gap = scaled(8), .along = Align::center, .across = Align::center}));
        _cost = price->add<Label>("", "YELLOW_TEXT BOLD");
        price->add<AssetLoadedImage>("icon_gold_31x30");
        auto* const buy =
            addCentred<ButtonWithLabelCropper>(*_purchase, _gettext("Buy vacation days"), "subscreen-button-speed-up");
        buy->set_name("buy");
        buy->on(TRIGGERED, this, [this] { buyVactionSignal.dispatch(_days->get_amount(), get_cost()); });
        _noBonus = addText();

        _history = addGroup();
        for (DisplayObject* part : {static_cast<DisplayObject*>(_begin), static_cast<DisplayObject*>(_status),
                                    static_cast<DisplayObject*>(_purchase), static_cast<DisplayObject*>(_noBonus),
                                    static_cast<DisplayObject*>(_history)})
            setShown(*part, false);
    }

    void set_vacation(const VacationVo& vacation) {
        const std::string newDaysAt = DateUtils::getLocalizedDate(vacation.newDaysAt);
        showFacts(vacation);

        const bool isStarted = !vacation.startedAt.empty(), canStart = !isStarted && vacation.unusedDays > 0;
        setShown(*_begin, canStart);
        setShown(*_status, !canStart);
        _status->set_text(
            isStarted
                ? _gettext("Vacation mode has been activated and starts %1s", vacation.startedAt)
                : _gettext("Sorry, you don't have any vacation days left. You will have more from %1s.", newDaysAt));

        setShown(*_purchase, vacation.daysForSale > 0);
        setShown(*_noBonus, vacation.daysForSale <= 0);
        _noBonus->set_text(
            _gettext("Sorry, you don't have any bonus days left. You can buy more from %1s.", newDaysAt));
        _goldPerDay = vacation.goldPerDay;
        const bool isSameOffer = std::exchange(_daysForSale, vacation.daysForSale) == vacation.daysForSale;
        _days->offer(0, std::max(0, vacation.daysForSale), isSameOffer ? _days->get_amount() : 0);
        showCost();
        addHistoryItems(vacation.history);
    }

    int get_daysForSale() const { return _daysForSale; }

    using Choice = std::pair<int, int>;  // the days for sale, and how many of them
    Choice get_choice() const { return {_daysForSale, _days->get_amount()}; }
    void set_choice(const Choice& choice) {
        _daysForSale = choice.first;
        _days->offer(0, choice.first, choice.second);
    }

    Signal<> startVactionSignal;
    Signal<int, int> buyVactionSignal;  // the number of days, and their price

private:
    void showFacts(const VacationVo& vacation) {
        const auto fact = [](std::string label, std::string value) {
            return make<LinkHeaderVO>("", 0, std::move(label), std::move(value), false);
        };
        _facts->set_linkHeaderVOList(
            {make<LinkHeaderVO>(SHOW_DETAIL_TRIGGERED, 0, _gettext("Additional information")),
             fact(_gettext("Available vacation days:"), std::to_string(vacation.unusedDays)),
             fact(_gettext("Available until:"), DateUtils::getLocalizedDate(vacation.newDaysAt - SECONDS_PER_DAY)),
             fact(_gettext("Your registration date:"), DateUtils::getLocalizedDate(vacation.playerCreatedAt))});
    }
    void addHistoryItems(const std::vector<VacationVo::Past>& history) {
        _history->removeChildren(true);
        addHeading(_gettext("History"), _history);
        for (const auto& past : history) _history->add<VacationHistoryItem>(past);
        setShown(*_history, !history.empty());
    }

    int get_cost() const { return boundedInt(double(_days->get_amount()) * _goldPerDay); }
    void showCost() { _cost->set_text(std::to_string(get_cost())); }

    LinkHeader* _facts;
    LayoutGroup *_begin, *_purchase, *_history;
    AmountPicker* _days;
    Label *_status, *_cost, *_noBonus;
    int _goldPerDay = 0, _daysForSale = 0;
};

class PlayerSettingsVacationScreenMediator : public SettingsMediator<PlayerSettingsVacationScreen> {
    using Self = PlayerSettingsVacationScreenMediator;

    void onRegister() override {
        SettingsMediator::onRegister();
        _signals->add(PlayerSettingsSignalMap::VACATION_DATA_AVAILABLE, this,
                      [this](Ref<VacationVo> vacation) { _view->set_vacation(*vacation); });
        _view->startVactionSignal.add(this, [this] { _settings->startVacation(); });
        _view->buyVactionSignal.add(this, &Self::onBuyVacationDays);
        _choices->restore(*_view, 0, KeptChoices::ALL_TOWNS);
        waitFor([this] { _settings->getVacation(); });
    }
    void onDispose() override {
        _choices->keep(*_view);
        _settings->copySettingsToLocalStore();
    }

    void onBuyVacationDays(int days, int cost) {
        const std::string text = _ngettext("Do you want to buy %s vacation day for %1s gold?",
                                           "Do you want to buy %s vacation days for %1s gold?", days, cost);
        const auto question =
            make<PremiumDialogData>(GoldSpending::BUY_VACATION_DAYS, _gettext("Buy vacation days?"), text,
                                    Callable<>(this, [=, this] { _settings->buyVacationDays(days, cost); }));
        question->goldAmount = cost;
        question->readAhead = {this, [this](const Callable<>& order) { _settings->readVacationAhead(order); }};
        question->isDue = [this, seen = _view->get_daysForSale()] { return _view->get_daysForSale() == seen; };
        _showDialog->dispatch(question);
    }

    Inject<KeptChoices> _choices;
    Inject<ShowDialogSignal> _showDialog;
};

class VacationDetailsScreen : public SettingsPage {
public:
    VacationDetailsScreen() : SettingsPage(_gettext("Additional information")) {
        addText(_gettext("Your vacation begins one hour after you have activated it."));
        addText(_gettext("While it lasts, you cannot enter any world."));
        addText(
            _gettext("You can end it after 48 hours at the earliest. Each day that has begun uses up one of your "
                     "vacation days. When none is left, it ends by itself."));
        addText(
            _gettext("You get new vacation days every year on the day of your registration. Until then you can buy "
                     "a few more for gold."));
    }
};

void wirePlayerSettingsVacationScreen(Wiring& wiring) {
    wiring.holderScreen<PlayerSettingsVacationScreen, PlayerSettingsVacationScreenMediator>(ViewStates::SETTINGS,
                                                                                            SettingsScreens::VACATION);
    wiring.holderScreen<VacationDetailsScreen>(ViewStates::SETTINGS, SettingsScreens::VACATION_DETAILS);
}

}  // namespace korvadia
