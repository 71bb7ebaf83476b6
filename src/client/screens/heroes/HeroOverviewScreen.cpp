/*
 * Shows the player's hero slots as a list, one row per slot, and reacts to what the player does in
 * a row. A row joins a portrait with a slot control, whose buttons send events that climb up to
 * the screen. The screen turns a tapped hero or the recruit event into a screen change, while its
 * mediator answers the unlock event with a question about gold. Updates of the hero and meta
 * models make the mediator push a new list, after which it marks the hero of the active town. The
 * screen keeps that mark as a hero type and looks its row up again for each new list.
 */
#include "messages/ShowDialogSignal.h"
#include "messages/ViewStates.h"
#include "models/heroes/PlayerHeroesModel.h"
#include "models/heroes/StaticHeroesModel.h"
#include "models/premium/PremiumModel.h"
#include "models/town/TownModel.h"
#include "screens/heroes/HeroAssignmentFrame.h"
#include "screens/heroes/HeroAssignments.h"
#include "screens/heroes/HeroesHolder.h"
#include "ui/BaseMediator.h"
#include "ui/WidgetTools.h"
#include "ui/dialogs/PremiumDialogData.h"
#include "ui/lists/AbstractItemRenderer.h"
#include "widgets/heroes/HeroFrame.h"
#include "widgets/holder/ListScreen.h"

namespace korvadia {

// The buttons of a slot: for its hero, or to get a hero or the slot itself.
class HeroAssignmentUi : public LayoutGroup {
public:
    // these events bubble
    static constexpr EventId<> CHANGE_TO_RECRUIT_SCREEN{"changeToHeroRecruit"}, OPEN_SLOT{"openSlot"};

    // The frame, the recruit button and the lock group are built once; set_heroSlotData later only
    // fills them and chooses which to show. The unlock button has no price until
    // set_unlockHeroSlotGoldCost is called.
    HeroAssignmentUi() : LayoutGroup(column({.gap = scaled(12), .across = Align::stretch})) {
        _hero = add<HeroAssignmentFrame>(true);
        _recruit =
            add<KorvaButton>(_gettext("Recruit a hero|Recruit"), KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
        _recruit->set_height(scaled(64));
        _recruit->set_customTriggered(CHANGE_TO_RECRUIT_SCREEN);
        _lock = add<LayoutGroup>(column({.gap = scaled(12), .across = Align::stretch}));
        _lock->add<Label>(_gettext("Unlock slot"), "TRAJAN YELLOW_TEXT MULTILINE ALIGN_CENTER");
        _unlock = _lock->add<KorvaButton>("", KorvaButton::STYLE_NAME_LIST_SCREEN_GOLD_BUTTON);
        _unlock->set_height(scaled(64));
        _unlock->set_customTriggered(OPEN_SLOT);
        _culture = _lock->add<Label>("", "TRAJAN YELLOW_TEXT MULTILINE ALIGN_CENTER");
    }

    void set_unlockHeroSlotGoldCost(int gold) { _unlock->set_label(std::to_string(gold)); }
    // The frame's visibility depends on whether there is a hero, that of the other two parts on
    // the state. Each call sets all three, so the control can be given a different slot without
    // leftovers from the last one. The culture text is also filled for slots that aren't locked,
    // as it is hidden with its group then.
    void set_heroSlotData(const HeroOverviewSlot& slot) {
        const bool isLocked = slot.state == HeroOverviewSlot::LOCKED;
        _hero->set_playerHeroData(slot.playerHero);
        _culture->set_text(_gettext("or cultural level %1s", slot.requiredCultureLevelToUnlock));
        setShown(*_hero, bool(slot.playerHero));
        setShown(*_recruit, slot.state == HeroOverviewSlot::UNLOCKED);
        setShown(*_lock, isLocked);
    }

private:
    HeroAssignmentFrame* _hero;
    LayoutGroup* _lock;
    KorvaButton *_recruit, *_unlock;
    Label* _culture;
};

class HeroAssignmentUiMediator : public Mediator {
    // The price is fetched here so that the control itself needs no access to the premium model.
    void preRegister() override { _view->set_unlockHeroSlotGoldCost(_prices->unlockHeroSlotCost); }

    Inject<HeroAssignmentUi> _view;
    Inject<PremiumModel> _prices;
};

class HeroOverviewItemRenderer : public BaseSingleSelectItemRenderer<HeroOverviewSlot> {
public:
    HeroOverviewItemRenderer()
        : BaseSingleSelectItemRenderer(
              row({.gap = scaled(24), .padding = {scaled(14), scaled(30)}, .across = Align::center})) {
        set_background(_mark);
        _slot->anchor().percentWidth(100);
    }

private:
    void show(const HeroOverviewSlot& slot) override {
        _portrait->set_name(slot.playerHero ? slot.playerHero->heroType : "");
        _portrait->set_playerHeroData(slot.playerHero);
        _portrait->set_isClosedSlot(slot.state == HeroOverviewSlot::LOCKED);
        _slot->set_heroSlotData(slot);
    }
    // The screen's TAPPED handler passes slot->playerHero on without a check and relies on this
    // rule. The item is tested first because a row may have none.
    bool takesTaps() const override { return get_item() && get_item()->playerHero; }
    // A row that is only selected isn't lit: the texts couldn't be read then.
    bool isLit() const override { return isPressed(); }
    // The mark stays the row's background all the time; selection changes only its opacity,
    // faintly enough to keep the texts readable.
    void updateSelection() override { _mark->set_alpha(_selected ? 0.2 : 0); }

