#include "playtest/gallery/GalleryScreen.h"

#include <stdexcept>

#include "assets/AssetLoadedTileImage.h"
#include "foundation/dates/Date.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"

namespace korvadia {

GalleryScreen::GalleryScreen(Injector& injector) : LayoutGroup(make<AnchorLayout>()), _injector(injector) {
    add<AssetLoadedTileImage>("main_background_tile_1")->anchor().fill();
    auto* paper = add<AssetLoadedScale9Image>("overlay_background");
    paper->set_isTiled(true);
    _bar = add<AssetLoadedScale3Image>("overlay_title_bar");
    _title = add<Label>("", GalleryPage::TITLE);
    _back = add<Button>("headerbackbutton");
    _back->on(TRIGGERED, this, &GalleryScreen::showContents);

    _bar->anchor().top(scaled(8)).sides(scaled(6));
    paper->anchor().top(scaled(-22), _bar).sides(scaled(10)).bottom(scaled(8));
    _title->anchor().centerX().centerY(scaled(-6), _bar);
    _back->anchor().left(scaled(74)).centerY(scaled(-6), _bar);
}

void GalleryScreen::initialize() {
    if (!_page) showContents();
    auto& heartbeat = _injector.get<HeartbeatModel>();
    if (!std::isnan(heartbeat.get_currentServertime())) return;  // a world's own is beating
    heartbeat.setServerTimeFromUnixTimestamp(static_cast<int>(Date::now().ms / 1000));
    _clock.repeat(1000);
}

void GalleryScreen::beat() {
    _injector.get<HeartbeatSignal>().dispatch(_injector.get<HeartbeatModel>().get_currentServertime());
}

std::vector<std::string> GalleryScreen::pageNames() {
    std::vector<std::string> names;
    for (auto& page : GalleryPage::all()) names.push_back(page.name);
    return names;
}

GalleryPage& GalleryScreen::turnTo(const std::string& title) {
    if (_page) _page->removeFromParent(true);
    _page = add<GalleryPage>(_injector);
    _page->anchor().top(scaled(2), _bar).sides(scaled(24)).bottom(scaled(22));
    _title->set_text(title);
    return *_page;
}

void GalleryScreen::showContents() {
    auto* list = turnTo("Gallery").part("", tiles({.gap = scaled(12), .align = Align::center}));
    for (auto& name : pageNames()) {
        auto* button = list->add<KorvaButton>(name, KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
        button->set_width(scaled(KorvaButton::DEFAULT_WIDTH));
        button->on(TRIGGERED, this, [this, name] { showPage(name); });
    }
    _back->set_visible(false);
}

void GalleryScreen::showPage(const std::string& name) {
    for (auto& page : GalleryPage::all()) {
        if (page.name != name) continue;
        _back->set_visible(true);
        return page.fill(turnTo(name));
    }
    throw std::invalid_argument("The gallery has no page " + name);
}

bool GalleryScreen::scrollDown() {
    const double from = _page->get_verticalScrollPosition(), end = _page->get_maxVerticalScrollPosition();
    if (from >= end) return false;
    _page->scrollToPosition(NOT_SET, std::min(end, std::round(from + 0.9 * _page->get_height())), 0);
    return true;
}

bool GalleryScreen::goBack() {
    if (!_back->get_visible()) return false;
    showContents();
    return true;
}

}  // namespace korvadia
