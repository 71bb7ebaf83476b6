/*
 * Shows an island quest with its two sides, and lets the player decide for one, switch to a
 * suitable town or exchange the quest for gold. A shelf with two items switches the page between
 * the quest and the exchange offer. The view only raises events; the mediator looks up the current
 * quest or side before it acts on them, since the page may still show older content. Data flows
 * the other way through showQuest, which sets the town's details on the view and then the quest,
 * from which refreshData fills the widgets. The holder at the end joins this page and the
 * challenge page under one view state.
 */
#include "screens/islandquests/IslandQuestScreen.h"

#include <set>

#include "messages/ShowDialogSignal.h"
#include "models/activities/CastPowersModel.h"
#include "models/player/KeptChoices.h"
#include "models/premium/PremiumModel.h"
#include "models/quests/ProgressableStatusModel.h"
#include "screens/islandquests/IslandQuestActionScreen.h"
#include "screens/islandquests/IslandQuestMediator.h"
#include "ui/WidgetTools.h"
#include "ui/captions/ImageWithBorder.h"
#include "ui/captions/TitleWithLine.h"
#include "ui/dialogs/PremiumDialogData.h"
#include "ui/frames/Scale3TiledImageContainer.h"
#include "ui/tabs/SnapShelf.h"
#include "widgets/header/ScreenHeader.h"
#include "widgets/holder/BaseScreenHolder.h"

namespace korvadia {

// An item of the shelf: the quest, or the offer to exchange it.
class IslandQuestRotationItem : public BaseSnapElement {
public:
    static constexpr const char* ROTATE = "rotate";

    explicit IslandQuestRotationItem(const std::string& type) : BaseSnapElement(make<AnchorLayout>()) {
        _picture->set_imageHeight(scaledDown(128));
        _button->set_skin(_picture);
        // Raises the button's trigger again with the item itself as the argument, so a listener
        // learns which item was meant.
        _button->on(TRIGGERED, this, [this] { bubble(TRIGGERED, this); });
        set_type(type);
    }

