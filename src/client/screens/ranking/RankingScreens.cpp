/*
 * Sets up the rankings: a holder with a tab for each, and screen classes that share one mediator.
 * The mediator lets a `Pager` ask `PlayerRankingModel` for pages and receives them through
 * `PlayerRankingSignalMap`. A tap on a row opens a profile; before that, the list is stored in the
 * screen's navigation data, from which `onRegister` puts it back when the player returns.
 */
#include "core/Mediator.h"
#include "messages/ShowDialogSignal.h"
#include "messages/ViewStates.h"
#include "models/links/ViewstateNavigator.h"
#include "models/player/PlayerRankingModel.h"
#include "models/town/TownSignals.h"
#include "screens/ranking/RankingItemRenderers.h"
#include "server/GameWorldModel.h"
#include "ui/dialogs/SearchDialogData.h"
#include "ui/editbars/EditBar.h"
#include "ui/lists/PagedList.h"
#include "ui/lists/Pager.h"
#include "widgets/holder/BaseScreenHolder.h"
#include "widgets/holder/ListWithFoot.h"

namespace korvadia {

class RankingHolder : public BaseScreenHolder {
public:
    // `preinitialize` reads this when it builds the tabs, so it must be set before;
    // `RankingHolderMediator` does so in `preRegister`.
    bool isEndGameWorldWonders = false;

private:
    void preinitialize() override {
        _headerTitle = _gettext("Ranking");
        for (const Ranking& ranking : Ranking::all())
            if (ranking.kind != Ranking::WONDERS || isEndGameWorldWonders)
                addTabbarScreen(std::string(ranking.screenId), _gettext(ranking.title));
    }
};

class RankingHolderMediator : public Mediator {
    void preRegister() override { _view->isEndGameWorldWonders = _world->get_isEndGameWorldWonders(); }

    Inject<GameWorldModel> _world;
    Inject<RankingHolder> _view;
};

// Base of all rankings: a list, above a bar to search it.
class BaseRankingScreen : public ListWithFoot<EditBar, BaseScreen, PagedList> {
public:
    static constexpr EventId<> SEARCH{"displaySearchDialog"};

    explicit BaseRankingScreen(const Ranking& ranking) : ranking(ranking) {
        // The list turns pages in the same steps in which the model counts them.
        _list->set_itemsPerPage(PlayerRankingModel::PAGE_COUNT);
        _list->set_rowFactory(BaseRankingItemRenderer::of(ranking.kind));
        _foot->set_otherButtonTitles({_gettext("Search")});
        _foot->set_otherButtonTextures({EditBar::SEARCH_ICON});
        _foot->on(EditBar::TRIGGERED, this, [this] { raise(SEARCH); });
    }

    PagedList& get_list() const { return *_list; }
    Value& get_kept() const { return _navVO->deeplinkData; }  // the list that is shown again when the player comes back

    // Refers to an entry of `Ranking::all()`. The mediator compares rankings by address, so a copy
    // here would match nothing.
    const Ranking& ranking;
};

class BaseRankingMediator : public Mediator {
    // The list that the player has left to look at a profile.
    struct LeftRanking : Counted {
        LeftRanking(const Ranking& ranking, std::function<void()> returnToSource, Ref<ListCollection> rows)
            : ranking(ranking), returnToSource(std::move(returnToSource)), rows(std::move(rows)) {}
        const Ranking& ranking;
        const std::function<void()> returnToSource;
        const Ref<ListCollection> rows;
    };

    void onRegister() override {
        // `ranking` and `list` are references, so the lambdas that capture them with `&` refer to
        // the table's entry and the screen's list, which remain after this method ends. Other
        // locals must not be captured that way.
        const Ranking& ranking = _view->ranking;
        PagedList& list = _view->get_list();
        _signals->add(PlayerRankingSignalMap::ON_RANKING_DATA, this,
                      [&, this](const Ranking& of, const ListPage& page) {
                          // The signal serves all rankings, so pages of another one are dropped.
                          if (&of != &ranking) return;
                          // The linked rank is used up by the first page; opening the ranking
                          // again later must not jump back to it.
                          _linkedRank = -1;
                          _pager.show(page);
                      });
        list.on(BaseRankingItemRenderer::TAPPED, this, [&, this](Ref<RankVO> entry) {
            _view->get_kept() = make<LeftRanking>(ranking, _model->keepSource(), list.get_dataProvider());
            ranking.get_isOfPlayers() ? _navigator->openPlayerProfileScreen(entry->playerId)
                                      : _navigator->openAllianceProfileScreen(entry->allianceId);
        });
        _view->on(BaseRankingScreen::SEARCH, this, &BaseRankingMediator::displaySearchDialog);
        // Only the rankings of an ocean depend on which town is active.
        _activeTownChanged->add(this, [&, this] {
            if (ranking.isOfOcean) _pager.readOther();
        });
        // Taken out of the model and replaced by -1, so that the next ranking to open does not
        // follow the same link.
        _linkedRank = std::exchange(_model->deeplinkedRank, -1);
        if (_linkedRank != -1) list.set_emptyText(_gettext("Your search was unsuccessful."));
        // What was kept may belong to another ranking. Source and rows are put back together and
        // before the pager starts, so that they match.
        if (const auto left = _view->get_kept().object<LeftRanking>(); left && &left->ranking == &ranking) {
            left->returnToSource();
            list.set_dataProvider(left->rows);
        }
        // Cleared in either case, so that a list is put back at most once.
        _view->get_kept() = {};
        _pager.set_isQuiet(ranking.kind == Ranking::WONDERS);
        // The first callback reads a further page, the second opens the ranking. The second looks
        // up `_linkedRank` when it is called, so it sees -1 once a page has arrived.
        _pager.start(list, {this, [this](int offset) { _model->readPage(offset); }},
                     {this, [&, this] { _model->open(ranking, _linkedRank); }});
    }

