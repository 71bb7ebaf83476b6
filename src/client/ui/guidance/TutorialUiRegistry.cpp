/*
 * Carries a view's registration up the display tree to the root, where the registry files it by
 * name and holds it weakly. set_rootView must have run before views register, or their events find
 * no listener here.
 */
#include "ui/guidance/TutorialUiRegistry.h"

#include "stage/DisplayObject.h"

namespace korvadia {

RegisterTutorialDisplayObjectData::RegisterTutorialDisplayObjectData(DisplayObject& displayObject,
                                                                     std::string_view name)
    : displayObject(displayObject), name(name) {
    displayObject.set_name(std::string(name));
}

void registerForGuidance(DisplayObject& view, std::string_view name) {
    view.bubble(TutorialGuidanceEventMap::REGISTER_UI, RegisterTutorialDisplayObjectData(view, name));
}

void TutorialUiRegistry::set_rootView(EventSource& root) {
    _components.clear();
    root.on(TutorialGuidanceEventMap::REGISTER_UI, this, &TutorialUiRegistry::onRegisterComponent);
}

DisplayObject* TutorialUiRegistry::getComponentByName(std::string_view name) const {
    const auto found = _components.find(name);
    return found == _components.end() ? nullptr : found->second.get();
}

void TutorialUiRegistry::onRegisterComponent(const RegisterTutorialDisplayObjectData& component) {
    DisplayObject& view = component.displayObject;
    // A name that is already taken passes to the newer view.
    _components.insert_or_assign(std::string(component.name), &view);
    view.once(DisplayObject::REMOVED_FROM_STAGE, this, &TutorialUiRegistry::onUnregisterComponent);
}

void TutorialUiRegistry::onUnregisterComponent(Event& event) {
    // Compares views, not names: if B has taken over A's name, A's leaving keeps B's entry, and a
    // view with two names loses both.
    std::erase_if(_components, [&](const auto& entry) { return entry.second.get() == event.current; });
}

}  // namespace korvadia
