/*
 * Offers the player things to link in a text and sends the chosen one on as BB code. The screen
 * stacks folds, one for searching names and others for published reports and conquests. Typing or
 * switching the kind of link raises a query, which the mediator passes to the completion model;
 * the proposals come back through a signal. A tap on a proposal, report or conquest ends in
 * choose(), which sends the code and closes the popup. offerNames() has to run before proposals
 * are delivered, as it creates the part that shows them.
 */
#include "controls/ToggleButton.h"
#include "core/Injector.h"
#include "messages/ViewStates.h"
#include "models/conquest/ConquestPageLoader.h"
#include "models/reports/ReportPageLoader.h"
#include "screens/mail/Fold.h"
#include "screens/mail/ProposalList.h"
#include "server/FeatureModel.h"
#include "server/GameWorldModel.h"
#include "stage/Stage.h"
#include "ui/SetTitleEvent.h"
#include "ui/StyleTokens.h"
#include "ui/buttons/ButtonInitializer.h"
#include "ui/forms/FormStageText.h"
#include "ui/forms/KorvaFormTheme.h"
#include "ui/navigation/BaseOverlayFrameScreen.h"
#include "ui/notices/RetryNote.h"
#include "widgets/popups/OverlayPopup.h"
#include "widgets/reports/ConquestItemRenderer.h"
#include "widgets/reports/ReportItemRenderer.h"

namespace korvadia {

namespace {

// A kind of link in a text, such as to a player or a town, which is written with a name or an id.
struct LinkKind {
    std::string_view searchType, code;
    const char* icon;
    std::string_view prompt;
    bool isById = false, isOfOlympus = false;
};

// The order matters, as the index of the selected toggle button is used as the index into this
// table. Temples can be left out without shifting the other kinds because they come last.
constexpr LinkKind LINK_KINDS[]{
    {AutoCompletionQueryData::PLAYER, "player", "ICON_PLAYER_BB_CODE", _id("Player name")},
    {AutoCompletionQueryData::ALLIANCE, "ally", "ICON_ALLIANCE_BB_CODE", _id("Alliance name")},
    {AutoCompletionQueryData::TOWN, "town", "ICON_CITY_BB_CODE", _id("City name"), true},
    {AutoCompletionQueryData::TEMPLE, "temple", "ICON_TEMPLE_BB_CODE", _id("Temple"), true, true},
};

// The kind "town" with the value "42" gives "[town]42[/town]".
std::string codeOf(std::string_view kind, const std::string& value) {
    return "[" + std::string(kind) + "]" + value + "[/" + std::string(kind) + "]";
}

template <class Row>
struct RowWithoutArrow : Row {
    // The base depends on the template parameter, so its method is found only through this.
    RowWithoutArrow() { this->set_isShowingArrow(false); }
};

}  // namespace

// Lets the player choose a kind of link, and then search its target by name.
class LinkBBCodeUi : public LayoutGroup {
public:
    static constexpr EventId<> QUERY_CHANGED{"queryChanged"};

    explicit LinkBBCodeUi(bool hasTemples) : LayoutGroup(column({.gap = scaled(12), .across = Align::stretch})) {
        auto* const kinds = add<LayoutGroup>(row({.gap = scaled(14), .along = Align::center}));
        for (const LinkKind& kind : LINK_KINDS) {
            if (kind.isOfOlympus && !hasTemples) continue;
            auto* const button = kinds->add<ToggleButton>();
            KorvaButtonInitializer::apply(
                StyleTokens("BACKGROUND_BROWN BORDER_GOLD_THIN IS_SQUARE " + std::string(kind.icon)), *button);
            button->set_skin(ButtonState::selected, ground("BACKGROUND_BLUE", "BORDER_GOLD_BROAD"));
            button->set_name("Link." + std::string(kind.code));
            button->set_toggleGroup(_kinds);
        }
        _input = add<FormStageText>(KorvaFormTheme::TEXTINPUT_COMPOSE_SCREEN_PAPER_STYLE);
        _input->set_name("Link.name");
        _proposals = add<ProposalList>();
        // The prompt comes from the selected kind, so the buttons must have joined _kinds before
        // this call.
        showPrompt();
        _kinds->on(CHANGE, this, [this] {
            showPrompt();
            _proposals->set_proposals({});  // the old proposals are of the former kind
            _input->awaitTyping();
            raise(QUERY_CHANGED);
        });
        _input->on(TextInput::TEXT_EDITED, this, [this] { raise(QUERY_CHANGED); });
        _input->on(TextInput::ENTER, this, [this] { _proposals->takeOnly(_input->get_text()); });
    }

