#include "widgets/events/BaseInfoScreen.h"

#include <algorithm>

#include "stage/Stage.h"
#include "ui/WidgetTools.h"
#include "ui/buttons/KorvaPageIndicator.h"
#include "ui/scroll/KorvaScrollContainer.h"
#include "ui/scroll/SwipeablePageContainer.h"

namespace korvadia {

namespace {

class PictureBox : public LayoutGroup {
public:
    explicit PictureBox(Ref<DisplayObject> picture) : _picture(picture.get()) {
        set_background(make<AssetLoadedScale9Image>("light_bg"));
        set_touchable(false);
        addChild(std::move(picture));
    }

protected:
    void draw() override {
        LayoutGroup::draw();
        if (auto* const control = dynamic_cast<Control*>(_picture)) control->validate();
        const double margin = scaled(20);
        const Rect large = _picture->boundsIn(this);
        if (large.width <= 0 || large.height <= 0) return;
        _picture->set_scale(_picture->get_scaleX() * std::min({1.0, (get_width() - margin) / large.width,
                                                               (get_height() - margin) / large.height}));
        const Rect fitting = _picture->boundsIn(this);
        _picture->place(_picture->get_x() - fitting.x + centredIn(get_width(), fitting.width),
                        _picture->get_y() - fitting.y + centredIn(get_height(), fitting.height));
    }

private:
    DisplayObject* _picture;
};

class InfoPage : public KorvaScrollContainer {
public:
    InfoPage(std::string description, Ref<DisplayObject> picture)
        : KorvaScrollContainer(column({.gap = scaled(25),
                                       .padding = {scaled(10), scaled(20), scaled(60), scaled(20)},
                                       .across = Align::stretch})) {
        set_horizontalScrollPolicy(Policy::off);
        _box = add<PictureBox>(std::move(picture));
        add<Label>(std::move(description), "MULTILINE")->set_touchable(false);
    }

protected:
    void draw() override {
        _box->set_height(std::trunc(get_height() / 2));
        KorvaScrollContainer::draw();
    }

private:
    PictureBox* _box;
};

}  // namespace

BaseInfoScreen::BaseInfoScreen() : Screen(make<AnchorLayout>()) {
    _swipeablePageContainer = add<SwipeablePageContainer>(KorvaPageIndicator::OVERLAY_STYLE);
    _swipeablePageContainer->set_clipsContent(true);
    _swipeablePageContainer->anchor().sides(0).top(0).bottom(0);
}

void BaseInfoScreen::addPage(std::string description, Ref<DisplayObject> picture) {
    _swipeablePageContainer->addPage(make<InfoPage>(std::move(description), std::move(picture)));
    ++_pageCount;
    invalidate(DATA);
}

void BaseInfoScreen::navigate(const Ref<NavigationChain>& chain) {
    change(_pageNumber, chain->targetAs<InfoPageNavigationTarget>()->pageNumber);
}

void BaseInfoScreen::draw() {
    set_height(std::trunc(get_stage()->get_height() * 0.6));
    Screen::draw();
    if (0 < _pageNumber && _pageNumber < _pageCount)
        _swipeablePageContainer->scrollToPage(std::exchange(_pageNumber, 0));
}

}  // namespace korvadia
