#pragma once

#include <string_view>

#include "core/Ref.h"

namespace korvadia {

class DisplayObject;
class PopUpScreen;
enum class HudPlace;
struct NavigationVO;

// Makes the views that the features' rows name.
struct ViewFactory {
    static Ref<DisplayObject> createHolder(std::string_view viewstateId);  // the placeholder for one without a row
    static Ref<PopUpScreen> createPopUpScreenView(const NavigationVO& navigation);  // none: its id is no pop-up's
    static Ref<DisplayObject> createHudElement(HudPlace place);  // named after its class; none without a row
};

}  // namespace korvadia
