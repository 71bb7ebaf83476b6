#pragma once

#include <string>

#include "core/Ref.h"

namespace korvadia {

struct INavigationObject;

// The pictures of an icon in the side bar.
struct ISidebarIconDisplayable : Counted {
    virtual std::string get_textureName() const = 0;
    virtual std::string get_pressedTextureName() const = 0;
    virtual std::string get_glowTextureName() const = 0;
};

// Pictures with the usual names.
struct IconTextureVo : ISidebarIconDisplayable {
    explicit IconTextureVo(std::string textureName) : textureName(std::move(textureName)) {}
    std::string get_textureName() const override { return textureName; }
    std::string get_pressedTextureName() const override { return textureName + "_pressed"; }
    std::string get_glowTextureName() const override { return textureName + "_glow"; }

    const std::string textureName;
};

// A timed event that has the large icon in the side bar. Times are the server's, in ms.
struct ILargeIconHappening : Counted {
    virtual void setHappeningTime(double startAtMs, double durationMs) = 0;
    virtual void initialize() = 0;  // call this after time, type and skin are set
    virtual void dispose() = 0;     // called when the player leaves the world

    virtual bool isRunning(double timeMs) const = 0;  // including the first and the last moment
    virtual double get_endsAtMs() const = 0;
    virtual double getRemainingTime(double timeMs) const = 0;  // negative after the end

    // An event that is running is started once the player is eligible, and shows its icon until it is stopped.
    virtual bool isPlayerEligibleForHappening() const = 0;
    virtual void start() = 0;
    virtual void stop() = 0;
    virtual bool hasBeenStarted() const = 0;
    virtual bool hasBeenStopped() const = 0;

    virtual bool hasIconTimer() const = 0;
    virtual Ref<ISidebarIconDisplayable> get_iconTextureVo() const = 0;
    virtual Ref<INavigationObject> get_happeningNatigationTarget() const = 0;  // where a tap on the icon leads
    virtual bool announce() = 0;  // shows the player what the event has to tell; false if there is nothing now
    // called when the welcome screen is open, so that the event doesn't greet the player again
    virtual void rememberWelcome() = 0;

    std::string type;
    std::string skin;
};

}  // namespace korvadia
