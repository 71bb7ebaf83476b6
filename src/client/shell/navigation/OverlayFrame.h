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

// The frame of most screens: a paper with a title bar over the dimmed town or map. The screens set it up by
// OverlayFrameSignalMap.
class OverlayFrame : public Screen, public INavigationScreen {
public:
    static constexpr EventId<Ref<INavigationObject>> NAVIGATE_WITH_NAVIGATION_CHAIN{"NavigateWithNavigationChain"};

    OverlayFrame();

    void navigate(const Ref<NavigationChain>& chain) override;
    void navigateBack();
    void goBack() { leave({this, &OverlayFrame::navigateBack}); }  // does what the frame's back button does
    bool get_hasBackButton() const;
    Ref<NavigationChain> get_wayToTab() const;  // leads to the open tab; null: the screen has no tabs
    void initializeTitle();                     // shows the title of the open screen
    void closeScreen();                         // notes its place, as it does when another screen opens
    bool isReturning = false;                   // the next chain leads back to the screen that was closed

    void set_topOffset(int offset) { change(_topOffset, offset, SIZE); }
    void set_paperHeight(int height) { change(_paperHeight, height, SIZE); }
    void set_avatarVo(const OverlayFrameAvatarVo& avatar);
    void set_titleBarTextureName(const std::string& name);
    void set_enableHeaderInteraction(bool isEnabled);

protected:
    void onEnterStage() override;
    void draw() override;

private:
    void notePlace();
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
    std::map<std::string, ScrollPlace> _places;  // where the screens that were left had been scrolled to, by id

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