    void set_proposals(const std::vector<Ref<AutoCompletionResponseData>>& proposals) {
        _proposals->set_proposals(proposals);
    }
    AutoCompletionQueryData get_query() const { return {std::string(get_kind().searchType), _input->get_text()}; }
    // The kind is the one selected at the time of the call, so the proposal must belong to it.
    // Towns and temples are written with their id, players and alliances with their name.
    std::string codeFor(const AutoCompletionResponseData& proposal) const {
        return codeOf(get_kind().code,
                      get_kind().isById ? std::to_string(proposal.autoCompletionId) : proposal.autoCompletionName);
    }

private:
    void initialize() override {
        LayoutGroup::initialize();
        _input->awaitTyping();
    }
    void showPrompt() { _input->set_prompt(_gettext(get_kind().prompt)); }
    // The selected index must lie within the table; there is no fallback for an empty selection.
    const LinkKind& get_kind() const { return LINK_KINDS[_kinds->get_selectedIndex()]; }

    const Ref<ToggleGroup> _kinds = make<ToggleGroup>();
    FormStageText* _input;
    ProposalList* _proposals;
};

class LinkBBCodeScreen : public BaseOverlayFrameScreen {
public:
    static constexpr EventId<AutoCompletionQueryData> REQUEST_AUTO_COMPLETION{"REQUEST_AUTO_COMPLETION"};
    static constexpr EventId<const std::string&> SEND_BB_CODE_LINK{"SEND_BB_CODE_LINK"};

    LinkBBCodeScreen()
        : BaseOverlayFrameScreen(column({.gap = scaled(10), .padding = scaled(20), .across = Align::stretch})) {}

    void offerNames(bool withTemples) {
        // The fold takes shared ownership of the builder, and _builder is just a plain pointer to
        // it for later calls.
        const auto builder = make<LinkBBCodeUi>(withTemples);
        _builder = builder.get();
        addFold(_gettext("Insert BB code"), builder)->set_isOpen(true);
        _builder->on(LinkBBCodeUi::QUERY_CHANGED, this,
                     [this] { raise(REQUEST_AUTO_COMPLETION, _builder->get_query()); });
        _builder->on(AutoCompletionItemRenderer::TAPPED, this,
                     [this](Ref<AutoCompletionResponseData> proposal) { choose(_builder->codeFor(*proposal)); });
    }
    void offerReports(PageLoader& reports) {
        offerList<ReportItemRenderer>("report", reports, _gettext("Insert report"),
                                      _gettext("There are currently no published reports."));
    }
    void offerConquests(PageLoader& conquests) {
        offerList<ConquestItemRenderer>("conquest", conquests, _gettext("Insert conquest"),
                                        _gettext("There are currently no published conquests."));
    }
    void set_autoCompletionProposals(const std::vector<Ref<AutoCompletionResponseData>>& proposals) {
        _builder->set_proposals(proposals);
    }

private:
    void initialize() override { bubble(SetTitleEvent::SET_TITLE, _gettext("Insert")); }

    Fold* addFold(const std::string& title, Ref<Control> content) {
        auto* const fold = add<Fold>(title, std::move(content));
        _folds.push_back(fold);
        // The fold doesn't open itself, because open() has to close the others along with it.
        fold->on(Fold::TITLE_TAPPED, this, [this, fold] { open(*fold); });
        return fold;
    }

