/*
 * Shows the alliance's wonders in a list and one of them in detail. The list mediator asks the
 * model for the wonders; the answer comes back through a signal and goes to the list screen's
 * show, which adds rows for the types that aren't being built. A tap on a row opens the detail
 * screen and hands it the island id as a property. When a row's progress bar runs out, the list
 * screen tells its mediator, which starts a pause that ends in another read.
 */
#include "messages/ViewStates.h"
#include "models/world/DataWonders.h"
#include "screens/alliance/AllianceMediator.h"
#include "screens/alliance/AllianceScreens.h"
#include "ui/bars/CountdownBars.h"
#include "ui/captions/ImageWithBorder.h"
#include "widgets/holder/ListScreen.h"
#include "widgets/towns/PlaceRow.h"
#include "widgets/wonders/WonderSiteScreen.h"

namespace korvadia {

using Ids = AllianceScreens;

// A wonder that the alliance is building, or a type that it isn't building, which has no island.
class AllianceWonderlistItemRenderer : public PlaceRow<Wonder> {
public:
    AllianceWonderlistItemRenderer() {
        // Index 0 puts the picture in front of whatever the base row has already added to the
        // body.
        _body->addChildAt(_picture, 0);
        _stage = _figures->add<Label>("", "BEIGE_TEXT");
        _timeLeft = _texts->add<ProgressBarWithHeartbeat>("expansion-progress-bar");
        _timeLeft->set_isAscending(true);
        _timeLeft->set_touchable(false);
        _arrow = _body->add<AssetLoadedImage>("arrow_detailview_right");
    }

private:
    void show(const Wonder& wonder) override {
        // An island id of 0 marks a type that the alliance isn't building. Such a row is never
        // shown as growing, whatever get_isExpanding returns.
        const bool isFounded = wonder.islandId != 0, isGrowing = isFounded && wonder.get_isExpanding();
        set_name(wonder.type);
        _picture->set_imageTextureId(wonder.type + "_icon");
        _name->set_text(wonder.translatedName);
        _stage->set_text(isFounded ? _gettext("Level %1s", wonder.expansionStage) : _gettext("Not founded yet"));
        setShown(*_timeLeft, isGrowing);
        // Duration and finish time are also reset for a wonder that isn't growing, so a row that
        // showed a growing one before keeps none of its values.
        _timeLeft->set_totalDuration(isGrowing ? difference(wonder.stageCompletedAt, wonder.stageStartedAt) : 0);
        _timeLeft->set_finishTime(isGrowing ? boundedInt(wonder.stageCompletedAt) : ProgressBarWithHeartbeat::NONE);
        _arrow->set_visible(isFounded);
        _body->set_alpha(isFounded ? 1 : 0.65);
        // A type without an island has no detail screen to open, so its row takes no touch and the
        // tap handler of the list doesn't get an id of 0 from it.
        set_touchable(isFounded);
    }

    const Ref<ImageWithBorder> _picture = make<ImageWithBorder>();
    Label* _stage;
    ProgressBarWithHeartbeat* _timeLeft;
    DisplayObject* _arrow;
};

class AllianceWonderListScreen : public ListScreen<> {
public:
    Signal<> stageCompletedSignal;

    AllianceWonderListScreen() {
        _list->set_rowClass<AllianceWonderlistItemRenderer>();
        _list->on(AllianceWonderlistItemRenderer::TAPPED, this, [this](Ref<Wonder> wonder) {
            onChangeScreenSignal.dispatch(Ids::WONDER, {{"wonderIslandId", wonder->islandId}});
        });
        _list->on(ProgressBarWithHeartbeat::PROGRESS_BAR_FINISHED, this, [this] { stageCompletedSignal.dispatch(); });
    }

    // First the wonders that the alliance is building, then one row for each other type.
    void show(std::vector<Ref<Wonder>> wonders) {
        // The vector is this method's own, so the added rows don't reach the caller's list. The
        // wonders in it are shared, though, and the caller sees the names written to them.
        auto others = DataWonders::getAll();
        for (const auto& wonder : wonders) {
            // A type without an entry in DataWonders keeps the name that it came with.
            if (const auto known = DataWonders::getById(wonder->type)) wonder->translatedName = known->name;
            others.erase(wonder->type);
        }
        // The sorted list alone decides the order of the added rows. With the types a, b and c, of
        // which the alliance builds b, the rows are b, a, c.
        for (const std::string_view type : DataWonders::sortedWonderIdList) {
            const auto other = others.find(type);
            if (other == others.end()) continue;
            // The reference points into the vector and holds only until the next emplace_back, so
            // it must not be kept beyond this turn of the loop.
            const auto& wonder = wonders.emplace_back(make<Wonder>());
            wonder->type = type;
            wonder->translatedName = other->second->name;
            wonder->allianceId = -1;
        }
        _list->refresh(wonders);
    }
};

class AllianceWonderListMediator : public OwnAllianceMediator<AllianceWonderListScreen> {
    void onRegister() override {
        _signals->add(WonderSignalMap::ON_ALLIANCE_WONDERLIST_DATA, this,
                      [this](const std::vector<Ref<Wonder>>& wonders) { _view->show(wonders); });
        // The finished stage isn't read at once: the bar only starts the pause, and the callback
        // of the pause calls read.
        _view->stageCompletedSignal.add(this, [this] { _pause.start(); });
        // Both handlers are in place before the base class registers, so nothing that it sets off
        // can be missed.
        OwnAllianceMediator::onRegister();
    }
    void read() override { _wonders->getAllianceWonders(); }

    DoublingPause _pause{this, [this] { read(); }};
    Inject<WondersModel> _wonders;
    Inject<WonderSignalMap> _signals;
};

class AllianceWonderDetailScreen : public WonderSiteScreen {
public:
    Signal<> chooseWonderSignal;

    int get_wonderIslandId() const override { return _wonderIslandId; }
    void set_wonderIslandId(int islandId) { _wonderIslandId = islandId; }
    void onChooseWonderButtonTriggered() override { chooseWonderSignal.dispatch(); }
    void setProperty(std::string_view name, const Value& value) override {
        // Only this name is handled here and any other goes to the base class. It must match the
        // key that the list screen sends with a tap.
        if (!value.to("wonderIslandId", name, this, &AllianceWonderDetailScreen::set_wonderIslandId))
            WonderSiteScreen::setProperty(name, value);
    }

private:
    int _wonderIslandId = 0;
};

class AllianceWonderDetailMediator : public WonderSiteMediator<AllianceWonderDetailScreen> {
    void onRegister() override {
        // The island id is read when the button is triggered, not at registration, so a property
        // set later still counts.
        _view->chooseWonderSignal.add(this,
                                      [this] { _navigate->to(ViewStates::WONDERS, _view->get_wonderIslandId()); });
        WonderSiteMediator::onRegister();
    }

    Inject<NavigationSignal> _navigate;
};

// Both screens live under the ALLIANCE view state and differ by their ids. WONDER must stay the id
// that the list dispatches on a tap.
void wireAllianceWonderScreens(Wiring& wiring) {
    wiring.holderScreen<AllianceWonderListScreen, AllianceWonderListMediator>(ViewStates::ALLIANCE, Ids::WONDERS);
    wiring.holderScreen<AllianceWonderDetailScreen, AllianceWonderDetailMediator>(ViewStates::ALLIANCE, Ids::WONDER);
}

}  // namespace korvadia
