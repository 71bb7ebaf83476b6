/*
 * Lets the player pick alliances, gods and oceans by checkbox and sends the result as a filter for
 * the small temples. The mediator fills the three sections with choices, and navigate ticks those
 * of the filter that came with the navigation. A button's event reaches the mediator, which
 * dispatches the new filter and goes back. Sections handle ids as strings, so they need not know
 * what they list.
 */
#include <algorithm>

#include "messages/ViewStates.h"
#include "models/gods/DataGods.h"
#include "models/olympus/OlympusTemples.h"
#include "screens/olympus/TempleFilter.h"
#include "ui/SetTitleEvent.h"
#include "ui/WidgetTools.h"
#include "ui/choices/CheckboxWithDescription.h"
#include "ui/navigation/BaseOverlayFrameScreen.h"
#include "ui/text/ExpandableTitleWithOrnament.h"

namespace korvadia {

// One kind of filter: a title that opens and closes the list of its values.
class TempleFilterSection : public LayoutGroup {
public:
    explicit TempleFilterSection(std::string title)
        : LayoutGroup(column({.gap = scaled(10), .across = Align::stretch})) {
        _title = add<ExpandableTitleWithOrnament>("HEADER_TEXT");
        _title->set_text(std::move(title));
        _title->set_isOrnamentPointingUp(true);
        _title->set_topPadding(scaled(10));
        _title->on(ExpandableTitleWithOrnament::ToggleButtonPressed, this, [this] { open(_title->isActive); });
        _boxes = add<LayoutGroup>(column({.gap = scaled(10), .across = Align::stretch}));
        open(false);
    }

    void addChoices(std::vector<std::pair<std::string, std::string>> textsAndIds) {
        // Pairs compare by text first, so the id decides only between equal texts. The order is
        // that of plain text: "Ocean: 10" comes before "Ocean: 9".
        std::ranges::sort(textsAndIds);
        for (const auto& [text, id] : textsAndIds) _boxes->add<CheckboxWithDescription>(text)->id = id;
    }

    void choose(const TempleFilter::Ids& ids) {
        // Also unticks boxes whose id is missing, so an earlier choice does not linger. It reaches
        // only boxes that exist by now, which is why addChoices has to come first.
        for (auto* const box : boxes()) box->set_isCheckboxSelected(std::ranges::count(ids, box->id) > 0);
        // A section with something chosen opens, so that the player sees which filters are active.
        open(!ids.empty());
    }

    TempleFilter::Ids getIdsForSelected() const {
        TempleFilter::Ids ids;
        for (auto* const box : boxes())
            if (box->get_isCheckboxSelected()) ids.push_back(box->id);
        return ids;
    }

private:
    std::vector<CheckboxWithDescription*> boxes() const {
        std::vector<CheckboxWithDescription*> all;
        // The cast below holds because addChoices puts nothing but checkboxes into _boxes; another
        // kind of child would break it.
        for (int i = 0; i < _boxes->numChildren(); ++i)
            all.push_back(static_cast<CheckboxWithDescription*>(_boxes->childAt(i)));
        return all;
    }
    // Sets title and list together, so that the title's state matches whether the boxes are shown.
    void open(bool isOpen) {
        _title->isActive = isOpen;
        _title->refreshState();
        setShown(*_boxes, isOpen);
    }

    ExpandableTitleWithOrnament* _title;
    LayoutGroup* _boxes;
};

// The choice of the small temples that the player wants to see.
class FilterTemplePopupScreen : public BaseOverlayFrameScreen {
public:
    static constexpr EventId<> CLEAR_FILTERS{"ClearFilters"}, APPLY_FILTERS{"ApplyFilters"};  // these events bubble

