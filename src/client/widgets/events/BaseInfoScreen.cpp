/*
 * Shows pages of a picture above a description, between which the player can swipe. addPage wraps
 * each pair in a scrolling page, whose upper half is a box that fits the picture in. A page asked
 * for by navigate may not exist yet, so its number is kept until draw finds it among the added
 * pages.
 */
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
    // Takes the raw pointer before the reference is moved on to addChild.
    PictureBox(Ref<Container> picture, bool isScene) : _picture(picture.get()), _isScene(isScene) {
        set_background(make<AssetLoadedScale9Image>("light_bg"));
        set_touchable(false);
        addChild(std::move(picture));
    }

protected:
    void draw() override {
        LayoutGroup::draw();
        if (auto* const control = dynamic_cast<Control*>(_picture)) control->validate();
        const double margin = scaled(_isScene ? 8 : 20);
        // The clip of the previous draw would otherwise distort the measured bounds.
        _picture->set_clip({});
        const Rect large = _picture->boundsIn(this);
        // A picture without a size yet would lead to a division by zero below.
        if (large.width <= 0 || large.height <= 0) return;
        const double across = (get_width() - margin) / large.width, down = (get_height() - margin) / large.height;
        // The frame that is drawn round a scene stays outside.
        const double scale = _picture->get_scaleX();
        // The bounds already contain the present scale, so the factors multiply it, and drawing
        // again gives the same result. A scene covers the box: factors of 0.5 and 0.8 at scale 1
        // give 0.8 * 1.04 = 0.832. Another picture has to fit inside, so it gets 0.5, and never
        // more than 1.
        _picture->set_scale(_isScene ? scale * std::max(across, down) * 1.04
                                     : std::min({1.0, scale * across, scale * down}));
        // Measured again after scaling, because the bounds need not begin at the picture's own
        // origin; the offset between them is taken out when centring.
        const Rect fitting = _picture->boundsIn(this);
        _picture->place(_picture->get_x() - fitting.x + centredIn(get_width(), fitting.width),
                        _picture->get_y() - fitting.y + centredIn(get_height(), fitting.height));
        if (_isScene) clipToBox(margin);
    }

private:
    void clipToBox(double margin) {
        const double scale = _picture->get_scaleX();
        // The clip is in the picture's own coordinates, so position and scale are undone: a margin
        // of 8, x at -20 and a scale of 0.5 give a left edge of (4 + 20) / 0.5 = 48.
        _picture->set_clip(Rect{(margin / 2 - _picture->get_x()) / scale, (margin / 2 - _picture->get_y()) / scale,
                                (get_width() - margin) / scale, (get_height() - margin) / scale});
    }

    Container* _picture;
    const bool _isScene;
};

class InfoPage : public KorvaScrollContainer {
public:
    InfoPage(std::string description, Ref<Container> picture, bool isScene)
        : KorvaScrollContainer(column({.gap = scaled(25),
                                       .padding = {scaled(10), scaled(20), scaled(60), scaled(20)},
                                       .across = Align::stretch})) {
        set_horizontalScrollPolicy(Policy::off);
        _box = add<PictureBox>(std::move(picture), isScene);
        add<Label>(std::move(description), "MULTILINE")->set_touchable(false);
    }

protected:
    void draw() override {
        // Set before the base draws, so that its layout already uses the new height; a page 601
        // high gives the box 300.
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

void BaseInfoScreen::addPage(std::string description, Ref<Container> picture, bool isScene) {
    _swipeablePageContainer->addPage(make<InfoPage>(std::move(description), std::move(picture), isScene));
    ++_pageCount;
    // A new page may be the one that navigate asked for, so draw has to check again.
    invalidate(DATA);
}

void BaseInfoScreen::navigate(const Ref<NavigationChain>& chain) {
    change(_pageNumber, chain->targetAs<InfoPageNavigationTarget>()->pageNumber);
}

void BaseInfoScreen::draw() {
    // Takes 60 per cent of the stage's height, so the screen must be on the stage when it draws.
    set_height(std::trunc(get_stage()->get_height() * 0.6));
    Screen::draw();
    // Page numbers start at 0, and 0 also means that nothing is left to scroll to. With two pages,
    // number 2 waits until a third is added. The exchange resets the number, so later draws do not
    // pull the player back.
    if (0 < _pageNumber && _pageNumber < _pageCount)
        _swipeablePageContainer->scrollToPage(std::exchange(_pageNumber, 0));
}

}  // namespace korvadia
