/*
 * Opens a window when the player's orders have brought event items, and shows how many of each
 * kind there are. The table LOOKS drives it all: each entry joins an event type to a path, a
 * player's setting, texts and pictures. Finds goes through the table, takes new items and
 * navigates to the first window that may open. The screen recognises its entry by its id and
 * builds either a shelf with several kinds or one picture with a number. Its mediator supplies the
 * market address and an active boost before the content is built, and saves the player's wish not
 * to see the window again.
 */
#include <algorithm>

#include "messages/Announcements.h"
#include "messages/ViewStates.h"
#include "models/account/MarketModel.h"
#include "models/activities/CastPowersModel.h"
#include "models/gods/DataPowers.h"
#include "models/happenings/CollectedItems.h"
#include "models/happenings/DataHappeningsFactory.h"
#include "models/happenings/HappeningModel.h"
#include "models/player/PlayerSettingsModel.h"
#include "models/town/TownModel.h"
#include "screens/events/CollectionSkins.h"
#include "server/time/HeartbeatModel.h"
#include "ui/boxes/FrameWithText.h"
#include "ui/captions/IconWithText.h"
#include "ui/forms/FormCheck.h"
#include "ui/forms/KorvaFormTheme.h"
#include "ui/navigation/OverlayFrameSignalMap.h"
#include "ui/navigation/ScrollableOverlayFrameScreen.h"
#include "ui/text/TitleWithOrnamentalLine.h"

namespace korvadia {

namespace {

using Prompts = ConfirmationPromptsSettingsData;
using Events = DataHappeningsFactory;

// A new event needs an entry in LOOKS; the paths, the announcements and the layout follow from it.
// The screen field must end in a part that no other entry uses, as get_look searches by it.
struct FindsLook {
    std::string_view eventType;
    NavigationPath screen;
    std::string_view prompt;  // the player's setting that decides whether the screen opens
    // the placeholders stand for the event's name and the market's web site
    std::string_view title, subtitle, description;
    const char* picture;  // a shelf with a place for each kind, or the picture of the only kind
    const char* ribbon;   // the ribbon above the shelf
    int columns;          // the columns of the shelf, which has two rows; 0: no shelf
    // Position matters: the first picture belongs to kind 1, the second to kind 2. Places left out
    // are null, as the last two of the missions entry with its six units, and get no display. A
    // gap in the middle would shift the numbers after it.
    std::array<const char*, 8> kinds;
};

// clang-format off
constexpr FindsLook LOOKS[] = {
    {Events::LARGE_ICON_BENEFIT_TYPE_CRAFTING, ViewStates::INGREDIENTS_COLLECTED_SCREEN,
     Prompts::SEARCH_FOR_PROVISIONS,
     _id("Event materials"), _id("You gained"),
     _id("Your people have brought new ingredients for <b>%1s</b>. Cook with them on the web site:<br/>%2s"),
     "ingredients_bg", "event_crafting_collected_banner", 4,
     {"event_crafting_ingredient_1", "event_crafting_ingredient_2", "event_crafting_ingredient_3", "event_crafting_ingredient_4",
      "event_crafting_ingredient_5", "event_crafting_ingredient_6", "event_crafting_ingredient_7", "event_crafting_ingredient_8"}},
    {Events::LARGE_ICON_BENEFIT_TYPE_MISSIONS, ViewStates::UNITS_COLLECTED_SCREEN,
     Prompts::SEARCH_FOR_MISSIONS,
     _id("Volunteers"), _id("They have joined you"),
     _id("New volunteers have answered <b>%1s</b>. Send them on missions on the web site:<br/>%2s"),
     "event_missions_collected_background", "event_missions_collected_banner", 3,
     {"sword", "slinger", "archer", "hoplite", "rider", "chariot"}},
    {Events::LARGE_ICON_BENEFIT_TYPE_GRID, ViewStates::GRID_DROPPABLE_COLLECTED_SCREEN,
     Prompts::SEARCH_FOR_GRID_DROPPABLE,
     _id("Pieces of the map"), _id("You have found more of the treasure map"),
     _id("They belong to <b>%1s</b>. Put them together on the web site:<br/>%2s"),
     "event_grid_collected_banner", nullptr, 0, {}},
    {Events::LARGE_ICON_BENEFIT_TYPE_ROTA, ViewStates::ROTA_DROPPABLE_COLLECTED_SCREEN,
     Prompts::SEARCH_FOR_ROTA_DROPPABLE,
     _id("Coins of Tyche"), _id("You have found coins of the goddess"),
     _id("They turn <b>%1s</b>. Try your luck on the web site:<br/>%2s"),
     "event_rota_collected_banner", nullptr, 0, {}},
};
// clang-format on

// One kind of item with its number. Without any it is pale.
struct FindDisplay : LayoutGroup {
    explicit FindDisplay(const char* picture)
        : LayoutGroup(column({.gap = scaled(2), .across = Align::center})), picture(add<AssetLoadedImage>(picture)) {
        // The parameter hides the member of the same name, hence this->.
        this->picture->resize(scaled(80), scaled(80));
        set_amount(0);
    }
    // With 0 the picture drops to an opacity of 0.35, with 3 it is fully visible. The number is
    // shown in both cases, so a missing kind reads as 0.
    void set_amount(int amount) {
        picture->set_alpha(amount > 0 ? 1 : 0.35);
        number->set_text(std::to_string(amount));
    }

