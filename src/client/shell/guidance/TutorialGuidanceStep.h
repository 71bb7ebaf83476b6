#pragma once

#include <optional>
#include <string>

#include "core/Inject.h"
#include "stage/DisplayObject.h"
#include "ui/guidance/GuidanceSignals.h"
#include "ui/guidance/GuideProperties.h"
#include "ui/guidance/TutorialUiRegistry.h"

namespace korvadia {

class QuestSignalMap;
class TownModel;
class TutorialQuest;
class UnitsModel;

// One step of a guided quest: something for the player to do, and where. The guide looks at it before each frame, so
// nobody has to report changes.
class TutorialGuidanceStep : public Counted, public Listener {
public:
    // `target` is one of the GuideViewNames. An IGuidable view decides by itself where the arrow stands.
    explicit TutorialGuidanceStep(std::string_view target, std::string_view arrowDirection = {})
        : _target(target), _arrowDirection(arrowDirection) {}

    // The views on which the step can be done.
    virtual std::string_view get_viewAffiliation() const { return VIEW_AFFILIATION_SCREEN; }
    virtual bool isViewAffiliationMatching(std::string_view current) const { return current == get_viewAffiliation(); }
    virtual bool get_isRequirementFulfilled() const { return false; }
    // true: the step needs time, or units that the town does not have yet, and the player may do anything meanwhile
    virtual bool get_isPlayerFree() const { return false; }
    // whether an open ring menu is in the way
    virtual bool get_isCloseRingMenuRescueStepNeeded() const { return !get_isPlayerFree(); }

    virtual void startStep() {}
    virtual void cleanup() {}  // called at the step's end, to undo its changes
    // empty: there is nothing to point at now, as the target can't be seen or is disabled
    virtual std::optional<GuideProperties> findTarget() { return pointAt(_target); }

    std::optional<std::string> hint;
    Ref<TutorialQuest> activeQuest;

protected:
    template <class View = DisplayObject>
    View* find(std::string_view name) const {
        return dynamic_cast<View*>(_uiRegistry->getComponentByName(name));
    }
    // the name of the view that the guide speaks of: the hint does not cover it
    virtual std::string_view get_subject() const { return {}; }
    GuideProperties say(std::optional<std::string> text) const;
    std::optional<GuideProperties> pointAt(std::string_view name) const;

private:
    void scrollIntoView(DisplayObject& view) const;

    std::string_view _target, _arrowDirection;
    Inject<QuestSignalMap> _questSignals;
    Inject<TutorialUiRegistry> _uiRegistry;
};

// Something to tap on a certain screen.
class ScreenStep : public TutorialGuidanceStep {
public:
    ScreenStep(std::string_view screen, std::string_view target, std::string_view arrowDirection = {})
        : TutorialGuidanceStep(target, arrowDirection), _screen(screen) {}

    bool isViewAffiliationMatching(std::string_view current) const override {
        return current == VIEW_AFFILIATION_SCREEN && find(_screen);
    }

private:
    std::string_view _screen;
};

// A step whose target is on the map. The map moves it to the middle and stays there.
class MapStep : public TutorialGuidanceStep {
public:
    explicit MapStep(std::string_view neededUnit = {})
        : TutorialGuidanceStep(GuideViewNames::MAP), _neededUnit(neededUnit) {}

    std::string_view get_viewAffiliation() const override { return VIEW_AFFILIATION_MAP; }
    bool get_isPlayerFree() const override { return !hasNeededUnit(); }
    void cleanup() override;
    std::optional<GuideProperties> findTarget() override;

protected:
    virtual std::optional<Point> get_place() const = 0;  // in map pixels

private:
    bool hasNeededUnit() const;

    const std::string_view _neededUnit;
    std::optional<Point> _centre;
    Inject<TownModel> _towns;
    Inject<UnitsModel> _units;
};

}  // namespace korvadia
