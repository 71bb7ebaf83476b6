#pragma once

#include <map>
#include <string>

#include "stage/LayoutData.h"
#include "ui/guidance/GuideViewNames.h"
#include "ui/guidance/TutorialGuidanceEventMap.h"

namespace korvadia {

// What a view tells the registry. The constructor also gives the view this name.
struct RegisterTutorialDisplayObjectData {
    RegisterTutorialDisplayObjectData(DisplayObject& displayObject, std::string_view name);

    DisplayObject& displayObject;
    std::string_view name;
};

// Makes a view known to the guide under one of the GuideViewNames, until it leaves the stage. It must be on the stage.
void registerForGuidance(DisplayObject& view, std::string_view name);

// The views at which the guide may point.
class TutorialUiRegistry : public Listener {
public:
    void set_rootView(EventSource& root);
    DisplayObject* getComponentByName(std::string_view name) const;  // null: no such view is on the stage

private:
    void onRegisterComponent(const RegisterTutorialDisplayObjectData& component);
    void onUnregisterComponent(Event& event);

    std::map<std::string, WeakView, std::less<>> _components;
};

}  // namespace korvadia
