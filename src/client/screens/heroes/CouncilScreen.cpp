/*
 * Shows the heroes of the world as tiles, and the details of the one that is tapped. The mediator
 * joins each static hero with the question whether the player has it, and builds that list anew on
 * each update of the player's heroes. A tap sends the static hero along with the change of screen
 * under the name "staticHeroData". The detail screen picks it up in `setProperty` and builds its
 * content from it in `refreshData`.
 */
#include "assets/TextureIdDictionary.h"
#include "messages/ViewStates.h"
#include "models/heroes/PlayerHeroesModel.h"
#include "models/heroes/StaticHeroesModel.h"
#include "models/units/UnitsHelper.h"
#include "screens/heroes/Coins.h"
#include "screens/heroes/HeroDetailPanel.h"
#include "screens/heroes/HeroesHolder.h"
#include "ui/BaseMediator.h"
#include "ui/WidgetTools.h"
#include "ui/captions/TitleWithLine.h"
#include "ui/lists/AbstractItemRenderer.h"
#include "widgets/holder/BaseDetailScreen.h"
#include "widgets/holder/ListScreen.h"
#include "widgets/units/UnitDetailsGrids.h"

namespace korvadia {

// A hero of this world, and whether the player has this hero.
struct CouncilMember : Counted {
    // Compares the type alone, so a member that was built anew counts as the same one even if
    // `hasPlayerHero` has changed.
    bool isSameAs(const CouncilMember& other) const { return hero->heroType == other.hero->heroType; }

    // Must be set before a member is compared or shown, as both read through it.
    Ref<StaticHeroData> hero;
    bool hasPlayerHero = false;
};

class CouncilItemRenderer : public BaseSingleSelectItemRenderer<CouncilMember> {
public:
    CouncilItemRenderer() : BaseSingleSelectItemRenderer(make<AnchorLayout>()) {
        _name->anchor().top(scaled(30)).sides(scaled(16));
        // The three parts share one size and place, so that the veil and the chains cover exactly
        // the portrait.
        for (DisplayObject* const part : std::initializer_list<DisplayObject*>{_portrait, _veil, _chains}) {
            part->resize(scaled(PORTRAIT_SIDE), scaled(PORTRAIT_SIDE));
            part->anchor().top(scaled(58)).centerX();
        }
        _veil->set_alpha(0.6);
        _name->allow(Flaw::faint);  // heroes whom the player doesn't have are faint on purpose
    }

private:
    static constexpr int PORTRAIT_SIDE = 116;

    // Sets each part that depends on the member in both directions, visible or not and faint or
    // not, so nothing of a member shown earlier is left over.
    void show(const CouncilMember& member) override {
        set_name(member.hero->heroType);
        // A type "x" looks for the texture "hero_small_x". If the dictionary doesn't know it, the
        // unknown portrait stands in.
        const std::string own = "hero_small_" + member.hero->heroType;
        _portrait->set_textureName(TextureIdDictionary::knows(own) ? own : "hero_small_unknown");
        _name->set_text(member.hero->name);
        _name->set_alpha(member.hasPlayerHero ? 1 : 0.4);
        _veil->set_visible(!member.hasPlayerHero);
        // Only exclusive heroes whom the player lacks get the chains. Other missing heroes have
        // just the veil and the faint name.
        _chains->set_visible(!member.hasPlayerHero && member.hero->isExclusive);
    }

    // These initializers run in the order of declaration and before the constructor's body, and
    // each adds a child. The order of the fields is therefore the order of the children: the veil
    // comes after the portrait and the chains after the veil.
    AssetLoadedImage* _frame = add<AssetLoadedImage>("council1_frame");
    Label* _name = add<Label>("", "TRAJAN YELLOW_TEXT SMALL_TEXT ALIGN_CENTER");
    AssetLoadedImage* _portrait = add<AssetLoadedImage>("hero_small_unknown");
    // 1 by 1 is only a start, as the constructor stretches the quad to the portrait's side.
    Quad* _veil = add<Quad>(1, 1, 0x000000);
    AssetLoadedImage* _chains = add<AssetLoadedImage>("hero_small_lock");
};

class CouncilScreen : public ListScreen<> {
public:
    CouncilScreen() {
        _head->add<Label>(_gettext("Your heroes"), "TRAJAN LARGE_TEXT YELLOW_TEXT MULTILINE ALIGN_CENTER");
        _list->set_layout(tiles({.gap = scaled(14), .padding = {scaled(14), scaled(20)}, .align = Align::center}));
        _list->set_rowClass<CouncilItemRenderer>();
        _list->on(CouncilItemRenderer::TAPPED, this, [this](Ref<CouncilMember> member) {
            // Only the static hero travels to the detail screen, not whether the player has it.
            onChangeScreenSignal.dispatch(HeroesHolder::COUNCIL_HERO, {{"staticHeroData", member->hero}});
        });
    }