    // The type is both the suffix of the picture's texture id and the button's name, so "rotate"
    // needs a picture under the same prefix as the quest types.
    void set_type(const std::string& type) {
        _picture->set_imageTextureId(std::string(IslandQuest::SCREEN_ICON_PREFIX) + type);
        _button->set_name(type);
    }

private:
    const Ref<ImageWithBorder> _picture = make<ImageWithBorder>();
    Button* _button = add<Button>();
};

IslandQuestScreen::IslandQuestScreen() {
    _contentContainer->set_layout(column({.padding = {scaled(20), scaled(30)}, .across = Align::stretch}));
    _parts = _contentContainer->add<LayoutGroup>(column({.gap = scaled(20), .across = Align::stretch}));
    // There is no quest yet, so the empty widgets stay hidden until refreshData first runs.
    _parts->set_visible(false);
    _title = _parts->add<SectionHeading>();
    _shelf = _parts->add<SnapShelf>("menuSpacer");
    _shelf->strip->on(BaseSnapToElementScroller::SELECTED_ELEMENT, this, &IslandQuestScreen::refreshMode);
    _rotationTitle = _parts->add<Label>("", "TRAJAN YELLOW_TEXT MULTILINE ALIGN_CENTER");
    _description = _parts->add<Label>("", "BEIGE_TEXT MULTILINE ALIGN_CENTER");
    addRotation();

    _decision = _parts->add<LayoutGroup>(column({.gap = scaled(20), .across = Align::stretch}));
    _selectCity = addCentred<KorvaButton>(*_decision, _gettext("island quest|Select city"),
                                          KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
    _selectCity->set_width(scaled(KorvaButton::BIG_WIDTH));
    // The island is read when the button is pressed, not when it is built, so it belongs to the
    // quest then on show.
    _selectCity->on(TRIGGERED, this, [this] { raise(SELECT_CITY, _data.object<IslandQuest>()->get_islandId()); });
    _hint = _decision->add<Label>(_gettext("You must select an eligible city before taking an action."),
                                  "LIGHT_RED_TEXT MULTILINE ALIGN_CENTER");
    _decisionTitle = _decision->add<SectionHeading>();
    _manager = _decision->add<ProgressableManager>();
}

void IslandQuestScreen::addRotation() {
    _rotation = _parts->add<LayoutGroup>(make<AnchorLayout>());
    _rotation->add<Scale3TiledImageContainer>()->anchor().percentWidth(100).center();
    _rotate = _rotation->add<Button>("rotationButton");
    _rotate->set_name("exchange");
    _rotate->anchor().center();
    // The first side stands for the whole quest here: askToExchange compares its id with the
    // quest's own. The list must not be empty.
    _rotate->on(TRIGGERED, this,
                [this] { raise(ROTATE_ISLANDQUEST, _data.object<IslandQuest>()->get_progressableList().front()); });
}

void IslandQuestScreen::refreshData() {
    const auto quest = _data.object<IslandQuest>();
    _parts->set_visible(true);
    _title->set_text(quest->getTitle());
    _rotationTitle->set_text(_gettext("Change quest for %1s gold", _rotationCosts));
    _decisionTitle->set_text(quest->get_isViable() ? _gettext("Make a decision") : _gettext("Your decision"));
    _manager->show(quest->get_progressableList(), _activeIslandId, _activePowers);
    fillShelf(*quest);
}

// The two items are made once and then reused; only the quest's picture is changed, as an exchange
// can bring a quest of another type.
void IslandQuestScreen::fillShelf(const IslandQuest& quest) {
    if (_questItem) {
        _questItem->set_type(quest.get_islandQuestType());
    } else {
        _shelf->addItem(_questItem = make<IslandQuestRotationItem>(quest.get_islandQuestType()));
        _shelf->addItem(_rotationItem = make<IslandQuestRotationItem>(IslandQuestRotationItem::ROTATE));
    }
    // Only a viable quest can be exchanged. Otherwise the offer stays on the shelf, faded to 0.3,
    // and can still be read, but its button is disabled.
    const bool isOpen = quest.get_isViable();
    _rotationItem->set_alpha(isOpen ? 1 : 0.3);
    _rotate->set_isEnabled(isOpen);
    // A refresh turns the shelf back to the quest, even if the player was looking at the offer.
    _shelf->strip->set_selectedElement(*_questItem);
}

// Runs on the strip's selection event and shows either the offer or the decision. The hint and the
// city button lie inside _decision, so they disappear with it during the offer.
void IslandQuestScreen::refreshMode() {
    const auto quest = _data.object<IslandQuest>();
    const bool isRotating = _shelf->strip->get_selectedElement() == _rotationItem.get();
    const bool isElsewhere = _activeIslandId != quest->get_islandId();
    _description->set_text(isRotating ? _gettext("If this island quest doesn't suit you, you can exchange it for a "
                                                 "different, randomly chosen island quest.")
                                      : quest->getDescription());
    for (DisplayObject* part : {static_cast<DisplayObject*>(_rotationTitle), static_cast<DisplayObject*>(_rotation)})
        setShown(*part, isRotating);
    setShown(*_decision, !isRotating);
    // With the active town on island 7 and the quest on island 9, both the hint and the city
    // button show. With both on island 7, the hint goes and the button shows only if there is a
    // second town to pick. A satisfied quest needs no hint, even from elsewhere.
    setShown(*_hint, isElsewhere && quest->getStatus() != QuestState::SATISFIED);
    setShown(*_selectCity, isElsewhere || _areThereMoreTowns);
}

class IslandQuestScreenMediator : public IslandQuestMediator<IslandQuestScreen> {
    using Self = IslandQuestScreenMediator;

    void onRegister() override {
        _view->on(IslandQuestScreen::SELECT_CITY, this, &Self::selectCity);
        _view->on(IslandQuestScreen::ROTATE_ISLANDQUEST, this, &Self::askToExchange);
        _view->on(ProgressableManager::PROGRESSABLE_TRIGGERED, this, &Self::onSideChosen);
        _view->set_rotationCosts(_prices->islandQuestExchangeCost);
        // Kept under the quest's id for all towns, so the side the player turned to does not
        // depend on the active town, unlike the amounts on the challenge page.
        if (const auto quest = get_quest()) _choices->restore(*_view, quest->get_id(), KeptChoices::ALL_TOWNS);
        // Comes last because it calls showQuest, and by then the price is set and the listeners
        // are in place.
        IslandQuestMediator::onRegister();
    }
    void onDispose() override { _choices->keep(*_view); }

    // If the quest has ended, the page keeps its last content.
    void showQuest() override {
        const auto town = _towns->get_activeTown();
        const auto quest = get_quest();
        if (!town || !quest) return;
        markAsRead(quest->get_progressableList());
        _quests->updateCurrentActiveIslandForEachIslandQuest(town->islandId);
        // These values are read when the page is filled, so they are set before the quest is
        // handed over.
        _view->set_activeIslandId(town->islandId);
        _view->set_activePowers(_powers->getActivePowersForTown(town->id));
        // The active town counts too, so the test is for more than one: 1 town gives false, 2 give
        // true.
        _view->set_areThereMoreTownsOnCurrentIsland(townsOn(town->islandId).size() > 1);
        _view->set_islandQuestData(quest);
    }

    // Takes the list by value, so erasing leaves the quest's own list intact. showQuest runs at
    // every piece of news, and _told stops repeats: with side 11 already read and 12 unread, the
    // first call reports 12 and the second has nothing left to report.
    void markAsRead(std::vector<Ref<IslandQuestProgressable>> sides) {
        std::erase_if(sides, [this](const auto& side) { return side->isRead || !_told.insert(side->id).second; });
        _status->markIslandQuestProgressablesAsRead(sides);
    }

    TownModel::Towns townsOn(int islandId) const {
        TownModel::Towns towns = _towns->get_sortedTownList();
        std::erase_if(towns, [=](const auto& town) { return town->islandId != islandId; });
        return towns;
    }

    void selectCity(int islandId) {
        if (!get_quest()) return;
        const auto towns = townsOn(islandId);
        // A single town on the island leaves nothing to choose, so it becomes active at once. With
        // none or several, the town list opens with the island's id as its deeplink data.
        if (towns.size() == 1) return _towns->set_activeTown(towns.front());
        const auto way = NavigationVO::getNavVo(ViewStates::CITYLIST, "TownListScreen");
        way->deeplinkData = islandId;
        _navigation->dispatch(way);
    }

    void askToExchange(const Ref<IslandQuestProgressable>& side) {
        // Captures the id and fetches the quest anew at each call, so the answer follows the
        // model: it turns false once the quest is decided, replaced or gone.
        const auto isOpen = [this, id = side->id] {
            const auto quest = get_quest();
            return quest && quest->get_isViable() && quest->get_id() == id;
        };
        if (!isOpen()) return;
        // Read once, so the question's text and its gold amount agree even if the price changes in
        // between.
        const int gold = _prices->islandQuestExchangeCost;
        const auto question =
            make<PremiumDialogData>(GoldSpending::CHANGE_ISLAND_QUEST, _gettext("Exchange island quest"),
                                    _ngettext("Are you sure you want to change the island quest for %s gold?",
                                              "Are you sure you want to change the island quest for %s gold?", gold),
                                    Callable<>(this, [this, side] { _quests->rotateIslandQuest(*side); }));
        question->goldAmount = gold;
        // The same test goes along with the dialog, so the question can be checked again after the
        // player has taken time to answer.
        question->isDue = isOpen;
        _showDialog->dispatch(question);
    }

    // What a press means depends on the side's current state, not on the one drawn: a viable side
    // is decided for with the active town, a running one opens its challenge page, and a satisfied
    // one is claimed. A side that no longer exists is ignored.
    void onSideChosen(const Ref<IslandQuestProgressable>& shown) {
        const auto side = _quests->getIslandQuestProgressableById(shown->id);
        if (!side) return;
        if (side->state == QuestState::VIABLE)
            _quests->decideForProgressable(*side, _towns->get_activeTownId());
        else if (side->state == QuestState::RUNNING)
            _view->onChangeScreenSignal.dispatch(IslandQuestActionScreen::SCREEN_ID, {{"progressable", side}});
        else if (side->state == QuestState::SATISFIED)
            claim(side);
    }

    std::set<int> _told;  // the ids of the sides that were reported to the server as read
    Inject<KeptChoices> _choices;
    Inject<CastPowersModel> _powers;
    Inject<PremiumModel> _prices;
    Inject<ProgressableStatusModel> _status;
    Inject<ShowDialogSignal> _showDialog;
};

class IslandQuestScreenHolder : public BaseScreenHolder {
public:
    // The header offers no choice of a town, as this page has its own.
    void onChangeScreen(const std::string& screenId, const Properties& screenProperties = {}) override {
        BaseScreenHolder::onChangeScreen(screenId, screenProperties);
        // Follows the base class's call, so this header mode is applied after the screen has been
        // switched.
        _header->setDetailScreenMode(true, true);
    }

private:
    void preinitialize() override {
        // The count of 1 picks the singular from a translation entry that has both forms.
        _headerTitle = _ngettext("Island quest", "Island quests", 1);
        addScreenWithoutTabbarButton(IslandQuestScreen::SCREEN_ID);
        // The challenge page is added as a detail of the quest page, which is named as its parent.
        addDetailScreen(IslandQuestActionScreen::SCREEN_ID, IslandQuestScreen::SCREEN_ID);
    }
};

// Wires the holder and the quest page; the challenge page is wired by its own function under the
// same view state.
void wireIslandQuestScreen(Wiring& wiring) {
    wiring.holder<IslandQuestScreenHolder>(ViewStates::ISLAND_QUEST_SCREEN);
    wiring.holderScreen<IslandQuestScreen, IslandQuestScreenMediator>(ViewStates::ISLAND_QUEST_SCREEN,
                                                                      IslandQuestScreen::SCREEN_ID);
}

}  // namespace korvadia
