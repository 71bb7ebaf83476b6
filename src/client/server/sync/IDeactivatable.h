#pragma once

namespace korvadia {

// Something that can rest, for instance while the app is in the background.
class IDeactivatable {
public:
    virtual ~IDeactivatable() = default;
    virtual void deactivate() = 0;
    virtual void activate() = 0;
};

}  // namespace korvadia
