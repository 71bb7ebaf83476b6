#pragma once

namespace korvadia {

// What the device must offer before files are fetched.
struct Requirements {
    static bool hasConnection();      // of any kind
    static bool hasWifiConnection();  // on iOS also any other connection that is not paid for by volume
    static bool hasEnoughFreeDiskSpace(double bytesNeeded);
};

}  // namespace korvadia