    AssetLoadedImage* picture;
    // Must be declared after picture: members are initialised in that order, and each adds itself
    // to the column, so the number ends up below the picture.
    Label* number = add<Label>("", "BOLD");
};

}  // namespace

// The items that the player's orders have brought while an event runs. The screen's id tells which event.
class CollectedItemsScreen : public ScrollableOverlayFrameScreen {
public:
    static constexpr EventId<bool> PROMPT_SWITCHED{"TOGGLE_PROMPT_SETTING"};

    // Compares the last part of each entry's path with the screen's id. The result is used without
    // a test for "not found", which holds because the screen is wired only to paths from LOOKS.
    const FindsLook& get_look() const {
        return *std::ranges::find_if(LOOKS, [this](const auto& look) { return look.screen.back() == get_screenID(); });
    }

    // May be called again while the window is open. The new items replace the old ones, and
    // invalidating DATA makes draw write the numbers again without building the content anew.
    void navigate(const Ref<NavigationChain>& chain) override {
        _items = chain->targetAs<ItemsCollectedNavigationTarget>()->items;
        ScrollableOverlayFrameScreen::navigate(chain);
        invalidate(DATA);
    }

    // Set these two before the screen builds its content.
    std::string marketUrl;
    Ref<Power> eventPower;  // the spell that brings more items; null: there is none

protected:
    void initialize() override {
        ScrollableOverlayFrameScreen::initialize();
        const auto& look = get_look();
        set_title(_gettext(look.title));
        auto& parts = *_scrollContainer;
        parts.set_layout(column({.gap = scaled(16), .padding = {scaled(20), scaled(20)}, .across = Align::center}));
        auto* const subtitle = parts.add<TitleWithOrnamentalLine>("HEADER_TEXT MULTILINE");
        subtitle->set_text(_gettext(look.subtitle));
        subtitle->set_isOrnamentPointingUp(true);
        subtitle->anchor().percentWidth(100);
        // The entry chooses the layout: crafting with 4 columns and missions with 3 get a shelf,
        // the others with 0 get a single picture.
        look.columns ? addShelf(look) : addOnlyKind(look);
        // Read once while the content is built, so a power set later would not appear.
        if (eventPower) {
            auto* const power = parts.add<IconWithText>();
            power->set_iconTextureName(eventPower->get_textureId());
            power->set_text(eventPower->get_name() + _gettext(" active"));
        }
        auto* const box = parts.add<LayoutGroup>(column({.padding = scaled(15)}));
        box->set_background(ground("quest_bg_tasks"));
        box->anchor().percentWidth(100);
        auto* const description = box->add<Label>("", "MULTILINE");
        // The event's name and the market address fill %1s and %2s here and are not updated
        // afterwards.
        description->set_markup(_markup(look.description, eventNameOf(look), marketUrl));
        description->anchor().percentWidth(100);
        auto* const isSilent = parts.add(
            make<FormCheck>(_gettext("Do not show this window anymore"), KorvaFormTheme::FORM_CHECK_CALIBRI_SMALL));
        // The box says "do not show" while the setting says "show", so the value is turned round:
        // a ticked box sends false, and clearing it sends true again.
        isSilent->on(CHANGE, this, [this, isSilent] { raise(PROMPT_SWITCHED, !isSilent->get_isSelected()); });
    }

