#pragma once

#include <string>

#include "core/SignalMap.h"
#include "ui/navigation/OverlayFrameOffsets.h"

namespace korvadia {

// A figure at the frame's lower left corner.
struct OverlayFrameAvatarVo {
    std::string avatarTextureId;
    double avatarScale = 1;
    bool operator==(const OverlayFrameAvatarVo&) const = default;
};

// By these, a screen's mediator sets up the overlay frame. The settings end when the frame shows another screen.
// SET_PAPER_HEIGHT may also bubble from the screen itself.
class OverlayFrameSignalMap : public ASignalMap {
public:
    static constexpr EventId<int> SET_TOP_OFFSET{"OverlayFrame.SET_TOP_OFFSET"};      // design pixels
    static constexpr EventId<int> SET_PAPER_HEIGHT{"OverlayFrame.SET_PAPER_HEIGHT"};  // pixels; -1: the whole height
    static constexpr EventId<const OverlayFrameAvatarVo&> SET_AVATAR{"OverlayFrame.SET_AVATAR"};
    static constexpr EventId<const std::string&> SET_TITLEBAR_IMAGE{"OverlayFrame.SET_TITLEBAR_IMAGE"};
    static constexpr EventId<> UPDATE_TITLE{"OverlayFrame.UPDATE_TITLE"};
    static constexpr EventId<> NAVIGATE_BACK{"OverlayFrame.NAVIGATE_BACK"};
    static constexpr EventId<> ENABLE_HEADER_INTERACTION{
        "OverlayFrame.ENABLE_HEADER_INTERACTION"};  // the town selector
    // Told when the frame has given way to a main screen.
    static constexpr EventId<> ON_OVERLAY_FRAME_CLOSED{"OverlayFrame.ON_OVERLAY_FRAME_CLOSED"};

    void showTownSelector() {  // and makes room for the selector
        dispatch(SET_TOP_OFFSET, OverlayFrameOffsets::getTopOffsetHeaderInteractive());
        dispatch(ENABLE_HEADER_INTERACTION);
    }
};

// A screen raises it to close the frame round it.
inline constexpr EventId<> CLOSE_OVERLAY_FRAME{"CloseOverlayFrame"};

// The content of a tab has another title.
class OverlayFrameScreenTitleUpdatedSignal : public Signal<> {};

// Whether town and map may move: they rest while an overlay covers them.
class ActivateUisSignal : public Signal<> {};
class DeactivateUisSignal : public Signal<> {};

}  // namespace korvadia
