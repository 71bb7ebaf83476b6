/*
 * Shows the alliance's log in two steps, first the sections with their totals and latest entries,
 * then the entries of one section. A tap on a section sends its title and type as properties to
 * the detail page. That page keeps the type, and its mediator uses it twice, to ask the model for
 * the right section and to pick the right answer. Both mediators connect their handlers before
 * they call the base class, so the handlers are in place whatever the base registration sets off.
 */
#include "messages/ViewStates.h"
#include "models/alliance/AllianceConstants.h"
#include "models/alliance/AllianceModel.h"
#include "models/alliance/AllianceSignalMaps.h"
#include "screens/alliance/AllianceMediator.h"
#include "screens/alliance/AllianceScreens.h"
#include "widgets/holder/BaseDetailScreen.h"
#include "widgets/holder/ListScreen.h"
#include "widgets/towns/PlaceRow.h"

namespace korvadia {

using Ids = AllianceScreens;
using LogSection = AllianceOverviewLogEntryCollection;

// A section of the log, such as "Events (12)", with its latest entry.
class AllianceOverviewItemRenderer : public PlaceRow<LogSection> {
public:
    AllianceOverviewItemRenderer() { _body->add(_arrow); }

private:
    static constexpr std::size_t MOST_OF_AN_ENTRY = 200;  // in bytes, as an announcement may be long

    void show(const LogSection& section) override {
        set_name("log." + std::to_string(section.type));
        // The number is the section's own total and not the count of the entries at hand, of which
        // this row reads just the first.
        _name->set_text(AllianceConstants::getTranslatedLogEntryTitleByType(section.type) + " (" +
                        std::to_string(section.elementsTotal) + ")");
        const bool isEmpty = section.entries.empty();
        // Calling front() on an empty vector is undefined, so an empty section gets empty markup
        // instead.
        const Markup whole = isEmpty ? Markup() : section.entries.front()->text;
        const Markup beginning = beginningOfMarkup(whole.get_source(), MOST_OF_AN_ENTRY);
        // The ellipsis appears only if the cut took something away. An entry that comes back
        // unchanged is shown as it is.
        _newest->set_markup(beginning == whole ? whole : beginning + "…");
        setShown(*_newest, !isEmpty);
        // A section without entries has no page worth opening. The arrow is hidden here, and the
        // tap handler of the screen ignores such a row by the same test.
        _arrow->set_visible(!isEmpty);
    }

    // Both initialisers run after the base class is built, so _texts exists by then, and before
    // the constructor body, which needs the arrow.
    const Ref<AssetLoadedImage> _arrow = make<AssetLoadedImage>("arrow_detailview_right");
    Label* _newest = _texts->add<Label>("", "YELLOW_TEXT MULTILINE");
};

class AllianceOverviewScreen : public ListScreen<> {
public:
    AllianceOverviewScreen() {
        _list->set_rowClass<AllianceOverviewItemRenderer>();
        _list->on(AllianceOverviewItemRenderer::TAPPED, this, [this](Ref<LogSection> section) {
            if (section->entries.empty()) return;
            // The detail page takes eventDataType for itself and leaves titleText to its base
            // class. The type travels as an int and is turned back into the enum there.
            onChangeScreenSignal.dispatch(
                Ids::EVENTS, {{"titleText", AllianceConstants::getTranslatedLogEntryTitleByType(section->type)},
                              {"eventDataType", static_cast<int>(section->type)}});
        });
    }
    void show(const std::vector<Ref<LogSection>>& sections) { _list->refresh(sections); }
};

class AllianceOverviewScreenMediator : public OwnAllianceMediator<AllianceOverviewScreen> {
    void onRegister() override {
        _signals->add(AllianceSignalMap::ON_GET_OVERVIEW_DATA_SUCCESS, this,
                      [this](const std::vector<Ref<LogSection>>& sections) { _view->show(sections); });
        OwnAllianceMediator::onRegister();
    }
    void read() override { _alliance->getOverviewData(); }

    Inject<AllianceSignalMap> _signals;
};

class EventsItemRenderer : public AbstractItemRenderer<AllianceLogEntry> {
public:
    EventsItemRenderer()
        : AbstractItemRenderer(column(
              {.gap = scaled(12), .padding = {scaled(12), scaled(30), 0, scaled(30)}, .across = Align::stretch})) {
        _text = add<Label>("", "YELLOW_TEXT MULTILINE");
        add<AssetLoadedScale3Image>("subscreen_h_line")->set_alpha(0.8);
    }

private:
    // The entry is shown in full here, unlike in the overview, which cuts it after
    // MOST_OF_AN_ENTRY bytes.
    void show(const AllianceLogEntry& entry) override { _text->set_markup(entry.text); }

    Label* _text;
};

class AllianceEventsScreen : public ListScreen<BaseDetailScreen> {
public:
    AllianceEventsScreen() { _list->set_rowClass<EventsItemRenderer>(); }

    LogSection::Type get_eventDataType() const { return _eventDataType; }
    void setProperty(std::string_view name, const Value& value) override {
        if (name == "eventDataType")
            _eventDataType = value.as<LogSection::Type>();
        else
            ListScreen::setProperty(name, value);
    }

private:
    // Expects _data to hold a section, as the mediator passes on nothing else.
    void refreshData() override { _list->refresh(_data.object<LogSection>()->entries); }

    LogSection::Type _eventDataType = LogSection::TYPE_EVENTS;
};

class AllianceEventsScreenMediator : public OwnAllianceMediator<AllianceEventsScreen> {
    void onRegister() override {
        _signals->add(AllianceSignalMap::ON_GET_EVENTS_DATA_SUCCESS, this, [this](Ref<LogSection> section) {
            // One signal serves the answers for all types. If the page shows type A and an answer
            // for type B comes in, it is dropped, as it would otherwise replace the entries under
            // the wrong title.
            if (section->type == _view->get_eventDataType()) show(section);
        });
        OwnAllianceMediator::onRegister();
    }
    // The type is taken at the moment of reading, so the property has to be set before. Until then
    // the page stands for TYPE_EVENTS.
    void read() override { _alliance->getEventsData(_view->get_eventDataType()); }

    Inject<AllianceSignalMap> _signals;
};

void wireAllianceLogScreens(Wiring& wiring) {
    wiring.holderScreen<AllianceOverviewScreen, AllianceOverviewScreenMediator>(ViewStates::ALLIANCE, Ids::OVERVIEW);
    wiring.holderScreen<AllianceEventsScreen, AllianceEventsScreenMediator>(ViewStates::ALLIANCE, Ids::EVENTS);
}

}  // namespace korvadia
