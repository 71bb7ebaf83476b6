#pragma once

namespace korvadia {

struct AdNetwork {
    // Reports the installation once, at the first start.
    static void registerAppForAdNetworkAttribution();
};

}  // namespace korvadia
