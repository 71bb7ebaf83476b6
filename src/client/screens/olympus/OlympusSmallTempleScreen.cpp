/*
 * Shows the small temples with a bar to sort and filter them. Sorting stays within the screen: a
 * tap on the button moves to the next order and applies it at once. Filtering goes through the
 * mediator, which opens a popup with the current filter; a changed filter arrives by a signal and
 * sets both the list and the check on the bar. The page table supplies the texts for the stages.
 */
#include "messages/ViewStates.h"
#include "screens/olympus/OlympusTempleListMediator.h"
#include "ui/forms/FormCheck.h"

namespace korvadia {

// The list of the small temples, above a bar to sort and filter it.
class OlympusSmallTempleScreen : public BaseOlympusTempleListScreen {
public:
    static constexpr EventId<> FILTER{"FILTER"};  // bubbles

    OlympusSmallTempleScreen() {
        auto* const bar = _parts->add<LayoutGroup>(row(
            {.gap = scaled(15), .padding = {scaled(10), scaled(15)}, .along = Align::center, .across = Align::center}));
        bar->set_background(ground("quest_bg_tasks"));
        const auto addButton = [&](std::string label, int share) {
            auto* const button = bar->add<KorvaButton>(std::move(label), KorvaButton::STYLE_NAME_LIST_PURPLE_BUTTON);
            button->anchor().percentWidth(share);
            return button;
        };
        _sort = addButton(_gettext("Sort"), 60);
        _sort->on(TRIGGERED, this, [this](Ref<Counted>, Event& event) {
            // Sorting is settled here, so the tap is stopped before it reaches listeners further
            // up. The filter button's event, in contrast, must travel up to the mediator.
            event.stop();
            sortNext();
        });
        auto* const filter = addButton(_gettext("Filter"), 40);
        filter->set_name("filter");
        filter->set_customTriggered(FILTER);
        _isFiltered = bar->add<FormCheck>("FORM_CHECK_CALIBRI_SMALL");
        // The check just shows whether a filter is set. If it could be tapped, it might disagree
        // with the list.
        _isFiltered->set_touchable(false);
    }

    // Without a value, the check is cleared and the list gets no filter. The check is set without
    // its change event, because this is a report of the state and not a choice made by the player.
    void applyFilter(const std::optional<TempleFilter>& filter) {
        _isFiltered->setSelectedWithoutChangeDispatchTo(filter.has_value());
        set_filter(filter);
    }

private:
    // The order goes from BY_OCEAN to AZ, to ZA and back. The label names the order now in use,
    // with "Sort" for BY_OCEAN: a tap in AZ gives ZA and "Z-A". _order is just read here, so the
    // cycle moves on only if sortTempleList records the new order.
    void sortNext() {
        const Order next = _order == BY_OCEAN ? AZ : _order == AZ ? ZA : BY_OCEAN;
        _sort->set_label(next == AZ ? _gettext("A-Z") : next == ZA ? _gettext("Z-A") : _gettext("Sort"));
        sortTempleList(next);
    }

    KorvaButton* _sort;
    FormCheck* _isFiltered;
};

constexpr std::string_view SMALL_TEMPLES = _id("Small Temples");
// The first two stages have a countdown and no title; the later ones have the title and no box.
constexpr OlympusStagePage SMALL_PAGES[]{
    {OlympusStatusModel::PRE_TEMPLE_STAGE,
     OlympusStagePage::COUNTDOWN,
     {},
     _id("Small temples are already scattered around the world, but they are not yet open.")},
    {OlympusStatusModel::SMALL_TEMPLE_STAGE,
     OlympusStagePage::COUNTDOWN,
     {},
     _id("Capture as many Small Temples as you can and prepare to fight for Olympus.")},
    {OlympusStatusModel::LARGE_TEMPLE_STAGE, OlympusStagePage::NO_BOX, SMALL_TEMPLES,
     _id("Large temples have spawned. Capture them now but do not forget to defend your Small temples.")},
    {OlympusStatusModel::OLYMPUS_STAGE, OlympusStagePage::NO_BOX, SMALL_TEMPLES,
     _id("If you have a Small temple with the Portal power use it to get your troops to Olympus faster.")},
    {OlympusStatusModel::POST_TEMPLE_STAGE, OlympusStagePage::NO_BOX, SMALL_TEMPLES},
};

class OlympusSmallTempleScreenMediator : public OlympusTempleListMediator<OlympusSmallTempleScreen> {
public:
    OlympusSmallTempleScreenMediator() : OlympusTempleListMediator(SMALL_PAGES, TempleVO::SMALL) {}

private:
    void onRegister() override {
        OlympusTempleListMediator::onRegister();
        _view->on(OlympusSmallTempleScreen::FILTER, this, [this] {
            const auto target = make<FilterTemplesPopupNavigationTarget>();
            // Without a filter, the popup starts from a default TempleFilter, so its target is
            // filled in either case.
            target->filter = _view->get_filter().value_or(TempleFilter());
            _navigation->dispatch(make<NavigationChain>(ViewStates::FILTER_TEMPLE_POPUP, target));
        });
        _filterChanged->add(this, [this](const std::optional<TempleFilter>& filter) { _view->applyFilter(filter); });
    }

    Inject<NavigationSignal> _navigation;
    Inject<OlympusSmallTempleListFilterChangeSignal> _filterChanged;
};

void wireOlympusSmallTempleScreen(Wiring& wiring) {
    // The mediator injects this signal, so the wiring has to know it.
    wiring.signal<OlympusSmallTempleListFilterChangeSignal>();
    wiring.screen<OlympusSmallTempleScreen, OlympusSmallTempleScreenMediator>(ViewStates::OLYMPUS_TAB_SCREEN /
                                                                              "OlympusSmallTempleScreen");
}

}  // namespace korvadia
