/*
 * Shows the player's quests in one grouped list and opens the one that is tapped. The mediator
 * reads both kinds from their models and hands them to the screen, whose setters store them and
 * invalidate DATA, so that refreshData() builds the groups anew from both vectors. A tap comes
 * back as one of two signals, depending on the kind of quest, and the mediator navigates from
 * there. Island quests are handed over again when their model or the active town changes, tutorial
 * quests when the quest data do.
 */
#include "screens/quests/QuestsListScreen.h"

#include "messages/CrmSignals.h"
#include "messages/ViewStates.h"
#include "models/map/TargetElementVO.h"
#include "models/quests/IslandQuestCompareUtil.h"
#include "models/quests/IslandQuestsModel.h"
#include "models/quests/ProgressableStatusModel.h"
#include "models/quests/QuestModel.h"
#include "models/town/TownModel.h"
#include "screens/quests/QuestsGroupedListItemRenderer.h"
#include "server/sync/OverdueNews.h"
#include "ui/guidance/TutorialUiRegistry.h"
#include "ui/navigation/OverlayFrameSignalMap.h"
#include "widgets/orders/GroupedOrderList.h"

namespace korvadia {

QuestsListScreen::QuestsListScreen() {
    set_title(_gettext("Quests"));
    _list = add<BaseGroupedList>();
    _list->set_layout(column({.padding = {0, 0, scaled(20), 0}, .across = Align::stretch}));
    _list->set_isSelectable(false);
    _list->set_rowClass<QuestsGroupedListItemRenderer>();
    _list->set_rowClass<OverlayGroupedListHeaderItemRenderer>(GroupedList::RowKind::header);
    _list->on(QuestsGroupedListItemRenderer::TAPPED, this, [this](Ref<IQuest> quest) {
        if (const auto tutorial = as<TutorialQuest>(quest)) onTutorialQuestItemClickedSignal.dispatch(tutorial);
        if (const auto island = as<IslandQuest>(quest)) switchToIslandQuestScreenSignal.dispatch(island);
    });
    _list->set_emptyText(_gettext("There are no active quests at the moment."));
}

void QuestsListScreen::set_tutorialQuestData(std::vector<Ref<TutorialQuest>> quests) {
    _tutorialQuests = std::move(quests);
    invalidate(DATA);
}

void QuestsListScreen::set_islandQuestData(std::vector<Ref<IslandQuest>> quests) {
    // The sort is stable, so quests that compare as equal keep the order in which they came.
    std::ranges::stable_sort(quests,
                             [](auto& a, auto& b) { return IslandQuestCompareUtil::compareIslandQuests(*a, *b) < 0; });
    _islandQuests = std::move(quests);
    invalidate(DATA);
}

void QuestsListScreen::refreshListDisplay() { _list->updateListElements(); }

void QuestsListScreen::refreshData() {
    // The position is read before the new data replace the old and put back after validate(), so
    // that the maximum belongs to the new rows. If the list has become shorter, the position is
    // capped: an old one of 500 with a new maximum of 320 gives 320.
    const double position = _list->get_verticalScrollPosition();
    std::vector<Ref<ItemGroup>> groups;
    const auto add = [&](const std::string& title, const auto& quests) {
        // A kind without quests gets no group, so no heading stands over an empty space.
        if (!quests.empty()) groups.push_back(make<ItemGroup>(make<GroupTitleVo>(title), quests));
    };
    add("", _tutorialQuests);
    add(_gettext("Island quests"), _islandQuests);
    _list->set_dataProvider(make<GroupedCollection>(std::move(groups)));
    _list->validate();
    _list->set_verticalScrollPosition(std::min(position, _list->get_maxVerticalScrollPosition()));
}

void QuestsListScreen::refreshLayout() {
    _list->place(scaled(15), 0);
    _list->resize(get_width() - scaled(15), get_height());
}

void QuestsListScreen::draw() {
    BaseOverlayFrameScreen::draw();
    if (get_stage()) registerForGuidance(*this, GuideViewNames::QUEST_LIST_SCREEN);
}

std::optional<Rect> QuestsListScreen::get_highlightRectangle() const {
    const Point corner = _list->toStage({});
    // The height is a fixed one and not that of the real first row. The corner is that of the list
    // itself, so scrolling doesn't move the rectangle.
    return Rect(corner.x, corner.y, get_width() - scaled(15), scaled(FIRST_ITEM_REGULAR_HEIGHT));
}

namespace {

class QuestsListScreenMediator : public Mediator {
    void onRegister() override {
        _islandQuests->get_updateSignal().add(this, &QuestsListScreenMediator::showIslandQuests);
        _questSignals->add(QuestSignalMap::QUEST_DATA_UPDATED, this, &QuestsListScreenMediator::onQuestDataUpdated);
        _activeTownChanged->add(this, &QuestsListScreenMediator::showIslandQuests);
        _view->switchToIslandQuestScreenSignal.add(this, &QuestsListScreenMediator::onSwitchToIslandQuest);
        _view->onTutorialQuestItemClickedSignal.add(this, &QuestsListScreenMediator::onItemClicked);
        // The listeners above hear only of later changes, so the first island quests are fetched
        // here and the first tutorial quests at the end of this method.
        showIslandQuests();
        _news.start([this](double now) { return _islandQuests->isAnyWaitOver(now); });
        _opened->dispatch();
        _frame->showTownSelector();
        onQuestDataUpdated();
    }
    void onRemove() override { stopListening(); }

    void onQuestDataUpdated() { _view->set_tutorialQuestData(_quests->convertQuestMapToSortedVector()); }

    void showIslandQuests() {
        // The island is passed to the model before the quests are read from it. Without an active
        // town that step is left out, and the list is filled all the same.
        if (const auto town = _towns->get_activeTown())
            _islandQuests->updateCurrentActiveIslandForEachIslandQuest(town->islandId);
        _view->set_islandQuestData(_islandQuests->get_islandQuestsAsVector());
    }

    void onItemClicked(const Ref<TutorialQuest>& quest) {
        // The quest is marked before the list is refreshed, so that the rows can show the new
        // state.
        _status->markQuestProgressableAsRead(*quest);
        _view->refreshListDisplay();
        _navigate->to(QuestModel::getViewStateByQuest(*quest), quest);
    }

    // Opens an island quest. If it has ended meanwhile, the list is updated instead.
    void onSwitchToIslandQuest(const Ref<IslandQuest>& listed) {
        const auto place = listed->get_coordinates();
        // The listed record may be out of date, so the quest is looked up again by its place. The
        // next screen gets that place and not the record.
        const auto quest = place ? _islandQuests->getIslandQuestByCoordinates(*place) : nullptr;
        if (!quest) return showIslandQuests();
        _navigate->to(ViewStates::ISLAND_QUEST_SCREEN, make<MapPointVo>(*place));
    }

    Inject<ActiveTownChangedSignal> _activeTownChanged;
    Inject<IslandQuestsModel> _islandQuests;
    Inject<NavigationSignal> _navigate;
    Inject<OverlayFrameSignalMap> _frame;
    Inject<ProgressableStatusModel> _status;
    Inject<QuestListScreenOpenedSignal> _opened;
    Inject<QuestModel> _quests;
    Inject<QuestSignalMap> _questSignals;
    Inject<QuestsListScreen> _view;
    Inject<TownModel> _towns;
    OverdueNews _news;
};

}  // namespace

void wireQuestsList(Wiring& wiring) {
    wiring.screen<QuestsListScreen, QuestsListScreenMediator>(ViewStates::QUESTS_LIST);
}

}  // namespace korvadia
