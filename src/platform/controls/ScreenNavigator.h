#pragma once

#include <map>

#include "controls/Factory.h"
#include "controls/LayoutGroup.h"
#include "controls/Value.h"
#include "core/Callable.h"

namespace korvadia {

class ScreenNavigator;

// A group that knows the id under which it is shown, and its navigator.
class Screen : public LayoutGroup {
public:
    using LayoutGroup::LayoutGroup;

    const std::string& get_screenID() const { return _screenID; }
    void set_screenID(std::string id) { _screenID = std::move(id); }
    ScreenNavigator* get_navigator() const { return _navigator; }
    void set_navigator(ScreenNavigator* navigator) { _navigator = navigator; }

private:
    std::string _screenID;
    ScreenNavigator* _navigator = nullptr;
};

// Shows one of its screens at a time. Without a size of its own it is as large as the stage; the screen on show gets
// the same size.
class ScreenNavigator : public LayoutGroup {
public:
    static constexpr EventId<> TRANSITION_START{"transitionStart"};
    static constexpr EventId<> TRANSITION_COMPLETE{"transitionComplete"};
    static constexpr EventId<> CLEARED{"clear"};

    explicit ScreenNavigator(std::string styleName = {}) : LayoutGroup({}, std::move(styleName)) {}

    // A screen of this class is made each time its id is shown, and disposed when another takes its place.
    template <class T>
    void addScreen(std::string id) {
        addScreen(std::move(id), Factory<DisplayObject>::of<T>());
    }
    void addScreen(std::string id, Factory<DisplayObject> factory) { _items[std::move(id)] = {std::move(factory)}; }
    // The same object is shown each time.
    void addScreen(std::string id, Ref<DisplayObject> screen) { _items[std::move(id)] = {{}, std::move(screen)}; }
    bool hasScreen(const std::string& id) const { return _items.contains(id); }

    // Sets a property of the screen each time before it is shown.
    void setScreenProperty(const std::string& id, std::string name, Value value);

    // Shows the screen of this id and gives it back. An id that is on show already keeps its object.
    DisplayObject* showScreen(const std::string& id);
    void clearScreen();
    DisplayObject* get_activeScreen() const { return _active.get(); }
    const std::string& get_activeScreenID() const { return _activeID; }

    // Moves from the old screen to the new one, either of which may be null, and calls back at the end. A call during a
    // movement ends that movement, and begins with the screens where they are.
    using Transition = Callable<DisplayObject*, DisplayObject*, Callable<>>;
    void set_transition(Transition transition) { _transition = std::move(transition); }

    // Makes the navigator as large as its screen, up to its greatest size.
    void set_sizesToContent(bool sizes) { change(_sizesToContent, sizes, SIZE); }

    // During a movement neither screen takes touches, nor does anything below them.
    DisplayObject* hitTest(Point local, bool forTouch = true) override;

    void dispose() override;

protected:
    void onEnterStage() override;
    void draw() override;

private:
    struct Item {
        Factory<DisplayObject> factory;
        Ref<DisplayObject> instance;
        std::map<std::string, Value> properties;
    };
    Ref<DisplayObject> makeScreen(const std::string& id);
    void replace(Ref<DisplayObject> screen, std::string id);
    void onTransitionDone(int number);
    void removeLeaving();
    void fitScreen();
    void onStageResized() { invalidate(SIZE); }

    std::map<std::string, Item> _items;
    Ref<DisplayObject> _active, _leaving;
    std::string _activeID;
    Transition _transition;
    int _transitionNumber = 0;
    bool _isMoving = false;
    bool _sizesToContent = false;
};

}  // namespace korvadia
