#pragma once

#include "device/AttributionExtension.h"

namespace korvadia {

// Nobody counts installations here.
class ScriptedAttribution : public AttributionExtension {
public:
    void registerAppForAdNetworkAttribution() override { ++registered; }
    int registered = 0;
};

}  // namespace korvadia