    // These initializers run in this order and before the constructor's body, which already uses
    // _mark and _slot. The portrait is therefore added to the row ahead of the slot control.
    const Ref<AssetLoadedScale3Image> _mark = make<AssetLoadedScale3Image>("list_gradient");
    HeroFrame* _portrait = add<HeroFrame>();
    HeroAssignmentUi* _slot = add<HeroAssignmentUi>();
};

class HeroOverviewScreen : public ListScreen<> {
public:
    HeroOverviewScreen() {
        _list->set_rowClass<HeroOverviewItemRenderer>();
        // The detail screen learns which hero to show from the property "selectedHero", so the key
        // must match the one expected there.
        _list->on(HeroOverviewItemRenderer::TAPPED, this, [this](Ref<HeroOverviewSlot> slot) {
            onChangeScreenSignal.dispatch(HeroesHolder::HERO, {{"selectedHero", slot->playerHero}});
        });
        on(HeroAssignmentUi::CHANGE_TO_RECRUIT_SCREEN, this,
           [this] { onChangeScreenSignal.dispatch(HeroesHolder::RECRUITING, {}); });
    }

    // The slots are kept because selectHero searches them for the row to mark. It runs after the
    // refresh, since the selected item has to be one of the objects now in the list.
    void showSlots(std::vector<Ref<HeroOverviewSlot>> slots) {
        _slots = std::move(slots);
        _list->refresh(_slots);
        selectHero();
    }
    // May be called before or after showSlots, as both end in selectHero. A type with no matching
    // slot yet is remembered and marked once a list contains it.
    void set_selectedHeroType(std::string heroType) {  // the selected hero; empty: none
        _selectedHeroType = std::move(heroType);
        selectHero();
    }

private:
    void selectHero() { _list->set_selectedItem(getOverviewSlot(_selectedHeroType).get()); }
    // Slots without a hero are skipped before their type is read. The first match wins; null means
    // that no row gets selected.
    Ref<HeroOverviewSlot> getOverviewSlot(const std::string& heroType) const {
        for (const auto& slot : _slots)
            if (slot->playerHero && slot->playerHero->heroType == heroType) return slot;
        return nullptr;
    }

    std::vector<Ref<HeroOverviewSlot>> _slots;
    std::string _selectedHeroType;
};

class HeroOverviewScreenMediator : public BaseMediator<HeroOverviewScreen> {
    using Self = HeroOverviewScreenMediator;

    // Listeners are added first, then showSlots fills the screen once, because the signals only
    // tell of later changes. A change of town moves the mark without building the list again.
    void onRegister() override {
        _assignments.serve(*_view);
        _view->on(HeroAssignmentUi::OPEN_SLOT, this, &Self::askToUnlock);
        _heroes->get_updateSignal().add(this, &Self::showSlots);
        _meta->get_updateSignal().add(this, &Self::showSlots);
        _activeTownChanged->add(this, &Self::markHeroOfTown);
        showSlots();
    }

    // The view first applies the hero type it already had to the new slots. An update may have
    // given the town another hero, so the mark is worked out anew afterwards.
    void showSlots() {
        _view->showSlots(_meta->getHeroesForOverview(_heroes->getPlayerHeroesAsVector(),
                                                     _staticHeroes->get_numberOfAvailableHeroes()));
        markHeroOfTown();
    }

    void markHeroOfTown() {
        const auto hero = _heroes->getPlayerHeroForTown(_towns->get_activeTownId());
        _view->set_selectedHeroType(hero ? hero->heroType : "");
    }

    // The price is read when the player asks, and the same number selects the plural form and
    // fills the text. The slot is opened only from the dialog's callback.
    void askToUnlock() {
        const int gold = _prices->unlockHeroSlotCost;
        const auto question =
            make<PremiumDialogData>(GoldSpending::BUY_HERO_SLOT, _gettext("Unlock slot"),
                                    _ngettext("Do you really want to unlock another hero slot for %s gold?",
                                              "Do you really want to unlock another hero slot for %s gold?", gold),
                                    Callable<>(this, [this] { _meta->openSlot(); }));
        const auto slots = [this] { return _meta->get_heroesMetaModelData()->availableSlots; };
        // The count in "shown" is taken now, while slots() is evaluated again at each check. If
        // the question is asked at 3 available slots, it stops being due as soon as the model
        // reports 4.
        question->isDue = [slots, shown = slots()] { return slots() == shown; };
        _showDialog->dispatch(question);
    }

    HeroAssignments _assignments;
    Inject<ActiveTownChangedSignal> _activeTownChanged;
    Inject<HeroesMetaModel> _meta;
    Inject<PlayerHeroesModel> _heroes;
    Inject<PremiumModel> _prices;
    Inject<ShowDialogSignal> _showDialog;
    Inject<StaticHeroesModel> _staticHeroes;
    Inject<TownModel> _towns;
};

// The screen is registered under the same view state as the holder and under the id that
// HeroesHolder gives its first tab. The slot control has its own mediator because it is created
// inside the list rows.
void wireHeroOverviewScreen(Wiring& wiring) {
    wiring.holder<HeroesHolder>(ViewStates::HEROES);
    wiring.mediator<HeroAssignmentUi, HeroAssignmentUiMediator>();
    wiring.holderScreen<HeroOverviewScreen, HeroOverviewScreenMediator>(ViewStates::HEROES, HeroesHolder::OVERVIEW);
}

}  // namespace korvadia