    void showMembers(const std::vector<Ref<CouncilMember>>& members) { _list->refresh(members); }
};

class CouncilScreenMediator : public BaseMediator<CouncilScreen> {
    void onRegister() override {
        _heroes->get_updateSignal().add(this, &CouncilScreenMediator::showMembers);
        showMembers();
    }

    void showMembers() {
        std::vector<Ref<CouncilMember>> members;
        for (const auto& hero : _staticHeroes->get_allHeroesAsVector()) {
            auto& member = members.emplace_back(make<CouncilMember>());
            member->hero = hero;
            // An empty result means that the player has no hero of this type.
            member->hasPlayerHero = bool(_heroes->getPlayerHeroByType(hero->heroType));
        }
        _view->showMembers(members);
    }

    Inject<PlayerHeroesModel> _heroes;
    Inject<StaticHeroesModel> _staticHeroes;
};

// The details of one hero.
class CouncilDetailScreen : public BaseDetailScreen {
public:
    void set_staticHeroData(Ref<StaticHeroData> hero) { set_data(hero); }
    void setProperty(std::string_view name, const Value& value) override {
        // `to` tells whether it took the value. Properties with other names go on to the base
        // class.
        if (!value.to("staticHeroData", name, this, &CouncilDetailScreen::set_staticHeroData))
            BaseDetailScreen::setProperty(name, value);
    }

private:
    void refreshData() override {
        // Needs a `StaticHeroData` in `_data`. The mediator sends the player back to the council
        // when there is none.
        const StaticHeroData& hero = *_data.object<StaticHeroData>();
        set_titleText(hero.name);
        _contentContainer->set_layout(
            column({.gap = scaled(24), .padding = {scaled(20), scaled(30)}, .across = Align::stretch}));
        // The content is built from scratch on each refresh. Without this, a second hero's parts
        // would follow the first one's. `_values` then has to be set anew below, as its old grid
        // was part of what is cleared.
        _contentContainer->clearContent(true);
        _contentContainer->add<HeroDetailPanel>(hero);

        auto* const price = _contentContainer->add<LayoutGroup>(
            row({.gap = scaled(30), .along = Align::center, .across = Align::center}));
        price->add<Label>(hero.get_isWarHero() ? _gettext("Hero of war") : _gettext("Hero of wisdom"),
                          "TRAJAN YELLOW_TEXT");
        // `coinsOf` names the texture of the coin, so the picture and the cost always belong to
        // the same kind.
        price->add<CoinAmount>(coinsOf(hero), hero.cost);

        _contentContainer->add<SectionHeading>(_gettext("Unit details"));
        _values = _contentContainer->add<UnitDetailsGrid>(7, 2, true);
        _values->setUnitDetailItems(UnitsHelper::getSimpleDetailsForHero(hero, hero.defaultLevel));
    }

    void refreshLayout() override {
        BaseDetailScreen::refreshLayout();
        // A visible width of 410 with a scaled margin of 10 gives a quarter of 100, and so the
        // boundaries 100 and 300.
        const int quarter = toInt((_visibleRect.width - scaled(10)) / 4);
        // There is no grid until `refreshData` has run for the first time.
        if (_values) _values->setBoundaries(quarter, 3 * quarter);
    }

    UnitDetailsGrid* _values = nullptr;
};

class CouncilDetailScreenMediator : public BaseMediator<CouncilDetailScreen> {
    void onRegister() override {
        if (_view->get_data().isNone()) _view->onChangeScreenSignal.dispatch(HeroesHolder::COUNCIL, {});
    }
};

void wireCouncilScreens(Wiring& wiring) {
    wiring.holderScreen<CouncilScreen, CouncilScreenMediator>(ViewStates::HEROES, HeroesHolder::COUNCIL);
    wiring.holderScreen<CouncilDetailScreen, CouncilDetailScreenMediator>(ViewStates::HEROES,
                                                                          HeroesHolder::COUNCIL_HERO);
}

}  // namespace korvadia