    // The initialisers add the sections to the column in the order in which the members are
    // declared: alliances, gods, oceans. The buttons follow in the body and so end up below.
    FilterTemplePopupScreen()
        : BaseOverlayFrameScreen(column({.gap = scaled(10), .padding = scaled(20), .across = Align::stretch})),
          alliances(add<TempleFilterSection>(_gettext("by Alliance"))),
          gods(add<TempleFilterSection>(_gettext("by God"))),
          oceans(add<TempleFilterSection>(_gettext("by Ocean"))) {
        auto* const buttons =
            add<LayoutGroup>(row({.gap = scaled(20), .padding = {scaled(10), 0}, .along = Align::center}));
        const auto addButton = [&](std::string label, const char* style, EventId<> event) {
            auto* const button = buttons->add<KorvaButton>(std::move(label), style);
            button->set_name(std::string(event.name));
            button->set_width(scaled(KorvaButton::MEDIUM_WIDTH));
            button->set_customTriggered(event);
        };
        addButton("", "BACKGROUND_RED BORDER_GOLD_THIN ICON_DELETE", CLEAR_FILTERS);
        addButton(_gettext("OK"), KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON, APPLY_FILTERS);
    }

    void navigate(const Ref<NavigationChain>& chain) override {
        const TempleFilter filter = chain->targetAs<FilterTemplesPopupNavigationTarget>()->filter;
        alliances->choose(filter.alliances);
        gods->choose(filter.gods);
        oceans->choose(filter.oceans);
        BaseOverlayFrameScreen::navigate(chain);
    }

    TempleFilterSection *const alliances, *const gods, *const oceans;

private:
    void initialize() override { bubble(SetTitleEvent::SET_TITLE, _gettext("Filter Temples")); }
};

class FilterTemplePopupScreenMediator : public Mediator {
    void preRegister() override {
        // Alliances and oceans are taken from the small temples, while the gods come from the full
        // list, so a god without a small temple can be offered too. An alliance without a name is
        // listed as Olympus, and its number becomes text because the filter compares ids as
        // strings.
        std::vector<std::pair<std::string, std::string>> alliances, gods, oceans;
        for (const auto& [id, name] : _temples->getAlliancesForTemples(TempleVO::SMALL))
            alliances.emplace_back(name.empty() ? _gettext("Olympus") : name, std::to_string(id));
        for (const auto& [id, god] : DataGods::getAll()) gods.emplace_back(god->name, id);
        for (const auto& ocean : _temples->getOceanIdsForTemples(TempleVO::SMALL))
            oceans.emplace_back(_gettext("Ocean: %1s", ocean), ocean);
        _view->alliances->addChoices(alliances);
        _view->gods->addChoices(gods);
        _view->oceans->addChoices(oceans);
    }
    void onRegister() override {
        // The empty braces make an optional without a value, thus no filter at all. OK with
        // nothing ticked sends a TempleFilter with three empty lists instead, which lets all
        // temples pass too.
        _view->on(FilterTemplePopupScreen::CLEAR_FILTERS, this, [this] { choose({}); });
        _view->on(FilterTemplePopupScreen::APPLY_FILTERS, this, [this] {
            // The lists go by position: gods, oceans, alliances. They have the same type, so
            // swapping two would still compile and filter by the wrong ids.
            choose(TempleFilter{_view->gods->getIdsForSelected(), _view->oceans->getIdsForSelected(),
                                _view->alliances->getIdsForSelected()});
        });
    }
    void choose(const std::optional<TempleFilter>& filter) {
        _filterChanged->dispatch(filter);
        _navigation->to(ViewStates::BACK);
    }

    Inject<FilterTemplePopupScreen> _view;
    Inject<NavigationSignal> _navigation;
    Inject<OlympusSmallTempleListFilterChangeSignal> _filterChanged;
    Inject<OlympusTemples> _temples;
};

void wireFilterTemplePopupScreen(Wiring& wiring) {
    wiring.screen<FilterTemplePopupScreen, FilterTemplePopupScreenMediator>(ViewStates::FILTER_TEMPLE_POPUP);
}

}  // namespace korvadia
