#pragma once

#include "assets/ViewContracts.h"
#include "core/SignalMap.h"
#include "widgets/header/BaseHeader.h"

namespace korvadia {

class Button;
class TextRenderer;

class HeaderDataSignalMap : public ASignalMap {
public:
    // Rewards have to fly to the HUD's strip again.
    static constexpr EventId<> SCREEN_HEADER_CLOSED{"com.dravenholt.korvadia.signal.SCREEN_HEADER_CLOSED"};
};

// The top of a holder: the resources, a title, the town selector, and the buttons to go back and to close.
class ScreenHeader : public BaseHeader, public IContentHideable {
public:
    ScreenHeader();

    void set_title(const std::string& title);  // an empty title changes nothing
    void set_holderHandlesBackButton(bool handles) { _holderHandlesBackButton = handles; }
    void setDetailScreenMode(bool isTownChangeDisabled, bool closeDetailScreenInsteadOfBack = true,
                             bool closeDetailScreenInsteadOfClose = false);
    void set_contentVisible(bool isVisible) override { set_visible(isVisible); }

    int get_yBackgroundLowerRim() const;  // from the header's top
    int get_yPosForTabbar() const;        // in the holder's coordinates

    Signal<> onBaseScreenHolderBack;  // a step within the holder
    Signal<> onViewstatemanagerBack;  // out of the holder
    Signal<> closeButtonOnRelease;    // out of all overlays

protected:
    void initialize() override;

private:
    void leave(bool staysInHolder, Signal<>& wayOut);

    TextRenderer* _title;
    Button* _closeButton;
    Button* _backButton;
    bool _holderHandlesBackButton = false;
    bool _closeDetailScreenInsteadOfBack = false;
    bool _closeDetailScreenInsteadOfClose = false;
    bool _buttonsPressable = true;  // false when the holder is closing
};

}  // namespace korvadia
