/*
 * Lets a player look at an island's wonder site and choose which wonder to build there. The holder
 * has two screens: the site, and a list of wonders reached from it. Both find their island in the
 * deeplink data. The list's mediator requests the buildable wonders, passes the chosen one to the
 * model and returns to the site once building has succeeded.
 */
#include "messages/ViewStates.h"
#include "models/world/DataWonders.h"
#include "ui/captions/ImageWithBorder.h"
#include "widgets/holder/BaseScreenHolder.h"
#include "widgets/holder/ListScreen.h"
#include "widgets/towns/PlaceRow.h"
#include "widgets/wonders/WonderSiteScreen.h"

namespace korvadia {

namespace {

// These names are the screens' ids. The holder, the wiring and the switches between screens must
// use the same ones, or a screen is not found.
constexpr const char *SITE = "WonderSingleScreen", *CHOICE = "WonderListScreen";

// The map passes the tapped element, a link in a text only the island's id.
int islandOf(const Value& deeplinkData) {
    // The element is tried first, because only when there is none can the data be read as a
    // number. Without any data the result is 0, so a link with 42 gives 42 and an empty one gives
    // 0.
    if (const auto target = deeplinkData.object<TargetElementVO>()) return target->islandId;
    return deeplinkData.isNone() ? 0 : deeplinkData.as<int>();
}

}  // namespace

class WondersHolder : public BaseScreenHolder {
    void preinitialize() override {
        _headerTitle = _gettext("World Wonders");
        addScreenWithoutTabbarButton(SITE);
        // The list is a detail of the site.
        addDetailScreen(CHOICE, SITE);
    }
};

class WonderSingleScreen : public WonderSiteScreen {
public:
    int get_wonderIslandId() const override { return islandOf(get_deeplinkData()); }
    void onChooseWonderButtonTriggered() override { onChangeScreenSignal.dispatch(CHOICE, {}); }
};

class WonderListItemRenderer : public PlaceRow<StaticWonderData> {
public:
    WonderListItemRenderer() {
        _body->addChildAt(_picture, 0);
        setShown(*_figures, false);
        _description = _texts->add<Label>("", "BEIGE_TEXT MULTILINE");
        _bonus = _texts->add<Label>("", "BEIGE_TEXT MULTILINE");
    }

private:
    // Sets each part anew, including opacity and touch, so that a row used again for another
    // wonder keeps nothing of the former one. A wonder that cannot be built stays readable but is
    // pale and does not react.
    void show(const StaticWonderData& wonder) override {
        set_name(wonder.id);
        _picture->set_imageTextureId(wonder.id + "_icon");
        _name->set_text(wonder.name);
        _description->set_text(wonder.description);
        _bonus->set_text(wonder.bonus);
        _body->set_alpha(wonder.buildable ? 1 : 0.65);
        set_touchable(wonder.buildable);
    }

    const Ref<ImageWithBorder> _picture = make<ImageWithBorder>();
    Label *_description, *_bonus;
};

class WonderListScreen : public ListScreen<BaseDetailScreen> {
public:
    static constexpr EventId<Ref<StaticWonderData>> WORLD_WONDER_TYPE_SELECTED{"WorldWonderTypeSelected"};

    WonderListScreen() {
        set_titleText(_gettext("Choose wonder"));
        _list->set_rowClass<WonderListItemRenderer>();
        _list->on(WonderListItemRenderer::TAPPED, this,
                  [this](Ref<StaticWonderData> wonder) { bubble(WORLD_WONDER_TYPE_SELECTED, wonder); });
    }

    void show(const std::vector<Ref<StaticWonderData>>& wonders) { _list->refresh(wonders); }
};

class WonderListScreenMediator : public TargetMediator<WonderListScreen> {
    void onRegister() override {
        _signals->add(WonderSignalMap::ON_GET_BUILDABLE_WONDERS_SUCCESS, this,
                      [this](const std::vector<Ref<StaticWonderData>>& wonders) {
                          if (wonders.front()->islandId != islandId()) return;
                          _view->show(wonders);
                      });
        // The site is shown again only after the server's success, so a failed attempt leaves the
        // player on the list.
        _signals->add(WonderSignalMap::ON_BUILD_WONDER_SUCCESS, this,
                      [this] { _view->onChangeScreenSignal.dispatch(SITE, {}); });
        _view->on(WonderListScreen::WORLD_WONDER_TYPE_SELECTED, this,
                  [this](Ref<StaticWonderData> wonder) { _wonders->buildWonder(wonder); });
        // Comes last so that the listeners are already in place, should the base class set off a
        // request.
        TargetMediator::onRegister();
    }
    // Deliberately empty: the list depends on the island, not on the active town, so a change of
    // town needs no new request.
    void onActiveTownChanged() override {}
    void request() override { _wonders->getBuildableWonders(islandId()); }
    int islandId() const { return islandOf(_view->get_deeplinkData()); }

    Inject<WondersModel> _wonders;
    Inject<WonderSignalMap> _signals;
};

void wireWondersHolder(Wiring& wiring) {
    wiring.holder<WondersHolder>(ViewStates::WONDERS);
    wiring.holderScreen<WonderSingleScreen, WonderSiteMediator<WonderSingleScreen>>(ViewStates::WONDERS, SITE);
    wiring.holderScreen<WonderListScreen, WonderListScreenMediator>(ViewStates::WONDERS, CHOICE);
}

}  // namespace korvadia
