#pragma once

#include "controls/ScreenNavigator.h"
#include "core/SignalMap.h"
#include "ui/navigation/NavigableViews.h"

namespace korvadia {

class Button;
class CitySelector;
class KorvaScrollContainer;

class OverlayPopupSignalMap : public ASignalMap {
public:
    static constexpr EventId<bool> ENABLE_TOWN_CHANGE{"OverlayPopup.ENABLE_TOWN_CHANGE"};
};

// The frame of small panels over the main UI and the overlay frame: a sheet as high as its content, which scrolls if
// the stage is too low. The content sets the title by SetTitleEvent.
class OverlayPopup : public Screen, public INavigationScreen {
public:
    static constexpr std::string_view SCREEN_ID = "BasePopupOverlayScreen";
    static constexpr EventId<> CLOSE{"CloseOverlayPopup"};  // raised by the frame's button or by the content; bubbles

    OverlayPopup();

    // A screen that is not added here is made by its row. Without a row, the placeholder is shown.
    void addScreen(std::string id, Factory<DisplayObject> screen) {
        _navigator->addScreen(std::move(id), std::move(screen));
    }
    void navigate(const Ref<NavigationChain>& chain) override;
    void enableTownChange(bool isEnabled);

    DisplayObject* get_activeScreen() const { return _navigator->get_activeScreen(); }
    Rect get_panelBounds() const { return _popup->boundsIn(this); }

protected:
    void draw() override;

private:
    void onSetTitle(const Value& title, Event& event);
    void showTitle(Ref<Control> title);
    void limitContent();

    CitySelector* _citySelector;
    LayoutGroup* _popup;
    Button* _closeButton;
    KorvaScrollContainer* _room;
    ScreenNavigator* _navigator;
    Ref<Control> _title;
};

}  // namespace korvadia
