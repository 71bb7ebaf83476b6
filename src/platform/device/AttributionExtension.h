#pragma once

#include "device/Latest.h"

namespace korvadia {

// Tells the system's advertising network that the app was installed. Only iOS has one.
class AttributionExtension : public Latest<AttributionExtension> {
public:
    virtual ~AttributionExtension() = default;
    virtual void registerAppForAdNetworkAttribution() = 0;
};

}  // namespace korvadia