    void draw() override {
        if (isInvalid(DATA)) {
            // Kinds are numbered from 1, in the order in which addShelf created the displays.
            // Without a shelf the list is empty and the loop does nothing.
            for (int kind = 1; auto* const display : _kinds) display->set_amount(amountOf(kind++));
            // The single picture shows the amount of kind 1, for instance "3 x".
            if (_number) _number->set_text(std::to_string(amountOf(1)) + " x");
        }
        ScrollableOverlayFrameScreen::draw();
    }

private:
    // Gives 0 when no items have arrived yet, when the kind is not among them, or when its amount
    // is negative, so the displays never show less than 0.
    int amountOf(int kind) const {
        if (!_items) return 0;
        const auto found = _items->amounts.find(kind);
        return found == _items->amounts.end() ? 0 : std::max(0, found->second);
    }

    static std::string eventNameOf(const FindsLook& look) {
        return _gettext(CollectionSkin::ofType(look.eventType).texts.eventName);
    }

    void addShelf(const FindsLook& look) {
        constexpr int WIDTH = 580, HEIGHT = 320, ROWS = 2;
        // The smaller of width and height wins, so that square cells fit both ways. Four columns
        // allow 540 / 4 = 135 across and 286 / 2 = 143 down, giving 135. Three columns allow 180
        // and 143, giving 143.
        const double cell = std::min((WIDTH - 40) / look.columns, (HEIGHT - 34) / ROWS);
        // The rest of the width is shared among the gaps between columns and at both edges: with
        // four cells of 135, 580 - 540 = 40 makes five gaps of 8. Two rows have three gaps, here
        // (312 - 270) / 3 = 14.
        const double gap = (WIDTH - cell * look.columns) / (look.columns + 1), rowGap = (HEIGHT - 8 - cell * ROWS) / 3;
        auto* const group = _scrollContainer->add<LayoutGroup>(column());
        auto* const ribbon = group->add<LayoutGroup>(make<AnchorLayout>());
        ribbon->anchor().percentWidth(100);
        ribbon->add<AssetLoadedScale3Image>(look.ribbon)->anchor().sides(0);
        ribbon->add<Label>(eventNameOf(look), "BOLD WHITE_TEXT BLACK_GLOW")->anchor().centerX(0).centerY(scaled(-2));
        auto* const shelf = group->add<LayoutGroup>(make<AnchorLayout>());
        shelf->add<AssetLoadedImage>(look.picture);
        // The padding repeats the gaps, so the space at the edges equals that between the cells.
        // The grid lies over the shelf's picture and fills its group.
        auto* const places = shelf->add<LayoutGroup>(tiles({.gap = scaled(gap),
                                                            .rowGap = scaled(rowGap),
                                                            .padding = {scaled(rowGap), scaled(gap)},
                                                            .tile = Point{scaled(cell), scaled(cell)},
                                                            .columns = look.columns}));
        places->anchor().fill();
        for (const char* picture : look.kinds)
            if (picture) _kinds.push_back(places->add<FindDisplay>(picture));
    }

