#pragma once

#include <string_view>

#include "core/Ref.h"

namespace korvadia {

class DisplayObject;
class PopUpScreen;
enum class HudPlace;
struct NavigationVO;

// Makes the views that the features' wiring names.
struct ViewFactory {
    static Ref<DisplayObject> createHolder(std::string_view viewstateId);  // an id without a row gives the placeholder
    // null: the id is not that of a pop-up
    static Ref<PopUpScreen> createPopUpScreenView(const NavigationVO& navigation);
    // the view is named after its class; null without a row
    static Ref<DisplayObject> createHudElement(HudPlace place);
};

}  // namespace korvadia