    void displaySearchDialog() {
        const Ranking& ranking = _view->ranking;
        // Rankings that are not bound to an ocean pass -1 as the sea.
        const auto search =
            make<SearchDialogData>(_gettext("Search for"), "", ranking.isOfOcean ? _model->get_seaId() : -1);
        search->confirmText = _gettext("Search");
        // Only a ranking with a `searchCall` can look for a name, so the dialog offers that field
        // for no other.
        search->isShowingNameSearch = ranking.searchCall;
        search->searchDescriptionText = ranking.get_isOfPlayers() ? _gettext("Player name") : _gettext("Alliance name");
        search->searchCallback = {this, &BaseRankingMediator::onSearchStarted};
        _showDialog->dispatch(search);
    }

    void onSearchStarted(const std::string& name, int rank, int oceanId) {
        // `[=]` copies the name, which is only a reference here, so the callback stays valid after
        // the dialog's string is gone. Without a `searchCall` the same question makes the pager
        // read the list anew instead of searching.
        const Callable<> ask(this, [=, this] { _model->search(name, rank, oceanId); });
        _view->ranking.searchCall ? _pager.search(ask) : _pager.readAnew(ask);
    }

    int _linkedRank = -1;  // the rank to which to scroll when its page has arrived; -1: none
    Pager _pager;
    Inject<ActiveTownChangedSignal> _activeTownChanged;
    Inject<BaseRankingScreen> _view;
    Inject<PlayerRankingModel> _model;
    Inject<PlayerRankingSignalMap> _signals;
    Inject<ShowDialogSignal> _showDialog;
    Inject<ViewstateNavigator> _navigator;
};

// Gives each row of the table of rankings a screen class of its own, as screens are registered by their class.
template <int row>
struct RankingScreen : BaseRankingScreen {
    static constexpr int ROW = row;
    RankingScreen() : BaseRankingScreen(Ranking::all()[row]) {}
};
// The numbers are positions in `Ranking::all()`. When a row of that table is added, moved or
// removed, these classes must follow, or a screen shows the data of another ranking.
struct PlayerRankingScreen : RankingScreen<0> {};
struct PlayersOceanRankingScreen : RankingScreen<1> {};
struct AttackersRankingScreen : RankingScreen<2> {};
struct DefendersRankingScreen : RankingScreen<3> {};
struct FightersRankingScreen : RankingScreen<4> {};
struct AlliancesRankingScreen : RankingScreen<5> {};
struct OceanAlliancesRankingScreen : RankingScreen<6> {};
struct AllianceAttackersRankingScreen : RankingScreen<7> {};
struct AllianceDefendersRankingScreen : RankingScreen<8> {};
struct AllianceFightersRankingScreen : RankingScreen<9> {};
struct WorldWondersRankingScreen : RankingScreen<10> {};

// Registers every screen under the id in its table row, and gives each its own
// `BaseRankingMediator`, which sees the screen as a `BaseRankingScreen`.
template <class... Screens>
static void enterRankings(Wiring& wiring) {
    (wiring.holderScreen<Screens>(ViewStates::RANKING, Ranking::all()[Screens::ROW].screenId), ...);
    (wiring.mediator<Screens, BaseRankingMediator, BaseRankingScreen>(), ...);
}

void wireRankingScreens(Wiring& wiring) {
    wiring.holder<RankingHolder, RankingHolderMediator>(ViewStates::RANKING);
    // A ranking needs its class in this list as well as its row in the table: the tabs come from
    // the table, the screens from here. The wonders' screen is registered even when its tab is
    // left out.
    enterRankings<PlayerRankingScreen, PlayersOceanRankingScreen, AttackersRankingScreen, DefendersRankingScreen,
                  FightersRankingScreen, AlliancesRankingScreen, OceanAlliancesRankingScreen,
                  AllianceAttackersRankingScreen, AllianceDefendersRankingScreen, AllianceFightersRankingScreen,
                  WorldWondersRankingScreen>(wiring);
}

}  // namespace korvadia
