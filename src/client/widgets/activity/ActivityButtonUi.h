#pragma once

#include "controls/Control.h"

namespace korvadia {

class AssetLoadedImage;
class LayoutGroup;
class TextRenderer;

// A tab at the window's edge, with an icon and a count. The tab of a queue is shown only while the queue has orders.
class ActivityButtonUi : public Control {
public:
    // These events bubble. The first carries the button's type.
    static constexpr EventId<const std::string&> ACTIVITY_TRIGGERED{"activityUiButtonTriggered"};
    static constexpr EventId<> ANIMATION_STARTED{"animationStarted"};
    static constexpr EventId<> ANIMATION_FINISHED{"animationFinished"};

    static constexpr const char* MESSAGE_HUB = "message";
    static constexpr const char* ACTIVITIES = "activities";

    explicit ActivityButtonUi(std::string_view side = "left");

    // also "building", "recruitment" or "research"; becomes the view's name, too
    void set_activityType(std::string type);
    void set_amount(int amount);

private:
    bool isWanted() const { return _amount > 0 || _type == MESSAGE_HUB || _type == ACTIVITIES; }
    void slide();
    void endSlide();

    const bool _isRight;
    std::string _type;
    int _amount = 0;
    bool _isSliding = false;

    Container* _tab;
    AssetLoadedImage* _icon;
    LayoutGroup* _badge;
    TextRenderer* _count;
};

}  // namespace korvadia