    void addOnlyKind(const FindsLook& look) {
        auto* const group = _scrollContainer->add<LayoutGroup>(make<AnchorLayout>());
        group->add<AssetLoadedImage>(look.picture);
        // Left empty here; draw writes the amount. The pointer also tells draw that this layout is
        // in use, since it stays null with a shelf.
        _number = group->add<Label>("", "BOLD WHITE_TEXT BLACK_GLOW LARGE_GLOW HEADER_TEXT");
        _number->anchor().right(scaled(30)).bottom(scaled(20));
    }

    Ref<CollectedItems> _items;
    std::vector<FindDisplay*> _kinds;
    Label* _number = nullptr;
};

class CollectedItemsScreenMediator : public Mediator {
    // Runs before the content is built, which reads both values once. Only the crafting event has
    // a boost to look for. Without an active town, or for another event, eventPower stays null and
    // no line for it appears. If several powers match, the last one is kept.
    void preRegister() override {
        _view->marketUrl = _market->get_marketUrl();
        const auto town = _towns->get_activeTown();
        if (!town || _view->get_look().eventType != Events::LARGE_ICON_BENEFIT_TYPE_CRAFTING) return;
        for (const auto& power : _powers->getActivePowersForTown(town->id))
            if (power->powerType == DataPowers::CRAFTING_INGREDIENTS_BOOST) _view->eventPower = power;
    }
    void onRegister() override {
        constexpr int TOP_OFFSET_OF_SHELVES = 56;
        // Only windows with a shelf ask for the offset; the others leave the frame as it is.
        if (_view->get_look().columns) _frame->dispatch(OverlayFrameSignalMap::SET_TOP_OFFSET, TOP_OFFSET_OF_SHELVES);
        _view->on(CollectedItemsScreen::PROMPT_SWITCHED, this, [this](bool isOpening) {
            // Saved under the same key that Finds checks, so a false here keeps later
            // announcements of this event from opening.
            _settings->saveConfirmationPromptsSetting(_view->get_look().prompt, isOpening);
        });
    }

    Inject<CollectedItemsScreen> _view;
    Inject<CastPowersModel> _powers;
    Inject<MarketModel> _market;
    Inject<OverlayFrameSignalMap> _frame;
    Inject<PlayerSettingsModel> _settings;
    Inject<TownModel> _towns;
};

// Announces new items. If the event is over or the player has switched the window off, nothing is shown.
class Finds {
public:
    // Opens at most one window per call and returns whether it did. Entries are tried in the order
    // of LOOKS, and those after the first match are not touched, so their items are left for a
    // later call.
    bool announce() {
        for (const auto& look : LOOKS) {
            // The items are taken before the setting and the event are checked, so this also
            // happens for entries that are then skipped.
            const auto items = _items->take(look.eventType);
            if (!items || !_settings->get_confirmationPromptSettings().getFlagForType(look.prompt) ||
                !_happenings->isEventRunning(_heartbeat->get_currentServertime(), look.eventType))
                continue;
            _navigate->dispatch(make<NavigationChain>(look.screen, make<ItemsCollectedNavigationTarget>(items)));
            return true;
        }
        return false;
    }

private:
    Inject<CollectedItemsModel> _items;
    Inject<HappeningModel> _happenings;
    Inject<HeartbeatModel> _heartbeat;
    Inject<NavigationSignal> _navigate;
    Inject<PlayerSettingsModel> _settings;
};

void wireCollectedItemsScreens(Wiring& wiring) {
    // One class serves all the paths, and the id tells the screens apart. For the same reason a
    // single mediator registration below is enough.
    for (const auto& look : LOOKS) wiring.screen<CollectedItemsScreen>(look.screen);
    wiring.mediator<CollectedItemsScreen, CollectedItemsScreenMediator>();
    wiring.manager<Finds>();
    // Puts Finds among the announcements, which is how announce comes to be called.
    wiring.entry<Announcements>([](Announcements& all) { all.add<Finds>(Announcements::FINDS); });
}

}  // namespace korvadia
