#pragma once

#include <map>
#include <optional>

#include "controls/ScreenNavigator.h"
#include "messages/NavigationObject.h"
#include "ui/navigation/NavigableViews.h"
#include "ui/navigation/OverlayFrameSignalMap.h"
#include "ui/scroll/ScrollPlace.h"

namespace korvadia {

class AssetLoadedScale3Image;
class AssetLoadedScale9Image;
class Button;
class Procession;

// The paper with a title bar on which most screens lie, over the dimmed town or map. They set it up through
// OverlayFrameSignalMap.
class OverlayFrame : public Screen, public INavigationScreen {
public:
    static constexpr EventId<Ref<INavigationObject>> NAVIGATE_WITH_NAVIGATION_CHAIN{"NavigateWithNavigationChain"};

    OverlayFrame();

    void navigate(const Ref<NavigationChain>& chain) override;
    void navigateBack();
    void goBack() { leave({this, &OverlayFrame::navigateBack}); }  // as its back button does
    bool get_hasBackButton() const;
    Ref<NavigationChain> get_wayToTab() const;  // that is on show; none: the screen has no tabs
    void initializeTitle();                     // takes that of the screen on show

    void set_topOffset(int offset) { change(_topOffset, offset, SIZE); }
    void set_paperHeight(int height) { change(_paperHeight, height, SIZE); }
    void set_avatarVo(const OverlayFrameAvatarVo& avatar);
    void set_titleBarTextureName(const std::string& name);
    void set_enableHeaderInteraction(bool isEnabled);

protected:
    void initialize() override;
    void draw() override;

private:
    void leave(const Callable<>& way);
    void addScreen(const std::string& id);
    void showProcessionOf(const std::string& id);
    void resetCustomSettings();
    void onSetTitle(const Value& title, Event& event);
    void showTitle(Ref<Control> title);
    void placeTitleBar(double top);
    void placeOnPaper(const Rect& paper);

    int _topOffset = 0;
    int _paperHeight = -1;
    bool _isTitleSetThroughEvent = false;
    std::optional<OverlayFrameAvatarVo> _avatarVo;
    Ref<INavigationObject> _backNavigationObject;
    std::map<std::string, ScrollPlace> _places;  // of the screens that were left, by id

    DisplayObject* _citySelector;
    AssetLoadedScale9Image* _paper;
    Procession* _procession = nullptr;
    AssetLoadedScale3Image* _titleBar;
    ScreenNavigator* _navigator;
    DisplayObject *_upperGradient, *_lowerGradient;
    Button *_closeButton, *_backButton;
    Ref<Control> _title;
    DisplayObject* _avatar = nullptr;
};

}  // namespace korvadia