    // Adds a closed fold with a list that is filled page by page from the loader. The handler for
    // taps keeps kind as a view, so the text behind it must outlive the screen, as the string
    // literals passed here do.
    template <class Row>
    void offerList(std::string_view kind, PageLoader& loader, const std::string& title, const std::string& emptyText) {
        const auto items = loader.get_dataProvider();
        const auto content = make<LayoutGroup>(column({.across = Align::stretch}));
        auto* const list = content->add<BaseList>();
        list->set_layout(column({.gap = 1, .across = Align::stretch}));
        list->set_rowClass<RowWithoutArrow<Row>>();
        list->set_emptyText(emptyText);
        list->set_minHeight(scaled(80));
        // The list gets what the stage leaves after 500, but at least 240. Without scaling, a
        // stage 1000 high allows 500, while one 700 high would leave 200 and so allows 240.
        list->set_maxHeight(std::max<double>(scaled(240), Stage::current().get_stageHeight() - scaled(500)));
        list->set_isSelectable(false);
        list->set_dataProvider(items);
        list->on(Row::TAPPED, this, [this, kind](const auto& item) { choose(codeOf(kind, item->publicId)); });
        addFold(title, content);

        auto* const note = content->add<RetryNote>("BLACK_TEXT");
        // A retry is no more than reading the first item again through getItemAt. The failure
        // handler below uses peekItemAt instead, to look at the item's state.
        note->retrySignal.add(this, [items] { items->getItemAt(0); });
        const auto offerRetry = [list, note](bool hasFailed) {
            setShown(*list, !hasFailed);
            setShown(*note, hasFailed);
        };
        loader.pageCame.add(this, [offerRetry] { offerRetry(false); });
        // The note replaces the list only if the first item is still loading, that is, if there is
        // nothing to show yet. When a later page fails, the rows already there stay visible.
        loader.pageFailed.add(this, [=] { offerRetry(as<ILoadingData>(items->peekItemAt(0))->isLoading); });
    }

    // Opens one fold and closes the rest. A tap is ignored while some fold is partly open, so that
    // a running slide isn't disturbed, and also if the tapped fold is already open. A tap
    // therefore never closes the open fold without opening another.
    void open(const Fold& opened) {
        for (const Fold* fold : _folds)
            if (const double openness = fold->get_openness(); openness > 0 && (openness < 1 || fold == &opened)) return;
        for (Fold* fold : _folds) fold->set_isOpen(fold == &opened);
    }

    // The code goes out first, so that it has reached the mediator before anything reacts to the
    // closing.
    void choose(const std::string& code) {
        raise(SEND_BB_CODE_LINK, code);
        bubble(OverlayPopup::CLOSE);
    }

    LinkBBCodeUi* _builder = nullptr;
    std::vector<Fold*> _folds;
};

class LinkBBCodeScreenMediator : public Mediator {
    // The order of the offers is the order of the folds on the screen. In a revolt world no
    // conquests are offered, and _conquests stays null.
    void onRegister() override {
        _view->offerNames(_world->get_isEndGameOlympus());
        _reports = createPublishedReportsPageLoader(*_injector);
        _view->offerReports(*_reports);
        if (!_features->isRevoltWorld) {
            _conquests = createPublishedConquestsPageLoader(*_injector);
            _view->offerConquests(*_conquests);
        }
        _view->on(LinkBBCodeScreen::REQUEST_AUTO_COMPLETION, this,
                  [this](const AutoCompletionQueryData& query) { _completion->getProposalsForBBCode(query); });
        // The signal also carries proposals for the recipient of a message, which
        // MessageComposeScreen shows, so the kind has to be checked.
        _proposals->add(this,
                        [this](const std::vector<Ref<AutoCompletionResponseData>>& proposals, std::string_view kind) {
                            if (kind == AutoCompletionSignal::BB_CODE_DATA)
                                _view->set_autoCompletionProposals(proposals);
                        });
        _view->on(LinkBBCodeScreen::SEND_BB_CODE_LINK, this,
                  [this](const std::string& code) { _code->dispatch(code); });
    }

    // The screen gets the loaders merely by reference, so they are kept alive here.
    Ref<PageLoader> _reports, _conquests;
    Inject<AutoCompletionModel> _completion;
    Inject<AutoCompletionSignal> _proposals;
    Inject<FeatureModel> _features;
    Inject<GameWorldModel> _world;
    Inject<Injector> _injector;
    Inject<LinkBBCodeScreen> _view;
    Inject<LinkBBCodeSignal> _code;
};

void wireLinkBBCodeScreen(Wiring& wiring) {
    wiring.screen<LinkBBCodeScreen, LinkBBCodeScreenMediator>(ViewStates::POPUP_SCREEN / "LinkBBCodeScreen");
}

}  // namespace korvadia
