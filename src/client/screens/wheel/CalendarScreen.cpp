/*
 * Shows the calendar's doors in a grid above the footer and opens the wheel for the door that is
 * tapped. The mediator hands over the spots and the number of shards, and the list gives each spot
 * to a CalendarItemRenderer, which picks pictures by the door's state. The screen sizes the doors
 * so that all rows fit between the top and the footer. With each heartbeat the mediator also
 * checks whether the current day has ended, and then has the calendar loaded again.
 */
#include "controls/Row.h"
#include "screens/wheel/WheelHappeningBaseScreen.h"
#include "server/time/DoublingPause.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/WidgetTools.h"
#include "ui/lists/BaseList.h"

namespace korvadia {

using Assets = WheelHappeningAssetConstants;

// A door of the calendar. Its look shows its state: doors of later days are dark, and don't open.
class CalendarItemRenderer : public Row<CalendarSpotVo> {
public:
    // The two door pictures are added by their member initialisers, which run before this body.
    // The number is added after them and so lies on top.
    CalendarItemRenderer() : Row(make<AnchorLayout>()) {
        _number = add<Label>("", "BOLD LARGE_TEXT WHITE_TEXT BLACK_GLOW LARGE_GLOW");
        _number->anchor().centerX().top(0);
        for (auto* const door : {_closed, _pressed}) door->anchor().fill();
    }

private:
    // The order matters: a door that can be spun looks current whatever its state. States not
    // named here get the ordinary closed look, among them STATUS_NONE, which show() darkens.
    static Assets::Asset lookOf(const CalendarSpotVo& door) {
        if (door.canSpin()) return Assets::CALENDAR_CURRENT;
        if (door.state == CalendarSpotVo::STATUS_COLLECT_REWARD) return Assets::CALENDAR_ITEM;
        return door.state == CalendarSpotVo::STATUS_NO_MORE_SPINS ? Assets::CALENDAR_USED : Assets::CALENDAR_ACTIVE;
    }
    bool takesTaps() const override { return get_item() && get_item()->state != CalendarSpotVo::STATUS_NONE; }

    void show(const CalendarSpotVo& door) override {
        set_name("door." + std::to_string(door.number));
        _number->set_text(std::to_string(door.number));
        showPicture(*_closed, Assets::getAssetName(lookOf(door)));
        showPicture(*_pressed, Assets::getAssetName(lookOf(door), 1));
        // White leaves the picture's colours as they are, and grey darkens them. takesTaps() reads
        // the row's item and not the argument, so the item must be set before show() runs.
        _closed->set_color(takesTaps() ? 0xFFFFFF : 0x8D8D8D);
    }
    // Just one of the two pictures is visible at a time, depending on whether the row is pressed.
    void draw() override {
        Row::draw();
        _pressed->set_visible(isPressed());
        _closed->set_visible(!isPressed());
    }

    AssetLoadedImage *_closed = add<AssetLoadedImage>(""), *_pressed = add<AssetLoadedImage>("");
    Label* _number;
};

class CalendarScreen : public WheelHappeningBaseScreen {
public:
    CalendarScreen() {
        const auto veil = make<Quad>(1, 1);
        veil->set_alpha(0.2);
        veil->set_touchable(false);
        // Both layers go in just below the footer. Its index is read anew each time, so the list
        // lands above the veil.
        for (const Ref<DisplayObject>& layer : {Ref<DisplayObject>(veil), Ref<DisplayObject>(_list)}) {
            _page->addChildAt(layer, _page->childIndex(_footer));
            layer->anchor().sides(0).top(0).bottom(scaled(FREE_BELOW));
        }
        _list->set_rowClass<CalendarItemRenderer>();
        _list->set_isSelectable(false);
    }
    void set_spots(const std::vector<Ref<CalendarSpotVo>>& spots) { _list->refresh(spots); }

private:
    // Shows the doors at their own size, or smaller if they wouldn't all be visible at once.
    void refreshLayout() override {
        WheelHappeningBaseScreen::refreshLayout();
        // The list's height is read below, so the page has to be laid out first.
        _page->validate();
        const Insets padding{scaled(10), 0, scaled(60), 0};
        // This door is never added to the page and serves only to give the picture's natural size.
        const auto door = make<AssetLoadedImage>(Assets::getAssetName(Assets::CALENDAR_ACTIVE));
        // Each row also needs the gap of 1. With a list height of 670 and paddings of 70 in all, a
        // row has 600 / 6 - 1 = 99; a door 132 high is then scaled to 0.75. The limit of 1 keeps
        // small doors from being enlarged.
        const double room = (_list->get_height() - padding.top - padding.bottom) / ROWS - 1;
        const double scale = std::min(1.0, room / door->get_height());
        _list->set_layout(tiles({.gap = 1,
                                 .padding = padding,
                                 .tile = Point(door->get_width(), door->get_height()) * scale,
                                 .columns = COLUMNS,
                                 .align = Align::center,
                                 .inTile = Align::stretch}));
    }

    // The fit is worked out for six rows of four, that is 24 doors; further doors would not be in
    // view at once.
    static constexpr int COLUMNS = 4, ROWS = 6;
    const Ref<BaseList> _list = make<BaseList>();
};

class CalendarScreenMediator : public WheelHappeningMediator<CalendarScreen> {
    void onRegister() override {
        _view->on(CalendarItemRenderer::TAPPED, this,
                  [this](Ref<CalendarSpotVo> door) { _navigation->to(ViewStates::WHEEL_SCREEN, door->number); });
        _heartbeat->beatPerSecond->add(this, &CalendarScreenMediator::onHeartbeat);
        WheelHappeningMediator::onRegister();
    }
    void show() override {
        _view->set_spots(_spots->get_spots());
        _view->get_footer().set_numberOfShards(_collection->get_shardsCollected());
    }

    void onHeartbeat(double serverTimeMs) {
        const auto today = _spots->getCurrentDaySpot();
        // The spot's end is in seconds and the heartbeat in milliseconds: an end of 1000 has
        // passed at 1000500. An end of 0 never counts as passed.
        const bool hasNextDayBegun = today && today->end != 0 && today->end < serverTimeMs / 1000;
        // start() is called on every beat until loaded data brings a day that hasn't ended, and
        // then reset() takes over.
        hasNextDayBegun ? _pause.start() : _pause.reset();
    }

    DoublingPause _pause{this, [this] { _calendar->loadData(); }};
    Inject<HeartbeatModel> _heartbeat;
};

void wireCalendarScreen(Wiring& wiring) {
    SingleScreenHolder::enter<CalendarScreen, CalendarScreenMediator>(
        wiring, ViewStates::WHEEL_CALENDAR,
        "com.dravenholt.korvadia.mvcs.view.subscreens.happenings.wheel.CalendarScreen");
}

}  // namespace korvadia
