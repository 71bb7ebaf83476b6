/*
 * Stacks a banner, frames, paper and ornaments round one control and ties them together by
 * anchors. The order in which initialize adds the layers is the order of drawing, from back to
 * front, and the content comes last. The content may be set before or after initialize, and
 * placeContent ties it in either way. Later changes of the flags only show or hide the emblem,
 * flames and back button in draw.
 */
#include "ui/frames/OrnamentedPaperFrame.h"

#include "assets/AssetLoadedImage.h"
#include "assets/AssetLoadedScale3Image.h"
#include "assets/AssetLoadedScale9Image.h"
#include "controls/Button.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "ui/effects/AnimatedFlameShell.h"

namespace korvadia {

namespace {

// From the edges of the whole frame.
struct FrameInsets {
    Length top, right, bottom, left;

    static FrameInsets outer() { return {scaled(55), scaled(5), scaled(10), scaled(15)}; }
    // Insets add up from the outside inwards. At a scale of 1 the outer ones are 55, 5, 10 and 15,
    // the paper frame's 86, 50, 50 and 60, and the paper's 88, 52, 52 and 62. The last step of 2
    // is not scaled.
    static FrameInsets paperFrame() { return outer().grown(scaled(31), scaled(45), scaled(40), scaled(45)); }
    static FrameInsets paper() { return paperFrame().grown(2, 2, 2, 2); }

    FrameInsets grown(double t, double r, double b, double l) const {
        return {top + t, right + r, bottom + b, left + l};
    }
    void apply(DisplayObject& view) const { view.anchor().top(top).right(right).bottom(bottom).left(left); }
};

}  // namespace

OrnamentedPaperFrame::OrnamentedPaperFrame() : LayoutGroup(make<AnchorLayout>()) {}

void OrnamentedPaperFrame::initialize() {
    const auto stretched = [&](const char* name, const FrameInsets& insets) {
        auto* const frame = add<AssetLoadedScale9Image>(name);
        // Drops the picture's own size, so that the anchors alone stretch it.
        frame->resize(0, 0);
        insets.apply(*frame);
        return frame;
    };
    _banner = add<AssetLoadedScale3Image>("loading_frame_banner");
    auto* const meanders = stretched("loading_frame", FrameInsets::outer());
    meanders->set_isTiled(true);
    _outerFrame = meanders;
    _paper = stretched("new_dialog_bg", FrameInsets::paper());
    _paperFrame = stretched("frame", FrameInsets::paperFrame());
    auto* const top = add<AssetLoadedImage>("loading_frame_top");
    auto* const bottom = add<AssetLoadedImage>("loading_frame_bottom");
    _emblem = add<AssetLoadedImage>("banner_k");
    _flameShell = add<AnimatedFlameShell>();
    _backOrnament = add<AssetLoadedImage>("loading_ornament");
    _backButton = add<Button>("headerbackbutton");
    _backButton->on(TRIGGERED, this, &OrnamentedPaperFrame::onBackButtonClicked);

    _banner->anchor().left(FrameInsets::outer().left - scaled(14)).right(FrameInsets::outer().right - scaled(14));
    top->anchor().centerX(0, _outerFrame).bottom(0, _paperFrame);
    bottom->anchor().centerX(0, _outerFrame).bottom(0);
    // The negative top lets the emblem begin above the frame's upper edge.
    _emblem->anchor().centerX(scaled(-4), _outerFrame).top(scaled(-197));
    _flameShell->anchor().centerX(0, _paperFrame).top(scaled(-97), _emblem);
    _backOrnament->anchor().right(scaled(-22), top).bottom(scaled(-17), _paperFrame);
    _backButton->anchor().centerX(scaled(-2), _backOrnament).centerY(scaled(-20), _backOrnament);
    if (_innerContent) placeContent();
}

void OrnamentedPaperFrame::set_innerContent(Ref<Control> content) {
    // Before initialize the content is only kept here and is no child yet, so there is nothing to
    // remove.
    if (_innerContent && isInitialized()) _innerContent->removeFromParent(true);
    _innerContent = std::move(content);
    if (!_innerContent || !isInitialized()) return;
    // These still have the size they had round the old content. Without this, a lower content
    // could not make the frame shrink.
    for (auto* frame : {_outerFrame, _paper, _paperFrame}) frame->resize(0, 0);
    placeContent();
}

void OrnamentedPaperFrame::placeContent() {
    const auto insets = FrameInsets::paper().grown(0, scaled(24), scaled(15), scaled(24));
    // There is no anchor at the top: the width follows from the frame, while the height stays the
    // content's own. At a scale of 1 the insets are 76 on the right, 67 at the bottom and 86 on
    // the left.
    _innerContent->anchor().right(insets.right).bottom(insets.bottom).left(insets.left);
    // The anchor refers to the content itself, so it must be set anew for each content, or it
    // would point to the removed one.
    _banner->anchor().bottom(scaled(-20), _innerContent.get());
    addChild(_innerContent);
}

void OrnamentedPaperFrame::draw() {
    if (isInvalid(STATE)) {
        _emblem->set_visible(_isFlamedAndLogoEnabled);
        if (_isFlamedAndLogoEnabled)
            _flameShell->show();
        else
            _flameShell->hide();
        _backOrnament->set_visible(_isBackButtonVisible);
        _backButton->set_visible(_isBackButtonVisible);
    }
    LayoutGroup::draw();
}

void OrnamentedPaperFrame::dispose() {
    // The flames are hidden while the shell still exists, before the base class disposes of the
    // group. The shell is null if initialize never ran.
    if (!isDisposed() && _flameShell) _flameShell->hide();
    LayoutGroup::dispose();
}

}  // namespace korvadia
