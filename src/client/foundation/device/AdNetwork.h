#pragma once

namespace korvadia {

struct AdNetwork {
    // Once for an installation, at its first start.
    static void registerAppForAdNetworkAttribution();
};

}  // namespace korvadia
