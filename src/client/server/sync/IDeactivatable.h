#pragma once

namespace korvadia {

// Rests while its screen or the app is not before the player.
class IDeactivatable {
public:
    virtual ~IDeactivatable() = default;
    virtual void deactivate() = 0;
    virtual void activate() = 0;
};

}  // namespace korvadia
